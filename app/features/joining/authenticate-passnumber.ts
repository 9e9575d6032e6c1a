/*
 * Builds the passnumber step of enrolment from the shared passnumber entry, adding only its
 * wording and its event. Continue runs enterDigits, which goes through the shared submit and then
 * fires an event for the enrolment controller.
 */
import { BrandFooterBar } from '#ccl/component/branding/brand-footer-bar'
import { DynamicDockingContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { screen } from '#framework/screen'
import { PassnumberEntryViewController, PassnumberEntryViewModel, passnumberEntry } from '../shared/passnumber-entry'

class AuthenticatePassnumberViewController extends PassnumberEntryViewController<{ enterDigits: [] }> {
  /**
   * The event is fired from the callback given to submit, so the shared entry decides when the
   * digits may go on.
   */
  enterDigits(): void {
    this.submit(() => this.fire('enterDigits'))
  }
}

/**
 * Serves both as the heading and as the label of the entry.
 */
const ASK = 'Enter these digits from your passnumber:'

/** Asks for three digits of the passnumber. A code by text message comes after them. */
export const AuthenticatePassnumber = screen({
  name: 'Quillmarsh.view.Security.Enrolment.AuthenticatePassnumber',
  base: DynamicDockingContainer,
  model: PassnumberEntryViewModel,
  controller: AuthenticatePassnumberViewController,
  titlebar: {},
  binder: { alignTop: '{alignViewTop}' },
  dockedBottom: () => [BrandFooterBar.create()],
  items: () => [
    Page.create({
      items: passnumberEntry({ heading: ASK, label: ASK, button: 'Continue', handler: 'enterDigits' }),
    }),
  ],
})
