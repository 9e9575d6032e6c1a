import type { Config } from '#screen/component'
import { number, value } from '#screen/fields'
import { AccountDetailRowTapStash, BalanceItem } from '../../markup/accounts'
import { RowGroup } from './row-group'
import { TemplateButton } from './template-button'

/** An account with its balances, as a button. */
export class BalanceListItem extends TemplateButton {
  static override readonly defaults: object = { cls: 'ccl-item', tpl: BalanceItem } satisfies Config<TemplateButton>
}

/** The account that a small saving leaves or reaches. */
export class TapStashAccountModule extends RowGroup.with({ fieldType: number(0) }) {
  static readonly FIELD_TYPES = { FROM: 0, TO: 1 } as const
  static override readonly defaults: object = { itemTpl: AccountDetailRowTapStash } satisfies Config<RowGroup>

  updateFieldType(type: number): void {
    this.setTitleText(type === TapStashAccountModule.FIELD_TYPES.TO ? 'To:' : 'From:')
  }
}

/** Payments that a tap opens. */
export class PaymentsRow extends RowGroup.with({ paymentItems: value<readonly unknown[]>([]) }) {
  updatePaymentItems(payments: readonly unknown[]): void {
    this.setRowItems(payments)
  }
}
