import { Reports } from '#analytics/reports'
import { Logout } from '#api/security/logout'
import { DelayedTask } from '#framework/delayed-task'
import { navigationHistory } from '#framework/navigation'
import { isAndroid } from '#framework/platform'
import { APIFactory } from '#framework/requests/factory'
import type { Failure, ResponseStatus } from '#framework/requests/failure'
import { session } from '#framework/session'
import { showMessage } from '#messages/show'
import { LoadingIndicator } from '#phone/loading-indicator'
import { qmPlugins } from '#phone/plugins'
import { hasSleptLong, timeouts } from '#rules/journeys'
import { ConsentSession } from './consent-session'
import { MemberSession } from './member-session'
import { type AuthenticationState, SessionState } from './session-state'

const { Initialising, Welcome, LoggedInWithGuid, Ended } = SessionState.states
const { CustAuthInitialising, CustAuthLoggedInWithGuid, CustAuthEnded } = SessionState.states

const precede: readonly AuthenticationState[] = [Initialising, CustAuthInitialising]
const begins: readonly AuthenticationState[] = [Welcome, LoggedInWithGuid, CustAuthLoggedInWithGuid]
const ends: readonly AuthenticationState[] = [Ended, CustAuthEnded]

/** Before the service's session is kept open again after a try that hasn't reached it, in milliseconds. */
const RETRY = 10_000
/** For so long after a call has begun, the member may still be reading what has come of it. In milliseconds. */
const READING = 60_000
/** What says nothing about the session. */
const passing: readonly (ResponseStatus | null)[] = ['NoInternetConnection', 'RequestTimedOut', 'SessionThrottled']

// Times are in milliseconds since 1970.
/** Set while the session is timed. */
let startedAt: number | null = null
let lastActivity: number | null = null
let lastCall: number | null = null
let sleptAt: number | null = null
/** The screen on view gives a member more time. */
let isExtended = false
/** The warning waits for the member's answer. */
let isWarning = false
/** The session's time was up during a call or right after it. It ends when the member has seen what has come of that. */
let overdue: { byInactivity: boolean } | null = null

const sessionLimit = new DelayedTask(() => timeOut(false, waitsAtLimit()))
const keepAlive = new DelayedTask(() => SessionTimers.extendSession())

/**
 * Ends a session that lasts too long or that nobody uses, and asks the member shortly before. The phone measures how long
 * they have been idle; calls to the service only keep the service's own session open.
 */
export const SessionTimers = {
  isTiming: (): boolean => startedAt !== null,

  /** Each new screen gives the member the whole time again: an extended one, where they have much to read. */
  setExtendedTimeout(extended: boolean): void {
    isExtended = extended
    SessionTimers.resetTimers()
  },

  resetTimers(): void {
    if (!SessionTimers.isTiming()) return
    lastActivity = Date.now()
    if (isExtended) setIdleTimers(timeouts.timeoutExtension, timeouts.timeoutExtensionWarning)
    else setIdleTimers(timeouts.inactivity, timeouts.inactivityWarning)
  },

  /** Keeps the service's session open. Where the service refuses, the member's has ended too. */
  extendSession(): void {
    Logout.extendSession().then(SessionTimers.nativeIsActive, ({ responseStatus }: Failure) => {
      if (!SessionTimers.isTiming()) return
      if (passing.includes(responseStatus)) keepAlive.delay(RETRY)
      else timeOut(true)
    })
  },

  /** Logs out whoever goes on when the session's time is up: they have seen the outcome. Says whether it has. */
  endIfOverdue(): boolean {
    if (!(overdue || hasSleptOver()) || isCallRunning()) return false
    timeOut(overdue?.byInactivity ?? true)
    return true
  },

  /** The service is called, from here or from a screen of the phone. */
  nativeIsActive(): void {
    if (!SessionTimers.isTiming()) return
    lastActivity = lastCall = Date.now()
    keepAlive.delay(timeouts.extendSession)
  },

  /** Android stops the timers of an application that nobody sees, if it likes. Asleep, nobody is active. */
  onSleep(): void {
    if (!isAndroid()) return
    sessionLimit.cancel()
    keepAlive.cancel()
    qmPlugins.timeoutPlugin.removeTimers()
    sleptAt = Date.now()
  },

  onWake(): void {
    Reports.startPageTimer(true)
    const sleep = sleptAt
    sleptAt = null
    const state = SessionState.getState()
    if (precede.includes(state) || isWarnedAfterConsent()) return
    if (state === Ended || (isAndroid() && state === CustAuthEnded)) MemberSession.restartApp()
    else if (isAndroid()) catchUp(sleep)
  },
}

SessionState.on('authenticatedStateChanged', (state: AuthenticationState) => {
  if (begins.includes(state)) start()
  if (ends.includes(state)) stop()
})
APIFactory.on('apiKeepalive', SessionTimers.nativeIsActive)
for (const event of ['pointerdown', 'keydown', 'click']) {
  document.addEventListener(event, noteActivity, { capture: true, passive: true })
}
for (const event of ['click', 'backbutton', 'pushNotificationActioned']) {
  document.addEventListener(event, dropIfOverdue, { capture: true })
}
window.addEventListener('hashchange', dropIfOverdue)
document.addEventListener('pause', SessionTimers.onSleep)
document.addEventListener('resume', SessionTimers.onWake)

/** Back from the provider, they read that they may have paid: a new start would take that away. */
const isWarnedAfterConsent = () =>
  SessionState.getHasEnded() && navigationHistory.current?.url === 'consentended/uncertain'

