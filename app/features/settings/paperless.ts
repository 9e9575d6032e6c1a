import { Html } from '#ccl/component/content/html'
import { EditableRow } from '#ccl/component/input/editable-row'
import { EditableRowToggle } from '#ccl/component/input/toggle'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Group, Page } from '#ccl/component/layout/page'
import { ComplexList } from '#ccl/component/list/complex-list'
import { RowGroup } from '#ccl/component/list/row-group'
import { formMask } from '#ccl/globals'
import { content } from '#framework/cms'
import { accessibleAccountNumber } from '#framework/formatters/identifiers'
import { screen } from '#framework/screen'
import { ViewController } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { entryChecks } from '#rules/input'
import { Container } from '#screen/container'
import { flag, list, number, text } from '#screen/fields'
import { arrival, inTheirPlace } from '../shared/filled-later'
import { sending } from './saved'

class PaperlessStatementsListItemViewModel extends model({
  accountIndex: number(),
  accountType: text(''),
  accountDescription: text(''),
  uIDisplayableAccountNumber: text(''),
  /** As the service has it. */
  originalPaperStatementIsSuppressed: flag(false),
  paperStatementIsSuppressed: flag(false),
  /** A change of it was sent, whatever it is now. */
  updated: flag(false),
}).computed('listItemToggleScreenReaderText', (m) => {
  const account = `${m.accountDescription} ${accessibleAccountNumber(m.uIDisplayableAccountNumber)}`
  return `${account}. ${m.paperStatementIsSuppressed ? 'ON' : 'OFF'}. Double tap to toggle setting.`
}) {}

/** An account that can do without paper. */
const PaperlessStatementsListItem = screen({
  name: 'Quillmarsh.view.Customer.PaperlessStatementsListItem',
  base: Container,
  model: PaperlessStatementsListItemViewModel,
  items: () => [
    EditableRowToggle.create({
      cls: 'ccl-text-bold',
      binder: {
        label: '{accountDescription}',
        detail: '{uIDisplayableAccountNumber}',
        selected: '{paperStatementIsSuppressed}',
        screenReaderText: '{listItemToggleScreenReaderText}',
      },
    }),
  ],
})

class PaperlessStatementsViewModel extends model({
  paperlessAccountSettings: list<PaperlessStatementsListItemViewModel>(),
  emailAddress: text(),
  /** As the service has it. */
  savedEmailAddress: text(),
  editingEmail: flag(false),
  ...arrival,
  ...sending,
}).checks(entryChecks('emailAddress', { SpecialFormat: 'Email' })) {}

class PaperlessStatementsViewController extends ViewController<PaperlessStatementsViewModel, { saveChanges: [] }> {
  /** Not before there is something to save, nor while an address is half typed. */
  onSavePaperlessSettings(): void {
    const { paperlessAccountSettings, editingEmail } = this.viewModel.values
    if (paperlessAccountSettings && !editingEmail) this.fire('saveChanges')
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
    rightBtn: { titleText: 'Save', handler: 'onSavePaperlessSettings' },
  },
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
              rowItems: EditableRow.create({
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
