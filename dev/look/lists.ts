/*
 * Fills the rows, lists and small figures of the component library with made-up bank data, so that
 * they can be drawn and checked without a server. Records at the top are shared by many examples;
 * where an example needs a variation it spreads a record into a new object and leaves the shared
 * one alone. Two sections come out, one for lists and rows and one for figures, each a map from a
 * caption to a function that builds a component. Templates that give bare markup pass through a
 * wrapper first, since whoever draws a section calls `mount` on what the function returns.
 */
import { BalanceListItem, PaymentsRow, TapStashAccountModule } from '#ccl/component/list/account-panels'
import { ComplexList } from '#ccl/component/list/complex-list'
import { ComplexListButton } from '#ccl/component/list/complex-list-button'
import { Concertina, ConcertinaWithButton } from '#ccl/component/list/concertina'
import { RowGroup, Table } from '#ccl/component/list/row-group'
import { SimpleList } from '#ccl/component/list/simple-list'
import {
  AccountDetail,
  AccountDetailRow,
  AccountDetailRowEditFrom,
  AccountDetailRowEditTo,
  AccountDetailRowPrompt,
  type AccountRow,
  BalanceItem,
  GreyedAccountItem,
} from '#ccl/markup/accounts'
import { CardDetails, CardListItem, type CardRow } from '#ccl/markup/cards'
import {
  AccountOverviewVrpInfo,
  AmountRow,
  OpenBankingAccountDetails,
  type RepeatedPayments,
  SourceAccountRow,
  TokenDetailsPayment,
} from '#ccl/markup/consent'
import { InOutBars, ProgressBar, RcaWarning, SavingsPlan } from '#ccl/markup/figures'
import {
  AmendStandingOrderRowItem,
  LinkedAccountDetailRow,
  MandateDetailRow,
  MandateDetailRowEdit,
  PaymDetailRow,
  PaymDetailRowEdit,
  PaymentAccountSummaryWithEdit,
  PaymentMandateSummaryWithEdit,
  PaymentSummaryItem,
  SelectPayeeRow,
} from '#ccl/markup/payments'
import { details, row } from '#ccl/markup/row'
import { amount } from '#framework/formatters/amounts'
import { date } from '#framework/formatters/dates'
import { screen } from '#framework/screen'
import { model } from '#framework/view-model'
import { ListButton } from '#rows/row-group'
import { Component } from '#screen/component'
import { Container } from '#screen/container'
import { text } from '#screen/fields'
import { html, type Markup } from '#screen/markup'
import type { Section } from './section'

/**
 * The base of the other account records, so a change here shows in them as well. The two balances
 * differ by 500, which tells them apart on screen. Months count from 0 in `Date`, so the timestamp
 * is 1 June 2026, 14:05 local time.
 */
const everyday: AccountRow = {
  AccountDescription: 'Everyday',
  AccountNumber: '07-01-16/12345678',
  AccountGroupType: 'CurrentAccount',
  AccountType: 'dulmere',
  AccountNewnessDetails: null,
  AccountNotServiceable: false,
  Balance: 1284.5,
  AvailableBalance: 1784.5,
  BalanceTimestamp: new Date(2026, 5, 1, 14, 5),
  ShowAvailableBalance: true,
}
/**
 * The overrides must come after the spread, or the everyday values would win. A long name with an
 * ampersand meets an eight-digit negative balance here, the hardest case for a row's width; the
 * available balance is again 500 higher.
 */
const longNamed: AccountRow = {
  ...everyday,
  AccountDescription: 'Holiday, house move & everything else that comes up this year',
  AccountNewnessDetails: {},
  Balance: -12345678.9,
  AvailableBalance: -12345178.9,
}
/**
 * Only the available balance is null; `Balance` keeps the 1284.5 it takes over from the everyday
 * account.
 */
const unserviceable: AccountRow = {
  ...everyday,
  AccountDescription: 'Old savings',
  AccountNotServiceable: true,
  AvailableBalance: null,
}
const accounts = [everyday, longNamed, unserviceable]

/**
 * The ampersand in the name is deliberate material for templates that write into HTML. `Name` and
 * `Description` are also the fields that the payee search further down filters by.
 */
const payee = {
  Name: 'Marlow & Daughters Plumbing',
  Description: 'Boiler',
  SortCode: '07-01-16',
  AccountNumber: '87654321',
  ReferenceNumber: 'INV 2026/118',
}

/**
 * The expiry date is 1 May 2028, as month 4 is May. `CardOrderDate` is the moment at which this
 * module loads, so the card counts as ordered just now on whatever day the page is opened.
 */
