import { LocalStorage } from '#framework/external'
import { convert } from '#screen/kinds'

/** How one value is kept: the phone stores texts only, and answers an empty one for a key it does not know. */
interface Field<T> {
  key: string
  write(value: T): string
  read(text: string): T
}

const text = (key: string): Field<string> => ({ key, write: (value) => value, read: (stored) => stored })

const bool = (key: string): Field<boolean | null> => ({
  key,
  write: (value) => (typeof value === 'boolean' ? String(value) : ''),
  read: (stored) => (stored === '' ? null : stored === 'true'),
})

const json = <T>(key: string): Field<Record<string, T>> => ({ key, write: JSON.stringify, read: parseMap<T> })

const dates = (key: string): Field<Record<string, Date>> => ({
  key,
  write: JSON.stringify,
  read: (stored) =>
    Object.fromEntries(
      Object.entries(parseMap(stored)).flatMap(([name, value]) => {
        const date = convert.date(value)
        return date ? [[name, date]] : []
      }),
    ),
})

/** A text that is no map of values counts as nothing stored, so that it can't lock a member out. */
function parseMap<T>(stored: string): Record<string, T> {
  try {
    const value = JSON.parse(stored)
    return value !== null && typeof value === 'object' && !Array.isArray(value) ? value : {}
  } catch {
    return {}
  }
}

/** What the application keeps on the phone between runs. Texts that hold a time hold it in milliseconds. */
const fields = {
  TouchIDActivated: bool('TOUCH ID ACTIVATED'),
  UiFeatures: dates('UI FEATURE SEEN DATES'),
  CcSeenDates: dates('CC SEEN DATES'),
  PaperlessTimeStamp: text('PAPERLESS TIME STAMP'),
  DeviceGuid: text('MOBILE DEVICE GUID'),
  FeedbackRequested: bool('FEEDBACK REQUESTED'),
  PaperlessPromptDate: text('PAPERLESS PROMPT DATE'),
  PhoneNumberPromptStatus: bool('PhoneNumber Prompt Status'),
  /** By account number, then by payment. */
  DirectDebitCancellationRequests: json<Record<string, true>>('DIRECT DEBIT CANCELLATION REQUESTS'),
  /** When each was sent. */
  PaymentsOnTheirWay: json<number>('PAYMENTS ON THEIR WAY'),
  PushToken: text('PUSH TOKEN'),
  PushTokenDirty: bool('PUSH TOKEN DIRTY'),
  PushSetupSeen: bool('PUSH SETUP SEEN'),
  /** Encrypted before it gets here. */
  EnrichedTransactionCache: text('ENRICHED TRANSACTION CACHE'),
  ApplePayPromptSeen: bool('APPLE PAY PROMPT SEEN'),
  CookieConsentDate: text('COOKIE CONSENT DATE'),
  UserExperienceCookieValue: text('USER EXPERIENCE COOKIE VALUE'),
  PaymentLimitsInfoSeen: bool('PAYMENT LIMITS INFO SEEN'),
  MarketingPreferenceIncomplete: bool('MARKETING PREFERENCE INCOMPLETE'),
}

/** Whoever banks with it. */
const ofThePhone: readonly string[] = [
  'PushToken',
  'PushTokenDirty',
  'CookieConsentDate',
  'UserExperienceCookieValue',
] satisfies (keyof typeof fields)[]

type Fields = typeof fields
type ValueIn<F> = F extends Field<infer T> ? T : never
type Accessors = { [Name in keyof Fields as `get${Name}`]: () => Promise<ValueIn<Fields[Name]>> } & {
  [Name in keyof Fields as `set${Name}`]: (value: ValueIn<Fields[Name]>) => Promise<void>
}

const accessors = Object.fromEntries(
  Object.entries(fields as Record<string, Field<unknown>>).flatMap(([name, { key, read, write }]) => [
    [
      `get${name}`,
      async () => read(await new Promise<string>((done, fail) => LocalStorage.getStoredString([key], done, fail))),
    ],
    [
      `set${name}`,
      (value: unknown) =>
        new Promise<void>((done, fail) => LocalStorage.storeString([key, write(value)], () => done(), fail)),
    ],
  ]),
) as Accessors

/** `getDeviceGuid()`, `setDeviceGuid(guid)` and so on for every field. Each is a round trip to the phone; nothing is cached. */
export const PhoneStorage = {
  ...accessors,
  /** Erases what the phone keeps of the member, before it is set up anew. */
  async forgetMember(): Promise<void> {
    const ofTheMember = Object.entries(fields).filter(([name]) => !ofThePhone.includes(name))
    const erase = ([, { key }]: [string, { key: string }]) =>
      new Promise<void>((done, fail) => LocalStorage.removeStoredString([key], () => done(), fail))
    await Promise.all(ofTheMember.map(erase))
  },
  /** Erases everything the phone keeps for the application. */
  resetLocalStorage: () => new Promise<void>((done, fail) => LocalStorage.resetLocalStorage(() => done(), fail)),
}
