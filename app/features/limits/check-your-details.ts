/*
 * Builds the screen that plays an applicant's answers back before they are sent. The limit
 * controller gathers `played` from the income and outgoings forms and passes it in with the
 * applicant; the model turns both into rows for the playback. Going on, editing and going back are
 * forwarded, and the limit controller answers each for the same applicant.
 */
import { LinkButton, PrimaryButton } from '#ccl/component/button/basic-button'
import { Playback } from '#ccl/component/form/playback'
import type { Played } from '#ccl/component/form/questions'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { multilineAddress } from '#framework/formatters/texts'
import { screen } from '#framework/screen'
import { forwards } from '#framework/view-controller'
import { list } from '#screen/fields'
import { type ApplicantText, ApplicantViewModel } from './applicant'
import { page, sayAll } from './page'
import { titled } from './titlebars'

interface CheckYourDetailsTexts {
  name: string
  texts: Record<'title' | 'heading' | 'intro' | 'name' | 'address', ApplicantText>
}

/** Repeats what an applicant has answered, before the society decides on it. */
export function checkYourDetails({ name, texts }: CheckYourDetailsTexts) {
  // The name and address rows come before the played answers, and each needs a label: with a name
  // label, no address label and 12 played answers there are 13 rows. Without an applicant a
  // labelled row stays, but has no answer.
  class CheckYourDetailsViewModel extends ApplicantViewModel.with({ played: list<Played>([]) })
    .computed('texts', (m) => sayAll(texts, m))
    .computed('rows', ({ applicant, played, texts: { name, address } }) => [
      ...(name ? [{ label: name, answer: applicant?.name }] : []),
      ...(address ? [{ label: address, answer: applicant && multilineAddress(applicant.address) }] : []),
      ...played,
    ]) {}

  return screen({
    name,
    base: AutoScrollContainer,
    model: CheckYourDetailsViewModel,
    controller: forwards(['goBack', 'edit', 'goOn']),
    titlebar: titled(),
    scrollTop: true,
    items: () =>
      page(
        [Playback.create({ binder: { rowItems: '{rows}' } })],
        PrimaryButton.create({ titleText: 'Continue', handler: 'goOn' }),
        LinkButton.create({ titleText: 'Edit', centered: true, handler: 'edit' }),
      ),
  })
}
