import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { RowGroup } from '#ccl/component/list/row-group'
import type { TemplateButton } from '#ccl/component/list/template-button'
import { getIconWithClass, type IconName } from '#ccl/icons'
import { row } from '#ccl/markup/row'
import { Navigation } from '#framework/navigation'
import { TabIndex } from '#framework/screen'
import type { Config } from '#screen/component'
import type { Wording } from '#screen/fields'
import { GuidTabBar } from '#shell/guid-tab-bar'
import { SessionState } from '#shell/session-state'

/** What the pages of the help have in common. Before the login they stand above the application's own tabs. */
export const helpPage = {
  base: AutoScrollContainer,
  tabNavigation: { index: TabIndex.GetHelp },
  dockedBottom: () => [GuidTabBar.create({ activeIndex: 3, authenticated: SessionState.getAuthenticated() })],
}

export interface HelpRow {
  title: Wording
  icon?: IconName
  /** Without one, the row has a handler of its own. */
  route?: string
  handler?: string
  /** In place of what it shows. */
  spoken?: string
}

const helpRow = ({ title, icon, spoken }: HelpRow) =>
  row({
    ...(spoken && { spoken }),
    cls: 'ccl-row-plain',
    picture: icon && getIconWithClass(icon, 'ccl-icon-blue-2'),
    title,
    end: getIconWithClass('chevron_right'),
  })

const openRow = (button: TemplateButton) => Navigation.redirectTo((button.getData() as HelpRow).route!)

export const helpRows = (config: Config<RowGroup>) =>
  RowGroup.create({ itemTpl: helpRow, btnHandler: openRow, ...config })
