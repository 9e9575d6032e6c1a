/*
 * Builds a page of advice with a heading, a row for each entry of `advice`, and a button to freeze
 * the card. The entries are pairs of icon and text, which the row template turns into markup.
 * Nothing is decided here: the button names its handler, and the controller made by `forwards`
 * passes the event on.
 */
import { SecondaryButton } from '#ccl/component/button/basic-button'
import { Html } from '#ccl/component/content/html'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { RowGroup } from '#ccl/component/list/row-group'
import { getIconWithClass, type IconName } from '#ccl/icons'
import { row } from '#ccl/markup/row'
import { content, contentText } from '#framework/cms'
import { screen } from '#framework/screen'
import { forwards } from '#framework/view-controller'

const advice: [icon: IconName, text: string][] = [
  ['phone', 'BACT0917'],
  ['freeze', 'BACT0918'],
  ['info_circle', 'BACT0919'],
]

/** What a member does who hasn't begun what a message asks about. */
export const FraudHelp = screen({
  name: 'Quillmarsh.view.Security.FraudHelp',
  base: AutoScrollContainer,
  controller: forwards(['freezeCard']),
  titlebar: () => ({ title: contentText('BACT0892'), leftBtn: 'closebutgoback' }),
  showInSubContainer: true,
  scrollTop: true,
  items: () => [
    Page.create({
      items: [
        Html.create({ tag: 'h2', html: content('BACT0916') }),
        RowGroup.create({
          // Each row item wraps one pair as its `data`, and the template takes that pair apart
          // again.
          itemTpl: ([icon, text]: (typeof advice)[number]) =>
            row({ cls: 'ccl-row-plain', picture: getIconWithClass(icon, 'ccl-icon-blue-2'), title: content(text) }),
          rowItems: advice.map((data) => ({ data })),
        }),
        SecondaryButton.create({ titleText: 'Freeze Your Card', role: 'link', handler: 'freezeCard' }),
      ],
    }),
  ],
})
