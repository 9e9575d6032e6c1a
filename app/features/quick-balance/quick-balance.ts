/*
 * Draws the list of balances with a notice docked above it, a link to the settings below it and
 * the tab bar at the bottom. The journey fills the model with the accounts and the three notice
 * fields, and the bindings carry them to the components. The settings link travels back to the
 * journey as setUp.
 */
import { ServiceMessage } from '#ccl/component/content/service-message'
import { DynamicDockingContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { SimpleList } from '#ccl/component/list/simple-list'
import { IconLink } from '#ccl/component/navigation/icon-link'
import { screen } from '#framework/screen'
import { forwards } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { flag, list, wording } from '#screen/fields'
import { GuidTabBar } from '#shell/guid-tab-bar'
import type { AccountListItem } from '../shared/savings-goals'
import { balance } from './quick-balance-list-item'

/**
 * The field names are those of the object that noticeFor returns, as the journey applies it whole.
 * With nothing to say, title and content are null and the notice is not expanded.
 */
class QuickBalanceViewModel extends model({
  accountsDetails: list<AccountListItem>(),
  blockedTitle: wording(),
  blockedContent: wording(),
  blockedExpanded: flag(false),
}) {}

/** The balances that a member has chosen to see without logging in. */
export const QuickBalance = screen({
  name: 'Quillmarsh.view.Accounts.QuickBalance',
  base: DynamicDockingContainer,
  model: QuickBalanceViewModel,
  controller: forwards(['setUp']),
  titlebar: { titleScreenReaderText: 'View Quick Balance. The Quillmarsh Logo.' },
  alignTop: true,
  dockedTop: () => [
    ServiceMessage.create({
      binder: { titleText: '{blockedTitle}', expandedHtml: '{blockedContent}', expanded: '{blockedExpanded}' },
    }),
  ],
  dockedBottom: () => [GuidTabBar.create({ activeIndex: 1 })],
  items: () => [
    Page.create({
      items: [
        SimpleList.create({
          cls: 'ccl-sheet ccl-balances',
          tappable: false,
          useDividers: 'inner',
          itemTpl: balance,
          binder: { data: '{accountsDetails}' },
        }),
        IconLink.create({
          titleText: 'Quick Balance settings',
          leftIcon: 'cog',
          leftIconColour: 'blue-2',
          maskOnTap: true,
          handler: 'setUp',
        }),
      ],
    }),
  ],
})
