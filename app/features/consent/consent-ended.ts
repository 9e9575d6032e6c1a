import { noticeScreen } from '#ccl/component/content/notice-screen'
import { callFraudTeam } from './scam-warnings'

// For members who come back to the application after a consent was not given. Each says what the provider has got.

const restart = [{ text: 'Open Quillmarsh', event: 'restart' }] as const

export const ConsentAbandoned = noticeScreen({
  name: 'Quillmarsh.view.CustomerAuthorisation.ConsentAbandoned',
  icon: 'large_icon_info',
  heading: "You didn't agree",
  text: "We've told the provider. Nothing has been shared or paid.",
  buttons: restart,
})

export const ConsentFailed = noticeScreen({
  name: 'Quillmarsh.view.CustomerAuthorisation.ConsentFailed',
  icon: 'large_icon_info',
  iconColour: 'orange-1',
  heading: "This didn't go ahead",
  text: "We've told the provider. You can start again from their website or app.",
  buttons: restart,
})

/** Nobody is sent back to the provider for what looks like a scam. */
export const ConsentBlocked = noticeScreen({
  name: 'Quillmarsh.view.CustomerAuthorisation.ConsentBlocked',
  icon: 'blocked_card',
  iconColour: 'red-1',
  heading: "We've blocked this",
  text: ['Nothing has been paid.', callFraudTeam],
  buttons: restart,
})

/** The service's last answer was lost. */
export const ConsentUncertain = noticeScreen({
  name: 'Quillmarsh.view.CustomerAuthorisation.ConsentUncertain',
  icon: 'large_icon_info',
  iconColour: 'orange-1',
  heading: 'Please check with the provider',
  text: "We can't tell whether this was done. Have a look at your accounts before you try again.",
  buttons: restart,
})

export const ConsentInBrowser = noticeScreen({
  name: 'Quillmarsh.view.CustomerAuthorisation.ConsentInBrowser',
  icon: 'large_icon_info',
  heading: 'Carry on in your browser',
  text: 'You can read there what the provider asks for. Nothing has been shared or paid yet.',
  buttons: restart,
})
