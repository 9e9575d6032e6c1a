import { session } from '#framework/session'
import { PhoneStorage } from '#phone/storage'
import { convert } from '#screen/kinds'

const DAY = 24 * 60 * 60 * 1000
const ignore = () => {}

const longAgo = () => new Date(1990, 0, 1)

/** When each menu entry and tab was first seen. One that the phone has no date for counts as seen long ago. */
const featureDates: Record<string, Date> = {
  slidenav_accounts: longAgo(),
  slidenav_payments: longAgo(),
  slidenav_products: longAgo(),
  slidenav_settings: longAgo(),
  slidenav_contacts: longAgo(),
  slidenav_cards: longAgo(),
  tabbar_savingsGoal: longAgo(),
  slidenav_verificationmsgs: longAgo(),
}

/** The "new" badges of menu entries and tabs. (BABR1523) */
export const featureBadges = {
  /** Fetches the dates kept on the phone, then keeps the whole table there. Fails for nobody. */
  async loggedIn(): Promise<void> {
    const stored = await PhoneStorage.getUiFeatures().catch(() => null)
    if (!stored) return
    for (const feature of Object.keys(featureDates)) featureDates[feature] = stored[feature] ?? featureDates[feature]!
    PhoneStorage.setUiFeatures(featureDates).catch(ignore)
  },

  isNew(feature: string): boolean {
    const seen = featureDates[feature]
    return seen !== undefined && Date.now() - seen.getTime() < Number(session.get('NewFeatureDuration') ?? 0)
  },
}

/** An account as far as its badge goes. The details are plain JSON: dates in them are texts. */
interface PossiblyNewAccount {
  AccountNumber: string
  AccountNewnessDetails: {
    AccountIsNew?: boolean | null
    AccountNewIfNotSeenBefore?: string | null
    SeeingAccountAt?: string | null
  } | null
}

let accountDates: Record<string, Date> | null = null

/** The "NEW" badge of accounts. (BABR2076) */
export const accountBadges = {
  /** Needed once before `execute` can be trusted. Fails for nobody. */
  async prepare(): Promise<void> {
    if (accountDates) return
    const stored = await PhoneStorage.getCcSeenDates().catch(() => null)
    accountDates ??= stored
  },

  /** The service may decide itself. Otherwise an account is new if it was first seen after the date the service names. */
  execute({ AccountNumber, AccountNewnessDetails: details }: PossiblyNewAccount): boolean {
    if (!details) return false
    if ('AccountIsNew' in details) return Boolean(details.AccountIsNew)
    if (!accountDates) return false
    const seen = accountDates[AccountNumber] ?? convert.date(details.SeeingAccountAt)
    const newSince = convert.date(details.AccountNewIfNotSeenBefore)
    if (seen && !(AccountNumber in accountDates)) {
      accountDates[AccountNumber] = seen
      PhoneStorage.setCcSeenDates(accountDates).catch(ignore)
    }
    return seen !== null && newSince !== null && newSince < seen
  },
}

/** The "NEW" badge of a card: ordered less than three weeks ago. (BABR2166) */
export function isNewCard(ordered: Date | null): boolean {
  return ordered !== null && Date.now() - ordered.getTime() < 21 * DAY
}
