import { Reports } from '#analytics/reports'
import { CustomerAuthorisation } from '#api/consent/customer-authorisation'
import { contentText } from '#framework/cms'
import { display } from '#framework/display'
import { signAmount } from '#framework/formatters/amounts'
import { Navigation } from '#framework/navigation'
import { codeOf, type Failure, isUncertain } from '#framework/requests/failure'
import type { ScreenClass, View } from '#framework/screen'
import type { ViewController } from '#framework/view-controller'
import type { ViewModel } from '#framework/view-model'
import { getMessage } from '#messages/catalogue'
import { showMessage } from '#messages/show'
import type { AccountModel, AuthorisationsModel } from '#model/consent/authorisation'
import { ErrorTokenCode, PaymentType, ScamType } from '#model/enums/consent'
import { isVrpPayment } from '#rules/consent-words'
import { ConsentSession } from '#shell/consent-session'
import { announced, filled, PROCESS, paymentText, paymentWord, processKey, via } from './authorisation'
import { balanceTransfer } from './balance-transfer'
import { ConsentJourney, handedBackInDoubt, incomplete, isInDoubt, noteOutcome, readConsent } from './consent-journey'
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
import { recurringConsent } from './repeated-payments'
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

type LastScreen = ScreenClass<View<ViewModel, ViewController & { readonly $events: { leave: [] } }>>

/** Where a payment has come to its end, with what the provider hears of it. */
const lastScreens: readonly (readonly [LastScreen, ErrorTokenCode])[] = [
  [PaymentStopNow, ErrorTokenCode.AuthUIAbandon],
  [PaymentPurposeStopNow, ErrorTokenCode.AuthUIAbandon],
  [ScamStop, ErrorTokenCode.AuthUIAbandon],
  [ScamBlockNew, ErrorTokenCode.AuthUIFail],
]

const PAGES = 'CustomerAuthorisation.Payments'
const vrpSuffix = () => (isVrpPayment() ? ' vrp' : '')

/** Lets a provider take a payment, or several: the member chooses the account, and is asked more where the service has doubts. */
export class PaymentAuthorisationController extends ConsentJourney {
  static override readonly fullName = 'Quillmarsh.controller.CustomerAuthorisation.PaymentAuthorisationController'

  /** What the member has told about the payment. */
  private purpose: Purpose | null = null
  private contact: Contact | 'vrp' | null = null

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
    const choose = { goOn: (accountIndex: number) => this.checkMandate(accountIndex) }
    this.hears(PaymentAuthPermissions, choose)
    this.hears(PaymentAuthVrpPermissions, choose)
    this.hears(PaymentAuthWarning, choose)
    this.hears(PaymentAuthCcbtPermissions, { goOn: this.updateAuthorisationsForCcbt })

    const goOn = () => this.updateAuthorisations()
    const stop = this.stopWithPurpose
    this.hears(PaymentPurposeFor, { answer: this.choosePurpose, stop })
    this.hears(PaymentPurposeHow, { answer: this.chooseContact, stop })
    this.hears(PaymentPurposeWarning, { goOn, stop, talk: () => Navigation.redirectTo('paymentPurposeTrustcall') })
    this.hears(PaymentFinalCheck, { goOn, stop: this.stopAtFinalCheck })

    this.hears(ScamChallenge, { goOn: this.showFinalWarning, stop: this.stopScam })
    this.hears(ScamChallengeFinal, { goOn, stop: this.stopScam })
    this.hears(ScamChallengeVrpFinal, { goOn, stop: this.stopScam })

