import type { Config } from '#screen/component'
import { number, value } from '#screen/fields'
import { html } from '#screen/markup'
import type { IconName, IconPair } from '../../icons'
import { ListContainer } from '../list/list-container'
import { IconButton } from './icon-button'
import './tab-bar.css'

type Tab = Omit<Config<IconButton>, 'icon'> & { icon?: IconPair }

/** Buttons that lead to parts of a screen, or to screens that belong together. One of them is where the member is. */
class TabBar extends ListContainer.with({ buttons: value<readonly Tab[]>([]), activeIndex: number() }) {
  updateButtons(buttons: readonly Tab[]): void {
    this.removeAll()
    for (const button of buttons) this.add(IconButton.create({ ...button, icon: null }))
    this.mark()
  }

  updateActiveIndex(_active: number | null, _previous: number | null): void {
    this.mark()
  }

  private mark(): void {
    this.itemList.forEach((button, position) => {
      const isActive = position === this.getActiveIndex()
      const icon = this.getButtons()[position]?.icon
      button.attribute('aria-current', isActive ? 'page' : null)
      if (icon) button.set('icon', `${icon}_${isActive ? 'on' : 'off'}` satisfies IconName)
    })
  }
}

/** Stands below the title bar. Fires "activeIndexChange" (bar) when the next part comes in, from `slideDirection`. */
export class TopTabBar extends TabBar.with({ slideDirection: value<'left' | 'right'>() }) {
  static override readonly template = html`
    <nav class="ccl-button-toptabbar" aria-label="Parts of this screen"><ul ref="body" role="list"></ul></nav>`
  static override readonly defaults: object = { docked: 'top', layout: 'horizontal' } satisfies Config<TabBar>
  static override readonly bindConfig: Record<string, readonly string[]> = { slideDirection: ['activeIndexChange'] }

  override updateActiveIndex(active: number | null, previous: number | null): void {
    super.updateActiveIndex(active, previous)
    this.setSlideDirection(previous !== null && active !== null && previous > active ? 'right' : 'left')
    this.fire('activeIndexChange', this)
  }
}

/** Stands at the foot of the screen. Its icons come in pairs, one of them for the active button. */
export class BottomTabBar extends TabBar {
  static override readonly template = html`
    <nav class="ccl-button-bottomtabbar" aria-label="Main screens"><ul ref="body" role="list"></ul></nav>`
  static override readonly defaults: object = { docked: 'bottom', layout: 'horizontal' } satisfies Config<TabBar>
}
