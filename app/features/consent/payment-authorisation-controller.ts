import { Reports } from '#analytics/reports'
import { CustomerAuthorisation } from '#api/consent/customer-authorisation'
import { contentText } from '#framework/cms'
import { signAmount } from '#framework/formatters/amounts'
import { Navigation } from '#framework/navigation'
import { codedFailure, codeOf, type Failure } from '#framework/requests/failure'
import type { ScreenClass, View } from '#framework/screen'
import { getMessage } from '#messages/catalogue'
import { showMessage } from '#messages/show'
import type { AccountModel, AuthorisationsModel } from '#model/consent/authorisation'
import { ErrorTokenCode, ScamType } from '#model/enums/consent'
import { isVrpPayment } from '#rules/consent-words'
import { ConsentSession } from '#shell/consent-session'
import { filled, PROCESS, paymentText, paymentWord, processKey, via } from './authorisation'
import { balanceTransfer } from './balance-transfer'
import { ConsentJourney, readConsent } from './consent-journey'
import {
  PaymentAuthCcbtPermissions,
  PaymentAuthPermissions,
  PaymentAuthVrpPermissions,
  PaymentAuthWarning,
} from './payment-permissions'
import {
  type Contact,
  contactChoices,
  contactWords,
  type Purpose,
  purposeChoices,
  purposeWords,
  warningFor,
} from './purpose'
import {
  PaymentFinalCheck,
  PaymentPurposeFor,
  PaymentPurposeHow,
  PaymentPurposeStopNow,
  PaymentPurposeTrustcall,
  PaymentPurposeWarning,
  PaymentStopNow,
} from './purpose-questions'
import { partyDetails, repeatedPayments } from './repeated-payments'
import { ScamBlockNew, ScamChallenge, ScamChallengeFinal, ScamChallengeVrpFinal, ScamStop } from './scam-warnings'

const ccbt = CustomerAuthorisation.creditCardBalanceTransferAuthorisation

const facades = {
  dip: CustomerAuthorisation.immediatePaymentAuthorisation,
  dsp: CustomerAuthorisation.scheduledPaymentAuthorisation,
  dso: CustomerAuthorisation.standingOrderAuthorisation,
  vrp: CustomerAuthorisation.domesticVrpConsentAuthorisation,
}

/** What a mandate check can ask for. Any other answer lets the payment go on. */
const PURPOSE_NEEDED = 1
const FINAL_CHECK_NEEDED = 2

/** Stands for the account of the mandate check, which the service has kept. */
const CHECKED_ACCOUNT = -1

const PAGES = 'CustomerAuthorisation.Payments'
const vrpSuffix = () => (isVrpPayment() ? ' vrp' : '')

/** Lets a provider take a payment, or several: the member chooses the account, and is asked more where the service has doubts. */
export class PaymentAuthorisationController extends ConsentJourney {
  static override readonly fullName = 'Quillmarsh.controller.CustomerAuthorisation.PaymentAuthorisationController'

  /** What the member has told about the payment. */
  private selectedPaymentFor: Purpose | null = null
  private selectedPaymentHow: Contact | 'vrp' | null = null

  override routes() {
    return { paymentauthorisations: this.showPaymentAuthPermissions }
  }

  override steps() {
    return {
      paymentPurposeFor: this.showPaymentPurposeFor,
      paymentPurposeHow: this.showPaymentPurposeHow,
      paymentPurposeWarning: this.showPaymentPurposeWarning,
      paymentPurposeStopNow: () => this.showPage(PaymentPurposeStopNow, `scamcheck.stopnow${vrpSuffix()}`),
      paymentPurposeTrustcall: () => this.showPage(PaymentPurposeTrustcall, `scamcheck.trustcall${vrpSuffix()}`),
      finalcheck: () => this.showPage(PaymentFinalCheck, 'PaymentFinalCheck'),
      stopnow: () => this.showPage(PaymentStopNow, 'PaymentStopNow'),
    }
  }

  override listeners() {
    const onProceed = (accountIndex: number) => this.checkMandate(accountIndex)
    this.hears(PaymentAuthPermissions, { onProceed })
    this.hears(PaymentAuthVrpPermissions, { onProceed })
    this.hears(PaymentAuthWarning, { onProceed })
    this.hears(PaymentAuthCcbtPermissions, { onProceed: this.updateAuthorisationsForCcbt })

    const goOn = () => this.updateAuthorisations()
    const stopNow = this.navigateToPaymentPurposeStopNow
    this.hears(PaymentPurposeFor, { answered: this.onPaymentForItemSelected, stopped: stopNow })
    this.hears(PaymentPurposeHow, { answered: this.onPaymentHowSelected, stopped: stopNow })
    this.hears(PaymentPurposeWarning, {
      onContinue: goOn,
      onPaymentPurposeStopNow: stopNow,
      onTrustcallNoteSelected: () => Navigation.redirectTo('paymentPurposeTrustcall'),
    })
    this.hears(PaymentFinalCheck, { onContinue: goOn, onStopNow: this.navigateToStopNow })

    const onStopButton = this.navigateToStop
    this.hears(ScamChallenge, { onContinueButton: this.navigateToFinalScamWarning, onStopButton })
    this.hears(ScamChallengeFinal, { onContinueButton: goOn, onStopButton })
    this.hears(ScamChallengeVrpFinal, { onContinueButton: goOn, onStopButton })

    this.hears(PaymentStopNow, { takeMeBack: this.redirectToThirdParty })
    this.hears(PaymentPurposeStopNow, { takeMeBack: this.redirectToThirdParty })
    this.hears(ScamStop, { onReturnToTppButton: this.redirectToThirdParty })
    this.hears(ScamBlockNew, { onReturnToTppButton: this.redirectToThirdPartyWithFail })
  }

