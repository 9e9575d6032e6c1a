import { getOrdinal } from '../../texts'

/** How many digits of the passnumber a login asks for. */
export const ASKED = 3

export interface Position {
  /** "2nd". */
  ordinal: string
  /** Where it stands in the service's own order. */
  place: number
}

/** The positions that the service asks for, from the first of the passnumber to the last: in this order a member gives them. */
export function inReadingOrder(positions: readonly number[]): Position[] {
  return positions
    .map((position, place) => ({ position, place }))
    .sort((a, b) => a.position - b.position)
    .map(({ position, place }) => ({ ordinal: getOrdinal(position), place }))
}

/** Digits that were given in reading order, in the order in which the service asked for them. */
export function asRequested(digits: readonly string[], positions: readonly Position[]): string[] {
  const ordered = [...digits]
  positions.forEach(({ place }, index) => {
    ordered[place] = digits[index]!
  })
  return ordered
}

/** The service sends positions as character codes of their digits: 50 is the second. */
export function fromCharacterCode(code: number): number {
  return Number(String.fromCharCode(code))
}
