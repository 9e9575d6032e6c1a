import { display } from '#framework/display'
import { done } from '#framework/done'
import { Navigation, navigationHistory, router } from '#framework/navigation'
import type { Action } from '#framework/navigation-history'
import { API, type ChallengeDetails } from '#framework/requests/challenge'
import { APIFactory } from '#framework/requests/factory'
import { codeOf, errorWillCauseRedirect, type Failure } from '#framework/requests/failure'
import { session } from '#framework/session'
import * as consentChallenge from '#model/consent/challenge'
import { ChallengeModel, ChallengeScaModel } from '#model/security/challenge'
import { FeatureSwitches } from '#phone/feature-switches'
import { type EncryptedBlocks, qmPlugins } from '#phone/plugins'
import { PhoneStorage } from '#phone/storage'
import type { Query } from '#screen/router'
import { AppShortcuts } from './app-shortcuts'
import { app } from './application'
import { BaseStartupController } from './base-startup-controller'
import { ContentBundles } from './content-bundles'
import { encryptIdentity, logInWithGuid } from './guid-login'
import { applySecureAuthBundle } from './secure-auth-bundle'
import { SessionState } from './session-state'
import { extractCmsVersions, keepStartArguments } from './start-arguments'

/** What a member's own start and one for a provider's consent don't share. */
interface Start {
  bundles: readonly string[]
  /** Messages: the application is too old, and it can't start. */
  upgrade: string
  failure: string
  /** The phone logs itself in. */
  logsIn: boolean
  /** Gives the classes that challenges are read into, and the screen that asks one. */
  expectChallenges(): void
}

const member: Start = {
  bundles: ['VESK_Text', 'VESK_Message', 'DeviceSpecificMessage', 'SecureAuth'],
  upgrade: 'M010',
  failure: 'M011',
  logsIn: true,
  expectChallenges() {
    Object.assign(API, { ChallengeModel, ScaChallengeModel: ChallengeScaModel })
    APIFactory.on('apiChallenge', (details: ChallengeDetails) => {
      openChallenge(details.challenge ? 'challenge' : 'scachallenge', details)
    })
  },
}

const consent: Start = {
  bundles: ['CA_Text', 'CA_Message'],
  upgrade: 'CM101',
  failure: 'CM102',
  logsIn: false,
  expectChallenges() {
    API.ChallengeModel = consentChallenge.ChallengeModel
    APIFactory.on('apiChallenge', (details: ChallengeDetails) => openChallenge('custauthchallenge', details))
  },
}

/**
 * Answers the route that the phone starts the application with, and finds the way from there: to the login on a phone that
 * the society knows, to the welcome screens on any other, or into a provider's consent.
 */
export class AppStartupController extends BaseStartupController {
  static override readonly fullName = 'Quillmarsh.controller.AppStartupController'
  private hasStarted = false
  /** What the phone logs itself in with. */
  private identity: Promise<EncryptedBlocks | null> = Promise.resolve(null)

  override routes() {
    return {
      startup: (given: Query) => this.startOnce(() => this.start(given)),
      startupauth: (given: Query) => this.startOnce(() => this.startConsent(given)),
      // For the phone, when a screen of its own was a stage of the journey.
      goToNextStage: () => this.goToNextStage(true),
    }
  }

  /** A start says where every request goes. Later ones are refused, and the member stays where they are. */
  override canStart(next: Action, ancestor: Action | null): boolean {
    return !(this.hasStarted && next.url.startsWith('startup')) && super.canStart(next, ancestor)
  }

  private startOnce(start: () => Promise<void>): void {
    if (this.hasStarted) return
    this.hasStarted = true
    done(start())
  }

  private async start(given: Query): Promise<void> {
    const guid = await this.prepare(member, given)
    if (guid === null) return
    applySecureAuthBundle()
    if (guid) await this.logInPhone()
    else if (session.getStandInProcessActivated()) this.stopAt('M127')
    else {
      Navigation.redirectTo('getstarted')
      qmPlugins.loadingScreen.hide()
    }
  }

