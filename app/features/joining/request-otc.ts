/*
 * Builds the screen that offers a one-time code, with its icon, texts and button labels taken from
 * the channel in the view model. The main button raises `requestCode`, which the registration
 * controller hears, while the link is handled here and shows the channel's own message about the
 * alternative.
 */
import { BrandFooterBar } from '#ccl/component/branding/brand-footer-bar'
import { noticeScreen } from '#ccl/component/content/notice-screen'
import { ViewController } from '#framework/view-controller'
import { showMessage } from '#messages/show'
import { OneTimeCodeViewModel, step } from './one-time-code'

class RequestOTCViewController extends ViewController<OneTimeCodeViewModel> {
  explainAlternative(): void {
    showMessage(this.viewModel.values.channel.alternativeMessage)
  }
}

/** Offers to send a code to what the society knows of the member. */
export const RequestOTC = noticeScreen({
  name: 'Quillmarsh.view.Security.Registration.RequestOTC',
  model: OneTimeCodeViewModel,
  controller: RequestOTCViewController,
  titlebar: step('Verifying Your ID', 1),
  extendedTimeout: true,
  dockedBottom: () => [BrandFooterBar.create()],
  icon: (m) => m.channel.icon,
  heading: 'Get a one-time code',
  text: [(m) => m.channel.willSend, (m) => m.sentTo],
  buttons: [
    { text: (m) => m.channel.request, event: 'requestCode' },
    { text: (m) => m.channel.alternative, kind: 'link', handler: 'explainAlternative' },
  ],
})
