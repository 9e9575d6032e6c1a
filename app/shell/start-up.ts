import { navigationHistory } from '#framework/navigation'
import type { Action } from '#framework/navigation-history'
import type { BroadcastMessageModel } from '#model/communication/notices'
import type { BaseStartupController } from './base-startup-controller'

/** A stage opens a route, or runs an operation of the controller that has gone on to it. */
type Start = string | ((controller: BaseStartupController) => void | Promise<void>)
type Stages = Record<string, Start>

/** How the setting up of a phone ends, for a new member of the online bank and for one who has used it before. */
const joining = (kind: 'registration' | 'enrolment') =>
  ({
    MarketingPreferences: (controller) => controller.showMarketingPreference(),
    DeviceList: (controller) => controller.manageDevices(kind),
    BiometrySetup: (controller) => controller.setUpBiometrics(kind),
    RequestPush: (controller) => controller.offerPush(),
    RegisterPush: (controller) => controller.registerPush(),
    EnrolmentSuccess: (controller) => controller.showEnrolmentSuccess(),
  }) satisfies Stages

/** What lies between the start of the application and a member's first screen: the stages of each way, in their order. */
const ways = {
  loginJourney: {
    SecureAuthenticationMessage: (controller) => controller.showWaitingMessages(),
    TermsAndConditions: (controller) => controller.showNewTerms(),
    Login: (controller) => controller.openLogin(),
    CustomerDueDiligence: (controller) => controller.showDueDiligence(),
    DeviceList: (controller) => controller.manageDevices('login'),
    BiometrySetup: (controller) => controller.followWish(),
    RequestPush: (controller) => controller.offerPush(),
    RegisterPush: (controller) => controller.registerPush(),
    DeviceMessaging: 'devicemessage/show',
    BroadcastMessage: (controller) => controller.showBroadcastMessage(),
    PaperlessPrompt: (controller) => controller.showPaperlessPrompt(),
    PhoneNumberPrompt: (controller) => controller.showPhoneNumberPrompt(),
    ExpiredMessagePrompt: (controller) => controller.showExpiredMessagePrompt(),
    ApplePayPrompt: (controller) => controller.showApplePayPrompt(),
    AccountList: (controller) => controller.showAccounts(),
  },
  registrationJourney: {
    TermsAndConditions: 'termsandconditions/internet',
    Register: 'registration/startregistration',
    Enrolment: 'enrolment/startEnrolmentForRegistration',
    ...joining('registration'),
  },
  enrolmentJourney: {
    TermsAndConditions: 'termsandconditions/mobile',
    Enrolment: 'enrolment/startenrolment',
    ...joining('enrolment'),
  },
  openBankingLoginJourney: {
    ValidateToken: 'custAuth/validatetoken',
    Login: 'custAuth/login/show',
    CustAuth: (controller) => controller.showConsent(),
  },
} satisfies Record<string, Stages>

export type StartUpName = keyof typeof ways

export interface Stage {
  start: Start
  isLast: boolean
}

/**
 * The way that the member is on, and what the controllers of its stages tell each other. There is one of it for as long as
 * the application runs; nothing in it is ever reset but the target process, and terms once they are agreed to.
 */
export class StartUp {
  name: StartUpName | null = null

  /** What the member wants to do after the login: one of the numbers of `TargetProcess`. */
  targetProcess: number | null = null
  /** The phone has biometrics, and the member was never asked to use them here. */
  offersBiometrics = false
  skipBroadcastMessage = false
  /** Asked for ahead of its stage. */
  broadcastMessage: Promise<BroadcastMessageModel | null> | null = null
  /** The terms have changed since the member agreed to them. Until they do, nobody logs in. */
  hasNewTerms = false
  asksAboutMarketing = true
  asksAboutDevices = false
  /** Verification messages are waiting for the member's answer. */
  hasWaitingMessages = false
  /** Verification messages have expired unanswered. */
  hasExpiredMessages = false
  /** While answering a verification message, the member has asked for a new passnumber. */
  hasForgottenPassnumber = false

  private position = 0
  /** The stage in which each route was opened. */
  private readonly stageOf = new Map<string, number>()
  /** In place of a stage's own. */
  private readonly otherRoutes = new Map<Start, string>()

  /** Gives the first stage. It counts as the current one, whether it is started or not. */
  begin(name: StartUpName): Stage {
    this.name = name
    this.position = 0
    this.stageOf.clear()
    return this.stageAt(0)!
  }

  /** Null after the last stage, and where no way was begun. Another route for the stage holds from then on. */
  next(otherRoute?: string): Stage | null {
    const stage = this.stageAt(this.position + 1, otherRoute)
    if (stage) this.position += 1
    return stage
  }

  /** Goes on from a stage, whichever way the member came to it. */
  reach(stage: string): void {
    const position = this.name ? Object.keys(ways[this.name]).indexOf(stage) : -1
    if (position >= 0) this.position = position
  }

  /** Who is back on a route, or never got away from it, has all the stages after its own still to come. */
  standsOn(url: string): void {
    this.position = this.stageOf.get(url) ?? this.position
    this.stageOf.set(url, this.position)
  }

  private stageAt(position: number, otherRoute?: string): Stage | null {
    const stages: Start[] = this.name ? Object.values(ways[this.name]) : []
    const start = stages[position]
    if (!start) return null
    if (otherRoute && typeof start === 'string') this.otherRoutes.set(start, otherRoute)
    return { start: this.otherRoutes.get(start) ?? start, isLast: position === stages.length - 1 }
  }
}

export const startUp = new StartUp()

for (const event of ['add', 'return']) navigationHistory.on(event, ({ url }: Action) => startUp.standsOn(url))
