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
    MinAmount: Math.max(scheme.Minimum, account.Minimum),
    MaxAmount: Math.min(scheme.Maximum, account.Maximum),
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
  Message?: string
  Warning?: null
  AccountSuggestion?: string
  NameSuggestion?: string
  InvalidCustomerReferenceMessage?: string
}

const usualWarning = 'BAMSG0701'
const unclear: PayeeCheckTexts = { Message: 'BAMSG0697' }
const business = 'BAMSG0691'
const personal = 'BAMSG0694'
const didYouMean = 'BAMSG0689'

/** Content texts by what the payee's bank answered. They go with the usual warning, except where there is none. */
const payeeCheckTexts: Record<Reason, PayeeCheckTexts> = {
  [Reason.Match]: { Message: 'BAMSG0688', Warning: null },
  [Reason.PartialCloseMatch]: { Message: 'BAMSG0763', NameSuggestion: didYouMean },
  [Reason.PartialPersonal]: { Message: 'BAMSG0700', AccountSuggestion: personal },
  [Reason.PartialBusiness]: { Message: 'BAMSG0698', AccountSuggestion: business },
  [Reason.PartialCloseMatchPersonal]: { Message: 'BAMSG0761', AccountSuggestion: personal, NameSuggestion: didYouMean },
  [Reason.PartialCloseMatchBusiness]: { Message: 'BAMSG0762', AccountSuggestion: business, NameSuggestion: didYouMean },
  [Reason.FailureAccountNotMatched]: { Message: 'BAMSG0703' },
  [Reason.FailureAccountSwitched]: { Message: 'BAMSG0702' },
  [Reason.FailureIncorrectAccountNumber]: { Message: 'BAMSG0704', Warning: null },
  [Reason.FailureOptedOut]: { Message: 'BAMSG0705' },
  [Reason.FailureAccountTypeNotSupported]: { Message: 'BAMSG0706' },
  [Reason.FailureInvalidCustomerReference]: { Message: 'BAMSG0707', InvalidCustomerReferenceMessage: 'BAMSG0727' },
  [Reason.FailureSortCodeNotSupported]: { Message: 'BAMSG0708' },
  [Reason.FailureBankNotRegistered]: { Message: 'BAMSG0709' },
  [Reason.TemporarilyBlocked]: { Message: 'BAMSG0717' },
  [Reason.PreventPaymentTempBlocked]: { Message: 'BAMSG0737', Warning: null },
  [Reason.PANTokenisationFailure]: unclear,
  [Reason.InappropriatePaymentReference]: { InvalidCustomerReferenceMessage: 'BAMSG0793' },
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
    Message: filled(texts.Message),
    Warning: texts.Warning === null ? null : content(usualWarning),
    AccountSuggestion: filled(texts.AccountSuggestion),
    NameSuggestion: SuggestedName ? filled(texts.NameSuggestion) : null,
    InvalidCustomerReferenceMessage: filled(texts.InvalidCustomerReferenceMessage),
  }
}
