/*
 * Drives two forms built from `questions` and `rowsOf` in a real browser. The trip form shows its
 * questions together and checks them when "Book" is tapped; the transfer form opens them one after
 * another. Between the two, the playback is read from a model without mounting a screen. Pickers
 * are replaced by ones that answer at once, so the expected answers are fixed.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import '#resources/styles/base.css'
import { standIns } from '#dev/look/stand-ins'
import { screen } from '#framework/screen'
import { forwards } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { text } from '#screen/fields'
import { DatePicker, FieldMessage, Picker } from '../../external'
import { PrimaryButton } from '../button/basic-button'
import { AutoScrollContainer } from '../layout/auto-scroll-container'
import { choice, day, dropdown, pounds, words, yesNo } from './inputs'
import { questions, rowsOf } from './questions'

class TripViewModel extends questions(model({ partner: text() }), {
  price: {
    input: pounds(),
    // The label depends on another field, so the tests can see it follow the model.
    label: ({ partner }) => (partner ? `What will you and ${partner} spend?` : 'What will you spend?'),
    hint: 'Flights and all',
    checks: [{ type: 'greaterOrEquals', minValue: 100, message: (m) => `£${m.price} is not enough` }],
  },
  isInsured: { input: yesNo(), label: 'Are you insured?' },
  cover: { input: pounds(), label: 'For how much?', when: (m) => m.isInsured, optional: 0 },
  insurer: { input: dropdown(['Moorland', 'Fenway']), label: 'By whom?', when: (m) => m.isInsured },
  begins: { input: day(), label: 'When do you leave?' },
  seats: { input: choice(['1', '2', '3 or more']), label: 'How many seats?', starts: 0 },
  note: { input: words(), label: 'Anything else?', optional: null, played: 'Your note' },
}) {}

const Trip = screen({
  name: 'Quillmarsh.view.Try.Trip',
  base: AutoScrollContainer,
  model: TripViewModel,
  controller: forwards([], { ifValid: ['book'] }),
  // "book" is listed under `ifValid`, so the journey hears it only once the answers pass.
  items: () => [...rowsOf(TripViewModel), PrimaryButton.create({ titleText: 'Book', handler: 'book' })],
})

/**
 * Rows whose `when` fails may stay in the document, so visibility decides what counts as shown.
 */
const shown = () =>
  [...document.querySelectorAll<HTMLElement>('.ccl-formrow')]
    .filter((row) => row.checkVisibility())
    .map((row) => row.querySelector('.ccl-field-label')!.textContent)
const errors = () => [...document.querySelectorAll('[role=alert] li')].map((message) => message.textContent)
const tap = (role: 'radio' | 'button', name: string) => userEvent.click(page.getByRole(role, { name }))
const field = (name: string) => page.getByRole('textbox', { name })

beforeEach(() => {
  standIns()
  // The picker always chooses index 1, which is "Fenway" for the insurer and "Gift" for the
  // source.
  Object.assign(Picker, { show: (_: unknown, answer: (chosen: number) => void) => answer(1) })
  // Months count from 0, so this is 1 June 2030.
  Object.assign(DatePicker, { show: (_: unknown, answer: (chosen: Date) => void) => answer(new Date(2030, 5, 1)) })
  // A fresh body drops the rows of the test before, which `shown` would otherwise find. The low
  // height makes the form longer than its frame, so that scrolling to an error can be checked.
  document.body.innerHTML = '<main style="height: 300px"></main>'
})

test('a form asks, checks and sends what it has to, and keeps the rest for later', async () => {
  const { viewModel, viewController } = Trip.create().mount(document.querySelector('main')!)
  const booked = vi.fn()
  // Reads the answers when the event arrives, so each call records what would be sent at that
  // moment.
  viewController.on('book', () => booked(viewModel.values.answers))
  viewModel.set('partner', 'Grace')
  await userEvent.fill(field('What will you and Grace spend?'), '50')
  await tap('button', 'Book')
  // The price of 50 is below 100, and the insurance and the date have no answer. Seats start at 0,
  // the note is optional, and the two insurance questions aren't asked yet, so none of these
  // complains.
  expect(errors()).toEqual(['£50 is not enough', 'Please complete this field', 'Please complete this field'])
  // The name is matched in part, so "spend" finds the field whatever the partner is called. The
  // hint is read before the error.
  expect(field('spend').element()).toHaveAccessibleDescription('Flights and all £50 is not enough')
  expect(booked).not.toHaveBeenCalled()
  const { top, bottom } = document.querySelector('.ccl-formrow')!.getBoundingClientRect()
  // The first row with an error has to be wholly inside the 300 pixels of the frame.
  expect([top >= 0, bottom <= 300]).toEqual([true, true])

  await userEvent.fill(field('spend'), '500')
  await tap('radio', 'Yes')
  expect(shown().slice(1, 4)).toEqual(['Are you insured?', 'For how much?', 'By whom?'])
  // Not an amount on purpose: once "No" hides the question, it must not hold up the booking.
  await userEvent.fill(field('For how much?'), 'a lot')
  await tap('button', 'By whom?')
  await tap('button', 'When do you leave?')
  await tap('radio', 'No')
  await tap('button', 'Book')
  const answers = { price: 500, begins: new Date(2030, 5, 1), seats: 0, note: null }
  // Questions that don't apply are sent as null, even though an insurer was picked before.
  expect(booked).toHaveBeenLastCalledWith({ ...answers, isInsured: false, cover: null, insurer: null })

  await tap('radio', 'Yes')
  await tap('button', 'Book')
  // The hidden answers were kept, so the bad amount is back and blocks the form again.
  expect(errors()).toEqual(['Please enter a valid currency value'])
  await userEvent.clear(field('For how much?'))
  await tap('button', 'Book')
  // An emptied amount falls back to its `optional` value of 0, and the insurer picked earlier is
  // still 1.
  expect(booked).toHaveBeenLastCalledWith({ ...answers, isInsured: true, cover: 0, insurer: 1 })
})

