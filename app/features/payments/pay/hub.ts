/*
 * Declares the landing screen for payments as a list of panel buttons built from one table of
 * texts, icons and handler names. A tap does no work here: the name is forwarded as an event, and
 * the controller that shows the screen decides where it leads.
 */
import { ProductPanelButton } from '#ccl/component/button/panel-button'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { RowGroup } from '#ccl/component/list/row-group'
import type { IconName } from '#ccl/icons'
import { screen, TabIndex } from '#framework/screen'
import { forwards } from '#framework/view-controller'

/**
 * A handler name has to stand in the forwards list below as well, and be heard by the controller,
 * before a new row leads anywhere.
 */
const choices: [titleText: string, leftIcon: IconName, handler: string][] = [
  ['Pay or move money', 'transfer_blue', 'pay'],
  ['View & cancel payments', 'saving', 'managePayments'],
  ['Manage payees', 'people', 'managePayees'],
]

/** Everything about payments begins here. */
export const Hub = screen({
  name: 'Quillmarsh.view.Payments.Hub',
  base: AutoScrollContainer,
  controller: forwards(['pay', 'managePayments', 'managePayees']),
  tabNavigation: { index: TabIndex.Payments, hideIfChild: true },
  titlebar: { title: 'Payments & Transfers' },
  items: () => [
    Page.create({
      items: [
        RowGroup.create({
          rowItems: choices.map(([titleText, leftIcon, handler]) =>
            ProductPanelButton.create({ titleText, leftIcon, icon: 'chevron_right', handler }),
          ),
        }),
      ],
    }),
  ],
})
