import { Emitter, type Handler } from '#screen/events'
import type { Query } from '#screen/router'

/** How a screen comes in: as a rule it slides to the left. */
export type Slide = 'left' | 'right' | 'none'

/** What the way from screen to screen needs of a journey's controller. */
export interface JourneyController {
  readonly fullName: string
  /** The journey it was started within. */
  readonly currentParentController: JourneyController | null
  /** With nothing left to go back to, Back offers to log out. */
  readonly backLogsOut: boolean
  /** Comes over any journey without ending it, and gives way to it again. */
  readonly isGuest: boolean
  /** Between its start and its end. */
  readonly isUnderWay: boolean
  /** A change is on its way, and the member has to see its outcome. */
  readonly isHeld: boolean
  /** Where somebody begins who asks for a later step from outside. */
  readonly startRoute: string
  canLeave(next: Action, current: Action | null): boolean
  canStart(next: Action, ancestor: Action | null): boolean
  /** `next` is null where nothing takes its place. */
  onLeave(next: Action | null, current: Action | null): void
  onStart(next: Action, ancestor: Action | null): void
  isAChildController(controller: JourneyController): boolean
  getShowViewsInSubContainer(): boolean
  /** Answers the phone's Back itself by returning true. */
  customHandleBackButton(event: Event): boolean
  /** Answers what has failed of an operation that it began. What is thrown on, the member is told. */
  onFailure(error: unknown): void
  /** Whether a route already on view is opened again when asked for without options. */
  answersAgain(url: string): boolean
}

/** One route that was opened. */
export interface Action {
  /** Without its query. */
  url: string
  controller: JourneyController
  handler: Handler
  args: readonly (string | Query)[]
  hasQuery: boolean
  slide: Slide
  /** The action that was left, when this one is a return to a route opened before. */
  backFromAction: Action | null
}

/**
 * The routes a member came along, oldest first. Fires "add" for each that is opened, before its screen is made, and "return"
 * with the one that they stand on again, where those opened since have brought no screen.
 */
export class NavigationHistory extends Emitter {
  private list: Action[] = []

  get actions(): readonly Action[] {
    return this.list
  }

  get current(): Action | null {
    return this.list.at(-1) ?? null
  }

  get previous(): Action | null {
    return this.list.at(-2) ?? null
  }

  add(action: Action): void {
    this.list.push(action)
    this.fire('add', action)
  }

  clear(): void {
    this.list = []
  }

  /** Makes the way what it was at another time. */
  restore(actions: readonly Action[]): void {
    this.list = [...actions]
  }

  clearController(controller: JourneyController): void {
    this.list = this.list.filter((action) => action.controller !== controller)
  }

  /** The same where the member is back on the last of them. */
  returnTo(actions: readonly Action[]): void {
    this.restore(actions)
    if (this.current) this.fire('return', this.current)
  }

  /** Cuts off everything newer than an action, and the action too unless it is kept. One that is no longer here changes nothing. */
  clearTo(action: Action, keep = false): void {
    const place = this.list.indexOf(action)
    if (place >= 0) this.list = this.list.slice(0, keep ? place + 1 : place)
  }

  findByUrl(url: string): Action | null {
    return this.list.find((action) => action.url === url) ?? null
  }

  newestOf(controller: JourneyController | null): Action | null {
    return controller && (this.list.filter((action) => action.controller === controller).at(-1) ?? null)
  }
}
