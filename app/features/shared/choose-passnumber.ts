/*
 * Collects a new six-digit passnumber twice and fires `choose` once the two entries agree. On the
 * keypad, each change runs `takeDigits`, which hands six digits to `takeFirst` or, once
 * `newPassnumber` is filled, to `takeRepeated`. With a screen reader on, two fields are filled
 * instead and `goOn` lets the model's checks judge both. The `rules` table serves both ways, so a
 * new rule there reaches the keypad and the fields alike.
 */
import { Reports } from '#analytics/reports'
import { PrimaryButton } from '#ccl/component/button/basic-button'
import { Html } from '#ccl/component/content/html'
import { NewPassnumberKeypad } from '#ccl/component/input/new-passnumber-keypad'
import { NumberField } from '#ccl/component/input/text-field'
import { Group } from '#ccl/component/layout/page'
import { shownAndSpoken } from '#ccl/spoken'
import { Mask } from '#framework/external'
import type { View } from '#framework/screen'
import { passes } from '#framework/validations'
import { type Events, ViewController } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { getMessage } from '#messages/catalogue'
import { showMessage } from '#messages/show'
import { Accessibility } from '#phone/accessibility'
import { checkRepeatedPassnumber, entryChecks } from '#rules/input'
import type { Component } from '#screen/component'
import { date, flag, text } from '#screen/fields'
import { app } from '#shell/application'

/** The member sees the sixth digit before the keypad goes on. In milliseconds. */
const LAST_LOOK = 500

/** What nobody may choose, and the message that says so. */
const rules = [
  { type: 'sequenceOfPassnumberDigits', code: 'M417' },
  { type: 'repeatingPassnumberDigits', code: 'M416' },
  { type: 'sameAsDate', dateValueField: 'dateOfBirth', code: 'M455' },
  { type: 'sameAsDate', dateValueField: 'memorableDate', code: 'M455' },
] as const

/**
 * Gives back a function, so the catalogue is read when a check needs its message and not while
 * this module loads. A message without a text becomes an empty string.
 */
const textOf = (code: 'M454' | (typeof rules)[number]['code']) => () => getMessage(code).config.text ?? ''

/** A new passnumber, given twice: on a keypad, or in two fields while a screen reader runs. */
export class ChoosePassnumberViewModel extends model({
  accessibilityMode: flag(Accessibility.getIsScreenReaderOn),
  /** What stands on the keypad. */
  passnumber: text(),
  newPassnumber: text(),
  confirmPassnumber: text(),
  /** The passnumber must be neither of these, where they are known. */
  dateOfBirth: date(),
  memorableDate: date(),
})
  .computed('isChoosing', (m) => !m.accessibilityMode && !m.newPassnumber)
  .computed('isRepeating', (m) => !m.accessibilityMode && Boolean(m.newPassnumber))
  .checks([
    ...entryChecks('newPassnumber', { mandatory: true, characterCount: { exactly: 6 } }),
    ...rules.map(({ code, ...rule }, place) => ({
      ...rule,
      field: 'newPassnumber' as const,
      message: textOf(code),
      order: place + 1,
    })),
    ...entryChecks('confirmPassnumber', { mandatory: true, characterCount: { exactly: 6 } }),
    {
      type: 'inclusionWithField',
      field: 'confirmPassnumber',
      comparisonField: 'newPassnumber',
      onlyIf: 'confirmPassnumber',
      message: textOf('M454'),
    },
  ]) {}

/** Forgets the digits, to begin anew or for good. */
export function wipePassnumber(viewModel: ChoosePassnumberViewModel): void {
  viewModel.applyData({ passnumber: null, newPassnumber: null, confirmPassnumber: null })
}

/**
 * `newPassnumber` doubles as the marker of the keypad's step: empty means the first entry, filled
 * means the repetition. Subclasses may add events of their own through `E`.
 */
export abstract class ChoosePassnumberViewController<E extends Events<E> = object> extends ViewController<
  ChoosePassnumberViewModel,
  E & { choose: [passnumber: string] }
