/*
 * Joins the message lists into one table by code and builds messages from it. The types are
 * derived from that table, so a code written out in a call is checked together with its arguments
 * by the compiler, while one that is merely a string is checked when it is looked up.
 */
import type { Message } from '#framework/message'
import { authorisationMessages } from './authorisations'
import { biometricMessages } from './biometrics'
import { challengeMessages } from './challenges'
import { consentMessages } from './consent'
import { build, type Entry } from './entry'
import { mainFrom001 } from './main-001-199'
import { mainFrom200 } from './main-200-299'
import { mainFrom300 } from './main-300-399'
import { mainFrom400 } from './main-400-999'
import { rejectMessages } from './rejects'
import { verificationMessages } from './verification'

/**
 * Where two lists share a code, the later spread wins. With satisfies the entries are checked but
 * keep their exact types, on which the types below depend.
 */
const catalogue = {
  ...mainFrom001,
  ...mainFrom200,
  ...mainFrom300,
  ...mainFrom400,
  ...authorisationMessages,
  ...biometricMessages,
  ...challengeMessages,
  ...rejectMessages,
  ...verificationMessages,
  ...consentMessages,
} satisfies Record<string, Entry | ((...args: never[]) => Entry)>

export type MessageCode = keyof typeof catalogue
export const messageCodes = Object.keys(catalogue) as MessageCode[]

/** A code written out must be in the catalogue. One that came from the service is any text, and is looked up. */
export type KnownCode<C extends string> = string extends C ? C : C extends MessageCode ? C : never

/**
 * An entry that is a function asks for its parameters, a fixed entry for none.
 */
type ArgumentsOf<C extends string> = C extends MessageCode
  ? (typeof catalogue)[C] extends (...args: infer A) => Entry
    ? A
    : []
  : unknown[]

/** Builds the message of a code, new each time. */
export function getMessage<C extends string>(code: KnownCode<C>, ...args: ArgumentsOf<C>): Message {
  // Looks at own keys only, so a text such as "toString" isn't taken for a message.
  if (!Object.hasOwn(catalogue, code)) throw new Error(`Message "${code}" not found`)
  const entry = catalogue[code as MessageCode] as Entry | ((...args: unknown[]) => Entry)
  return build(code, typeof entry === 'function' ? entry(...args) : entry)
}
