/*
 * Moves money to a member's own accounts, to payees and to mobile numbers. For a payee,
 * SubmitNewPayeeDetails or PayeeSelected first stores the choice in session.destinations under the
 * transaction's id, and SubmitTrustedPayment fetches it from there. The submissions share one
 * order: the hash is checked, the accounts are found, checkMove has its say, and settle gets a
 * callback that does the booking. A request that fails one of the earlier checks therefore moves
 * no money.
 */
import { LinkedPaymentType, PaidUntilOption, PayeeAccountType } from '#model/enums/payments'
import { ConfirmationOfPayeeRequest, type ConfirmationOfPayeeResult, NewPayeeDetails } from '#model/payments/new-payee'
import type { SinglePayeeModel } from '#model/payments/payee'
import {
  PaymPaymentDetails,
  type PaymValidateConfirmationDetails,
  PaymValidatePayeeRequest,
} from '#model/payments/paym'
import {
  PayeeSelectedRequest,
  type PayeeSelectedResult,
  PaymentRequest,
  type PaymentResult,
} from '#model/payments/payment'
import { type TransferPreConfirmation, TransferRequest, TransferTargetSelectedRequest } from '#model/payments/transfer'
import { BadRequest } from '../fields'
import { inDays } from '../member/days'
import type { Account, Member, Payee, StandingOrder } from '../member/member'
import { availableOn, book, move, nameOf, sum } from '../member/money'
import { checkMove, type Destination, transferSettings } from '../moves'
import { type Answer, type Operation, type Operations, plain } from '../operation'
import { decide, notEnough, settle } from '../outcome'
import { checkHash } from '../security-hash'
import type { Session } from '../session'
import { accountAt, accountBy } from './accounts'
import { singlePayee } from './payees'

/** Above it, a payment of today goes by CHAPS. */
const FASTER_PAYMENT_LIMIT = 5000

/**
 * Builds the handler for a member's yes or no. The name of the flag differs between transfers and
 * payments, so it is a parameter; the transaction's id goes along to tell which payment is meant.
 */
const goesOn =
  (field: string): Operation =>
  (fields, _member, session): Answer<PaymentResult> =>
    decide(session, fields.flag(field), fields.text('transactionId'))

export const transfers = {
  'Payments/PaymentsTransferSettings/GetPaymentsTransferSettings': (_fields, { accounts }) =>
    transferSettings(accounts),

  'Payments/MakeTransferSca/PayeeSelected': (fields, member, session): Answer<TransferPreConfirmation> => {
    const request = fields.as(TransferTargetSelectedRequest)
    checkHash(request, ['TransactionId', 'SourceAccountIndex', 'TargetAccountIndex'], session)
    accountBy(member, request.SourceAccountIndex)
    const target = accountBy(member, request.TargetAccountIndex)
    const name = nameOf(target)
    return {
      Message: `The money will be in your ${name} straight away.`,
      PayeeType: 0,
      PreConfirmationMessageRegularTransfer: `We'll move the money to your ${name} on each of these days.`,
      WarningMessage:
        target.group === 'TaxFreeSavings' ? 'This counts towards your ISA allowance for the tax year.' : '',
    }
  },

  'Payments/MakeTransferSca/SubmitTransfer': (fields, member, session): Answer<PaymentResult> => {
    const request = fields.as(TransferRequest)
    const parts = ['Amount', 'SourceAccountIndex', 'TargetAccountIndex', 'TransactionId', 'IsRegularPayment'] as const
    const regular = ['InitialPaymentDate', 'PaidUntilOption', 'PaymentFrequency', 'FinalPaymentDate'] as const
    checkHash(request, [...parts, ...regular], session)
    const { Amount: amount, TransactionId: transactionId, InitialPaymentDate: first } = request
    const source = accountBy(member, request.SourceAccountIndex)
    const target = accountBy(member, request.TargetAccountIndex)
    checkMove(member.accounts, source, target, amount, first, request.FinalPaymentDate)
    // first is the date of the first transfer, under a name that checkSchedule shares with
    // payments, where it is called DateToBePaid.
    checkSchedule(request, first)
    // The balance is compared inside the callback, so it is the one at the moment of booking, even
    // if settle runs it later.
    return settle(member, session, { transactionId, amount }, () => {
      // A regular transfer moves nothing now and asks for no balance; it only leaves a standing
      // order behind.
      if (request.IsRegularPayment) {
        // "11-22-33 / 12345678" becomes a sort code and an account number. The defaults keep both
        // of them strings if a part is missing.
        const [sortCode = '', accountNumber = ''] = target.number.split(' / ')
        const payee = { name: nameOf(target), reference: 'TRANSFER', sortCode, accountNumber }
        member.standingOrders.push(standingOrder(source, payee, request, first))
      } else if (amount > availableOn(source)) return notEnough(source)
      else move(source, target, amount)
      return { PayeeType: PayeeAccountType.InternalOwn, Message: `It's in your ${nameOf(target)} now.` }
    })
  },

  'Payments/MakeTransferSca/SoftReject': goesOn('continueTransfer'),
} satisfies Operations

