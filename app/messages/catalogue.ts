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
import { setCatalogue } from './show'
import { verificationMessages } from './verification'

/** Put together when a message is needed, which is seldom. */
const catalogue = () => ({
  ...mainFrom001(),
  ...mainFrom200(),
  ...mainFrom300(),
  ...mainFrom400(),
  ...authorisationMessages(),
  ...biometricMessages(),
  ...challengeMessages(),
  ...rejectMessages(),
  ...verificationMessages(),
  ...consentMessages(),
})

type Catalogue = ReturnType<typeof catalogue>
export type MessageCode = keyof Catalogue
export const messageCodes = () => Object.keys(catalogue()) as MessageCode[]

/** A code written out must be in the catalogue. One that came from the service is any text, and is looked up. */
export type KnownCode<C extends string> = string extends C ? C : C extends MessageCode ? C : never

export type ArgumentsOf<C extends string> = C extends MessageCode
  ? Catalogue[C] extends (...args: infer A) => Entry
    ? A
    : []
  : unknown[]

/** Builds the message of a code, new each time. */
export function getMessage<C extends string>(code: KnownCode<C>, ...args: ArgumentsOf<C>): Message {
  const entries: Record<string, Entry | ((...args: never[]) => Entry)> = catalogue()
  if (!Object.hasOwn(entries, code)) throw new Error(`Message "${code}" not found`)
  const entry = entries[code] as Entry | ((...args: unknown[]) => Entry)
  if (typeof entry !== 'function') return build(code, entry)
  const message = build(code, entry(...args))
  // What callers fill in may be a name or a number of the member's: analytics get the wording without it.
  const { title: waTitle, text: waText } = build(code, entry()).config
  message.config = { waTitle, waText, ...message.config }
  return message
}

setCatalogue(getMessage)
