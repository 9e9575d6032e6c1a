import type { Member } from './member'
import { accountMembers } from './special/accounts'
import { borrowingMembers } from './special/borrowing'
import { entryMembers } from './special/entry'
import { productMembers } from './special/products'

/** What sets a member apart from the sample member, by a name to ask for them under. Several can come together. */
export type Changes = Record<string, (member: Member) => void>

const changes = { ...entryMembers, ...accountMembers, ...borrowingMembers, ...productMembers } satisfies Changes

export type SpecialMember = keyof typeof changes
export const specialMembers: Changes = changes
