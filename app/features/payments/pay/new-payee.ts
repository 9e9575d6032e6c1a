/*
 * Builds the form for a new payee and the notice for one who is known already. The view model
 * holds the answers and a single check value, from which it derives the messages and the buttons
 * on offer; changing a detail that was asked about drops the check and so takes the verdict away.
 * The view controller validates before it fires an event and leads the member to a new verdict.
 * Two functions turn the answers into requests: one for the check of the name, one for the
 * submission. The requests themselves are made by whoever listens.
 */
import { PrimaryButton, RedSecondaryButton, SecondaryButton } from '#ccl/component/button/basic-button'
import { BasicMessage } from '#ccl/component/content/basic-message'
import { noticeScreen } from '#ccl/component/content/notice-screen'
import { own, words, yesNo } from '#ccl/component/form/inputs'
import { questions, rowsOf } from '#ccl/component/form/questions'
import { SortCode } from '#ccl/component/input/code-fields'
import { WarningBubble } from '#ccl/component/input/error-displays'
import { NumberField } from '#ccl/component/input/text-field'
import { Actions } from '#ccl/component/layout/actions'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { Table } from '#ccl/component/list/row-group'
import { InlineSpinner } from '#ccl/component/misc/inline-spinner'
import { content } from '#framework/cms'
import { screen } from '#framework/screen'
import { forwards, ViewController } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { getMessage } from '#messages/catalogue'
import { showMessage } from '#messages/show'
import type { ConfirmationOfPayeeRequest, NewPayeeDetails } from '#model/payments/new-payee'
import type { SinglePayeeModel } from '#model/payments/payee'
import { pair } from '#rows/pair'
import {
  businessNamePatterns,
  descriptionPatterns,
  entryChecks,
  payeeNamePatterns,
  referencePatterns,
} from '#rules/input'
import { flag, value, type Wording } from '#screen/fields'
import { enterText } from '#screen/focus'
import type { Plain } from '#screen/record'
import type { PayeeCheck } from './payee-check'

/** What may travel with a payment, told by what the text is. */
const sendable = (what: string, rule: () => { allowedCharactersOnly: RegExp; disallowedStrings: RegExp }) => {
  // The patterns are read once, when the questions are declared. They stay two separate checks so
  // that the message can say whether the characters or the text as such is refused.
  const { allowedCharactersOnly, disallowedStrings } = rule()
  return [
    { type: 'format', matcher: allowedCharactersOnly, message: `This ${what} contains invalid characters` },
    { type: 'format', matcher: disallowedStrings, message: `This ${what} is not allowed` },
  ] as const
}

/** For the ear. */
const accountTypes = [
  ['Yes not selected Select to opt to pay a Business Account', 'Yes selected You have opted to pay a Business Account'],
  ['No not selected Select to opt to pay a Personal account', 'No Selected You have opted to pay a Personal account'],
] as const

/** The payee's bank is being asked, for the second time after it took too long. */
type Asking = 'asking' | 'retrying'

/**
 * Everything after the questions follows from check, which is empty, a string while the bank is
 * asked, or the verdict. With checks enabled, an empty value offers just the check button; a
 * string offers no button but the spinner, since result is null then; a verdict decides by goesOn.
 * A value of 'first' gives continue as the main button with cancel beside it, while 'last' gives
 * the red continue button, under a main cancel button if the verdict is told. With checks
 * disabled, goesOn is 'first' from the start and continue stands alone.
 */
