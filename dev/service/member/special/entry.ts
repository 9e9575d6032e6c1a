import { MarketingPreferenceIndicator } from '#model/enums/customer'
import { inDays } from '../days'
import { missedMessages, waitingMessages } from '../sample/messages'
import type { Changes } from '../special'

const { Unspecified } = MarketingPreferenceIndicator

/** Members who meet something else on the way to their accounts. */
export const entryMembers = {
  unregistered(member) {
    member.registered = false
  },
  /** The society has yet to check them against the sanctions lists, and says so with their accounts. */
  held(member) {
    member.isHeld = true
  },
  withoutCardReader(member) {
    member.hasCardReader = false
  },
  withoutMobile(member) {
    member.phones.mobile = ''
  },
  /** One more than they may have. */
  manyPhones(member) {
    for (const [index, name] of ['Work phone', 'Spare phone', "Jo's phone", 'New tablet'].entries()) {
      member.devices.push({ guid: `a-phone-${index}`, name, lastUsed: inDays(-7 * index - 3), biometricKey: null })
    }
  },
  /** They haven't said yet whether they want to hear from the society. */
  undecided(member) {
    member.marketing = { email: Unspecified, mail: Unspecified, online: Unspecified, phone: Unspecified }
  },
  /** Their last login is too long ago for what is shown before the next. */
  longAway(member) {
    member.security.lastLogin = inDays(-120)
  },
  /** Purchases wait for their approval. */
  buying(member) {
    member.secureMessages = [...waitingMessages(), ...missedMessages()]
  },
  /** Since their last login, they have missed some. */
  missedMessages(member) {
    member.hasNewMissedMessages = true
  },
} satisfies Changes
