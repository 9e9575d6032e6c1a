/*
 * Runs the list of companies with access, the detail screen for one of them, and the stopping of
 * an authorisation. The list is filled from the service by `authorisationsIn`, and the row that is
 * picked is kept in `opened`, on which the detail screen and the texts for stopping depend.
 * Stopping goes from the screen's event to a question, then to the call, and then to an overlay
 * that leads back to a refreshed list. Leaving the journey clears `opened`.
 */
import { Reports } from '#analytics/reports'
import { Customer } from '#api/customer/customer'
import { globalActionableSuccessOverlay } from '#ccl/globals'
import { contentText } from '#framework/cms'
import { nameAndNumber } from '#framework/formatters/identifiers'
import { Navigation } from '#framework/navigation'
import { CallCancelled } from '#framework/requests/failure'
import { getMessage } from '#messages/catalogue'
import { fill } from '#messages/entry'
import { showMessage } from '#messages/show'
import {
  type Authorisation,
  RevokeSingleAuthorisationRequestModel,
  type SearchAccountAuthorisationsModel,
} from '#model/customer/authorisations'
import { textOf } from '#screen/markup'
import { Journey } from '#shell/journey'
import { fillWith } from '../shared/filled-later'
import { onBehalfOf, type ProviderRow, paidThrough, providerRows } from './authorisation-rows'
import { AccountAuthorisationsDetail, AccountAuthorisationsList, accountNumberOf } from './authorisations'

const PAGE = 'customer:accountauthorisations'
/**
 * Added to the report of the list when some service failed, together with the text of the warning
 * that the member sees.
 */
const ERROR = {
  'tpx.qmx_error_0.qmx_error_category': 'system',
  'tpx.qmx_error_0.qmx_error_code': 'M501',
  'tpx.qmx_error_0.qmx_error_description': 'unknown',
}

/** Shows members whom they have given access to their accounts, and takes it away again. */
export class ManageAuthorisationsController extends Journey {
  static override readonly fullName = 'Quillmarsh.controller.Customer.ManageAuthorisationsController'
  override readonly showViewsInSubContainer = true

  /**
   * Set by `open` and cleared on leaving. It is null when the detail route is reached without a
   * row having been picked.
   */
  private opened: ProviderRow | null = null

  override routes() {
    return { manageauthorisationslist: this.showAccountAuthorisations }
  }

  override steps() {
    return { authorisationsdetail: this.showAccountAuthorisationsDetail }
  }

  override listeners(): void {
    this.hears(AccountAuthorisationsList, { open: this.open })
    this.hears(AccountAuthorisationsDetail, { stop: this.stop })
  }

  override onLeave(...way: Parameters<Journey['onLeave']>): void {
    super.onLeave(...way)
    this.opened = null
  }

  private async showAccountAuthorisations(): Promise<void> {
    // Shown before the data is there, and without a report, because the page name depends on what
    // the answer holds. The report follows at the end of this method.
    const view = this.showUnreported(AccountAuthorisationsList)
    try {
      await fillWith(view, Customer.manageAuthorisations.searchAccountAuthorisations(), authorisationsIn)
    } catch (error) {
      // A cancelled call is passed on without a message; any other error shows M407 and ends here,
      // so no page state is reported for it.
      if (error instanceof CallCancelled) throw error
      return showMessage('M407')
    }
    const {
      activeThirdPartyProviders: active,
      inactiveThirdPartyProviders: inactive,
      anyServiceFailed,
    } = view.viewModel.values
    // Both lists filled gives "activeinactive", one gives its own word, and neither gives "none".
    // A failed service adds ":error" after that.
    const shown = `${active ? 'active' : ''}${inactive ? 'inactive' : ''}` || 'none'
    // The name has to be set before `trackState` below is given the view.
    view.setTrackStatePageName(`${PAGE}:accountauthorisationslist:${shown}${anyServiceFailed ? ':error' : ''}`)
    const text = contentText('BAMSG0779')
    Reports.trackState(view, anyServiceFailed ? { ...ERROR, 'tpx.qmx_error_0.qmx_error_text': text } : null)
  }

  private open(provider: ProviderRow): void {
    // Must come before the redirect: the detail step sends the member back to the start when
    // nothing is opened.
    this.opened = provider
    Navigation.redirectTo('authorisationsdetail')
  }

  private showAccountAuthorisationsDetail(): void {
    const { opened } = this
    // Covers arriving here directly, or after the journey was left and the row forgotten.
    if (!opened) return Navigation.redirectTo(this.startRoute)
    const { authorisations, isActive, tppFppText } = opened
    // A set keeps the order of first appearance. Authorisations for accounts A, B, A give the
    // accounts A, B, and the entries below become A, A, B, with the first A and the B marked as
    // first of their account.
    const accounts = [...new Set(authorisations.map(accountNumberOf))]
    this.show(
      AccountAuthorisationsDetail,
      {
        tppFppText,
        isAuthorisationActive: isActive,
        hasNote: authorisations.some(
          (one) => one.AuthorisationType === 'AccountAuthorisation' && one.AuthorisationStatus === 'Authorised',
        ),
        authorisationsDetail: accounts.flatMap((account) =>
          authorisations
            .filter((one) => accountNumberOf(one) === account)
            .map((authorisation, place) => ({ authorisation, provider: opened, isFirstOfAccount: place === 0 })),
        ),
      },
      { pageName: `${PAGE}:accountauthorisationsdetail:${isActive ? 'active' : 'inactive'}` },
    )
  }

  // Stopping one