class AddPayeeViewModel extends questions(model({ CoPEnabled: flag(false) }), {
  isBusiness: {
    input: yesNo({ vcListeners: { change: 'forgetNames' } }, accountTypes),
    label: 'Is this a Business Account?',
    starts: false,
  },
  firstName: {
    input: words({ maxLength: 69, screenReaderText: 'Payee first name.' }),
    label: 'First name',
    hint: "To help keep your money safe, we'll check the first and last name you enter matches the name on the account.",
    // The answer starts as false, so a new form asks for a person's first and last name.
    when: (m) => !m.isBusiness,
    checks: sendable('name', payeeNamePatterns),
  },
  lastName: {
    input: words({ maxLength: 69, screenReaderText: 'Payee last name.' }),
    label: 'Last name',
    when: (m) => !m.isBusiness,
    checks: sendable('name', payeeNamePatterns),
  },
  businessName: {
    input: words({ maxLength: 138, screenReaderText: 'Payee business name.' }),
    label: 'Business name',
    hint: "To help keep your money safe, we'll check the name you enter matches the name on the account.",
    // Takes the place of the two personal names, never beside them, as the conditions are exact
    // opposites.
    when: (m) => m.isBusiness,
    checks: sendable('name', businessNamePatterns),
  },
  nickname: {
    input: words({ maxLength: 20, screenReaderText: 'Payee nickname.' }),
    label: 'Nickname (optional)',
    hint: "Adding a nickname (e.g. 'Landlord' or 'Rent') will make finding this person in your payee list easier.",
    optional: null,
    checks: sendable('description', descriptionPatterns),
  },
  sortCode: {
    input: own<string>(() =>
      SortCode.create({ title: '', errorRef: { field: 'sortCode' }, binder: { value: '{sortCode}' } }),
    ),
    label: 'Sort code',
    checks: entryChecks('sortCode', { characterCount: { exactly: 6 }, dataType: 'Numeric' }),
  },
  accountNumber: {
    input: own<string>(() =>
      NumberField.create({ maxLength: 20, errorRef: { field: 'accountNumber' }, binder: { value: '{accountNumber}' } }),
    ),
    label: 'Account number',
    checks: entryChecks('accountNumber', { characterCount: { exactly: 8 }, dataType: 'Numeric' }),
  },
  reference: {
    input: words({ maxLength: 18, binder: { cls: '{referenceCls}' } }),
    label: 'Payment reference',
    hint: "If you're paying a bill the reference will usually be shown on your invoice or statement, for credit cards it is likely to be your 16-digit card number. If you're not sure, please check with the organisation you're paying.",
    checks: sendable('reference', referencePatterns),
  },
})
  // The nickname is the member's own, all else is what the bank was asked about.
  .until('check', ({ answers: { nickname: _, ...asked } }) => Object.values(asked), value<Asking | PayeeCheck>())
  .computed('result', ({ check }) => (typeof check === 'string' ? null : check))
  .computed('message', ({ result }) => (result?.isTold && result.message) || null)
  .computed('messageIcon', ({ result }) => result?.icon ?? 'info_circle')
  .computed('messageColour', ({ result }) => result?.colour ?? null)
  .computed('warning', ({ result }) => (result?.isWarned && result.warning) || null)
  .computed('suggestedType', ({ result }) => result?.accountSuggestion ?? null)
  .computed('suggestedName', ({ result }) => result?.nameSuggestion ?? null)
  .computed('wrongReference', ({ result }) => result?.invalidCustomerReferenceMessage ?? null)
  .computed('referenceCls', (m) => (m.wrongReference ? 'ccl-container-fieldanderror--inerror' : null))
  .computed('spinner', ({ check }) => {
    // Null covers both an empty check and a finished verdict, so a spinner that isn't null can be
    // read as an answer still being awaited.
    if (typeof check !== 'string') return null
    return check === 'asking' ? 'Please wait...' : 'Please wait, retrying...'
  })
  // What can be done next, the one that we advise first.
  .computed('mustCheck', (m) => m.CoPEnabled && !m.check)
  .computed('canCheckAgain', ({ result }) => Boolean(result?.canCheckAgain))
  .computed('goesOn', ({ CoPEnabled, result }) => (CoPEnabled ? (result?.goesOn ?? null) : 'first'))
  .computed('canContinue', (m) => m.goesOn === 'first')
  .computed('continueText', (m) => (m.CoPEnabled ? "I'm happy to continue" : 'Continue'))
  .computed('mustCancel', (m) => Boolean(m.result?.isTold) && m.goesOn !== 'first')
  .computed('canCancel', (m) => Boolean(m.result) && m.goesOn === 'first')
  .computed('canInsist', (m) => m.goesOn === 'last') {}

type AddPayeeValues = AddPayeeViewModel['values']

