/*
 * Lays out the page that invites a member to set up the quick balance: fixed words with a picture,
 * one button below them and the tab bar at the bottom. It has no model, since nothing on it
 * changes. A tap on the button goes by the name setUp through the forwarding controller to
 * whichever journey listens to this screen.
 */
import { PrimaryButton } from '#ccl/component/button/basic-button'
import { Actions } from '#ccl/component/layout/actions'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { screen } from '#framework/screen'
import { forwards } from '#framework/view-controller'
import { Component } from '#screen/component'
import { html } from '#screen/markup'
import { GuidTabBar } from '#shell/guid-tab-bar'
import { quickBalancePicture } from '../shared/quick-balance-picture'
import './quick-balance-intro.css'

/**
 * Built once, when the module loads, and used again by each screen created from it.
 */
const words = html`
  <h2>Quickly check your balances without having to log in</h2>
  <p>You can choose which account balances you want to see at a glance</p>
  ${quickBalancePicture}`

/** Explains the quick balance to a member who has not set it up yet. */
export const QuickBalanceIntro = screen({
  name: 'Quillmarsh.view.Accounts.QuickBalanceIntro',
  base: AutoScrollContainer,
  controller: forwards(['setUp']),
  titlebar: { titleScreenReaderText: 'Learn more about our Quick Balance feature. The Quillmarsh Logo.' },
  dockedBottom: () => [GuidTabBar.create({ activeIndex: 1 })],
  items: () => [
    Page.create({
      items: [
        Component.create({ cls: 'quick-balance-intro', html: words }),
        Actions.create({
          // The handler, the forwarded name and the key in the journey's listeners must stay the
          // same word, or the tap leads nowhere.
          items: () => [
            PrimaryButton.create({
              reference: 'setupquickbalance',
              titleText: 'Set up Quick Balance',
              handler: 'setUp',
            }),
          ],
        }),
      ],
    }),
  ],
})
