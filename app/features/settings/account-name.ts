/*
 * Shows one account with its custom name and lets the member edit or reset it in place. The
 * editable row reports taps and changes to the view controller, which turns both a new name and a
 * reset into one rename event carrying the name, the row's model and the old name. Nothing is
 * saved here: whoever hears the event sends the name and writes the result into the model, from
 * which the bindings redraw the row.
 */
import './account-name.css'
import { userAction } from '#analytics/records'
import { Reports } from '#analytics/reports'
import { EditableRow } from '#ccl/component/input/editable-row'
import { accessibleAccountNumber, nameAndNumber } from '#framework/formatters/identifiers'
import { screen } from '#framework/screen'
import { ViewController } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { entryChecks } from '#rules/input'
import { Component } from '#screen/component'
import { Container } from '#screen/container'
import { flag, number, text } from '#screen/fields'

/**
 * Shared by the input and the check on the model, so that both allow the same length.
 */
const LONGEST = 30

/**
 * An account without a custom name gets no Reset button, because resetText is then empty as well.
 * The check accepts zero characters, since an empty name is a valid request for the default one.
 */
class AccountDescriptionRowViewModel extends model({
  /** The member's own name for it. */
  customDescription: text(),
  /** What it is called without one. */
  description: text(''),
  accountNumber: text(''),
  accountIndex: number(),
  editing: flag(false),
})
  .computed('subtext', (m) => nameAndNumber(m.description, m.accountNumber, '\n'))
  .computed('resetText', (m) => m.customDescription && 'Reset')
  .computed('editScreenReaderText', (m) => `, ${accessibleAccountNumber(m.accountNumber)}`)
  .checks(
    entryChecks('customDescription', {
      characterCount: { min: 0, max: LONGEST },
      specialFormat: 'AccountCustomDescription',
    }),
  ) {}

/** An empty name gives the account its own one back. */
export type Renaming = [name: string, account: AccountDescriptionRowViewModel, oldName: string | null]

class AccountDescriptionRowViewController extends ViewController<AccountDescriptionRowViewModel, { rename: Renaming }> {
  /**
   * A cleared field may arrive as null, which is sent on as the empty name.
   */
  rename(_row: EditableRow, name: string | null, oldName: string | null): void {
    this.fire('rename', name ?? '', this.viewModel, oldName)
  }

  /**
   * Here the name on show is the old one: it goes along as the third part, so that it can be put
   * back if the reset is refused.
   */
  reset(_row: EditableRow, name: string | null): void {
    Reports.setNavigationData({ source: 'link', label: 'accountDescription|default' })
    this.fire('rename', '', this.viewModel, name)
  }

  reportEditing(): void {
    report('rename')
  }

  /**
   * Records the tap and no more; the renaming itself hangs on the row's change event.
   */
  reportSaving(): void {
    report('save')
  }

  reportCancelling(): void {
    report('cancel')
  }
}

/**
 * Saving, for example, is tracked with the text accountDescription|save.
 */
function report(what: string): void {
  const name = 'rename account'
  Reports.trackAction(name, userAction({ name, action: 'select', text: `accountDescription|${what}` }))
}

/** An account with its name, which the member can change there. */
export const AccountDescriptionRow = screen({
  name: 'Quillmarsh.view.Customer.AccountDescriptions.AccountDescriptionRow',
  base: Container,
  model: AccountDescriptionRowViewModel,
  controller: AccountDescriptionRowViewController,
  // The description and number serve both as subtext and as placeholder, so an account without a
  // custom name still says which one it is.
  items: () => [
    // While a name is typed, nothing else says whose it is.
    Component.create({ cls: 'settings-account-edited', binder: { html: '{subtext}', hidden: '{!editing}' } }),
    EditableRow.create({
      cls: 'settings-account',
      editText: 'Rename',
      emptyEditText: 'Rename',
      saveText: 'Save',
      editPrefixScreenReaderText: 'Rename, ',
      maxLength: LONGEST,
      trim: true,
      cancelOnMaskTap: true,
      showCancelIfNoOldValue: true,
      errorRef: { field: 'customDescription' },
      binder: {
        value: '{customDescription}',
        editing: '{editing}',
        additionalButtonText: '{resetText}',
        subtext: '{subtext}',
        placeHolder: '{subtext}',
        placeHolderScreenReaderText: '{description}',
        editScreenReaderText: '{editScreenReaderText}',
        additionalButtonScreenReaderText: 'Reset to the default description, {description}',
      },
      vcListeners: {
        change: 'rename',
        additionalButtonTapped: 'reset',
        editTapped: 'reportEditing',
        OKTapped: 'reportSaving',
        CancelTapped: 'reportCancelling',
      },
    }),
  ],
})