export const payments = {
  'Payments/MakeSinglePaymentSca/NewPayeeSelected': (fields, member) => {
    accountAt(fields, member)
    return { CoPEnabled: true }
  },

  'Payments/ConfirmationOfPayee/CheckPayeeDetails': (fields): Answer<ConfirmationOfPayeeResult> => {
    const { ScanAccountNumber, PayeeDetails, PaymentReference } = fields.as(
      ConfirmationOfPayeeRequest,
      'PaymentReference',
    )
    // Also makes sure that there is a last digit, on which the lookup in PAYEE_CHECKS relies.
    if (!/^\d{14}$/.test(ScanAccountNumber)) throw new BadRequest(`"${ScanAccountNumber}" doesn't have 14 digits.`)
    // Comes before the account number is looked at, so it wins over any result in the table.
    // "Blast 2" matches in whatever case, "blasting" doesn't, as the word has to stand alone.
    if (/\bblast\b/i.test(PaymentReference ?? '')) return { Status: 9, ReasonCode: 'IMPR' }
    // A number ending in 6 gives status 2, and one ending in 0 to 3 isn't in the table and so gets
    // status 1.
    const result = PAYEE_CHECKS[ScanAccountNumber.at(-1)!] ?? { Status: 1, ReasonCode: 'SUCM' }
    const { FirstName, LastName, OrganizationName } = PayeeDetails
    // A first name is cut to its initial and an organisation gains "Ltd", so the suggestion
    // differs from what was typed. trim() removes the space left over when one of the names is
    // missing. The result is sent with status 2 only.
    const heldAs = OrganizationName ? `${OrganizationName} Ltd` : `${FirstName?.[0] ?? ''} ${LastName ?? ''}`.trim()
    return result.Status === 2 ? { ...result, SuggestedName: heldAs } : result
  },

  'Payments/MakeSinglePaymentSca/SubmitNewPayeeDetails': (fields, member, session): Answer<PayeeSelectedResult> => {
    const request = fields.as(NewPayeeDetails, 'Description')
    const parts = ['TransactionId', 'Name', 'Description', 'SortCode', 'AccountNumber', 'ReferenceNumber'] as const
    checkHash(request, parts, session)
    // Stored sort codes have hyphens and those in requests don't, so 11-22-33 is compared as
    // 112233. The name plays no part in the search.
    const known = member.payees.find(
      ({ accountNumber, sortCode }) =>
        accountNumber === request.AccountNumber && sortCode.replaceAll('-', '') === request.SortCode,
    )
    // A known payee is used as it stands, with its own reference and limit. A new one exists only
    // in the session until a payment to it goes through. Its sort code gets a hyphen after each
    // pair that has a digit behind it, so 112233 becomes 11-22-33 with none at the end.
    const payee: Payee = known ?? {
      id: `p${request.TransactionId}`,
      name: request.Name,
      description: request.Description ?? '',
      reference: request.ReferenceNumber,
      sortCode: request.SortCode.replace(/(\d\d)(?=\d)/g, '$1-'),
      accountNumber: request.AccountNumber,
      lastPaid: null,
      fixedReference: '',
      needsFinalCheck: false,
      limit: null,
    }
    // This request names no paying account. The null source makes destinationOf accept whichever
    // account the submission names.
    session.destinations.set(request.TransactionId, { source: null, to: payee })
    // For a new payee this is true by itself, as it was just made from the request, so the answer
    // uses it for known ones only: null means new, and false means the same account under another
    // name or reference.
    const isExact = payee.name === request.Name && payee.reference === request.ReferenceNumber
    return { ...selected(payee), FoundExactMatch: known ? isExact : null }
  },

  'Payments/MakeSinglePaymentSca/PayeeSelected': (fields, member, session): Answer<PayeeSelectedResult> => {
    const request = fields.as(PayeeSelectedRequest)
    checkHash(request, ['AccountIndex', 'TransactionId', 'MandateId', 'LinkedPaymentType'], session)
    const source = accountBy(member, request.AccountIndex)
    // A type other than None means the account linked to the source, and then MandateId isn't
    // looked at.
    const payee = request.LinkedPaymentType === LinkedPaymentType.None ? payeeBy(member, request.MandateId) : null
    const to = payee ?? linkedTo(source, request.LinkedPaymentType)
    // A linked account is stored as a mere word, since linkedTo can build its payee again from the
    // source. The source is stored too, so that the submission has to come from the same account.
    session.destinations.set(request.TransactionId, { source, to: payee ?? 'linked' })
    return selected(to)
  },

  'Payments/MakeSinglePaymentSca/SubmitTrustedPayment': (fields, member, session): Answer<PaymentResult> => {
    const request = fields.as(PaymentRequest, 'EditedReference')
    const parts = ['AccountIndex', 'LinkedPaymentType', 'TransactionId', 'Amount', 'DateToBePaid'] as const
    const regular = ['IsRegularPayment', 'PaidUntilOption', 'PaymentFrequency', 'FinalPaymentDate'] as const
    checkHash(request, [...parts, ...regular, 'EditedReference'], session)
    const { Amount: amount, TransactionId: transactionId, DateToBePaid: date } = request
    const source = accountBy(member, request.AccountIndex)
    // Needs the source first, because a choice made for one account can't be paid from another.
    const to = destinationOf(session, transactionId, source)
    checkMove(member.accounts, source, to, amount, date, request.FinalPaymentDate)
    checkSchedule(request, date)
    return settle(member, session, { transactionId, amount }, () => {
      const payee = to === 'linked' ? linkedTo(source, request.LinkedPaymentType) : (to as Payee)
      // An empty edited reference counts as none and falls back to the payee's own.
      const reference = request.EditedReference || payee.reference
      // Only a one-off payment without a date has to be covered now. This stands before the payee
      // is added, so a payment that fails for lack of money leaves no new payee behind.
      if (!request.IsRegularPayment && !date && amount > availableOn(source)) return notEnough(source)
      // A new payee is saved with the first payment that goes through, a standing or dated one
      // included. Known payees are the same object as in the list and aren't added twice; a linked
      // account is never added.
      if (to !== 'linked' && !member.payees.includes(payee)) member.payees.push(payee)
      if (request.IsRegularPayment) {
        // The reference comes after the spread, so an edited one applies to this order and leaves
        // the payee's own as it was.
        member.standingOrders.push(standingOrder(source, { ...payee, reference }, request, date))
      } else if (date) {
        // Only noted for its day: the balance, lastPaid and the payee's limit stay as they are.
        member.futurePayments.push({ id: transactionId, account: source.index, payee, reference, amount, date })
      } else {
        // The amount is negative because the money leaves the account.
        book(source, -amount, payee.name, reference)
        payee.lastPaid = new Date()
        // What is left of the limit: 500 less a payment of 120 makes 380. Payees without a limit
        // keep null. The object is replaced, not changed, so one handed out earlier keeps its
        // figure.
        if (payee.limit) payee.limit = { ...payee.limit, Limit: sum(payee.limit.Limit, -amount) }
      }
      return { PayeeType: PayeeAccountType.External, Message: date ? '' : 'It should arrive within 2 hours.' }
    })
  },

  'Payments/MakeSinglePaymentSca/SoftReject': goesOn('userResponse'),
  'Payments/PayeesSca/SoftRejectAmendSingleReference': goesOn('userResponse'),

  /** The first of two questions: who goes on is asked once more. */
  'Payments/MakeSinglePaymentSca/AcknowledgeFraudWarning': (fields, _member, session) => {
    // A yes settles nothing yet, as AcknowledgeFraudConfirmation asks again; a no goes to decide
    // straight away.
    if (!fields.flag('userResponse')) decide(session, false, fields.text('transactionId'))
  },
  'Payments/MakeSinglePaymentSca/AcknowledgeFraudConfirmation': goesOn('userResponse'),
  'Payments/MakeSinglePaymentSca/CancelPayment': (fields, member) => {
    fields.number('payeeType')
    accountAt(fields, member)
  },

  'Payments/Paym/ValidatePayee': (fields, member): Answer<PaymValidateConfirmationDetails> => {
    const { AccountIndex, SelectedMobileNumber } = fields.as(PaymValidatePayeeRequest)
    accountBy(member, AccountIndex)
    return {
      Message: 'The money should be with them in a few minutes.',
      PayeeMobileNumber: SelectedMobileNumber,
      PayeeName: 'T REED',
    }
  },

  'Payments/Paym/Confirm': (fields, member, session): Answer<PaymentResult> => {
    const request = fields.as(PaymPaymentDetails, 'Reference')
    checkHash(request, ['Amount', 'AccountIndex', 'Reference', 'TransactionId'], session)
    const { Amount: amount, TransactionId: transactionId } = request
    const source = accountBy(member, request.AccountIndex)
    // A mobile number has no account or payee behind it, so the word 'mobile' stands for the
    // destination. There are no dates to pass, as these payments are made at once.
    checkMove(member.accounts, source, 'mobile', amount)
    return settle(member, session, { transactionId, amount }, () => {
      // Compared inside the callback, as with the other submissions, and before anything is
      // booked.
      if (amount > availableOn(source)) return notEnough(source)
      book(source, -amount, 'Payment to a mobile number', request.Reference ?? '')
      return { PayeeType: PayeeAccountType.External }
    })
  },
  'Payments/Paym/SoftReject': goesOn('userResponse'),
} satisfies Operations

