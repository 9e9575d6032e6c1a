/*
 * Asks a new member for a memorable date, place and name, and holds the rules these must keep. The
 * questions are declared once in the view model, from which both the checks and the rows on the
 * page are drawn. Continue is forwarded as `chooseMemorableData` only if the answers are valid,
 * and the registration controller relies on that when it takes all three as present.
 */
import { BrandFooterBar } from '#ccl/component/branding/brand-footer-bar'
import { PrimaryButton } from '#ccl/component/button/basic-button'
import { Html } from '#ccl/component/content/html'
import { day, words } from '#ccl/component/form/inputs'
import { questions, rowsOf } from '#ccl/component/form/questions'
import { Actions } from '#ccl/component/layout/actions'
import { DynamicDockingContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { content } from '#framework/cms'
import { screen } from '#framework/screen'
import { forwards } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { date } from '#screen/fields'
import { step } from './one-time-code'

/**
 * Spread into an input to hide what is typed. `what` ends up in the labels, so 'place' gives "Show
 * place" and "Hide place".
 */
const masked = (what: string) => ({ masked: true, maskedShowText: `Show ${what}`, maskedHideText: `Hide ${what}` })

/** Two words that nobody would guess: one letter again and again won't do, nor the alphabet, nor the same word twice. */
const word = <Other extends string>(what: string, other: Other, otherWhat: string) => ({
  input: words({ maxLength: 12, ...masked(what) }),
  label: `Enter a memorable ${what}`,
  hint: 'Letters only, between 6 and 12 characters with no punctuation or repetition',
  optional: null,
  checks: [
    { type: 'presence' as const, message: `Please provide a memorable ${what}`, order: 1 },
    {
      type: 'length' as const,
      min: 6,
      message: `Your memorable ${what} must be 6-12 characters long and can only contain letters.`,
      order: 2,
    },
    { type: 'format' as const, matcher: /^[A-Z]*$/i, message: () => content('BAMSG0040'), order: 3 },
    {
      type: 'exclusionWithField' as const,
      comparisonField: other,
      onlyIf: other,
      message: `We're sorry but your memorable ${what} & ${otherWhat} cannot be the same word.`,
      order: 4,
    },
    {
      type: 'repeatingAlphaCharacters' as const,
      message: 'Sorry, but the value entered cannot be the same characters repeated',
      order: 5,
    },
    {
      type: 'sequenceOfAlphaCharacters' as const,
      message: 'Sorry, but the value entered cannot be an incrementing value',
      order: 6,
    },
  ],
})

/**
 * The date of birth is no question but has to be in the model, because the check on the memorable
 * date compares with it by field name. The controller gives null where it isn't known. The two
 * words name each other as the field to compare with, so renaming one means changing the other's
 * arguments, and `onlyIf` holds that check back while the other word is empty. The pattern for
 * letters accepts an empty text, which is left to the presence check.
 */
class SetMemorableDataViewModel extends questions(model({ dateOfBirth: date() }), {
  memorableDate: {
    input: day({ placeholderText: '', ...masked('date') }),
    label: 'Enter a memorable date',
    hint: "Please don't use your birthday or a date that's easy for someone else to guess",
    optional: null,
    checks: [
      { type: 'presence', message: 'Please provide a memorable date', order: 1 },
      {
        type: 'dateComparison',
        comparisonField: 'dateOfBirth',
        message: 'Your memorable date cannot be your birthday.',
        order: 2,
      },
    ],
  },
  memorablePlace: word('place', 'memorableName', 'name'),
  memorableName: word('name', 'memorablePlace', 'place'),
}) {}

/** What the Internet Bank asks for beside the passnumber. */
export const SetMemorableData = screen({
  name: 'Quillmarsh.view.Security.Registration.SetMemorableData',
  base: DynamicDockingContainer,
  model: SetMemorableDataViewModel,
  controller: forwards([], { ifValid: ['chooseMemorableData'] }),
  titlebar: step('Set Memorable Data', 2),
  extendedTimeout: true,
  reportsFailedChecks: true,
  alignTop: true,
  dockedBottom: () => [BrandFooterBar.create()],
  // The rows come from the view model's questions, so a question added there appears here without
  // further work.
  items: () => [
    Page.create({
      items: [
        Html.create({ tag: 'h2', html: "Great! We've verified it's you registering with us." }),
        Html.create({
          tag: 'p',
          html: "This next bit's really important. You need to set up what we call your 'memorable data'. You'll use this to log in to our Internet Bank (if you’re not using a card reader).",
        }),
        ...rowsOf(SetMemorableDataViewModel),
        Actions.create({ items: [PrimaryButton.create({ titleText: 'Continue', handler: 'chooseMemorableData' })] }),
      ],
    }),
  ],
})
