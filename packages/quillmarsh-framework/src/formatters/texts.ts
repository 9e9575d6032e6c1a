import { convert } from '#screen/kinds'
import { html, Markup, type MarkupValue, textOf, trustedMarkup } from '#screen/markup'
import { readWrittenNumber } from '#screen/written-number'
import { CMS } from '../cms'
import { accessibleAmount } from './amounts'
import { accessibleDate } from './dates'
import { accessiblePercentage } from './percentages'
import { readText, spaced, type Text } from './reading'

const digitWords = ['zero', 'one', 'two', 'three', 'four', 'five', 'six', 'seven', 'eight', 'nine']

const tag = /<\/?\w+(?:\s+\w+(?:\s*=\s*(?:"[^"]*"|'[^']*'|[^\s"'>]+))?)*\s*\/?>/g

export const onOff = (value: boolean | null) => (value ? 'On' : 'Off')
export const yesNo = (value: boolean | null) => (value ? 'Yes' : 'No')

export function numbersToWords(digit: number | null): string {
  return digitWords[digit ?? -1] ?? ''
}

/** Puts the lines of an address, or the parts of a text between commas, below one another. */
export function multilineAddress(address: readonly (string | null)[] | Text): Markup {
  const parts: readonly (string | null)[] = Array.isArray(address) ? address : readText(address as Text).split(',')
  const lines = parts.filter((line) => line?.trim())
  return html`${lines.map((line, index) => (index ? html`<br>${line}` : line))}`
}

/** Takes the tags out of a text, or puts a blank in place of each. */
export function noHtmlTags(text: Text, withBlank = false): string {
  const rest = String(text ?? '').replace(tag, withBlank ? ' ' : '')
  return text instanceof Markup ? textOf(rest) : rest
}

export function noStars(text: Text): string {
  return readText(text).replace('*', '')
}

export function noHtmlTagsOrStars(text: Text): string {
  return noStars(noHtmlTags(text))
}

export function notEndingWithAccount(text: Text): string {
  return readText(text).replace(/account$/i, '')
}

/** What a sentence lacks leaves it out, as long as another one stays. */
function withoutGaps(template: string, values: readonly unknown[]): string {
  const isUnknown = (index: string) => index in values && String(values[Number(index)] ?? '') === ''
  const sentences = template.replace(/([.!?]) (?=[\p{Lu}{])/gu, '$1\0').split('\0')
  const whole = sentences.filter(
    (sentence) => sentence.includes('<') || ![...sentence.matchAll(place)].some(([, index]) => isUnknown(index!)),
  )
  return whole.length ? whole.join(' ') : template
}

const place = /\{(\d+)\}/g

/**
 * Puts values in the places "{0}", "{1}" and so on of a text. In a content text they are escaped. A sentence whose value
 * isn't known is left out where there are others.
 */
export function formatString(template: Markup, values: readonly MarkupValue[]): Markup
export function formatString(template: string | null, values: readonly unknown[]): string
export function formatString(template: Text, values: readonly unknown[]): string | Markup {
  const fill = (write: (value: unknown) => string) =>
    withoutGaps(String(template ?? ''), values).replace(place, (empty, index) =>
      index in values ? write(values[index]) : empty,
    )
  return template instanceof Markup
    ? trustedMarkup(fill((value) => html`${value as MarkupValue}`.source))
    : fill((value) => String(value ?? ''))
}

/** The style that the content bundle gives messages of a type. */
export function expiredMessageStyle(messageType: string | null): string {
  const bundles = CMS.SecureAuthBundles as Record<string, { ExpiredMessageStyle?: string | null } | null> | undefined
  return bundles?.[messageType ?? '']?.ExpiredMessageStyle ?? ''
}

/** Says a table cell that may hold a percentage, an amount, a day or any other text. */
export function accessibleDynamicValue(value: Text | number): string {
  const text = readText(value)
  const number = Number(text.replace(/%|&#37;/, ''))
  if (/%|&#37;/.test(text)) return Number.isNaN(number) ? text : accessiblePercentage(number)
  if (text.includes('£')) return accessibleAmount(readWrittenNumber(text.replace('£', ''))) || text
  return accessibleDate(writtenDay(text)) || text
}

/**
 * An amount in a running text. "£1 million", "£2m" and "£1.255" are not amounts in pounds and pence, and are said as they
 * are written.
 */
const amountInText = /£\s*(\d+(?:,\d{3}(?!\d))*(?:\.\d{1,2})?)(?![\w]|[.,]\d|\s*(?:million|billion)\b)/g

/** Says a message that holds markup: pauses for line breaks, amounts in words, endings of numbers digit by digit. */
export function accessibleString(text: Text): string {
  return textOf(noHtmlTags(String(text ?? '').replace(/<br\s*\/?>/gi, '. '), true))
    .replace(amountInText, (_, amount: string) => accessibleAmount(readWrittenNumber(amount)))
    .replace(/\bending\s(?:in\s)?\d{4,}/g, (words) => words.replace(/\d+/, spaced))
}

/** A day in figures. Looser readings would find dates in names such as "Saver 3". */
function writtenDay(text: string): Date | null {
  const [, day, month, year] = /^(\d\d)\/(\d\d)\/(\d{4})$/.exec(text) ?? []
  if (year) return convert.date(`${year}-${month}-${day}`)
  return /^\d{4}-\d\d-\d\d/.test(text) ? convert.date(text) : null
}