  /** Of a balance transfer nothing is asked here. */
  private get facade() {
    const word = paymentWord()
    return facades[word === 'ccbt' ? 'dip' : word]
  }

  private showPage(screen: ScreenClass<View>, page: string): void {
    this.show(screen, {}, { pageName: `${PAGES}.${page}` })
  }

  // The payment and its account

  async showPaymentAuthPermissions(): Promise<void> {
    this.selectedPaymentFor = this.selectedPaymentHow = null
    if (paymentWord() === 'ccbt') {
      const { details } = readConsent(await ccbt.getPaymentAuthorisations())
      this.show(PaymentAuthCcbtPermissions, balanceTransfer(details))
      return
    }
    const { consent, details } = readConsent(await this.facade.getPaymentAuthorisations(true, true))
    const { AccountList: accounts } = consent
    const count = { [processKey('accounts_valid_count')]: accounts.length }
    if (isVrpPayment()) {
      // The member has agreed to it before.
      const isRenewed = details.AuthorisationStatus === 'AwaitingReAuthorisation'
      if (isRenewed) return this.whileRedirecting(() => this.updateAuthorisations(0))
      Reports.updateProcessData(PROCESS, count)
      this.showVrpPermissions(details, accounts)
    } else if (details.IsPreSelectedAccount) await this.usePreSelectedAccount(details, accounts, count)
    else {
      Reports.updateProcessData(PROCESS, count)
      const provider = via(details.TppClientName, details.FourthPartyName)
      this.show(PaymentAuthPermissions, {
        paymentInformationText: paymentText('asked', provider),
        accounts,
        cutOffWarning: details.ShowCutOffTimeWarning ? filled('CACT0032', provider) : null,
      })
    }
  }

  private showVrpPermissions(details: AuthorisationsModel, accounts: AccountModel[]): void {
    const { TppClientName, IsPreSelectedAccount: isPreselected } = details
    const provider = via(TppClientName, details.FourthPartyName)
    const payer = {
      name: details.PayerName,
      sortCode: details.PayerSortCode,
      accountNumber: details.PayerAccountNumber,
    }
    const payee = {
      name: details.PayeeName,
      sortCode: details.PayeeSortCode,
      accountNumber: details.PayeeAccountNumber,
    }
    this.show(PaymentAuthVrpPermissions, {
      paymentInformationText: filled('CACT0176', provider),
      accounts: isPreselected ? [] : accounts,
      isPreselected,
      summary: {
        IsPreselected: isPreselected,
        PayerDetails: partyDetails(payer, 'CACT0160', 'CACT0181'),
        ...repeatedPayments({
          payee,
          reference: details.DebtorRef,
          limits: details.PeriodicLimits,
          most: details.MaximumIndividualAmount,
          expires: details.ExpirationDateTime,
        }),
      },
      vrpInformationText: details.IsVrpSelfTransfer ? null : filled('CACT0180', provider, TppClientName),
    })
  }

  /** The provider has chosen the account. Only where there is something to know about it does the member see a screen. */
  private async usePreSelectedAccount(
    details: AuthorisationsModel,
    [account]: AccountModel[],
    count: Record<string, number>,
  ): Promise<void> {
    if (!account) throw codedFailure('CM029', null)
    const isLate = details.ShowCutOffTimeWarning
    if (!isLate && !account.ShowLowBalanceWarning) {
      return this.whileRedirecting(() => this.checkMandate(account.AccountIndex))
    }
    const [title, text] = isLate ? (['CACT0035', 'CACT0032'] as const) : (['CACT0033', 'CACT0036'] as const)
    const about = isLate ? via(details.TppClientName, details.FourthPartyName) : signAmount(details.TransactionAmount)
    const data = { preSelectedAccountIndex: account.AccountIndex, title: filled(title), text: filled(text, about) }
    const report = {
      ...count,
      'tpx.qmx_error_0.qmx_error_category': 'business',
      'tpx.qmx_error_0.qmx_error_description': contentText(title),
      // Without the provider's name and the amount.
      'tpx.qmx_error_0.qmx_error_text': contentText(text),
    }
    this.show(PaymentAuthWarning, data, { report })
  }