/** What the payee's bank is asked. */
export function checkOf({ answers }: AddPayeeValues): Plain<ConfirmationOfPayeeRequest> {
  // The values are taken as they stand, so the form has to be valid before this is called; the
  // controller's check method sees to that. Sort code and account number are joined without a
  // separator: 112233 and 12345678 give 11223312345678, always 14 digits for a valid form.
  const { isBusiness, firstName, lastName, businessName, sortCode, accountNumber, reference } = answers
  return {
    AccountType: isBusiness ? 'Business' : 'Personal',
    PayeeDetails: { FirstName: firstName, LastName: lastName, OrganizationName: businessName },
    PaymentReference: reference!,
    ScanAccountNumber: `${sortCode}${accountNumber}`,
  }
}

/**
 * Counts the space between the names too: 'Alexandra Featherstone' is sent as 'Alexandra
 * Feathers'. The check of the name gets the full text, as checkOf doesn't cut it.
 */
const NAME_LENGTH = 18

/** Somebody to pay as the society takes them: with as much of the name as travels with a payment. */
export function payeeOf({ answers }: AddPayeeValues): Omit<Plain<NewPayeeDetails>, 'TransactionId' | 'SecurityHash'> {
  // Which name counts depends on the kind of account. A nickname left out becomes an empty
  // description, as the one field that may be missing; the others rely on a valid form.
  const { isBusiness, firstName, lastName, businessName, nickname, sortCode, accountNumber, reference } = answers
  return {
    Name: (isBusiness ? businessName! : `${firstName} ${lastName}`).slice(0, NAME_LENGTH),
    Description: nickname ?? '',
    SortCode: sortCode!,
    AccountNumber: accountNumber!,
    ReferenceNumber: reference!,
  }
}

/**
 * Stands between the buttons and the journey: events go out for a valid form, and each new verdict
 * is brought into view once.
 */
class AddPayeeViewController extends ViewController<AddPayeeViewModel, { check: []; goOn: [] }> {
  /** The check that the member has been led to. */
  private told: PayeeCheck | null = null

  /**
   * Changes of any field may end up here, so the verdict is compared by identity with the last one
   * handled. Without that, the page would jump back to it at every later change. A dropped verdict
   * is remembered as null, and the next one is led to again.
   */
  override onViewModelChanged(): void {
    const { result } = this.viewModel.values
    if (result === this.told) return
    this.told = result
    if (!result) return
    // A verdict that isn't told has no message, so the verdict box stays hidden; the bubble about
    // the reference is the place to go then.
    const { element } = this.lookupReference(result.isTold ? 'verdict' : 'wrongReference')!
    // Put off until the current change has been dealt with, so that the scrolling doesn't happen
    // in the middle of it.
    this.view.after(0, () => {
      element.scrollIntoView({ block: 'center' })
      // The button that asked for it is gone, and above it there are only fields. Whoever types in one goes on.
      if (!document.activeElement?.matches('input:not([type=radio])')) enterText(element)
    })
  }

  /**
   * A change from null is the first value being set and leaves the names alone. Going from No to
   * Yes, false to true, clears all three, so that no name typed for the other kind of account
   * stays behind in a hidden field.
   */
  forgetNames(_bar: unknown, _new: unknown, old: boolean | null): void {
    if (old !== null) this.viewModel.applyData({ firstName: null, lastName: null, businessName: null })
  }

  check(): void {
    // An invalid form fires nothing, so the listener may treat the required answers as present.
    if (this.validateForm()) this.fire('check')
  }

  goOn(): void {
    // Validated again although a check may have come before: the nickname can change without
    // dropping the verdict, and with checks disabled nothing has been validated yet.
    if (!this.validateForm()) return
    const goOn = () => this.fire('goOn')
    // Some verdicts need a further confirmation. The event is then handed to the message as its
    // callback and isn't fired here; in the other cases it fires at once.
    if (this.viewModel.values.result?.isAsked) showMessage(getMessage('M532', goOn))
    else goOn()
  }
}

/**
 * Text and visibility hang on the same field, so a null hides the message: 'warning' gives
 * '{warning}' and '{!warning}'.
 */
const shownWith = (field: string) => ({ message: `{${field}}`, hidden: `{!${field}}` })
const suggestion = (field: string) =>
  BasicMessage.create({ variant: 'yellow', showIcon: false, binder: shownWith(field) })

