/*
 * Builds the screens on which a member chooses the source of a payment, the kind of destination,
 * and then a payee or one of their own accounts, along with two notices without buttons. Each
 * screen draws its rows from its view model, and a tap ends in a controller that fires an event
 * with the choice. Where to go next is left to whoever listens. On both lists of accounts, one
 * marked as not serviceable gets a message in place of the event. The kinds of destination take
 * their wording and icons from the destinations table.
 */
import { LinkButton, SecondaryButton } from '#ccl/component/button/basic-button'
import { BasicMessage } from '#ccl/component/content/basic-message'
import { EmptyState } from '#ccl/component/content/empty-state'
import { Html } from '#ccl/component/content/html'
import { noticeScreen } from '#ccl/component/content/notice-screen'
import { SearchField } from '#ccl/component/input/search-field'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Group, Page } from '#ccl/component/layout/page'
import { RowGroup } from '#ccl/component/list/row-group'
import { SimpleList } from '#ccl/component/list/simple-list'
import { TemplateButton } from '#ccl/component/list/template-button'
import { getIconWithClass } from '#ccl/icons'
import { createTag } from '#ccl/images'
import { AccountDetailRow, type AccountRow, SelectAccountRow } from '#ccl/markup/accounts'
import { PaymentAccountSummaryWithEdit, SelectPayeeRow } from '#ccl/markup/payments'
import { beginningWith } from '#ccl/spoken'
import { content, contentText } from '#framework/cms'
import { Mask } from '#framework/external'
import { screen, TabIndex } from '#framework/screen'
import { forwards, ViewController } from '#framework/view-controller'
import { model, type ViewModel } from '#framework/view-model'
import { showMessage } from '#messages/show'
import type { AccountModel } from '#model/accounts/account'
import { PayeeType } from '#model/enums/payments'
import type { SinglePayeeModel } from '#model/payments/payee'
import { rows } from '#rows/row-group'
import { flag, list, number, text, value } from '#screen/fields'
import { destinations } from './destinations'

/**
 * Shared by the summary row and the heading of SelectFrom, so a change of wording shows in both.
 * The heading takes only the two label texts, while the row takes all three.
 */
const EDIT_FROM = {
  label: 'From',
  labelScreenReaderText: "From. Change the account you're making your payment or transfer from",
  extraScreenReaderText: 'Edit. Select to make the payment from another account',
}

/** The source, on a row that leads back to its choice. */
export const fromSummary = (account: AccountRow) => PaymentAccountSummaryWithEdit({ ...EDIT_FROM, account })

/**
 * Nothing here hides an account that is not serviceable: it can be tapped, but brings up M464 and
 * fires nothing. For the others only the AccountIndex is passed on, so a listener that needs more
 * has to look the account up by it.
 */
class SelectFromViewController extends ViewController<ViewModel, { choose: [accountIndex: number] }> {
  choose(row: TemplateButton): void {
    const account = row.getData() as AccountModel
    if (account.AccountNotServiceable) showMessage('M464')
    else this.fire('choose', account.AccountIndex)
  }
}

/**
 * The rows are bound straight to the account models, which is why the controller can read the data
 * of a tapped row as an AccountModel.
 */
export const SelectFrom = screen({
  name: 'Quillmarsh.view.Payments.PayOrMoveMoney.SelectFrom',
  base: AutoScrollContainer,
  model: model({ accounts: list<AccountModel>() }),
  controller: SelectFromViewController,
  titlebar: { title: 'Pay Or Move Money', leftBtn: 'backorcancel' },
  // The handler is named by a string, so renaming the choose method of the controller means
  // changing it here as well.
  items: () => [
    Page.create({
      items: [
        RowGroup.create({
          titleText: EDIT_FROM.label,
          titleScreenReaderText: EDIT_FROM.labelScreenReaderText,
          itemTpl: AccountDetailRow,
          btnHandler: 'choose',
          binder: { rowItems: '{accounts}' },
        }),
      ],
    }),
  ],
})

/** Of the screens that grow with what the member enters. */
export const formTitlebar = {
  title: 'Pay Or Move Money',
  titleScreenReaderText: 'Pay Or Move Money. More fields will be revealed in this form as you input your selections.',
  leftBtn: 'backorcancel',
} as const

/**
 * Turns a kind into its row. It receives the bare kind, because the rows of SelectTo carry nothing
 * else as their data.
 */