  async checkMandate(accountIndex: number): Promise<void> {
    let answer: unknown
    try {
      answer = (await this.facade.checkAccountMandate(accountIndex)).data
    } catch (error) {
      return this.tellLimit(error)
    }
    if (answer === FINAL_CHECK_NEEDED) Navigation.redirectTo('finalcheck')
    else if (answer !== PURPOSE_NEEDED) await this.updateAuthorisations()
    else if (isVrpPayment()) this.onPaymentHowSelected('vrp')
    else Navigation.redirectTo('paymentPurposeFor')
  }

  /** A refusal may say how much could be paid. The service puts that at one of two places. */
  private tellLimit(error: unknown): void {
    const { responseData } = (error ?? {}) as Partial<Failure>
    const { data = responseData } = (responseData ?? {}) as { data?: unknown }
    const { Amount: limit } = (data ?? {}) as { Amount?: number | null }
    if (isVrpPayment() || !limit) throw error
    showMessage(getMessage<string>(codeOf(error)!, limit))
  }

  async updateAuthorisations(accountIndex = CHECKED_ACCOUNT): Promise<void> {
    const { paymentFor, paymentHow } = this.getPaymentPurpose()
    // Of payments that recur, only one of the answers is sent.
    const reasons = isVrpPayment() ? ([paymentHow, null] as const) : ([paymentFor, paymentHow] as const)
    await this.decided(this.facade.updatePaymentAuthorisations(accountIndex, ...reasons), (answer) => {
      if (answer === ScamType.ScamChallenge) this.showScam(ScamChallenge, 'new payee warning')
      else if (answer === ScamType.ScamBlock) this.showScam(ScamBlockNew, 'payment blocked')
      else this.succeed(answer)
    })
  }

  updateAuthorisationsForCcbt(): Promise<void> {
    return this.decided(ccbt.updatePaymentAuthorisations(), this.succeed)
  }

  // What the payment is for

  private getPaymentPurpose() {
    return { paymentFor: purposeWords(this.selectedPaymentFor), paymentHow: contactWords(this.selectedPaymentHow) }
  }

  private showPaymentPurposeFor(): void {
    const pageName = `${PAGES}.scamcheck.payment challenge`
    this.show(PaymentPurposeFor, { answers: purposeChoices() }, { pageName })
  }

  private showPaymentPurposeHow(): void {
    const { selectedPaymentFor: purpose } = this
    if (!purpose) return
    const pageName = `${PAGES}.scamcheck.${purposeWords(purpose)}`
    this.show(PaymentPurposeHow, { answers: contactChoices(purpose) }, { pageName })
  }

  /** Nobody else has to do with a payment to one's own account. */
  onPaymentForItemSelected(purpose: string): void {
    this.selectedPaymentFor = purpose as Purpose
    this.selectedPaymentHow = null
    const isOwnAccount = purpose === 'yourownaccountorcard'
    Navigation.redirectTo(isOwnAccount ? 'paymentPurposeWarning' : 'paymentPurposeHow')
  }

  onPaymentHowSelected(how: string): void {
    this.selectedPaymentHow = how as Contact | 'vrp'
    Navigation.redirectTo('paymentPurposeWarning')
  }

  private showPaymentPurposeWarning(): void {
    const { icon: scamIcon, text: scamInfoKey } = warningFor(this.selectedPaymentFor, this.selectedPaymentHow)
    const { paymentFor, paymentHow } = this.getPaymentPurpose()
    const pageName = [PAGES, 'scamcheck', paymentFor, paymentHow].filter(Boolean).join('.')
    this.show(PaymentPurposeWarning, { scamIcon, scamInfoKey }, { pageName })
  }

  /** The member reads at once that it has stopped. */
  async navigateToPaymentPurposeStopNow(): Promise<void> {
    const { paymentFor, paymentHow } = this.getPaymentPurpose()
    Navigation.redirectTo('paymentPurposeStopNow')
    await this.facade.cancelPaymentAuthorisationPaymentPurposeNewApp(paymentFor, paymentHow)
  }

  async navigateToStopNow(): Promise<void> {
    Navigation.redirectTo('stopnow')
    await this.facade.cancelPaymentAuthorisation(null)
  }

  // What looks like a scam

  private showScam<V extends View>(
    screen: ScreenClass<V>,
    page: string,
    data?: Partial<V['viewModel']['$data']>,
  ): void {
    this.show(screen, data, { pageName: `${PAGES}.scam warning.${page}` })
  }

  async navigateToFinalScamWarning(): Promise<void> {
    const warning = await this.facade.acceptScamChallengeInitialWarning()
    if (!warning) return
    if (isVrpPayment()) this.showScam(ScamChallengeVrpFinal, 'Vrp final warning', { warning })
    else this.showScam(ScamChallengeFinal, 'final warning', { warning })
  }

  async navigateToStop(): Promise<void> {
    await this.facade.redirectToScamStop()
    this.showScam(ScamStop, 'payment stopped')
  }

  private redirectToThirdParty(): void {
    ConsentSession.redirectWithErrorTokenAndTidyUp(ErrorTokenCode.AuthUIAbandon)
  }

  private redirectToThirdPartyWithFail(): void {
    ConsentSession.redirectWithErrorTokenAndTidyUp(ErrorTokenCode.AuthUIFail)
  }
}