const card: CardRow = {
  CustomDescription: 'Everyday Debit Card',
  AccountNumber: '07-01-16/12345678',
  MaskedPAN: '**** **** **** 1234',
  AccountType: 'corvane',
  AccountGroupType: 'CurrentAccount',
  isCreditCard: false,
  ExpiryDate: new Date(2028, 4, 1),
  CardOrderDate: new Date(),
}

/**
 * Labels and values that payer and payee of the consent have in common. Both spread it, so they
 * show the same sort code and account number, and only the payee replaces the name.
 */
const party = {
  nameLabel: 'Name',
  name: 'Ada Lovelock',
  sortCodeLabel: 'Sort code',
  sortCode: '07-01-16',
  accountNumberLabel: 'Account number',
  accountNumber: '12345678',
}
/**
 * `name` has to follow `...party` in the payee's details, otherwise Ada's name would stand on both
 * sides. Limits are plain numbers, while the expiry date is text that is already formatted.
 */
const consent: RepeatedPayments = {
  isPreselected: true,
  payerDetails: { ...party, subHead: 'From' },
  payeeDetails: { ...party, subHead: 'To', name: 'Marlow & Daughters Plumbing' },
  debtorRef: { debtorRefLabel: 'Reference', ref: 'SWEEP' },
  periodicLimits: [{ desc: 'Maximum per month', amount: 300 }],
  maximumIndividualAmount: { desc: 'Maximum per payment', maxAmount: 50 },
  expiryDate: { expiryDateLabel: 'Ends', date: '1 June 2027' },
}

/**
 * One record of the long list. `Amount` carries its sign, negative for money spent, and
 * `AdditionalData` holds two lines parted by a newline.
 */
interface Transaction {
  Heading: string
  Amount: number
  Date: Date
  AdditionalData: string
}
/**
 * Ampersand, angle brackets and an accented letter: if a template let these names through
 * unescaped, `<June>` would be taken for a tag and vanish from the row.
 */
const shops = ['Greengrocer', 'Bus company', 'M&S', 'Rent <June>', 'Library café']
/**
 * Everything derives from the index, so each run yields the same records, newest first. Every
 * seventh amount, from index 0 on, is 1200; the rest lie between -0.5 and -89.5 and are never
 * zero, for example -1.5 at index 1 and -0.5 at index 90. Four records share a day: indexes 0 to 3
 * fall on 1 June 2026, and 4 to 7 on day 0 of June, which `Date` turns into 31 May. Headings count
 * from 1 but the Leeds number from 0, so "Greengrocer 1" goes with "Leeds 0".
 */
const transactions: Transaction[] = Array.from({ length: 2000 }, (_, index) => ({
  Heading: `${shops[index % shops.length]} ${index + 1}`,
  Amount: index % 7 ? -(index % 90) - 0.5 : 1200,
  Date: new Date(2026, 5, 1 - (index >> 2)),
  AdditionalData: `Card ending 1234\nLeeds ${index}`,
}))

/**
 * Turns bare markup into a component that can be mounted, on the background colour that
 * `--surface` holds. Pass it the result of a template, not the template itself.
 */
const onSurface = (markup: Markup) =>
  Component.create({ html: html`<div style="background: var(--surface); padding: 16px">${markup}</div>` })

/**
 * A small screen that serves as a list row. `ComplexList` gets it as `itemViewType` further down,
 * with records whose `title` key matches the model's field.
 */
const Permission = screen({
  name: 'Quillmarsh.look.Permission',
  base: Container,
  model: class extends model({ title: text() }) {},
  // The binder refers to the model's field by name, so renaming `title` means changing the model,
  // this string and the records together.
  items: () => [Component.create({ cls: 'ccl-item', binder: { html: '{title}' } })],
})

/**
 * The entries are functions, so loading the module builds none of these components, and each call
 * makes new ones. That matters to the tests, which draw the same section several times. The keys
 * are shown as captions on the page.
 */
