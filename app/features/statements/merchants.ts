import { Accounts } from '#api/accounts/accounts'
import { qmPlugins } from '#phone/plugins'
import { PhoneStorage } from '#phone/storage'
import { initialOf, type Transaction } from './transactions'

/** What the service knows of a shop. */
interface Merchant {
  MerchantName: string | null
  LogoURL: string | null
  Website: string | null
}

/** What the phone keeps of shops, encrypted, from one login to the next. */
interface Cache {
  /** Up to which set it was cleared. */
  lastClearedDate: number
  data: Record<string, Merchant>
  /** What came with which set. */
  dataDates: Record<string, string[]>
}

/** The set that a statement's shops belong to, and the last one that is out of date. */
interface Sets {
  CacheDateId: number
  MinCacheDateId: number
}

/** More than these the service doesn't look up at once. */
const MOST_KEYS = 480

/** Two payments in one shop are kept apart. */
const cacheKeyOf = ({ Amount, Date, EnrichedInformation }: Transaction) =>
  JSON.stringify([Amount, Date, EnrichedInformation!.Key])

const isPaidInShop = ({ EnrichedInformation }: Transaction) => Boolean(EnrichedInformation?.Key)

/** Knows the shops that a member has paid in. Never fails: a statement can do without. */
export class Merchants {
  private reading: Promise<Cache | null> | null = null
  private cache: Cache | null = null

  /** Reads what the phone keeps. Begun early, it is there before the first statement. */
  open(): Promise<Cache | null> {
    this.reading ??= readCache().then(
      (cache) => (this.cache = cache),
      (error) => {
        this.reading = null
        throw error
      },
    )
    return this.reading
  }

  /** The transactions, with the shops that are known already. */
  recall(transactions: readonly Transaction[], { MinCacheDateId }: Sets): Transaction[] {
    if (!this.cache) return [...transactions]
    const { data } = clear(this.cache, MinCacheDateId)
    return transactions.map((one) => {
      const merchant = isPaidInShop(one) && data[cacheKeyOf(one)]
      return merchant ? withMerchant(one, merchant) : one
    })
  }

  /** Asks for the shops of transactions that come without, and gives back those that have one now, by what they were. */
  async find(
    transactions: readonly Transaction[],
    { CacheDateId, MinCacheDateId }: Sets,
  ): Promise<Map<Transaction, Transaction>> {
    const found = new Map<Transaction, Transaction>()
    const unknown = transactions.filter(isPaidInShop)
    if (!unknown.length) return found
    try {
      await this.open()
    } catch {
      return found
    }
    this.cache ??= { lastClearedDate: MinCacheDateId, data: {}, dataDates: {} }
    const { data, dataDates } = clear(this.cache, MinCacheDateId)
    const merchants = await askFor(unknown.filter((one) => !data[cacheKeyOf(one)]))
    dataDates[CacheDateId] ??= []
    for (const one of unknown) {
      const key = cacheKeyOf(one)
      if (!data[key]) {
        const merchant = merchants[one.EnrichedInformation!.Key]
        if (!merchant) continue
        data[key] = merchant
        dataDates[CacheDateId].push(key)
      }
      found.set(one, withMerchant(one, data[key]))
    }
    store(this.cache)
    return found
  }
}

async function readCache(): Promise<Cache | null> {
  const stored = await PhoneStorage.getEnrichedTransactionCache()
  if (!stored) return null
  const cache = (await qmPlugins.security.decryptAdhocAes(stored)) as Partial<Cache> | null
  return cache?.data && cache.dataDates ? (cache as Cache) : null
}

/** Whatever becomes of it, members have what they came for. */
function store(cache: Cache): void {
  qmPlugins.security
    .encryptAdhocAes(cache)
    .then((text) => PhoneStorage.setEnrichedTransactionCache(text))
    .catch(() => {})
}

/** Drops the shops of sets that the service has renewed. */
function clear(cache: Cache, last: number): Cache {
  if (cache.lastClearedDate >= last) return cache
  for (const [set, keys] of Object.entries(cache.dataDates)) {
    if (Number(set) > last) continue
    for (const key of keys) delete cache.data[key]
    delete cache.dataDates[set]
  }
  cache.lastClearedDate = last
  return cache
}

/** The rest is asked for with the next statement. */
async function askFor(transactions: readonly Transaction[]): Promise<Record<string, Merchant>> {
  const keys = transactions.slice(0, MOST_KEYS).map(({ EnrichedInformation }) => EnrichedInformation!.Key)
  if (!keys.length) return {}
  const answer = await Accounts.getEnrichedTransactionsInitialDetails(keys).catch(() => null)
  return answer?.EnrichedTransactions ?? {}
}

/** What the bank called the shop stays among the details. */
function withMerchant(transaction: Transaction, { MerchantName, LogoURL, Website }: Merchant): Transaction {
  const { Heading, AdditionalData } = transaction
  const named = MerchantName && {
    AdditionalData: `${Heading ?? ''}\n${AdditionalData ?? ''}`,
    Heading: MerchantName,
    FallbackInitial: initialOf(MerchantName),
  }
  return { ...transaction, ...named, LogoURL, Website }
}
