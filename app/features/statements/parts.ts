import './parts.css'
import type { IconButton } from '#ccl/component/navigation/icon-button'
import { SlugBar } from '#ccl/component/navigation/slug-bar'
import { TopTabBar } from '#ccl/component/navigation/tab-bar'
import { TabIndex } from '#framework/screen'
import { CardStack } from '#screen/card-stack'
import type { Config } from '#screen/component'
import { flag, text } from '#screen/fields'
import { accountTitlebar } from './context'
import { AccountViewController } from './view-controllers'
import { AccountViewModel } from './view-models'

/** The button that brings a part forward. */
export const part = (name: string, titleText: string, more: Config<IconButton> = {}) => ({
  screenReaderText: titleText,
  ...more,
  titleText,
  data: name,
  handler: 'showTab',
})

type Part = ReturnType<typeof part>

/** A statement in several parts, one of them on view. */
export class PartsViewModel extends AccountViewModel.with({
  selectedTab: text(),
  /** The phone has settings of its own for that. Null until it has answered. */
  paperlessSettingOptionsEnabled: flag(),
}) {}

export const positionOf = (name: string | null, parts: readonly Part[]) =>
  Math.max(
    0,
    parts.findIndex(({ data }) => data === name),
  )

export class PartsViewController extends AccountViewController {
  showTab(button: IconButton): void {
    this.fire('showTab', button.getData() as string)
  }
}

/** What such screens are made of. Their parts come as cards. */
export const inParts = {
  base: CardStack,
  cls: 'statement-parts',
  controller: PartsViewController,
  tabNavigation: { index: TabIndex.Accounts },
  titlebar: { ...accountTitlebar, hairline: false },
  items: () => [
    TopTabBar.create({ binder: { buttons: '{tabs}', activeIndex: '{activeIndex}', hidden: '{!showTabs}' } }),
    SlugBar.create({ binder: { menuItems: '{slugBarMenuItems}' } }),
  ],
}