/** What a member has tapped to wake the phone may come before the word that it is awake. In a consent, it leads nowhere. */
const hasSleptOver = () =>
  sleptAt !== null &&
  lastActivity !== null &&
  Date.now() - lastActivity >= timeouts.inactivity &&
  !SessionState.getIsCustAuth()

/** The member does something that the service needn't hear of. */
function noteActivity(): void {
  if (SessionTimers.isTiming()) lastActivity = Date.now()
  // Nobody taps below the warning: a notification that they have followed has closed it unanswered.
  isWarning = false
}

/** A tap that ends the session does nothing else. One that calls somebody about the outcome leaves it on view. */
function dropIfOverdue(tap: Event): void {
  if (dials(tap.target) || !SessionTimers.endIfOverdue()) return
  tap.preventDefault()
  tap.stopImmediatePropagation()
}

/** Numbers, also those that say only to a screen reader what they do, and buttons such as "Call" or "Call us now". */
const dials = (tapped: EventTarget | null) =>
  tapped instanceof Element &&
  (tapped.closest('a[href^="tel:"], button:has([aria-label*="make a call"])') !== null ||
    /^call\b|[+0]( ?\d){9}/i.test(tapped.closest('.ccl-button, .ccl-list-templatebutton')?.textContent.trim() ?? ''))

/** One that waits for the member shows no indicator. */
const isCallRunning = () => LoadingIndicator.getIndicator() !== null

/** Nobody is told that a call has failed because their time was up: it may have been carried out. */
const waitsAtLimit = () => isCallRunning() || overdue !== null || Date.now() - (lastCall ?? 0) < READING

/** A call that is never answered keeps no session open. */
const waitsWhenIdle = () => isCallRunning() && !overdue

function start(): void {
  startedAt = lastActivity = lastCall = Date.now()
  sessionLimit.delay(timeouts.sessionLimit)
  SessionTimers.resetTimers()
}

function stop(): void {
  // The one of a call that is never answered would lie over the last screen.
  LoadingIndicator.setApiIndicator(null)
  LoadingIndicator.setExtendApiIndicator(null)
  LoadingIndicator.setManualIndicator(null)
  startedAt = lastActivity = lastCall = null
  isWarning = false
  overdue = null
  sessionLimit.cancel()
  keepAlive.cancel()
  qmPlugins.timeoutPlugin.removeTimers()
}

function setIdleTimers(untilEnd: number, untilWarning: number): void {
  const { removeTimers, setActivityTimer, setActivityWarningTimer } = qmPlugins.timeoutPlugin
  removeTimers()
  setActivityTimer(untilEnd, onIdle)
  setActivityWarningTimer(untilWarning, onIdle)
}

/** One that was on its way when the session ended has nothing left to end. */
function onIdle(timer: 'logoutTimer' | 'popupTimer'): void {
  if (!SessionTimers.isTiming()) return
  if (timer === 'logoutTimer') timeOut(true, waitsWhenIdle())
  if (timer === 'popupTimer') warn()
}

/** Offline, the member could not stay logged in anyway. */
function warn(): void {
  if (isWarning || overdue || !navigator.onLine || !SessionState.getAuthenticated()) return
  isWarning = true
  const answered = () => {
    isWarning = false
  }
  const options = { primaryAfterCallback: answered, secondaryAfterCallback: answered }
  showMessage(SessionState.getIsCustAuth() ? 'CM145' : 'M328', options)
}

function timeOut(byInactivity: boolean, waits = isCallRunning()): void {
  if (waits) {
    overdue ??= { byInactivity }
    SessionTimers.resetTimers()
  } else if (SessionState.getIsCustAuth()) ConsentSession.showTimeoutMessageAndTidyUp()
  else MemberSession.sessionTimeOut(byInactivity)
}

/** A clock that was set back meanwhile gives nobody more time. */
const byNow = (time: number | null) => time && Math.min(time, Date.now())

/** Sets the timers to what is left of their time after a sleep, or does what they would have done. */
function catchUp(from: number | null): void {
  const now = Date.now()
  const sleptTooLong = hasSleptLong(from ?? 0, now)
  startedAt = byNow(startedAt)
  lastActivity = byNow(lastActivity)
  lastCall = byNow(lastCall)
  const isBusy = isCallRunning()
  // What has become of a provider's payment stays to be read.
  if (sleptTooLong && !isBusy && !session.get('consentOutcome')) return MemberSession.restartApp()

  const idle = now - (lastActivity ?? 0)
  const untilLimit = timeouts.sessionLimit - (now - (startedAt ?? 0))
  const untilEnd = timeouts.inactivity - idle
  const untilWarning = timeouts.inactivityWarning - idle
  if (untilLimit > 0 && untilEnd > 0) {
    sessionLimit.delay(untilLimit)
    keepAlive.delay(Math.max(0, timeouts.extendSession - (now - (lastCall ?? 0))))
    qmPlugins.timeoutPlugin.setActivityTimer(untilEnd, onIdle)
    if (untilWarning > 0) qmPlugins.timeoutPlugin.setActivityWarningTimer(untilWarning, onIdle)
    else warn()
  } else if (SessionState.getState() === Welcome && !isBusy) MemberSession.restartApp()
  // Waking up is no activity.
  else if (untilEnd > 0 && overdue) qmPlugins.timeoutPlugin.setActivityTimer(untilEnd, onIdle)
  else if (untilEnd > 0 && waitsAtLimit()) timeOut(false, true)
  else timeOut(true, untilEnd <= 0 && waitsWhenIdle())
}
