import { Reports } from '#analytics/reports'
import { Customer } from '#api/customer/customer'
import { globalActionableSuccessOverlay } from '#ccl/globals'
import { contentText } from '#framework/cms'
import { Navigation } from '#framework/navigation'
import { beginVisit } from '#framework/visit'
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
import { onBehalfOf, type ProviderRow, paidThrough, providerRows } from './authorisation-rows'
import { AccountAuthorisationsDetail, AccountAuthorisationsList, accountNumberOf } from './authorisations'

const PAGE = 'customer:accountauthorisations'
const ERROR = {
  'tpx.qmx_error_0.qmx_error_category': 'system',
  'tpx.qmx_error_0.qmx_error_code': 'M501',
  'tpx.qmx_error_0.qmx_error_description': 'unknown',
}

/** Shows members whom they have given access to their accounts, and takes it away again. */
export class ManageAuthorisationsController extends Journey {
  static override readonly fullName = 'Quillmarsh.controller.Customer.ManageAuthorisationsController'
  override readonly showViewsInSubContainer = true

  private activeAuthorisations: ProviderRow[] = []
  private opened: ProviderRow | null = null

  override routes() {
    return { manageauthorisationslist: this.showAccountAuthorisations }
  }

  override steps() {
    return { authorisationsdetail: this.showAccountAuthorisationsDetail }
  }

  override listeners(): void {
    this.hears(AccountAuthorisationsList, {
      onTapAuthorisationList: (provider) => {
        this.opened = provider
        Navigation.redirectTo('authorisationsdetail')
      },
    })
    this.hears(AccountAuthorisationsDetail, { stopAuthorisationBtnTap: this.onStopAuthorisation })
  }

  override onLeave(...way: Parameters<Journey['onLeave']>): void {
    super.onLeave(...way)
    this.activeAuthorisations = []
    this.opened = null
  }

  private async showAccountAuthorisations(): Promise<void> {
    const view = this.present(AccountAuthorisationsList)
    let categories: SearchAccountAuthorisationsModel[]
    try {
      categories = await beginVisit(view)(Customer.manageAuthorisations.searchAccountAuthorisations())
    } catch {
      return showMessage('M407')
    }
    const rowsOf = (name: string) => {
      const found = categories.find(({ CategoryName }) => CategoryName === name)
      return found ? providerRows(found.AccountAuthorisationDetails) : null
    }
    const [active, inactive] = [rowsOf('Active'), rowsOf('InActive')]
    // What is missing in either makes the whole incomplete.
    const anyServiceFailed = categories.some((category) => category.AnyServiceFailed)
    this.activeAuthorisations = active ?? []
    view.viewModel.applyData({
      activeThirdPartyProviders: active?.length ? active : null,
      inactiveThirdPartyProviders: inactive?.length ? inactive : null,
      anyServiceFailed,
      nobodyHasAccess: !active?.length && !anyServiceFailed,
    })
    const shown = `${active?.length ? 'active' : ''}${inactive?.length ? 'inactive' : ''}` || 'none'
    view.setTrackStatePageName(`${PAGE}:accountauthorisationslist:${shown}${anyServiceFailed ? ':error' : ''}`)
    const text = textOf(contentText('BAMSG0779'))
    Reports.trackState(view, anyServiceFailed ? { ...ERROR, 'tpx.qmx_error_0.qmx_error_text': text } : null)
  }

  private showAccountAuthorisationsDetail(): void {
    const { opened } = this
    if (!opened) return Navigation.redirectTo(this.startRoute)
    const { authorisations, isActive, TppFppText } = opened
    const accounts = [...new Set(authorisations.map(accountNumberOf))]
    this.show(
      AccountAuthorisationsDetail,
      {
        TppFppText,
        isAuthorisationActive: isActive,
        showToolTipContent: authorisations.some(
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

  private onStopAuthorisation(authorisation: Authorisation): void {
    const { TppName, FourthPartyName } = this.opened!
    const { AuthorisationType: type } = authorisation
    const onBehalf = onBehalfOf(FourthPartyName)
    const question =
      type === 'FundsConfirmationAuthorisation'
        ? getMessage('M463', TppName, onBehalf)
        : type === 'DomesticVrpConsentsAuthorisation'
          ? getMessage('M539', TppName, FourthPartyName)
          : getMessage('M552', TppName, onBehalf, this.accountsOf(authorisation))
    showMessage(question, { primaryAfterCallback: () => this.revoke(authorisation) })
  }

  /** One consent may have been given for several accounts: they all end with it. */
  private accountsOf({ AccountRequestId: id }: Authorisation): string {
    return this.activeAuthorisations
      .flatMap(({ authorisations }) => authorisations)
      .filter((one) => one.AccountRequestId === id && one.AuthorisationType === 'AccountAuthorisation')
      .map((one) => `${one.AccountDescription} (${accountNumberOf(one)})`)
      .join(', ')
  }

  private async revoke(authorisation: Authorisation): Promise<void> {
    const { AccountRequestId, AccountType, TsysAccountID, ValidatedAccountNumber } = authorisation
    const one = new RevokeSingleAuthorisationRequestModel({
      AccountRequestId,
      AccountType,
      ValidatedAccountNumber: (AccountType === 'CreditCard' ? TsysAccountID : ValidatedAccountNumber) ?? '',
    })
    try {
      await Customer.manageAuthorisations.revokeAccountAuthorisations({ RevokeAuthorisationsRequest: [one] })
    } catch {
      return showMessage('M412')
    }
    if (!this.isUnderWay) return
    const { page, text, subText, spoken } = this.confirmationOf(authorisation)
    globalActionableSuccessOverlay().showOverlay(
      {
        text: textOf(contentText(text)),
        subText: textOf(subText),
        buttonText: contentText('BACT1190'),
        confirmationScreenReaderText: spoken,
      },
      () => Navigation.redirectTo('manageauthorisationslist', true, { clearHistory: 'controller' }),
    )
    Reports.trackState(`customer:${page}:revokesuccess`)
  }

  private confirmationOf({ AuthorisationType: type }: Authorisation) {
    const { TppName, FourthPartyName } = this.opened!
    const name = TppName + onBehalfOf(FourthPartyName)
    const spoken = 'Stop Access confirmation'
    if (type === 'FundsConfirmationAuthorisation') {
      return { page: 'fundsconfirmation', text: 'BAMSG0743', subText: fill('BAMSG0745', { 0: name }), spoken }
    }
    if (type === 'DomesticVrpConsentsAuthorisation') {
      const subText = fill('BAMSG0783', { 0: paidThrough(TppName, FourthPartyName), 1: TppName })
      return { page: 'vrpsweeping', text: 'BAMSG0784', subText, spoken }
    }
    const subText = fill('BAMSG0803', { 0: name, 1: TppName })
    return { page: 'accountauthorisations', text: 'BAMSG0743', subText, spoken: 'Stop Sharing Confirmation' }
  }
}
