/*
 * Holds the table of settings from which the menu is drawn and by which a tap finds its
 * destination. Each entry couples a title and an icon with a condition for being shown and with
 * one or two destinations: a screen of the phone, a route of the application, or both. The grouped
 * form gives the menu its sections and their order, while the flat form serves lookups by name.
 * Both hold the same entry objects, so a change in the groups reaches the two of them.
 */
import type { IconName } from '#ccl/icons'
import { contentText } from '#framework/cms'
import type { FeatureFlag } from '#phone/feature-switches'
import type { qmPlugins } from '#phone/plugins'
import { biometryKind } from '../shared/biometrics'

/**
 * An entry with both native and route uses the route when the phone's screen is lacking or
 * switched off. One with native alone leads nowhere in that case, so it needs a condition in shown
 * or a fallback of its own, as logOut has.
 */
interface Entry {
  title: () => string
  icon?: () => IconName
  /** The field that says whether there is such an entry for this member on this phone. */
  shown?: Shown
  /** The phone's own screen, which takes the place of the application's where it is offered. */
  native?: keyof typeof qmPlugins.nativeView
  /** The phone may offer that screen and still have it switched off. */
  flag?: FeatureFlag
  /**
   * A path that may get a further segment when it is followed: 'changepassnumber' becomes
   * 'changepassnumber/rca', for example.
   */
  route?: string
  /** Another part of the application: there is no way back from there to the settings. */
  isElsewhere?: boolean
}

/**
 * These names are used as keys into the menu's view model, so each needs a field of the same name
 * there. An entry that has no such name is shown to everyone.
 */
type Shown =
  | 'showMyDocuments'
  | 'biometrySupported'
  | 'addAuthUplift'
  | 'allowHomeLayout'
  | 'manageAuthorisationsSupported'
  | 'showMarketingPreference'
  | 'showCookiePreferences'
  | 'isYourSupportVisible'

/**
 * Has to cover each kind that biometryKind() can return, with the same icons as the biometry
 * screen uses. The const assertion keeps the values as literals, which lets them pass as IconName.
 */
const biometryIcons = { face: 'face_id', touch: 'touchid', android: 'android_fingerprint' } as const

/**
 * Wraps a fixed title and icon in functions, so that these entries are read in the same way as
 * those that work theirs out later.
 */
const entry = (title: string, icon: IconName, where: Omit<Entry, 'title' | 'icon'>): Entry => ({
  title: () => title,
  icon: () => icon,
  ...where,
})

/** All that members can set, by group. */
export const groups = {
  security: {
    manageCards: entry('Manage Cards', 'manage_card', { route: 'cardlist' }),
    showMyDocuments: entry('My Documents', 'my_documents', { shown: 'showMyDocuments', native: 'showMyDocuments' }),
    biometrySettings: {
      // Written out without the helper because the icon depends on the phone: for the kind 'touch'
      // it becomes 'touchid' when the menu's rows are made.
      title: () => 'Biometrics',
      icon: () => biometryIcons[biometryKind()],
      shown: 'biometrySupported',
      native: 'showBiometricsSubMenu',
      route: 'biometrysettings',
    },
    changePassnumber: entry('Change Passnumber', 'lock_on', {
      native: 'showChangePassnumber',
      route: 'changepassnumber',
    }),
    manageDevices: entry('Manage Devices', 'manage_devices', { route: 'manageDevices' }),
    verificationMessages: entry('Verification Messages', 'messages', {
      route: 'secureMessage/manage',
      isElsewhere: true,
    }),
    showAuthUplift: entry('Pay without a card reader', 'card_reader', {
      shown: 'addAuthUplift',
      native: 'showAuthUplift',
    }),
  },
  app: {
    configureHomeLayout: entry('Home screen layout', 'screen_layout', {
      shown: 'allowHomeLayout',
      native: 'showHomeLayoutSettings',
    }),
    tapStashSettings: entry('Tap Stash', 'tap_stash_off', {
      native: 'showTapStashSettings',
      flag: 'NativeTapStash',
      route: 'tapstashsettings/show',
    }),
    quickBalanceSettings: entry('Quick Balance', 'stopwatch_on', {
      native: 'showQuickBalanceSettings',
      route: 'quickbalancesettings',
    }),
  },
  communication: {
    paperlessSettings: entry('Paperless Settings', 'paperless', {
      native: 'showPaperlessSettings',
      flag: 'NativePaperlessSettings',
      route: 'paperlessstatements',
    }),
    showTextAlerts: entry('Text Alerts', 'sms_alert', {
      native: 'showTextAlerts',
      flag: 'NativeTextAlerts',
      route: 'notifications/settings',
    }),
    manageAuthorisationsList: {
      // Read from the content store when the rows are made, since the text need not be there yet
      // when this module loads.
      title: () => contentText('BACT1161'),
      icon: () => 'open_banking',
      shown: 'manageAuthorisationsSupported',
      route: 'manageauthorisationslist',
    },
    marketingPreferences: entry('Marketing Preferences', 'marketing_prefs', {
      shown: 'showMarketingPreference',
      route: 'marketingpreference',
    }),
    cookiePreferences: entry('Cookie Preferences', 'personalisation', {
      shown: 'showCookiePreferences',
      native: 'showCookieDetails',
    }),
  },
  support: {
    yourSupportNeeds: entry('Meeting Your Needs', 'accessibility_support', {
      shown: 'isYourSupportVisible',
      native: 'showSupportNeeds',
    }),
  },
  products: {
    productsAndApplications: entry('Products & Applications', 'currency_pound', {
      route: 'productsAndApplications',
      isElsewhere: true,
    }),
  },
  session: {
    logOut: { title: () => 'Log out on this device', native: 'showLogout', flag: 'NativeLogout' },
  },
} satisfies Record<string, Record<string, Entry>>

export type GroupName = keyof typeof groups
/**
 * Merges the groups into one object, so a name must be unique across all of them. If two groups
 * shared one, both rows would be drawn, but each would take its title and destination from the
 * later group.
 */
export const entries: Readonly<Record<string, Entry>> = Object.assign({}, ...Object.values(groups))
