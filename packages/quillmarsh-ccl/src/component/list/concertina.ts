/*
 * Adds to concertina items words that follow their state, and builds row groups out of settings
 * for such items. A change of either wording or of the state ends in say, which picks the words
 * for the present state and sets them as the details text.
 */
import type { Config } from '#screen/component'
import { flag, text, value, wording } from '#screen/fields'
import { ConcertinaItem } from '../content/concertina-item'
import { RowGroup } from './row-group'

/** An item that says in words what a tap does. */
export class ConcertinaItemWithButton extends ConcertinaItem.with({
  btnExpandText: wording(),
  btnCollapseText: wording(),
  /** While there is nothing to show, a tap only changes the words. */
  isContentAvailable: flag(true),
  expandBtnScreenReaderText: text('Select for more information'),
  collapseScreenReaderText: text('Select to hide more information'),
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

  updateExpandBtnScreenReaderText(spoken: string): void {
    this.setOpenIconScreenReaderText(spoken)
  }

  updateCollapseScreenReaderText(spoken: string): void {
    this.setCloseIconScreenReaderText(spoken)
  }

  updateIsContentAvailable(): void {
    this.refresh()
  }

  /**
   * An item without content can still be expanded: it shows nothing, but say picks the collapse
   * words.
   */
  protected override get showsContent(): boolean {
    return super.showsContent && this.getIsContentAvailable()
  }
}

/**
 * Takes the item's class, so that one group serves both kinds. The class must have the static
 * create, which makes a component of each entry before the row group gets it.
 */
const concertinaOf = <I extends ConcertinaItem>(Item: (new () => I) & Pick<typeof ConcertinaItem, 'create'>) =>
  class extends RowGroup.with({ concertinaItems: value<readonly Config<I>[]>() }) {
    updateConcertinaItems(items: readonly Config<I>[] | null): void {
      // Null leaves the rows as they are; an empty array is handed on.
      if (items) this.setRowItems(items.map((item) => Item.create(item)))
    }
  }

/** Titles below one another that open and close. */
export class Concertina extends concertinaOf(ConcertinaItem) {}
export class ConcertinaWithButton extends concertinaOf(ConcertinaItemWithButton) {}
