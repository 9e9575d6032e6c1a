/*
 * Draws the page for a lost or stolen card, with a button towards the cards in the application and
 * a list of numbers to call. The selector for the member's whereabouts writes to the model's
 * place, from which the numbers are computed again, and the list follows. A tap on a row dials the
 * number held in that row's data, while the button only fires showCards and leaves the decision to
 * whoever listens.
 */
import { PrimaryButton } from '#ccl/component/button/basic-button'
import { Html } from '#ccl/component/content/html'
import { SelectorBar } from '#ccl/component/input/selector-bar'
import { Page } from '#ccl/component/layout/page'
import { RowGroup } from '#ccl/component/list/row-group'
import type { TemplateButton } from '#ccl/component/list/template-button'
import { getIconWithClass } from '#ccl/icons'
import { row } from '#ccl/markup/row'
import { shownAndSpoken } from '#ccl/spoken'
import { content, contentText } from '#framework/cms'
import { exitAndLaunch } from '#framework/formatters/links'
import { screen } from '#framework/screen'
import { ViewController } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { dialNumber } from '#messages/telephone'
import { Component } from '#screen/component'
import { number } from '#screen/fields'
import { SessionState } from '#shell/session-state'
import { helpPage } from './page'

/** Whom to call about which card: its name, then the numbers for calls from the UK and from abroad. */
const lines = [
  ['BACT0312', 'BACT0316', 'BACT0320'],
  ['BACT0313', 'BACT0317', 'BACT0321'],
  ['BACT0314', 'BACT0318', 'BACT0322'],
  ['BACT0315', 'BACT0319', 'BACT0323'],
] as const

/**
 * One row of the list, in the shape that passes from the computed numbers to the row's template
 * and back to call() through the button's data.
 */
interface Line {
  card: string
  number: string
  spoken: string
}

/**
 * The position chosen in the selector is used directly as a condition: 0 counts as false and picks
 * the second text of a line, 1 picks the third. For the first line that is BACT0316 in the UK and
 * BACT0320 abroad. The order of the selector's options must therefore stay as it is.
 */
class LostAndStolenCardsViewModel extends model({
  /** 0 in the UK, 1 abroad. */
  place: number(0),
}).computed('numbers', ({ place: isAbroad }) =>
  lines.map(([card, atHome, abroad]) => {
    // Both are taken as plain text, as the number is not only shown but also spoken and dialled.
    // Trimming removes blanks that the text may have around it.
    const line = { card: contentText(card), number: contentText(isAbroad ? abroad : atHome).trim() }
    return { ...line, spoken: exitAndLaunch(line.number, 'call', line.card) }
  }),
) {}

/**
 * Whether the cards, the login or an alert follows depends on the session and is not decided here.
 */
class LostAndStolenCardsViewController extends ViewController<LostAndStolenCardsViewModel, { showCards: [] }> {
  showCards(): void {
    this.fire('showCards')
  }

  /**
   * The cast holds because the rows of this group are built from the computed numbers. Dialling
   * what the row carries keeps the call in step with the selector.
   */
  call(button: TemplateButton): void {
    dialNumber((button.getData() as Line).number)
  }
}

/** What to do about a card that is gone, in the application or by a call. */
export const LostAndStolenCards = screen({
  ...helpPage,
  name: 'Quillmarsh.view.Communication.Help.LostAndStolenCards',
  model: LostAndStolenCardsViewModel,
  controller: LostAndStolenCardsViewController,
  titlebar: { title: 'Lost & stolen cards' },
  // The wording of the button is chosen when the page is built, from the session at that time; it
  // does not change while the page stays open.
  items: () => [
    Page.create({
      items: [
        Html.create({
          tag: 'p',
          html: 'If you have lost your card or had it stolen, please tell us immediately.',
        }),
        Html.create({
          tag: 'p',
          html: shownAndSpoken(
            'You can do this via the app or you can call us anytime, our lines are open 24/7.',
            'You can do this via the app or you can call us anytime, our lines are open 24 7.',
          ),
        }),
        Component.create({ cls: 'ccl-text-body-small ccl-cms', html: content('BACT0618') }),
        PrimaryButton.create({
          titleText: SessionState.getGuidAuthenticated() ? 'Log in & Stop or Freeze Cards' : 'Stop or Freeze Cards',
          handler: 'showCards',
        }),
        Html.create({ tag: 'h2', html: 'Call us instead' }),
        Component.create({ cls: 'ccl-cms', html: content('BACT0617') }),
        Html.create({
          tag: 'p',
          html: 'When you call, we will need to validate who you are. Please have your account number ready.',
        }),
        Component.create({ cls: 'ccl-text-body-small ccl-cms', html: content('BACT0535') }),
        SelectorBar.create({
          screenReaderText: 'Where are you?',
          options: ["I'm in the UK", "I'm abroad"],
          binder: { selected: '{place}' },
        }),
        RowGroup.create({
          // The card's name stands as a caption above the number. Screen readers get the spoken
          // text, which names the card along with the call.
          itemTpl: ({ card, number, spoken }: Line) =>
            row({ spoken, caption: card, title: number, end: getIconWithClass('phone', 'ccl-icon-blue-2') }),
          btnHandler: 'call',
          binder: { rowItems: '{numbers}' },
        }),
      ],
    }),
  ],
})
