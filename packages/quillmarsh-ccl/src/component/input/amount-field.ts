import type { Config } from '#screen/component'
import { CurrencyField } from './text-field'
import './amount-field.css'

/** The amount that a screen asks for, typed as large as it will be read. */
export class AmountField extends CurrencyField {
  static override readonly defaults: object = { cls: 'ccl-amountfield' } satisfies Config<CurrencyField>

  /**
   * What is typed, once more and unseen: the input becomes as wide. Not every browser can do that by itself, and older
   * iPhones don't follow an `attr()` in the styles.
   */
  private readonly copy = document.createElement('span')

  protected override prepare(): void {
    super.prepare()
    this.copy.className = 'ccl-amountfield-copy'
    this.part('line').append(this.copy)
  }

  protected override initialize(): void {
    super.initialize()
    this.listen(this.input, 'input', () => this.fit())
  }

  override updateValue(value: string | number | null, old: string | number | null): void {
    super.updateValue(value, old)
    this.fit()
  }

  private fit(): void {
    this.copy.textContent = this.input.value
  }
}
