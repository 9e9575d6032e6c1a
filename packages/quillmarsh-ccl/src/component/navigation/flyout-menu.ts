import type { Action, Config } from '#screen/component'
import { flag, number, value } from '#screen/fields'
import { html } from '#screen/markup'
import { type ViewportSize, viewport } from '#screen/viewport'
import type { IconName } from '../../icons'
import { isMedium, isSmall } from '../../viewport-size'
import { PrimaryButton } from '../button/basic-button'
import { Modal } from '../layout/modal'
import { ListContainer } from '../list/list-container'
import './flyout-menu.css'
import { IconButton } from './icon-button'

/** Room for the arrow between a bubble and its target, in pixels. */
const ARROW = 16

export interface MenuItem {
  title: string
  icon?: IconName
  handler?: Action
  /** Kept with the button for whoever hears of its tap. */
  data?: unknown
}

/** Where there is no room for a bubble beside its target. */
export const isCompact = (size: ViewportSize) => isSmall(size) || (isMedium(size) && size.height <= 414)

/**
 * A few actions to choose from: a sheet at the foot of a small screen, on a larger one a bubble that points at its
 * target. Fires "flyoutmenuitemtapped" (button) before the item's handler runs, or (confirm button, chosen item) where
 * there is one to confirm with; a selectable menu fires "change" (menu, { newSelected, oldSelected }).
 */
export class FlyoutMenu extends Modal.with({
  menuItems: value<readonly MenuItem[]>([]),
  /** A tap chooses an item, which then shows a tick. */
  selectable: flag(false),
  selected: number(),
  displayTarget: value<Element>(),
  /** Where the bubble stands if there is room. */
  popupPosition: value<'above' | 'below'>('above'),
  alwaysLargePopup: flag(false),
  showCancel: flag(true),
  /** A tap only chooses an item; a button of its own closes the menu and is then what was tapped. */
  showConfirm: flag(false),
  /** How far the bubble stands from its target, across and down. In pixels. */
  offset: value<readonly [across: number, down: number]>([0, 0]),
}) {
  static override readonly template = html`
    <dialog class="ccl-modal ccl-flyout" aria-label="Options">
      <div ref="body" class="ccl-flyout-panel">
        <div ref="items"></div>
        <div ref="confirm" when="showConfirm"></div>
        <button ref="cancel" type="button" when="showCancel" class="ccl-flyout-cancel">Cancel</button>
      </div>
    </dialog>`
  static override readonly defaults: object = { hideOnMaskTap: true } satisfies Config<Modal>
  static override readonly bindConfig: Record<string, readonly string[]> = { selected: ['change'] }

  private readonly list = ListContainer.create()
  /** The width of the window then. */
  private openedAt = 0

  protected override prepare(): void {
    super.prepare()
    this.own(this.list, this.part('items'))
  }

  protected override initialize(): void {
    super.initialize()
    this.listen(this.part('cancel'), 'click', () => this.dismiss())
    // A turn of the phone closes it. Its own opening only makes the window higher: the phone's tabs go away.
    this.until(viewport.on('resize', ({ width }) => (width === this.openedAt ? this.place() : this.hide())))
  }

  override show(): void {
    super.show()
    this.openedAt = viewport.size.width
    this.place()
    if (this.getSelectable()) this.bringChoiceIntoSight()
  }

  /** A long menu opens at the chosen item, and the keyboard begins there. */
  private bringChoiceIntoSight(): void {
    const chosen = this.list.itemList[this.getSelected() ?? -1]?.element
    chosen?.scrollIntoView({ block: 'center' })
    chosen?.focus({ preventScroll: true })
  }

  /** The bubble goes to the other side of its target where it fits better there. */
  private place(): void {
    const target = this.getDisplayTarget()?.getBoundingClientRect()
    const isBubble = target !== undefined && (this.getAlwaysLargePopup() || !isCompact(viewport.size))
    this.element.classList.toggle('ccl-flyout-bubble', isBubble)
    if (!isBubble) return
    const [across, down] = this.getOffset()
    const room = { above: target.top - down, below: viewport.size.height - target.bottom - down }
    const wanted = this.getPopupPosition()
    const other = wanted === 'above' ? 'below' : 'above'
    const fits = room[wanted] >= this.body.offsetHeight + ARROW || room[wanted] >= room[other]
    this.element.classList.toggle('ccl-flyout-above', (fits ? wanted : other) === 'above')
    this.element.style.setProperty('--target-middle', `${target.left + target.width / 2 + across}px`)
    this.element.style.setProperty('--target-top', `${target.top - down}px`)
    this.element.style.setProperty('--target-bottom', `${target.bottom + down}px`)
  }

  updateShowConfirm(shown: boolean): void {
    if (!shown || this.part('confirm').firstChild) return
    const confirm = PrimaryButton.create({ titleText: 'Confirm', maskOnTap: false })
    confirm.on('tap', () => {
      this.fire('flyoutmenuitemtapped', confirm, this.getMenuItems()[this.getSelected() ?? -1] ?? null)
      this.hide()
    })
    this.own(confirm, this.part('confirm'))
  }

  /** For an item that makes no sense at the moment. */
  setMenuItemHidden(position: number, hidden: boolean): void {
    this.list.itemList[position]?.set('hidden', hidden)
  }

  updateMenuItems(items: readonly MenuItem[]): void {
    this.list.removeAll()
    items.forEach(({ title, icon = null, data }, position) => {
      const handler = (button: IconButton, event: Event) => this.choose(position, button, event)
      this.list.add(IconButton.create({ titleText: title, icon, data, handler }))
    })
    this.tick()
  }

  private choose(position: number, button: IconButton, event: Event): void {
    const { handler } = this.getMenuItems()[position]!
    const run = handler ? this.operation(handler) : null
    if (this.getSelectable()) this.setSelected(position)
    if (!this.getShowConfirm()) {
      this.fire('flyoutmenuitemtapped', button)
      this.hide()
    }
    run?.(button, event)
  }

  updateSelected(newSelected: number | null, oldSelected: number | null): void {
    this.tick()
    if (newSelected !== oldSelected) this.fire('change', this, { newSelected, oldSelected })
  }

  private tick(): void {
    if (!this.getSelectable()) return
    this.list.itemList.forEach((item, position) => {
      const isSelected = position === this.getSelected()
      item.set('icon', isSelected ? 'tick' : null)
      item.attribute('aria-current', isSelected ? 'true' : null)
    })
  }
}
