/*
 * Shows fields for typing, with values, masks and errors, and the keypads for a passnumber. Most
 * examples create one component. The one with errors creates a screen whose model breaks its check
 * from the start, then validates it, so that the field, the line above the summary and the summary
 * can be seen together.
 */
import { OneTimeCode, SortCode } from '#ccl/component/input/code-fields'
import { ErrorSummary, showOnError, WarningBubble } from '#ccl/component/input/error-displays'
import { NewPassnumberKeypad } from '#ccl/component/input/new-passnumber-keypad'
import { Passnumber } from '#ccl/component/input/passnumber'
import { PassnumberKeypad } from '#ccl/component/input/passnumber-keypad'
import { CurrencyField, EmailField, TelephoneField, TextField } from '#ccl/component/input/text-field'
import { screen } from '#framework/screen'
import { model } from '#framework/view-model'
import { Component } from '#screen/component'
import { Container } from '#screen/container'
import { number, text } from '#screen/fields'
import type { Section } from './section'

/**
 * The amount starts at -3, below the least value of 1, so it fails without any typing. The limit
 * itself is allowed: 1 passes.
 */
class WrongViewModel extends model({ amount: number(-3), code: text('123') }).checks([
  { type: 'greaterOrEquals', field: 'amount', minValue: 1, message: 'The least you can pay is £1' },
]) {}

/** Inputs whose errors show. */
const Wrong = screen({
  name: 'Quillmarsh.look.Wrong',
  base: Container,
  model: WrongViewModel,
  cls: 'look-stack',
  // The two inputs name their field in errorRef and again in binder. The line and the summary
  // after them name no field, so they aren't tied to a single input.
  items: () => [
    CurrencyField.create({
      label: 'How much do you want to pay?',
      errorRef: { field: 'amount', display: 'The amount' },
      binder: { value: '{amount}' },
    }),
    OneTimeCode.create({ errorRef: { field: 'code', display: 'The code' }, binder: { value: '{code}' } }),
    showOnError(Component.create({ html: 'Please look again at:' })),
    ErrorSummary.create(),
  ],
})

/**
 * Some values are incomplete: '20406' is one digit short of a sort code, and '123ab' mixes letters
 * into a one-time code. They show what the fields make of such input.
 */
export const inputs: Section = {
  title: 'Fields',
  examples: {
    text: () => TextField.create({ label: 'Payee’s name', placeHolder: 'As their bank knows them' }),
    'text, filled in': () => TextField.create({ label: 'Reference', value: 'Rent March' }),
    'text, disabled': () => TextField.create({ label: 'Reference', value: 'Rent March', disabled: true }),
    telephone: () => TelephoneField.create({ label: 'Mobile number', value: '07700 900123' }),
    email: () => EmailField.create({ label: 'Email address', value: 'ada@example.com' }),
    masked: () =>
      TextField.create({ label: 'Memorable place', masked: true, value: 'Dulmere', maskedShowText: 'Show place' }),
    amount: () => CurrencyField.create({ label: 'Amount', value: 12.5 }),
    'with errors': () => {
      const wrong = Wrong.create()
      // Runs the check on the starting values, before the screen is handed over.
      wrong.viewModel.validate()
      return wrong
    },
    'warning without a field': () => WarningBubble.create({ msg: 'Payees see this reference on their statement' }),
    'sort code': () => SortCode.create({ value: '20406' }),
    'one-time code': () => OneTimeCode.create({ value: '123ab' }),
  },
}

export const passnumbers: Section = {
  title: 'Passnumber',
  examples: {
    keypad: () => {
      const keypad = PassnumberKeypad.create({ requestPassnumberDigits: [52, 50, 54] })
      // Presses the first button in the keypad, so the example shows its state after one click.
      // This happens before the keypad is returned, so its buttons must exist in the element by
      // then. If there are none, the question mark makes this line do nothing.
      keypad.element.querySelector('button')?.click()
      return keypad
    },
    'new passnumber': () => NewPassnumberKeypad.create({ value: '2468', showPassnumberBtn: true }),
    'by ear': () => Passnumber.create({ requestPassnumberDigits: [52, 50, 54], useAsciiDigits: true }),
  },
}
