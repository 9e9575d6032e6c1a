/*
 * Puts a card-reader challenge into a consent and turns its two buttons into events. The buttons
 * reach the controller by handler name: 'prove' goes out once the form is valid, while 'cancel'
 * has to be confirmed in a message first. Where an earlier decision is in doubt, cancelling skips
 * the question and hands the member back at once. What follows on either event is up to whoever
 * listens to the screen.
 */
import { Reports } from '#analytics/reports'
import { PrimaryButton, SecondaryButton } from '#ccl/component/button/basic-button'
import { Html } from '#ccl/component/content/html'
import { Actions } from '#ccl/component/layout/actions'
import { DynamicDockingContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { createTag } from '#ccl/images'
import { content } from '#framework/cms'
import { screen } from '#framework/screen'
import { getMessage } from '#messages/catalogue'
import { showMessage } from '#messages/show'
import { cardReaderEntry } from '../shared/card-reader'
import {
  ChallengeViewController,
  ReaderChallengeViewModel,
  readerSteps,
  selectFunction,
} from '../shared/reader-challenge'
import { handedBackInDoubt } from './consent-journey'

class RcaViewController extends ChallengeViewController {
  override prove(): void {
    // An invalid form ends it here, so neither analytics nor the listener hears of the tap.
    if (!this.validateForm()) return
    Reports.trackAction('button', {}, true)
    this.fire('prove')
  }

  /** Whoever turns this down turns the consent down with it. */
  override cancel(): void {
    // By the time this is true the session is already being ended with an error token, so no
    // question may follow.
    if (handedBackInDoubt()) return
    const { config, ...question } = getMessage('CM030')
    // The spreads build new objects, so the callback belongs to this one showing and the
    // catalogue's own entry stays as it was.
    const primaryButton = { ...config.primaryButton!, callback: () => this.fire('cancel') }
    showMessage({ ...question, config: { ...config, primaryButton } })
  }
}

/** Confirms a step of a consent with the card reader. */
export const Rca = screen({
  name: 'Quillmarsh.view.CustomerAuthorisation.Challenge.Rca',
  base: DynamicDockingContainer,
  model: class extends ReaderChallengeViewModel.computed('steps', readerSteps(selectFunction)) {},
  controller: RcaViewController,
  titlebar: { title: 'Authenticate yourself with:', leftBtn: null },
  alignTop: true,
  items: () => [
    Page.create({
      items: [
        Html.create({ cls: 'ccl-center', html: createTag('card_reader', { width: '48px', height: '70px' }) }),
        Html.create({ tag: 'h2', cls: 'ccl-center', html: content('CACT0034') }),
        ...cardReaderEntry(),
        Actions.create({
          items: [
            PrimaryButton.create({ titleText: 'Proceed', handler: 'prove' }),
            SecondaryButton.create({ titleText: 'Cancel', handler: 'cancel' }),
          ],
        }),
      ],
    }),
  ],
})
