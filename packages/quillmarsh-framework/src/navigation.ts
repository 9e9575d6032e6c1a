import type { Handler } from '#screen/events'
import { QueryRouter, type RecognisedRoute } from '#screen/router'
import { done } from './done'
import { Mask, Scripts } from './external'
import { type Action, type JourneyController, NavigationHistory, type Slide } from './navigation-history'
import { Passages } from './passage'
import { allHadTheirTurn, forgetWaiting, openInTurn } from './turns'

export interface NavigationOptions {
  /**
   * `true` forgets every route and starts the target afresh; "controller" forgets the target's earlier routes; "current"
   * puts the new one in the place of the current; `{ to }` cuts the history back to that route.
   */
  clearHistory?: boolean | 'controller' | 'current' | { to: string }
  /** Asks no controller whether it may be left or started. */
  forceLeave?: boolean
  /** Leaves and starts the target again, even where the way stops at it. */
  refreshController?: boolean
  /** Opens a route again that is on view already. So does every option but the slide. */
  again?: true
  slide?: Slide
}

export interface RouteTarget {
  controller: JourneyController
  handler: Handler
  /** Exists only within a visit of its journey. */
  isStep?: boolean
}

export const router = new QueryRouter<RouteTarget>()
export const navigationHistory = new NavigationHistory()
export const passages = new Passages(navigationHistory)

/** The route of the screen on view, as the page's address shows it. */
let shownUrl = ''
/** The member is about to go where the phone says. */
let isMakingWay = false

export const Navigation = {
  /** False from the start of a journey until its screen stands, so that Back is not answered twice. */
  canGoBack: true,

  /** Opens a route, once its script is there. One that nobody answers ends on a message. */
  redirectTo(url: string, options: NavigationOptions = {}): void {
    if (isMakingWay && !options.forceLeave) return
    if (options.clearHistory === true && options.forceLeave) forgetWaiting()
    const load = router.recognize(url) ? null : Scripts.load(url)
    // The member stays where they are.
    load?.catch(() => navigationHistory.returnTo(navigationHistory.actions))
    openInTurn(load, () => openRoute(url, options))
  },

  /** Opens the route before the current one again, without its query. Says whether there was one. */
  back(): boolean {
    const { previous } = navigationHistory
    if (passages.guest && previous?.controller !== passages.guest) {
      Navigation.endGuest()
      return true
    }
    if (previous) Navigation.redirectTo(previous.url, { again: true })
    return previous !== null
  },

  /** A guest has done what it came for: the way and the screen are those from before. */
  endGuest(): void {
    passages.endVisit()
  },

  /** The newest route of the journey that this controller was started from. */
  getParentUrl(controller: JourneyController): string {
    const parent = controller.currentParentController
    const action = navigationHistory.newestOf(parent)
    if (!action) throw new Error(`No action found for parent controller: ${parent?.fullName ?? null}`)
    return action.url
  },

  /** Goes back past all routes of the current journey. Does nothing when there was none before it. */
  goBackToPreviousController(query = '', options?: NavigationOptions): void {
    const current = navigationHistory.current?.controller
    const before = navigationHistory.actions.filter(({ controller }) => controller !== current).at(-1)
    if (before) Navigation.redirectTo(before.url + (query && `?${query}`), options)
  },

  encodeObjectAsQueryString: (object: object): string => encodeURIComponent(JSON.stringify(object)),

  encodeObjectAsQueryStringParams: (object: object): string =>
    Object.entries(object)
      .map(([name, value]) => `${encodeURIComponent(name)}=${encodeURIComponent(String(value))}`)
      .join('&'),
}

/**
 * The address follows the screen on view, silently: a route that ended without its screen can be opened again, and no
 * start argument stays readable.
 */
export function locationFollows(url: string): void {
  shownUrl = url
  history.replaceState(null, '', `#${url}`)
}

/** Opens the route that the phone has put into the address. Until its screen shows, the address names the one on view. */
export function openLocation(): void {
  const route = location.hash.slice(1)
  if (!route) return
  locationFollows(shownUrl)
  withoutGuests(() => Navigation.redirectTo(route))
}

/**
 * For what the phone opens at any time, except while a change holds the member. A guest goes first, and whoever waited for it
 * hears that nothing comes of it, but leads the member nowhere.
 */
