/*
 * Builds the card reader step of enrolment from the shared reader entry, the link for ordering a
 * reader and a Continue button. Its view model comes from the shared reader code too, and
 * enterPasscode is forwarded to the enrolment controller under ifValid.
 */
import { BrandFooterBar } from '#ccl/component/branding/brand-footer-bar'
import { PrimaryButton } from '#ccl/component/button/basic-button'
import { Html } from '#ccl/component/content/html'
import { Actions } from '#ccl/component/layout/actions'
import { DynamicDockingContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { screen } from '#framework/screen'
import { forwards } from '#framework/view-controller'
import { cardReaderEntry, RespondViewModel } from '../shared/card-reader'
import { orderCardReader } from '../shared/new-passnumber'

/** Proves with the card reader that the new phone is the member's. */
export const AuthenticateWithRca = screen({
  name: 'Quillmarsh.view.Security.Enrolment.AuthenticateWithRca',
  base: DynamicDockingContainer,
  model: RespondViewModel,
  controller: forwards([], { ifValid: ['enterPasscode'] }),
  titlebar: { title: 'Authenticate' },
  reportsFailedChecks: true,
  alignTop: true,
  dockedBottom: () => [BrandFooterBar.create()],
  // The name enterPasscode has to be the same in the button, in forwards and in the controller's
  // listener, or Continue leads nowhere.
  items: () => [
    Page.create({
      items: [
        Html.create({ tag: 'h2', html: 'Use a card reader' }),
        ...cardReaderEntry(),
        orderCardReader(),
        Actions.create({ items: [PrimaryButton.create({ titleText: 'Continue', handler: 'enterPasscode' })] }),
      ],
    }),
  ],
})
