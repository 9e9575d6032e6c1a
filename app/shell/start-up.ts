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
    DeviceList: (controller) => controller.deviceList(kind),
    BiometrySetup: (controller) => controller[`${kind}Complete`](),
    RequestPush: (controller) => controller.showRequestPush(),
    RegisterPush: (controller) => controller.doRegisterPush(),
    EnrolmentSuccess: (controller) => controller.logoutAndShowEnrolmentSuccess(),
  }) satisfies Stages

/** What lies between the start of the application and a member's first screen: the stages of each way, in their order. */
const ways = {
  loginJourney: {
    SecureAuthenticationMessage: (controller) => controller.checkSecureAuthenticationMessageWaiting(),
    TermsAndConditions: (controller) => controller.checkTCsUpdate(),
    Login: (controller) => controller.loginOrForgotPassnumber(),
    CustomerDueDiligence: (controller) => controller.showCDDIntercept(),
    DeviceList: (controller) => controller.deviceList('login'),
    BiometrySetup: (controller) => controller.loginComplete(),
    RequestPush: (controller) => controller.showRequestPush(),
    RegisterPush: (controller) => controller.doRegisterPush(),
    DeviceMessaging: 'devicemessage/show',
    BroadcastMessage: (controller) => controller.showBroadcastMessageForLogin(),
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
    CustAuth: (controller) => controller.custAuth(),
  },
} satisfies Record<string, Stages>

export type StartUpName = keyof typeof ways

export interface Stage {
  start: Start
  isLast: boolean
}

/**
 * The way that the member is on, and what the controllers of its stages tell each other. There is one of it for as long as
 * the application runs; nothing in it is ever reset but the target process.
 */
export class StartUp {
  name: StartUpName | null = null

  /** What the member wants to do after the login: one of the numbers of `TargetProcess`. */
  targetProcessIdentifier: number | null = null
  /** The phone has biometrics, and the member was never asked to use them here. */
  promptForBiometryUpgrade = false
  skipBroadcastMessage = false
  /** Asked for ahead of its stage. */
  broadcastMessage: Promise<BroadcastMessageModel | null> | null = null
  /** The terms have changed since the member agreed to them. */
  showTCsUpdate = false
  showMarketingPreference = true
  showManageDevices = false
  /** Verification messages are waiting for the member's answer. */
  showSecureAuthenticationMessage = false
  /** Verification messages have expired unanswered. */
  showExpiredMessageNotification = false
  /** While answering a verification message, the member has asked for a new passnumber. */
  secureAuthForgotPassnumber = false

  private position = 0
  /** The routes on view when each stage was left. */
  private exits: (string | null)[] = []

  /** Gives the first stage. It counts as the current one, whether it is started or not. */
  begin(name: StartUpName): Stage {
    this.name = name
    this.position = 0
    this.exits = []
    return this.stageAt(0)!
  }

  /** Null after the last stage, and where no way was begun. */
  next(currentUrl: string | null): Stage | null {
    const stage = this.stageAt(this.position + 1)
    if (!stage) return null
    this.exits[this.position] = currentUrl
    this.position += 1
    return stage
  }

  /** Goes on from a stage, whichever way the member came to it. */
  reach(stage: string): void {
    const position = this.name ? Object.keys(ways[this.name]).indexOf(stage) : -1
    if (position >= 0) this.position = position
  }

  /** A member who goes back to the screen before has the present stage still to come. */
  returnTo(url: string): void {
    if (this.position > 0 && this.exits[this.position - 1] === url) this.position -= 1
  }

  private stageAt(position: number): Stage | null {
    const stages: Start[] = this.name ? Object.values(ways[this.name]) : []
    const start = stages[position]
    return start ? { start, isLast: position === stages.length - 1 } : null
  }
}

export const startUp = new StartUp()

navigationHistory.on('add', ({ url }: Action) => startUp.returnTo(url))
