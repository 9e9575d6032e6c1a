import { userAction } from '#analytics/records'
import { Reports } from '#analytics/reports'
import { FormRow } from '#ccl/component/form/form-row'
import { EditableRow, EditableRowEmail, EditableRowTelePhone } from '#ccl/component/input/editable-row'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { WhiteBackgroundPanel } from '#ccl/component/layout/panels'
import { RowGroup } from '#ccl/component/list/row-group'
import { TemplateButton } from '#ccl/component/list/template-button'
import { getIconWithClass } from '#ccl/icons'
import { row } from '#ccl/markup/row'
import { content, contentText } from '#framework/cms'
import { whitespaceSeparator } from '#framework/formatters/identifiers'
import { screen } from '#framework/screen'
import { ViewController } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { PhoneType } from '#model/enums/customer'
import { RowGroup as rows } from '#rows/row-group'
import { entryChecks, entryPatterns } from '#rules/input'
import { flag, text } from '#screen/fields'
import { html } from '#screen/markup'

const isTelephoneNumber = { type: 'format', matcher: entryPatterns.telephone } as const
const MOST_LETTERS = 32

/** The telephone numbers, each in the field of its name. */
export const phones = {
  mobileNumber: { kind: PhoneType.Mobile, label: 'Mobile', word: 'mobile' },
  homeNumber: { kind: PhoneType.Home, label: 'Home', word: 'home' },
  workNumber: { kind: PhoneType.Work, label: 'Work', word: 'work' },
} as const
export type PhoneField = keyof typeof phones

class PersonalDetailsViewModel extends model({
  customerNumber: text(),
  rcaEnabled: flag(),
  hasMarketingPreferences: flag(),
  customerEmailField: text(),
  customerGreetings: text(),
  mobileNumber: text(),
  homeNumber: text(),
  workNumber: text(),
  /** Null until the first answer. One that came stays true when a later one fails. */
  greetingLookupSuccessful: flag(),
  emailAndNumbersLookupSuccessful: flag(),
  hideAddress: flag(true),
})
  .computed('showGreetingsRetry', (m) => m.greetingLookupSuccessful === false)
  .computed('showEmailAndNumbersRetry', (m) => m.emailAndNumbersLookupSuccessful === false)
  .computed(
    'emailText',
    (m) =>
      html`This is where we'll send any updates you've requested. ${
        m.hasMarketingPreferences
          ? content('BACT0592')
          : "We'll also email you occasionally about other products and services you might like, based on your marketing preferences in the Internet Bank"
      }`,
  )
  .computed('contactNumbersText', (m) =>
    m.rcaEnabled ? content('BACT0769') : 'You can add or edit these in the Internet Bank',
  )
  .computed('numberRow', ({ customerNumber }) => [
    { title: customerNumber ?? '', screenReaderValue: whitespaceSeparator(customerNumber) },
  ])
  .checks([
    {
      type: 'stringLength',
      field: 'customerGreetings',
      max: MOST_LETTERS,
      message: `Please restrict your greeting to ${MOST_LETTERS} characters`,
    },
    ...entryChecks('customerGreetings', { DataType: 'AlphaNumericPunctuated' }),
    ...entryChecks('customerEmailField', { SpecialFormat: 'Email' }),
    { type: 'validateMobileNumber', field: 'mobileNumber', message: () => contentText('BAMSG0792') },
    { ...isTelephoneNumber, field: 'homeNumber', message: () => contentText('BAMSG0648') },
    { ...isTelephoneNumber, field: 'workNumber', message: () => contentText('BAMSG0648') },
  ]) {}

class PersonalDetailsViewController extends ViewController<
  PersonalDetailsViewModel,
  {
    customerEmailUpdateEvent: [email: string]
    customerGreetingsUpdateEvent: [greeting: string]
    confirmPhoneNumberTap: [field: PhoneField, number: string]
    retryCustomerDefaultSettings: []
    showAddress: []
    closeTap: []
  }
> {
  onEmailChange(_row: EditableRow, email: string | null): void {
    this.fire('customerEmailUpdateEvent', email ?? '')
  }

  onGreetingChange(_row: EditableRow, greeting: string | null): void {
    this.fire('customerGreetingsUpdateEvent', greeting ?? '')
  }

  onPhoneEdit(row: EditableRow): void {
    trackPhone(fieldOf(row), row.getValue() ? 'edit' : 'add')
  }

  onPhoneConfirmed(row: EditableRow, number: string | null): void {
    this.fire('confirmPhoneNumberTap', fieldOf(row), number ?? '')
  }

  retry(): void {
    this.fire('retryCustomerDefaultSettings')
  }

  onShowAddress(): void {
    this.fire('showAddress')
  }

  closeTap(): void {
    this.fire('closeTap')
  }
}

