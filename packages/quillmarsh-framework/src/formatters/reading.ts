import type { Wording } from '#screen/fields'
import { Markup, textOf } from '#screen/markup'

/** A number as records and fields hold it. Nested answers of the service may leave it out. */
export type Numeric = number | string | null | undefined
export type Text = Wording | null | undefined

/** An amount as a number: an empty text counts as nothing paid, an absent or unreadable value is not a number. */
export function readAmount(value: unknown): number {
  return value === null || value === undefined ? Number.NaN : Number(value)
}

/** What a reader sees of a text or of markup; of an absent value nothing. */
export function readText(value: unknown): string {
  return value instanceof Markup ? textOf(value) : String(value ?? '')
}

/** The characters with a blank between them, so that a screen reader says them one by one. */
export function spaced(value: unknown): string {
  return [...readText(value)].join(' ').trim()
}
