/*
 * Builds the screen on which a member switches biometric login on or off, with wording that
 * depends on what the phone recognises its owner by. The kind from biometryKind() picks one record
 * from a table, and the title bar, the toggle row and both paragraphs take their text from it. The
 * toggle is bound to biometryActivated in the view model, and Save is forwarded to whoever listens
 * to the screen, so nothing is stored here.
 */
import { Html } from '#ccl/component/content/html'
import { EditableRowToggle } from '#ccl/component/input/toggle'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { RowGroup } from '#ccl/component/list/row-group'
import type { IconName } from '#ccl/icons'
import { shownAndSpoken } from '#ccl/spoken'
import { content } from '#framework/cms'
import { accessibleID } from '#framework/formatters/identifiers'
import { screen } from '#framework/screen'
import { forwards } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { flag, type Wording } from '#screen/fields'
import { type BiometryKind, biometryKind } from '../shared/biometrics'

interface Words {
  title: string
  button: string
  icon: IconName
  /**
   * The wording comes from functions so that content() is called when the screen builds its items,
   * not when this module loads.
   */
  top: () => Wording
  bottom: () => Wording
}

/**
 * Ends two sentences, the one for Face ID and the one for Android, so it starts in lower case and
 * has to read on from "more likely" as well as from "less secure".
 */
const LOOKALIKES =
  "for twins, siblings who look like you and children under the age of 13. If you're concerned about this, we recommend using your passnumber to log in instead."

/** By what the phone recognises its owner with. */
const words: Record<BiometryKind, Words> = {
  face: {
    title: 'Face ID Settings',
    button: 'Log in with Face ID',
    icon: 'face_id',
    top: () => "If you don't want to use Face ID to log in, you can always use your passnumber.",
    bottom: () =>
      `The probability of a Face ID false match is approximately 1 in 1,000,000, but a false match is more likely ${LOOKALIKES}`,
  },
  touch: {
    title: 'Touch ID Settings',
    button: 'Log in with Touch ID',
    icon: 'touchid',
    top: () => content('BACT0367'),
    bottom: () => content('BACT0368'),
  },
  android: {
    title: 'Biometric Settings',
    button: 'Log in with biometrics',
    icon: 'android_fingerprint',
    top: () => "If you don't want to use your biometrics to log in, you can always use your passnumber.",
    bottom: () =>
      `Please note: If someone else's fingerprints are registered on this device, they could access this app and therefore your accounts. Facial recognition can be less secure ${LOOKALIKES}`,
  },
}

/** With "ID" spelt out to the ear. */
const readable = (text: Wording) => shownAndSpoken(text, accessibleID(text))

/**
 * Looks the kind up at each call. On a phone of kind 'touch' it gives 'Log in with Touch ID', the
 * same text as the toggle's label.
 */
export const biometryName = () => words[biometryKind()].button

class BiometrySettingsViewModel extends model({
  biometryActivated: flag(false),
}) {}

/** Lets a member log in with a finger or a face on this phone, or no longer. */
export const BiometrySettings = screen({
  name: 'Quillmarsh.view.Customer.BiometrySettings',
  base: AutoScrollContainer,
  model: BiometrySettingsViewModel,
  controller: forwards(['save']),
  // A function, like items below, so that the kind is read when the bar is made and the title
  // matches the rows.
  titlebar: () => {
    const { title } = words[biometryKind()]
    return {
      title,
      titleScreenReaderText: accessibleID(title),
      leftBtn: 'backorcancel',
      rightBtn: { titleText: 'Save', handler: 'save' },
    }
  },
  items: () => {
    const { button, icon, top, bottom } = words[biometryKind()]
    return [
      Page.create({
        items: [
          RowGroup.create({
            rowItems: EditableRowToggle.create({
              icon,
              iconColour: 'blue-2',
              label: button,
              screenReaderText: accessibleID(button),
              binder: { selected: '{biometryActivated}' },
            }),
          }),
          Html.create({ html: readable(top()) }),
          Html.create({ cls: 'ccl-text-body-small', html: readable(bottom()) }),
        ],
      }),
    ]
  },
})
