import type { Config } from '#screen/component'
import { flag } from '#screen/fields'
import { sourceComponent, trackUserAction } from '../../user-action'
import { SelectorBar } from './selector-bar'

/** The two answers to a question. Fires "change" (toggle, new, old), also for what a binding sets. */
export class YesNoToggle extends SelectorBar.with({
  /** Null until somebody says which. */
  value: flag(),
  /** Reports each new answer. */
  sendAnalytics: flag(false),
}) {
  static override readonly defaults: object = {
    options: [
      { text: 'Yes', value: true },
      { text: 'No', value: false },
    ],
    displayKey: 'text',
    valueKey: 'value',
  } satisfies Config<SelectorBar>
  static override readonly bindConfig: Record<string, readonly string[]> = { value: ['change'] }

  toggleValue(): void {
    this.setValue(!this.getValue())
  }

  updateValue(value: boolean | null): void {
    this.setSelected(value)
  }

  override updateSelected(selected: boolean | null, old: boolean | null): void {
    this.setValue(selected)
    super.updateSelected(selected, old)
  }

  protected override report(answer: string): void {
    if (this.getSendAnalytics()) trackUserAction(sourceComponent.YesNoToggle, 'tapped', answer)
  }
}
