/*
 * Puts the shared card-reader content, model and controller on a screen with its own title and
 * tracking name. Unless a journey is handed in, the model's default holds, offering both a login
 * and a change of passnumber.
 */
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { screen } from '#framework/screen'
import { cardReaderLogin, RcaLoginViewController, RcaLoginViewModel } from './card-reader-login'

/** For members who have forgotten their passnumber and have a card reader. */
export const ForgottenPassnumberRcaEnabled = screen({
  name: 'Quillmarsh.view.Security.Login.ForgottenPassnumberRcaEnabled',
  base: AutoScrollContainer,
  model: RcaLoginViewModel,
  controller: RcaLoginViewController,
  titlebar: { title: 'Forgotten passnumber', leftBtn: 'closebutgoback' },
  showInSubContainer: true,
  trackStatePageName: 'security.forgottenpassnumberrcaenabled',
  items: () => [cardReaderLogin()],
})