export function withoutGuests(open: () => void): void {
  if (!passages.guest && !isMakingWay) return void (isMemberHeld() || open())
  isMakingWay = true
  while (passages.guest) Navigation.endGuest()
  setTimeout(() => {
    isMakingWay = false
    // Another challenge has waited for that one to end.
    withoutGuests(open)
  })
}

/** Also by a journey within which the one on view was started. */
function isMemberHeld(): boolean {
  let journey = navigationHistory.current?.controller ?? null
  while (journey && !journey.isHeld) journey = journey.currentParentController
  return journey !== null
}

function openRoute(url: string, options: NavigationOptions): void {
  const route = router.recognize(url)
  if (!route) {
    if (url === 'message/M011') throw new Error('No controller answers the message routes')
    return Navigation.redirectTo('message/M011', { clearHistory: true, forceLeave: true })
  }
  const { controller, isStep } = route.target
  const isOnView = url === shownUrl && url === navigationHistory.current?.url
  if (isStep && !controller.isUnderWay) Navigation.redirectTo(controller.startRoute, options)
  else if (asksAgain(options) || !isOnView || controller.answersAgain(url)) dispatch(route, options)
  else Mask.hideMask()
}

const asksAgain = ({ slide, ...others }: NavigationOptions) => Object.keys(others).length > 0

function dispatch(route: RecognisedRoute<RouteTarget>, options: NavigationOptions): void {
  const { controller } = route.target
  const action: Action = { ...route, ...route.target, slide: options.slide ?? 'left', backFromAction: null }
  while (passages.guest && !controller.isGuest) {
    // Back to whoever was there before: that is where they stand already.
    const host = passages.endVisit(action)
    if (host?.url === action.url && !action.hasQuery) return
  }
  if (controller.isGuest) passages.receive(action)
  else {
    const current = navigationHistory.current
    // Who stays where they are can go on there.
    if (!leaveAndStart(action, current, options)) return Mask.hideMask()
    rewriteHistory(action, current, options)
  }
  navigationHistory.add(action)
  const work: unknown = action.handler.apply(controller, [...action.args])
  if (work instanceof Promise) {
    done(work.catch((error) => controller.onFailure(error))).then(() => settle(action))
  } else settle(action)
}

/**
 * Where a route has brought no screen but a dialog, or nothing, the member is where they were, and free to go on there. Not
 * while the one that it leads on to waits for its script.
 */
function settle(action: Action): void {
  const next = allHadTheirTurn()
  if (next) next.then(() => settle(action))
  else if (passages.settle(action)) Mask.hideMask()
}

/**
 * Walks from the current controller up through those it was started from, until one is the target or may start it. What
 * lies below is left: at once where nobody sees it, and otherwise when the next screen comes. Nobody is told anything until
 * everybody has agreed.
 */
function leaveAndStart(action: Action, current: Action | null, options: NavigationOptions): boolean {
  const target = action.controller
  const startsAfresh = options.clearHistory === true
  const leaving: JourneyController[] = []
  let ancestor = current?.controller ?? null
  while (ancestor && (startsAfresh || !(ancestor === target || ancestor.isAChildController(target)))) {
    leaving.push(ancestor)
    ancestor = ancestor.currentParentController
  }
  if (ancestor === target && options.refreshController) {
    leaving.push(target)
    ancestor = target.currentParentController
  }
  const starts = ancestor !== target
  const ancestorAction = navigationHistory.newestOf(ancestor)

  if (!options.forceLeave) {
    const mayLeave = leaving.every((controller) => controller.canLeave(action, current))
    // Asked in any case, so that a feature that is switched off says so.
    const mayStart = !starts || target.canStart(action, ancestorAction)
    if (!mayLeave || !mayStart) return false
  }
  passages.begin(action, current, leaving, starts)
  if (starts) target.onStart(action, ancestorAction)
  return true
}

function rewriteHistory(action: Action, current: Action | null, { clearHistory }: NavigationOptions): void {
  if (clearHistory === 'controller') navigationHistory.clearController(action.controller)
  else if (clearHistory === 'current') current && navigationHistory.clearTo(current)
  else if (typeof clearHistory === 'object') {
    const entry = navigationHistory.findByUrl(clearHistory.to)
    if (entry) navigationHistory.clearTo(entry, true)
  } else if (clearHistory) navigationHistory.clear()
  else {
    const earlier = navigationHistory.findByUrl(action.url)
    if (!earlier) return
    navigationHistory.clearTo(earlier)
    if (!action.hasQuery && earlier !== current) action.backFromAction = current
  }
}