  private stop(authorisation: Authorisation): void {
    // The assertion holds because the detail screen, where `stop` comes from, is shown only with
    // an opened row.
    const { TppName, FourthPartyName } = this.opened!
    const { AuthorisationType: type } = authorisation
    const onBehalf = onBehalfOf(FourthPartyName)
    // Each type has its own question. The one for account access also names the accounts that will
    // be affected, which may be more than the one that was pressed.
    const question =
      type === 'FundsConfirmationAuthorisation'
        ? getMessage('M463', TppName, onBehalf)
        : type === 'DomesticVrpConsentsAuthorisation'
          ? getMessage('M539', TppName, FourthPartyName)
          : getMessage('M552', TppName, onBehalf, this.accountsOf(authorisation))
    // Nothing is sent until the member presses the primary button; dismissing the question leaves
    // the authorisation as it is.
    showMessage(question, { primaryAfterCallback: () => this.revoke(authorisation) })
  }

  /** One consent may have been given for several accounts: they all end with it. */
  private accountsOf({ AccountRequestId: id }: Authorisation): string {
    // Searches the active rows of the whole list, not just the opened one, and matches by the
    // request's id. Other types with the same id are left out.
    const { activeThirdPartyProviders } = this.getView(AccountAuthorisationsList).viewModel.values
    return (activeThirdPartyProviders ?? [])
      .flatMap(({ authorisations }) => authorisations)
      .filter((one) => one.AccountRequestId === id && one.AuthorisationType === 'AccountAuthorisation')
      .map((one) => nameAndNumber(one.AccountDescription, accountNumberOf(one)))
      .join(', ')
  }

  private async revoke(authorisation: Authorisation): Promise<void> {
    const { AccountRequestId, AccountType, TsysAccountID, ValidatedAccountNumber } = authorisation
    // A credit card is identified to the service by `TsysAccountID`, sent in the field for the
    // account number, and not by the masked number that the screen shows.
    const one = new RevokeSingleAuthorisationRequestModel({
      AccountRequestId,
      AccountType,
      ValidatedAccountNumber: (AccountType === 'CreditCard' ? TsysAccountID : ValidatedAccountNumber) ?? '',
    })
    // Worked out before waiting for the answer: it needs `opened`, which becomes null if the
    // member leaves in the meantime.
    const { page, text, subText, spoken } = this.confirmationOf(authorisation)
    const call = Customer.manageAuthorisations.revokeAccountAuthorisations({ RevokeAuthorisationsRequest: [one] })
    // A refusal ends here with M412, so neither the overlay nor the success report follows.
    if ('refused' in (await this.sends(call, () => {}))) return showMessage('M412')
    // The second argument is the way on from the overlay: back to the list with
    // `refreshController` set, so the stopped authorisation isn't left standing there as active.
    globalActionableSuccessOverlay().showOverlay(
      {
        text: contentText(text),
        subText: textOf(subText),
        buttonText: contentText('BACT1190'),
        confirmationScreenReaderText: spoken,
      },
      () =>
        Navigation.redirectTo('manageauthorisationslist', {
          clearHistory: 'controller',
          refreshController: true,
          slide: 'none',
        }),
    )
    Reports.trackState(`customer:${page}:revokesuccess`)
  }

  /**
   * Gathers the page name for the report and the texts for the overlay in one place, by the same
   * three types as the question in `stop`. Types other than the two tested are treated as account
   * access.
   */
  private confirmationOf({ AuthorisationType: type }: Authorisation) {
    const { TppName, FourthPartyName } = this.opened!
    const name = TppName + onBehalfOf(FourthPartyName)
    const spoken = 'Stop Access confirmation'
    if (type === 'FundsConfirmationAuthorisation') {
      return { page: 'fundsconfirmation', text: 'BAMSG0743', subText: fill('BAMSG0745', { 0: name }), spoken }
    }
    if (type === 'DomesticVrpConsentsAuthorisation') {
      // Payments name the fourth party first and the provider in brackets, as in their row of the
      // list; the other types use "on behalf of".
      const subText = fill('BAMSG0783', { 0: paidThrough(TppName, FourthPartyName), 1: TppName })
      return { page: 'vrpsweeping', text: 'BAMSG0784', subText, spoken }
    }
    const subText = fill('BAMSG0803', { 0: name, 1: TppName })
    return { page: 'accountauthorisations', text: 'BAMSG0743', subText, spoken: 'Stop Sharing Confirmation' }
  }
}

/**
 * Turns the service's categories into the fields of the list's view model, and is handed to
 * `fillWith` for that purpose.
 */
function authorisationsIn(categories: readonly SearchAccountAuthorisationsModel[]) {
  const rowsOf = (name: string) => {
    // A category that is missing, or has no details, ends up as null like one without rows, since
    // the screen hides a section by null.
    const found = categories.find(({ CategoryName }) => CategoryName === name)
    const rows = providerRows(found?.AccountAuthorisationDetails ?? [])
    return rows.length ? rows : null
  }
  const activeThirdPartyProviders = rowsOf('Active')
  // What is missing in either makes the whole incomplete.
  const anyServiceFailed = categories.some((category) => category.AnyServiceFailed)
  // Having no active rows isn't enough to say that nobody has access: if any category reports a
  // failed service, rows may be missing, so `nobodyHasAccess` stays false and the warning shows
  // instead.
  return {
    activeThirdPartyProviders,
    inactiveThirdPartyProviders: rowsOf('InActive'),
    anyServiceFailed,
    nobodyHasAccess: !activeThirdPartyProviders && !anyServiceFailed,
  }
}
