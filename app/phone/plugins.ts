import type { NativeResponse } from '#framework/external'
import type { AnalyticsData, CookieChoices } from './external'
import { showDatePicker, showPicker } from './pickers'
import { type NativeBridge, offeredBy, plugin, type Send, sends } from './plugin-table'

/** What the phone encrypts for the service. Only the login payload of the start brings the last two. */
export interface EncryptedBlocks {
  rsa: string
  aes: string
  nlidCount?: number
  paymentToken?: string
}

/** Why a biometric signature was refused. */
export interface BiometryFailure {
  /** "BiometricsChanged", "Locked", "None" when the member turned away, "TechnicalError", or another. */
  Action: string
  NativeCode: string | number
  Message: string
}

export interface AppleWallet {
  /** By the last digits of the card number. */
  cards: Record<string, { inPhoneWallet: boolean; inWatchWallet: boolean }>
  watchIsPaired: boolean
}

/** On iOS the chat finds the member by itself. */
type ChatDetails =
  | [entryPoint: string]
  | [token: string, canary: string | null, customerNumber: string | null, entryPoint: string, fromPush: boolean]

/** Encrypts an answer of the member's. What comes back is the phone's own, for the service alone. */
const encryptsAnswer = sends((answer: object) => [answer]).answers()

const onEveryPhone = {
  requestHandler: plugin('RequestHandler', {
    makeRequest: sends(
      (method: string, url: string, body: string, contentType: string, context: string, canary: string | null) => [
        method,
        url,
        body,
        contentType,
        context,
        canary,
      ],
    ).answers<NativeResponse, NativeResponse>(),
    /** The address that this one leads on to. */
    followSingleRedirect: sends((url: string) => [url]).promises<string>(),
  }),

  /** Payloads may hold "{guid}", "{clid}", "{nlid}", "{paymentToken}" and "{deviceId}": only the phone knows these. */
  security: plugin('Security', {
    webAppReady: sends(),
    verifySignature: sends((textAndSignature: [string, string]) => textAndSignature).answers(),
    generateHash: sends((text: string) => [text]).promises<string>(),
    generateRandomID: sends().promises<string>(),
    generateEnrolmentEncryptedBlocks: sends((answer: object) => [answer]).promises<EncryptedBlocks>(),
    generateRcaChallengeEncryptedBlock: sends((answer: object) => [answer]).promises<[rsa: string, aes: string]>(),
    generateRiskyProcessMaaFPassNumberEncryptedBlocks: encryptsAnswer,
    generateRiskyProcessRcaEncryptedBlocks: encryptsAnswer,
    generateLoginEncryptedBlock: encryptsAnswer,
    generateRcaEnabledLoginEncryptedBlock: encryptsAnswer,
    generateMobileGuidLoginEncryptedBlock: sends((canary: string) => [canary]).answers(),
    encryptNewCredentials: sends((text: string) => [text]).promises<string>(),
    encryptUpdatedCredentials: sends((text: string) => [text]).promises<string>(),
    encrypt: sends((payload: unknown) => [asText(payload)]).promises<EncryptedBlocks>(),
    encryptAdhocAes: sends((payload: unknown) => [asText(payload)]).promises<string>(),
    decryptAdhocAes: sends((cipherText: string) => [cipherText]).promises<unknown>(jsonOrText),
    updateClid,
  }),

  biometry: plugin('Biometry', {
    /** "none", "face", "fingerprint" or another kind. Settled before the application starts, like `capable`. */
    type: () => 'none' as string,
    capable: () => false as boolean,
    /** Whether the member has set it up on the phone. */
    enabled: sends().calls<boolean>(),
    generateKeyPair: givesBlocks(),
    /** The phone does not ask for the other way to log in. */
    authenticate: givesBlocks((canary: string, _otherLogin: string | null) => [canary]),
    /** Rejects with a `BiometryFailure`. The phone does not ask for the other way to log in. */
    sign: sends((data: string[], _otherLogin?: string) => [data]).promises<string>(),
    update: sends(),
    dismiss: sends(),
  }),

  /** The phone's protected storage. Everything in it is text, and what was never stored is the empty text. */
  localStorage: plugin('LocalStorage', {
    getObject: sends((key: [string]) => key).answers<string>(),
    setObject: sends((keyAndText: [string, string]) => keyAndText).answers(),
    removeObject: sends((key: [string]) => key).answers(),
    resetLocalStorage: sends().answers(),
  }),

  /** Covers the application until its first screen is there, and shows the indicator of running calls. */
  loadingScreen: plugin('LoadingScreen', {
    show: sends(),
    hide: sends(),
    setIndicatorLoading: sends(),
    showApiLoading: sends((text: string) => [text]),
    hideApiLoading: sends(),
  }),

  /** Each timer reports once that the member has been idle for so many milliseconds. */
  timeoutPlugin: plugin('TimeoutPlugin', {
    setActivityTimer: sends((duration: number) => [duration]).answers<'logoutTimer'>(),
    setActivityWarningTimer: sends((duration: number) => [duration]).answers<'popupTimer'>(),
    removeTimers: sends().answers(),
  }),

  restart: plugin('Restart', { restart: sends() }),

  dialogs: plugin('Dialogs', {
    alert: (send: Send) => (text: string, answer: () => void, title: string, button: string) =>
      send('alert', [text, title, button], answer),
    /** Answers with the button's position from 1, or 0 when the member dismissed the question. */
    confirm: (send: Send) => (text: string, answer: (button: number) => void, title: string, buttons: string[]) =>
      send('confirm', [text, title, buttons], answer),
    dismiss: sends(),
  }),

  system: plugin('System', { openInBrowser: sends((url: string) => [url]) }, { exit: sends() }),

  datePicker: plugin('DatePickerPlugin', { show: showDatePicker, hide: sends() }),
  picker: plugin('Picker', { show: showPicker, hide: sends() }),

  keyboard: plugin('Keyboard', {
    show: sends(() => [], 'showKeyboard'),
    hide: sends(() => [], 'hideKeyboard'),
    /** Keeps calling, at each change. */
    onKeyboardVisibleChange: sends().calls<{ open: boolean }>(),
  }),

  MobileAccessibility: plugin('MobileAccessibility', {
    isScreenReaderRunning: sends().calls<boolean>(),
    isClosedCaptioningEnabled: sends().calls<boolean>(),
    isGuidedAccessEnabled: sends().calls<boolean>(),
    isInvertColorsEnabled: sends().calls<boolean>(),
    isMonoAudioEnabled: sends().calls<boolean>(),
    isTouchExplorationEnabled: sends().calls<boolean>(),
    setTextZoom: sends((percent: number) => [percent]).answers<number>(),
    usePreferredTextZoom: sends((use: boolean) => [use]),
    speak: sends((text: string) => [text]),
    stop: sends(),
    /** Moves the screen reader to the top of the screen. */
    resetFocus: sends(),
  }),

  ADB: plugin(
    'ADB',
    {
      trackState: sends((page: string, data: AnalyticsData) => [page, data]),
      trackAction: sends((action: string, data: AnalyticsData) => [action, data]),
      setLoginType: sends((type: string) => [type]),
    },
    { setBiometryActivationStatus: sends((on: boolean) => [on]) },
  ),

  analyticsBridge: plugin('AnalyticsBridge', {
    setPreviousPage: sends((page: string) => [page]).answers(),
  }),

  cookiePreferences: plugin('CookiePreferences', {
    getCookiePreferences: sends().promises<CookieChoices>(),
    setCookieAmendedFlagFalse: sends(),
  }),

  externalApp: plugin('ExternalApp', {
    /** Another application, or its pages on the web where the phone doesn't have it. */
    launch: sends((appUri: string, browserUri: string) => [appUri, browserUri]),
    openDeepLinkInBrowser: sends((url: string) => [url]),
  }),

  featureFlags: plugin('FeatureFlags', {
    getFlag: sends((key: string, otherwise: boolean) => [key, otherwise]).promises<boolean>(),
  }),

  pushNotifications: plugin('PushNotifications', {
    isRemoteNotificationsEnabled: sends().answers<boolean>(),
    requestRemoteNotificationAuthorization: sends().answers(),
    uploadPushTokenToGateway: sends(),
    deregister: sends().answers(),
  }),

  googleWallet: plugin('GoogleWallet', {
    addToWallet: sends((cardIndex: number) => [cardIndex]).answers<unknown, string>(),
    /** The last digits of the cards in the wallet. */
    getProvisionedCards: sends().answers<string[]>(),
  }),

  cardProvisioner: plugin('CardProvisioner', {
    start: sends((cardIndex: number, holder: string, digits: string, description: string) => [
      cardIndex,
      holder,
      digits,
      description,
    ]).answers(),
    getProvisionedCards: sends().answers<AppleWallet>(),
    hide: sends(),
  }),

  cashLens: plugin('CashLens', {
    launch: sends((baseUri: string, path: string, token: string) => [baseUri, path, token]),
  }),

  /** Screens of the phone's own. Test for one that only some phones offer, and show the application's own otherwise. */
  nativeView: plugin(
    'NativeView',
    {
      checkCookies: sends().answers(),
      hideAll: sends(),
      showTransactionDetails: sends((details: object, enhanced: object | null) => [details, enhanced]),
      showReportLostOrStolenCard: sends((cardIndex: number) => [cardIndex]),
      showNativeProfileAndSettings: sends(),
      redirectToWebRouteViaNativeProfileAndSettings: sends((route: string) => [route]),
      navigateToNativeScreenAfterLogoutComplete: sends((handOver: { NavigateTo: string; UserName: string | null }) => [
        handOver,
      ]),
      /** On Android, when Back finds nothing to go back to. */
      showNative: sends(),
      /** On Android, Back on the login screen. */
      handleNativeLoginBackButton: sends(),
    },
    {
      getToggle,
      showShareAccountDetails: sends((details: object) => [details]),
      /** Answers 0 when the phone's screen has taken over, 1 when the member may go on. */
      showCddIntercept: sends().answers<number>(),
      showCookieDetails: sends(),
      showGamblingControls: sends((cardIndex: number) => [cardIndex]),
      showAuthUplift: sends(),
      showAccountList: sends(),
      showHomeLayoutSettings: sends(),
      showLivePerson:
        (send: Send) =>
        (success: () => void, failure: () => void, ...details: ChatDetails) =>
          send('showLivePerson', details, success, failure),
      showGooglePrivacyWarning: sends().answers(),
      showBiometricsSubMenu: sends(),
      showMoreWaysToContactUsScreen: sends(),
      showEnrolment: sends(),
      showPassnumberSelfieEnrolment: sends((enrolmentOptions: object) => [enrolmentOptions]),
      showSupportNeeds: sends(),
      showManageCards: sends(),
      showPaperlessSettings: sends(),
      showTapStashSettings: sends(),
      showLogIn: sends(),
      showTextAlerts: sends(),
      showMyDocuments: sends(),
      showMakeATransfer: sends((accountIndex: number) => [accountIndex]),
      showChangePassnumber: sends((cardReader: string) => [cardReader]),
      showPaymentsHub: sends(),
      showSecureMessage: sends(),
      showLogout: sends(),
      showBalanceTransfer: sends((accountIndex: number) => [accountIndex]),
      showExpiredMessage: sends(),
      showOB: sends(),
      showQuickBalanceSettings: sends(),
      openShortcut: (send: Send) => (opened: () => void, shortcut: string) => send('openShortcut', [shortcut], opened),
    },
  ),
}

