import { Emitter, type Handler } from '#screen/events'
import { type DisplayOptions, display } from './display'
import { ApiIndicator, Message } from './external'
import { Feature, type FeatureName } from './feature'
import { Navigation, navigationHistory, router } from './navigation'
import type { Action, JourneyController } from './navigation-history'
import type { ScreenClass, View } from './screen'

/** What a journey hears from one of its screens: event name to operation. */
export type ViewListeners = Record<string, Handler>

interface UsedScreen {
  screen: ScreenClass
  listeners: ViewListeners
}

const globalViews = new Map<ScreenClass, View>()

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
  /** All its screens slide up over the others. */
  readonly showViewsInSubContainer: boolean = false
  readonly backLogsOut: boolean = false

  currentParentController: JourneyController | null = null
  private running = false
  private readonly used: UsedScreen[] = []
  private readonly views = new Map<ScreenClass, View>()

  get fullName(): string {
    return (this.constructor as typeof OrchestrationController).fullName
  }

  /** Route pattern to operation, such as `{ 'message/:messageCode': this.showMessage }`. The first that fits wins. */
  routes(): Record<string, Handler> {
    return {}
  }

  /** Tells what this journey does on the events of its screens: `this.hears(Passnumber, { login: this.login })`. */
  listeners(): void {}

  /** Makes the routes known. Runs once, when the application is put together. */
  connect(): this {
    for (const [pattern, handler] of Object.entries(this.routes())) {
      router.connect([this.routePrefix, pattern].filter(Boolean).join('/'), { controller: this, handler })
    }
    this.listeners()
    return this
  }

  protected hears<V extends View>(screen: ScreenClass<V>, listeners: ViewListeners): void {
    this.used.push({ screen: screen as unknown as ScreenClass, listeners })
  }

  // What the dispatch asks and tells

  canLeave(_next: Action, _current: Action | null): boolean {
    return true
  }

  canStart(_next: Action, _ancestor: Action | null): boolean {
    return !this.feature || this.canAccessFeature(this.feature)
  }

  /** Whether a feature is switched on; says so to the member where it is not, unless asked quietly. */
  canAccessFeature(feature: FeatureName, silent = false): boolean {
    const enabled = Feature.isEnabled(feature)
    if (!enabled && !silent) Message.featureUnavailable()
    return enabled
  }

  onStart(_next: Action, ancestor: Action | null): void {
    Navigation.canGoBack = false
    this.running = true
    // An answer that came after the last visit may have filled a screen, which was for nobody.
    endViews(this.views)
    if (ancestor?.controller.isAChildController(this)) this.currentParentController = ancestor.controller
  }

  onLeave(_next: Action, _current: Action | null): void {
    this.running = false
    this.resetAll()
    this.currentParentController = null
  }

  isAChildController(controller: JourneyController): boolean {
    return this.childControllers.some((name) => controllerName(name) === controller.fullName)
  }

  getShowViewsInSubContainer(): boolean {
    return this.showViewsInSubContainer
  }

  customHandleBackButton(_event: Event): boolean {
    return false
  }

  answersAgain(_url: string): boolean {
    return false
  }

  // Screens

  /** The screen of this visit, made on first use. */
  getView<V extends View>(screen: ScreenClass<V>): V {
    const key = screen as unknown as ScreenClass
    const known = this.views.get(key) ?? globalViews.get(key)
    if (known) return known as V
    ApiIndicator.extendApiIndicator('Loading...')
    const view = key.create()
    const map = view.getIsGlobalView() ? globalViews : this.views
    map.set(key, view)
    view.on('destroy', () => map.get(key) === view && map.delete(key))
    for (const { screen: of, listeners } of this.used) {
      if (of !== key) continue
      for (const [event, handler] of Object.entries(listeners))
        view.viewController.on(event, (...args) => handler.apply(this, args))
    }
    ApiIndicator.extendApiIndicator(null)
    return view as V
  }

  /** Brings a screen before the member. An answer that comes after its visit has ended shows nothing. */
  showView(view: View, options?: DisplayOptions): void {
    if (this.running && !view.destroyed) display.showView(view, options)
  }

  /** Fills a screen and shows it. */
  present<V extends View>(
    screen: ScreenClass<V>,
    data: Partial<V['viewModel']['$values']> = {},
    options?: DisplayOptions,
  ): V {
    const view = this.getView(screen)
    view.viewModel.applyData(data)
    this.showView(view, options)
    return view
  }

  resetAll(): void {
    endViews(this.views)
    navigationHistory.clearController(this)
  }
}

export function destroyGlobalViews(): void {
  endViews(globalViews)
}

/** A screen still on view ends when it has slid away. */
function endViews(views: Map<ScreenClass, View>): void {
  const ending = [...views.values()]
  views.clear()
  for (const view of ending) {
    if (view.painted) view.on('hide', () => view.destroy(), { once: true })
    else view.destroy()
  }
}