/** What the payee's bank says, by the last digit of the account number; any other digit is a match. */
const PAYEE_CHECKS: Record<string, Answer<ConfirmationOfPayeeResult>> = {
  4: { Status: 5, ReasonCode: 'TBLK' },
  5: { Status: 6, ReasonCode: 'CASS' },
  6: { Status: 2, ReasonCode: 'MBAM' },
  7: { Status: 3, ReasonCode: 'ANNM' },
  8: { Status: 7, ReasonCode: 'TOUT' },
  9: { Status: 3, ReasonCode: 'AC01' },
}

function payeeBy({ payees }: Member, id: string | null): Payee {
  // The id may be null in the request; no payee matches it then, and the request is refused like
  // one with an unknown id.
  const payee = payees.find((one) => one.id === id)
  if (!payee) throw new BadRequest(`"${id}" is none of the member's payees.`)
  return payee
}

/** The account that a savings account pays out to, told like a payee. */
function linkedTo({ linked }: Account, kind: number): Payee {
  // Also catches an account with nothing linked, since undefined equals no kind.
  if (linked?.kind !== kind) throw new BadRequest(`This account has no linked account of type ${kind}.`)
  const usual = { lastPaid: null, fixedReference: '', needsFinalCheck: false, limit: null }
  // Made afresh on each call, so changes to the result, such as lastPaid, aren't kept. The id is
  // empty because this payee isn't in the member's list.
  return { ...linked, ...usual, id: '', description: 'Linked account', reference: 'SAVINGS' }
}

