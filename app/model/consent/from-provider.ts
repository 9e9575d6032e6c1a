import { text, type WireField } from '#screen/record'

/** No name and no reference is longer. */
const LONGEST = 70

/** A name or reference as the provider has sent it. With more room it could tell members stories beside their money. */
export const fromProvider: WireField<string> = {
  read(value) {
    const words = text.read(value)
    return words?.length > LONGEST ? `${words.slice(0, LONGEST)}…` : words
  },
}
