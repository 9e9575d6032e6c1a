import type { ViewModelBinder } from '#framework/binder'
import { type ValidationError, ViewModel } from '#framework/view-model'
import type { Component } from '#screen/component'
import { list, value, type Wording } from '#screen/fields'
import { html, type Markup } from '#screen/markup'
import type { Declares } from '#screen/settings'
import { fill } from '#screen/template'
import { getIconWithClass } from '../../icons'
import './field-errors.css'

/** A check that a kind of input brings along for its field. */
export interface FieldCheck {
  type: 'format'
  matcher: RegExp
  message: string
}

/** The settings of an input that shows the errors of a view model's field. */
export const errorSettings = {
  /** `display` is what a summary of the errors calls the field. */
  errorRef: value<{ field: string; display?: string }>(),
  defaultValidations: list<FieldCheck>([]),
}

export type Field = Component & InstanceType<Declares<typeof errorSettings>>

/**
 * Ties an input to the errors of its field. The input makes one, and hands it the binder when that calls its
 * `registerForErrors`. Without an `errorRef` nothing happens.
 */
export class FieldErrors {
  private readonly field: Field
  private readonly show: (messages: readonly Wording[]) => void
  private binder: ViewModelBinder | null = null

  /** `show` gets an empty list when the errors are gone; left out, they stand in the input's part "errors". */
  constructor(field: Field, show = (messages: readonly Wording[]) => markErrors(field, messages)) {
    this.field = field
    this.show = show
  }

  register(binder: ViewModelBinder): void {
    this.binder = binder
    const ref = this.field.getErrorRef()
    if (!ref) return
    this.field.until(binder.on('errors.clear', () => this.show([])))
    this.field.until(
      binder.on(`errors.field.${ref.field}`, (messages: Wording[], claim: (name: string) => void) => {
        this.show(messages)
        if (!messages.length) return
        bringFirstIntoSight(this.field)
        if (ref.display) claim(ref.display)
      }),
    )
    // What is chosen at last is no longer missing. A text may still be on its way: the next check tells.
    if (this.field.hasSetting('selected') || this.field.hasSetting('date')) {
      const clear = (_: Field, chosen: unknown) => chosen !== null && binder.fire(`errors.field.${ref.field}`, [])
      this.field.on('change', clear, { before: true })
    }
    for (const check of this.field.getDefaultValidations()) this.model?.addCheck({ ...check, field: ref.field })
  }

  /**
   * Checks one value, which need not be the one in the view model, and shows what is wrong with it. The errors of all
   * other fields disappear. Without a field, the checks of the input itself hold.
   */
  validate(value: unknown): Pick<ValidationError, 'message'>[] {
    const ref = this.field.getErrorRef()
    if (ref && this.model) return this.model.validate(ref.field as never, value)
    return this.field.getDefaultValidations().filter(({ matcher }) => String(value ?? '').search(matcher) < 0)
  }

  private get model(): ViewModel | null {
    const model = this.binder?.model
    return model instanceof ViewModel ? model : null
  }
}

function markErrors(field: Component, messages: readonly Wording[]): void {
  const wrong = messages.length > 0
  const errors = field.part('errors')
  fill(errors, wrong ? bubble(messages) : null)
  field.element.classList.toggle('ccl-container-fieldanderror--inerror', wrong)
  for (const control of controlsOf(field)) {
    field.attribute('aria-invalid', wrong ? 'true' : null, control)
    describe(control, errors, wrong)
  }
}

/** What a member operates in a field. A choice among a few counts as one. */
export function controlsOf({ element }: Component): readonly HTMLElement[] {
  if (element.matches('[role=radiogroup], [aria-haspopup]')) return [element]
  return [...element.querySelectorAll<HTMLElement>('input, [aria-haspopup]')]
}

let count = 0

/** The id of an element, by which others speak of it. */
export function identify(element: HTMLElement): string {
  element.id ||= `ccl-${++count}`
  return element.id
}

/** Lets a screen reader say a text again to whoever comes back to the control that it is about. */
export function describe(control: HTMLElement, text: HTMLElement, describes: boolean): void {
  identify(text)
  const ids = (control.getAttribute('aria-describedby') ?? '').split(' ').filter((id) => id && id !== text.id)
  if (describes) ids.push(text.id)
  if (ids.length) control.setAttribute('aria-describedby', ids.join(' '))
  else control.removeAttribute('aria-describedby')
}

const noticed = new Set<Component>()

/** Wrong fields are found one by one, and so are new questions. Then the first of them on the screen comes into sight. */
export function bringFirstIntoSight(one: Component): void {
  if (!noticed.size) {
    queueMicrotask(() => {
      // With its question, if that stands above it.
      const elements = [...noticed].flatMap(({ painted, element }) =>
        painted ? (element.closest('.ccl-formrow') ?? element) : [],
      )
      noticed.clear()
      const isBefore = (a: Element, b: Element) => a.compareDocumentPosition(b) & Node.DOCUMENT_POSITION_FOLLOWING
      elements.sort((a, b) => (isBefore(a, b) ? -1 : 1))
      elements[0]?.scrollIntoView({ block: 'nearest' })
    })
  }
  noticed.add(one)
}

/** Messages below a field. A screen reader says them the moment they are shown. */
export function bubble(messages: readonly Wording[]): Markup {
  return html`<div class="ccl-warning-bubble ccl-text-normal" role="alert">${linesOf(messages)}</div>`
}

/** Each with a sign, since red alone says nothing to some. */
export function linesOf(messages: readonly Wording[]): Markup {
  const sign = getIconWithClass('field_error')
  return html`<ul>${messages.map((message) => html`<li>${sign}<span>${message}</span></li>`)}</ul>`
}

export function listOf(messages: readonly Wording[]): Markup {
  return html`<ul>${messages.map((message) => html`<li>${message}</li>`)}</ul>`
}
