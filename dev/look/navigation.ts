/*
 * Shows title bars, tabs, menus and carousels with fixed labels and handlers that do nothing.
 * Small helpers at the top supply the buttons, and one list of options serves two kinds of menu.
 * Most examples just return a component; the push notification and the flyout menus also need
 * something to happen later, by a timer or a tap.
 */
import { BasicButton } from '#ccl/component/button/basic-button'
import { Carousel } from '#ccl/component/navigation/carousel'
import { FlyoutMenu } from '#ccl/component/navigation/flyout-menu'
import { IconLink } from '#ccl/component/navigation/icon-link'
import { pushBanner } from '#ccl/component/navigation/push-banner'
import { SlideMenu, SlideMenuListItem } from '#ccl/component/navigation/slide-menu'
import { SlugBar } from '#ccl/component/navigation/slug-bar'
import { BottomTabBar, TopTabBar } from '#ccl/component/navigation/tab-bar'
import { createTitlebar } from '#ccl/component/navigation/titlebar'
import { createTag } from '#ccl/images'
import { Container } from '#screen/container'
import type { Section } from './section'

const tap = () => {}
/**
 * The back sign has no visible word, so its purpose is told by `screenReaderText`.
 */
const back = { screenReaderText: 'Back to previous page', icon: 'arrow_back', handler: tap, maskOnTap: false } as const
/**
 * A button that consists of a word. Each call gives a new object, which an example can spread and
 * extend, as the "Goal" tab does with `newBadge`.
 */
const word = (titleText: string) => ({ titleText, handler: tap, maskOnTap: false })

/**
 * The slug bar shows all five, the flyout menu only the first two through `slice(0, 2)`, so the
 * order matters.
 */
const options = [
  { title: 'Make a payment', icon: 'transfer', handler: tap },
  { title: 'Account details', icon: 'info_circle', handler: tap },
  { title: 'Statements', icon: 'paperless', handler: tap },
  { title: 'Manage cards', icon: 'manage_card', handler: tap },
  { title: 'Savings goal', icon: 'saving', handler: tap },
] as const

const cards = ['dulmere', 'corvane', 'quenbry']
/**
 * The name picks the picture and is its label as well: 'dulmere' gives the image of that name,
 * read out as "dulmere".
 */
const card = (name: string) => createTag(name, { width: '100%', ariaLabel: name })

export const navigation: Section = {
  title: 'Navigation',
  examples: {
    'title bar: the sign': () => createTitlebar({ leftBtn: back }),
    'a title': () => createTitlebar({ title: 'Payments', leftBtn: back }),
    'long titles and two words': () =>
      createTitlebar({
        title: 'Change your passnumber and memorable data',
        subtitle: 'For the account that ends 5678',
        leftBtn: word('Cancel'),
        rightBtn: word('Log out'),
      }),
    steps: () => createTitlebar({ title: 'Open an account', stepTracker: [2, 3], leftBtn: word('Cancel') }),
    'a push notification': () => {
      // The banner is not part of the returned component. It is shown 300 milliseconds after the
      // example is built, by which time the title bar that is returned below has been mounted.
      setTimeout(() => pushBanner.show({ title: 'Payment received', message: 'Ada paid you £25' }, 3), 300)
      return createTitlebar({ title: 'Accounts', leftBtn: null })
    },
    'tabs at the top': () =>
      TopTabBar.create({
        activeIndex: 1,
        buttons: [word('Recent transactions'), word('Statements'), { ...word('Goal'), newBadge: true }],
      }),
    'tabs at the foot': () =>
      BottomTabBar.create({
        activeIndex: 0,
        buttons: [
          { titleText: 'Log in', icon: 'lock' },
          { titleText: 'Quick Balance', icon: 'stopwatch' },
          { titleText: 'Tap Stash', icon: 'tap_stash' },
          { titleText: 'Help', icon: 'questionmark' },
        ],
      }),
    'what to do with an account': () => SlugBar.create({ menuItems: options }),
    'icon links': () =>
      Container.create({
        cls: 'look-stack',
        items: [
          IconLink.create({
            titleText: 'View pending transactions',
            leftIcon: 'info_circle',
            leftIconColour: 'orange-1',
          }),
          IconLink.create({ titleText: 'View interest rate history', rightIcon: 'chevron_right' }),
        ],
      }),
    'a menu beside its button': () => {
      // The order counts: the button's handler needs the menu, and the menu needs the button's
      // element to be placed beside it. So the menu is made first, then the button, and the two
      // are joined last. Both go into the container, as the menu has to be mounted too.
      const menu = FlyoutMenu.create({ menuItems: options.slice(0, 2), alwaysLargePopup: true, popupPosition: 'below' })
      const open = BasicButton.create({ titleText: 'Options', handler: () => menu.show() })
      menu.setDisplayTarget(open.element)
      return Container.create({ align: 'start', items: [open, menu] })
    },
    'a menu to confirm': () => {
      // No display target is set this time, so the menu is not tied to its button. The words are
      // mapped to objects with a `title`, the form that the other menu's options have.
      const menu = FlyoutMenu.create({
        menuItems: ['Weekly', 'Monthly'].map((title) => ({ title })),
        selectable: true,
        selected: 1,
        showConfirm: true,
      })
      // The handler only shows the menu; it stays one component, however often the button is
      // tapped.
      return Container.create({
        items: [BasicButton.create({ titleText: 'Paid every...', handler: () => menu.show() }), menu],
      })
    },
    'the side menu': () =>
      SlideMenu.create({
        hidden: false,
        greeting: 'Hello Ada',
        lastLogin: new Date(2026, 5, 1, 14, 5),
        items: [
          SlideMenuListItem.create({ titleText: 'Your Accounts', icon: 'profile_2' }),
          SlideMenuListItem.create({ titleText: 'Payments & Transfers', icon: 'transfer_blue', newBadge: true }),
          BasicButton.create({ titleText: 'Log out', docked: 'bottom' }),
        ],
      }),
    'cards to swipe': () => Carousel.create({ pages: cards, pageTpl: card, peek: 52, arrows: 'card', position: 1 }),
    'pictures to leaf through': () => Carousel.create({ pages: cards, pageTpl: card, arrows: 'picture' }),
  },
}