const kindRow = (kind: PayeeType) => {
  const { title, spoken, info, icon } = destinations[kind]
  const picture = {
    icon: getIconWithClass(icon, 'ccl-icon-blue-2'),
    title,
    screenReaderValue: beginningWith(title, spoken),
  }
  // The info line alone decides the template. PayM is the one entry that has it, so it gets the
  // extra line and the paym image, and the other four get the plain row. Another kind given an
  // info line would get the paym image too.
  return info
    ? rows.IconWithTextAndImageAndArrow({ ...picture, info, rcaImage: createTag('paym', { width: '32px' }) })
    : rows.IconWithTextAndArrow(picture)
}

/**
 * The cast holds only as long as the view model puts the kind itself into the data of each row.
 */
class SelectToViewController extends ViewController<ViewModel, { choose: [kind: PayeeType] }> {
  choose(row: TemplateButton): void {
    this.fire('choose', row.getData() as PayeeType)
  }
}

/**
 * The computed rows wrap each kind for the row group: kinds [a, b] become [{ data: a }, { data: b
 * }], in the same order. While there are no kinds yet, rows is undefined rather than an error. The
 * flags start so that the card reader message is hidden and the limits group is too, until the
 * view model is told otherwise.
 */
export const SelectTo = screen({
  name: 'Quillmarsh.view.Payments.PayOrMoveMoney.SelectTo',
  base: AutoScrollContainer,
  model: model({
    from: value<AccountModel>(),
    kinds: list<PayeeType>(),
    hasCardReader: flag(true),
    hasLimits: flag(false),
  }).computed('rows', ({ kinds }) => kinds?.map((data) => ({ data }))),
  controller: forwards(['changeSource', 'explainLimits'], { base: SelectToViewController }),
  titlebar: formTitlebar,
  // The link of BACT0515 and the group about daily limits take turns: hasLimits hides the one and
  // shows the other, so they are never on view together. The message of BACT0519 depends on
  // hasCardReader alone.
  items: () => [
    Page.create({
      items: [
        RowGroup.create({
          rowItems: [
            TemplateButton.create({
              cls: 'item ccl-item',
              tpl: fromSummary,
              handler: 'changeSource',
              binder: { data: '{from}' },
            }),
          ],
        }),
        RowGroup.create({
          titleText: 'To',
          titleScreenReaderText: 'Select where you will be making a payment or transfer to',
          itemTpl: kindRow,
          btnHandler: 'choose',
          binder: { rowItems: '{rows}' },
        }),
        BasicMessage.create({ message: content('BACT0519'), binder: { hidden: '{hasCardReader}' } }),
        Html.create({
          cls: 'ccl-lone-link',
          html: content('BACT0515'),
          screenReaderText: `${contentText('BACT0515')}. This will take you out of the Quillmarsh app`,
          binder: { hidden: '{hasLimits}' },
        }),
        Group.create({
          binder: { hidden: '{!hasLimits}' },
          items: [
            Html.create({
              tag: 'p',
              cls: 'ccl-text-body-small',
              html: 'To help keep your money safe, we limit how much you can pay each day.',
            }),
            LinkButton.create({ titleText: 'Learn about daily payment limits', handler: 'explainLimits' }),
          ],
        }),
      ],
    }),
  ],
})

/**
 * Serves payees and own accounts alike. The view model class is declared further down, which works
 * because it is used here only as a type. The screen uses it as a value, so the class has to stay
 * above that.
 */
class SelectPayeeOrAccountViewController extends ViewController<
  InstanceType<typeof SelectPayeeOrAccountViewModel>,
  { chooseAccount: [account: AccountModel]; choosePayee: [payeeId: string] }
> {
  /**
   * The name must match the reference of the search field below. The cast would hide a mismatch
   * from the compiler.
   */
  override onViewShown(): void {
    ;(this.lookupReference('search') as SearchField).setLogWebAnalyticsSearchField(true)
  }

  /**
   * Tells the two sorts of row apart by the AccountIndex field, not by the kind on the view model.
   * A payee model that gained a field of that name would be taken for an account. An account is
   * passed on whole, a payee only by its Id.
   */
  choose(_list: unknown, _row: unknown, tapped: AccountModel | SinglePayeeModel): void {
    // The refusal comes before the mask, so an account that can't be used leaves no mask over the
    // list.
    if ('AccountIndex' in tapped) {
      if (tapped.AccountNotServiceable) return showMessage('M464')
      Mask.showMask()
      this.fire('chooseAccount', tapped)
    } else {
      // The mask is up before a listener starts its work. This controller doesn't take it down.
      Mask.showMask()
      this.fire('choosePayee', tapped.Id)
    }
  }

  /**
   * Called by the list with the rows that pass the filter. The count decides between the heading
   * with the number found and the empty state.
   */
  countFound(found: readonly unknown[]): void {
    this.viewModel.set('filteredRecordCount', found.length)
  }
}

