import type { ViewModelBinder } from '#framework/binder'
import { getDateWithoutTimeStamp, isValidDate } from '#framework/calendar'
import * as dates from '#framework/formatters/dates'
import { Component, type Config } from '#screen/component'
import { date, flag, text, value, wording } from '#screen/fields'
import { html, textOf } from '#screen/markup'
import { write } from '#screen/template'
import { Accessibility, DatePicker } from '../../external'
import { getIconWithClass } from '../../icons'
import { beginningWith, shownAndSpoken } from '../../spoken'
import './date-field.css'
import { errorSettings, FieldErrors } from './field-errors'
import { RowErrors } from './row-errors'

/** The days that can be chosen, and what the phone's picker says about the others. */
export const dateLimits = {
  minDate: date(),
  maxDate: date(),
  minDateValidationTitle: text(''),
  minDateValidationMessage: text(''),
  maxDateValidationTitle: text(''),
  maxDateValidationMessage: text(''),
}

const midnight = (value: Date | null) => (isValidDate(value) ? new Date(getDateWithoutTimeStamp(value)) : null)
const atLeast = (day: Date, least: Date | null) => (least && least > day ? least : day)
const atMost = (day: Date, most: Date | null) => (most && most < day ? most : day)

/** Settings that decide what the button shows and says. */
const drawn = new Set([
  'date',
  'mode',
  'dateFormatter',
  'dateOrToday',
  'placeholderText',
  'emptyDateScreenReaderText',
  'editableRowDatePrefix',
  'label',
])

/**
 * A day, chosen in the phone's own picker and kept within the limits. Fires "edit" as the picker opens, and "change"
 * (field, new, old) for every other day, also for one that a binding sets.
 */
class DateInput extends Component.with({
  ...errorSettings,
  // Before the date, so that one given together with them is kept within them.
  ...dateLimits,
  date: date(),
  /** Whether the day matters, or only its month. */
  mode: value<'date' | 'monthYear'>('date'),
  dateFormatter: text('d/m/Y'),
  /** Says "Today" and "Tomorrow" for these. */
  dateOrToday: flag(false),
  /** Shown while there is no date. */
  placeholderText: text('Please Select'),
  /** Said in its place. */
  emptyDateScreenReaderText: text(),
  /** Said before the date. */
  editableRowDatePrefix: text(),
  /** Counts it as a change, too, when the picker was closed on the same day or without one. */
  alwaysFireChangeOnDialogClose: flag(false),
  label: wording(),
}) {
  static override readonly bindConfig: Record<string, readonly string[]> = { date: ['change'] }

  protected readonly errors: FieldErrors = new FieldErrors(this)

  protected override initialize(): void {
    super.initialize()
    this.listen(this.part('open'), 'click', () => this.showPicker())
  }

  registerForErrors(binder: ViewModelBinder): void {
    this.errors.register(binder)
  }

  // Choosing

  showPicker(): void {
    // Takes the phone's keyboard away from another field.
    this.part('open').focus()
    const [minDate, maxDate, date] = [this.getMinDate(), this.getMaxDate(), this.getDate() ?? new Date()]
    const request = {
      date: atLeast(date, minDate),
      minDate,
      maxDate,
      mode: this.getMode(),
      minDateValidationTitle: this.getMinDateValidationTitle(),
      minDateValidationMessage: this.getMinDateValidationMessage(),
      maxDateValidationTitle: this.getMaxDateValidationTitle(),
      maxDateValidationMessage: this.getMaxDateValidationMessage(),
    }
    Accessibility.changeAccessibilityEnabledOnView(false)
    DatePicker.show(request, (chosen) => {
      this.take(isValidDate(chosen) ? chosen : null)
      Accessibility.changeAccessibilityEnabledOnView(true)
    })
    this.fire('edit', this)
  }

  /** Null where the member closed the picker without choosing. */
  protected take(chosen: Date | null): void {
    const before = this.getDate()
    if (chosen) this.setDate(chosen)
    if (this.getAlwaysFireChangeOnDialogClose() && this.getDate() === before) this.fire('change', this, before, before)
  }

  /** The same day stays the same value: nothing has changed then. */
  normaliseDate(value: Date | null): Date | null {
    const day = midnight(value)
    const kept = day && atMost(atLeast(day, this.getMinDate()), this.getMaxDate())
    return kept?.getTime() === this.getDate()?.getTime() ? this.getDate() : kept
  }

  normaliseMinDate(value: Date | null): Date | null {
    const day = midnight(value)
    return day && atMost(day, this.getMaxDate())
  }

  normaliseMaxDate(value: Date | null): Date | null {
    const day = midnight(value)
    return day && atLeast(day, this.getMinDate())
  }

  updateMinDate(): void {
    this.setDate(this.getDate())
  }

  updateMaxDate(): void {
    this.setDate(this.getDate())
  }

  updateDate(date: Date | null, old: Date | null): void {
    if (date !== old) this.fire('change', this, date, old)
  }

  // What it shows

  protected override react(name: string, value: unknown, old: unknown): void {
    super.react(name, value, old)
    if (drawn.has(name)) this.draw()
  }

  protected draw(): void {
    const date = this.getDate()
    const [show, say] = this.getDateOrToday()
      ? [dates.dateOrToday, dates.accessibleDateOrToday]
      : [dates.date, dates.accessibleDate]
    const [pattern, spokenPattern] = this.getMode() === 'monthYear' ? ['m/y', 'F Y'] : [this.getDateFormatter(), null]
    const [shown, spoken] = date
      ? this.told(show(date, pattern), `${this.getEditableRowDatePrefix() ?? ''}${say(date, spokenPattern)}`)
      : this.toldEmpty
    write(this.part('date'), shownAndSpoken(shown, `${textOf(this.getLabel() ?? '')} ${spoken}`.trim()))
    this.element.classList.toggle('ccl-date-empty', !date)
  }

  private get toldEmpty(): [shown: string, spoken: string] {
    const shown = this.getPlaceholderText() ?? ''
    return [shown, beginningWith(shown, this.getEmptyDateScreenReaderText() ?? shown)]
  }

  /** The date for the eye and for the ear. */
  protected told(shown: string, spoken: string): [shown: string, spoken: string] {
    return [shown, spoken]
  }

  protected override get labelledElement(): HTMLElement {
    return this.part('open')
  }

  override updateDisabled(disabled: boolean): void {
    this.element.classList.toggle('qs-disabled', disabled)
    ;(this.part('open') as HTMLButtonElement).disabled = disabled
  }
}