const whereOffered = {
  /** The phone's tab bar: accounts, payments, apply, help. */
  tabNavigation: plugin('TabNavigation', {
    show: sends((index: number | null) => [index]),
    hide: sends(),
  }),

  slideMenu: plugin('SlideMenu', {
    show: sends(),
    hide: sends(),
    getIsShown: sends().calls<boolean>(),
    setIsEnabled: sends((enabled: boolean) => [enabled]),
  }),

  crashlytics: plugin('Crashlytics', {
    log: sends((text: string) => [text]),
    logObj: sends((details: object) => [JSON.stringify(details)], 'log'),
    logException: sends((report: Record<string, unknown>) => [
      JSON.stringify(Object.assign(report, { exception: 'true' })),
    ]),
  }),

  medallia: plugin('Medallia', {
    showForm: sends((survey: string) => [survey]).answers<unknown, string>(),
    closeEngagement: sends().answers(),
  }),

  /** Lets the member choose one of their contacts. */
  contactChooser: plugin('ContactChooser', { chooseContact }),

  /** Notifications on the member's watch. */
  wear: plugin('Wear', {
    setNotificationsEnabled: sends((enabled: boolean) => [enabled]).answers(),
    getNotificationsStatus: sends().answers(),
  }),

  /** The phone's own request for a review in its store. */
  feedback: plugin('Feedback', {
    supported: sends().calls<boolean>(),
    request: sends(),
  }),
}

