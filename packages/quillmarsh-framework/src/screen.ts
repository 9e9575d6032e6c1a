import type { Component, Config } from '#screen/component'
import type { Container } from '#screen/container'
import { flag, text, value } from '#screen/fields'
import type { Markup } from '#screen/markup'
import { type Bindable, ViewModelBinder } from './binder'
import { Analytics, Titlebar, type TitlebarConfig } from './external'
import { ViewController, type ViewControllerClass } from './view-controller'
import { ViewModel } from './view-model'

type ContainerClass = typeof Container

/** The tabs of the phone's bar, by their positions. */
export const TabIndex = { Accounts: 0, Payments: 1, Apply: 2, GetHelp: 3 } as const

export interface TabNavigation {
  /** The tab that is marked; null marks none. */
  index: (typeof TabIndex)[keyof typeof TabIndex] | null
  /** No bar while the journey runs within another. */
  hideIfChild?: boolean
}

const screenSettings = {
  /** Made once for the whole session instead of once for each visit of its journey. */
  isGlobalView: flag(false),
  /** Slides up over the others instead of taking their place. */
  showInSubContainer: flag(false),
  /** Gives a member more time before the session ends. */
  extendedTimeout: flag(false),
  /** Shows the phone's bar to a member who is logged in. A screen without this setting hides it. */
  tabNavigation: value<TabNavigation>(),
  /** The name that analytics knows it by, where that is not its own. */
  trackStatePageName: text(),
  /** Analytics learns which entries failed their checks, each time. */
  reportsFailedChecks: flag(false),
  /** Analytics takes the page name from the item in front. */
  useActiveItemForTrackState: flag(false),
}

/** What every screen has, whatever container it is built on. */
export interface View<M extends ViewModel = ViewModel, C extends { $events: object } = ViewController>
  extends Container {
  readonly viewModel: M
  readonly viewController: C & object
  readonly titlebar: Component | null
  getIsGlobalView(): boolean
  getShowInSubContainer(): boolean
  getExtendedTimeout(): boolean
  getTabNavigation(): TabNavigation | null
  getTrackStatePageName(): string | null
  setTrackStatePageName(name: string | null): void
  getUseActiveItemForTrackState(): boolean
}

export interface ScreenClass<V extends Component = View> {
  new (): V
  create<T extends Component>(this: new () => T, config?: Config<T>): T
  readonly fullName: string
}

/** Without what can't be there yet when a screen is declared: components, and the content texts that stand in them. */
type Early<T> = { [K in keyof T]: Exclude<T[K], Markup | readonly Component[]> }

export type Definition<B extends ContainerClass, M, C> = {
  /** The screen's full name: analytics, the native side and child lists know it by this. */
  name: string
  base: B
  model?: new () => M
  controller?: C
  /** The bar at the top; `{}` for the usual one. With content texts in it, a function, which runs when the screen is made. */
  titlebar?: Early<TitlebarConfig> | (() => TitlebarConfig)
} & Early<Config<InstanceType<B>>> &
  Partial<{ [K in keyof typeof screenSettings]: (typeof screenSettings)[K]['initial'] }>

/**
 * Declares a screen: its components, its view model and its view controller. Each time it is made, the components come
 * first, then the model that fills them, then the controller.
 */
export function screen<
  B extends ContainerClass,
  M extends ViewModel = ViewModel,
  C extends ViewControllerClass<M> = ViewControllerClass<M>,
>(definition: Definition<B, M, C>): ScreenClass<InstanceType<B> & View<M, InstanceType<C>>> {
  const {
    name,
    base,
    model = ViewModel,
    controller = ViewController,
    titlebar,
    binder,
    vcListeners,
    ...settings
  } = definition as Definition<ContainerClass, ViewModel, ViewControllerClass>

  class Screen extends base.with(screenSettings) {
    static readonly fullName = name
    static override readonly defaults: object = settings
    viewModel!: ViewModel
    titlebar: Component | null = null

    protected override prepare(): void {
      this.initial = { ...(binder && { binder }), ...(vcListeners && { vcListeners }), ...this.initial }
      super.prepare()
    }

    protected override initialize(): void {
      super.initialize()
      if (titlebar) this.placeTitlebar(typeof titlebar === 'function' ? titlebar() : titlebar)
      this.viewModel = new model()
      const binder = new ViewModelBinder(this, this.viewModel as unknown as Bindable)
      this.viewModel.errorDisplay = binder
      if (this.getReportsFailedChecks()) {
        this.viewModel.on('validationfailed', (errors) => Analytics.reportFailedChecks(this, errors))
      }
      const viewController = new controller(this, this.viewModel)
      this.viewController = viewController
      if (viewController.onViewModelChanged) {
        this.viewModel.on('changed', (names: readonly string[]) => viewController.onViewModelChanged?.(names))
      }
      this.on('show', () => viewController.onViewShown?.())
      this.until(() => {
        viewController.destroy()
        binder.destroy()
        this.viewModel.destroy()
      })
      viewController.initialize()
    }

    private placeTitlebar(config: TitlebarConfig): void {
      const bar = Titlebar.create(config)
      this.titlebar = bar
      const { placeTitleBar } = this as { placeTitleBar?: (bar: Component) => void }
      if (placeTitleBar) placeTitleBar.call(this, bar)
      else this.insert(0, bar)
    }
  }
  return Screen as unknown as ScreenClass<InstanceType<B> & View<M, InstanceType<C>>>
}