  private async startConsent(given: Query): Promise<void> {
    SessionState.setState(SessionState.states.CustAuthInitialising)
    const guid = await this.prepare(consent, given)
    if (guid) this.beginStartUp('openBankingLoginJourney', true)
    else if (guid === '') this.stopAt('CM096')
  }

  /** Gives the phone's identifier, which is empty until the phone is enrolled; null if the start has ended on a message. */
  private async prepare(way: Start, given: Query): Promise<string | null> {
    const { upgrade, failure, logsIn, bundles, expectChallenges } = way
    keepStartArguments(given)
    AppShortcuts.setAction(given.action ?? null)
    if (given.appUpgradeRequired === 'true') {
      this.stopAt(upgrade)
      return null
    }
    // Where the first screen does not come, its message has nothing to stand over. If that doesn't come either, the phone tells.
    navigationHistory.on('return', () => display.currentView ?? this.stopAt(failure), { once: true })
    expectChallenges()
    await askForCookies()
    // The phone has time for both while the texts load.
    const reading = PhoneStorage.getDeviceGuid().catch(() => null)
    this.identity = reading.then((guid) => (guid && logsIn ? encryptIdentity(guid) : null)).catch(() => null)
    const problem = await loadContent(bundles, given.cmsVersion ?? '')
    const guid = problem ? null : await reading
    if (guid === null) this.stopAt(failure, problem)
    return guid
  }

  private async logInPhone(): Promise<void> {
    const identity = await this.identity
    // From here on the session has its token, and ends with it.
    this.identity = Promise.resolve(null)
    if (!identity) return this.showErrorPage()
    session.setPaymentToken(identity.paymentToken ?? null)
    qmPlugins.loadingScreen.setIndicatorLoading()
    try {
      await logInWithGuid(identity)
    } catch (error) {
      return this.answerRefusal(error as Failure)
    }
    FeatureSwitches.loadInitialFeatures()
    qmPlugins.security.updateClid(
      () => this.showLoginPage(),
      () => this.showErrorPage(),
    )
  }

  private async answerRefusal(error: Failure): Promise<void> {
    const code = codeOf(error)
    if (code === 'M033') return this.showReEnrolPage()
    if (code === 'M491') return this.showLock(error)
    // A dialog alone would leave the member before an empty screen.
    if (!(await errorWillCauseRedirect(error))) this.showErrorPage()
    throw error
  }

  private showLoginPage(): void {
    SessionState.setState(SessionState.states.LoggedInWithGuid)
    this.beginStartUp('loginJourney', true)
    qmPlugins.loadingScreen.hide()
  }
}

/** The phone may ask the member first. Whatever comes of that, the application starts. */
function askForCookies(): Promise<void> {
  return new Promise((resolve) => {
    qmPlugins.nativeView.checkCookies(
      () => resolve(),
      () => resolve(),
    )
  })
}

/** Fetches the texts and the feature switches. Answers what has gone wrong, in the words of analytics. */
async function loadContent(bundles: readonly string[], announced: string): Promise<string | null> {
  const versions = extractCmsVersions(announced)
  if (!versions) return 'cms-version-error'
  ContentBundles.setCmsVersions(versions)
  const loads = [FeatureSwitches.loadInitialFeatures(), ...bundles.map((name) => ContentBundles.loadBundle(name))]
  return (await Promise.all(loads)).includes(false) ? 'bundle-load-error' : null
}

/**
 * The screen finds the challenge by its id, also while the phone opens something else: a challenge that nobody is asked would
 * keep all others waiting. After the session's end nobody answers it any more.
 */
function openChallenge(route: string, details: ChallengeDetails): void {
  const id = session.setTemp(details)
  if (id === null) return
  const open = () => Navigation.redirectTo(`${route}?details=${id}`, { forceLeave: true })
  const load = router.recognize(route) ? null : app.load(route)
  if (!load) return open()
  const opened = load.then(open, (failure) => {
    details.cancelled()
    throw failure
  })
  done(opened)
}
