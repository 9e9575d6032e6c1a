/*
 * Builds sample savings screens: a catalogue, the products of one kind, and one product with its
 * rates. product() makes an expandable entry and paragraph() makes a heading with its text, and
 * the screens mix these with panels before phone() frames them. Each screen asks for tabs below.
 * Rates are ready-made text throughout, so nothing is worked out from them and the same figure on
 * two screens has to be changed in both.
 */
import { PrimaryButton } from '#ccl/component/button/basic-button'
import { ScopeButton } from '#ccl/component/button/panel-button'
import { ConcertinaItem } from '#ccl/component/content/concertina-item'
import { ExpandableProductPanel } from '#ccl/component/content/expandable-product-panel'
import { Html } from '#ccl/component/content/html'
import { Actions } from '#ccl/component/layout/actions'
import { WhiteBackgroundPanel } from '#ccl/component/layout/panels'
import { RowGroup } from '#ccl/component/list/row-group'
import { Rates } from '#ccl/markup/figures'
import { details } from '#ccl/markup/row'
import { Component } from '#screen/component'
import { html } from '#screen/markup'
import type { Section } from '../section'
import { phone } from './phone'

/**
 * The rate goes in as text with its percent sign, and the html tag lets it be bold inside the
 * details line. Entries start closed unless the third argument is true: of the three in the list
 * below, Three Step Saver alone is open.
 */
const product = (titleText: string, rate: string, expanded = false) =>
  ConcertinaItem.create({
    titleText,
    titleLevel: 2,
    detailsText: html`<strong>${rate}</strong> AER, variable`,
    expanded,
    // The terms are the same for each product, whatever its name or rate. A product with its own
    // minimum age or balance would need them passed in as arguments.
    content: () => [
      Component.create({
        html: details([
          ['Withdrawals', '3 a year'],
          ['Minimum age', '16'],
          ['Minimum balance', '£1.00'],
          ['Maximum balance', '£250,000.00'],
        ]),
      }),
      PrimaryButton.create({ titleText: 'Find out more' }),
    ],
  })

/**
 * Returns two components in an array, not one, so callers spread the result into their list of
 * items. Without the spread the page would get an array where it expects a component.
 */
const paragraph = (heading: string, text: string) => [
  Html.create({ tag: 'h2', html: heading }),
  Html.create({ tag: 'p', html: text }),
]

/**
 * The rates screen's headline of 3.60% matches both the top band in its table and the entry for
 * the same product in the list. Each table row has three cells to line up with the three column
 * headings, so a new column means a new cell in each row.
 */
export const productScreens: Section = {
  title: 'Screens: products',
  examples: {
    'the catalogue': () =>
      phone(
        'Savings & ISAs',
        [
          Html.create({ tag: 'p', html: 'Find a place for what you save.' }),
          RowGroup.create({
            rowItems: [
              ScopeButton.create({ title: 'Instant access', text: 'Take money out whenever you like.' }),
              ScopeButton.create({
                title: 'Limited access',
                text: 'A little more interest for a few withdrawals a year.',
              }),
              ScopeButton.create({ title: 'Cash ISAs', text: 'Interest without tax, up to your yearly allowance.' }),
              ScopeButton.create({ title: 'Fixed term', text: 'A rate that stays, if your money does.' }),
            ],
          }),
          ExpandableProductPanel.create({
            leftImage: 'fscs',
            titleText: 'Protecting your money',
            detailsText: 'Learn more about the Financial Services Compensation Scheme.',
            // The panel's content is a list of components, so a plain sentence has to be wrapped
            // in one.
            content: () => [Component.create({ html: 'Your savings are protected up to £120,000.' })],
          }),
          Html.create({
            tag: 'p',
            cls: 'ccl-text-body-small',
            html: html`Questions? Call us on <a href="tel:08081570917">0808 157 0917</a>.`,
          }),
        ],
        { tabs: true },
      ),
    'products of one kind': () =>
      phone(
        'Limited access',
        [
          Html.create({ tag: 'p', html: 'Good for what you won’t need every month.' }),
          RowGroup.create({
            rowItems: [
              product('Three Step Saver', '3.60%', true),
              product('Notice Saver 60', '3.85%'),
              product('Young Saver', '4.10%'),
            ],
          }),
        ],
        { tabs: true },
      ),
    'one with its rates': () =>
      phone(
        'Three Step Saver',
        [
          Html.create({
            cls: 'ccl-rate',
            html: html`<strong>3.60%</strong><p>AER, variable, paid each year on 1 April</p>`,
          }),
          WhiteBackgroundPanel.create({
            roundCorners: true,
            html: Rates(
              ['Balance', 'Gross', 'AER'],
              [
                ['£1 to £9,999', '3.20%', '3.20%'],
                ['£10,000 to £49,999', '3.40%', '3.40%'],
                ['£50,000 and over', '3.60%', '3.60%'],
              ],
            ),
          }),
          ...paragraph(
            'What you can do',
            'Take money out three times a year. After that, the rate goes down to 1.15% until 1 April.',
          ),
          ...paragraph('Who it’s for', 'Anyone aged 16 or over who lives in the UK.'),
        ],
        {
          tabs: true,
          // phone() doesn't use this key itself; it passes it on to the docking container. The
          // button is therefore docked outside the page's items, instead of coming after the last
          // paragraph.
          dockedBottom: () => [Actions.create({ items: () => [PrimaryButton.create({ titleText: 'Apply now' })] })],
        },
      ),
  },
}
