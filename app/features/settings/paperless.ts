/*
 * Lays out the paperless screen: a switch for each account, an email address below them, and Save
 * in the title bar. The controller opens it with a null list and fills it later; until then a
 * placeholder stands in for the form. Switches and address are bound to the view models, so the
 * controller reads a member's changes from there when the save event arrives. The known values
 * travel along in the same models without being shown, for the controller to compare with.
 */
import { Html } from '#ccl/component/content/html'
import { EditableRowEmail } from '#ccl/component/input/editable-row'
import { EditableRowToggle } from '#ccl/component/input/toggle'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Group, Page } from '#ccl/component/layout/page'
import { ComplexList } from '#ccl/component/list/complex-list'
import { RowGroup } from '#ccl/component/list/row-group'
import { formMask } from '#ccl/globals'
import { joined } from '#ccl/markup/row'
import { content } from '#framework/cms'
import { accessibleAccountNumber } from '#framework/formatters/identifiers'
import { screen } from '#framework/screen'
import { ViewController } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { entryPatterns } from '#rules/input'
import { Container } from '#screen/container'
import { flag, list, number, text, value } from '#screen/fields'
import { arrival, inTheirPlace } from '../shared/filled-later'
import type { LastKnown } from '../shared/last-known'

/**
 * The name falls back to the account number, and detail is null in that case, so the number
 * doesn't stand there twice.
 */
class PaperlessStatementsListItemViewModel extends model({
  accountIndex: number(),
  accountType: text(''),
  accountDescription: text(''),
  accountNumber: text(''),
  paperStatementIsSuppressed: flag(false),
  known: value<LastKnown<boolean>>(),
})
  // One without a name goes by its number.
  .computed('name', (m) => m.accountDescription || m.accountNumber)
  .computed('detail', (m) => (m.accountDescription ? m.accountNumber : null))
  .computed('spoken', (m) => {
    const account = joined(' ', m.accountDescription, accessibleAccountNumber(m.accountNumber))
    // ON means that the account goes without paper, the same way round as
    // paperStatementIsSuppressed.
    return `${account}. ${m.paperStatementIsSuppressed ? 'ON' : 'OFF'}. Double tap to toggle setting.`
  }) {}

/** An account that can do without paper. */
const PaperlessStatementsListItem = screen({
  name: 'Quillmarsh.view.Customer.PaperlessStatementsListItem',
  base: Container,
  model: PaperlessStatementsListItemViewModel,
  // The label is the computed name and not the description, which may be empty. A tap changes
  // paperStatementIsSuppressed itself, and the spoken text follows from it.
  items: () => [
    EditableRowToggle.create({
      cls: 'ccl-text-bold',
      binder: {
        label: '{name}',
        detail: '{detail}',
        selected: '{paperStatementIsSuppressed}',
        screenReaderText: '{spoken}',
      },
    }),
  ],
})

/** Without any, the society asks whether it is to go. */
const addressOrNone = new RegExp(`^$|${entryPatterns.email.source}`, 'i')

/**
 * emailAddress is what the member edits, knownAddress what it is compared with on saving. The
 * check lets an empty address pass, because removing it is allowed here and is settled by a
 * question after the request; something like "abc" is stopped with a message.
 */
class PaperlessStatementsViewModel extends model({
  paperlessAccountSettings: list<PaperlessStatementsListItemViewModel>(),
  emailAddress: text(),
  knownAddress: value<LastKnown<string | null>>(),
  editingEmail: flag(false),
  ...arrival,
}).checks([{ type: 'format', field: 'emailAddress', matcher: addressOrNone, message: () => content('BAMSG0294') }]) {}

/**
 * Stands between the Save button and the controller, which relies on the list being there and
 * reads it without a check for null.
 */
class PaperlessStatementsViewController extends ViewController<PaperlessStatementsViewModel, { save: [] }> {
  /** Not before there is something to save, nor while an address is half typed. */
  save(): void {
    const { paperlessAccountSettings, editingEmail } = this.viewModel.values
    // An empty list counts as something to save, so a member without accounts can still change the
    // address. If no event is fired, nobody further on will deal with the form mask, so it is
    // hidden here.
    if (paperlessAccountSettings && !editingEmail) this.fire('save')
    else formMask.hide()
  }
}

/** Which accounts get no paper statements, and where the notices go instead. */
export const PaperlessStatements = screen({
  name: 'Quillmarsh.view.Customer.PaperlessStatements',
  base: AutoScrollContainer,
  model: PaperlessStatementsViewModel,
  controller: PaperlessStatementsViewController,
  titlebar: {
    title: 'Paperless Settings',
    leftBtn: 'backorcancel',
    rightBtn: { titleText: 'Save', handler: 'save' },
  },
  // The placeholder and the group take turns: the group stays hidden while the list is null. The
  // address row also binds its editing state, which save() needs to hold back a half typed
  // address, and its errorRef has to name the field that the format check is about.
  items: () => [
    Page.create({
      items: [
        Html.create({ html: content('BACT0384') }),
        ...inTheirPlace([3], 'your settings'),
        Group.create({
          binder: { hidden: '{!paperlessAccountSettings}' },
          items: [
            ComplexList.create({
              cls: 'ccl-sheet',
              useDividers: 'inner',
              itemViewType: PaperlessStatementsListItem,
              binder: { data: '{paperlessAccountSettings}' },
            }),
            Html.create({ html: content('BACT0385') }),
            RowGroup.create({
              rowItems: EditableRowEmail.create({
                placeHolder: 'Add an email address...',
                errorRef: { field: 'emailAddress' },
                binder: { value: '{emailAddress}', editing: '{editingEmail}' },
              }),
            }),
            Html.create({
              cls: 'ccl-text-body-small',
              html: "We'll also email you occasionally about other products and services you might like, based on your marketing preferences in the Internet Bank.",
            }),
          ],
        }),
      ],
    }),
  ],
})
