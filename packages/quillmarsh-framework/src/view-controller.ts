import type { Component } from '#screen/component'
import { Emitter } from '#screen/events'
import { Message } from './external'
import { Navigation } from './navigation'
import type { ViewModel } from './view-model'

export interface ViewControllerClass<M extends ViewModel = ViewModel> {
  // biome-ignore lint/suspicious/noExplicitAny: a controller of any view model may serve where none is named
  new (view: Component, viewModel: M): ViewController<any>
}

/**
 * Holds what happens on a screen: its components' handlers name its operations. What concerns the journey it tells as
 * events of its own, which the journey's controller hears.
 */
export class ViewController<M extends ViewModel = ViewModel> extends Emitter {
  readonly view: Component
  readonly viewModel: M

  constructor(view: Component, viewModel: M) {
    super()
    this.view = view
    this.viewModel = viewModel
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
    if (!valid) Message.invalidForm()
    return valid
  }

  destroy(): void {
    this.dropListeners()
  }

  /**
   * A controller that only passes taps on: each operation fires the event beside it. With `valid`, only when the
   * member's entries are in order.
   */
  static forwards<C extends ViewControllerClass, T extends Forwards>(this: C, table: T): C & Forwarding<T> {
    // biome-ignore lint/suspicious/noExplicitAny: what the language asks of a class that is extended
    class Forwarder extends (this as new (...args: any[]) => ViewController) {}
    for (const [operation, target] of Object.entries(table)) {
      const { event, valid, args = [] } = typeof target === 'string' ? { event: target } : target
      Object.defineProperty(Forwarder.prototype, operation, {
        value(this: ViewController) {
          if (!valid || this.validateForm()) this.fire(event, ...args)
        },
        writable: true,
      })
    }
    return Forwarder as unknown as C & Forwarding<T>
  }
}

type Forwards = Record<string, string | { event: string; valid?: boolean; args?: readonly unknown[] }>

type Forwarding<T> = new (
  // biome-ignore lint/suspicious/noExplicitAny: what the language asks of a class that is extended
  ...args: any[]
) => { [K in keyof T]: () => void }

export function forwards<T extends Forwards>(table: T) {
  return ViewController.forwards(table)
}
