/*
 * Lays out the text alerts screen and its terms, and holds the model that the controller fills.
 * The group with the accounts stays hidden until `accounts` has a value; `inTheirPlace` covers the
 * time before. `wantedAlerts` gives false for an alert that is off and its values for one that is
 * on, such as [50] for a low balance, so a changed amount matters only while the alert is wanted.
 * Saving is forwarded under `ifValid`, but the terms can be opened with entries still unfinished.
 */
import { LinkButton } from '#ccl/component/button/basic-button'
import { Html } from '#ccl/component/content/html'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Group, Page } from '#ccl/component/layout/page'
import { ComplexList } from '#ccl/component/list/complex-list'
import { content } from '#framework/cms'
import { screen } from '#framework/screen'
import { forwards } from '#framework/view-controller'
import { model } from '#framework/view-model'
import type { NotificationDetailsModel } from '#model/customer/text-alerts'
import { list, text, value } from '#screen/fields'
import { html } from '#screen/markup'
import { arrival, inTheirPlace } from '../shared/filled-later'
import type { LastKnown } from '../shared/last-known'
import {
  ViewAndMaintainNotificationsListItem,
  type ViewAndMaintainNotificationsListItemViewModel,
} from './text-alerts-account'

/** The messages that a member gets about an account. What belongs to one that is off counts for nothing. */
export const wantedAlerts = (account: NotificationDetailsModel) => ({
  wantsLowBalance: account.LowBalanceAlertSubscribed && [account.LowBalanceAlertValue],
  wantsHighBalance: account.HighBalanceAlertSubscribed && [account.HighBalanceAlertValue],
  wantsMiniStatement: account.StatementAlertSubscribed && [
    account.StatementAlertFrequency,
    account.StatementAlertOffset,
  ],
})

/**
 * The rules for amounts belong to the model of each list item; the nested check makes them count
 * for the whole screen. `known` holds the reduced form of the accounts, so an entry is matched to
 * its account by position alone, and the list must not be reordered without it.
 */
class ViewAndMaintainNotificationsViewModel extends model({
  mobileNumber: text(),
  accounts: list<ViewAndMaintainNotificationsListItemViewModel>(),
  /** In the same order. */
  known: value<LastKnown<ReturnType<typeof wantedAlerts>[]>>(),
  ...arrival,
}).checks([{ type: 'nested', field: 'accounts' }]) {}

/** Which text messages a member gets about each account. */
export const ViewAndMaintainNotifications = screen({
  name: 'Quillmarsh.view.Customer.ViewAndMaintainNotifications',
  base: AutoScrollContainer,
  model: ViewAndMaintainNotificationsViewModel,
  controller: forwards(['showTerms'], { ifValid: ['save'] }),
  titlebar: {
    title: 'Text Alerts',
    leftBtn: 'backorcancel',
    rightBtn: { titleText: 'Save', handler: 'save' },
  },
  items: () => [
    Page.create({
      items: [
        ...inTheirPlace([3, 3], 'your settings'),
        Group.create({
          binder: { hidden: '{!accounts}' },
          items: [
            Html.create({
              tag: 'p',
              cls: 'ccl-text-body-small',
              binder: { html: 'Alerts will be sent to {mobileNumber:unbroken}', hidden: '{!mobileNumber}' },
            }),
            LinkButton.create({
              titleText: html`${content('BACT0200')} ${content('BACT0201')}`,
              handler: 'showTerms',
            }),
            ComplexList.create({
              cls: 'ccl-group',
              itemViewType: ViewAndMaintainNotificationsListItem,
              binder: { data: '{accounts}' },
            }),
          ],
        }),
      ],
    }),
  ],
})

export const ViewAndMaintainNotificationsTerms = screen({
  name: 'Quillmarsh.view.Customer.ViewAndMaintainNotificationsTerms',
  base: AutoScrollContainer,
  // A function, unlike the title bar above, so that the title is looked up when it is called and
  // not when the module loads, when the texts may not have arrived.
  titlebar: () => ({ title: content('BACT0202'), leftBtn: 'back' }),
  items: () => [Page.create({ items: [Html.create({ cls: 'ccl-cms', html: content('BACT0203') })] })],
})
