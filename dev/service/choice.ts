import { BadRequest } from './fields'

/** Reads names with commas between them, each one of a table's. */
export function readNames<T extends string>(names: string | null, known: readonly T[]): T[] {
  const asked = (names ?? '').split(',').filter(Boolean)
  const unknown = asked.find((name) => !known.includes(name as T))
  if (unknown) throw new BadRequest(`There is no "${unknown}", only ${known.join(', ')}.`)
  return asked as T[]
}
