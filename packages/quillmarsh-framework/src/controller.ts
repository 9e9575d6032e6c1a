import { Emitter, type Handler } from '#screen/events'
import { type DisplayOptions, display } from './display'
import { done } from './done'
import { ApiIndicator, FormMessage } from './external'
import { Feature, type FeatureName } from './feature'
import { Navigation, passages, router } from './navigation'
import type { Action, JourneyController } from './navigation-history'
import { oneAtATime } from './one-at-a-time'
import { CallCancelled } from './requests/failure'
import type { ScreenClass, View } from './screen'
import { session } from './session'

/** What a journey does on the events of one of its screens. Each operation gets the event's arguments, then the screen. */
export type ViewListeners<V extends View, E = V['viewController']['$events']> = {
  [K in keyof E]?: (...args: E[K] extends unknown[] ? [...E[K], V] : never) => unknown
}

interface UsedScreen {
  screen: ScreenClass
  listeners: Record<string, Handler>
  /** Each event is answered, also while the one before it still is. */
  answersEach: boolean
}

type Views = Map<string, View>

const globalViews: Views = new Map()

/** A full class name; short ones are meant within the application's controllers. */
export const controllerName = (name: string) =>
  name.startsWith('Quillmarsh.') ? name : `Quillmarsh.controller.${name}`

/**
 * Drives one journey: answers its routes, fetches its data, fills and shows its screens, and hears what members do there.
 * It lives for the whole session; a visit lasts from `onStart` to `onLeave`, which ends its screens.
 */
export class OrchestrationController extends Emitter implements JourneyController {
  static readonly fullName: string = ''

  /** The feature switch that must be on for the journey to start. */
  readonly feature: FeatureName | null = null
  /** Put before every route. */
  readonly routePrefix: string = ''
  /** Journeys that may be started within this one, which is then not left. */
  readonly childControllers: readonly string[] = []
  /** All its screens slide up over the others: always, while it runs within another journey, or where that one's do. */
  readonly showViewsInSubContainer: boolean | 'ifChild' | 'asParent' = false
  readonly backLogsOut: boolean = false
  /** Comes over any journey without ending it, as a challenge does. It ends with `Navigation.endGuest`. */
  readonly isGuest: boolean = false

  currentParentController: JourneyController | null = null
  isUnderWay = false
  /** Changes on their way. */
  private readonly changes = new Set<Promise<unknown>>()
  private readonly used: UsedScreen[] = []
  private readonly views: Views = new Map()

  get fullName(): string {
    return (this.constructor as typeof OrchestrationController).fullName
  }

  /**
   * Route pattern to operation, such as `{ 'message/:messageCode': this.showMessage }`. The first that fits wins. A route
   * may be opened from anywhere, so it only reads.
   */
  routes(): Record<string, Handler> {
    return {}
  }

  /** Routes that exist only within a visit. From outside they lead to `startRoute`. */
  steps(): Record<string, Handler> {
    return {}
  }

  /** Where a visit begins: the first route, unless a journey says otherwise. */
  get startRoute(): string {
    return this.withPrefix(Object.keys(this.routes())[0]!)
  }

  private withPrefix(pattern: string): string {
    return [this.routePrefix, pattern].filter(Boolean).join('/')
  }

  /** Tells what this journey does on the events of its screens: `this.hears(Passnumber, { login: this.login })`. */
  listeners(): void {}

  /** Makes the routes known. Runs once, when the application is put together. */
  connect(): this {
    const connect = (table: Record<string, Handler>, isStep: boolean) => {
      for (const [pattern, handler] of Object.entries(table)) {
        router.connect(this.withPrefix(pattern), { controller: this, handler, isStep })
      }
    }
    connect(this.routes(), false)
    connect(this.steps(), true)
    this.listeners()
    return this
  }

  /**
   * Takes one event at a time: a second tap is dropped while the operation of the first still runs, unless another route
   * was opened meanwhile.
   */
  protected hears<V extends View>(screen: ScreenClass<V>, listeners: ViewListeners<V>): void {
    this.used.push({
      screen: screen as unknown as ScreenClass,
      listeners: listeners as Record<string, Handler>,
      answersEach: false,
    })
  }

  /** For events that tell of a new value, such as a chosen range: the last one counts, so none is dropped. */
  protected follows<V extends View>(screen: ScreenClass<V>, listeners: ViewListeners<V>): void {
    this.used.push({
      screen: screen as unknown as ScreenClass,
      listeners: listeners as Record<string, Handler>,
      answersEach: true,
    })
  }

  // What the dispatch asks and tells

  canLeave(_next: Action, _current: Action | null): boolean {
    return !this.isHeld
  }

  get isHeld(): boolean {
    return this.changes.size > 0
  }

  /**
   * Keeps the member here until a change has ended: nothing gets between them and its outcome. Where they were taken away all
   * the same, by a fault, the end of the session or the news that nobody knows the outcome, whoever waits is only let go.
   */
  holds<T>(change: Promise<T>): Promise<T> {
    this.changes.add(change)
    return change.finally(() => {
      if (!this.changes.delete(change) || session.hasEnded) throw new CallCancelled()
    })
  }