type Plugins<Table extends Record<string, (bridge: NativeBridge) => unknown>> = {
  [Name in keyof Table]: ReturnType<Table[Name]>
}

export type QmPlugins = Plugins<typeof onEveryPhone> & Partial<Plugins<typeof whereOffered>>

declare global {
  interface Window {
    nativeBridge?: NativeBridge
    qmPlugins?: QmPlugins
  }
}

/** Everything the application has from the phone beyond the web view. There once `connectPlugins` was called. */
export const qmPlugins = {} as QmPlugins

/** Connects the plugins to the phone. To be awaited before anything else starts: then the kind of biometry is known. */
export async function connectPlugins(bridge = window.nativeBridge): Promise<void> {
  if (!bridge) throw new Error('The application needs a phone: window.nativeBridge is missing')
  const present = Object.entries({ ...onEveryPhone, ...offeredBy(bridge, whereOffered) })
  for (const name of Object.keys(qmPlugins)) Reflect.deleteProperty(qmPlugins, name)
  for (const [name, connect] of present) Object.assign(qmPlugins, { [name]: connect(bridge) })
  window.qmPlugins = qmPlugins

  const { biometry } = qmPlugins
  biometry.type = await new Promise<string>((resolve) => bridge.exec('Biometry', 'biometryType', [], resolve))
  biometry.capable = biometry.type !== 'none'
}

