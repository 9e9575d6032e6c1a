/*
 * Maps the service and action names that the application calls to what this phone does. The values
 * of a call become the arguments; a returned value goes to the success callback, and a thrown
 * Refusal hands its value to the failure callback. Actions that ask the member something wait for
 * a sheet shown under an owner's name. The dismiss and hide actions close sheets by that name, and
 * the waiting question then receives null, just as if the member had dismissed it.
 */
import type { NativeResponse } from '#framework/external'
import { html } from '#screen/markup'
import {
  enlargeText,
  exit,
  keepPreviousPage,
  leaveFor,
  openRoute,
  openSetting,
  secrets,
  serviceKeys,
  start,
} from './application'
import { pickDate, pickItem } from './choosers'
import { memberIsIdle, removeTimers } from './idle'
import { isProvider, visitProvider } from './provider'
import { Refusal } from './refusal'
import { makeRequest } from './requests'
import { say, show, showIndicator, showLoading, showTabs, takeAway } from './screen'
import { storage } from './storage'
import { switched } from './switches'
import { type Blocks, encrypt, fill, hash, isSigned, makeBiometricKey, seal, sign, unseal } from './vault'

/** What the phone does at each action; what it returns goes to the success callback. */
type Service = Record<string, (...values: never[]) => unknown>

/** Digits of the cards in the wallet. */
const wallet = new Set<string>()

const yes = () => true
const no = () => false
/**
 * Returning nothing still counts as success: the application's callback runs, without a value.
 */
const nothing = () => {}

