import { type CHANNELS, PURPOSES, scamWarning } from './fraud-warnings'

/** The keys of the warnings by what the payment is for, in the order of the ways to be contacted. */
const KEYS = {
  Friend: ['CACT0245', 'CACT0246', 'CACT0247', 'CACT0248', 'CACT0249', 'CACT0250', 'CACT0251'],
  Item: ['CACT0253', 'CACT0279', 'CACT0280', 'CACT0254', 'CACT0281', 'CACT0282', 'CACT0283'],
  TradesPerson: ['CACT0255', 'CACT0256', 'CACT0257', 'CACT0258', 'CACT0259', 'CACT0260', 'CACT0261'],
  HousePurchase: ['CACT0262', 'CACT0263', 'CACT0264', 'CACT0265', 'CACT0266', 'CACT0267', 'CACT0268'],
  Bill: ['CACT0269', 'CACT0270', 'CACT0271', 'CACT0272', 'CACT0273', 'CACT0274', 'CACT0275'],
  Crypto: ['CACT0284', 'CACT0285', 'CACT0286', 'CACT0287', 'CACT0288', 'CACT0289', 'CACT0290'],
  Invest: ['CACT0291', 'CACT0292', 'CACT0293', 'CACT0294', 'CACT0295', 'CACT0296', 'CACT0297'],
} satisfies Record<keyof typeof PURPOSES, string[]>

const ORDER = [
  'Email',
  'Phone',
  'WhatsApp',
  'SocialMedia',
  'Post',
  'Website',
  'InPerson',
] satisfies (keyof typeof CHANNELS)[]

/** What a member reads before they agree to a payment that another provider asked for. */
export const consentWarnings: Record<string, string> = {
  ...Object.fromEntries(
    Object.entries(KEYS).flatMap(([purpose, keys]) =>
      keys.map((key, index) => {
        const { Title, Body } = scamWarning(purpose as keyof typeof PURPOSES, ORDER[index]!)
        return [key, `<h2>${Title}</h2>${Body}`]
      }),
    ),
  ),
  CACT0252: `<h2>${PURPOSES.Friend[0]}</h2><p>Even details that you already had may be out of date. Check them with your friend.</p>`,
}
