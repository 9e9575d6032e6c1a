import type { Handler } from '#screen/events'
import type { Query } from '#screen/router'
import type { OrchestrationController } from './controller'

/** How a screen is brought in: false slides as usual, true not at all, a direction slides that way. */
export type AtypicalAnimation = boolean | 'left' | 'right' | null

/** One route that was opened. */
export interface Action {
  /** Without its query. */
  url: string
  controller: OrchestrationController
  handler: Handler
  args: readonly (string | Query)[]
  hasQuery: boolean
  atypicalAnimation: AtypicalAnimation
  /** The action that was left, when this one is a return to a route opened before. */
  backFromAction: Action | null
}

/** The routes a member came along, oldest first. */
export class NavigationHistory {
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
  }

  clear(): void {
    this.list = []
  }

  clearController(controller: OrchestrationController): void {
    this.list = this.list.filter((action) => action.controller !== controller)
  }

  /** Cuts off everything newer than an action, and the action too unless it is kept. One that is no longer here changes nothing. */
  clearTo(action: Action, keep = false): void {
    const place = this.list.indexOf(action)
    if (place >= 0) this.list = this.list.slice(0, keep ? place + 1 : place)
  }

  findByUrl(url: string): Action | null {
    return this.list.find((action) => action.url === url) ?? null
  }

  newestOf(controller: OrchestrationController | null): Action | null {
    return controller && (this.list.filter((action) => action.controller === controller).at(-1) ?? null)
  }
}
