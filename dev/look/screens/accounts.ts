/*
 * Puts components together into whole phone screens: a statement, pending payments, a savings
 * goal, cards and a page that is still waiting. Each example calls `phone` with a title, the
 * components of the page and, where needed, options for title bar, tabs and docked parts.
 * Statement, slug bar and title settings are shared by several screens. All sums are written by
 * hand, so figures that belong together have to be kept in step.
 */
import { LinkButton, PrimaryButton, SecondaryButton } from '#ccl/component/button/basic-button'
import { WalletButton } from '#ccl/component/button/wallet-button'
import { Html } from '#ccl/component/content/html'
import { SearchField } from '#ccl/component/input/search-field'
import { SelfContainedDropdown } from '#ccl/component/input/self-contained-dropdown'
import { CurrencyField } from '#ccl/component/input/text-field'
import { EditableRowToggle } from '#ccl/component/input/toggle'
import { Actions } from '#ccl/component/layout/actions'
import { WhiteBackgroundPanel } from '#ccl/component/layout/panels'
import { RowGroup } from '#ccl/component/list/row-group'
import { SimpleList } from '#ccl/component/list/simple-list'
import { WaitingRows } from '#ccl/component/list/waiting-rows'
import { Carousel } from '#ccl/component/navigation/carousel'
import { IconLink } from '#ccl/component/navigation/icon-link'
import { SlugBar } from '#ccl/component/navigation/slug-bar'
import { TopTabBar } from '#ccl/component/navigation/tab-bar'
import { getIconWithClass } from '#ccl/icons'
import { AccountDetailRowEditFrom } from '#ccl/markup/accounts'
import { largeCard } from '#ccl/markup/cards'
import { Headline, InOutBars, ProgressBar, SavingsPlan } from '#ccl/markup/figures'
import { row, tile } from '#ccl/markup/row'
import { amount } from '#framework/formatters/amounts'
import { Component } from '#screen/component'
import { Container } from '#screen/container'
import { html, type Markup } from '#screen/markup'
import type { Section } from '../section'
import { everyday, menuRow, phone, tap } from './phone'

/**
 * `sum` is signed and `balance` is what the account holds after it. `day` is finished text and is
 * shown as it stands; `picture` is markup that is ready to be placed in the row.
 */
interface Transaction {
  day: string
  name: string
  sum: number
  balance: number
  picture: Markup
}

/**
 * Made once and used again wherever the shop recurs. Markup can be shared like this, unlike a
 * component, which has one place in the page.
 */
const grocer = tile(getIconWithClass('shopping_cart'), '#3f6b2c')
const coffee = tile(getIconWithClass('item_activity'), '#8a4b22')
/**
 * Newest first, with the records of one day next to each other. The top balance follows from the
 * one below it, 2188.54 - 42.18 = 2146.36, and is repeated as text in the statement's headline,
 * where the available £2,646.36 is that plus the overdraft of £500. Change them together.
 */
const transactions: readonly Transaction[] = [
  { day: '8 March 2026', name: 'Marsh & Moor Grocers', sum: -42.18, balance: 2146.36, picture: grocer },
  { day: '8 March 2026', name: 'Copperleaf Coffee', sum: -3.8, balance: 2188.54, picture: coffee },
  { day: '8 March 2026', name: 'R Okafor', sum: -12, balance: 2192.34, picture: tile('R') },
  { day: '5 March 2026', name: 'Harling District Council', sum: -156, balance: 2314.9, picture: tile('H') },
  { day: '28 February 2026', name: 'Fenwick & Co Salary', sum: 2060.1, balance: 2470.9, picture: tile('F') },
  { day: '28 February 2026', name: 'Copperleaf Coffee', sum: -3.8, balance: 410.8, picture: coffee },
]

/**
 * Without an argument the filter is null and the full statement is meant. With 'co' four names
 * match if case is ignored: Copperleaf Coffee twice, Harling District Council and Fenwick & Co
 * Salary. Their sum is 2060.10 - 156 - 3.80 - 3.80 = 1896.50, the total that the searched screen
 * states in fixed text.
 */