const fieldOf = (row: EditableRow) => row.getErrorRef()!.field as PhoneField

/** Tells analytics what a member does with a telephone number, never the number. */
export function trackPhone(field: PhoneField, action: 'add' | 'edit' | 'saved'): void {
  const name = 'editable_row'
  Reports.trackAction(name, userAction({ name, action, text: `${phones[field].word}_number` }))
}

/** Stands in the place of what couldn't be loaded. */
const retryRow = (isNeeded: string) =>
  TemplateButton.create({
    cls: 'ccl-item',
    data: 'Unable to load, tap to retry',
    tpl: (title: string) =>
      row({
        cls: 'ccl-row-plain ccl-row-failed',
        picture: getIconWithClass('warning_triangle', 'ccl-icon-red-1'),
        title,
        end: getIconWithClass('regular_payment'),
      }),
    handler: 'retry',
    binder: { hidden: `{!${isNeeded}}` },
  })

const editing = { saveText: 'Save', cancelOnMaskTap: true }

const phoneRow = (field: PhoneField) => {
  const { label, word } = phones[field]
  const number = EditableRowTelePhone.create({
    ...editing,
    maxLength: 14,
    placeHolder: `Add ${word} number...`,
    editScreenReaderText: ` Edit. Select to change the ${word} phone number`,
    errorRef: { field },
    binder: { value: `{${field}}` },
    vcListeners: { editTapped: 'onPhoneEdit', OKTapped: 'onPhoneConfirmed' },
  })
  return FormRow.create({ label, binder: { hidden: '{showEmailAndNumbersRetry}' }, items: [number] })
}

/** What the society knows of a member, each part changed in its place. */
export const PersonalDetails = screen({
  name: 'Quillmarsh.view.Customer.PersonalDetails',
  base: AutoScrollContainer,
  model: PersonalDetailsViewModel,
  controller: PersonalDetailsViewController,
  titlebar: { title: 'Personal Details', leftBtn: { titleText: 'Close', handler: 'closeTap' } },
  items: () => [
    Page.create({
      items: [
        RowGroup.create({
          titleText: 'Your customer number',
          itemTpl: rows.TextOnly,
          binder: { rowItems: '{numberRow}' },
        }),
        RowGroup.create({
          titleText: 'Email address',
          binder: { captionText: '{emailText}' },
          rowItems: [
            EditableRowEmail.create({
              ...editing,
              placeHolder: 'Add an email address...',
              editPrefixScreenReaderText: 'Email address. ',
              editScreenReaderText: ' Edit. Select to change the email address',
              errorRef: { field: 'customerEmailField' },
              binder: { value: '{customerEmailField}', hidden: '{showEmailAndNumbersRetry}' },
              vcListeners: { change: 'onEmailChange' },
            }),
            retryRow('showEmailAndNumbersRetry'),
          ],
        }),
        RowGroup.create({
          titleText: 'Personal greeting',
          captionText: "This is how we'll greet you when logging in",
          rowItems: [
            EditableRow.create({
              ...editing,
              maxLength: MOST_LETTERS,
              placeHolder: 'Add a personal greeting...',
              editPrefixScreenReaderText: 'Personal greeting. ',
              editScreenReaderText: ' Edit. Select to change the personal greeting',
              errorRef: { field: 'customerGreetings' },
              binder: { value: '{customerGreetings}', hidden: '{showGreetingsRetry}' },
              vcListeners: { change: 'onGreetingChange' },
            }),
            retryRow('showGreetingsRetry'),
          ],
        }),
        RowGroup.create({
          titleText: 'Contact numbers',
          binder: { captionText: '{contactNumbersText}' },
          rowItems: WhiteBackgroundPanel.create({
            roundCorners: true,
            items: [
              ...Object.keys(phones).map((field) => phoneRow(field as PhoneField)),
              retryRow('showEmailAndNumbersRetry'),
            ],
          }),
        }),
        RowGroup.create({
          titleText: 'Address',
          binder: { hidden: '{hideAddress}' },
          rowItems: [{ tpl: rows.TextOnlyBlue, title: 'View or change your address', handler: 'onShowAddress' }],
        }),
      ],
    }),
  ],
})
