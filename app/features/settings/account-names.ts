/*
 * Shows the accounts as a list of editable rows under a short explanation. The journey sets the
 * title and fills the list; until then the list is hidden and the parts from filled-later stand in
 * its place. A row's rename passes through the list's listener to this view controller, which
 * fires it again for the journey.
 */
import { Html } from '#ccl/component/content/html'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { ComplexList } from '#ccl/component/list/complex-list'
import { screen } from '#framework/screen'
import { ViewController } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { list, text } from '#screen/fields'
import { arrival, inTheirPlace } from '../shared/filled-later'
import { AccountDescriptionRow, type Renaming } from './account-name'

/**
 * The list is null until the accounts have come, and its binding hides it for that long. The
 * spread fields belong to the parts shown meanwhile.
 */
class AccountDescriptionsViewModel extends model({
  accountDescriptions: list<object>(),
  title: text(),
  ...arrival,
}) {}

class AccountDescriptionsViewController extends ViewController<AccountDescriptionsViewModel, { rename: Renaming }> {
  /**
   * Passes all three parts on unchanged. The second is the row's own model, which the journey
   * writes the outcome into.
   */
  rename(...renaming: Renaming): void {
    this.fire('rename', ...renaming)
  }
}

/** The member's accounts, or one of them, to be given names of their own. */
export const AccountDescriptions = screen({
  name: 'Quillmarsh.view.Customer.AccountDescriptions.AccountDescriptions',
  base: AutoScrollContainer,
  model: AccountDescriptionsViewModel,
  controller: AccountDescriptionsViewController,
  titlebar: { leftBtn: 'closeifchild', sendNavigationData: true, binder: { title: '{title}' } },
  items: () => [
    Page.create({
      items: [
        Html.create({
          html: "Setting a custom account name (e.g. 'Holiday' or 'Car') makes your account more personal. You can always reset an account to its original name later.",
        }),
        ComplexList.create({
          cls: 'ccl-sheet',
          useDividers: 'inner',
          itemViewType: AccountDescriptionRow,
          itemListeners: { rename: 'rename' },
          binder: { data: '{accountDescriptions}', hidden: '{!accountDescriptions}' },
        }),
        ...inTheirPlace([2], 'your settings'),
      ],
    }),
  ],
})
