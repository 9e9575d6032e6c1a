import { Html } from '#ccl/component/content/html'
import { email, words } from '#ccl/component/form/inputs'
import { questions, rowsOf } from '#ccl/component/form/questions'
import { entryChecks } from '#rules/input'
import { homeQuestions } from './home-questions'
import { IdentityViewModel, identityScreen } from './identity-screen'

class EnterPersonalDetailsViewModel extends questions(IdentityViewModel, {
  firstName: {
    input: words({ maxLength: 15, autocomplete: 'given-name' }),
    label: 'First name',
    hint: 'Give your full name – for example ‘Daniel’ not ‘Dan’',
    checks: entryChecks('firstName', { dataType: 'PersonName' }),
  },
  surname: {
    input: words({ maxLength: 30, autocomplete: 'family-name' }),
    label: 'Last name',
    checks: entryChecks('surname', { dataType: 'PersonName' }),
  },
  ...homeQuestions({
    minDate: new Date(1900, 0, 1),
    minDateValidationMessage: 'Please choose a date of birth after the year 1900',
  }),
  emailAddress: {
    input: email(),
    label: 'Email address',
    hint: 'Make sure this email matches the one we have for you, as we may need to send you a one-time verification code.',
    optional: null,
    checks: entryChecks('emailAddress', { specialFormat: 'Email' }),
  },
}) {}

/** For members who know themselves and their account. What they say about the account comes on the next screen. */
export const EnterPersonalDetails = identityScreen(
  'EnterPersonalDetails',
  'Account details',
  EnterPersonalDetailsViewModel,
  () => [
    Html.create({
      tag: 'p',
      html: "We'll ask for your account number and sort code next. For some accounts, like mortgages and loans, you'll just need your account number.",
    }),
    ...rowsOf(
      EnterPersonalDetailsViewModel,
      'firstName',
      'surname',
      'dateOfBirth',
      'addressSelectorValue',
      'postcode',
      'emailAddress',
    ),
  ],
)
