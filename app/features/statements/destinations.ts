/*
 * Maps short names to the places a member can go from a statement, and turns a choice of those
 * names into menu items. The table is checked against Destination but keeps its literal keys, so
 * DestinationName follows from it and a misspelt name fails to compile. A menu item carries just
 * the name as its data; the 'goTo' handler can look the rest up again with destinationOf.
 */
import type { MenuItem } from '#ccl/component/navigation/flyout-menu'
import type { IconName } from '#ccl/icons'
import type { FeatureName } from '#framework/feature'
import type { NavigationOptions } from '#framework/navigation'

interface Destination {
  /** Missing for a page outside the application. */
  route?: (accountIndex: number, accountGroupType: string) => string
  /** In a menu. */
  title?: string
  icon?: IconName
  /** The phone's own screen, which takes the place of the application's where it is offered. */
  native?: 'showMakeATransfer' | 'showBalanceTransfer'
  feature?: FeatureName
  options?: NavigationOptions
}

/**
 * Shared by pay and transfer, which differ in their titles alone. Without "as const" the icon and
 * native values would widen to string, and the satisfies check on the table would fail.
 */
const payment = {
  icon: 'transfer_blue',
  route: (index: number) => `payormovemoney/start/${index}`,
  native: 'showMakeATransfer',
  options: { clearHistory: 'controller' },
} as const

/** Where a member goes from the statement of an account. */
export const destinations = {
  pay: { ...payment, title: 'Pay or move money' },
  transfer: { ...payment, title: 'Make a transfer' },
  overdraft: {
    title: 'Manage overdraft',
    icon: 'saving',
    route: (index) => `manageoverdraft/startoverdraft/${index}`,
    options: { slide: 'none' },
  },
  creditLimit: { title: 'Amend credit limit', icon: 'saving', route: (index) => `amendcreditlimit/${index}` },
  balanceTransfer: {
    title: 'Request balance transfer',
    icon: 'transfer_blue',
    route: (index) => `requestBalanceTransfer/${index}`,
    native: 'showBalanceTransfer',
    feature: 'CreditCardBalanceTransfer',
  },
  cards: { title: 'Manage cards', icon: 'manage_card', route: () => 'cardlist' },
  paperless: { title: 'Manage paperless', icon: 'paperless', route: () => 'paperlessstatements' },
  limitNotification: {
    title: 'Limit increase notifications',
    icon: 'limit_notification',
    route: (index) => `creditlimitnotification/${index}`,
  },
  payments: { title: 'View & cancel payments', icon: 'profile_2', route: (index) => `viewpayments/${index}` },
  payees: { title: 'Manage Payees', icon: 'people', route: (index) => `getPayees/${index}` },
  isaTransfer: { title: 'Transfer ISA in', icon: 'savings_isas', route: (index) => `isatransferin/${index}` },
  interestAndTax: { title: 'Interest & tax paid', icon: 'percentage', route: () => 'interestandtax' },
  rename: { title: 'Change account name', icon: 'edit', route: (index) => `accountDescriptions/${index}` },
  mortgage: { title: 'Manage your mortgage', icon: 'saving' },
  interestHistory: { route: (index) => `interesthistory/${index}` },
  pending: { route: (index, group) => `pendingtransaction/${index}/${group}` },
  tapStash: { route: () => 'tapstash' },
  tapStashSettings: { route: () => 'tapstashsettings/show' },
} as const satisfies Record<string, Destination>

export type DestinationName = keyof typeof destinations

/**
 * The declared return type widens the entry to Destination. Without it the result is a union of
 * literal types, and menuOf could not read title or icon, which some entries lack.
 */
export const destinationOf = (name: DestinationName): Destination => destinations[name]

/** The items of the bar at the foot of a statement. A condition in place of a name leaves it out. */
export function menuOf(...names: readonly (DestinationName | false | null)[]): MenuItem[] {
  // Order and duplicates are kept: menuOf('pay', false, 'cards') gives two items, pay first.
  return names
    .filter((name) => name !== false && name !== null)
    .map((name) => {
      const { title = '', icon } = destinationOf(name)
      // Spreading an undefined icon adds nothing, so an item without one has no icon key at all.
      return { title, ...(icon && { icon }), handler: 'goTo', data: name }
    })
}
