import type { Config } from '#screen/component'
import { value, wording } from '#screen/fields'
import { ConcertinaItem } from '../content/concertina-item'
import { RowGroup } from './row-group'

/** Titles below one another that open and close. */
export class Concertina extends RowGroup.with({ concertinaItems: value<readonly Config<ConcertinaItem>[]>() }) {
  updateConcertinaItems(items: readonly Config<ConcertinaItem>[] | null): void {
    if (items) this.setRowItems(items.map((item) => ConcertinaItem.create(item)))
  }
}

/** An item that says in words what a tap does. */
export class ConcertinaItemWithButton extends ConcertinaItem.with({
  btnExpandText: wording(),
  btnCollapseText: wording(),
}) {
  static override readonly bindConfig: Record<string, readonly string[]> = { expanded: ['change'] }

  updateBtnExpandText(): void {
    this.say()
  }

  updateBtnCollapseText(): void {
    this.say()
  }

  override updateExpanded(): void {
    super.updateExpanded()
    this.say()
  }

  private say(): void {
    this.setDetailsText(this.getExpanded() ? this.getBtnCollapseText() : this.getBtnExpandText())
  }
}
