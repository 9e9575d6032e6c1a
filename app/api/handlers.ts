import { errorWillCauseRedirect } from '#framework/requests/failure'
import { BackButton } from './external'

export const Handlers = {
  /**
   * For the call that was to fill the next screen. A message that comes as a dialog would lie over that empty screen, so
   * the one before it comes back first. The failure goes on to whoever shows its message.
   */
  async goBackAfterPopup(error: unknown): Promise<never> {
    if (!(await errorWillCauseRedirect(error))) BackButton.goBack(true)
    throw error
  },
}