export const lists: Section = {
  title: 'Lists and rows',
  examples: {
    'accounts to choose from': () =>
      RowGroup.create({ titleText: 'From', rowItems: accounts, itemTpl: AccountDetailRow, btnHandler: () => {} }),
    'a chosen account, and none yet': () =>
      RowGroup.create({
        rowItems: [
          { data: everyday, tpl: AccountDetailRowEditFrom },
          { data: everyday, tpl: AccountDetailRowEditTo },
          { data: {}, tpl: AccountDetailRowPrompt },
        ],
        // A handler that does nothing; these rows are here to be looked at. The prompt row gets an
        // empty object, as no account has been chosen yet.
        btnHandler: () => {},
      }),
    'accounts with balances': () =>
      SimpleList.create({ data: [everyday, longNamed], itemTpl: BalanceItem, tappable: false, useDividers: true }),
    'an account that cannot be used': () => onSurface(GreyedAccountItem(unserviceable)),
    // One record drawn by two templates. The second gets a copy with `isCreditCard` turned to
    // true, so both kinds of card appear without a second record.
    cards: () =>
      RowGroup.create({
        rowItems: [
          { data: card, tpl: CardDetails },
          { data: { ...card, isCreditCard: true }, tpl: CardListItem },
        ],
      }),
    'the two accounts of a small saving': () =>
      Container.create({
        cls: 'look-stack',
        // Both modules take their account directly as `rowItems`, not in an array. The first
        // leaves `fieldType` at its default, the second sets it to `TO`.
        items: () => [
          TapStashAccountModule.create({ rowItems: everyday }),
          TapStashAccountModule.create({ rowItems: longNamed, fieldType: TapStashAccountModule.FIELD_TYPES.TO }),
        ],
      }),
    'an account to tap': () => RowGroup.create({ rowItems: BalanceListItem.create({ data: everyday }) }),
    'payments to tap': () =>
      PaymentsRow.create({ paymentItems: [payee], itemTpl: MandateDetailRow, btnHandler: () => {} }),
    'whom to pay': () =>
      RowGroup.create({
        // Each record brings its own `tpl`, because the four differ in shape: a sort code and
        // account number, a phone number, a bare `string` and a `Message`. Swapping two templates
        // would leave them looking for keys that are not there.
        btnHandler: () => {},
        rowItems: [
          { data: payee, tpl: MandateDetailRowEdit },
          { data: { Name: 'Tamsin Reed', Number: '07700 900123' }, tpl: PaymDetailRowEdit },
          { data: { string: 'Pay by mobile number' }, tpl: PaymDetailRow },
          { data: { Message: 'Payments to your old account arrive here.' }, tpl: LinkedAccountDetailRow },
        ],
      }),
    'payees, searched for "m & d"': () =>
      SimpleList.create({
        data: [
          payee,
          { ...payee, Name: 'Jo', ReferenceNumber: null, Description: 'M & D' },
          { ...payee, Name: 'Not found' },
        ],
        itemTpl: SelectPayeeRow,
        filterFields: ['Name', 'Description'],
        filterText: 'm & d',
        useDividers: 'inner',
      }),
    'what was chosen for a payment': () =>
      RowGroup.create({
        // The first two rows hand over a whole account or payee under `account`, the others a
        // `value` that is finished text, such as '£25.00'.
        btnHandler: () => {},
        rowItems: [
          { data: { label: 'From', account: everyday }, tpl: PaymentAccountSummaryWithEdit },
          { data: { label: 'To', account: payee }, tpl: PaymentMandateSummaryWithEdit },
          { data: { label: 'Amount', value: '£25.00' }, tpl: PaymentSummaryItem },
          {
            data: { value: 'Every month', screenReaderText: 'Paid every month. Edit' },
            tpl: AmendStandingOrderRowItem,
          },
        ],
      }),
    '2,000 transactions': () =>
      SimpleList.create({
        cls: 'look-scrolls',
        data: transactions,
        useDividers: 'inner',
        filterFields: ['Heading'],
        // The destructured `Date` hides the global one inside this function: `date(Date)` formats
        // the record's day, and `new Date()` would not work here.
        itemTpl: ({ Heading, Amount, Date }: Transaction) =>
          row({ title: Heading, detail: date(Date), figure: amount(Amount) }),
        // Filtering goes by `Heading` alone, as `filterFields` says, although this text carries
        // the `searchable` class too.
        accordionTpl: ({ AdditionalData }: Transaction) => html`<span class="searchable">${AdditionalData}</span>`,
      }),
    'a row of its own screen for each record': () =>
      ComplexList.create({
        itemViewType: Permission,
        useDividers: true,
        data: [{ title: 'See your balances' }, { title: 'See your regular payments' }],
      }),
    'rows that lead on': () =>
      RowGroup.create({
        // One row for each template that `ListButton` holds, all with the same data, so a template
        // added there turns up here by itself.
        btnHandler: () => {},
        rowItems: Object.values(ListButton).map((tpl) => ({ data: { title: 'Statements', icon: 'paperless' }, tpl })),
      }),
    'rows that hold components': () =>
      RowGroup.create({
        rowItems: ['Current accounts', 'Credit cards'].map((group) =>
          ComplexListButton.create({
            items: () => [Component.create({ html: group }), Component.create({ html: '2 of 3 show their balance' })],
          }),
        ),
      }),
    'one fact of an account': () =>
      onSurface(
        AccountDetail({ label: 'Overdraft limit', value: '£500.00', screenReaderText: 'Overdraft limit £500' }),
      ),
    'rows of plain texts': () =>
      RowGroup.create({
        rowItems: ['Pay by mobile number', 'Pay a contact'],
        itemTpl: PaymDetailRow,
        // The records are plain strings here, while 'whom to pay' gives the same template an
        // object with a `string` key.
        btnHandler: () => {},
      }),
    'a table': () =>
      Table.create({
        titleText: 'Interest details',
        rowItems: [
          ['Rate', '2.50%'],
          ['Paid', 'Each month'],
        ],
        // Records are pairs read by position: ['Rate', '2.50%'] becomes the title "Rate" with the
        // figure "2.50%".
        itemTpl: ([name, value]: [string, string]) => row({ title: name, figure: value }),
      }),
    'a concertina': () =>
      Concertina.create({
        titleText: 'Interest rate history',
        concertinaItems: [
          { titleText: '2026', content: () => [Component.create({ html: '2.50% from 1 January' })], expanded: true },
          { titleText: '2025', content: () => [Component.create({ html: '2.75% from 1 March' })] },
        ],
      }),
    'items that say what they do': () =>
      ConcertinaWithButton.create({
        concertinaItems: [
          {
            titleText: 'What you share',
            btnExpandText: 'Show details',
            btnCollapseText: 'Hide details',
            // Content is given as a function that returns an array, even for a single component.
            content: () => [Component.create({ html: 'Your balances' })],
          },
        ],
      }),
    'an account that a provider asks for': () =>
      onSurface(html`${OpenBankingAccountDetails({ ...everyday, Balance: -20, AvailableBalance: null })}`),
    'a payment that a provider asks for': () =>
      onSurface(
        TokenDetailsPayment({
          payeeName: 'Marlow & Daughters Plumbing',
          paymentAmount: 118,
          thirdPartyName: 'Paywise',
          isFourthPartyAvailable: true,
          fourthPartyName: 'Homely',
          paymentDateDescription: 'Payment date',
          paymentDate: '1 June 2026',
        }),
      ),
    'the last warning before a payment': () =>
      onSurface(
        html`${AmountRow({ amountLabel: 'Amount', transactionAmount: 118 })}${SourceAccountRow({
          customerName: 'Ada Lovelock',
          sourceSortCode: '07-01-16',
          sourceAccountNo: '12345678',
          currentBalance: 20,
          availableBalance: 0,
          isAmountExceeds: true,
          availableLabel: 'Available:',
          notAvailableLabel: 'Not available',
          amountExceedsMsg: 'This is more than you have in this account.',
        })}`,
      ),
    'a consent to repeated payments': () => onSurface(AccountOverviewVrpInfo(consent)),
    'pairs of a name and a value': () => onSurface(details([['Sort code', '07-01-16']])),
  },
}

/**
 * The progress bars cover three relations between balance and today's target: 300 against 200 is
 * ahead, 700 against 980 is behind with the target close to the end of 1000, and a full 1000 is
 * the goal itself. Money out is passed as a negative number, -861.5.
 */
export const figures: Section = {
  title: 'Figures',
  examples: {
    'a savings goal ahead of its target': () =>
      onSurface(ProgressBar({ balance: 300, todaysTarget: 200, target: 1000 })),
    'behind it, near the end': () => onSurface(ProgressBar({ balance: 700, todaysTarget: 980, target: 1000 })),
    // Balance and target are equal, the edge at which the bar is exactly full, while today's
    // target still lies far back at 200.
    reached: () => onSurface(ProgressBar({ balance: 1000, todaysTarget: 200, target: 1000 })),
    'a savings plan': () => onSurface(SavingsPlan([3.5, 24.5, 106.45])),
    'money in and out': () =>
      onSurface(InOutBars({ in: 1200, out: -861.5, startDate: new Date(2026, 4, 1), endDate: new Date(2026, 5, 1) })),
    'the card reader is needed': () => onSurface(RcaWarning('You will need your card reader for the next step.')),
  },
}
