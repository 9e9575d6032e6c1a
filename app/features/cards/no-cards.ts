/*
 * Shows telephone numbers for reporting a card when the member's cards can't be listed. The
 * selector sets place, from which the view model works out one number for each group in lines.
 * Every group is bound to its own entry, so the rows change with the selector, and a tap on a row
 * dials the number it shows. Headings and numbers come from the CMS by key.
 */
import { BasicMessage } from '#ccl/component/content/basic-message'
import { SelectorBar } from '#ccl/component/input/selector-bar'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { RowGroup } from '#ccl/component/list/row-group'
import { getIconWithClass } from '#ccl/icons'
import { row } from '#ccl/markup/row'
import { content, contentText } from '#framework/cms'
import { exitAndLaunch } from '#framework/formatters/links'
import { screen } from '#framework/screen'
import { ViewController } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { dialNumber } from '#messages/telephone'
import { Component } from '#screen/component'
import { flag, number } from '#screen/fields'
import { html } from '#screen/markup'
import { notCome } from '../shared/filled-later'

/** Whom to call about which card: in the UK, and from abroad. */
const lines = {
  savings: { heading: 'BACT0312', numbers: ['BACT0316', 'BACT0320'] },
  ambrith: { heading: 'BACT0313', numbers: ['BACT0317', 'BACT0321'] },
  sarnhold: { heading: 'BACT0314', numbers: ['BACT0318', 'BACT0322'] },
  credit: { heading: 'BACT0315', numbers: ['BACT0319', 'BACT0323'] },
}

/**
 * Trimmed, because the result is shown, spoken and dialled, and stray spaces around a CMS text
 * would go along.
 */
const textIn = (key: string) => contentText(key).trim()

/**
 * Each group is bound to a single object with a number, which this turns into its row; dial later
 * reads the same object back from the tapped button.
 */
const numberRow = ({ number }: { number: string }) =>
  row({
    spoken: exitAndLaunch(number, 'call'),
    title: number,
    end: getIconWithClass('phone', 'ccl-icon-blue-2'),
    cls: 'ccl-row-plain',
  })

class NoCardsViewModel extends model({
  /** There may be cards: nobody could fetch them. */
  hasFailed: flag(false),
  /** 0 in the UK, 1 abroad. */
  place: number(0),
}).computed('numbers', ({ place }) =>
  Object.fromEntries(
    Object.entries(lines).map(([name, { numbers }]) => [name, { number: textIn(numbers[place ?? 0]!) }]),
  ),
) {}

/**
 * It dials what the row holds instead of working the number out again from place, so the number
 * called is the one on view.
 */
class NoCardsViewController extends ViewController<NoCardsViewModel> {
  dial(button: { getData(): unknown }): void {
    dialNumber((button.getData() as { number: string }).number)
  }
}

/**
 * Spaces are taken out for the link only: a text of "01 23" links to tel:0123 but is still shown
 * as "01 23". The place is spoken as part of the label and also stands after the link.
 */
const call = (key: string, where: string) => {
  const number = textIn(key)
  return html`<a href="tel:${number.replace(/\s/g, '')}" aria-label="${exitAndLaunch(`${number} (${where})`, 'call')}">${number}</a> (${where})`
}

/** For members whose cards can't be shown: where to report a lost one. */
export const NoCards = screen({
  name: 'Quillmarsh.view.Accounts.Card.NoCards',
  base: AutoScrollContainer,
  model: NoCardsViewModel,
  controller: NoCardsViewController,
  tabNavigation: { index: null },
  titlebar: { title: 'Manage Cards' },
  // The selector's options must stay in this order, since their position becomes place and so the
  // index into numbers: abroad is 1, which picks BACT0320 for savings. A null place counts as 0.
  items: () => [
    Page.create({
      items: [
        notCome('your cards'),
        Component.create({ html: content('BACT0539') }),
        SelectorBar.create({
          options: ["I'm in the UK", "I'm abroad"],
          binder: { selected: '{place}' },
        }),
        ...Object.entries(lines).map(([name, { heading }]) =>
          RowGroup.create({
            titleText: content(heading),
            itemTpl: numberRow,
            btnHandler: 'dial',
            binder: { rowItems: `{numbers.${name}}` },
          }),
        ),
        BasicMessage.create({
          variant: 'yellow',
          showIcon: false,
          message: html`If you need any additional help, please call us on ${call('BACT0525', 'UK')} or ${call('BACT0552', 'abroad')}.`,
        }),
        Component.create({ cls: 'ccl-text-body-small', html: content('BACT0535') }),
      ],
    }),
  ],
})
