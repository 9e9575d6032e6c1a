import { oneOf } from '#screen/record'

const kinds = [
  'CurrentAccount',
  'CreditCard',
  'CardSavings',
  'NonCardSavings',
  'TaxFreeSavings',
  'Keepwell',
  'Mortgage',
  'PersonalLoan',
] as const

/** What kind of account it is. One that the society adds later comes under a name that this version doesn't know. */
export type AccountKind = (typeof kinds)[number]

export const accountKind = oneOf(...kinds)
