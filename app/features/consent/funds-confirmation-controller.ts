/*
 * Shows a member the one account a provider wants to ask about, and passes on their agreement.
 * Entering the route fetches the consent, checks it and fills the screen; the screen's goOn event
 * then sends the update. The inherited decided waits for the answer and leads on to the success
 * route, or notes a doubt if the answer is lost.
 */
import { Reports } from '#analytics/reports'
import { CustomerAuthorisation } from '#api/consent/customer-authorisation'
import { shortDateWithFullYear } from '#framework/formatters/dates'
import { onBehalf, PROCESS, processKey } from './authorisation'
import { ConsentJourney, incomplete, readConsent } from './consent-journey'
import { FundsConfirmationAuthPermission } from './funds-confirmation'

const { getFundsConfirmationAuthorisation, updateFundsConfirmationAuthorisation } =
  CustomerAuthorisation.fundsConfirmationAuthorisation

/** Lets a provider ask whether there is enough money in an account. */
export class FundsConfirmationController extends ConsentJourney {
  static override readonly fullName =
    'Quillmarsh.controller.CustomerAuthorisation.FundsConfirmationAuthorisationController'

  override routes() {
    return { fundsconfirmationauthorisation: this.showFundsConfirmation }
  }

  override listeners() {
    this.hears(FundsConfirmationAuthPermission, { goOn: this.updateAuthorisations })
  }

  async showFundsConfirmation(): Promise<void> {
    // Throws CM029 if the details or the provider's name are missing, so both can be relied on
    // below.
    const { consent, details } = readConsent(await getFundsConfirmationAuthorisation())
    // The first account counts; an empty list is treated like a consent without details.
    const [account] = consent.AccountList
    if (!account) throw incomplete()
    const { ExpirationDateTime: expiryDate } = details
    // An empty date text is reported as null.
    Reports.updateProcessData(PROCESS, {
      [processKey('account_selected_0.account_type')]: account.AccountGroupType.toLowerCase(),
      [processKey('authorisation_end_date')]: shortDateWithFullYear(expiryDate) || null,
    })
    this.show(FundsConfirmationAuthPermission, {
      providerDetails: onBehalf(details.TppClientName, details.FourthPartyName),
      accountNumber: account.AccountNumber,
      accountDescription: account.AccountDescription,
      expiryDate,
    })
  }

  updateAuthorisations(): Promise<void> {
    // decided calls succeed as a plain function, so succeed must not start to use "this".
    return this.decided(updateFundsConfirmationAuthorisation(), this.succeed)
  }
}
