import { PrimaryButton, SecondaryButton } from '#ccl/component/button/basic-button'
import { Html } from '#ccl/component/content/html'
import { Passnumber } from '#ccl/component/input/passnumber'
import { PassnumberKeypad } from '#ccl/component/input/passnumber-keypad'
import { LazyLoadContainer } from '#ccl/component/layout/lazy-load-container'
import { navigationHistory } from '#framework/navigation'
import { type Events, ViewController } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { Accessibility } from '#phone/accessibility'
import type { Component } from '#screen/component'
import { flag, list } from '#screen/fields'
import { app } from '#shell/application'

/** Three digits of the passnumber: from a keypad, or from three fields while a screen reader runs. */
export class PassnumberEntryViewModel extends model({
  /** The positions that the service asks for, as character codes. Both entries keep to their order. */
  passnumberDigits: list<number>(),
  enteredDigits: list<string>([]),
  accessibilityMode: flag(false),
  accessibilityEnteredDigits: list<string>(),
  /** The service message at the top of the screen is open. */
  messageExpanded: flag(false),
})
  .computed('alignViewTop', (m) => m.messageExpanded || m.accessibilityMode)
  .checks([
    {
      type: 'exclusionWithArray',
      field: 'accessibilityEnteredDigits',
      list: [''],
      onlyIf: 'accessibilityMode',
      message: 'Please enter the requested digits',
    },
  ]) {}

const nothingEntered = () => ({ enteredDigits: [], accessibilityEnteredDigits: null })

/** What a screen is filled with to ask for the digits at these positions. */
export const askForDigits = (passnumberDigits: number[]) => ({
  ...nothingEntered(),
  passnumberDigits,
  accessibilityMode: Accessibility.getIsScreenReaderOn(),
  messageExpanded: false,
})

/** Takes the digits away to send them. Their dots stay, so that a right passnumber doesn't look like a wrong one. */
export function takeDigits(viewModel: PassnumberEntryViewModel): string[] {
  const { accessibilityMode, accessibilityEnteredDigits, enteredDigits } = viewModel.values
  viewModel.applyData({ enteredDigits: enteredDigits.map(() => ''), accessibilityEnteredDigits: null })
  return (accessibilityMode ? accessibilityEnteredDigits : enteredDigits) ?? []
}

/** Forgets the digits, for the next try or for good. */
export function wipeDigits(viewModel: PassnumberEntryViewModel): void {
  viewModel.applyData(nothingEntered())
}

/** Follows the screen reader, and tells the journey of digits that are complete. */
export class PassnumberEntryViewController<E extends Events<E>> extends ViewController<
  PassnumberEntryViewModel,
  E & { goToForgottenPassnumber: [] }
> {
  override initialize(): void {
    super.initialize()
    this.view.until(app.on('screenreaderstatuschanged', (on) => this.viewModel.set('accessibilityMode', on)))
    // The digits were right, but the next screen has failed to come.
    this.view.until(navigationHistory.on('return', () => wipeDigits(this.viewModel)))
  }

  protected submit(digitsAreComplete: () => void): void {
    if (this.validateForm()) digitsAreComplete()
    else this.viewModel.set('accessibilityEnteredDigits', null)
  }

  goToForgottenPassnumber(): void {
    this.fire('goToForgottenPassnumber', ...([] as never))
  }
}

interface Wordings {
  /** Above the keypad and above the fields. Each may be a binding. */
  heading?: string
  label?: string
  /** The button below the fields. The keypad needs none: it is done with the third digit. */
  button: string
  /** The screen's operation that takes the digits. */
  handler: string
}

const ASK = 'Please enter the following numbers from your passnumber:'

/** The keypad and the fields, one of which shows. */
export function passnumberEntry({ heading = ASK, label = ASK, button, handler }: Wordings): Component[] {
  const goToForgottenPassnumber = 'goToForgottenPassnumber'
  return [
    PassnumberKeypad.create({
      binder: {
        hidden: '{accessibilityMode}',
        titleText: heading,
        requestPassnumberDigits: '{passnumberDigits}',
        orderedPassnumberValue: '{enteredDigits}',
      },
      vcListeners: { change: handler, goToForgottenPassnumber },
    }),
    LazyLoadContainer.create({
      cls: 'ccl-group',
      binder: { hidden: '{!accessibilityMode}' },
      backgroundLoadTimeout: null,
      deferredItems: () => [
        Html.create({ tag: 'h2', cls: 'ccl-center', binder: { html: label } }),
        Passnumber.create({
          useAsciiDigits: true,
          errorRef: { field: 'accessibilityEnteredDigits' },
          binder: { requestPassnumberDigits: '{passnumberDigits}', values: '{accessibilityEnteredDigits}' },
        }),
        PrimaryButton.create({ titleText: button, handler }),
        SecondaryButton.create({
          titleText: 'Forgotten passnumber',
          screenReaderText: 'Forgotten passnumber. Go to forgotten passnumber page.',
          handler: goToForgottenPassnumber,
        }),
      ],
    }),
  ]
}
