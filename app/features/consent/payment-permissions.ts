/*
 * Builds the screens on which a member agrees to a payment, with or without a choice of account.
 * What the journey passes in lands in a view model and reaches the page through bindings, partly
 * after being computed into markup. Proceeding leads to `goOn`, which fires an event of the same
 * name; except for the balance transfer it carries the index of the paying account. No request is
 * sent from here: that is up to whoever hears the event.
 */
import { BasicMessage } from '#ccl/component/content/basic-message'
import { Html } from '#ccl/component/content/html'
import { Group } from '#ccl/component/layout/page'
import { WhiteBackgroundPanel } from '#ccl/component/layout/panels'
import { RowGroup } from '#ccl/component/list/row-group'
import { AccountOverviewVrpInfo, OpenBankingPaymentDetails } from '#ccl/markup/consent'
import { content, contentText } from '#framework/cms'
import { screen } from '#framework/screen'
import { forwards } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { showMessage } from '#messages/show'
import type { AccountModel } from '#model/consent/authorisation'
import { ConsentDetails } from '#rows/authorisations'
import { Component } from '#screen/component'
import { flag, list, value } from '#screen/fields'
import type { Markup } from '#screen/markup'
import { AccountChoice, type OfferedAccount } from './account-choice'
import { processKey } from './authorisation'
import { reportDecision } from './consent-journey'
import { lead, ReviewViewController, review } from './review'

/**
 * `accounts` is what is offered and `chosen` what the member has picked from it. The account list
 * on the page is bound to both, which is how the controller comes to read the pick here. Both
 * start empty, so nothing counts as chosen at first.
 */
class PaymentAuthPermissionsViewModel extends model({
  paymentInformationText: value<Markup>(),
  accounts: list<AccountModel>([]),
  chosen: list<OfferedAccount>([]),
  /** Set where the payment may come too late for today. */
  cutOffWarning: value<Markup>(),
}) {}

/**
 * `M` lets a subclass bring a wider view model, as the one for recurring payments does to read
 * `isPreselected`. This class itself needs only `chosen`.
 */
class PaymentAuthPermissionsViewController<
  M extends PaymentAuthPermissionsViewModel = PaymentAuthPermissionsViewModel,
> extends ReviewViewController<M, { goOn: [accountIndex: number] }> {
  goOn(): void {
    // The pick is a list even where one account is asked for, so its first entry is the answer.
    // While the list is empty the member gets a message and no event is fired, which keeps the
    // mandate check from starting without an account.
    const [account] = this.viewModel.values.chosen
    if (!account) return showMessage('CM051')
    reportDecision({ [processKey('account_selected_0.account_type')]: 'currentaccount' })
    // Sends the account's own index, not its place in the list: if the second account offered has
    // `AccountIndex` 4, then 4 goes out.
    this.fire('goOn', account.AccountIndex)
  }
}

function accountRow(account: AccountModel): Markup {
  // Spreading the record first means that this remark wins over a field of the same name in it.
  // Without a low balance it is null.
  const remark = account.ShowLowBalanceWarning ? { text: contentText('CACT0031'), isWarning: true } : null
  return OpenBankingPaymentDetails({ ...account.data, remark })
}

/**
 * A function and not a constant, so that each screen gets a component of its own. The bindings
 * need `accounts` and `chosen` in the view model of the screen that uses it.
 */
const payingAccount = () =>
  AccountChoice.create({
    accountTpl: accountRow,
    chooses: 'one',
    binder: { accounts: '{accounts}', chosen: '{chosen}' },
  })

/** Asks which account a payment is to come from. */
export const PaymentAuthPermissions = screen({
  name: 'Quillmarsh.view.CustomerAuthorisation.Payments.PaymentAuthPermissions',
  model: PaymentAuthPermissionsViewModel,
  controller: PaymentAuthPermissionsViewController,
  ...review(() => [
    BasicMessage.create({
      variant: 'yellow',
      showIcon: false,
      binder: { title: '{cutOffWarning}', hidden: '{!cutOffWarning}' },
    }),
    Html.create({ tag: 'h1', html: content('CACT0019') }),
    lead('{paymentInformationText}', { tag: 'h3', ariaLevel: 2 }),
    payingAccount(),
  ]),
})

/**
 * Keeps the fields for choosing an account and adds the terms of the recurring payments.
 * `overview` stays empty until `summary` is set, so the markup is not built from nothing.
 */
class PaymentAuthVrpPermissionsViewModel extends PaymentAuthPermissionsViewModel.with({
  summary: value<Parameters<typeof AccountOverviewVrpInfo>[0]>(),
  /** The provider has chosen the account. */
  isPreselected: flag(false),
  /** Why the payee should be somebody to trust; null where it is the member. */
  vrpInformationText: value<Markup>(),
}).computed('overview', ({ summary }) => summary && AccountOverviewVrpInfo(summary)) {}

