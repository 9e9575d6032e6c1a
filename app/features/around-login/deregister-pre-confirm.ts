// No journey opens this screen.

import { PrimaryButton } from '#ccl/component/button/basic-button'
import { Html } from '#ccl/component/content/html'
import { dropdown } from '#ccl/component/form/inputs'
import { questions, rowsOf } from '#ccl/component/form/questions'
import { Checkbox } from '#ccl/component/input/checkbox'
import { Actions } from '#ccl/component/layout/actions'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { screen } from '#framework/screen'
import { ViewController } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { flag } from '#screen/fields'

/**
 * The answer is kept as a place in this list, and the same list turns it back into words: 2
 * becomes "It was lost or stolen".
 */
const REASONS = ['I have a new device', 'I no longer use it', 'It was lost or stolen', 'Another reason']

/**
 * The tick is an ordinary field beside the questions, so `rowsOf` makes a row for the reason and
 * the box is added to the screen by hand.
 */
class DeregisterPreConfirmViewModel extends questions(model({ isConfirmed: flag(false) }), {
  reason: {
    input: dropdown(REASONS, { placeholderText: 'Select' }),
    label: 'Why do you want to de-register this device?',
  },
}) {}

/**
 * Listeners get the reason in words, so they need not know the list or its order.
 */
class DeregisterPreConfirmViewController extends ViewController<
  DeregisterPreConfirmViewModel,
  { deregisterDevice: [reason: string] }
> {
  deregisterDevice(): void {
    // An invalid form fires nothing. The first reason is 0, which is falsy, so a check of the
    // value by truth would turn it away; the validation has to come first for the lookup to find a
    // reason.
    if (this.validateForm()) this.fire('deregisterDevice', REASONS[this.viewModel.values.reason!]!)
  }
}

/** Asks why a phone is to leave the member's list, and whether they are sure. */
export const DeregisterPreConfirm = screen({
  name: 'Quillmarsh.view.Customer.ManageDevices.DeregisterPreConfirm',
  base: AutoScrollContainer,
  model: DeregisterPreConfirmViewModel,
  controller: DeregisterPreConfirmViewController,
  titlebar: { title: 'Manage Devices' },
  // The button is hidden until the box is ticked, and hidden again when the tick is taken away.
  items: () => [
    Page.create({
      items: [
        Html.create({ tag: 'h2', html: 'De-register this device' }),
        ...rowsOf(DeregisterPreConfirmViewModel),
        Checkbox.create({
          labelText: 'I understand that I can’t use the app on this device until I register it again',
          binder: { checked: '{isConfirmed}' },
        }),
        Actions.create({
          binder: { hidden: '{!isConfirmed}' },
          items: [PrimaryButton.create({ titleText: 'De-register this device', handler: 'deregisterDevice' })],
        }),
      ],
    }),
  ],
})