export const services: Record<string, Service> = {
  RequestHandler: {
    async makeRequest(...request: Parameters<typeof makeRequest>): Promise<NativeResponse> {
      const response = await makeRequest(...request)
      // A response without a status, such as { timedout: true }, has not arrived either. The whole
      // response goes to the failure callback, so the application can tell a lost connection from
      // an answer of 404.
      const arrived = response.status && response.status >= 200 && response.status < 300
      if (!arrived) throw new Refusal(response)
      return response
    },
    /** A page may not see where an address leads, but the service may. */
    async followSingleRedirect(url: string): Promise<string> {
      // Encoding keeps the question marks and ampersands of the address inside this one parameter.
      const response = await fetch(`/desk/redirect?url=${encodeURIComponent(url)}`)
      if (!response.ok) throw new Refusal(`${url} leads nowhere`)
      return response.text()
    },
  },

  Security: {
    webAppReady: nothing,
    async verifySignature(text: string, signature: string): Promise<void> {
      // Success has no value, and a wrong signature is a refusal, not false. The key is read at
      // each call because every start fetches new ones.
      if (!(await isSigned(text, signature, serviceKeys().signing))) throw new Refusal('The signature is not right')
    },
    generateHash: hash,
    // The function around it is needed: randomUUID throws when it is called detached from crypto.
    generateRandomID: () => crypto.randomUUID(),
    async encrypt(payload: string) {
      // Read at the time of the call, because every start of the application makes a new token.
      const { paymentToken } = secrets()
      return { ...(await encryptForService(payload)), paymentToken, nlidCount: 1 }
    },
    // This action answers the blocks as the object that encrypt gives, while the next one answers
    // a list of two texts. The application receives different shapes.
    generateEnrolmentEncryptedBlocks: (answer: object) => encryptForService(JSON.stringify(answer)),
    async generateRcaChallengeEncryptedBlock(answer: object): Promise<string[]> {
      return pair(await encryptForService(JSON.stringify(answer)))
    },
    ...Object.fromEntries(
      [
        'generateRiskyProcessMaaFPassNumberEncryptedBlocks',
        'generateRiskyProcessRcaEncryptedBlocks',
        'generateLoginEncryptedBlock',
        'generateRcaEnabledLoginEncryptedBlock',
        'generateMobileGuidLoginEncryptedBlock',
      ].map((action) => [action, async (answer: unknown) => pair(await encryptForService(JSON.stringify(answer)))]),
    ),
    encryptNewCredentials: encryptCredentials,
    encryptUpdatedCredentials: encryptCredentials,
    encryptAdhocAes: seal,
    decryptAdhocAes: unseal,
    updateCLID: nothing,
  },

  Biometry: {
    biometryType: () => switched('biometry'),
    enabled: () => switched('biometry') !== 'none',
    async generateKeyPair(): Promise<string[]> {
      return pair(await encryptForService(JSON.stringify(await makeBiometricKey())))
    },
    authenticate: async (canary: string) => pair(await encryptForService(JSON.stringify({ canary }))),
    // Asks the member first and signs only after the second button. The list is signed as JSON
    // text with the phone's secrets filled in.
    async sign(list: string[]): Promise<string> {
      const face = switched('biometry') === 'face'
      const choice = await show({
        owner: 'Biometry',
        look: 'alert',
        title: face ? 'Look at your phone' : 'Touch the sensor',
        body: 'Quillmarsh would like to recognise you.',
        buttons: ['Cancel', face ? 'Show my face' : 'Touch'],
      })
      // Cancel and a dismissed sheet both become "None". Only after the second button does the
      // switch decide how the recognition ends.
      const outcome = choice?.button === 1 ? switched('recognition') : 'None'
      const signature = outcome === '' ? await sign(fill(JSON.stringify(list), secrets())) : null
      if (signature) return signature
      // When recognition succeeded but sign gave no signature, the action is "TechnicalError".
      // Otherwise it is the outcome itself, for example "None" after Cancel.
      throw new Refusal({ Action: outcome || 'TechnicalError', NativeCode: '0', Message: 'Not recognised' })
    },
    update: nothing,
    dismiss: () => takeAway('Biometry'),
  },

  LocalStorage: {
    getObject: storage.get,
    setObject: storage.set,
    removeObject: storage.remove,
    resetLocalStorage: storage.clear,
  },

  LoadingScreen: {
    show: () => showLoading('still'),
    hide: () => showLoading('gone'),
    setIndicatorLoading: () => showLoading('working'),
    showApiLoading: (text: string) => showIndicator(text),
    hideApiLoading: () => showIndicator(null),
  },

  TimeoutPlugin: {
    // The call stays unanswered until the member has been idle for the whole duration, and the
    // text then names the timer that elapsed. After removeTimers no answer comes at all.
    async setActivityTimer(duration: number): Promise<string> {
      await memberIsIdle(duration)
      return 'logoutTimer'
    },
    // Each call winds a timer of its own, so a warning and a logout can be pending together, and
    // the shorter one elapses first.
    async setActivityWarningTimer(duration: number): Promise<string> {
      await memberIsIdle(duration)
      return 'popupTimer'
    },
    removeTimers,
  },

  Restart: { restart: () => start() },

  Dialogs: {
    async alert(text: string, title: string, button: string): Promise<void> {
      await show({ owner: 'Dialogs', look: 'alert', title, body: text, buttons: [button] })
    },
    async confirm(text: string, title: string, buttons: string[]): Promise<number> {
      const choice = await show({ owner: 'Dialogs', look: 'alert', title, body: text, buttons })
      // Buttons count from 1 here, which leaves 0 for a dismissed question. The second button has
      // position 1 and answers 2.
      return choice ? choice.button + 1 : 0
    },
    dismiss: () => takeAway('Dialogs'),
  },

  System: { openInBrowser, exit },
  ExternalApp: {
    // Nothing else is installed here.
    launch: (_appUri: string, browserUri: string) => openInBrowser(browserUri),
    openDeepLinkInBrowser: openInBrowser,
  },

  DatePickerPlugin: { date: pickDate, monthYear: pickDate, hide: () => takeAway('DatePickerPlugin') },
  Picker: { show: pickItem, hide: () => takeAway('Picker') },

  // The browser's own keyboard comes and goes by itself, and the bridge reports it.
  Keyboard: { showKeyboard: nothing, hideKeyboard: nothing },

  MobileAccessibility: {
    isScreenReaderRunning: () => switched('reader') === 'on',
    isClosedCaptioningEnabled: no,
    isGuidedAccessEnabled: no,
    isInvertColorsEnabled: no,
    isMonoAudioEnabled: no,
    isTouchExplorationEnabled: () => switched('reader') === 'on',
    // Only hands the percentage back. The size of the text changes through the action below.
    setTextZoom: (percent: number) => percent,
    usePreferredTextZoom: enlargeText,
    speak: say,
    stop: () => say(''),
    resetFocus: nothing,
  },

  ADB: { trackState: nothing, trackAction: nothing, setLoginType: nothing },
  AnalyticsBridge: { setPreviousPage: keepPreviousPage },
  Crashlytics: {
    log: (text: string) => console.info(text),
    logException: (report: string) => console.error(report),
  },

  CookiePreferences: {
    getCookiePreferences: () => ({
      wasCookieAmended: false,
      cookieList: { userExperience: true, marketing: true, customisation: true },
      cookieConsentDate: '2026-01-05T09:00:00',
      cookieMethod: 'AcceptAll',
    }),
    setCookieAmendedFlagFalse: nothing,
  },

  FeatureFlags: {
    // A default of true wins, so the switch can turn flags on but not off. Splitting compares
    // whole names, so "cards" does not turn on "card".
    getFlag: (key: string, otherwise: boolean) => otherwise || switched('flags').split(',').includes(key),
  },

  PushNotifications: {
    isRemoteNotificationsEnabled: yes,
    async requestRemoteNotificationAuthorization(): Promise<boolean> {
      const choice = await show({
        owner: 'PushNotifications',
        look: 'alert',
        title: 'Quillmarsh would like to send you notifications',
        body: 'You can change this in the settings of your phone.',
        buttons: ["Don't allow", 'Allow'],
      })
      // A dismissed question has no button and so answers false, the same as the first button.
      return choice?.button === 1
    },
    uploadPushTokenToGateway: nothing,
    deregister: nothing,
  },

  GoogleWallet: {
    async addToWallet(cardIndex: number): Promise<void> {
      // Comes before the rest because it throws when the member does not agree. The card is then
      // neither fetched nor added.
      await addToWallet('your card')
      const { digits } = await (await fetch(`/desk/card?index=${cardIndex}`)).json()
      // The set lives outside the application's frame, so a card stays in the wallet over a
      // restart. Adding it twice leaves one entry.
      wallet.add(digits)
    },
    // Answers travel as JSON, in which a Set would turn into an empty object, so the digits go as
    // a list.
    getProvisionedCards: () => [...wallet],
  },
  CardProvisioner: {
    // Here the digits come with the call, so nothing is fetched, but the member is still asked
    // first.
    async start(_cardIndex: number, _holder: string, digits: string, description: string): Promise<void> {
      await addToWallet(description)
      wallet.add(digits)
    },
    getProvisionedCards: () => ({
      cards: Object.fromEntries([...wallet].map((digits) => [digits, { inPhoneWallet: true, inWatchWallet: false }])),
      watchIsPaired: false,
    }),
    hide: () => takeAway('Wallet'),
  },

  CashLens: { launch: () => nativeScreen('Spending insights') },

  Medallia: {
    async showForm(): Promise<void> {
      await show({ owner: 'Medallia', look: 'drawer', title: 'How are we doing?', buttons: ['Well', 'Not so well'] })
    },
    closeEngagement: () => takeAway('Medallia'),
  },

  TabNavigation: {
    // With null the tabs are visible and none is marked as the current page.
    show: (index: number | null) => showTabs(true, index),
    hide: () => showTabs(false),
  },

  NativeView: {
    checkCookies: nothing,
    hideAll: () => takeAway('NativeView'),
    showTransactionDetails,
    showLivePerson: () => nativeScreen('Chat with us'),
    showMoreWaysToContactUsScreen: () => nativeScreen('More ways to contact us'),
    showGamblingControls: () => nativeScreen('Gambling'),
    showReportLostOrStolenCard: () => nativeScreen('Report a lost or stolen card'),
    // This phone has no settings and no home of its own: the application's screens take their place.
    redirectToWebRouteViaNativeProfileAndSettings: openSetting,
    // The application opens its blank screen right after the call, and would cover a route opened at once.
    showNativeProfileAndSettings: () => window.setTimeout(openRoute, 500, 'mysettings?skipTrackState=true'),
    showNative: () => window.setTimeout(openRoute, 500, 'accountlist'),
    // Calls start without arguments on purpose: a value passed on from the application would be
    // taken for a device, and the storage prepared for it.
    navigateToNativeScreenAfterLogoutComplete: () => start(),
    handleNativeLoginBackButton: exit,
  },
}