export class DateField extends DateInput.with({
  /** Shows dots, with a link that shows the date. */
  masked: flag(false),
  maskedShowText: text('Show'),
  maskedHideText: text('Hide'),
}) {
  static override readonly template = html`
    <div class="ccl-field-text ccl-date-field">
      <div class="ccl-field-label" shows="label"></div>
      <div class="ccl-field-line">
        <button type="button" class="ccl-field-input" aria-haspopup="dialog" ref="open">
          <span ref="date"></span><span class="ccl-date-icon">${getIconWithClass('chevron_down')}</span>
        </button>
        <button type="button" class="maskButton" ref="showHideLink" when="masked"></button>
      </div>
      <div ref="errors" hidden></div>
    </div>`

  private concealed = false

  protected override initialize(): void {
    super.initialize()
    this.listen(this.part('showHideLink'), 'click', () => this.conceal(!this.concealed))
  }

  updateMasked(masked: boolean): void {
    this.conceal(masked)
  }

  private conceal(concealed: boolean): void {
    this.concealed = concealed
    this.element.classList.toggle('ccl-date-concealed', concealed)
    this.part('showHideLink').textContent = concealed ? this.getMaskedShowText() : this.getMaskedHideText()
    this.draw()
  }

  protected override told(shown: string, spoken: string): [shown: string, spoken: string] {
    return this.concealed ? ['••••••••', 'Hidden'] : [shown, spoken]
  }
}

/**
 * A date as a row. It fires "dateChange" (row) in place of "change". A dialog says what is wrong with a chosen day, and
 * the picker comes back until the day will do or the member closes it.
 */
export class EditableRowDate extends DateInput.with({
  /** Said in place of "Edit". */
  editDateScreenReaderText: text(),
}) {
  static override readonly template = html`
    <button type="button" class="ccl-editablerow ccl-item ccl-editablerow-date" aria-haspopup="dialog" ref="open">
      <span class="ccl-editablerow-label" ref="date"></span>
      <span class="btnFullEdit" ref="edit">Edit</span>
    </button>`
  static override readonly defaults: object = { placeholderText: '' } satisfies Config<DateInput>

  protected override readonly errors = new RowErrors(this)

  protected override initialize(): void {
    super.initialize()
    this.on('change', () => this.fire('dateChange', this))
  }

  updateEditDateScreenReaderText(spoken: string | null): void {
    write(this.part('edit'), shownAndSpoken('Edit', spoken))
  }

  protected override take(chosen: Date | null): void {
    super.take(chosen)
    if (chosen) this.errors.accepts(this.getDate(), () => this.showPicker())
    else if (this.getAlwaysFireChangeOnDialogClose()) this.errors.validate(this.getDate())
  }
}
