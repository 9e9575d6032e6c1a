/*
 * Shows the card reader form as a whole login screen, with the model and controller that come with
 * the form, between a login message and the tab bar.
 */
import { DynamicDockingContainer } from '#ccl/component/layout/auto-scroll-container'
import { screen } from '#framework/screen'
import { GuidTabBar } from '#shell/guid-tab-bar'
import { loginMessage } from '../shared/login-message'
import { cardReaderLogin, RcaLoginViewController, RcaLoginViewModel } from './card-reader-login'

/** The login of members without a passnumber that works. */
export const PassnumberLocked = screen({
  name: 'Quillmarsh.view.Security.Login.PassnumberLocked',
  base: DynamicDockingContainer,
  model: RcaLoginViewModel,
  controller: RcaLoginViewController,
  titlebar: { titleScreenReaderText: 'Login. For added security use headphones' },
  binder: { alignTop: '{messageExpanded}' },
  // Docked, so the message is no part of the items; messageExpanded in the model drives alignTop.
  dockedTop: () => [loginMessage()],
  dockedBottom: () => [GuidTabBar.create({ activeIndex: 0 })],
  items: () => [cardReaderLogin()],
})