const statement = (filterText: string | null = null) =>
  SimpleList.create({
    data: transactions,
    filterFields: ['name'],
    filterText,
    // The heading is the day itself, so records of one day must have exactly the same text.
    headingTpl: ({ day }: Transaction) => day,
    // Money that comes in gets the extra class `ccl-row-in`; a sum of zero or less keeps the plain
    // look. The balance goes below the amount as a note.
    itemTpl: ({ name, sum, balance, picture }: Transaction) =>
      row({
        cls: sum > 0 ? 'ccl-row-plain ccl-row-in' : 'ccl-row-plain',
        picture,
        title: name,
        figure: amount(sum),
        note: amount(balance),
      }),
    // What unfolds under a row: the name in capitals, then two lines that are the same for every
    // record. The line breaks are newline characters, not tags.
    accordionTpl: ({ name }: Transaction) =>
      html`<span class="searchable">${name.toUpperCase()}</span>\nCard ending 7314, contactless\nHarling`,
  })

/**
 * A function and not a constant, so that each drawing of the screen gets a slug bar of its own.
 */
const options = () =>
  SlugBar.create({
    menuItems: [
      { title: 'Pay or move money', icon: 'transfer' },
      { title: 'Manage overdraft', icon: 'saving' },
      { title: 'Statements', icon: 'paperless' },
      { title: 'Account details', icon: 'info_circle' },
    ],
  })

/**
 * Options for `phone` that several screens of this account share. The statement spreads them to
 * add a docked bar, which leaves this object unchanged for the search screen.
 */
const current = { titlebar: { subtitle: '07-41-16 / 41207733' }, tabs: true }
const saver = { titlebar: { subtitle: '07-41-16 / 62019485' }, tabs: true }

/**
 * Numbers that appear twice on a screen need care. On the savings goal, £3,870.50 is both headline
 * text and the bar's `balance`; against today's target of 3952.30 it is £81.80 behind. In the row
 * groups a record may be data for the template or a finished component, as in the card menu, where
 * a toggle stands before two plain strings.
 */