    for (const [screen, code] of lastScreens) {
      this.hears(screen, { leave: () => ConsentSession.redirectWithErrorTokenAndTidyUp(code) })
    }
  }

  /** Where the payment has ended, Back leads to the provider, like the button. */
  override customHandleBackButton(): boolean {
    const last = lastScreens.find(([screen]) => screen.fullName === display.currentView?.screenName)
    if (last) ConsentSession.redirectWithErrorTokenAndTidyUp(last[1])
    return last !== undefined || super.customHandleBackButton()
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
    this.purpose = this.contact = null
    if (paymentWord() === 'ccbt') {
      const { details } = readPayment(await ccbt.getPaymentAuthorisations())
      this.show(PaymentAuthCcbtPermissions, balanceTransfer(details))
      return
    }
    const { consent, details } = readPayment(await this.facade.getPaymentAuthorisations(true, true))
    const { AccountList: accounts } = consent
    const count = { [processKey('accounts_valid_count')]: accounts.length }
    if (isVrpPayment()) {
      // The member has agreed to it before.
      const isRenewed = details.AuthorisationStatus === 'AwaitingReAuthorisation'
      if (isRenewed) return this.whileRedirecting(() => this.updateAuthorisations(0))
      Reports.updateProcessData(PROCESS, count)
      const { IsPreSelectedAccount: isPreselected } = details
      const data = { ...recurringConsent(details), accounts: isPreselected ? [] : accounts, isPreselected }
      this.show(PaymentAuthVrpPermissions, data)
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

  /** The provider has chosen the account. Only where there is something to know about it does the member see a screen. */
  private async usePreSelectedAccount(
    details: AuthorisationsModel,
    [account]: AccountModel[],
    count: Record<string, number>,
  ): Promise<void> {
    if (!account) throw incomplete()
    const isLate = details.ShowCutOffTimeWarning
    if (!isLate && !account.ShowLowBalanceWarning) {
      return this.whileRedirecting(() => this.checkMandate(account.AccountIndex))
    }
    const provider = via(details.TppClientName, details.FourthPartyName)
    const [title, text] = isLate ? (['CACT0035', 'CACT0032'] as const) : (['CACT0033', 'CACT0036'] as const)
    const data = {
      paymentInformationText: paymentText('asked', provider),
      account,
      title: filled(title),
      text: filled(text, isLate ? provider : signAmount(details.TransactionAmount)),
      isMereDelay: isLate,
    }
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
    else if (isVrpPayment()) this.chooseContact('vrp')
    else Navigation.redirectTo('paymentPurposeFor')
  }

  /** A refusal may say how much could be paid. The service puts that at one of two places. In doubt, it says nothing. */
  private tellLimit(error: unknown): void {
    const { responseData } = (error ?? {}) as Partial<Failure>
    const { data = responseData } = (responseData ?? {}) as { data?: unknown }
    const { Amount: limit } = (data ?? {}) as { Amount?: number | null }
    if (isVrpPayment() || !limit || isInDoubt()) throw error
    showMessage(getMessage<string>(codeOf(error)!, limit))
  }

  async updateAuthorisations(accountIndex = CHECKED_ACCOUNT): Promise<void> {
    const [purpose, contact] = this.reasons
    // Of payments that recur, only one of the answers is sent.
    const reasons = isVrpPayment() ? ([contact, null] as const) : ([purpose, contact] as const)
    await this.decided(this.facade.updatePaymentAuthorisations(accountIndex, ...reasons), (answer) => {
      if (answer === ScamType.ScamChallenge) this.showScam(ScamChallenge, 'new payee warning')
      else if (answer === ScamType.ScamBlock) {
        noteOutcome('blocked')
        this.showScam(ScamBlockNew, 'payment blocked')
      } else this.succeed(answer)
    })
  }

  updateAuthorisationsForCcbt(): Promise<void> {
    return this.decided(ccbt.updatePaymentAuthorisations(), this.succeed)
  }

  // What the payment is for

  /** In the words that the member has read. */
  private get reasons() {
    return [purposeWords(this.purpose), contactWords(this.contact)] as const
  }

  private showPaymentPurposeFor(): void {
    const pageName = `${PAGES}.scamcheck.payment challenge`
    this.show(PaymentPurposeFor, { answers: purposeChoices() }, { pageName })
  }

  private showPaymentPurposeHow(): void {
    const { purpose } = this
    if (!purpose) return
    const pageName = `${PAGES}.scamcheck.${purposeWords(purpose)}`
    this.show(PaymentPurposeHow, { answers: contactChoices(purpose) }, { pageName })
  }

  /** Nobody else has to do with a payment to one's own account. */
  choosePurpose(purpose: string): void {
    this.purpose = purpose as Purpose
    this.contact = null
    const isOwnAccount = purpose === 'yourownaccountorcard'
    Navigation.redirectTo(isOwnAccount ? 'paymentPurposeWarning' : 'paymentPurposeHow')
  }

  chooseContact(how: string): void {
    this.contact = how as Contact | 'vrp'
    Navigation.redirectTo('paymentPurposeWarning')
  }

  private showPaymentPurposeWarning(): void {
    const { icon: scamIcon, text: scamInfoKey } = warningFor(this.purpose, this.contact)
    const pageName = [PAGES, 'scamcheck', ...this.reasons].filter(Boolean).join('.')
    this.show(PaymentPurposeWarning, { scamIcon, scamInfoKey }, { pageName })
  }

  /** The member reads at once that it has stopped. In doubt, nobody can say so. */
  async stopWithPurpose(): Promise<void> {
    if (handedBackInDoubt()) return
    Navigation.redirectTo('paymentPurposeStopNow')
    await stopped(this.facade.cancelPayment(...this.reasons))
  }

  async stopAtFinalCheck(): Promise<void> {
    if (handedBackInDoubt()) return
    Navigation.redirectTo('stopnow')
    await stopped(this.facade.cancelPayment(null))
  }

  // What looks like a scam

  private showScam<V extends View>(
    screen: ScreenClass<V>,
    page: string,
    data?: Partial<V['viewModel']['$data']>,
  ): void {
    this.show(screen, data, { pageName: `${PAGES}.scam warning.${page}` })
  }

  async showFinalWarning(): Promise<void> {
    const warning = await this.facade.acceptScamChallengeInitialWarning()
    if (!warning) return
    if (isVrpPayment()) this.showScam(ScamChallengeVrpFinal, 'Vrp final warning', { warning })
    else this.showScam(ScamChallengeFinal, 'final warning', { warning })
  }

  async stopScam(): Promise<void> {
    if (handedBackInDoubt()) return
    await stopped(this.facade.stopPayment())
    this.showScam(ScamStop, 'payment stopped')
  }
}

/** Nothing is paid without the member's yes, so their no counts whether the service has heard it or not. */
async function stopped(refusal: Promise<unknown>): Promise<void> {
  await refusal.catch((failure) => {
    if (!isUncertain(failure)) throw failure
  })
}

/**
 * Nobody agrees to a payment without reading how much it is, and to whom. Of payments that vary, the limits say it. Where the
 * link names no kind, it is read and made as a single one, which has to be what it is.
 */
function readPayment(records: Parameters<typeof readConsent>[0]): ReturnType<typeof readConsent> {
  const read = readConsent(records)
  const { paymentAmount, payeeName, paymentType } = announced()
  const { PaymentType: kind, TransactionAmount: amount } = read.details
  const isKind = paymentType || !kind || kind === PaymentType.SingleImmediatePayment
  const isTold = isVrpPayment() || (paymentAmount && paymentAmount === amount && payeeName)
  if (!isKind || !isTold) throw incomplete()
  return read
}
