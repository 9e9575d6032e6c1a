import type { PayeeRow } from '#ccl/markup/payments'
import { contentText } from '#framework/cms'
import { Feature } from '#framework/feature'
import type { AccountModel } from '#model/accounts/account'
import { LinkedPaymentType, PayeeProductType, PayeeType } from '#model/enums/payments'
import type { AmountRange } from '#model/payments/limits'
import type { PaymValidateConfirmationDetails } from '#model/payments/paym'
import type { PayeeSelectedResult } from '#model/payments/payment'
import type { TransferPreConfirmation } from '#model/payments/transfer'
import { mobilePaymentLimits } from '#rules/payments'
import type { Payment } from './payment'

/** What the society has settled for a payment. Replaced as a whole, so that nothing stays of another payee. */
export interface Terms {
  kind: PayeeType
  from: AccountModel
  /** What the member calls whom it goes to, who is one of the three below. Empty where the society doesn't say. */
  name: string
  account: AccountModel | null
  payee: PayeeRow | null
  contact: { Name: string; Number: string } | null
  linkedType: LinkedPaymentType
  least: number
  most: number
  /** Screens of their own say that an amount is too high, and why. */
  hasLimitScreens: boolean
  /** A `PaymentLimitReason`, where the society has one for this payee. */
  limitReason: number | null
  canRepeat: boolean
  /** The payee's own, which the member may change for once. */
  reference: string
  canEditReference: boolean
  /** Why they can't. */
  fixedReferenceReason: string | null
  // What the member reads before confirming.
  whenNow: string
  whenLater: string
  whenByChaps: string
  whenRegular: string
  /** Above it, a payment of today goes by CHAPS. */
  fasterPaymentLimit: number | null
  warning: string | null
  product: PayeeProductType
  mayNeedCardReader: boolean
  needsFinalCheck: boolean
}

const usual = {
  account: null,
  payee: null,
  contact: null,
  linkedType: LinkedPaymentType.None,
  hasLimitScreens: false,
  limitReason: null,
  canRepeat: false,
  reference: '',
  canEditReference: false,
  fixedReferenceReason: null,
  whenLater: '',
  whenByChaps: '',
  whenRegular: '',
  fasterPaymentLimit: null,
  warning: null,
  product: PayeeProductType.None,
  mayNeedCardReader: false,
  needsFinalCheck: false,
}

/** The society had no range for what it offered. */
export class NoRange extends Error {
  override readonly name = 'NoRange'
}

/** Both ranges hold. */
function within(...ranges: (AmountRange | null | undefined)[]): Pick<Terms, 'least' | 'most'> {
  const known = ranges.filter((range) => range != null)
  if (known.length < ranges.length) throw new NoRange()
  return {
    least: Math.max(...known.map(({ Minimum }) => Minimum)),
    most: Math.min(...known.map(({ Maximum }) => Maximum)),
  }
}

export function transferTerms(
  { from, settings }: Payment,
  account: AccountModel,
  { Message, PreConfirmationMessageRegularTransfer, PayeeType: product, WarningMessage }: TransferPreConfirmation,
): Terms {
  const target = settings?.TargetAccountsLimits.find(({ AccountIndex }) => AccountIndex === account.AccountIndex)
  return {
    ...usual,
    ...within(settings?.SourceTransferRange, target?.TransferRange),
    kind: PayeeType.QuillmarshAccount,
    from,
    name: account.AccountDescription,
    account,
    canRepeat: Boolean(target?.ValidDestinationAccountForRegularPayment),
    whenNow: Message,
    whenRegular: PreConfirmationMessageRegularTransfer,
    product: product as PayeeProductType,
    warning: WarningMessage || null,
  }
}

export function payeeTerms({ from, settings, linked }: Payment, kind: PayeeType, answer: PayeeSelectedResult): Terms {
  const { LimitAndReason: limit, PayeeDetails: payee } = answer
  const isLinked = kind === PayeeType.NominatedAccount
  const isKnown = kind === PayeeType.ExistingPayee
  const range = isLinked ? within(settings?.SourceTransferRange, linked?.range) : within(settings?.SourcePaymentRange)
  return {
    ...usual,
    ...range,
    ...(limit && { most: limit.Limit }),
    kind,
    from,
    name: isLinked ? linkedName(linked!.type) : (payee.Name ?? ''),
    payee,
    linkedType: isLinked ? linked!.type : LinkedPaymentType.None,
    hasLimitScreens: !isLinked && Feature.isEnabled('RiskBasedPayments'),
    limitReason: limit?.Reason ?? null,
    canRepeat: !isLinked,
    reference: isKnown ? (payee.ReferenceNumber ?? '') : '',
    canEditReference: isKnown && payee.CanEditReference,
    fixedReferenceReason: isKnown ? payee.CantEditReferenceReason || null : null,
    whenNow: answer.PreConfirmationMessage,
    whenLater: answer.PreConfirmationMessageFutureDate,
    whenByChaps: answer.PreConfirmationMessageChaps,
    whenRegular: answer.PreConfirmationMessageRegularPayment,
    fasterPaymentLimit: answer.FasterPaymentLimit,
    mayNeedCardReader: !isLinked,
    needsFinalCheck: isKnown && payee.FrictionWarning,
  }
}

/** Its holder, most often the member, would tell them less. */
const linkedName = (type: LinkedPaymentType) =>
  contentText(type === LinkedPaymentType.SwitchedOut ? 'BACT0109' : 'BACT0110')

/** For somebody who is paid by their mobile number. */
export function mobileTerms(
  { from, settings }: Payment,
  {
    Message,
    PayeeName,
    PayeeMobileNumber,
  }: Pick<PaymValidateConfirmationDetails, 'Message' | 'PayeeName' | 'PayeeMobileNumber'>,
): Terms {
  const range = settings && mobilePaymentLimits(settings)
  if (!range) throw new NoRange()
  return {
    ...usual,
    kind: PayeeType.PayM,
    from,
    name: PayeeName,
    contact: { Name: PayeeName, Number: PayeeMobileNumber },
    least: range.minAmount,
    most: range.maxAmount,
    canEditReference: true,
    whenNow: Message,
  }
}
