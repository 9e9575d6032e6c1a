import { display } from '#framework/display'
import { done } from '#framework/done'
import { Mask } from '#framework/external'
import { Navigation, navigationHistory } from '#framework/navigation'
import { SessionState } from './session-state'

/** Writes a line to the crash log, on phones that keep one. */
export function crashLog(text: string): void {
  window.qmPlugins?.crashlytics?.log(text)
}

/** The script with all messages does not come: the phone has to tell what is wrong. */
export class NoMessages extends Error {
  constructor(cause: unknown) {
    super(String(cause), { cause })
  }
}

/** From here on, no mistake in the program leaves a member before a screen that does nothing. */
export function installErrorHandler(): void {
  window.addEventListener('error', handleError)
  window.addEventListener('unhandledrejection', (event) => {
    event.preventDefault()
    done(Promise.reject(event.reason))
  })
}

export function handleError({ message, filename, lineno, colno, error }: ErrorEvent): void {
  // How a browser says that a layout settles in the next frame. A mistake in the program has a line, whatever was thrown.
  if (!error && !lineno) return
  window.qmPlugins?.crashlytics?.logException({
    message,
    url: filename,
    lineNumber: lineno,
    column: colno,
    stack: (error as Error | null)?.stack ?? '',
    history: navigationHistory.actions.map(({ url }) => url).join(';'),
  })
  const code = SessionState.getIsCustAuth() ? 'CM029' : 'M011'
  try {
    if (error instanceof NoMessages) throw error
    Navigation.redirectTo(`message/${code}/d/unhandled-error`, { clearHistory: true, forceLeave: true })
  } catch (reason) {
    crashLog(`No message shown - ${reason}`)
    if (error instanceof NoMessages && display.currentView) sayOffline()
    else offerRestart()
  }
  window.qmPlugins?.loadingScreen.hide()
}

/** The member goes on where they are, and another tap fetches what is missing. */
function sayOffline(): void {
  Mask.hideMask()
  const text = "Check your phone's settings, then try again."
  window.qmPlugins?.dialogs.alert(text, () => {}, 'No internet connection', 'OK')
}

/** Where the application has no screen to show, the phone has its dialog. */
function offerRestart(): void {
  window.qmPlugins?.dialogs.alert(
    "We're sorry, but we seem to be experiencing a technical problem. Please restart the app to try again.",
    () => window.qmPlugins?.restart.restart(),
    "We're sorry...",
    'Restart app',
  )
}
