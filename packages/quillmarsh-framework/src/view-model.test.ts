/*
 * Tests view models through small ones declared here: fields with first values, fields computed
 * from others, values that hold until something changes, and checks. A change goes in by `set`,
 * `applyData` or `setData`; the tests then read `values`, the names published with 'changed', or
 * the validation errors. Dependencies are expected to follow what a computation really read, also
 * across models and content texts. After `destroy` nothing may be taken in or published any more.
 */
import { expect, test } from 'vitest'
import { date, list, number, text } from '#screen/fields'
import { today } from './calendar'
import { CMS, contentText, contentTexts } from './cms'
import { model, type ViewModel } from './view-model'

/**
 * With 1 day and a price of 20, `cost` is 20 and `label` '£20'; a null price counts as 0. `label`
 * reads `cost` only while there are days. The two bounds on the price exclude each other, and
 * neither has an order, so a price of 0 fails both.
 */
class TripViewModel extends model({ days: number(1), price: number(), places: list<string>(['Bath']), card: text() })
  .computed('cost', (m) => (m.days ?? 0) * (m.price ?? 0))
  .computed('label', (m) => (m.days ? `£${m.cost}` : 'Nowhere'))
  .until('isAgreed', (m) => [m.cost])
  .checks([
    { type: 'presence', field: 'card', message: 'Which card?', order: 1 },
    { type: 'format', field: 'card', matcher: /^\d*$/, message: 'Only digits', order: 2 },
    { type: 'length', field: 'card', min: 4, message: 'Too short', order: 3 },
    { type: 'greaterThan', field: 'price', minValue: 0, message: 'No gifts', onlyIf: 'days' },
    { type: 'lessThan', field: 'price', maxValue: -5, message: (m) => `Not ${m.price}`, onlyIf: (m) => m.price !== 7 },
    { type: 'presence', field: 'price', message: 'Never asked', onlyIf: '!days' },
  ]) {}

/**
 * `published` gets one text per publication, the names joined by blanks, so its length counts the
 * publications since the listener was added.
 */
function follow(trip: ViewModel = new TripViewModel()) {
  const published: string[] = []
  // The first publication tells of all fields that follow from others.
  trip.clearData()
  trip.on('changed', (names: string[]) => published.push(names.join(' ')))
  return { trip: trip as TripViewModel, published }
}

test('a change is published with all that follows from it, in one go', () => {
  const { trip, published } = follow()
  trip.set('price', 20)
  // Setting an equal value is still published, hence the second entry. `applyData` below names
  // only `days`, as the price stays 20.
  trip.set('price', 20)
  expect(trip.values).toMatchObject({ cost: 20, label: '£20' })
  trip.applyData({ price: 20, days: 3 })
  expect(published).toEqual(['price cost label isAgreed', 'price cost label isAgreed', 'days cost label isAgreed'])
})

test('a field follows from what it read the last time, which may differ', () => {
  const { trip, published } = follow()
  trip.set('days', 0)
  // With 0 days `label` was 'Nowhere' and never read `cost`, so this publication leaves it out.
  // Once there are 2 days it reads `cost` again: 2 * 3 gives '£6'.
  trip.set('price', 3)
  trip.set('days', 2)
  expect([trip.values.label, published[1]]).toEqual(['£6', 'price cost isAgreed'])
})

test('one that is declared anew may read what came after it', () => {
  // The inherited `label` has to use the new `cost`, which reads the later `fee`: two places give
  // a fee of 2, a cost of 4 and '£4'.
  class Tour extends TripViewModel.computed('fee', (m) => m.places.length).computed('cost', (m) => m.fee * 2) {}
  const { trip } = follow(new Tour())
  trip.set('places', ['Bath', 'York'])
  expect(trip.values.label).toBe('£4')
})

test('a field follows from other view models and from content texts', () => {
  const trips = [new TripViewModel(), new TripViewModel()]
  class YearViewModel extends model({ trips: list(trips) })
    .computed('total', (m) => m.trips.reduce((sum, { values }) => sum + values.cost, 0))
    .computed('title', () => contentText('BACT0001')) {}
  const year = new YearViewModel()
  const published: string[][] = []
  year.clearData()
  year.on('changed', (names: string[]) => published.push(names))
  trips[1]!.set('price', 7)
  // `total` reads only the cost of each trip, so a new card publishes nothing in the year.
  trips[1]!.set('card', '1234')
  expect([year.values.total, published]).toEqual([7, [['total']]])
  CMS.BACT0001 = 'Your year'
  contentTexts.fire('datachange', ['texts'])
  expect(year.values.title).toBe('Your year')
  year.destroy()
  // The count stays at 2, one publication for the total and one for the title: a destroyed year no
  // longer hears its trips.
  trips[1]!.set('price', 8)
  expect(published).toHaveLength(2)
})

test('what holds until something changes outlasts an equal value', () => {
  const { trip } = follow()
  // The cost goes from 0 to 5 in the same call, and the value given along with it survives.
  trip.applyData({ price: 5, isAgreed: true })
  trip.set('price', 5)
  // Price and days both change, but the cost is 5 again, 1 * 5, so the agreement holds. Applied
  // one by one they would pass through another cost.
  trip.applyData({ price: 1, days: 5 })
  trip.set('card', '1234')
  expect(trip.values.isAgreed).toBe(true)
  trip.set('price', 2)
  expect(trip.values.isAgreed).toBe(false)
  // The cost returns from 10 to 5, yet what was lost doesn't come back.
  trip.set('price', 1)
  expect(trip.values.isAgreed).toBe(false)
})

test('new data gives every other field its own first value, and none to a model that has ended', () => {
  const { trip, published } = follow()
  // Changes the model's own list in place, which publishes nothing. The declared first value must
  // stay untouched, or `setData` would bring York back.
  trip.values.places.push('York')
  trip.set('isAgreed', true)
  trip.setData({ days: 2 })
  expect(trip.values).toMatchObject({ days: 2, places: ['Bath'], card: null, isAgreed: false })
  trip.destroy()
  trip.setData({ days: 9 })
  trip.set('days', 9)
  expect([trip.values.days, published.length]).toEqual([2, 2])
})

test('a first value may be found out anew for each model, and a day begins at its midnight', () => {
  let count = 0
  // The function is called for each new model, whereas a plain first value is fixed with the
  // declaration.
  const Entry = model({ number: number(() => ++count), day: date(today) })
  const [first, second] = [new Entry(), new Entry()]
  expect([first.values.number, second.values.number]).toEqual([1, 2])
  expect(first.values.day).toEqual(new Date(new Date().setHours(0, 0, 0, 0)))
})

test.each<[string, object, string[]]>([
  ['an ordered check that fails spares its field the later ones', { card: 'x' }, ['Only digits']],
  ['those without an order all run, each at its place', { price: 0 }, ['Which card?', 'No gifts', 'Not 0']],
  ['some only under a condition', { card: '1234', price: null, days: 0 }, ['Never asked']],
  ['or while something holds', { card: '1234', price: 7 }, []],
])('checks: %s', (_, values, messages) => {
  const { trip } = follow()
  trip.applyData(values)
  expect(trip.getValidationErrors().map(({ message }) => message)).toEqual(messages)
})

test('a value that is not in the model yet can be checked for its field alone', () => {
  const { trip } = follow()
  // The card in the model is still null, which would give 'Which card?'. The value passed in takes
  // its place for this call.
  expect(trip.getValidationErrors('card', '12')).toEqual([{ field: 'card', message: 'Too short' }])
})
