/*
 * Asks a member to let a provider see their accounts, or renews a consent given before. The route
 * reads the consent from the service and then either shows the permissions or hands over to renew,
 * which shows a screen only when some accounts are closed or locked. Every way of agreeing ends in
 * updateAuthorisations with the chosen account indexes.
 */
import { CustomerAuthorisation } from '#api/consent/customer-authorisation'
import { ErrorTokenCode } from '#model/enums/consent'
import { accessDuration } from '#rules/open-banking'
import { ConsentSession } from '#shell/consent-session'
import { AccountAuthClosedOrLocked, AccountAuthPermissions } from './account-permissions'
import { filled, onBehalf, processKey } from './authorisation'
import { ConsentJourney, readConsent } from './consent-journey'

const { getAccountAuthorisations, updateAccountAuthorisations } = CustomerAuthorisation.accountAuthorisation

/** Lets a provider see accounts of the member, for the first time or again. */
export class AccountAuthorisationController extends ConsentJourney {
  static override readonly fullName = 'Quillmarsh.controller.CustomerAuthorisation.AccountAuthorisationController'

  override routes() {
    return { accountauthorisations: this.showAccountAuthPermissions }
  }

  override listeners() {
    // Both screens share one handler, so a first consent and a renewed one are sent in the same
    // way.
    const goOn = this.updateAuthorisations
    this.hears(AccountAuthPermissions, { goOn })
    this.hears(AccountAuthClosedOrLocked, { goOn })
  }

  async showAccountAuthPermissions(): Promise<void> {
    const { consent, details } = readConsent(await getAccountAuthorisations())
    // A renewal leaves here, before any texts for the permissions screen are made up.
    if (details.AuthorisationStatus === 'AwaitingReAuthorisation') return this.renew(consent)
    const provider = onBehalf(details.TppClientName, details.FourthPartyName)
    const { NoOfDaysToExpirePermissions: days, NoOfHoursToExpirePermissions: hours, ExpirationDateTime } = details
    this.show(AccountAuthPermissions, {
      informationText: filled('CACT0025', provider),
      permissions: details.Permissions,
      durationText: accessDuration(days, hours, ExpirationDateTime, provider),
      accountDetails: consent.AccountList,
      isAccountListComplete: Boolean(consent.IsAccountListComplete),
      // One notice for several kinds of accounts, or one for each.
      balances: consent.HasMultipleIncompleteBal ? { HasMultipleIncompleteBal: true } : consent.data,
    })
  }

  /** The member has agreed before: only if something has changed since do they have to look at it. */
  private async renew(consent: ReturnType<typeof readConsent>['consent']): Promise<void> {
    // With no accounts left the session ends in an error token. With three accounts and none
    // closed, all three indexes are sent without a screen. With one closed besides, the member
    // sees both lists first.
    const { AccountList: accountDetails, ClosedOrLockedAccountList: closed } = consent
    // Nothing is left to share.
    if (!accountDetails.length) return ConsentSession.redirectWithErrorTokenAndTidyUp(ErrorTokenCode.AuthUIFail)
    if (!closed.length) {
      const accountIndexes = accountDetails.map(({ AccountIndex }) => AccountIndex)
      // Passed as a function, so the update starts only when whileRedirecting calls it.
      return this.whileRedirecting(() => this.updateAuthorisations(accountIndexes))
    }
    this.show(
      AccountAuthClosedOrLocked,
      { closedAccounts: closed, accountDetails },
      {
        report: {
          [processKey('accounts_invalid_count')]: closed.length,
          [processKey('accounts_valid_count')]: accountDetails.length,
        },
      },
    )
  }

  /**
   * The request is already under way when decided receives its promise; succeed is handed over for
   * decided to use, not called here.
   */
  updateAuthorisations(accountIndexes: number[]): Promise<void> {
    return this.decided(updateAccountAuthorisations(accountIndexes), this.succeed)
  }
}
