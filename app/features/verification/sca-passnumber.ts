/*
 * Collects passnumber digits on a docked page and tells the outcome as two events, prove and
 * cancel. The text in the view model serves as both heading and label. The shared entry controller
 * handles the digits, and whoever shows the screen has to listen for the events, since nothing
 * here calls a service.
 */
import { DynamicDockingContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { screen } from '#framework/screen'
import { getMessage } from '#messages/catalogue'
import { showMessage } from '#messages/show'
import { wording } from '#screen/fields'
import { PassnumberEntryViewController, PassnumberEntryViewModel, passnumberEntry } from '../shared/passnumber-entry'

class ScaPassnumberViewModel extends PassnumberEntryViewModel.with({ passnumberText: wording() }) {}

class ScaPassnumberViewController extends PassnumberEntryViewController<{ prove: []; cancel: [] }> {
  prove(): void {
    this.submit(() => this.fire('prove'))
  }

  /**
   * The event fires from the callback of M357, so tapping the button in the title bar doesn't yet
   * end anything.
   */
  cancel(): void {
    showMessage(getMessage('M357', () => this.fire('cancel')))
  }
}

/** Has a member confirm what they do with three digits of the passnumber. */
export const ScaPassnumber = screen({
  name: 'Quillmarsh.view.Security.Challenge.ScaPassnumber',
  base: DynamicDockingContainer,
  model: ScaPassnumberViewModel,
  controller: ScaPassnumberViewController,
  titlebar: {
    title: 'Verify Yourself',
    titleScreenReaderText: 'Verify Yourself. For added security use headphones',
    leftBtn: { titleText: 'Cancel', handler: 'cancel' },
  },
  binder: { alignTop: '{alignViewTop}' },
  items: () => [
    Page.create({
      items: passnumberEntry({
        heading: '{passnumberText}',
        label: '{passnumberText}',
        button: 'Proceed',
        handler: 'prove',
      }),
    }),
  ],
})
