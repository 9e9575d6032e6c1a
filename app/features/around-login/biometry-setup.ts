/*
 * Offers the biometric login in words that suit the phone. `biometryKind` picks one of three
 * offers, and the title, icon, texts and button are each read from it by a function when the
 * screen asks for them. The buttons raise `useBiometrics` or `doWithout`, and the controller does
 * the rest.
 */
import { BrandFooterBar } from '#ccl/component/branding/brand-footer-bar'
import { noticeScreen } from '#ccl/component/content/notice-screen'
import type { IconName } from '#ccl/icons'
import { shownAndSpoken } from '#ccl/spoken'
import { content } from '#framework/cms'
import { accessibleID } from '#framework/formatters/identifiers'
import { model } from '#framework/view-model'
import { flag, type Wording } from '#screen/fields'
import { html } from '#screen/markup'
import { type BiometryKind, biometryKind } from '../shared/biometrics'

interface Offer {
  title: string
  icon: IconName
  iconScreenReaderText: string
  heading: Wording
  text: Wording
  /** Who else could get in. */
  smallPrint: Wording
  button: string
}

/**
 * The end of a sentence, not a whole one: it has to follow on from both "this is increased" and
 * "can be less secure".
 */
const LOOKALIKES =
  "if you have a twin, have a sibling that looks like you or are under the age of 13. If you're concerned about this, we recommend using passnumber to log in instead."

/** By what the phone recognises its owner with. */
const offers: Record<BiometryKind, () => Offer> = {
  face: () => ({
    title: 'Set up Face ID',
    icon: 'face_id',
    iconScreenReaderText: 'face I D',
    heading: 'Do you want to use Face ID to log in next time?',
    text: "If you don't want to use Face ID to log in, you can always use your passnumber.",
    smallPrint: `Please note that while the probability of a Face ID false match is approximately 1 in 1,000,000, this is increased ${LOOKALIKES}`,
    button: 'Use Face ID',
  }),
  // The offers are functions so that `content` is called when an offer is needed, and not while
  // this module loads.
  touch: () => ({
    title: 'Set up Touch ID',
    icon: 'touchid',
    iconScreenReaderText: 'touch I D',
    heading: content('BACT0363'),
    text: content('BACT0364'),
    smallPrint: content('BACT0365'),
    button: 'Use Touch ID',
  }),
  android: () => ({
    title: 'Set up biometrics',
    icon: 'android_fingerprint',
    iconScreenReaderText: 'Android biometrics',
    heading: 'Do you want to use your biometrics to log in next time?',
    text: "If you don't want to use your biometrics, you can always use your passnumber to log in",
    smallPrint: `Please note:  If someone else's fingerprints are registered to this device, they could access this app and therefore your accounts. Logging in with facial recognition can be less secure ${LOOKALIKES}`,
    button: 'Use biometrics',
  }),
}

/**
 * Asks for the kind of phone anew on each call, so nothing is remembered from an earlier one.
 */
const offer = () => offers[biometryKind()]()

/** With "ID" spelt out to the ear. */
const readable = (text: Wording) => shownAndSpoken(text, accessibleID(text))

/**
 * The footer shows unless the route's query asks to hide it.
 */
class BiometrySetupViewModel extends model({ hideBrandFooter: flag(false) }) {}

/** Offers to log in with a finger or a face from now on. */
export const BiometrySetup = noticeScreen({
  name: 'Quillmarsh.view.Security.Biometry.BiometrySetup',
  model: BiometrySetupViewModel,
  // The title is plain text here, so its spoken form goes in a field of its own instead of through
  // `readable`.
  titlebar: () => {
    const { title } = offer()
    return { title, titleScreenReaderText: accessibleID(title), rightBtn: 'logout' }
  },
  icon: () => offer().icon,
  heading: () => readable(offer().heading),
  text: () => {
    const { text, smallPrint } = offer()
    // Each part is made readable on its own, before the markup is put around it.
    return html`<p>${readable(text)}</p><p class="ccl-text-body-small">${readable(smallPrint)}</p>`
  },
  buttons: [
    { text: () => offer().button, event: 'useBiometrics' },
    { text: 'No thanks', event: 'doWithout', maskOnTap: true },
  ],
  dockedBottom: () => [BrandFooterBar.create({ binder: { hidden: '{hideBrandFooter}' } })],
})