test('the playback repeats what was asked, in words', () => {
  const { viewModel } = Trip.create()
  // No cover is given, so it plays back as £0.00, and seats play their starting choice, index 0,
  // as "1". The note looks like a tag, to show that it is repeated as typed.
  viewModel.applyData({ price: 1500, isInsured: true, insurer: 0, begins: new Date(2030, 5, 1), note: '<b>' })
  const played = () => viewModel.values.played.map(({ label, answer }) => [label, answer])
  const [price, ...more] = [
    ['What will you spend?', '£1,500.00'],
    ['When do you leave?', '1 June 2030'],
    ['How many seats?', '1'],
    ['Your note', '<b>'],
  ]
  const insured = [
    ['Are you insured?', 'Yes'],
    ['For how much?', '£0.00'],
    ['By whom?', 'Moorland'],
  ]
  expect(played()).toEqual([price, ...insured, ...more])
  viewModel.set('isInsured', false)
  // With "No", the two questions that depend on it leave the playback, and the rest keep their
  // order.
  expect(played()).toEqual([price, ['Are you insured?', 'No'], ...more])
})

class TransferViewModel extends questions(model({}), {
  closes: { input: choice(['All of it', 'A part']), label: 'How much?', answered: true },
  amount: {
    input: pounds(),
    label: 'Amount',
    // Index 1 is "A part", so the amount is asked only then.
    when: (m) => m.closes === 1,
    checks: [{ type: 'lessOrEquals', maxValue: 300, message: 'You have £300' }],
    answered: true,
  },
  email: { input: words(), label: 'Email', starts: 'ada@example.com', answered: true },
  source: { input: dropdown(['Wages', 'Gift']), label: 'Where from?', answered: (m) => m.source === 1 },
}) {}

const Transfer = screen({
  name: 'Quillmarsh.view.Try.Transfer',
  base: AutoScrollContainer,
  model: TransferViewModel,
  items: () => [
    ...rowsOf(TransferViewModel),
    PrimaryButton.create({ titleText: 'Continue', binder: { hidden: '{!isComplete}' } }),
  ],
})

test('a form opens question by question, and closes behind one that is opened again', async () => {
  const invalid = vi.fn()
  Object.assign(FieldMessage, { showInvalid: invalid })
  const { viewModel } = Transfer.create().mount(document.querySelector('main')!)
  // The email has a starting value, yet it waits behind the first question without an answer.
  expect(shown()).toEqual(['How much?'])
  await tap('radio', 'A part')
  expect(shown()).toEqual(['How much?', 'Amount'])
  // The next question is ready to be answered.
  await userEvent.keyboard('400{Enter}')
  // 400 is over the limit of 300, so Enter reports the message and opens nothing further.
  expect([invalid.mock.lastCall![0], shown()]).toEqual(['You have £300', ['How much?', 'Amount']])
  await userEvent.keyboard('{Backspace}{Backspace}{Backspace}25{Enter}')
  // 25 passes. The email is answered from the start, so the form goes straight on to the source as
  // well.
  expect(shown()).toEqual(['How much?', 'Amount', 'Email', 'Where from?'])

  await tap('button', 'Where from?')
  expect(viewModel.values.isComplete).toBe(true)
  await tap('button', 'Amount')
  // While the amount is open again, the questions behind it are hidden and their answers read as
  // null.
  expect([shown(), viewModel.values.answers]).toEqual([
    ['How much?', 'Amount'],
    { closes: 1, amount: 25, email: null, source: null },
  ])
  await tap('button', 'Cancel')
  // Cancelling brings the later answers back, so reopening a question only held them back.
  expect([viewModel.values.isComplete, viewModel.values.answers.source]).toEqual([true, 1])
  await tap('radio', 'All of it')
  // "All of it" takes the amount away without closing the questions after it.
  expect(shown()).toEqual(['How much?', 'Email', 'Where from?'])
})