export const accountScreens: Section = {
  title: 'Screens: accounts, goals, cards',
  examples: {
    'a statement': () =>
      phone(
        'Everyday account',
        [
          Container.create({
            cls: 'ccl-offer',
            items: () => [
              Component.create({ html: html`<strong>£2.35</strong> spare change from recent transactions` }),
              SecondaryButton.create({ titleText: 'Save It' }),
            ],
          }),
          Component.create({
            html: Headline([
              ['Overdraft', '£500.00'],
              ['Available', '£2,646.36'],
              ['Balance', html`<strong>£2,146.36</strong>`],
            ]),
          }),
          IconLink.create({
            titleText: 'View pending transactions',
            leftIcon: 'info_circle',
            rightIcon: 'chevron_right',
          }),
          WhiteBackgroundPanel.create({
            roundCorners: true,
            // Both ends of the period are taken when the screen is drawn, so the dates move with
            // the calendar while the sums stay fixed. Money out is given here as a positive
            // number.
            items: () => [
              SelfContainedDropdown.create({
                cls: 'ccl-dropdown-plain',
                prompt: 'Activity from',
                options: ['the last 30 days', 'the last 90 days'],
                selected: 0,
              }),
              Component.create({
                html: InOutBars({ in: 2480, out: 1532.18, startDate: new Date(), endDate: new Date() }),
              }),
            ],
          }),
          SearchField.create({ placeHolder: 'Search transactions' }),
          statement(),
        ],
        { ...current, dockedBottom: () => [options()] },
      ),
    'searched, one transaction unfolded': () =>
      phone(
        'Everyday account',
        [
          SearchField.create({ value: 'co' }),
          Html.create({
            cls: 'ccl-group-name',
            html: html`<strong>4 transactions found</strong> <strong>Total : £1,896.50</strong>`,
          }),
          statement('co'),
        ],
        current,
      ),
    'pending transactions': () =>
      phone('Pending Transactions', [
        Html.create({
          tag: 'p',
          cls: 'ccl-text-body-small',
          html: 'These have left your available balance, and will be on your statement in a few days.',
        }),
        RowGroup.create({
          rowItems: [
            { title: 'Eastbrook Trains', detail: '08 Mar', end: '£18.40' },
            { title: 'The Paper Heron', detail: '07 Mar', end: '£12.99' },
            { title: 'Cheque', detail: 'You can use this money once the cheque has cleared.', end: '£60.00' },
          ],
          // The type names only `title`, but `detail` and `end` are spread into the row as well. A
          // record with its own `cls` would replace the plain one, as the spread comes last.
          itemTpl: (cells: { title: string }) => row({ cls: 'ccl-row-plain', ...cells }),
        }),
      ]),
    'a savings goal': () =>
      phone(
        'Rainy day',
        [
          WhiteBackgroundPanel.create({
            roundCorners: true,
            html: html`<h2>A week by the sea</h2>${Headline([
              ['Saved so far', html`<strong>£3,870.50</strong>`],
              ['Goal', '£5,000.00'],
            ])}${ProgressBar({ balance: 3870.5, todaysTarget: 3952.3, target: 5000 })}<hr>
<p>Your targets to hit your savings goal by <strong>01 November 2026</strong></p>${SavingsPlan([4.71, 32.94, 125.5])}
<p class="ccl-text-body-small">These are only approximate figures to help you reach your goal.</p>`,
          }),
        ],
        {
          ...saver,
          // Added to the saver options by a spread, so subtitle and tabs stay. The bar is built
          // inside a function, anew for each drawing.
          dockedTop: () => [
            TopTabBar.create({ activeIndex: 1, buttons: [{ titleText: 'Statement' }, { titleText: 'Goal' }] }),
          ],
        },
      ),
    'topping it up': () =>
      phone(
        'Rainy day',
        [
          Html.create({ tag: 'h2', html: 'Top up your goal' }),
          CurrencyField.create({ screenReaderText: 'Amount', value: 25 }),
          Html.create({ tag: 'h3', html: 'From' }),
          RowGroup.create({
            rowItems: [everyday],
            itemTpl: AccountDetailRowEditFrom,
            btnHandler: tap,
          }),
          PrimaryButton.create({ titleText: 'Top up goal' }),
          Actions.create({
            // The two lesser choices, kept apart from the main button above them.
            items: () => [
              SecondaryButton.create({ titleText: 'Change goal' }),
              LinkButton.create({ titleText: 'Remove goal', centered: true }),
            ],
          }),
        ],
        saver,
      ),
    'the cards': () =>
      phone(
        'Manage Cards',
        [
          Carousel.create({
            pages: ['dulmere', 'corvane', 'quenbry'],
            position: 1,
            peek: 60,
            arrows: 'card',
            // Only 'quenbry' is passed as 'frozen'; the others get null. So 'dulmere' leads to
            // `largeCard('dulmere', 'dulmere card', null)`, and one carousel shows both states.
            pageTpl: (name: string) => largeCard(name, `${name} card`, name === 'quenbry' ? 'frozen' : null),
          }),
          WalletButton.create({ titleText: 'Apple Wallet' }),
          RowGroup.create({
            rowItems: [
              {
                cls: 'ccl-row-named',
                title: 'Everyday account',
                detail: '41207733 / ****7314',
                end: html`<small>Exp: 08/29</small>`,
              },
            ],
            itemTpl: row,
          }),
          RowGroup.create({
            rowItems: [
              EditableRowToggle.create({
                label: 'Freeze card',
                subtext:
                  "Can't find it? Freeze it while you look. Nobody can pay with it, and your regular payments go on.",
              }),
              'Report lost or stolen',
              'Gambling',
            ],
            itemTpl: menuRow,
            btnHandler: tap,
          }),
        ],
        { tabs: true },
      ),
    'accounts on their way': () =>
      phone('', [
        Html.create({ tag: 'h2', cls: 'ccl-center', html: 'Good morning Alex' }),
        WaitingRows.create({ marks: true }),
      ]),
  },
}
