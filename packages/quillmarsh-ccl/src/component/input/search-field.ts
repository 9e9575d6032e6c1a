/*
 * Turns a text field into a search box with an icon, a button that empties it and a report of its
 * use. The button sets the value to null and returns the focus to the field, so a member can type
 * on at once. The report is sent on focus, and only while its flag is set.
 */
import type { Config } from '#screen/component'
import { flag } from '#screen/fields'
import { html } from '#screen/markup'
import { getIconWithClass } from '../../icons'
import { sourceComponent, trackUserAction } from '../../user-action'
import './search-field.css'
import { fieldTemplate, TextField } from './text-field'

/** Words to look for in a list. They reach the list with every key. */
export class SearchField extends TextField.with({
  /** Reports the next visit to the field, once. Screens set it each time they are shown. */
  logWebAnalyticsSearchField: flag(false),
}) {
  static override readonly template = fieldTemplate(
    html`<span class="ccl-searchfield-icon">${getIconWithClass('search_1')}</span>`,
    html`
      <button type="button" class="ccl-searchfield-clear" ref="clear" when="value" aria-label="Clear search">
        ${getIconWithClass('cross')}
      </button>`,
  )
  static override readonly defaults: object = {
    cls: 'ccl-searchfield',
    inputType: 'search',
    placeHolder: 'Search...',
    screenReaderText: 'Search transactions for your current date range.',
  } satisfies Config<TextField>

  protected override initialize(): void {
    super.initialize()
    this.attribute('autocapitalize', 'off', this.input)
    this.attribute('enterkeyhint', 'search', this.input)
    this.listen(this.part('clear'), 'click', () => {
      this.setValue(null)
      this.focus()
    })
  }

  override updateDisabled(disabled: boolean): void {
    // The clear button is a control of its own and would still empty a disabled field if it were
    // not disabled too.
    super.updateDisabled(disabled)
    ;(this.part('clear') as HTMLButtonElement).disabled = disabled
  }

  protected override onFocus(): void {
    super.onFocus()
    if (!this.getLogWebAnalyticsSearchField()) return
    // Lowering the flag makes later visits silent until it is set again.
    this.setLogWebAnalyticsSearchField(false)
    trackUserAction(sourceComponent.SearchField, 'tapped')
  }
}
