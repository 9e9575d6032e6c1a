/*
 * Tells the application which routes begin in this area and which journeys serve them.
 */
import type { Area } from '#shell/application'

export const area: Area = {
  words: [
    'applepay',
    'biometry',
    'broadcastmessage',
    'devicemessage',
    'loggedout',
    'loggedoutviachallenge',
    'loggedoutviatimeout',
    'manageDevices',
    'pushsetup',
    'showPaperlessPrompt',
    'showPhoneNumberPrompt',
    'successView',
    'termsandconditions',
  ],
  // Each import starts only when this function is called, so listing a journey here does not load
  // it. A new controller needs its line.
  journeys: () => [
    import('./apple-pay-prompt-controller'),
    import('./biometry-setup-controller'),
    import('./broadcast-message-controller'),
    import('./device-authentication-controller'),
    import('./device-message-controller'),
    import('./logged-out-controller'),
    import('./prompts-controller'),
    import('./push-setup-controller'),
    import('./terms-and-conditions-controller'),
  ],
  ahead: 'atLogin',
}
