import type { Component } from '#screen/component'
import { Emitter } from '#screen/events'
import { FormMessage } from './external'
import { Navigation } from './navigation'
import type { ViewModel } from './view-model'

export interface ViewControllerClass<M extends ViewModel = ViewModel> {
  // biome-ignore lint/suspicious/noExplicitAny: a controller of any view model may serve where none is named
  new (view: Component, viewModel: M): ViewController<any>
}

/** Names of events with the lists of their arguments, such as `{ accountSelected: [index: number] }`. */
export type Events<E> = { [K in keyof E]: unknown[] }

/**
 * Holds what happens on a screen: its components' handlers name its operations. What concerns the journey it tells as
 * events of its own, which the journey's controller hears: `E` names them, each with its arguments.
 */
export class ViewController<M extends ViewModel = ViewModel, E extends Events<E> = object> extends Emitter {
  /** Never there at run time: it lets the journey's controller read the types of the events. */
  declare readonly $events: E

  readonly view: Component
  readonly viewModel: M

  constructor(view: Component, viewModel: M) {
    super()
    this.view = view
    this.viewModel = viewModel
  }

  override fire<K extends keyof E & string>(event: K, ...args: E[K]): void {
    super.fire(event, ...args)
  }

  /** Runs once, when the screen is built and bound. */
  initialize(): void {}

  /** Runs after each change that the screen now shows. */
  onViewModelChanged?(names: readonly string[]): void

  onViewShown?(): void

  /** Runs each time the screen stands in front of the member: going back is possible from here. */
  onNavigationComplete(): void {
    Navigation.canGoBack = true
  }

  lookupReference(reference: string): Component | null {
    return this.view.lookupReference(reference)
  }

  /** Whether the member's entries are in order. If not, says so, besides what stands at the fields. */
  validateForm(): boolean {
    const valid = this.viewModel.isValid()
    if (!valid) FormMessage.invalidForm(this.view)
    return valid
  }

  destroy(): void {
    this.dropListeners()
  }
}

type Wishes<Name extends string, Base> = new (
  view: Component,
  // biome-ignore lint/suspicious/noExplicitAny: it serves any view model
  viewModel: any,
) => Base & { [K in Name]: () => void } & { readonly $events: { [K in Name]: [] } }

/**
 * A view controller that only passes on what members wish: each handler fires the event of its own name. Those in `ifValid`
 * do so only when the member's entries are in order. What a screen does besides stands in the `base`.
 */
export function forwards<const Name extends string, const Checked extends string = never, Base = ViewController>(
  wishes: readonly Name[],
  options?: { ifValid?: readonly Checked[]; base?: new (view: Component, viewModel: never) => Base },
): Wishes<Name | Checked, Base>
export function forwards(
  wishes: readonly string[],
  { ifValid = [], base = ViewController }: { ifValid?: readonly string[]; base?: unknown } = {},
): unknown {
  class Forwarding extends (base as typeof ViewController<ViewModel, Record<string, []>>) {}
  for (const wish of [...wishes, ...ifValid]) {
    Object.defineProperty(Forwarding.prototype, wish, {
      value(this: Forwarding) {
        if (!ifValid.includes(wish) || this.validateForm()) this.fire(wish)
      },
      writable: true,
    })
  }
  return Forwarding
}
