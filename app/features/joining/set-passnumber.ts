/*
 * Builds the last of the three numbered steps of registering, where the passnumber is chosen and
 * then confirmed. The model, the controller and the fields are shared with other code through
 * `choose-passnumber`, and only the words and a page name are given here. The registration
 * controller supplies the date of birth and the memorable date, which the passnumber may not
 * repeat.
 */
import { BrandFooterBar } from '#ccl/component/branding/brand-footer-bar'
import { DynamicDockingContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { screen } from '#framework/screen'
import {
  ChoosePassnumberViewController,
  ChoosePassnumberViewModel,
  choosePassnumber,
} from '../shared/choose-passnumber'
import { step } from './one-time-code'

class SetPassnumberViewController extends ChoosePassnumberViewController {
  /**
   * The one thing in which this controller differs from the shared one.
   */
  protected override readonly repeatPage = 'Security.Registration.VerifyPassnumber'
}

/** The first passnumber of a new member of the online bank. */
export const SetPassnumber = screen({
  name: 'Quillmarsh.view.Security.Registration.SetPassnumber',
  base: DynamicDockingContainer,
  model: ChoosePassnumberViewModel,
  controller: SetPassnumberViewController,
  titlebar: step('Set Passnumber', 3),
  extendedTimeout: true,
  alignTop: true,
  dockedBottom: () => [BrandFooterBar.create()],
  // `heading` is for the first entry and `headingToConfirm` for the repeat, as both take place on
  // this one screen.
  items: () => [
    Page.create({
      items: choosePassnumber({
        heading: 'Set up a six-digit passnumber',
        headingToConfirm: 'Confirm your six-digit passnumber',
        text: "Please note: your passnumber cannot be your date of birth, memorable date or a passnumber you have used before. Make sure you can remember your passnumber – and that it's not too easy to guess.",
        fieldsHeading: 'Finally, set your 6-digit passnumber',
        fieldsText:
          "We'll ask you for a random selection of these digits when you log in, so please make sure your passnumber is memorable.",
      }),
    }),
  ],
})
