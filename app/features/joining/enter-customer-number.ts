import { Html } from '#ccl/component/content/html'
import { words } from '#ccl/component/form/inputs'
import { questions, rowsOf } from '#ccl/component/form/questions'
import { shownAndSpoken } from '#ccl/spoken'
import { content, contentText } from '#framework/cms'
import { accessiblePhoneNumber } from '#framework/formatters/identifiers'
import { entryChecks } from '#rules/input'
import { Component } from '#screen/component'
import { homeQuestions } from './home-questions'
import { IdentityViewModel, identityScreen } from './identity-screen'

class EnterCustomerNumberViewModel extends questions(IdentityViewModel, {
  customerNumber: {
    input: words({ inputType: 'tel', inputMode: 'numeric', maxLength: 10 }),
    label: 'Customer number',
    checks: entryChecks('customerNumber', { characterCount: { min: 0, max: 10 }, dataType: 'Numeric' }),
  },
  ...homeQuestions(),
}) {}

/** For members who have their customer number at hand. */
export const EnterCustomerNumber = identityScreen(
  'EnterCustomerNumber',
  'Customer number',
  EnterCustomerNumberViewModel,
  () => [
    Html.create({
      tag: 'p',
      html: 'Your customer number is a 10 digit number. It was included in your online banking registration welcome letter.',
    }),
    ...rowsOf(EnterCustomerNumberViewModel, 'customerNumber'),
    Component.create({
      cls: 'ccl-text-body-small',
      html: shownAndSpoken(content('BACT0130'), accessiblePhoneNumber(contentText('BACT0130'))),
    }),
    ...rowsOf(EnterCustomerNumberViewModel, 'addressSelectorValue', 'postcode', 'dateOfBirth'),
  ],
)
