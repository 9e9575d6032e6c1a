import { Checkbox } from '#ccl/component/input/checkbox'
import { RowGroup } from '#ccl/component/list/row-group'
import { sayInPlace } from '#ccl/spoken'
import { list, value } from '#screen/fields'
import type { Markup } from '#screen/markup'

/** An account that a member can tick. */
export interface OfferedAccount {
  AccountIndex: number
  AccountGroupType: string
}

/**
 * Accounts to tick, none of them in advance. Gives the chosen ones in the order of the list, whatever the order they were
 * ticked in.
 */
export class AccountChoice extends RowGroup.with({
  accounts: value<readonly OfferedAccount[]>(),
  accountTpl: value<(account: never) => Markup>(),
  /** With "one", a tick takes the place of the one before. */
  chooses: value<'one' | 'several'>('several'),
  chosen: list<OfferedAccount>([]),
}) {
  static override readonly bindConfig: Record<string, readonly string[]> = { chosen: ['change'] }
  private boxes: Checkbox[] = []

  updateAccounts(accounts: readonly OfferedAccount[] | null): void {
    this.boxes = (accounts ?? []).map((account) => {
      const box = Checkbox.create({ labelText: this.getAccountTpl()?.(account as never) })
      // Beside the box, Android would read what the row shows, piece by piece.
      sayInPlace(box.element)
      box.on('change', (_, checked: boolean) => this.choose(checked ? box : null))
      return box
    })
    this.setRowItems(this.boxes)
    this.choose(null)
  }

  private choose(ticked: Checkbox | null): void {
    const others = ticked && this.getChooses() === 'one' ? this.boxes.filter((box) => box !== ticked) : []
    for (const box of others) box.setChecked(false)
    this.setChosen((this.getAccounts() ?? []).filter((_, place) => this.boxes[place]!.getChecked()))
    this.fire('change', this)
  }
}
