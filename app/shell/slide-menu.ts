/*
 * Builds the side menu from a table of entries plus a log-out button, and leaves showing and
 * hiding it to whoever holds it. A tap on an entry closes the menu and goes to its route. The
 * member's details are put in at each show and taken out at each hide, so the menu can be kept and
 * reused.
 */
import { PrimaryButton } from '#ccl/component/button/basic-button'
import { SlideMenu, SlideMenuListItem } from '#ccl/component/navigation/slide-menu'
import type { IconName } from '#ccl/icons'
import { Navigation } from '#framework/navigation'
import { session } from '#framework/session'
import { featureBadges } from '#rules/badges'
import { Menus } from './menus'

/** Title, icon, route, and the name by which the "NEW" badge knows the entry. */
const entries: [string, IconName, string, string][] = [
  ['Your Accounts', 'profile_2', 'accountlist', 'slidenav_accounts'],
  ['Payments & Transfers', 'transfer_blue', 'paymentshub', 'slidenav_payments'],
  ['Products & Applications', 'currency_pounds', 'productsAndApplications', 'slidenav_products'],
  ['Details & Settings', 'cog', 'mysettings', 'slidenav_settings'],
  ['Manage Cards', 'manage_card', 'cardlist', 'slidenav_cards'],
  ['Verification messages', 'messages', 'secureMessage/manage', 'slidenav_verificationmsgs'],
  ['Help & Contact Us', 'question_mark', 'helpandcontact', 'slidenav_contacts'],
]

/** Greets the member and leads to the main journeys, where the phone has no side menu of its own. */
export function createSlideMenu(): SlideMenu {
  const menu = SlideMenu.create({
    items: [
      ...entries.map(([titleText, icon, route, uiFeatureName]) =>
        SlideMenuListItem.create({ titleText, icon, uiFeatureName, handler: () => open(route) }),
      ),
      PrimaryButton.create({
        docked: 'bottom',
        width: '100%',
        titleText: 'Log out',
        handler: 'askToLogOut',
      }),
    ],
  })
  menu.on('show', () => {
    // Read at each show, as the same menu may be opened again after these values have changed.
    menu.apply({ greeting: session.getGreeting(), lastLogin: session.getLastLoginDateTime() })
    menu.refreshNewFlags(featureBadges.isNew)
  })
  // Neither the name nor the last login stays in a menu that is out of view.
  menu.on('hide', () => menu.apply({ greeting: null, lastLogin: null }))
  return menu
}

/**
 * Hides the browser's global open() within this module.
 */
function open(route: string): void {
  Menus.closeMenu()
  Navigation.redirectTo(route, { clearHistory: true, slide: 'none' })
}
