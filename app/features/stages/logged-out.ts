/*
 * Builds the three screens that can end a session from one factory, loggedOut, which turns a
 * Reason into a notice with a single button. They share the handler name restart, so one listener
 * entry can serve them all. What differs is the name, the notice, the button's words and whether
 * small print follows.
 */
import { PrimaryButton } from '#ccl/component/button/basic-button'
import { Notice } from '#ccl/component/content/notice'
import { DynamicDockingContainer } from '#ccl/component/layout/auto-scroll-container'
import { content } from '#framework/cms'
import { screen } from '#framework/screen'
import { forwards } from '#framework/view-controller'
import { Component, type Config } from '#screen/component'

interface Reason {
  name: string
  /**
   * Spread into the notice before its items are set, so items given here would be replaced by the
   * button and the small print.
   */
  notice: Config<Notice>
  /** What the button says that starts the application afresh. */
  button: string
  /**
   * When false, an empty list is spread and the notice ends with the button.
   */
  hasSmallPrint: boolean
}

/** The end of a session. It says why, and offers the next one. */
const loggedOut = ({ name, notice, button, hasSmallPrint }: Reason) =>
  screen({
    name,
    base: DynamicDockingContainer,
    controller: forwards({ restart: 'restart' }),
    items: () => [
      Notice.create({
        ...notice,
        items: [
          PrimaryButton.create({ titleText: button, handler: 'restart' }),
          ...(hasSmallPrint ? [Component.create({ cls: 'ccl-text-body-small', html: content('BACT0173') })] : []),
        ],
      }),
    ],
  })

/**
 * The screen reader text writes out the contraction of the heading: "You're" becomes "You are".
 */
export const LoggedOut = loggedOut({
  name: 'Quillmarsh.view.Security.LoggedOut',
  notice: {
    icon: 'icon_information_success',
    iconColour: 'positive-positive',
    heading: "You're now logged out",
    headingScreenReaderText: 'You are now logged out.',
    text: 'Thank you for using our banking app. To log in again, or access Quick Balance, please tap the button below.',
  },
  button: 'Log in',
  hasSmallPrint: true,
})

/**
 * LoggedOutController shows this one for the route loggedoutviatimeout.
 */
export const LoggedOutViaTimeout = loggedOut({
  name: 'Quillmarsh.view.Security.LoggedOutViaTimeout',
  notice: {
    icon: 'large_icon_info',
    iconColour: 'blue-2',
    heading: "We've logged you out",
    text: "You were inactive for a while, so we've logged you out to keep your details safe.",
  },
  button: 'Log back in',
  hasSmallPrint: true,
})

/** A challenge was answered wrongly too often. */
export const LoggedOutViaScaFailure = loggedOut({
  name: 'Quillmarsh.view.Security.LoggedOutViaScaFailure',
  notice: {
    icon: 'large_icon_info',
    iconColour: 'orange-1',
    heading: "Sorry, we couldn't verify you",
    headingScreenReaderText: 'Sorry, we could not verify you,',
    text: "To keep your account safe, we've logged you out of the Banking app. Please log back in to try again.",
  },
  button: 'Log in',
  hasSmallPrint: false,
})
