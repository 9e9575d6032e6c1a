import type { Handler } from '#screen/events'
import { value, type Wording } from '#screen/fields'
import { Markup, textOf } from '#screen/markup'
import { display } from './display'
import { done } from './done'
import { Dialogs, Mask } from './external'
import { oneAtATime } from './one-at-a-time'
import { isAndroid } from './platform'
import type { View } from './screen'
import { ViewModel } from './view-model'

export const MessageType = {
  /** A dialog of the phone with one button. */
  POP01: 1,
  /** A dialog of the phone with two buttons. */
  POP02: 2,
  /** The whole screen, with one action. */
  ERR01: 3,
  /** The whole screen, with two actions. */
  ERR02: 4,
  /** The whole screen, with no action. */
  ERR03: 5,
} as const
export type MessageType = (typeof MessageType)[keyof typeof MessageType]

export interface MessageButton {
  text: string
  /** What a tap does; a name means an operation of the screen that shows the button. */
  callback?: Handler | string | null
  /** Spoken in place of the label, on full-screen messages. */
  screenReaderText?: string
  /** What the button does, in words. */
  accessibilityText?: string
  /** On dialogs: after the tap, report the page behind the dialog again. */
  callPreviousPageTrackState?: boolean
  /** What that report says beyond the page: the validation method of a challenge. */
  trackRiskyProcessMethod?: Record<string, unknown> | null
}

export interface MessageConfig {
  title?: Wording | null
  text?: Wording | null
  /** "business", "system" or "user". */
  category?: string | null
  errorCode?: string | null
  primaryButton?: MessageButton | null
  secondaryButton?: MessageButton | null
  /** What a question counts as answered with that the member dismisses: its secondary button, unless said otherwise. */
  dismissedAs?: 'primaryButton' | 'secondaryButton'
  icon?: string
  iconColour?: string
  titleScreenReaderText?: string
  textScreenReaderText?: string
  /** Title and text as dialogs report them, where that differs from what they show. */
  waTitle?: Wording | null
  waText?: Wording | null
  /** What full-screen messages report as their cause. */
  description?: Wording | null
  dontLogOutOnHyperlink?: boolean
}

export interface TitlebarButton {
  titleText: string
  screenReaderText?: string
  /** The name of an operation of the message's screen. */
  handler?: string
  /** What a tap does, in place of the named operation. */
  callback?: Handler | null
}

export interface MessageTitlebar {
  hidden?: boolean
  title?: Wording | null
  titleScreenReaderText?: string | null
  subtitle?: Wording | null
  icon?: string
  /** A button, or the name of one of the title bar's own. */
  leftBtn?: TitlebarButton | string | null
  rightBtn?: TitlebarButton | string | null
}

/** What the catalogue makes of a code. Its caller may change it until it is shown, and shows it once. */
export interface Message {
  /** Messages without a type fill the screen. */
  type: MessageType | null
  config: MessageConfig
  /** Without one the title bar is hidden. */
  titlebarConfig?: MessageTitlebar
  /** Shows this message in place of the shared view. */
  view?: MessageView
}

/** What a message screen shows. Every screen that stands in for the shared one has these fields. */
export class MessageViewModel extends ViewModel.with({
  messageData: value<MessageConfig>(),
  titlebarData: value<MessageTitlebar>(),
  titlebarLeftButtonCallback: value<Handler>(),
  titlebarRightButtonCallback: value<Handler>(),
}).computed('headingLevel', ({ titlebarData }) => (titlebarData && !titlebarData.hidden ? 2 : 1)) {}

export type MessageView = View<MessageViewModel>

export const isDialog = (type: MessageType | null): boolean => type === MessageType.POP01 || type === MessageType.POP02

// The shared view of full-screen messages

let defaultMessageView: (() => MessageView) | null = null

/** Takes what gives the same screen each time, so that a further message changes it in place. */
export function setDefaultMessageView(getView: () => MessageView): void {
  defaultMessageView = getView
}

export const hasMessageView = (): boolean => defaultMessageView !== null

export function getMessageView(): MessageView {
  if (!defaultMessageView) {
    throw new Error('A defaultMessageView must be set if the message does not specify a view')
  }
  return defaultMessageView()
}

// Dialogs

/** Shows the phone's dialog: with one button, or with two where there is a secondary one. */
export function displayAlertDialog(config: MessageConfig): void {
  if (config.secondaryButton) displayConfirmDialog(config)
  else {
    const { title, text, primaryButton } = config
    const answer = unlessForgotten(() => press(primaryButton))
    Dialogs.alert(stripOutHtmlTags(text), answer, stripOutHtmlTags(title), primaryButton?.text ?? '')
  }
  display.fire('dialog')
  Mask.hideMask()
}

function displayConfirmDialog(config: MessageConfig): void {
  const { title, text, primaryButton, secondaryButton, dismissedAs = 'secondaryButton' } = config
  // Android's dialogs have three places; the one in the middle stays empty.
  const gap = isAndroid() ? [null] : []
  const buttons = [secondaryButton, ...gap, primaryButton]
  const answer = unlessForgotten((position: number) =>
    press(position === 0 ? config[dismissedAs] : buttons[position - 1]),
  )
  const labels = buttons.map((button) => button?.text ?? '')
  Dialogs.confirm(stripOutHtmlTags(text), answer, stripOutHtmlTags(title), labels)
}

let forgotten = 0

/** For the end of a session, which closes every dialog: that answers none of them. */
export function forgetOpenDialogs(): void {
  forgotten++
}

function unlessForgotten<A extends unknown[]>(answer: (...args: A) => void): (...args: A) => void {
  const shown = forgotten
  return (...args) => {
    if (shown === forgotten) answer(...args)
  }
}

async function press(button: MessageButton | null | undefined): Promise<void> {
  if (typeof button?.callback === 'function') await onePress(button.callback)()
  display.fire('answered')
}

/** A button's callback as taps run it: one at a time, and what it began is ended. */
export function onePress(callback: Handler): Handler {
  return oneAtATime((...args) => {
    const work: unknown = callback(...args)
    return work instanceof Promise ? done(work) : undefined
  })
}

/** Has something more done after a button's own callback, with the same arguments. */
export function addAfterButtonCallback(button: MessageButton | null | undefined, after?: Handler | null): void {
  if (!button || !after) return
  const { callback } = button
  button.callback = (...args: unknown[]) => {
    const works: unknown[] = [typeof callback === 'function' && callback(...args), after(...args)]
    return works.some((work) => work instanceof Promise) ? Promise.all(works) : undefined
  }
}

// Texts without markup

/** A wording as dialogs and reports show it. Only a line-break tag that closes itself leaves a line break. */
export function stripOutHtmlTags(wording: Wording | null | undefined): string {
  const lines = String(wording ?? '')
    .replace(/[\t\n]/g, '')
    .split(/<br\s*\/>/i)
    .map((line) => line.replace(/<[^>]*>?/g, ''))
  return (wording instanceof Markup ? lines.map(textOf) : lines).join('\r\n')
}

export function getAnalyticsErrorValue(wording: Wording | null | undefined): string {
  return stripOutHtmlTags(wording) || 'unknown'
}
