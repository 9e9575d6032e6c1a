import type { Message } from '#framework/message'
import { accountMessages } from './accounts'
import { applicationMessages } from './application'
import { authorisationMessages } from './authorisations'
import { biometricMessages } from './biometrics'
import { borrowingMessages } from './borrowing'
import { cardMessages } from './cards'
import { challengeMessages } from './challenges'
import { consentMessages } from './consent'
import { build, type Entry } from './entry'
import { joiningMessages } from './joining'
import { loginMessages } from './login'
import { passnumberMessages } from './passnumber'
import { paymentMessages } from './payments'
import { productMessages } from './products'
import { rejectMessages } from './rejects'
import { savingMessages } from './saving'
import { settingsMessages } from './settings'
import { setCatalogue } from './show'
import { verificationMessages } from './verification'

const files = distinct([
  accountMessages,
  applicationMessages,
  authorisationMessages,
  biometricMessages,
  borrowingMessages,
  cardMessages,
  challengeMessages,
  consentMessages,
  joiningMessages,
  loginMessages,
  passnumberMessages,
  paymentMessages,
  productMessages,
  rejectMessages,
  savingMessages,
  settingsMessages,
  verificationMessages,
])

type Joined<Files> = Files extends readonly [() => infer First, ...infer Rest] ? First & Joined<Rest> : unknown

/** The codes that two files have. */
type Twice<Files, Seen = never> = Files extends readonly [() => infer First, ...infer Rest]
  ? (keyof First & Seen) | Twice<Rest, Seen | keyof First>
  : never

/** Of two messages with one code the later would silently win, so that doesn't compile. */
function distinct<const Files extends readonly (() => object)[]>(
  files: Files & ([Twice<Files>] extends [never] ? unknown : { twice: Twice<Files> }),
): Files {
  return files
}

/** Put together when a message is needed, which is seldom. */
const catalogue = (): Joined<typeof files> => Object.assign({}, ...files.map((file) => file()))

type Catalogue = ReturnType<typeof catalogue>
export type MessageCode = keyof Catalogue
export const messageCodes = () => Object.keys(catalogue()) as MessageCode[]

/** The service may know more of them. */
export const isKnownCode = (code: string | null): boolean => code !== null && Object.hasOwn(catalogue(), code)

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
  // What callers fill in may be a name or a number of the member's: analytics get the wording without it. Where there is no
  // other wording than the caller's, it is the society's own.
  const { title: waTitle, text: waText } = build(code, entry()).config
  message.config = { ...(waTitle && { waTitle }), ...(waText && { waText }), ...message.config }
  return message
}

setCatalogue(getMessage)
