/*
 * Builds the messages about logging in with a fingerprint, a face or biometrics in general, keyed
 * by code. Small builders hold the wording that the kinds have in common, and the table at the end
 * gives them the name and the details. Where the text mentions the other way to log in, the
 * builder returns a function, and the message is finished only when the caller supplies that
 * method. Names ending in 'ID' get a separate form for screen readers, made by `spoken` or written
 * out.
 */
import { stripOutHtmlTags } from '#framework/message'
import { html } from '#screen/markup'
import { button, ok } from './buttons'
import { Business, err03, pop01, pop02, System, said, User, type Words } from './entry'
import { orangeInfo, titlebar } from './looks'

/** The other way to log in. */
const other = (method: Words) => said(method) || 'passnumber or card reader'

/** As a screen reader should say it. */
const spoken = (name: string) => name.replace('ID', 'I D')

/**
 * The kind of message is passed in, which works because `pop01` and `pop02` both accept these four
 * arguments. For `M404` with no method given, the member is asked to use 'your passnumber or card
 * reader' now and told that 'Face ID' will work next time.
 */
const changed = (type: typeof pop01, title: string, next: string) => (method: Words) =>
  type(
    Business,
    title,
    html`As an additional security check please use your ${other(method)} to log in; next time you'll be able to log in using ${next} as usual.`,
    ok,
  )

/**
 * A dismissal counts as the first button, 'Ask me later', so closing the message does not turn the
 * feature down.
 */
const cannotSetUp = (name: string) =>
  pop02(
    System,
    `We couldn't set up ${name}`,
    `We're unable to set up ${name} at this time.`,
    button('Ask me later'),
    button(`Don't use ${name}`),
    { dismissedAs: 'primaryButton' },
  )

/**
 * `spoken` replaces only the first 'ID', which is enough as each title holds the name once: 'Touch
 * ID Settings' is read as 'Touch I D Settings'.
 */
const notConfigured = (name: string, what: string) =>
  err03(
    Business,
    `${name} is not configured`,
    `In order to use ${name} to log in, you must first add ${what}. Go to "Settings > ${name} & Passcode" on your device to configure ${name}.`,
    { ...orangeInfo, titleScreenReaderText: spoken(`${name} is not configured`) },
    titlebar(`${name} Settings`, 'closeifchild', spoken(`${name} Settings`)),
  )

const notRecognised = (what: string) => (method: Words) =>
  pop02(
    User,
    html`Authenticate with ${other(method)}`,
    html`${what} Please authenticate with your ${other(method)}.`,
    ok,
  )

/**
 * The text to be spoken is written out here and does not follow `text`, so a change to the wording
 * behind that code must be made here as well. No method is needed, so the result is a finished
 * message.
 */
const changedInConsent = (title: string, text: string, name: string) =>
  pop02(Business, title, text, ok, {
    textScreenReaderText: `As an additional security check please enter your passnumber to log in; next time you'll be able to log in using ${spoken(name)} as usual.`,
  })

const notRecognisedInConsent = (what: string) => (method: Words) => {
  // Kept in a variable because it is used twice: as markup on the screen, and with its tags
  // stripped for the screen reader, since `spoken` works on a plain string.
  const text = html`${what} Please log in with your ${other(method)}.`
  return pop02(User, html`Log in with ${other(method)}`, text, ok, {
    textScreenReaderText: spoken(stripOutHtmlTags(text)),
  })
}

/**
 * Entries made by `changed`, `notRecognised` and `notRecognisedInConsent`, as well as `M376`, are
 * functions and must be called with the method; the rest can be used as they are.
 */
export const biometricMessages = () => ({
  M318: changed(pop02, 'Fingerprints changed', 'Touch ID'),
  M319: cannotSetUp('Touch ID'),
  M320: pop01(
    System,
    "We couldn't set up Touch ID",
    "We're unable to set up Touch ID at this time. Please try again later.",
    ok,
    { titleScreenReaderText: "We couldn't set up Touch I D" },
  ),
  M322: notConfigured('Touch ID', 'a fingerprint'),
  M327: notRecognised('Touch ID did not recognise your fingerprint.'),
  M372: changed(pop01, 'Biometrics changed', 'your biometrics'),
  M373: cannotSetUp('biometric login'),
  M374: err03(
    Business,
    'You have no biometrics saved',
    'In order to use biometric log in you must first add a fingerprint or face scan via your device settings.',
    orangeInfo,
    titlebar('Biometric Settings', 'closeifchild'),
  ),
  M375: pop01(
    System,
    "We couldn't set up biometric login",
    "We're unable to set up biometric login at this time. Please try again later.",
    ok,
  ),
  // An empty method falls back to the general wording in `other`, so the sentence stays complete.
  M376: (method: Words) =>
    pop01(
      User,
      'Biometric locked',
      html`Your device has locked your biometrics. Please log in with your ${other(method)}.`,
      ok,
    ),
  M400: notRecognised('Face ID did not recognise you.'),
  M401: cannotSetUp('Face ID'),
  M402: pop01(
    System,
    "We couldn't setup Face ID",
    "We're unable to set up Face ID at this time. Please try again later",
    ok,
    { titleScreenReaderText: "We couldn't set up Face I D" },
  ),
  M403: notConfigured('Face ID', 'a face'),
  M404: changed(pop02, 'Face scan changed', 'Face ID'),
  CM119: changedInConsent('CAMSG090', 'CAMSG091', 'Touch ID'),
  CM120: notRecognisedInConsent('Touch ID did not recognise your fingerprint.'),
  CM121: pop01(Business, 'CAMSG094', 'CAMSG095', ok),
  CM122: pop01(User, 'CAMSG096', 'CAMSG097', ok),
  CM123: notRecognisedInConsent('Face ID did not recognise you.'),
  CM124: changedInConsent('CAMSG102', 'CAMSG103', 'Face ID'),
})
