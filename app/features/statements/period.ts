import { monthsBefore } from '#framework/calendar'

/** What a statement covers, both days included. Without days, the service chooses them. */
export interface Period {
  /** Position among the options; null for days that none of them stands for. */
  option: number | null
  from: Date | null
  to: Date | null
}

interface Option {
  name: string
  /** Null where the member chooses the days. */
  months: number | null
}

export const periodOptions: readonly Option[] = [
  { name: 'Past month', months: 1 },
  { name: 'Past 3 months', months: 3 },
  { name: 'Past 6 months', months: 6 },
  { name: 'Custom...', months: null },
]

/** Where a statement begins, before the member has chosen anything. */
export const firstPeriod: Period = { option: 0, from: null, to: null }

const later = (one: Date, other: Date) => (one > other ? one : other)

/** The months up to the last day there is. */
export function pastMonths(option: number, first: Date, last: Date): Period {
  return { option, from: later(first, monthsBefore(last, periodOptions[option]!.months ?? 0)), to: last }
}

/** The month before the earliest day on view. */
export function monthBefore(from: Date, first: Date): Period {
  const to = new Date(from.getFullYear(), from.getMonth(), from.getDate() - 1)
  return { option: null, from: later(first, monthsBefore(from, 1)), to }
}

/** Two days in whatever order they were picked. */
export function between(one: Date, other: Date): Period {
  return { option: null, from: one < other ? one : other, to: one < other ? other : one }
}
