import { content, wordingOf } from '#framework/cms'
import {
  type Message,
  type MessageButton,
  type MessageConfig,
  type MessageTitlebar,
  MessageType,
  stripOutHtmlTags,
  type TitlebarButton,
} from '#framework/message'
import type { Wording } from '#screen/fields'
import { html, Markup, trustedMarkup } from '#screen/markup'

export const Business = 'business'
export const System = 'system'
export const User = 'user'
export type Category = typeof Business | typeof System | typeof User

/** Everything else an entry can say. */
export type Extras = Omit<MessageConfig, 'title' | 'text' | 'category' | 'primaryButton' | 'secondaryButton'> & {
  titlebarConfig?: MessageTitlebar
}

/**
 * One line of the catalogue. Wherever it has a text it may have the key of a content text instead, which is looked up
 * when a message is built. Entries are shared: nothing changes them.
 */
export interface Entry {
  type: MessageType | null
  category: Category | null
  title: Wording | null
  text: Wording | null
  /** The primary button and then the secondary one, null for one that is missing, and extras anywhere. */
  parts: readonly (MessageButton | Extras | null)[]
}

const entries =
  (type: MessageType | null) =>
  (category: Category | null, title: Wording | null, text: Wording | null, ...parts: Entry['parts']): Entry => ({
    type,
    category,
    title,
    text,
    parts,
  })

export const pop01 = entries(MessageType.POP01)
export const pop02 = entries(MessageType.POP02)
export const err01 = entries(MessageType.ERR01)
export const err02 = entries(MessageType.ERR02)
export const err03 = entries(MessageType.ERR03)
/** Shown and reported as no type in particular. */
export const untyped = entries(null)

export function build(code: string, { type, category, title, text, parts }: Entry): Message {
  const [primaryButton = null, secondaryButton = null] = parts
    .filter((part) => part === null || isButton(part))
    .map(buttonOf)
  const extras: Extras = Object.assign({}, ...parts.filter((part) => part !== null && !isButton(part)))
  const { titlebarConfig, description = null, ...rest } = extras
  const config: MessageConfig = {
    title: wordingOf(title),
    text: wordingOf(text),
    category,
    errorCode: code,
    primaryButton,
    secondaryButton,
    // A button that does something by itself dials, leaves the application, sends a code or logs out.
    dismissedAs: secondaryButton?.callback ? 'primaryButton' : 'secondaryButton',
    description: wordingOf(description),
    ...rest,
  }
  return titlebarConfig ? { type, config, titlebarConfig: titlebarOf(titlebarConfig) } : { type, config }
}

const isButton = (part: object): part is MessageButton => 'text' in part

function buttonOf(button: MessageButton | null): MessageButton | null {
  return button && { ...button, text: labelOf(button.text), callback: callbackOf(button.callback) }
}

function titlebarOf({
  title = null,
  titleScreenReaderText,
  leftBtn = null,
  ...rest
}: MessageTitlebar): MessageTitlebar {
  return {
    ...rest,
    title: wordingOf(title),
    titleScreenReaderText: titleScreenReaderText ? labelOf(titleScreenReaderText) : null,
    leftBtn: leftBtn !== null && typeof leftBtn === 'object' ? titlebarButtonOf(leftBtn) : leftBtn,
  }
}

function titlebarButtonOf(button: TitlebarButton): TitlebarButton {
  return {
    ...button,
    titleText: labelOf(button.titleText),
    callback: callbackOf(button.callback) as TitlebarButton['callback'],
  }
}

const labelOf = (label: string): string => stripOutHtmlTags(wordingOf(label))

// What callers hand in

/** A caller's words. They may be a stranger's, so they never count as markup. */
export type Words = string | number

/**
 * The words of an argument. Nothing else says anything: a message route without a parameter gives its query in place of
 * the first argument.
 */
export function said(argument: unknown): Wording | null {
  if (argument instanceof Markup) return argument
  return typeof argument === 'string' || typeof argument === 'number' ? String(argument) : null
}

function callbackOf(callback: MessageButton['callback']): MessageButton['callback'] {
  return typeof callback === 'function' || typeof callback === 'string' ? callback : null
}

/** A content text with words in its places, such as `{0}`. Each fills the first place of its name. */
export function fill(key: string, words: Record<string, Words | Markup | null | undefined>): Markup {
  const left = new Map(Object.entries(words))
  const source = content(key).source.replace(/\{([^{}]+)\}/g, (place, name: string) => {
    if (!left.has(name)) return place
    const value = said(left.get(name))
    left.delete(name)
    return html`${value}`.source
  })
  return trustedMarkup(source)
}
