import { text, type WireField } from '#screen/record'

/** No name and no reference is longer. With more room, a provider could tell members stories beside their money. */
const LONGEST = 70
/** No letter has more marks than this. Piled up, they would cover the amounts above and below. */
const pile = /(\p{M}{3})\p{M}+/gu

/** A name or reference as the provider has sent it. */
export const fromProvider: WireField<string> = {
  read(value) {
    const words = text.read(value)?.replace(pile, '$1')
    return words?.length > LONGEST ? `${words.slice(0, LONGEST)}…` : words
  },
}

/** A sort code or an account number from there. Only what such numbers are written with can be read in it. */
export const numberFromProvider: WireField<string> = {
  read: (value) =>
    fromProvider
      .read(value)
      ?.replace(/[^\d\s*-]/g, '')
      .trim(),
}
