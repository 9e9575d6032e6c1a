import type { PaymentsTransferSettingsModel, TransferTarget } from '#model/payments/limits'
import { ConfirmationOfPayeeRequest, type ConfirmationOfPayeeResult, NewPayeeDetails } from '#model/payments/new-payee'
import type { SinglePayeeModel } from '#model/payments/payee'
import { PaymPaymentDetails } from '#model/payments/paym'
import {
  PayeeSelectedRequest,
  type PayeeSelectedResult,
  PaymentRequest,
  type PaymentResult,
} from '#model/payments/payment'
import { type TransferPreConfirmation, TransferRequest, TransferTargetSelectedRequest } from '#model/payments/transfer'
import { inDays } from '../member/days'
import type { Account, AccountGroup, Payee, StandingOrder } from '../member/member'
import { availableOn, book, move, nameOf } from '../member/money'
import { type Answer, type Operations, plain, Refusal } from '../operation'
import { checkAmount, checkHash } from '../security-hash'
import { accountBy } from './accounts'
import { singlePayee } from './payees'

export const SUCCESS = 1
const HARD_REJECT = 3

const OWN_ACCOUNT = 1
const OUTSIDE = 3

const LARGEST_PAYMENT = 10_000
const LARGEST_TRANSFER = 100_000
const LARGEST_BY_MOBILE = 250
const FASTER_PAYMENT_LIMIT = 10_000
const upTo = (Maximum: number) => ({ Minimum: 0.01, Maximum })

/** Which accounts money can leave, and which it can reach. */
const PAYS_OUT: AccountGroup[] = ['CurrentAccount', 'CardSavings', 'TaxFreeSavings']
const TAKES_IN: AccountGroup[] = ['CurrentAccount', 'CardSavings', 'TaxFreeSavings', 'CreditCard']

export const transfers: Operations = {
  'Payments/PaymentsTransferSettings/GetPaymentsTransferSettings': (
    _fields,
    { accounts },
  ): Answer<PaymentsTransferSettingsModel>[] =>
    accounts
      .filter(({ group }) => PAYS_OUT.includes(group))
      .map((source) => {
        const isCurrent = source.group === 'CurrentAccount'
        return {
          PaymRange: isCurrent ? upTo(LARGEST_BY_MOBILE) : null,
          SourceAccountIndex: source.index,
          SourcePaymentRange: isCurrent ? upTo(LARGEST_PAYMENT) : null,
          SourceTransferRange: upTo(LARGEST_TRANSFER),
          TargetAccountsLimits: accounts.filter((one) => one !== source && TAKES_IN.includes(one.group)).map(target),
        }
      }),

  'Payments/MakeTransferSca/PayeeSelected': (fields, member, session): Answer<TransferPreConfirmation> => {
    const request = fields.as(TransferTargetSelectedRequest)
    checkHash(request, ['TransactionId', 'SourceAccountIndex', 'TargetAccountIndex'], session)
    const name = nameOf(accountBy(member, request.TargetAccountIndex))
    return {
      Message: `The money will be in your ${name} straight away.`,
      PayeeType: 0,
      PreConfirmationMessageRegularTransfer: `We'll move the money to your ${name} on each of these days.`,
      WarningMessage: '',
    }
  },

  'Payments/MakeTransferSca/SubmitTransfer': (fields, member, session): Answer<PaymentResult> => {
    const request = fields.as(TransferRequest)
    const parts = ['Amount', 'SourceAccountIndex', 'TargetAccountIndex', 'TransactionId', 'IsRegularPayment'] as const
    const regular = ['InitialPaymentDate', 'PaidUntilOption', 'PaymentFrequency', 'FinalPaymentDate'] as const
    checkHash(request, [...parts, ...regular], session)
    checkAmount(request.Amount)
    const source = accountBy(member, request.SourceAccountIndex)
    const destination = accountBy(member, request.TargetAccountIndex)
    if (request.IsRegularPayment) {
      const [sortCode = '', accountNumber = ''] = destination.number.split(' / ')
      const payee = { name: nameOf(destination), reference: 'TRANSFER', sortCode, accountNumber }
      member.standingOrders.push(standingOrder(source, payee, request, request.InitialPaymentDate))
      return paid(OWN_ACCOUNT)
    }
    if (request.Amount > availableOn(source)) return notEnough(source)
    move(source, destination, request.Amount)
    return paid(OWN_ACCOUNT)
  },
}

