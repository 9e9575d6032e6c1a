import { readEditedJson } from '#rules/products'

/** The rate for loans from an amount on. The service writes all of it as text. */
export interface Tier {
  floor: string
  ceiling?: string
  rate: string
}

interface Range {
  min: number
  max: number
}

export const LOAN: Readonly<{ amount: number; months: number; amounts: Range; terms: Range }> = {
  amount: 7500,
  months: 36,
  amounts: { min: 1000, max: 50_000 },
  terms: { min: 12, max: 60 },
}

const says = (value: unknown) => typeof value === 'string' && value.trim() !== ''

/** The tiers of a loan; null where they can't be calculated with. */
export function readTiers(rates: string | null): Tier[] | null {
  const tiers = readEditedJson(rates)
  const areTiers = Array.isArray(tiers) && tiers.every((tier) => says(tier?.floor) && says(tier?.rate))
  return areTiers ? tiers : null
}

/** What can be borrowed. An end that no tier names is the usual one. */
export function amountsOf(tiers: readonly Tier[]): Range {
  const read = (name: 'floor' | 'ceiling') =>
    tiers.map((tier) => Number.parseInt(tier[name] ?? '', 10)).filter((pounds) => !Number.isNaN(pounds))
  const [floors, ceilings] = [read('floor'), read('ceiling')]
  return {
    min: floors.length ? Math.min(...floors) : LOAN.amounts.min,
    max: ceilings.length ? Math.max(...ceilings) : LOAN.amounts.max,
  }
}

/** Halves go up. */
const toMultiple = (value: number, of: number) => Math.round(value / of) * of

/** The nearest amount, or term, that can be had. */
export const bringInto = ({ min, max }: Range, value: number, step = 1): number =>
  Math.min(Math.max(toMultiple(value, step), min), max)

/** The next multiple of the step above or below a value. */
export function stepFrom(value: number, step: number, direction: 1 | -1): number {
  const near = toMultiple(value, step)
  return (near - value) * direction > 0 ? near : near + step * direction
}
