import type { Changes } from '../special'

export const productMembers = {
  /** A customer who isn't a member of the society. */
  customer(member) {
    member.joined = null
  },
} satisfies Changes
