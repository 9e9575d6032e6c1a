import { isDialog } from '#framework/message'
import { Navigation } from '#framework/navigation'
import { Overlays } from '#phone/external'
import { fetchMessage, showMessage } from './show'

/** What the framework does with coded failures that nobody caught. The launch hands it in. */
export const failures = {
  /** A dialog stays over the screen; any other message takes its place, and there is no way back to it. */
  async show(code: string, description: string | null): Promise<void> {
    const message = await fetchMessage(code)
    Overlays.hideLoadingScreen()
    Overlays.hideSlideMenu()
    if (isDialog(message.type)) {
      message.config.description = description
      showMessage(message)
      return
    }
    const cause = description ? `/d/${encodeURIComponent(description)}` : ''
    Navigation.redirectTo(`message/${code}${cause}`, { clearHistory: true, forceLeave: true })
  },

  fillsScreen: (code: string): Promise<boolean> =>
    fetchMessage(code).then(
      ({ type }) => !isDialog(type),
      () => true,
    ),
}