  canStart(_next: Action, _ancestor: Action | null): boolean {
    return !this.feature || this.canAccessFeature(this.feature)
  }

  /** Whether a feature is switched on; says so to the member where it is not, unless asked quietly. */
  canAccessFeature(feature: FeatureName, silent = false): boolean {
    const enabled = Feature.isEnabled(feature)
    if (!enabled && !silent) FormMessage.featureUnavailable()
    return enabled
  }

  onStart(_next: Action, ancestor: Action | null): void {
    Navigation.canGoBack = false
    this.isUnderWay = true
    if (this.isGuest) display.receiveGuest()
    // An answer that came after the last visit may have filled a screen, which was for nobody.
    endViews(this.views)
    if (ancestor?.controller.isAChildController(this)) this.currentParentController = ancestor.controller
  }

  onLeave(_next: Action | null, _current: Action | null): void {
    this.isUnderWay = false
    this.changes.clear()
    if (this.isGuest) display.dismissGuest()
    this.endScreens()
    this.currentParentController = null
  }

  /** A journey may answer the failures of all that it has begun in one place. What it throws on, the member is told. */
  onFailure(error: unknown): void | Promise<void> {
    throw error
  }

  isAChildController(controller: JourneyController): boolean {
    return this.childControllers.some((name) => controllerName(name) === controller.fullName)
  }

  getShowViewsInSubContainer(): boolean {
    const { showViewsInSubContainer: shows, currentParentController: parent } = this
    if (shows === 'ifChild') return parent !== null
    return shows === 'asParent' ? (parent?.getShowViewsInSubContainer() ?? false) : shows
  }

  customHandleBackButton(_event: Event): boolean {
    return false
  }

  answersAgain(_url: string): boolean {
    return false
  }

  // Screens

  /** The screen of this visit, made on first use: one for each key, where a journey shows several of a kind. */
  getView<V extends View>(screen: ScreenClass<V>, key: string | number = ''): V {
    const name = `${screen.fullName} ${key}`
    const known = this.views.get(name) ?? globalViews.get(name)
    if (known) return known as V
    ApiIndicator.extendApiIndicator('Loading...')
    const view = (screen as unknown as ScreenClass).create()
    const map = view.getIsGlobalView() ? globalViews : this.views
    map.set(name, view)
    view.on('destroy', () => map.get(name) === view && map.delete(name))
    for (const { screen: of, listeners, answersEach } of this.used) {
      if (of !== (screen as unknown as ScreenClass)) continue
      for (const [event, operation] of Object.entries(listeners)) {
        view.viewController.on(event, this.answering(view, operation, answersEach))
      }
    }
    ApiIndicator.extendApiIndicator(null)
    return view as V
  }

  private answering(view: View, operation: Handler, answersEach: boolean): Handler {
    const answer: Handler = (...args) => {
      const work: unknown = operation.apply(this, [...args, view])
      return work instanceof Promise ? this.ends(work) : undefined
    }
    const take = answersEach ? answer : oneAtATime(answer)
    return (...args) => {
      if (!this.isUnderWay) return
      // Who taps on the screen before no longer waits for the next one.
      if (!passages.admits(this) && display.isStanding(view)) passages.giveUp()
      take(...args)
    }
  }

  /** Ends what an operation has begun: what fails of it is answered here or told. Resolves when that has happened. */
  protected ends(work: Promise<unknown>): Promise<void> {
    return done(work.catch((error) => this.onFailure(error)))
  }

  /**
   * Brings a screen before the member, and says whether it did. An answer that comes after its visit has ended shows
   * nothing, nor does one that comes while the member is in another journey.
   */
  showView(view: View, options?: DisplayOptions): boolean {
    if (!this.isUnderWay || view.destroyed) return false
    if (passages.admits(this)) {
      display.showView(view, options)
      return true
    }
    // It stands there when the guest has gone.
    if (passages.isHost(this)) {
      passages.arriveBelow()
      display.replaceBelow(view, options)
    }
    return false
  }

  /** Fills a screen and shows it, without a word to analytics. */
  showUnreported<V extends View>(
    screen: ScreenClass<V>,
    data: Partial<V['viewModel']['$data']> = {},
    options?: DisplayOptions,
  ): V {
    const view = this.getView(screen)
    view.viewModel.applyData(data)
    this.showView(view, options)
    return view
  }

  /** Has the next screens made anew: for another account, for example. */
  endScreens(): void {
    endViews(this.views)
  }
}

export function destroyGlobalViews(): void {
  endViews(globalViews)
}

/** A screen still on view ends when it has slid away. */
function endViews(views: Views): void {
  const ending = [...views.values()]
  views.clear()
  for (const view of ending) {
    if (view.painted) view.on('hide', () => view.destroy(), { once: true })
    else view.destroy()
  }
}
