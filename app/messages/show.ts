import { Reports } from '#analytics/reports'
import { buttonFor } from '#ccl/component/navigation/titlebar'
import { display } from '#framework/display'
import { done } from '#framework/done'
import { Authentication, Scripts } from '#framework/external'
import {
  addAfterButtonCallback,
  displayAlertDialog,
  getAnalyticsErrorValue,
  getMessageView,
  hasMessageView,
  isDialog,
  type Message,
  type MessageButton,
  type MessageTitlebar,
  MessageType,
  type TitlebarButton,
} from '#framework/message'
import { locationFollows } from '#framework/navigation'
import { openInTurn } from '#framework/turns'
import { type AnalyticsData, CrashLog, Overlays } from '#phone/external'
import type { Handler } from '#screen/events'
import type { Wording } from '#screen/fields'
import type { ArgumentsOf, getMessage, KnownCode } from './catalogue'
import { isConsentOpen, leaveConsent, leaveMessage } from './effects'
import { close } from './looks'

export interface ShowOptions {
  /** Runs after the primary button's own callback. Who dismisses a question has tapped the button that changes least. */
  primaryAfterCallback?: Handler
  /** Runs after the secondary button's own callback. */
  secondaryAfterCallback?: Handler
  /** What the journey is called: the title of a message that fills the screen, and its name for analytics. */
  title?: Wording
  /** What analytics calls the message, in place of a name by its type. */
  pageName?: string
  suppressTracking?: boolean
  trackingData?: AnalyticsData
}

/** The catalogue is large and comes with a later script, which hands it in. */
let catalogue: typeof getMessage | null = null

export function setCatalogue(build: typeof getMessage): void {
  catalogue = build
}

/** `getMessage` for the first script: it fetches the catalogue. */
export async function fetchMessage<C extends string>(code: KnownCode<C>, ...args: ArgumentsOf<C>): Promise<Message> {
  if (!catalogue) await Scripts.load('message')
  return catalogue!(code, ...args)
}

/** The text of a message, for whoever has the catalogue already. */
export const textOf = (code: string): Wording => catalogue?.<string>(code).config.text ?? ''

/** Shows a message, or the one of a code that needs no arguments: as the phone's dialog or over the whole screen. */
export function showMessage<C extends string>(message: Message | KnownCode<C>, options?: ShowOptions): void {
  if (typeof message === 'object') show(message, options)
  else if (catalogue) show(catalogue<string>(message), options)
  else done(fetchMessage<string>(message).then((fetched) => show(fetched, options)))
}

function show(message: Message, options: ShowOptions = {}): void {
  const shown = options.title ? entitled(message, options.title) : message
  const { type, config } = shown
  // The screen for messages comes with a later script, too. Until then nothing can be tapped on the one below.
  const load = isDialog(type) || shown.view || hasMessageView() ? null : Scripts.load('message')
  if (load) return openInTurn(load, () => show(shown, options))
  addAfterButtonCallback(config.primaryButton, options.primaryAfterCallback)
  addAfterButtonCallback(config.secondaryButton, options.secondaryAfterCallback)
  CrashLog.log(`Show message - ${config.errorCode ?? ''}`)
  if (isDialog(type)) {
    addRetracking(config.primaryButton, config.secondaryButton)
    displayAlertDialog(config)
  } else fillScreen(shown)
  if (!options.suppressTracking) trackState(shown, options.pageName, options.trackingData)
}

function entitled({ config, titlebarConfig, ...message }: Message, title: Wording): Message {
  return {
    ...message,
    config: { ...config, description: title },
    ...(titlebarConfig && { titlebarConfig: { ...titlebarConfig, title } }),
  }
}

/** A challenge's report goes with the one button that names its validation method. */
function addRetracking(...buttons: (MessageButton | null | undefined)[]): void {
  const named = buttons.find((button) => button?.trackRiskyProcessMethod)
  for (const button of named ? [named] : buttons) {
    if (button?.callPreviousPageTrackState) {
      addAfterButtonCallback(button, () => trackPageBehind(button.trackRiskyProcessMethod))
    }
  }
}

function trackPageBehind(data?: AnalyticsData | null): void {
  Reports.startPageTimer()
  if (display.currentView) Reports.trackState(display.currentView, data)
}

function fillScreen(message: Message): void {
  const { config, view = getMessageView() } = message
  const titlebar = offerWayOn(message)
  const left = handedOver(titlebar.leftBtn, 'titlebarLeftBtn')
  const right = handedOver(titlebar.rightBtn, 'titlebarRightBtn')
  view.viewModel.applyData({
    messageData: config,
    titlebarData: { icon: 'qmx_village', ...titlebar, leftBtn: left.button, rightBtn: right.button },
    titlebarLeftButtonCallback: left.callback,
    titlebarRightButtonCallback: right.callback,
  })
  display.showView(view)
  // It may lie over another route, which its buttons can then open again.
  locationFollows('')
  // It may be the first thing that the application has to show.
  Overlays.hideLoadingScreen()
}

/**
 * Nobody is left on a message that fills the screen: a button that does nothing else leaves it, and where there is no
 * button the title bar can close it.
 */
function offerWayOn({ config, titlebarConfig = { hidden: true } }: Message): MessageTitlebar {
  const buttons = [config.primaryButton, config.secondaryButton].filter((button) => button != null)
  for (const button of buttons) button.callback ??= () => leaveMessage()
  const { leftBtn, rightBtn } = titlebarConfig
  if (buttons.length || buttonFor(leftBtn) || buttonFor(rightBtn)) return titlebarConfig
  if (!Authentication.isConsentSession()) return { ...titlebarConfig, hidden: false, leftBtn: close }
  const titleText = isConsentOpen() ? 'Close' : 'Open Quillmarsh'
  return { ...titlebarConfig, hidden: false, leftBtn: { titleText, callback: leaveConsent } }
}

/**
 * A title bar's buttons name operations of the screen. One with a callback names the operation that runs it. Each is a new
 * one, because a button that was tapped on the message before takes no more taps.
 */
function handedOver(button: TitlebarButton | string | null = null, handler: string) {
  if (button === null || typeof button === 'string') return { button, callback: null }
  const { callback = null, ...rest } = button
  return { button: callback ? { ...rest, handler } : rest, callback }
}

const pageNames: Record<MessageType, string> = {
  [MessageType.POP01]: 'communication.popup.one',
  [MessageType.POP02]: 'communication.popup.two',
  [MessageType.ERR01]: 'communication.stoperror1.action',
  [MessageType.ERR02]: 'communication.stoperror2.actions',
  [MessageType.ERR03]: 'communication.stoperror3.noactions',
}

/** Reports a message as a page. */
function trackState({ type, config }: Message, pageName?: string, trackingData?: AnalyticsData): void {
  const { category = null, errorCode, title, text, waTitle = title, waText = text } = config
  const error = errorCode && {
    category,
    errorCode,
    description: getAnalyticsErrorValue(isDialog(type) && !pageName ? waTitle : config.description),
    text: getAnalyticsErrorValue(waText),
  }
  Reports.trackState(pageName || (type ? pageNames[type] : ''), trackingData, error ? [error] : undefined)
}
