import { Emitter } from '#screen/events'
import type { Wording } from '#screen/fields'
import { type Markup, textOf, trustedMarkup } from '#screen/markup'
import { noteRead } from './reads'

/** The society's content texts by key, such as BAMSG0286. Filled from the content bundles, so never read it at import. */
export const CMS: Record<string, unknown> = Object.create(null)

/** Tells those who have read a text of more that have arrived: `contentTexts.fire('datachange', ['texts'])`. */
export const contentTexts = new Emitter()

/** A content text, which is markup. A key without a text is empty, never a fault. */
export function content(key: string): Markup {
  noteRead(contentTexts, 'texts')
  return trustedMarkup(String(CMS[key] ?? ''))
}

/** What a reader sees of it, for all that takes no markup: labels, dialogs, addresses, numbers. */
export function contentText(key: string): string {
  return textOf(content(key))
}

/** A list among the content texts, such as questions with their answers. Empty until it has come. */
export function contentList<T>(key: string): readonly T[] {
  noteRead(contentTexts, 'texts')
  const list = CMS[key]
  return Array.isArray(list) ? list : []
}

const CONTENT_KEY = /^(BAMSG|BACT|CAMSG|CACT)\d+$/

/** The content text of a key; any other wording as it stands. */
export function wordingOf(wording: Wording | null): Wording | null {
  return typeof wording === 'string' && CONTENT_KEY.test(wording) ? content(wording) : wording
}

/** What a screen says: a text, the key of a content text, or what follows from the screen's model. */
export type Said<V> = string | null | ((values: V) => Wording | null | false)

export function say<V>(text: Said<V> | undefined, values: V): Wording | null {
  return wordingOf((typeof text === 'function' ? text(values) : text) || null)
}