class PaymentAuthVrpPermissionsViewController extends PaymentAuthPermissionsViewController<PaymentAuthVrpPermissionsViewModel> {
  override goOn(): void {
    // With a preselected account the list is hidden and the journey passes no accounts, so the
    // inherited check would stop at its message. Index 0 is fired directly instead.
    if (this.viewModel.values.isPreselected) this.fire('goOn', 0)
    else super.goOn()
  }
}

/** Asks whether a provider may take payments that recur with varying amounts. */
export const PaymentAuthVrpPermissions = screen({
  name: 'Quillmarsh.view.CustomerAuthorisation.Payments.PaymentAuthVrpPermissions',
  model: PaymentAuthVrpPermissionsViewModel,
  controller: PaymentAuthVrpPermissionsViewController,
  trackStatePageName: 'customerauthorisation:payments:paymentauthpermissions',
  ...review(() => [
    lead('{paymentInformationText}'),
    Html.create({ tag: 'p', cls: 'ccl-text-body-small', html: content('CACT0177') }),
    WhiteBackgroundPanel.create({
      roundCorners: true,
      items: [Component.create({ binder: { html: '{overview}' } })],
    }),
    Group.create({
      binder: { hidden: '{isPreselected}' },
      items: [Html.create({ tag: 'h2', html: content('CACT0178') }), payingAccount()],
    }),
    Group.create({
      binder: { hidden: '{!vrpInformationText}' },
      items: [
        Html.create({ tag: 'h2', html: content('CACT0179') }),
        Component.create({ cls: 'ccl-cms', binder: { html: '{vrpInformationText}' } }),
      ],
    }),
  ]),
})

/**
 * Has no field for an account, since the member chooses none for a balance transfer. `details` is
 * built from an empty list too, unlike `overview` above, which waits for its data.
 */
class PaymentAuthCcbtPermissionsViewModel extends model({
  paymentInformationText: value<Markup>(),
  consentDetails: list<Parameters<typeof ConsentDetails>[0]['consentDetails'][number]>([]),
}).computed('details', ({ consentDetails }) => ConsentDetails({ consentDetails })) {}

/** Asks whether to move what the member owes on another card to their credit card here. */
export const PaymentAuthCcbtPermissions = screen({
  name: 'Quillmarsh.view.CustomerAuthorisation.Payments.PaymentAuthCcbtPermissions',
  model: PaymentAuthCcbtPermissionsViewModel,
  controller: forwards(['goOn'], { base: ReviewViewController }),
  trackStatePageName: 'customerauthorisation:payments:paymentauthpermissions',
  ...review(() => [
    lead('{paymentInformationText}'),
    WhiteBackgroundPanel.create({ roundCorners: true, items: [Component.create({ binder: { html: '{details}' } })] }),
    Component.create({ cls: 'ccl-cms ccl-text-body-small', html: content('CACT0219') }),
  ]),
})

/**
 * One flag sets the look of the whole warning. If the payment is late and the balance is low as
 * well, the message is yellow and speaks of the delay, and the row still carries the remark on the
 * balance. If only the balance is low, the message is red and the row leaves the remark out.
 */
class PaymentAuthWarningViewModel extends model({
  paymentInformationText: value<Markup>(),
  account: value<AccountModel>(),
  title: value<Markup>(),
  text: value<Markup>(),
  /** The payment will be made all the same. */
  isMereDelay: flag(false),
})
  .computed('variant', ({ isMereDelay }) => (isMereDelay ? 'yellow' : 'red'))
  // What the warning says needn't stand in the account's row as well.
  .computed('row', ({ account: data, isMereDelay }) => ({
    data,
    tpl: isMereDelay ? accountRow : OpenBankingPaymentDetails,
  })) {}

/**
 * There is no pick to check here, because the account was settled before the screen opened.
 */
class PaymentAuthWarningViewController extends ReviewViewController<
  PaymentAuthWarningViewModel,
  { goOn: [accountIndex: number] }
> {
  goOn(): void {
    // `??` steps in only for null or undefined: an account with index 0 is passed on as it is, and
    // a view model without an account gives 0 too.
    this.fire('goOn', this.viewModel.values.account?.AccountIndex ?? 0)
    reportDecision()
  }
}

/** The provider has chosen the account, but there is something to know about it. */
export const PaymentAuthWarning = screen({
  name: 'Quillmarsh.view.CustomerAuthorisation.Payments.PaymentAuthWarning',
  model: PaymentAuthWarningViewModel,
  controller: PaymentAuthWarningViewController,
  trackStatePageName: 'customerauthorisation:payments:supplementary payments details',
  ...review(() => [
    lead('{paymentInformationText}'),
    RowGroup.create({ binder: { rowItems: '{row}' } }),
    BasicMessage.create({ binder: { variant: '{variant}', title: '{title}', message: '{text}' } }),
  ]),
})