/**
 * The secrets must go in before the encryption, as the text cannot be changed afterwards. Secrets
 * and key are both looked up at each call, so they belong to the current start.
 */
function encryptForService(payload: string): Promise<Blocks> {
  return encrypt(fill(payload, secrets()), serviceKeys().encryption)
}

/**
 * The order matters to whoever reads the answer by position. In encryptCredentials the same order
 * gives the RSA block, a dot and the AES block.
 */
function pair({ rsa, aes }: Blocks): string[] {
  return [rsa, aes]
}

/** One text holds both blocks. */
async function encryptCredentials(text: string): Promise<string> {
  return pair(await encryptForService(text)).join('.')
}

/**
 * A provider's address opens the provider's page, from which the application may be started again
 * with a link. Any other address is shown on a sheet, with the application paused until that
 * closes.
 */
function openInBrowser(url: string) {
  if (isProvider(url)) return visitProvider(url)
  // Only web, telephone, mail and text message addresses become a link. Anything else is shown as
  // plain text. Capitals do not matter, so "TEL:" counts too.
  const isPlace = /^(https?|tel|mailto|sms):/i.test(url)
  return leaveFor({
    owner: 'System',
    look: 'full',
    title: /^tel:/i.test(url) ? 'Phone' : 'Browser',
    body: isPlace ? html`<a href="${url}" target="_blank" rel="noopener">${url}</a>` : url,
    buttons: ['Back to Quillmarsh'],
  })
}

