/*
 * Names for the numbers that describe accounts, each set paired with a type of the same name. Zero
 * is a real value in all three, so a truthiness test would lose it.
 */
import type { ValueOf } from './value-of'

export const ProductGroup = {
  CurrentAccount: 0,
  CreditCard: 1,
  CardSavings: 2,
  NonCardSavings: 3,
  Keepwell: 4,
  TaxFreeSavings: 5,
  Mortgage: 6,
  PersonalLoan: 7,
} as const
export type ProductGroup = ValueOf<typeof ProductGroup>

export const InterestPaymentFrequency = {
  None: 0,
  Monthly: 1,
  Annually: 2,
} as const
export type InterestPaymentFrequency = ValueOf<typeof InterestPaymentFrequency>

export const StatementFrequency = {
  Weekly: 0,
  Monthly: 1,
} as const
export type StatementFrequency = ValueOf<typeof StatementFrequency>