/** A submission names no payee: it is the one that was chosen last under the same transaction. */
function destinationOf({ destinations }: Session, transactionId: string, from: Account): Destination {
  // The empty object lets an unknown transaction fail in the same way as one chosen for a
  // different account. Accounts are compared by identity.
  const { source, to } = destinations.get(transactionId) ?? {}
  if (!to || (source && source !== from)) {
    throw new BadRequest(`Nobody was chosen for transaction ${transactionId} from account ${from.index}.`)
  }
  return to
}

function selected(payee: Payee): Answer<PayeeSelectedResult> {
  // FoundExactMatch is null unless the caller overrides it, as SubmitNewPayeeDetails does. The
  // messages for all kinds of payment go along, because the date and amount aren't known yet.
  return {
    FasterPaymentLimit: FASTER_PAYMENT_LIMIT,
    FoundExactMatch: null,
    LimitAndReason: payee.limit,
    PayeeDetails: plain<SinglePayeeModel>(singlePayee(payee)),
    PreConfirmationMessage: 'The money should be with them in a few minutes, and within 2 hours at the latest.',
    PreConfirmationMessageChaps: "We'll send this as a CHAPS payment. It should be with them by the end of the day.",
    PreConfirmationMessageFutureDate:
      "We'll send the money on the day you've chosen. Keep enough in your account for it.",
    PreConfirmationMessageRegularPayment: "We'll send the money on each of these days.",
  }
}