/**
 * Returns only when the member chose Add. Cancel, a dismissed sheet and one taken away all throw,
 * so callers can go on without a check, and the failure callback receives "cancelled".
 */
async function addToWallet(card: string): Promise<void> {
  const choice = await show({
    owner: 'Wallet',
    look: 'drawer',
    title: `Add ${card} to your wallet?`,
    buttons: ['Add', 'Cancel'],
  })
  if (choice?.button !== 0) throw new Refusal('cancelled')
}

/**
 * Settles when the screen is closed, by the member or by hideAll, so the application's call is
 * answered only then.
 */
async function nativeScreen(title: string): Promise<void> {
  const body = 'Here the phone shows a screen of its own.'
  await show({ owner: 'NativeView', look: 'full', title, body, buttons: ['Close'] })
}

interface Transaction {
  Heading: string
  AdditionalData: string
  Amount: number
  /**
   * Arrives as text, since messages are JSON, and has to be in a form that the Date constructor
   * reads.
   */
  Date: string
  Location: string
  RunningBalance: number | null
}

async function showTransactionDetails(transaction: Transaction, merchant: { Address?: string; Phone?: string } | null) {
  const pounds = new Intl.NumberFormat('en-GB', { style: 'currency', currency: 'GBP' })
  const rows = {
    Amount: pounds.format(transaction.Amount),
    Date: new Date(transaction.Date).toLocaleDateString('en-GB', { dateStyle: 'long' }),
    Details: transaction.AdditionalData,
    Location: merchant?.Address ?? transaction.Location,
    Telephone: merchant?.Phone,
    'Balance afterwards': transaction.RunningBalance === null ? null : pounds.format(transaction.RunningBalance),
  }
  // Rows without a value are left out. The balance is formatted before this, so 0 has become
  // "£0.00" and stays, while null drops its row.
  const shown = Object.entries(rows).filter(([, value]) => value)
  await show({
    owner: 'NativeView',
    look: 'full',
    title: transaction.Heading,
    body: html`<dl>${shown.map(([name, value]) => html`<dt>${name}</dt><dd>${value}</dd>`)}</dl>`,
    buttons: ['Close'],
  })
}
