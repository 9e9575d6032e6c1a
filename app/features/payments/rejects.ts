import { getMessage } from '#messages/catalogue'
import { showMessage } from '#messages/show'
import { cleanMarkup } from '#screen/clean-markup'
import { SessionState } from '#shell/session-state'

/** The society advises against what a member wants, and leaves it to them. */
export function showSoftReject(text: string, goOn: () => unknown, giveUp: () => unknown): void {
  const message = getMessage('REJ.02')
  message.config.text = cleanMarkup(text)
  showMessage(message, {
    pageName: 'Payments.SoftReject',
    primaryAfterCallback: goOn,
    secondaryAfterCallback: giveUp,
  })
}

/** The society refuses it for good. */
export function showHardReject(text: string, leave: () => unknown): void {
  const message = getMessage('REJ.01', SessionState.getAuthenticated())
  message.config.text = cleanMarkup(text)
  showMessage(message, { pageName: 'Payments.HardReject', primaryAfterCallback: leave })
}
