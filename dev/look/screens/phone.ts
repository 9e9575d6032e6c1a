/*
 * Supplies the phone frame that the sample screens share, with the accounts, the payee and the
 * idle handler they reuse. phone() works from the inside out: content, page, docking container
 * with a title bar, then the outer frame. Caller settings are spread last at each step, so they
 * win over the defaults.
 */
import { DynamicDockingContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { createTitlebar } from '#ccl/component/navigation/titlebar'
import { getIconWithClass } from '#ccl/icons'
import type { AccountRow } from '#ccl/markup/accounts'
import { row } from '#ccl/markup/row'
import type { Component, Config } from '#screen/component'
import { Container } from '#screen/container'

/**
 * Stands in wherever a handler is wanted but a tap should do nothing.
 */
export const tap = () => {}

/**
 * phone() takes these two keys out for itself and passes the rest to the docking container. A lone
 * component must be a Container, as anything else is treated as a list of items.
 */
interface Around extends Config<DynamicDockingContainer> {
  /** In place of the title. */
  titlebar?: object
  /** The phone shows its tabs below. */
  tabs?: boolean
}

/** A whole screen on a phone of the usual size: a page of these items, or the only item there is. */
export function phone(title: string, content: readonly Component[] | Component, around: Around = {}): Component {
  const { titlebar, tabs, ...settings } = around
  const items = content instanceof Container ? [content] : [Page.create({ items: content as readonly Component[] })]
  const screen = DynamicDockingContainer.create({ alignTop: true, items: () => items, ...settings })
  const leftBtn = { icon: 'arrow_back' as const, screenReaderText: 'Back to previous page', handler: tap }
  screen.placeTitleBar(createTitlebar({ title, leftBtn, ...titlebar }))
  return Container.create({ cls: `look-phone${tabs ? ' tabs-below' : ''}`, layout: 'fit', items: () => [screen] })
}

/** Leads on to something. */
export const menuRow = ({ string: title }: { string: string }) =>
  row({ cls: 'ccl-row-plain', title, end: getIconWithClass('chevron_right') })

export const everyday: AccountRow = {
  AccountDescription: 'Everyday account',
  AccountNumber: '07-41-16 / 41207733',
  AccountGroupType: 'CurrentAccount',
  AccountType: 'dulmere',
  AccountNewnessDetails: null,
  AccountNotServiceable: false,
  Balance: 2146.36,
  AvailableBalance: 2646.36,
  BalanceTimestamp: new Date(2026, 2, 8, 6, 15),
  ShowAvailableBalance: true,
}
/**
 * Shares everyday's BalanceTimestamp object, so changing that date in place would affect both.
 */
export const joint: AccountRow = {
  ...everyday,
  AccountDescription: 'Joint account',
  AccountNumber: '07-41-16 / 41882064',
  Balance: 812.5,
  AvailableBalance: 812.5,
}
export const tamsin = { Name: 'Tamsin Reed', Description: 'Tamsin', SortCode: '40-22-08', AccountNumber: '51180926' }
