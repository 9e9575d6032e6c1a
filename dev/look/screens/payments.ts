/*
 * Builds sample payment screens, from typing an amount through checks and warnings to the list of
 * payments to come. Small helpers make the rows that several screens share, and the screens put
 * them together with fields and buttons before phone() frames the result. Rows come in two forms:
 * ready components, and plain objects that a template turns into markup. The amounts, names and
 * counts in the wording are typed by hand, so a change to one sample value has to be carried to
 * the sentences and screens that repeat it.
 */
import { LinkButton, PrimaryButton, RedSecondaryButton, SecondaryButton } from '#ccl/component/button/basic-button'
import { ProductPanelButton } from '#ccl/component/button/panel-button'
import { BasicMessage } from '#ccl/component/content/basic-message'
import { EmptyState } from '#ccl/component/content/empty-state'
import { Html } from '#ccl/component/content/html'
import { Notice } from '#ccl/component/content/notice'
import { FormRow } from '#ccl/component/form/form-row'
import { AmountField } from '#ccl/component/input/amount-field'
import { Checkbox } from '#ccl/component/input/checkbox'
import { EditableRowDate } from '#ccl/component/input/date-field'
import { Dropdown, EditableRowDropDown } from '#ccl/component/input/dropdown'
import { SearchField } from '#ccl/component/input/search-field'
import { SelectorBar } from '#ccl/component/input/selector-bar'
import { TextField } from '#ccl/component/input/text-field'
import { EditableRowYesNoToggle } from '#ccl/component/input/toggle'
import { Actions } from '#ccl/component/layout/actions'
import { WhiteBackgroundPanel } from '#ccl/component/layout/panels'
import { RowGroup } from '#ccl/component/list/row-group'
import { SimpleList } from '#ccl/component/list/simple-list'
import { AccountDetailRowEditFrom } from '#ccl/markup/accounts'
import { PaymentMandateSummaryWithEdit, PaymentSummaryItem, SelectPayeeRow } from '#ccl/markup/payments'
import { type Cells, redBadge, row } from '#ccl/markup/row'
import { Container } from '#screen/container'
import { html } from '#screen/markup'
import type { Section } from '../section'
import { everyday, phone, tamsin, tap } from './phone'

/**
 * Starts a group with the paying account and the payee, then adds any further rows below them.
 * Each row names its own template in tpl because the rows differ in shape, so there is no itemTpl
 * for the group. Called with nothing it gives two rows; called with amount and reference it gives
 * four.
 */
const chosen = (...items: readonly object[]) =>
  RowGroup.create({
    btnHandler: tap,
    rowItems: [
      { data: everyday, tpl: AccountDetailRowEditFrom },
      { data: { account: tamsin }, tpl: PaymentMandateSummaryWithEdit },
      ...items,
    ],
  })

/**
 * The value is text already formatted for display, unlike the number 46.5 that AmountField takes.
 * This object is shared between screens, so a screen that needs a variation should copy it.
 */
const amount = { data: { label: 'Amount', value: '£46.50' }, tpl: PaymentSummaryItem }
/**
 * The standing order screen copies both this object and its inner data before adding withoutEdit.
 * Spreading the outer object alone would share data, and changing that would also alter the
 * confirm screen.
 */
const reference = { data: { label: 'Payment reference', value: 'ALEX F' }, tpl: PaymentSummaryItem }

/**
 * One template serves the whole group here, since the rows are all Cells. That is the opposite of
 * chosen(), where each row brings its own.
 */
const paid = (titleText: string, rowItems: readonly Cells[]) => RowGroup.create({ titleText, rowItems, itemTpl: row })

/**
 * Both names contain a small "w", in "Windows" and in "Tidewell", so the search example keeps both
 * whether or not the filter minds about case. The second payee has no Description, which shows the
 * row without one.
 */
const payees = [
  {
    Name: 'Harling Windows Ltd',
    Description: 'Window cleaner',
    SortCode: '11-70-35',
    AccountNumber: '00482219',
    ReferenceNumber: 'WILLOW 12',
  },
  { Name: 'Tidewell Water', SortCode: '20-08-44', AccountNumber: '71190326', ReferenceNumber: 'TW 2219083' },
]
/**
 * The label changes with the screen, but the dropdown has a single option, and position 0 selects
 * it.
 */
const whose = (label: string) =>
  FormRow.create({ label, items: () => [Dropdown.create({ options: ['Everyday account'], selected: 0 })] })