/** Somebody to pay for the first time, whose bank is asked whether the name is right. */
export const AddPayee = screen({
  name: 'Quillmarsh.view.Payments.PayOrMoveMoney.AddPayee',
  base: AutoScrollContainer,
  model: AddPayeeViewModel,
  controller: forwards(['leave'], { base: AddPayeeViewController }),
  titlebar: { title: 'Enter Payee Details', leftBtn: 'back' },
  // Several buttons share a text but not a condition. The first check button is for a repeat after
  // a verdict, the one in the actions for the time before it. The two cancel buttons exclude each
  // other, since one needs goesOn to be 'first' and the other needs it not to be.
  items: () => [
    Page.create({
      items: [
        ...rowsOf(AddPayeeViewModel, 'isBusiness'),
        suggestion('suggestedType'),
        ...rowsOf(AddPayeeViewModel, 'firstName', 'lastName', 'businessName'),
        suggestion('suggestedName'),
        ...rowsOf(AddPayeeViewModel, 'nickname', 'sortCode', 'accountNumber', 'reference'),
        WarningBubble.create({ reference: 'wrongReference', binder: { msg: '{wrongReference}' } }),
        BasicMessage.create({ message: content('BACT0487') }),
        BasicMessage.create({
          reference: 'verdict',
          variant: 'white',
          role: 'alert',
          binder: { icon: '{messageIcon}', iconColour: '{messageColour}', title: '{message}', hidden: '{!message}' },
        }),
        suggestion('warning'),
        SecondaryButton.create({
          titleText: 'Check payee details',
          maskOnTap: true,
          handler: 'check',
          binder: { hidden: '{!canCheckAgain}' },
        }),
        Actions.create({
          items: [
            InlineSpinner.create({
              screenReaderText: 'Checking payee details',
              binder: { text: '{spinner}', hidden: '{!spinner}' },
            }),
            PrimaryButton.create({
              titleText: 'Check payee details',
              handler: 'check',
              binder: { hidden: '{!mustCheck}' },
            }),
            PrimaryButton.create({
              handler: 'goOn',
              binder: { titleText: '{continueText}', hidden: '{!canContinue}' },
            }),
            SecondaryButton.create({
              titleText: 'Cancel',
              handler: 'leave',
              binder: { hidden: '{!canCancel}' },
            }),
            PrimaryButton.create({
              titleText: 'Cancel',
              handler: 'leave',
              binder: { hidden: '{!mustCancel}' },
            }),
            RedSecondaryButton.create({
              titleText: "I'm happy to continue",
              maskOnTap: true,
              handler: 'goOn',
              binder: { hidden: '{!canInsist}' },
            }),
          ],
        }),
      ],
    }),
  ],
})

/**
 * The third text replaces the first for the ear, so that 'Account no.' with 12345678 is spoken as
 * 'Account Number 12345678'. The rows appear in this order.
 */
const details: [name: string, field: keyof SinglePayeeModel['data'], spoken: string][] = [
  ['Name', 'Name', 'Name'],
  ['Description', 'Description', 'Description'],
  ['Sort code', 'SortCode', 'Sort Code'],
  ['Account no.', 'AccountNumber', 'Account Number'],
  ['Reference', 'ReferenceNumber', 'Reference'],
]

/** The member pays somebody very much like the new payee already. */
export const ExistingMandate = noticeScreen({
  name: 'Quillmarsh.view.Payments.PayOrMoveMoney.ExistingMandate',
  titlebar: { title: 'Existing Payee Found', leftBtn: 'backorcancel' },
  model: model({ payee: value<Plain<SinglePayeeModel>>() }).computed('existingMandateDetails', ({ payee }) =>
    details.flatMap(([name, field, spoken]) => {
      // A detail that is missing or empty gives no row at all, and without a payee the table has
      // no rows.
      const known = payee?.[field] as Wording | null
      return known ? { data: { name, value: known, spoken: `${spoken} ${known}` } } : []
    }),
  ),
  icon: 'large_icon_info',
  iconColour: 'orange-1',
  heading: 'BACT0568',
  text: 'BACT0517',
  // The rows are bound to the computed list, so they follow the payee that is passed in when the
  // screen is shown.
  items: () => [
    Table.create({ titleText: 'Existing payee', itemTpl: pair, binder: { rowItems: '{existingMandateDetails}' } }),
    BasicMessage.create({ message: content('BACT0518') }),
  ],
  buttons: [{ text: 'Use the payee details above', event: 'usePayee' }],
})
