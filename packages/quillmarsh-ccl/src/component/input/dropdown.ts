import type { ViewModelBinder } from '#framework/binder'
import type { Config } from '#screen/component'
import { flag, number, text, value, type Wording, wording } from '#screen/fields'
import { html } from '#screen/markup'
import { fill, write } from '#screen/template'
import { Accessibility, Picker } from '../../external'
import { getIconWithClass, type IconColour, type IconName } from '../../icons'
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
  /** Turns the chosen option's text into what is shown. */
  labelFormatter: value<(text: string) => Wording>(),
  /** What the choice is about. It stands to the left. */
  prompt: wording(),
  /** Said in place of the prompt. */
  accessibilityDescriptionText: text(),
  /** Lets a screen reader come to the prompt and to the choice one by one. Holds from the start. */
  screenReaderSplit: flag(false),
  showIcon: flag(true),
  icon: value<IconName>('chevron_down'),
  iconColour: value<IconColour>('blue-2'),
  /** Shows the choice only. */
  disableDropDown: flag(false),
  pickerTitle: text('Select one:'),
}) {
  static override readonly template = html`
    <button type="button" class="ccl-input-dropdown">
      <span class="ccl-dropdown-prompt-text" ref="prompt" hidden></span>
      <span class="ccl-dropdown-choice">
        <span class="ccl-dropdown-title" ref="title"></span>
        <span class="ccl-dropdown-icon" ref="icon" when="showIcon"></span>
      </span>
    </button>`
  static override readonly bindConfig: Record<string, readonly string[]> = { selected: ['change', 'lost'] }

  /** The options that the member chooses from, which may change meanwhile, and how they were shown. */
  private offered: { options: readonly unknown[]; shown: readonly string[] } = { options: [], shown: [] }
  private readonly errors = new FieldErrors(this, ({ length }) => {
    this.element.classList.toggle('ccl-input-dropdown--inerror', length > 0)
    this.attribute('aria-invalid', length ? 'true' : null, this.labelledElement)
  })

  protected override prepare(): void {
    super.prepare()
    if ((this.initial as Config<Dropdown>).screenReaderSplit) this.split()
  }

  /** What stands in a button is read as one, so the choice alone becomes it. The whole row still takes the tap. */
  private split(): void {
    const row = document.createElement('div')
    row.className = this.element.className
    row.append(...this.element.childNodes)
    this.element = row
    const choice = this.part('title')
    choice.role = 'button'
    choice.tabIndex = 0
    this.listen<KeyboardEvent>(choice, 'keydown', (event) => {
      if (!['Enter', ' '].includes(event.key)) return
      event.preventDefault()
      choice.click()
    })
  }

  protected override get labelledElement(): HTMLElement {
    return this.getScreenReaderSplit() ? this.part('title') : this.element
  }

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
    Accessibility.changeAccessibilityEnabledOnView(false)
    const request = {
      items: this.texts(this.getDisplayKey()),
      selectedIndex: this.getSelected(),
      accessibilityItems: this.getAccessibilityTextKey() ? this.texts(this.getAccessibilityTextKey()) : [],
      titleLabel: this.getPickerTitle(),
    }
    Picker.show(request, (chosen) => {
      if (chosen !== 'cancel') this.choose(chosen)
      Accessibility.changeAccessibilityEnabledOnView(true)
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
    this.attribute('aria-haspopup', disabled ? null : 'dialog', this.labelledElement)
  }

  updatePrompt(): void {
    this.sayPrompt()
  }

  updateAccessibilityDescriptionText(): void {
    this.sayPrompt()
  }

  private sayPrompt(): void {
    const words = shownAndSpoken(this.getPrompt(), this.getPrompt() && this.getAccessibilityDescriptionText())
    if (this.hasPart('prompt')) fill(this.part('prompt'), words)
  }

  normaliseIcon(icon: IconName | null): IconName {
    return icon || 'chevron_down'
  }

  updateIcon(icon: IconName): void {
    if (this.hasPart('icon')) write(this.part('icon'), getIconWithClass(icon))
  }

  updateIconColour(colour: IconColour | null, old: IconColour | null): void {
    if (this.hasPart('icon')) this.swapCls(colour && `ccl-icon-${colour}`, old && `ccl-icon-${old}`, this.part('icon'))
  }

  updateLabelFormatter(): void {
    this.showChoice()
  }

  protected showChoice(): void {
    const selected = this.getSelected() ?? -1
    const shown = this.shown ?? this.formatted(this.texts(this.getDisplayKey())[selected])
    const spoken = this.getAccessibilityTextKey() && this.texts(this.getAccessibilityTextKey())[selected]
    write(this.part('title'), shownAndSpoken(shown ?? this.getPlaceholderText(), spoken ?? null))
    this.element.classList.toggle('ccl-dropdown-chosen', shown !== undefined)
  }

  private formatted(text: string | undefined): Wording | undefined {
    const format = this.getLabelFormatter()
    return format && text !== undefined ? format(text) : text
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

/** A choice as a row: with an arrow that asks for one, and then with "Edit". */
export class EditableRowDropDown extends Dropdown {
  static override readonly template = html`
    <button type="button" class="ccl-editablerow ccl-item ccl-editablerow-dropdown">
      <span class="ccl-dropdown-title" ref="title"></span>
      <span class="btnFullEdit">Edit</span>
      <span class="ccl-dropdown-icon">${getIconWithClass('chevron_down')}</span>
    </button>`
}
