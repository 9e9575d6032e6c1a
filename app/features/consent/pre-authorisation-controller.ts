/*
 * Takes a provider's link from its token to the first screen of the consent journey. validateToken
 * puts what the token asks for into the session, logs the phone in with its encrypted identity and
 * has the security plugin update itself. Only when that succeeds does showLoginScreen start the
 * analytics process and open either the native screen or the next stage. A missing identity or a
 * failed update ends on the error page, while onFailure decides whether a thrown error gets
 * another try.
 */
import { CookieConsent } from '#analytics/cookie-consent'
import { Reports } from '#analytics/reports'
import { CustomerAuthorisation } from '#api/consent/customer-authorisation'
import { Security } from '#api/consent/security'
import { Device } from '#framework/external'
import { codeOf } from '#framework/requests/failure'
import { session } from '#framework/session'
import type { AuthorisationData } from '#model/consent/token'
import { AuthType, PaymentType } from '#model/enums/consent'
import { FeatureSwitches } from '#phone/feature-switches'
import { type EncryptedBlocks, qmPlugins } from '#phone/plugins'
import { PhoneStorage } from '#phone/storage'
import { getAuthorisationInfo, getPaymentType, isVrpPayment } from '#rules/consent-words'
import { ConsentSession } from '#shell/consent-session'
import { cookieDetails, encryptIdentity, keepLoginOptions } from '#shell/guid-login'
import { SessionState } from '#shell/session-state'
import { offerAnotherTry } from './another-try'
import { announced, PROCESS, processKey, readAuthorisation } from './authorisation'
import { noteIfPaid } from './consent-journey'
import { ConsentStartupController } from './consent-startup-controller'

/** Finds out what a provider's link asks for, and logs the phone in. The loading screen stays until then. */
export class PreAuthorisationController extends ConsentStartupController {
  static override readonly fullName = 'Quillmarsh.controller.CustomerAuthorisation.PreAuthorisationController'
  override readonly routePrefix = 'custAuth'

  override routes() {
    return { validatetoken: this.validateToken }
  }

  async validateToken(): Promise<void> {
    const token = await CustomerAuthorisation.preAuthorisation.validateToken(session.getAuthUrl() ?? '')
    // CHAPS payments leave for the browser before this method stores anything or logs anybody in,
    // so none of the steps below run for them.
    if (token.PaymentType === PaymentType.ChapsPayment) return ConsentSession.redirectToAuthUiBrowserAndTidyUp()
    const authorisation = readAuthorisation(token)
    // Nobody should log in for what can't be shown to them afterwards.
    if (!getAuthorisationInfo(authorisation.authorisationType)?.authType)
      throw new Error('Unexpected authorisation type')
    session.set('AuthorisationData', authorisation)

    // A failed read and a failed encryption both become null here, so they lead to the error page
    // and not to the other try that onFailure offers.
    const identity = await PhoneStorage.getDeviceGuid()
      .then(encryptIdentity)
      .catch(() => null)
    if (!identity) return this.showErrorPage()
    session.setPaymentToken(identity.paymentToken ?? null)
    qmPlugins.loadingScreen.setIndicatorLoading()
    await logInWithGuid(identity)
    // The plugin answers through callbacks. Both of them resolve the promise, so a failed update
    // arrives as false and is handled below instead of being thrown.
    const updated = await new Promise<boolean>((resolve) =>
      qmPlugins.security.updateClid(
        () => resolve(true),
        () => resolve(false),
      ),
    )
    if (updated) await this.showLoginScreen()
    else this.showErrorPage()
  }

  async showLoginScreen(): Promise<void> {
    SessionState.setState(SessionState.states.CustAuthLoggedInWithGuid)
    Reports.startProcess(PROCESS, describe(announced()), true)
    const { showOB } = qmPlugins.nativeView
    // All three must hold for the native screen. The chain stops at the first that fails, so the
    // flag is not fetched for other payments, nor where the plugin has no showOB.
    const isOnPhone = isVrpPayment() && showOB && (await FeatureSwitches.getFlag('NativeOBVRP'))
    if (isOnPhone) showOB()
    else await this.goToNextStage()
    // Comes last so that the loading screen covers the flag lookup and the move to the next stage.
    // An error thrown above skips this line.
    qmPlugins.loadingScreen.hide()
  }

  override async onFailure(error: unknown): Promise<void> {
    noteIfPaid(error)
    // CM166 is left to the base class, and other failures may start again from startRoute. A
    // payment already made has been noted by then in either case.
    if (codeOf(error) === 'CM166') return super.onFailure(error)
    await offerAnotherTry(error, this.startRoute)
  }
}

async function logInWithGuid({ rsa, aes, nlidCount }: EncryptedBlocks): Promise<void> {
  const preferences = await CookieConsent.getCookiePreferences()
  const { model, platform, version } = Device.information()
  const answer = await Security.loginWithGuid({
    RsaEncryptedBlock: rsa,
    AesEncryptedBlock: aes,
    NlidCount: nlidCount ?? null,
    ModelName: model,
    PlatformName: platform,
    OperatingSystemVersionNumber: version,
    CookieDetails: preferences && cookieDetails(preferences),
  })
  keepLoginOptions(answer)
  // The flag is cleared only if preferences went along with this login and the answer confirms
  // that they were audited. Otherwise it is left alone, whatever its state.
  if (preferences && answer.IsCookiePreferenceAudited) CookieConsent.setCookieAmendedFlagFalse()
}

/** What analytics get to know of the consent with every report. */
function describe(authorisation: AuthorisationData): Record<string, unknown> {
  const { authorisationType, thirdPartyName, fourthPartyName, paymentAmount, paymentType } = authorisation
  const isPayment = authorisationType === AuthType.PaymentInitiation
  const isRecurring = isVrpPayment()
  // Spreading false, null or 0 adds no key, so facts that don't apply are left out instead of sent
  // empty. A single payment of 12.5 reports the amount '12.50'; a recurring one reports
  // 'vrpsweeping' and no amount.
  return {
    [processKey('third_party_provider')]: thirdPartyName.toLowerCase(),
    [processKey('authorisation_reason')]: getAuthorisationInfo(authorisationType)!.authReason,
    ...(isPayment && { [processKey('payment_type')]: isRecurring ? 'vrpsweeping' : getPaymentType(paymentType) }),
    ...(isPayment && !isRecurring && paymentAmount && { [processKey('payment_amount')]: paymentAmount.toFixed(2) }),
    ...(fourthPartyName && { [processKey('fourth_party_provider')]: fourthPartyName.toLowerCase() }),
  }
}
