/*
 * Puts the shared passnumber entry on a screen of its own: its button calls `login`, which goes
 * through the inherited `submit` before the screen fires its one event, `login`, without
 * arguments.
 */
import { DynamicDockingContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { screen } from '#framework/screen'
import { fscsLogo } from '../shared/fscs-logo'
import { PassnumberEntryViewController, PassnumberEntryViewModel, passnumberEntry } from '../shared/passnumber-entry'

class PassnumberViewController extends PassnumberEntryViewController<{ login: [] }> {
  login(): void {
    // The event is handed over as a callback and not fired here, so pressing the button alone
    // doesn't log in: `submit` decides whether and when it runs.
    this.submit(() => this.fire('login'))
  }
}

/** Logs a member in for a consent, with three digits of the passnumber. */
export const Passnumber = screen({
  name: 'Quillmarsh.view.CustomerAuthorisation.Security.Login.Passnumber',
  base: DynamicDockingContainer,
  model: PassnumberEntryViewModel,
  controller: PassnumberViewController,
  titlebar: {
    titleScreenReaderText: 'Login. For added security use headphones',
    leftBtn: { titleText: 'Cancel', handler: 'returnToProvider' },
  },
  binder: { alignTop: '{alignViewTop}' },
  items: () => [
    Page.create({ items: [...passnumberEntry({ button: 'Log in', handler: 'login' }), fscsLogo('CACT0095')] }),
  ],
})
