/*
 * Lets the member edit two dates as drafts inside a modal. The two date fields hold the drafts,
 * while the range's own start and end dates change on commit or when set from outside. Limits and
 * dates set on the range flow down into the fields, and Update copies the fields back up.
 * Cancelling overwrites the fields with the range's dates.
 */
import { date, wording } from '#screen/fields'
import { html } from '#screen/markup'
import { ActionButton } from '../button/action-button'
import { Modal } from '../layout/modal'
import { DateField, dateLimits } from './date-field'
import './date-range.css'

/**
 * Asks for the first and the last day of a period, in whatever order. Fires "committed" or "cancelled" (range) before it
 * goes; until then its dates stay what they were.
 */
export class DateRange extends Modal.with({
  ...dateLimits,
  startDate: date(),
  endDate: date(),
  title: wording(),
  infoText: wording(),
}) {
  static override readonly template = html`
    <dialog class="ccl-modal ccl-daterange" aria-label="Choose dates">
      <div ref="body" class="ccl-modal-panel">
        <h2 shows="title"></h2>
        <div class="ccl-daterange-fields" ref="fields"></div>
        <p class="ccl-daterange-info" shows="infoText"></p>
        <div class="ccl-daterange-buttons" ref="buttons"></div>
      </div>
    </dialog>`
  /**
   * Both dates are tied to "committed", so a bound model keeps its values while the member is
   * still choosing.
   */
  static override readonly bindConfig: Record<string, readonly string[]> = {
    ...Modal.bindConfig,
    startDate: ['committed'],
    endDate: ['committed'],
  }

  private readonly start = DateField.create({ label: 'From' })
  private readonly end = DateField.create({ label: 'To' })

  protected override prepare(): void {
    super.prepare()
    for (const field of [this.start, this.end]) this.own(field, this.part('fields'))
    const cancel = ActionButton.create({ titleText: 'Cancel', borderRight: true, handler: () => this.dismiss() })
    const update = ActionButton.create({ titleText: 'Update', handler: () => this.commit() })
    for (const button of [cancel, update]) this.own(button, this.part('buttons'))
  }

  protected override react(name: string, value: unknown, old: unknown): void {
    super.react(name, value, old)
    // The fields do the limiting themselves: with a first day of the 2nd, choosing the 1st leaves
    // the 2nd in the field.
    if (name in dateLimits) for (const field of [this.start, this.end]) field.set(name, value)
  }

  updateStartDate(date: Date | null): void {
    this.start.setDate(date)
  }

  updateEndDate(date: Date | null): void {
    this.end.setDate(date)
  }

  private commit(): void {
    // The dates must be set before "committed" fires, because listeners and bindings read them
    // from the range at that moment.
    this.setStartDate(this.start.getDate())
    this.setEndDate(this.end.getDate())
    this.fire('committed', this)
    this.hide()
  }

  /** Back and Escape cancel as well. */
  override dismiss(): void {
    // The range's own dates never took the drafts, so they still hold what the fields should
    // return to. Without this, reopening would show the abandoned choice.
    this.start.setDate(this.getStartDate())
    this.end.setDate(this.getEndDate())
    this.fire('cancelled', this)
    this.hide()
  }
}