/**
 * Payments pass their PaymentRequest under this type as well, so it lists just the fields that the
 * two helpers below need.
 */
type Schedule = Pick<
  TransferRequest,
  'Amount' | 'IsRegularPayment' | 'PaymentFrequency' | 'PaidUntilOption' | 'FinalPaymentDate' | 'TransactionId'
>

/** Only a standing order has a beginning, and only one that ends has an end. */
function checkSchedule({ IsRegularPayment, PaidUntilOption: until, FinalPaymentDate }: Schedule, first: Date | null) {
  const ends = until === PaidUntilOption.SpecificDate
  if (IsRegularPayment && !first) throw new BadRequest('A standing order needs its first date.')
  // Refuses an end date without SpecificDate as well as SpecificDate without a date. This holds
  // for one-off payments too, which therefore can't carry an end date.
  if (ends !== (FinalPaymentDate !== null)) throw new BadRequest('"PaidUntilOption" and "FinalPaymentDate" disagree.')
}

function standingOrder(
  source: Account,
  { name, reference, sortCode, accountNumber }: Pick<Payee, 'name' | 'reference' | 'sortCode' | 'accountNumber'>,
  { Amount: amount, PaymentFrequency: frequency, FinalPaymentDate, TransactionId: id }: Schedule,
  first: Date | null,
): StandingOrder {
  // Picks out the four fields again because callers may pass a whole payee. Its id would otherwise
  // overwrite that of the order in the spread below.
  const payee = { name, reference, sortCode, accountNumber }
  // Without an end date this stays null; with one, the last payment is of the same amount as the
  // others.
  const last = FinalPaymentDate && { date: FinalPaymentDate, amount }
  // This first is a field of the order and has nothing to do with the parameter, which goes into
  // next.
  const usual = { first: null, skipped: false, limit: null }
  // The transaction's id becomes the order's, by which it is later found and cancelled.
  // checkSchedule has refused regular requests without a first date before this runs, so inDays(1)
  // is a fallback that those callers don't reach.
  return { id, account: source.index, ...payee, amount, frequency, next: first ?? inDays(1), last, ...usual }
}