/**
 * The kind steers title, row template and search: anything but ExistingPayee is treated as a list
 * of accounts. isFound and isNotFound both need a filter text. With "smi" typed, 3 rows left make
 * isFound true and 0 rows make isNotFound true, while with no text both are false, even for an
 * empty list. Adding a payee takes both the payee list and a card reader, and as hasCardReader
 * starts false, the button stays hidden until it is set.
 */
class SelectPayeeOrAccountViewModel extends model({
  /** Existing payees or own accounts. */
  kind: number(PayeeType.ExistingPayee),
  payees: list<AccountModel | SinglePayeeModel>(),
  filterString: text(),
  filteredRecordCount: number(0),
  hasCardReader: flag(false),
})
  .computed('listsPayees', (m) => m.kind === PayeeType.ExistingPayee)
  .computed('canAddPayee', (m) => m.listsPayees && m.hasCardReader)
  .computed('payeeTemplate', (m) => (m.listsPayees ? SelectPayeeRow : SelectAccountRow))
  .computed('isFound', (m) => Boolean(m.filterString && m.filteredRecordCount))
  .computed('isNotFound', (m) => Boolean(m.filterString && !m.filteredRecordCount))
  .computed('title', (m) => (m.listsPayees ? 'Select A Payee' : 'Select An Account')) {}

/**
 * One screen for both lists, so the title is bound to the view model instead of being fixed.
 */
export const SelectPayeeOrAccount = screen({
  name: 'Quillmarsh.view.Payments.PayOrMoveMoney.SelectPayeeOrAccount',
  base: AutoScrollContainer,
  model: SelectPayeeOrAccountViewModel,
  controller: forwards(['addPayee'], { base: SelectPayeeOrAccountViewController }),
  tabNavigation: { index: TabIndex.Payments, hideIfChild: true },
  titlebar: { leftBtn: 'back', binder: { title: '{title}' } },
  // The note about transfers is for accounts only, and the search field and the button for payees
  // only, which is why the search texts speak of payees throughout. The filter fields span both
  // models. When a search finds nothing, the list is hidden and the empty state stands in its
  // place.
  items: () => [
    Page.create({
      items: [
        BasicMessage.create({
          variant: 'yellow',
          showIcon: false,
          message:
            "If you're making a transfer to cover a payment due today, your transfer should be completed by 2.30pm.",
          binder: { hidden: '{listsPayees}' },
        }),
        SearchField.create({
          reference: 'search',
          placeHolder: 'Search payees',
          screenReaderText: 'Search payees',
          binder: { value: '{filterString}', hidden: '{!listsPayees}' },
        }),
        Html.create({
          tag: 'h2',
          cls: 'ccl-group-name',
          binder: { html: '{filteredRecordCount} payees found', hidden: '{!isFound}' },
        }),
        SimpleList.create({
          cls: 'ccl-sheet',
          filterFields: ['AccountNumber', 'ReferenceNumber', 'Description', 'SortCode', 'Name'],
          useDividers: 'inner',
          binder: {
            itemTpl: '{payeeTemplate}',
            filterText: '{filterString}',
            data: '{payees}',
            hidden: '{isNotFound}',
          },
          vcListeners: { itemtap: 'choose', recordsPassedFilter: 'countFound' },
        }),
        EmptyState.create({
          role: 'text',
          binder: { title: "No payees matching '{filterString}' were found", hidden: '{!isNotFound}' },
        }),
        SecondaryButton.create({
          titleText: 'Add a new payee',
          handler: 'addPayee',
          binder: { hidden: '{!canAddPayee}' },
        }),
      ],
    }),
  ],
})

/**
 * Says that loading failed, not that there are no payees. Without buttons of its own, it leaves
 * the way back to the title bar.
 */
export const NoPayeesError = noticeScreen({
  name: 'Quillmarsh.view.Payments.PayOrMoveMoney.NoPayeesError',
  titlebar: { title: 'Pay Or Move Money', leftBtn: 'back' },
  icon: 'large_icon_info',
  iconColour: 'orange-1',
  heading: "We couldn't load your payees",
  text: "Due to a technical problem we couldn't load your payees for this account. Please try again later.",
  buttons: [],
})

/**
 * Heading and text are given as message names here, where the notice above carries its wording
 * itself.
 */
export const NoEligibleAccounts = noticeScreen({
  name: 'Quillmarsh.view.Payments.PayOrMoveMoney.NoEligibleAccounts',
  titlebar: { title: 'Pay Or Move Money', leftBtn: 'closeifchild' },
  tabNavigation: { index: TabIndex.Payments, hideIfChild: true },
  icon: 'large_icon_info',
  iconColour: 'orange-1',
  heading: 'BAMSG0420',
  text: 'BAMSG0421',
  buttons: [],
})
