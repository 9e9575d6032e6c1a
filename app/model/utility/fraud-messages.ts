import { json, type Plain, record, text, type WireField } from '#screen/record'

const purposes = ['Bill', 'Crypto', 'Friend', 'HousePurchase', 'Invest', 'Item', 'TradesPerson'] as const
const channels = ['Email', 'InPerson', 'Phone', 'Post', 'SocialMedia', 'Website', 'WhatsApp'] as const

/** What a payment is for, followed by how the member was contacted. The odd spelling is the service's. */
export type FraudMessageKey = 'Own' | 'FriendAlredyHadThem' | `${(typeof purposes)[number]}${(typeof channels)[number]}`

const keys: FraudMessageKey[] = [
  'Own',
  'FriendAlredyHadThem',
  ...purposes.flatMap((purpose) => channels.map((channel) => `${purpose}${channel}` as const)),
]

/** A warning of one kind of scam. */
export class FraudMessage extends record('Quillmarsh.model.Utility.FraudMessage', {
  Body: json<string>(), // markup
  Title: text,
}) {}

/** The warnings a member can meet on the way to a payment. */
export class FraudMessages extends record(
  'Quillmarsh.model.Utility.FraudMessages',
  Object.fromEntries(keys.map((key) => [key, json<Plain<FraudMessage>>()])) as Record<
    FraudMessageKey,
    WireField<Plain<FraudMessage>>
  >,
) {}
