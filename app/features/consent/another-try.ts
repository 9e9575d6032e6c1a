import { MessageType } from '#framework/message'
import { Navigation } from '#framework/navigation'
import { codeOf, errorWillCauseRedirect } from '#framework/requests/failure'
import { backToThirdParty, button } from '#messages/buttons'
import { fetchMessage, showMessage } from '#messages/show'
import { Overlays } from '#phone/external'

/**
 * Answers the failure of a journey that has shown nothing yet. A dialog alone would leave the member on the screen before,
 * which has done its work: this one opens the route again, or hands them back.
 */
export async function offerAnotherTry(error: unknown, route: string): Promise<void> {
  const code = codeOf(error)
  if (!code || (await errorWillCauseRedirect(error))) throw error
  const { config } = await fetchMessage<string>(code)
  Overlays.hideLoadingScreen()
  showMessage({
    type: MessageType.POP02,
    config: {
      ...config,
      primaryButton: { ...backToThirdParty },
      secondaryButton: button('Try again', () => Navigation.redirectTo(route, { clearHistory: true })),
      dismissedAs: 'secondaryButton',
    },
  })
}
