import type { Changes } from '../special'

/** Members who meet something else on the way to their accounts. */
export const entryMembers = {
  unregistered(member) {
    member.registered = false
  },
  /** The society has yet to check them against the sanctions lists, and says so with their accounts. */
  held(member) {
    member.isHeld = true
  },
} satisfies Changes
