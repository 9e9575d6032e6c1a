import type { Config } from '#screen/component'
import { number, value } from '#screen/fields'
import { html } from '#screen/markup'
import { viewport } from '#screen/viewport'
import { Reports } from '../../external'
import { sourceComponent } from '../../user-action'
import { isSmall } from '../../viewport-size'
import { ListContainer } from '../list/list-container'
import { FlyoutMenu, isCompact, type MenuItem } from './flyout-menu'
import { IconButton } from './icon-button'
import './tab-bar.css'

const source = sourceComponent.SlugBar

/** What a member can do with the account on view. What doesn't fit goes into a menu behind the last button. */
export class SlugBar extends ListContainer.with({
  /** Without a list there is no bar. */
  menuItems: value<readonly MenuItem[]>(),
  /** How many buttons there is room for. */
  shownItems: number(4),
}) {
  static override readonly template = html`
    <nav class="ccl-slugbar" aria-label="Account options"><ul ref="body" role="list"></ul></nav>`
  static override readonly defaults: object = {
    docked: 'bottom',
    layout: 'horizontal',
    responsiveConfig: [{ rule: isSmall, config: { shownItems: 3 } }],
  } satisfies Config<ListContainer>

  private readonly more = FlyoutMenu.create()

  protected override prepare(): void {
    super.prepare()
    this.cover('no list', true)
    this.listen(document, 'showkeyboard', () => this.cover('keyboard', true))
    this.listen(document, 'hidekeyboard', () => this.cover('keyboard', false))
    this.own(this.more)
    this.more.on('flyoutmenuitemtapped', (button: IconButton) => {
      Reports.setNavigationData({ source, label: String(button.getTitleText()) })
    })
  }

  updateMenuItems(items: readonly MenuItem[] | null): void {
    this.cover('no list', !items)
    this.build()
  }

  updateShownItems(_room: number, before: number | null): void {
    if (before !== null) this.build()
  }

  private build(): void {
    this.removeAll()
    const items = this.getMenuItems() ?? []
    const room = this.getShownItems()
    const shown = items.length > room ? items.slice(0, room - 1) : items
    for (const { title, icon = null, handler = null, data } of shown) {
      this.add(IconButton.create({ titleText: title, icon, handler, data, sendNavigationData: true, source }))
    }
    if (shown.length === items.length) return
    const more = IconButton.create({ titleText: 'More...', screenReaderText: 'More account options', icon: 'dots' })
    more.on('tap', () => {
      // A sheet has room for all of them, a bubble only for those that are missing in the bar.
      this.more.apply({
        menuItems: isCompact(viewport.size) ? items : items.slice(shown.length),
        displayTarget: more.element,
      })
      this.more.show()
    })
    this.add(more)
  }
}
