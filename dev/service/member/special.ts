import type { Member } from './member'
import { entryMembers } from './special/entry'

/** What sets a member apart from the sample member, by a name to ask for them under. Several can come together. */
export type Changes = Record<string, (member: Member) => void>

const changes = { ...entryMembers } satisfies Changes

export type SpecialMember = keyof typeof changes
export const specialMembers: Changes = changes
