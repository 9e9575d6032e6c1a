import { userAction } from '#analytics/records'
import { Reports } from '#analytics/reports'
import { FormRow } from '#ccl/component/form/form-row'
import { EditableRow, EditableRowEmail, EditableRowTelePhone } from '#ccl/component/input/editable-row'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Group, Page } from '#ccl/component/layout/page'
import { WhiteBackgroundPanel } from '#ccl/component/layout/panels'
import { RowGroup } from '#ccl/component/list/row-group'
import { TemplateButton } from '#ccl/component/list/template-button'
import { WaitingRows } from '#ccl/component/list/waiting-rows'
import { getIconWithClass } from '#ccl/icons'
import { row } from '#ccl/markup/row'
import { content } from '#framework/cms'
import { whitespaceSeparator } from '#framework/formatters/identifiers'
import { screen } from '#framework/screen'
import { ViewController } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { PhoneType } from '#model/enums/customer'
import { rows } from '#rows/row-group'
import { entryChecks, entryPatterns } from '#rules/input'
import type { Component } from '#screen/component'
import { flag, text, value } from '#screen/fields'
import { html } from '#screen/markup'
import { arrival } from '../shared/filled-later'
import type { LastKnown } from '../shared/last-known'

const isTelephoneNumber = { type: 'format', matcher: entryPatterns.telephone } as const
const MOST_LETTERS = 32

/** The telephone numbers, each in the field of its name. */
export const phones = {
  mobileNumber: { kind: PhoneType.Mobile, label: 'Mobile', word: 'mobile' },
  homeNumber: { kind: PhoneType.Home, label: 'Home', word: 'home' },
  workNumber: { kind: PhoneType.Work, label: 'Work', word: 'work' },
} as const
export type PhoneField = keyof typeof phones
/** What a member can change, each part by itself. */
export type Field = PhoneField | 'customerEmailField' | 'customerGreetings'

class PersonalDetailsViewModel extends model({
  customerNumber: text(),
  rcaEnabled: flag(),
  hasMarketingPreferences: flag(),
  customerEmailField: text(),
  customerGreetings: text(),
  mobileNumber: text(),
  homeNumber: text(),
  workNumber: text(),
  /** What has come so far. */
  known: value<Partial<Record<Field, LastKnown<string>>>>({}),
  hideAddress: flag(true),
  ...arrival,
})
  .computed('hasGreeting', (m) => 'customerGreetings' in m.known)
  .computed('hasEmailAndNumbers', (m) => 'customerEmailField' in m.known)
  .computed('isWaiting', (m) => m.isOnItsWay && !m.hasGreeting && !m.hasEmailAndNumbers)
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
    ...entryChecks('customerGreetings', { dataType: 'AlphaNumericPunctuated' }),
    ...entryChecks('customerEmailField', { specialFormat: 'Email' }),
    { type: 'validateMobileNumber', field: 'mobileNumber', message: () => content('BAMSG0792') },
    { ...isTelephoneNumber, field: 'homeNumber', message: () => content('BAMSG0648') },
    { ...isTelephoneNumber, field: 'workNumber', message: () => content('BAMSG0648') },
  ]) {}

class PersonalDetailsViewController extends ViewController<
  PersonalDetailsViewModel,
  {
    saveEmail: [email: string]
    saveGreeting: [greeting: string]
    saveNumber: [field: PhoneField, number: string]
    tryAgain: []
    showAddress: []
    leave: []
  }
> {
  saveEmail(_row: EditableRow, email: string | null): void {
    this.fire('saveEmail', email ?? '')
  }

  saveGreeting(_row: EditableRow, greeting: string | null): void {
    this.fire('saveGreeting', greeting ?? '')
  }

  reportEditing(row: EditableRow): void {
    trackPhone(fieldOf(row), row.getValue() ? 'edit' : 'add')
  }

  saveNumber(row: EditableRow, number: string | null): void {
    this.fire('saveNumber', fieldOf(row), number ?? '')
  }

  tryAgain(): void {
    this.fire('tryAgain')
  }

  showAddress(): void {
    this.fire('showAddress')
  }

  leave(): void {
    this.fire('leave')
  }
}

const fieldOf = (row: EditableRow) => row.getErrorRef()!.field as PhoneField

/** Tells analytics what a member does with a telephone number, never the number. */
export function trackPhone(field: PhoneField, action: 'add' | 'edit' | 'saved'): void {
  const name = 'editable_row'
  Reports.trackAction(name, userAction({ name, action, text: `${phones[field].word}_number` }))
}

/** Stands in the place of what couldn't be loaded. */
const retryRow = (hasCome: string) =>
  TemplateButton.create({
    cls: 'ccl-item',
    tpl: (isOnItsWay: boolean) =>
      isOnItsWay
        ? row({ cls: 'ccl-row-plain', title: 'Loading...' })
        : row({
            cls: 'ccl-row-plain ccl-row-failed',
            picture: getIconWithClass('warning_triangle', 'ccl-icon-red-1'),
            title: 'Unable to load, tap to retry',
            end: getIconWithClass('regular_payment'),
          }),
    handler: 'tryAgain',
    binder: { data: '{isOnItsWay}', hidden: `{${hasCome}}` },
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
    vcListeners: { editTapped: 'reportEditing', OKTapped: 'saveNumber' },
  })
  return FormRow.create({ label, items: [number] })
}

const contactNumbers = (hidden: string, rowItems: Component) =>
  RowGroup.create({ titleText: 'Contact numbers', binder: { captionText: '{contactNumbersText}', hidden }, rowItems })

/** What the society knows of a member, each part changed in its place. */
export const PersonalDetails = screen({
  name: 'Quillmarsh.view.Customer.PersonalDetails',
  base: AutoScrollContainer,
  model: PersonalDetailsViewModel,
  controller: PersonalDetailsViewController,
  titlebar: { title: 'Personal Details', leftBtn: { titleText: 'Close', handler: 'leave' } },
  items: () => [
    Page.create({
      items: [
        RowGroup.create({
          titleText: 'Your customer number',
          itemTpl: rows.TextOnly,
          binder: { rowItems: '{numberRow}' },
        }),
        WaitingRows.create({ groups: [1, 1, 3], binder: { hidden: '{!isWaiting}' } }),
        Group.create({
          binder: { hidden: '{isWaiting}' },
          items: [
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
                  binder: { value: '{customerEmailField}', hidden: '{!hasEmailAndNumbers}' },
                  vcListeners: { change: 'saveEmail' },
                }),
                retryRow('hasEmailAndNumbers'),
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
                  binder: { value: '{customerGreetings}', hidden: '{!hasGreeting}' },
                  vcListeners: { change: 'saveGreeting' },
                }),
                retryRow('hasGreeting'),
              ],
            }),
            contactNumbers(
              '{!hasEmailAndNumbers}',
              WhiteBackgroundPanel.create({
                roundCorners: true,
                items: Object.keys(phones).map((field) => phoneRow(field as PhoneField)),
              }),
            ),
            contactNumbers('{hasEmailAndNumbers}', retryRow('hasEmailAndNumbers')),
            RowGroup.create({
              titleText: 'Address',
              binder: { hidden: '{hideAddress}' },
              rowItems: [{ tpl: rows.TextOnlyBlue, title: 'View or change your address', handler: 'showAddress' }],
            }),
          ],
        }),
      ],
    }),
  ],
})