export const payments: Operations = {
  'Payments/MakeSinglePaymentSca/NewPayeeSelected': () => ({ CoPEnabled: true }),

  'Payments/ConfirmationOfPayee/CheckPayeeDetails': (fields): Answer<ConfirmationOfPayeeResult> => {
    const { ScanAccountNumber } = fields.as(ConfirmationOfPayeeRequest)
    return PAYEE_CHECKS[ScanAccountNumber.at(-1) ?? ''] ?? { Status: 1, ReasonCode: 'SUCM' }
  },

  'Payments/MakeSinglePaymentSca/SubmitNewPayeeDetails': (fields, member, session): Answer<PayeeSelectedResult> => {
    const request = fields.as(NewPayeeDetails, 'Description')
    const parts = ['TransactionId', 'Name', 'Description', 'SortCode', 'AccountNumber', 'ReferenceNumber'] as const
    checkHash(request, parts, session)
    const known = member.payees.find(({ accountNumber }) => accountNumber === request.AccountNumber)
    const payee = known ?? {
      id: `p${request.TransactionId}`,
      name: request.Name,
      description: request.Description ?? '',
      reference: request.ReferenceNumber,
      sortCode: request.SortCode.replace(/(\d\d)(?=\d)/g, '$1-'),
      accountNumber: request.AccountNumber,
      lastPaid: null,
    }
    session.payees.set(request.TransactionId, payee)
    return { ...selected(payee), FoundExactMatch: known ? known.name === request.Name : null }
  },

  'Payments/MakeSinglePaymentSca/PayeeSelected': (fields, member, session): Answer<PayeeSelectedResult> => {
    const request = fields.as(PayeeSelectedRequest)
    checkHash(request, ['AccountIndex', 'TransactionId', 'MandateId', 'LinkedPaymentType'], session)
    const payee = member.payees.find(({ id }) => id === request.MandateId)
    if (!payee) throw new Refusal('M001')
    session.payees.set(request.TransactionId, payee)
    return selected(payee)
  },

  'Payments/MakeSinglePaymentSca/SubmitTrustedPayment': (fields, member, session): Answer<PaymentResult> => {
    const request = fields.as(PaymentRequest)
    const parts = ['AccountIndex', 'LinkedPaymentType', 'TransactionId', 'Amount', 'DateToBePaid'] as const
    const regular = ['IsRegularPayment', 'PaidUntilOption', 'PaymentFrequency', 'FinalPaymentDate'] as const
    checkHash(request, [...parts, ...regular, 'EditedReference'], session)
    checkAmount(request.Amount)
    const payee = session.payees.get(request.TransactionId)
    if (!payee) throw new Refusal('M001')
    const source = accountBy(member, request.AccountIndex)
    const reference = request.EditedReference || payee.reference
    if (!request.IsRegularPayment && !request.DateToBePaid && request.Amount > availableOn(source)) {
      return notEnough(source)
    }
    if (!member.payees.includes(payee)) member.payees.push(payee)
    if (request.IsRegularPayment) {
      member.standingOrders.push(standingOrder(source, { ...payee, reference }, request, request.DateToBePaid))
    } else if (request.DateToBePaid) {
      const { Amount: amount, DateToBePaid: date, TransactionId: id } = request
      member.futurePayments.push({ id, account: source.index, payee, reference, amount, date })
    } else {
      book(source, -request.Amount, payee.name, reference)
      payee.lastPaid = new Date()
    }
    return paid(OUTSIDE)
  },

  'Payments/Paym/Confirm': (fields, member, session): Answer<PaymentResult> => {
    const request = fields.as(PaymPaymentDetails)
    checkHash(request, ['Amount', 'AccountIndex', 'Reference', 'TransactionId'], session)
    checkAmount(request.Amount)
    const source = accountBy(member, request.AccountIndex)
    if (request.Amount > availableOn(source)) return notEnough(source)
    book(source, -request.Amount, 'Payment to a mobile number', request.Reference ?? '')
    return paid(OUTSIDE)
  },

  'Payments/MakeSinglePaymentSca/CancelPayment': () => {},
  'Payments/MakeSinglePaymentSca/AcknowledgeFraudWarning': () => {},
}

/** What the payee's bank says, by the last digit of the account number; any other digit is a match. */
const PAYEE_CHECKS: Record<string, Answer<ConfirmationOfPayeeResult>> = {
  6: { Status: 2, ReasonCode: 'MBAM', SuggestedName: 'Tamsin Reede' },
  7: { Status: 3, ReasonCode: 'ANNM' },
  8: { Status: 7, ReasonCode: 'TOUT' },
  9: { Status: 3, ReasonCode: 'AC01' },
}

function target({ index, group }: Account): TransferTarget {
  return {
    AccountIndex: index,
    TransferRange: upTo(LARGEST_TRANSFER),
    ValidDestinationAccountForRegularPayment: group !== 'CreditCard',
    NominatedAccount: false,
    ExternalPaymentFromOrphanedProduct: false,
  }
}

function selected(payee: Payee): Answer<PayeeSelectedResult> {
  return {
    FasterPaymentLimit: FASTER_PAYMENT_LIMIT,
    FoundExactMatch: null,
    LimitAndReason: null,
    PayeeDetails: plain<SinglePayeeModel>({ ...singlePayee(payee), CanEditReference: true, FrictionWarning: false }),
    PreConfirmationMessage: 'The money should be with them in a few minutes, and within 2 hours at the latest.',
    PreConfirmationMessageChaps: "We'll send this as a CHAPS payment. It should be with them by the end of the day.",
    PreConfirmationMessageFutureDate:
      "We'll send the money on the day you've chosen. Keep enough in your account for it.",
    PreConfirmationMessageRegularPayment: "We'll send the money on each of these days until you tell us to stop.",
  }
}

interface Schedule {
  Amount: number
  PaymentFrequency: number
  FinalPaymentDate: Date | null
  TransactionId: string
}

function standingOrder(
  source: Account,
  { name, reference, sortCode, accountNumber }: Pick<Payee, 'name' | 'reference' | 'sortCode' | 'accountNumber'>,
  { Amount: amount, PaymentFrequency: frequency, FinalPaymentDate, TransactionId: id }: Schedule,
  first: Date | null,
): StandingOrder {
  const last = FinalPaymentDate && { date: FinalPaymentDate, amount }
  const next = first ?? inDays(1)
  return {
    id,
    account: source.index,
    name,
    reference,
    sortCode,
    accountNumber,
    amount,
    frequency,
    next,
    first: null,
    last,
  }
}

export function paid(PayeeType: number | null = null): Answer<PaymentResult> {
  return { PayeeType, Result: SUCCESS, Success: true }
}

function notEnough(source: Account): Answer<PaymentResult> {
  return {
    Message: `There isn't enough money in your ${nameOf(source)}. Nothing has been sent.`,
    Result: HARD_REJECT,
    HardReject: true,
    Success: false,
  }
}
