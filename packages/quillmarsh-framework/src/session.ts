const entry = <T>(): T | null => null

/** The named values of a login session. Each has its accessors: `session.getCanary()`, `session.setCanary(value)`. */
const predefinedEntries = {
  rsaIndex: entry<string>(),
  firstRun: entry<string>(),
  newFeatureStartDate: entry<string>(),
  greeting: entry<string>(),
  paymentToken: entry<string>(),
  /** Proves to the service that a request comes from the application the phone started. */
  canary: entry<string>(),
  /** The back end runs its fall-back processing, and screens withhold features. */
  standInProcessActivated: entry<boolean>(),
  customers: entry<unknown>(),
  lastLoginDateTime: entry<Date>(),
  lastServerResponseTimestamp: entry<Date>(),
  deviceId: entry<string>(),
  customerNumber: entry<string>(),
  rcaStatus: entry<number>(),
  tourVersionSeen: entry<boolean>(),
  unSanctionsPending: entry<boolean>(),
  SGReachedAccountIndexes: entry<number[]>(),
  eligibleToViewCashLens: entry<boolean>(),
  cashLensCustomerInformation: entry<unknown>(),
  feedbackRequested: entry<boolean>(),
  paymOptIn: entry<boolean>(),
  newFeatureDuration: entry<number>(),
  membershipYearMessage: entry<string>(),
  membershipDuration: entry<unknown>(),
  authUrl: entry<string>(),
  displayAuthUpliftMenu: entry<boolean>(),
  deviceUpliftStatus: entry<boolean>(),
  authUpliftJourneyType: entry<number>(),
  selfieStatus: entry<number>(),
}

type Predefined = typeof predefinedEntries
type Accessors = {
  [K in keyof Predefined as `get${Capitalize<K>}`]: () => Predefined[K]
} & {
  [K in keyof Predefined as `set${Capitalize<K>}`]: (value: Predefined[K]) => void
}

/** All other entries, each under a name of its own. The application declares there what it keeps. */
export interface SessionEntries {
  /** Requests whose answers are shared. */
  apiInstanceMap: Map<string, unknown>
  /** The turn of the last change that nobody knows the outcome of. */
  answersOutdatedAt: number
}

/**
 * Everything that belongs to one login, in memory only. Once cleared it stays unusable: the next login begins with a
 * new start of the application.
 */
class SessionStore {
  private entries: Map<string, unknown> | null = new Map()
  private temporaryEntries = 0

  constructor() {
    for (const name of Object.keys(predefinedEntries)) {
      const accessor = name.charAt(0).toUpperCase() + name.slice(1)
      Object.assign(this, {
        [`get${accessor}`]: () => this.read(predefinedKey(name)),
        [`set${accessor}`]: (value: unknown) => this.write(predefinedKey(name), value),
      })
    }
  }

  /** One that is named like a predefined entry is still another entry. */
  get<K extends keyof SessionEntries>(key: K): SessionEntries[K] | null {
    return this.read(key) as SessionEntries[K] | null
  }

  set<K extends keyof SessionEntries>(key: K, value: SessionEntries[K] | null): void {
    this.write(key, value)
  }

  /** Keeps each value under its name: the predefined entry's, where there is one. */
  applyData(values: object): void {
    for (const [name, value] of Object.entries(values)) {
      this.write(name in predefinedEntries ? predefinedKey(name) : name, value)
    }
  }

  /** What `setTemp` kept under the id, which may come as text from a route. */
  getTemp<T = unknown>(id: number | string): T | null {
    return this.read(temporaryKey(id)) as T | null
  }

  /** Keeps a value for the next screen and returns the id that travels in its route. */
  setTemp(value: unknown): number | null {
    const entries = this.open()
    if (!entries) return null
    const id = Date.now() + this.temporaryEntries++
    entries.set(temporaryKey(id), value)
    return id
  }

  get hasEnded(): boolean {
    return this.entries === null
  }

  clear(): void {
    this.open()?.clear()
    this.entries = null
  }

  private read(key: string): unknown {
    return this.open()?.get(key) ?? null
  }

  private write(key: string, value: unknown): void {
    this.open()?.set(key, value)
  }

  private open(): Map<string, unknown> | null {
    if (!this.entries) console.warn('Session has been cleared')
    return this.entries
  }
}

const predefinedKey = (name: string) => `__predefined__${name}`
const temporaryKey = (id: number | string) => `__temp__${id}`

export const session = new SessionStore() as SessionStore & Accessors
