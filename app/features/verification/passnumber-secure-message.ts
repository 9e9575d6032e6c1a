/*
 * Asks for digits of the passnumber below the login message, and fires `approve` when the member
 * confirms them. The button calls the controller's `approve`, which goes through the inherited
 * `submit`. The event carries no digits, and the screen sends nothing to the service itself.
 */
import { DynamicDockingContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { screen } from '#framework/screen'
import { loginMessage } from '../shared/login-message'
import { PassnumberEntryViewController, PassnumberEntryViewModel, passnumberEntry } from '../shared/passnumber-entry'

class PassnumberSecureMessageViewController extends PassnumberEntryViewController<{ approve: [] }> {
  /**
   * Fires only from inside the callback, so `submit` has its say before anybody hears of an
   * approval.
   */
  approve(): void {
    this.submit(() => this.fire('approve'))
  }
}

/** Proves that it is the member who approves. */
export const PassnumberSecureMessage = screen({
  name: 'Quillmarsh.view.Security.SecureMessage.PassnumberSecureMessage',
  base: DynamicDockingContainer,
  model: PassnumberEntryViewModel,
  controller: PassnumberSecureMessageViewController,
  titlebar: { titleScreenReaderText: 'Authenticate. For added security use headphones' },
  binder: { alignTop: '{alignViewTop}' },
  dockedTop: () => [loginMessage()],
  items: () => [
    Page.create({
      items: passnumberEntry({
        heading: "Enter these digits from your passnumber to confirm it's you:",
        button: 'Authenticate',
        handler: 'approve',
      }),
    }),
  ],
})
