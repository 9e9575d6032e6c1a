import type { ViewModelBinder } from '#framework/binder'
import { Component } from '#screen/component'
import { value, type Wording } from '#screen/fields'
import { html } from '#screen/markup'
import { write } from '#screen/template'
import { bubble, controlsOf, describe, errorSettings, FieldErrors, linesOf, listOf } from './field-errors'

/** A warning of its own, without a field. */
export class WarningBubble extends Component.with({ msg: value<Wording | readonly Wording[]>() }) {
  static override readonly template = html`<div class="ccl-warning-bubble ccl-text-normal" role="alert"></div>`

  updateMsg(message: Wording | readonly Wording[] | null): void {
    const messages = [message ?? []].flat().filter((one) => String(one) !== '')
    write(this.element, messages.length ? linesOf(messages) : null)
  }
}

/** The errors of a field whose input has no place for them. */
export class ErrorForField extends Component.with(errorSettings) {
  static override readonly template = html`<div class="ccl-errorforfield"></div>`

  private readonly errors = new FieldErrors(this, (messages) => {
    write(this.element, messages.length ? bubble(messages) : null)
    for (const control of this.inputs.flatMap(controlsOf)) describe(control, this.element, messages.length > 0)
  })

  /** The inputs of the same field on this screen. */
  private get inputs(): Component[] {
    let screen: Component = this
    while (!screen.scope && screen.parent) screen = screen.parent
    const fieldOf = (component: Component) => (component.get('errorRef') as { field: string } | null)?.field
    return [...screen.descend()].filter((other) => other !== this && fieldOf(other) === fieldOf(this))
  }

  registerForErrors(binder: ViewModelBinder): void {
    this.errors.register(binder)
  }
}

/** Names the fields that are in error. */
export class ErrorSummary extends Component {
  registerForErrors(binder: ViewModelBinder): void {
    const show = (names: readonly string[]) => this.setHtml(listOf(names))
    this.until(binder.on('errors.clear', () => show([])))
    this.until(binder.on('errors.fields', show))
  }
}

/** Shows a component only while the form has errors. */
export function showOnError<C extends Component>(component: C): C {
  return Object.assign(component, {
    registerForErrors(binder: ViewModelBinder) {
      const show = (errors: boolean) => component.cover('no errors', !errors)
      show(false)
      component.until(binder.on('errors.any', show))
    },
  })
}
