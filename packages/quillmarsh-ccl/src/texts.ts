import { ordinalSuffix } from '#framework/date-format'

/** "1st", "2nd", "11th". */
export function getOrdinal(position: number): string {
  return `${position}${ordinalSuffix(position)}`
}

/** Puts characters in place of their decimal references, such as `&#163;`. */
export function replaceCharCodes(text: string): string {
  return text.replace(/&#(\d+);/g, (reference, code) =>
    Number(code) <= 0x10ffff ? String.fromCodePoint(Number(code)) : reference,
  )
}
