/*
 * Describes this area to the shell by its route words, its controllers and its loading time.
 */
import type { Area } from '#shell/application'

/**
 * A word is the first part of a route: 'devicemessage' stands for 'devicemessage/show'.
 */
export const area: Area = {
  words: [
    'applepay',
    'biometry',
    'broadcastmessage',
    'devicemessage',
    'loggedout',
    'loggedoutviachallenge',
    'loggedoutviatimeout',
    'pushsetup',
    'showPaperlessPrompt',
    'showPhoneNumberPrompt',
    'termsandconditions',
  ],
  // The imports sit inside a function, so building this list loads no controller.
  journeys: () => [
    import('./apple-pay-prompt-controller'),
    import('./biometry-setup-controller'),
    import('./broadcast-message-controller'),
    import('./device-message-controller'),
    import('./logged-out-controller'),
    import('./prompts-controller'),
    import('./push-setup-controller'),
    import('./terms-and-conditions-controller'),
  ],
  ahead: 'atLogin',
}