/** Settles its promise first and then calls back, in either case without a value. */
function updateClid(send: Send) {
  return (success?: () => void, failure?: () => void): Promise<void> => {
    const updated = new Promise<void>((resolve, reject) => {
      const done = () => {
        resolve()
        success?.()
      }
      const failed = (reason: unknown) => {
        reject(reason)
        failure?.()
      }
      send('updateCLID', [], done, failed)
    })
    // Who gave a callback for the failure has dealt with it and need not look at the promise.
    if (failure) updated.catch(() => {})
    return updated
  }
}

/** Calls back with the two encrypted blocks apart. */
function givesBlocks<Given extends unknown[] = []>(values: (...given: Given) => unknown[] = () => []) {
  type Callbacks = [success: (rsa: string, aes: string) => void, failure?: (reason: unknown) => void]
  return (send: Send, name: string) =>
    (...given: [...Given, ...Callbacks]): void => {
      const [success, failure] = given.slice(values.length) as unknown as Callbacks
      const sent = values(...(given.slice(0, values.length) as Given))
      send(name, sent, ([rsa, aes]: [string, string]) => success(rsa, aes), failure)
    }
}

/** A switch of the phone's. Where it fails, it answers why in place of the value. */
function getToggle(send: Send) {
  return (key: string): Promise<unknown> => new Promise((resolve) => send('getToggle', [key], resolve, resolve))
}

/** What the chooser answers where the member has refused it their contacts for good. */
export const permissionDenied = 'Permission denied permanently.'

/** Tells a contact's telephone number only. Like any stranger's words it is text, never markup. */
function chooseContact(send: Send) {
  return (success: (phoneNumber: string) => void, failure?: (reason: string) => void): void =>
    send('chooseContact', [], ({ phoneNumber }: { phoneNumber: string }) => success(phoneNumber), failure)
}

function asText(payload: unknown): string {
  return typeof payload === 'string' ? payload : JSON.stringify(payload)
}

function jsonOrText(answer: unknown): unknown {
  try {
    return JSON.parse(answer as string)
  } catch {
    return answer
  }
}
