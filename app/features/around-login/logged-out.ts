/*
 * Three closing notices, one for each reason a session ends. They differ in icon and wording, but
 * each has a single button that fires 'restart', so whatever shows them has one event to handle.
 * Renaming that event means changing all three.
 */
import { noticeScreen } from '#ccl/component/content/notice-screen'

// The ends of a session. Each says why, and offers the next one.

export const LoggedOut = noticeScreen({
  name: 'Quillmarsh.view.Security.LoggedOut',
  icon: 'icon_information_success',
  iconColour: 'positive-positive',
  heading: "You're now logged out",
  headingScreenReaderText: 'You are now logged out.',
  text: 'Thank you for using our banking app. To log in again, or access Quick Balance, please tap the button below.',
  buttons: [{ text: 'Log in', event: 'restart' }],
  smallPrint: 'BACT0173',
})

/**
 * Sets no iconColour, unlike the notices on either side, so the icon keeps whatever colour
 * noticeScreen gives it.
 */
export const LoggedOutViaTimeout = noticeScreen({
  name: 'Quillmarsh.view.Security.LoggedOutViaTimeout',
  icon: 'large_icon_info',
  heading: "We've logged you out",
  text: "You were inactive for a while, so we've logged you out to keep your details safe.",
  buttons: [{ text: 'Log back in', event: 'restart' }],
  smallPrint: 'BACT0173',
})

/** A challenge was answered wrongly too often. */
export const LoggedOutViaScaFailure = noticeScreen({
  name: 'Quillmarsh.view.Security.LoggedOutViaScaFailure',
  icon: 'large_icon_info',
  iconColour: 'orange-1',
  heading: "Sorry, we couldn't verify you",
  headingScreenReaderText: 'Sorry, we could not verify you,',
  text: "To keep your account safe, we've logged you out of the Banking app. Please log back in to try again.",
  buttons: [{ text: 'Log in', event: 'restart' }],
})
