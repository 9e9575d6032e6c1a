/*
 * Builds the opening screen with its two choices, registering for the app or opening an account.
 * It only forwards the taps, and `WelcomeController` hears them under the same names and
 * redirects, so a handler renamed here has to be renamed there and in `forwards` too.
 */
import { BrandFooterBar } from '#ccl/component/branding/brand-footer-bar'
import { ScopeButton } from '#ccl/component/button/panel-button'
import { Notice } from '#ccl/component/content/notice'
import { DynamicDockingContainer } from '#ccl/component/layout/auto-scroll-container'
import { screen } from '#framework/screen'
import { forwards } from '#framework/view-controller'

/** The first screen on a new phone. */
export const Welcome = screen({
  name: 'Quillmarsh.view.Security.Welcome.Welcome',
  base: DynamicDockingContainer,
  controller: forwards(['registerPhone', 'openAccount']),
  dockedBottom: () => [BrandFooterBar.create()],
  items: () => [
    Notice.create({
      icon: 'qmx_village',
      heading: 'Welcome to Quillmarsh',
      headingLevel: 1,
      items: () => [
        ScopeButton.create({ title: 'Register for the app', handler: 'registerPhone' }),
        ScopeButton.create({ title: 'Open an account with us', handler: 'openAccount' }),
      ],
    }),
  ],
})
