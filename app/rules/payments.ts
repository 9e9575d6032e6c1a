import { content } from '#framework/cms'
import { formatString } from '#framework/formatters/texts'
import { ConfirmationOfPayeeReasonCode as Reason } from '#model/enums/payee-check'
import { PayeeType } from '#model/enums/payments'
import type { Markup } from '#screen/markup'

interface AmountRange {
  Minimum: number
  Maximum: number
}

interface TransferSettings {
  PaymRange: AmountRange | null
  SourcePaymentRange: AmountRange | null
}

/** The limits of a payment to a mobile number: those of the scheme and of the account together. Null where there is none. (BABR1544) */
export function mobilePaymentLimits({ PaymRange: scheme, SourcePaymentRange: account }: TransferSettings) {
  if (!scheme || !account) return null
  return {
    minAmount: Math.max(scheme.Minimum, account.Minimum),
    maxAmount: Math.min(scheme.Maximum, account.Maximum),
  }
}

const inCodeOrder = (a: string, b: string) => (a < b ? -1 : a > b ? 1 : 0)

/** Payees by name in any letter case, then by reference. (BABR2045) */
export function payeesByName<P extends { PayeeName: string | null; Reference: string | null }>(
  payees: readonly P[],
): P[] {
  const name = (payee: P) => (payee.PayeeName ?? '').toLowerCase()
  return [...payees].sort((a, b) => inCodeOrder(name(a), name(b)) || inCodeOrder(a.Reference ?? '', b.Reference ?? ''))
}

/** Whether a payment to that kind of payee can be made a regular one. (BABR2233) */
export function canPayRegularly(payeeType: number): boolean {
  const regular: number[] = [PayeeType.NewPayee, PayeeType.ExistingPayee, PayeeType.QuillmarshAccount]
  return regular.includes(payeeType)
}

/** The service's opt-in to saving with a tap means the opposite of what it says. (BABR2058) */
export const isOptedIn = (value: unknown): boolean => !value

interface PayeeCheckTexts {
  message?: string
  warning?: null
  accountSuggestion?: string
  nameSuggestion?: string
  invalidCustomerReferenceMessage?: string
}

const usualWarning = 'BAMSG0701'
const unclear: PayeeCheckTexts = { message: 'BAMSG0697' }
const business = 'BAMSG0691'
const personal = 'BAMSG0694'
const didYouMean = 'BAMSG0689'

/** Content texts by what the payee's bank answered. They go with the usual warning, except where there is none. */
const payeeCheckTexts: Record<Reason, PayeeCheckTexts> = {
  [Reason.Match]: { message: 'BAMSG0688', warning: null },
  [Reason.PartialCloseMatch]: { message: 'BAMSG0763', nameSuggestion: didYouMean },
  [Reason.PartialPersonal]: { message: 'BAMSG0700', accountSuggestion: personal },
  [Reason.PartialBusiness]: { message: 'BAMSG0698', accountSuggestion: business },
  [Reason.PartialCloseMatchPersonal]: { message: 'BAMSG0761', accountSuggestion: personal, nameSuggestion: didYouMean },
  [Reason.PartialCloseMatchBusiness]: { message: 'BAMSG0762', accountSuggestion: business, nameSuggestion: didYouMean },
  [Reason.FailureAccountNotMatched]: { message: 'BAMSG0703' },
  [Reason.FailureAccountSwitched]: { message: 'BAMSG0702' },
  [Reason.FailureIncorrectAccountNumber]: { message: 'BAMSG0704', warning: null },
  [Reason.FailureOptedOut]: { message: 'BAMSG0705' },
  [Reason.FailureAccountTypeNotSupported]: { message: 'BAMSG0706' },
  [Reason.FailureInvalidCustomerReference]: { message: 'BAMSG0707', invalidCustomerReferenceMessage: 'BAMSG0727' },
  [Reason.FailureSortCodeNotSupported]: { message: 'BAMSG0708' },
  [Reason.FailureBankNotRegistered]: { message: 'BAMSG0709' },
  [Reason.TemporarilyBlocked]: { message: 'BAMSG0717' },
  [Reason.PreventPaymentTempBlocked]: { message: 'BAMSG0737', warning: null },
  [Reason.PANTokenisationFailure]: unclear,
  [Reason.InappropriatePaymentReference]: { invalidCustomerReferenceMessage: 'BAMSG0793' },
  [Reason.TimeOut]: unclear,
}

/** What a member is told after a payee was checked. The suggested name comes from another bank and stays text. (BABR2285) */
export function payeeCheckMessages({
  ReasonCode,
  SuggestedName,
}: {
  ReasonCode: string
  SuggestedName: string | null
}) {
  const texts = payeeCheckTexts[ReasonCode as Reason] ?? unclear
  const filled = (key?: string): Markup | null => (key ? formatString(content(key), [SuggestedName]) : null)
  return {
    message: filled(texts.message),
    warning: texts.warning === null ? null : content(usualWarning),
    accountSuggestion: filled(texts.accountSuggestion),
    nameSuggestion: SuggestedName ? filled(texts.nameSuggestion) : null,
    invalidCustomerReferenceMessage: filled(texts.invalidCustomerReferenceMessage),
  }
}
