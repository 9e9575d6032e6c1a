import type { ViewModelBinder } from '#framework/binder'
import { flag, number, text, value, wording } from '#screen/fields'
import { html } from '#screen/markup'
import { write } from '#screen/template'
import { AccessibilityHelper, Picker } from '../../external'
import { getIconWithClass } from '../../icons'
import { shownAndSpoken } from '../../spoken'
import { AbstractButton } from '../button/abstract-button'
import './dropdown.css'
import './editable-row.css'
import { errorSettings, FieldErrors } from './field-errors'

/**
 * One option of a list, chosen in the phone's own picker. Fires "change" (drop-down, new, old) for every new choice, and
 * "lost" where the chosen option is no longer among them.
 */
export class Dropdown extends AbstractButton.with({
  ...errorSettings,
  /** Texts, or records of which `displayKey` names the field to show. */
  options: value<readonly unknown[]>(),
  /** Position of the chosen option. */
  selected: number(),
  displayKey: text(),
  /** Names the field that screen readers say in place of the shown one. */
  accessibilityTextKey: text(),
  /** Shown while nothing is chosen. */
  placeholderText: text('Please Select'),
  /** What the choice is about. It stands to the left. */
  prompt: wording(),
  showIcon: flag(true),
  /** Shows the choice only. */
  disableDropDown: flag(false),
  pickerTitle: text('Select one:'),
}) {
  static override readonly template = html`
    <button type="button" class="ccl-input-dropdown">
      <span class="ccl-dropdown-prompt-text" shows="prompt"></span>
      <span class="ccl-dropdown-title" ref="title"></span>
      <span class="ccl-dropdown-icon" ref="icon" when="showIcon">${getIconWithClass('chevron_down')}</span>
    </button>`
  static override readonly bindConfig: Record<string, readonly string[]> = { selected: ['change', 'lost'] }

  /** The options that the member chooses from, which may change meanwhile, and how they were shown. */
  private offered: { options: readonly unknown[]; shown: readonly string[] } = { options: [], shown: [] }
  private readonly errors = new FieldErrors(this, ({ length }) => {
    this.element.classList.toggle('ccl-input-dropdown--inerror', length > 0)
    this.attribute('aria-invalid', length ? 'true' : null)
  })

  registerForErrors(binder: ViewModelBinder): void {
    this.errors.register(binder)
  }

  protected override onTap(event: MouseEvent): void {
    super.onTap(event)
    if (this.getDisableDropDown()) return
    this.offered = { options: this.getOptions() ?? [], shown: this.texts(this.getDisplayKey()) }
    this.pick()
  }

  protected pick(): void {
    AccessibilityHelper.changeAccessibilityEnabledOnView(false)
    const request = {
      items: this.texts(this.getDisplayKey()),
      selectedIndex: this.getSelected(),
      accessibilityItems: this.getAccessibilityTextKey() ? this.texts(this.getAccessibilityTextKey()) : [],
      titleLabel: this.getPickerTitle(),
    }
    Picker.show(request, (chosen) => {
      if (chosen !== 'cancel') this.choose(chosen)
      AccessibilityHelper.changeAccessibilityEnabledOnView(true)
    })
  }

  /** Takes the option that was offered at a position, wherever it stands by now. Where it is gone, nothing is chosen. */
  protected choose(position: number): void {
    const place = this.placeOf(position)
    this.setSelected(place)
    if (place === null) this.fire('lost', this)
  }

  private placeOf(position: number): number | null {
    const { options, shown } = this.offered
    const same = (this.getOptions() ?? []).indexOf(options[position])
    if (same >= 0) return same
    // One that was loaded again is known by its words, where no other has the same.
    const words = shown[position]
    const now = this.texts(this.getDisplayKey())
    const isAlone = (texts: readonly string[]) => texts.filter((text) => text === words).length === 1
    return isAlone(shown) && isAlone(now) ? now.indexOf(words!) : null
  }

  /** A choice that the new options don't offer is dropped. While there are none yet, it waits for them. */
  updateOptions(options: readonly unknown[] | null): void {
    if (options?.length && (this.getSelected() ?? 0) >= options.length) this.setSelected(null)
    this.showChoice()
  }

  updateSelected(selected: number | null, old: number | null): void {
    this.showChoice()
    if (selected !== null && selected !== old && this.getOptions()?.length) this.fire('change', this, selected, old)
  }

  updateDisplayKey(): void {
    this.showChoice()
  }

  updatePlaceholderText(): void {
    this.showChoice()
  }

  updateDisableDropDown(disabled: boolean): void {
    this.attribute('aria-haspopup', disabled ? null : 'dialog')
  }

  protected showChoice(): void {
    const selected = this.getSelected() ?? -1
    const shown = this.shown ?? this.texts(this.getDisplayKey())[selected]
    const spoken = this.getAccessibilityTextKey() && this.texts(this.getAccessibilityTextKey())[selected]
    write(this.part('title'), shownAndSpoken(shown ?? this.getPlaceholderText(), spoken ?? null))
    this.element.classList.toggle('ccl-dropdown-chosen', shown !== undefined)
  }

  /** What stands in place of the chosen option's text. */
  protected get shown(): string | null {
    return null
  }

  /** What every option says in that field, or by itself. */
  protected texts(key: string | null): string[] {
    return (this.getOptions() ?? []).map((option) =>
      String((key ? (option as Record<string, unknown>)[key] : option) ?? ''),
    )
  }
}

/** A choice as a row, with "Edit" beside it once there is one. */
export class EditableRowDropDown extends Dropdown {
  static override readonly template = html`
    <button type="button" class="ccl-editablerow ccl-editablerow-dropdown">
      <span class="ccl-dropdown-title" ref="title"></span><span class="btnFullEdit">Edit</span>
    </button>`
}
