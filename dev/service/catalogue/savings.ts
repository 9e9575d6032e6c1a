/** A savings product that the society offers. */
export interface SavingsProduct {
  name: string
  /** Its sub-type code, and the number that routes name it by. */
  code: string
  /** Per cent a year. */
  rate: number
  /** What smaller balances earn, where that is less. */
  lowestRate?: number
  least: number
  most: number
  withdrawals: string
  description: string
  isIsa: boolean
  isMonthly: boolean
  /** Applied for on the society's web pages. */
  isOnWebsite: boolean
  /** 1 asks how much will be saved, 2 also where it comes from. */
  scoringCode: string
  /** Months. */
  term?: number
}

type Row = [name: string, code: string, rate: number, withdrawals: string, why: string, rest?: Partial<SavingsProduct>]

const FIXED = 'None before the term ends'

/** By the type that the catalogue asks for. */
export const savingsProducts: Record<string, SavingsProduct[]> = {
  InstantAccess: [
    row('Easy Saver', '2400', 2.85, 'Any time', 'A home for the money you may need tomorrow.'),
    row('Young Saver', '2410', 3.1, 'Any time', 'For a first account that is all their own.', { most: 5000 }),
  ],
  LimitedAccess: [
    row('Triple Access Saver', '2510', 3.4, '3 a year', 'A better rate, if you can leave it be most of the time.', {
      lowestRate: 2.9,
    }),
    row('Quiet Saver', '2520', 3.6, '1 a year', 'Our best rate without a fixed term.', { scoringCode: '1' }),
  ],
  CashIsa: [
    row('Cash ISA', '4600', 3.95, 'Any time', 'Save up to £20,000 each tax year and keep all of the interest.'),
    row('1 Year Fixed ISA', '4610', 4.1, FIXED, 'A rate that stays the same for a year, tax-free.', { term: 12 }),
    row('Monthly Income ISA', '4620', 3.9, 'Any time', 'Interest that comes every month, tax-free.', {
      isMonthly: true,
    }),
    row('Home Buyer ISA', '4800', 3.7, 'Any time', 'For a first home, with a bonus from the government.', {
      most: 1200,
      scoringCode: '2',
    }),
  ],
  FixedTerm: [
    row('1 Year Fixed Saver', '4700', 4.2, FIXED, 'Know today what you will have in a year.', { term: 12 }),
    row('2 Year Fixed Saver', '4710', 4.05, FIXED, 'A steady rate for two years.', { term: 24 }),
    row('5 Year Fixed Saver', '4720', 3.8, FIXED, 'For money that has time.', { term: 60, isOnWebsite: true }),
  ],
}

function row(...[name, code, rate, withdrawals, why, rest]: Row): SavingsProduct {
  const isIsa = code.startsWith('46') || code.startsWith('48')
  const tax = isIsa ? 'tax-free' : 'gross'
  return {
    name,
    code,
    rate,
    withdrawals,
    isIsa,
    least: 1,
    most: isIsa ? 20_000 : 1_000_000,
    isMonthly: false,
    isOnWebsite: false,
    scoringCode: '0',
    description: `
      <p>${why}</p>
      <h2>What you get</h2>
      <ul><li>{AerInterestRate} AER, {GrossInterestRate} ${tax}</li><li>Withdrawals: ${withdrawals.toLowerCase()}</li></ul>
      <h2>Good to know</h2>
      <p>You can open it with £1. We work out the interest each day.</p>`,
    ...rest,
  }
}