> {
  /** What analytics calls the screen while it asks for the passnumber again. */
  protected abstract readonly repeatPage: string

  override initialize(): void {
    super.initialize()
    this.view.until(
      app.on('screenreaderstatuschanged', (on) => {
        // Wiping comes before the switch because both modes share `newPassnumber`. Three digits
        // left in the field would otherwise make the keypad believe that a first entry had been
        // taken, and ask for its repetition.
        wipePassnumber(this.viewModel)
        this.viewModel.set('accessibilityMode', on)
        this.viewModel.clearValidationErrors()
      }),
    )
  }

  /**
   * Runs on every change of the keypad, so most calls end without doing anything.
   */
  takeDigits(): void {
    this.view.after(LAST_LOOK, () => {
      // Read after the wait, not before it: a digit deleted within the half second counts as
      // deleted.
      const { passnumber, newPassnumber } = this.viewModel.values
      // An emptied keypad holds null, whose length comes out as undefined, so it stops here just
      // as three digits would.
      if (passnumber?.length !== 6) return
      if (newPassnumber) this.takeRepeated(newPassnumber, passnumber)
      else this.takeFirst(passnumber)
    })
  }

  private takeFirst(passnumber: string): void {
    // The digits are handed over separately, since `newPassnumber` in the model is still empty at
    // this point. The first broken rule wins: digits that break both the first and the third get
    // M417 only.
    const broken = rules.find((rule) => !passes({ ...rule, field: 'newPassnumber' }, this.viewModel.values, passnumber))
    // Emptied whether or not the digits were accepted, so that the repetition or the next attempt
    // starts from a blank keypad.
    this.viewModel.set('passnumber', null)
    if (broken) return showMessage(broken.code)
    // This turns `isChoosing` off and `isRepeating` on, which swaps the headings and sends the
    // next six digits to `takeRepeated`.
    this.viewModel.set('newPassnumber', passnumber)
    const view = this.view as View
    // The member stays on the same screen, so the new page name has to be set by hand, and before
    // the report that is to carry it.
    view.setTrackStatePageName(this.repeatPage)
    Reports.trackState(view)
  }

  private takeRepeated(chosen: string, repeated: string): void {
    const differs = checkRepeatedPassnumber(chosen, repeated)
    // Nothing returned means that the two agree. Otherwise the result is what `showMessage` takes.
    if (!differs) return this.choose(chosen)
    // A mismatch forgets the first entry too, so the member starts again from choosing and not
    // from repeating.
    wipePassnumber(this.viewModel)
    showMessage(differs)
  }

  goOn(): void {
    // The mandatory check on `newPassnumber` is what the `!` relies on, and the form also compares
    // the two fields, so `takeRepeated` has no part here.
    if (this.validateForm()) this.choose(this.viewModel.values.newPassnumber!)
  }

  /**
   * Both ways end here. The mask goes up before the event and nothing in this class takes it down,
   * so that falls to whoever handles `choose`.
   */
  private choose(passnumber: string): void {
    Mask.showMask()
    this.fire('choose', ...([passnumber] as never))
  }
}

interface Wordings {
  heading: string
  /** Once it is asked for again. */
  headingToConfirm: string
  text: string
  /** For the fields, where both are asked for at once. */
  fieldsHeading?: string
  fieldsText?: string
}

/** The keypad and the fields, one of which shows. */
export function choosePassnumber(words: Wordings): Component[] {
  // Without wordings of their own the fields repeat those of the keypad. `text` here is the
  // wording and hides the imported field builder of the same name.
  const { heading, headingToConfirm, text, fieldsHeading = heading, fieldsText = text } = words
  // `name` must be a field of the view model: it is both where errors are looked up and what the
  // value is bound to, as in `{newPassnumber}`.
  const field = (label: string, name: string) =>
    NumberField.create({
      label,
      inputType: 'password',
      maxLength: 6,
      errorRef: { field: name },
      binder: { value: `{${name}}` },
    })
  // Everything is created at once and the binders decide what shows. The keypad depends on
  // `accessibilityMode` alone, so it stays in place through both entries.
  return [
    Html.create({ tag: 'h1', cls: 'ccl-center', html: heading, binder: { hidden: '{!isChoosing}' } }),
    Html.create({ tag: 'p', cls: 'ccl-center', html: text, binder: { hidden: '{!isChoosing}' } }),
    Html.create({ tag: 'h1', cls: 'ccl-center', html: headingToConfirm, binder: { hidden: '{!isRepeating}' } }),
    NewPassnumberKeypad.create({
      showPassnumberBtn: true,
      binder: { hidden: '{accessibilityMode}', value: '{passnumber}' },
      vcListeners: { change: 'takeDigits' },
    }),
    Group.create({
      binder: { hidden: '{!accessibilityMode}' },
      items: [
        Html.create({ tag: 'h2', html: fieldsHeading }),
        Html.create({
          tag: 'p',
          html: shownAndSpoken(fieldsText, `Please use headphones on this screen. ${fieldsText}`),
        }),
        field('Passnumber', 'newPassnumber'),
        field('Re-enter passnumber', 'confirmPassnumber'),
        PrimaryButton.create({ titleText: 'Continue', handler: 'goOn' }),
      ],
    }),
  ]
}