/**
 * The examples are functions, so nothing is built until one is called, and calling it again gives
 * new components. Where phone() gets an array it makes a page around it; the two screens built
 * from a Notice pass that one component instead, which relies on Notice being a Container.
 */
export const paymentScreens: Section = {
  title: 'Screens: payments',
  examples: {
    'the amount being typed': () =>
      phone(
        'Pay Or Move Money',
        [
          chosen(),
          AmountField.create({ label: 'Amount', value: 46.5 }),
          LinkButton.create({ titleText: 'Check the limit for this payment request', centered: true }),
        ],
        { dockedBottom: () => [Actions.create({ items: () => [PrimaryButton.create({ titleText: 'Next' })] })] },
      ),
    'a standing order, half filled': () =>
      phone('Pay Or Move Money', [
        chosen(amount, { ...reference, data: { ...reference.data, withoutEdit: true } }),
        WhiteBackgroundPanel.create({
          roundCorners: true,
          // Four questions in different states: two selectors with an answer, a date, and a
          // dropdown still waiting for a choice. This mix is what makes the order half filled.
          items: () => [
            FormRow.create({
              label: 'Standing order',
              // Options are chosen by position, so 0 is "Yes" here. Swapping the options without
              // changing selected would turn the answer round.
              items: () => [SelectorBar.create({ cls: 'ccl-yesno', options: ['Yes', 'No'], selected: 0 })],
            }),
            FormRow.create({
              label: 'First payment date',
              note: 'We take it early in the morning.',
              // The date is read when the items are built, so this row follows the day on which
              // the screen is shown. The dates in the payment lists further down are fixed text
              // and stay the same.
              items: () => [EditableRowDate.create({ date: new Date(), dateOrToday: true })],
            }),
            FormRow.create({
              label: 'Paid every',
              // No selected position is given, which leaves the placeholder text to show.
              items: () => [
                EditableRowDropDown.create({ options: ['Weekly', 'Monthly'], placeholderText: 'Please select' }),
              ],
            }),
            FormRow.create({
              label: 'Payment will be made until',
              items: () => [SelectorBar.create({ options: ['Further notice', 'Select date'], selected: 0 })],
            }),
          ],
        }),
      ]),
    'ready to confirm': () =>
      phone('Pay Or Move Money', [
        chosen(amount, reference),
        RowGroup.create({
          rowItems: [
            EditableRowYesNoToggle.create({ label: 'Standing order', selected: false }),
            { data: { label: 'Payment date', value: 'Today' }, tpl: PaymentSummaryItem, handler: tap },
          ],
        }),
        Checkbox.create({ labelText: 'I have checked the details above.', checked: true }),
        Actions.create({
          // The sentence repeats the amount, the payee and the day from the rows above as plain
          // text. With the amount at £46.50 and the payment date at "Today" they agree, and they
          // have to be kept in step by hand.
          items: () => [
            Html.create({ cls: 'ccl-text-body-small', html: 'We’ll send £46.50 to Tamsin Reed today.' }),
            PrimaryButton.create({ titleText: 'Make payment' }),
          ],
        }),
      ]),
    'the name is close': () =>
      phone('Enter Payee Details', [
        FormRow.create({
          label: 'Last name',
          // "Read" differs from the account holder's "Reed" by one letter, which is the near match
          // this screen is about. The message sits in the same form row as the field, so the
          // suggestion stays next to what was typed. It uses the html tag because the name is in
          // bold.
          items: () => [
            TextField.create({ value: 'Read' }),
            BasicMessage.create({ variant: 'yellow', showIcon: false, message: html`Use the name <b>Tamsin Reed</b>` }),
          ],
        }),
        TextField.create({ label: 'Payment reference', value: 'ALEX F' }),
        BasicMessage.create({
          variant: 'white',
          icon: 'warning_triangle',
          title: 'The name is close. The account belongs to Tamsin Reed.',
        }),
        BasicMessage.create({
          variant: 'yellow',
          showIcon: false,
          message: 'If it’s a scam, you may not get your money back. Check the details with someone you trust.',
        }),
        SecondaryButton.create({ titleText: 'Check payee details' }),
        Actions.create({
          // The button that goes on comes first and the one that stops comes second, the same
          // order as in the scam warning.
          items: () => [
            PrimaryButton.create({ titleText: 'I’m happy to continue' }),
            SecondaryButton.create({ titleText: 'Cancel' }),
          ],
        }),
      ]),
    'a scam warning': () =>
      phone(
        'Scam check',
        Notice.create({
          icon: 'scam_text_whatsapp',
          iconColour: 'red-1',
          heading: 'Is it really your friend?',
          text: html`<p>Call them on a number you already have. Messages that ask for help with money often come from someone else.</p><p>A new number with an old name is often a scam.</p>`,
          // These follow the notice's own heading and text. The panel offering a phone call comes
          // before the two payment buttons, so the offer of help is met before the choice to
          // continue.
          items: () => [
            ProductPanelButton.create({
              leftIcon: 'scam_check_telephone',
              titleText: 'Not sure? Talk to us',
              scopeText: 'Protect your money by using our free, 24 hour Trustcall Service.',
              icon: 'chevron_right',
            }),
            PrimaryButton.create({ titleText: 'Continue with payment' }),
            RedSecondaryButton.create({ titleText: 'Cancel payment' }),
          ],
        }),
      ),
    // This key doesn't hide the paid() helper, because an object key makes no variable; the calls
    // to paid() in the next example still reach the helper. The null leftBtn replaces the back
    // button that phone() would otherwise supply, and tabs adds the class for tabs below.
    paid: () =>
      phone(
        'Pay Or Move Money',
        Notice.create({
          icon: 'icon_information_success',
          iconColour: 'positive-positive',
          heading: 'Your payment is on its way',
          // The payment is already made, so the payee and summary rows set withoutEdit. The "From"
          // row uses the general row template instead, and there the lack of an edit value does
          // the same job. The group has no btnHandler, unlike the one chosen() makes.
          items: () => [
            RowGroup.create({
              rowItems: [
                { data: { caption: 'From', title: 'Everyday account', detail: '07-41-16 / 41207733' }, tpl: row },
                { data: { label: 'To', account: tamsin, withoutEdit: true }, tpl: PaymentMandateSummaryWithEdit },
                { data: { label: 'Amount', value: '£46.50', withoutEdit: true }, tpl: PaymentSummaryItem },
                { data: { label: 'Payment date', value: 'Today', withoutEdit: true }, tpl: PaymentSummaryItem },
                { data: { label: 'Reference', value: 'ALEX F', withoutEdit: true }, tpl: PaymentSummaryItem },
              ],
            }),
            BasicMessage.create({ message: 'It usually arrives within two hours.' }),
          ],
        }),
        { tabs: true, titlebar: { leftBtn: null } },
      ),
    'payments to come': () =>
      phone('View & Cancel Payments', [
        whose('Show payments for'),
        SearchField.create({ placeHolder: 'Search payments' }),
        paid('Single payments', [
          { title: 'Tamsin Reed', detail: 'CONCERT', figure: '£46.50', note: 'Due: 14/03/2026' },
        ]),
        paid('Standing orders', [
          {
            title: 'R Okafor',
            badge: redBadge('SKIPPED'),
            detail: 'CHOIR',
            figure: '£12.00',
            note: 'Was due: 03/04/2026',
          },
          { title: 'Rainy day', detail: 'SAVINGS', figure: '£150.00', note: 'Next: 28/03/2026' },
        ]),
        paid('Direct Debits', [
          { title: 'Harling District Council', detail: 'CT 40017745', figure: '£156.00', note: 'Last: 05/03/2026' },
          { title: 'Northgate Energy', detail: '8500218834', figure: '£96.40', note: 'Last: 12/02/2026' },
        ]),
      ]),
    'payees, searched': () =>
      phone('Manage Payees', [
        whose('Show payees for'),
        SearchField.create({ value: 'w' }),
        Container.create({
          // The search text "w" appears twice, in the field above and as filterText, and nothing
          // links the two. The heading's count of 2 is also typed in, not taken from the list, so
          // adding a payee with a "w" in the name means changing it. Filtering looks at Name
          // alone, so a match in Description wouldn't count.
          items: () => [
            Html.create({ cls: 'ccl-group-name', html: html`<strong>2 payees found</strong>` }),
            SimpleList.create({
              cls: 'ccl-sheet',
              useDividers: 'inner',
              data: payees,
              itemTpl: SelectPayeeRow,
              filterFields: ['Name'],
              filterText: 'w',
            }),
          ],
        }),
      ]),
    'no match': () =>
      phone('Manage Payees', [
        whose('Show payees for'),
        SearchField.create({ value: 'plumber' }),
        EmptyState.create({ title: 'No payees matching ‘plumber’ were found.', text: 'Try searching again.' }),
      ]),
  },
}
