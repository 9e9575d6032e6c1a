import type { IconColour, IconName } from '#ccl/icons'
import { contentText } from '#framework/cms'
import { ConfirmationOfPayeeResultStatus as Status } from '#model/enums/payments'
import type { ConfirmationOfPayeeResult } from '#model/payments/new-payee'
import type { AnalyticsData } from '#phone/external'
import { payeeCheckMessages } from '#rules/payments'
import { textOf } from '#screen/markup'

/** What a member sees and can do after the payee's bank has answered. */
interface Verdict {
  icon?: IconName
  colour?: IconColour
  /** What the bank says stands in a box of its own; a wrong reference is told at its field instead. */
  isTold: boolean
  isWarned: boolean
  canCheckAgain: boolean
  /** First means that going on is what we would expect, last that the member does it against our advice. */
  goesOn: 'first' | 'last' | 'never'
  /** Going on is asked about once more. */
  isAsked: boolean
}

const expected: Verdict = {
  isTold: true,
  isWarned: false,
  canCheckAgain: false,
  goesOn: 'first',
  isAsked: false,
}
const doubtful: Verdict = { ...expected, isWarned: true, canCheckAgain: true, isAsked: true }
const wrong: Verdict = { ...doubtful, icon: 'cross', colour: 'red-1', goesOn: 'last' }
const prevented: Verdict = { ...expected, colour: 'red-1', canCheckAgain: true, goesOn: 'never' }

const verdicts: Record<Status, Verdict> = {
  [Status.TechnicalError]: wrong,
  [Status.Success]: { ...expected, icon: 'icon_information_success', colour: 'positive-positive' },
  [Status.PartialSuccess]: { ...doubtful, icon: 'large_bi_col_icon_warning_2_rgb', colour: 'orange-1' },
  [Status.Failure]: wrong,
  [Status.TempBlocked]: wrong,
  [Status.PreventPayment]: prevented,
  [Status.Timeout]: expected,
  [Status.PreventPaymentTempBlocked]: prevented,
  [Status.IMPRDetected]: { ...prevented, isTold: false },
}

export interface PayeeCheck extends Verdict, ReturnType<typeof payeeCheckMessages> {}

export function readCheck(result: ConfirmationOfPayeeResult): PayeeCheck {
  return { ...(verdicts[result.Status as Status] ?? expected), ...payeeCheckMessages(result) }
}

/** The first name that a status has, for the page's name. */
export function statusName(status: number): string {
  return Object.entries(Status).find(([, value]) => value === status)?.[0] ?? 'Unknown'
}

/** The name that the bank holds is somebody else's: analytics get the texts without it. */
export function reportOf(result: ConfirmationOfPayeeResult): AnalyticsData {
  const texts = payeeCheckMessages({ ...result, SuggestedName: '{0}' })
  const plain = (text: (typeof texts)[keyof typeof texts]) => text && textOf(text)
  return {
    'tpx.qmx_message_category': 'user',
    'tpx.qmx_message_category_reference_text': plain(texts.invalidCustomerReferenceMessage),
    'tpx.qmx_message_category_warning': plain(texts.warning),
    'tpx.qmx_message_category_suggested_name': texts.nameSuggestion && contentText('BAMSG0689'),
    'tpx.qmx_message_category_suggested_account': plain(texts.accountSuggestion),
    'tpx.qmx_message_category_text': plain(texts.message),
    'tpx.qmx_message_cause': result.ReasonCode,
    'tpx.payment_setup.cop_reason_code': result.ReasonCode,
  }
}
