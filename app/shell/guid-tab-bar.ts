/*
 * A tab bar for the time before login, with four ways to go. Its buttons open routes without a
 * slide, and two independent causes, the keyboard and a completed login, are passed on to `cover`.
 */
import { BottomTabBar } from '#ccl/component/navigation/tab-bar'
import { Navigation } from '#framework/navigation'
import { session } from '#framework/session'
import { showMessage } from '#messages/show'
import type { Config } from '#screen/component'
import { flag } from '#screen/fields'
import { app } from './application'

/**
 * Gives back a handler, so the redirect happens at the tap and not while the buttons are being set
 * up.
 */
const opens = (route: string) => () => Navigation.redirectTo(route, { slide: 'none' })

/** Where a member can go before logging in, on a phone that the society knows. It makes room for the keyboard. */
export class GuidTabBar extends BottomTabBar.with({
  /** Logged in meanwhile: the phone's own tabs take its place. */
  authenticated: flag(false),
}) {
  /**
   * Evaluated as soon as the class is defined, so `opens`, a constant, has to stand above it.
   * `goToTapStash` is a function declaration and may follow below.
   */
  static override readonly defaults: object = {
    buttons: [
      { titleText: 'Log in', icon: 'lock', handler: opens('showLogIn'), reference: 'btnLogIn' },
      {
        titleText: 'Quick Balance',
        icon: 'stopwatch',
        handler: opens('showQuickBalance'),
        reference: 'btnQuickBalance',
      },
      { titleText: 'Tap Stash', icon: 'tap_stash', handler: goToTapStash, reference: 'btnTapStash' },
      { titleText: 'Help', icon: 'questionmark', handler: opens('helpandcontact'), reference: 'btnHelp' },
    ],
  } satisfies Config<BottomTabBar>

  protected override initialize(): void {
    super.initialize()
    this.until(app.on('showkeyboard', () => this.cover('keyboard', true)))
    this.until(app.on('hidekeyboard', () => this.cover('keyboard', false)))
  }

  updateAuthenticated(authenticated: boolean): void {
    this.cover('authenticated', authenticated)
  }
}

function goToTapStash(): void {
  if (session.getStandInProcessActivated()) showMessage('M237')
  else Navigation.redirectTo('tapstash', { slide: 'none' })
}
