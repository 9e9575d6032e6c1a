import type { Config } from '#screen/component'
import { text, value } from '#screen/fields'
import { Dropdown } from './dropdown'

type Option = Record<string, unknown>

/** A drop-down that tells what was chosen, and not where it stands: the option itself and its value. */
export class Select extends Dropdown.with({
  /** Names the field of an option that is its value. */
  valueKey: text('value'),
  /** Waits for its option while there are none yet. */
  value: value<string | number | boolean>(),
  record: value<object>(),
}) {
  static override readonly defaults: object = { displayKey: 'text' } satisfies Config<Dropdown>
  static override readonly bindConfig: Record<string, readonly string[]> = {
    record: ['change', 'lost'],
    value: ['change', 'lost'],
  }

  updateValue(): void {
    this.find()
  }

  override updateOptions(options: readonly unknown[] | null): void {
    this.find()
    super.updateOptions(options)
  }

  private find(): void {
    const options = this.getOptions() as readonly Option[] | null
    if (!options?.length) return
    const place =
      this.getValue() === null ? -1 : options.findIndex((option) => this.valueIn(option) === this.getValue())
    this.setSelected(place < 0 ? null : place)
    this.setRecord(options[place] ?? null)
  }

  private valueIn(option: Option | undefined): string | number | boolean | null {
    return (option?.[this.getValueKey()] ?? null) as string | number | boolean | null
  }

  override updateSelected(selected: number | null, old: number | null): void {
    const option = (this.getOptions() as readonly Option[] | null)?.[selected ?? -1]
    this.apply({ record: option, value: this.valueIn(option) })
    super.updateSelected(selected, old)
  }
}
