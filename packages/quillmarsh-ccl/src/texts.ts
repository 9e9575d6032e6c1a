const ordinals = new Intl.PluralRules('en', { type: 'ordinal' })
const endings: Partial<Record<Intl.LDMLPluralRule, string>> = { one: 'st', two: 'nd', few: 'rd' }

/** "1st", "2nd", "11th". */
export function getOrdinal(position: number): string {
  return `${position}${endings[ordinals.select(position)] ?? 'th'}`
}

/** Puts characters in place of their decimal references, such as `&#163;`. */
export function replaceCharCodes(text: string): string {
  return text.replace(/&#(\d+);/g, (reference, code) =>
    Number(code) <= 0x10ffff ? String.fromCodePoint(Number(code)) : reference,
  )
}
