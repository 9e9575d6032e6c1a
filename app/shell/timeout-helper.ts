import { ADBHelper } from '#analytics/adb-helper'
import { Logout } from '#api/security/logout'
import { DelayedTask } from '#framework/delayed-task'
import { Device } from '#framework/external'
import { APIFactory } from '#framework/requests/factory'
import type { Failure, ResponseStatus } from '#framework/requests/failure'
import { showMessage } from '#messages/show'
import { BABR2036, BABR2038 } from '#rules/journeys'
import { AuthenticatedHelper, type AuthenticationState } from './authenticated-helper'
import { EndSessionHelper } from './end-session-helper'
import { EndSessionHelperCa } from './end-session-helper-ca'
import { qmPlugins } from './plugins'

const { Initialising, Welcome, LoggedInWithGuid, Ended, CustAuthLoggedInWithGuid, CustAuthEnded } =
  AuthenticatedHelper.states

const begins: readonly AuthenticationState[] = [Welcome, LoggedInWithGuid, CustAuthLoggedInWithGuid]
const ends: readonly AuthenticationState[] = [Ended, CustAuthEnded]

/** Before the service's session is kept open again after a try that hasn't reached it, in milliseconds. */
const RETRY = 10_000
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

const sessionLimit = new DelayedTask(() => timeOut(false))
const keepAlive = new DelayedTask(() => TimeoutHelper.extendSession())

/**
 * Ends a session that lasts too long or that nobody uses, and asks the member shortly before. The phone measures how long
 * they have been idle; calls to the service only keep the service's own session open.
 */
export const TimeoutHelper = {
  isTiming: (): boolean => startedAt !== null,

  /** Each new screen gives the member the whole time again: an extended one, where they have much to read. */
  setExtendedTimeout(extended: boolean): void {
    isExtended = extended
    TimeoutHelper.resetTimers()
  },

  resetTimers(): void {
    if (!TimeoutHelper.isTiming()) return
    lastActivity = Date.now()
    if (isExtended) setIdleTimers(BABR2036.Execute('timeoutExtension'), BABR2036.Execute('timeoutExtensionWarning'))
    else setIdleTimers(BABR2036.Execute('inactivity'), BABR2036.Execute('inactivityWarning'))
  },

  /** Keeps the service's session open. Where the service refuses, the member's has ended too. */
  extendSession(): void {
    Logout.extendSession().then(TimeoutHelper.nativeIsActive, ({ responseStatus }: Failure) => {
      if (!TimeoutHelper.isTiming()) return
      if (passing.includes(responseStatus)) keepAlive.delay(RETRY)
      else timeOut(true)
    })
  },

  /** The service is called, from here or from a screen of the phone. */
  nativeIsActive(): void {
    if (!TimeoutHelper.isTiming()) return
    lastActivity = lastCall = Date.now()
    keepAlive.delay(BABR2036.Execute('extendSession'))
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
    ADBHelper.startPageTimer(true)
    const state = AuthenticatedHelper.getState()
    if (state === Initialising) return
    if (state === Ended || (isAndroid() && state === CustAuthEnded)) EndSessionHelper.restartApp()
    else if (isAndroid()) catchUp()
  },
}

AuthenticatedHelper.on('authenticatedStateChanged', (state: AuthenticationState) => {
  if (begins.includes(state)) start()
  if (ends.includes(state)) stop()
})
APIFactory.on('apiKeepalive', TimeoutHelper.nativeIsActive)
for (const event of ['pointerdown', 'keydown', 'click']) {
  document.addEventListener(event, noteActivity, { capture: true, passive: true })
}
document.addEventListener('pause', TimeoutHelper.onSleep)
document.addEventListener('resume', TimeoutHelper.onWake)

/** The member does something that the service needn't hear of. */
function noteActivity(): void {
  if (TimeoutHelper.isTiming()) lastActivity = Date.now()
}

function start(): void {
  startedAt = lastActivity = lastCall = Date.now()
  sessionLimit.delay(BABR2036.Execute('sessionLimit'))
  TimeoutHelper.resetTimers()
}

function stop(): void {
  startedAt = lastActivity = lastCall = null
  isWarning = false
  sessionLimit.cancel()
  keepAlive.cancel()
  qmPlugins.timeoutPlugin.removeTimers()
}

function setIdleTimers(untilEnd: number, untilWarning: number): void {
  const { removeTimers, setActivityTimer, setActivityWarningTimer } = qmPlugins.timeoutPlugin
  removeTimers()
  setActivityTimer(untilEnd, handleTimerTask)
  setActivityWarningTimer(untilWarning, handleTimerTask)
}

/** One that was on its way when the session ended has nothing left to end. */
function handleTimerTask(timer: 'logoutTimer' | 'popupTimer'): void {
  if (!TimeoutHelper.isTiming()) return
  if (timer === 'logoutTimer') timeOut(true)
  if (timer === 'popupTimer') warn()
}

/** Offline, the member could not stay logged in anyway. */
function warn(): void {
  if (isWarning || !navigator.onLine || !AuthenticatedHelper.getAuthenticated()) return
  isWarning = true
  const answered = () => {
    isWarning = false
  }
  const options = { primaryAfterCallback: answered, secondaryAfterCallback: answered }
  showMessage(AuthenticatedHelper.getIsCustAuth() ? 'CM145' : 'M328', options)
}

function timeOut(byInactivity: boolean): void {
  if (AuthenticatedHelper.getIsCustAuth()) EndSessionHelperCa.showTimeoutMessageAndTidyUp()
  else EndSessionHelper.sessionTimeOut(byInactivity)
}

/** Sets the timers to what is left of their time after a sleep, or does what they would have done. */
function catchUp(): void {
  const now = Date.now()
  const sleptTooLong = BABR2038(sleptAt ?? 0, now)
  sleptAt = null
  if (sleptTooLong) return EndSessionHelper.restartApp()

  const idle = now - (lastActivity ?? 0)
  const untilLimit = BABR2036.Execute('sessionLimit') - (now - (startedAt ?? 0))
  const untilEnd = BABR2036.Execute('inactivity') - idle
  const untilWarning = BABR2036.Execute('inactivityWarning') - idle
  if (untilLimit > 0 && untilEnd > 0) {
    sessionLimit.delay(untilLimit)
    keepAlive.delay(Math.max(0, BABR2036.Execute('extendSession') - (now - (lastCall ?? 0))))
    qmPlugins.timeoutPlugin.setActivityTimer(untilEnd, handleTimerTask)
    if (untilWarning > 0) qmPlugins.timeoutPlugin.setActivityWarningTimer(untilWarning, handleTimerTask)
    else warn()
  } else if (AuthenticatedHelper.getState() === Welcome) EndSessionHelper.restartApp()
  else timeOut(true)
}

function isAndroid(): boolean {
  return Device.information().platform === 'Android'
}
