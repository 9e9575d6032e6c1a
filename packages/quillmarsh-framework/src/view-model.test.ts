import { expect, test } from 'vitest'
import { list, number, text } from '#screen/fields'
import { model } from './view-model'

class TripViewModel extends model({ days: number(1), price: number(), places: list<string>(['Bath']), card: text() })
  .computed({ cost: { from: ['days', 'price'], value: (m) => (m.days ?? 0) * (m.price ?? 0) } })
  .computed({ label: { from: ['cost'], value: (m) => `£${m.cost}` }, fee: { from: ['price'], value: () => 1 } })
  // One that is declared anew may build on what came after it.
  .computed({ cost: { from: ['days', 'price', 'fee'], value: (m) => (m.days ?? 0) * (m.price ?? 0) + m.fee } })
  .checks([
    { type: 'presence', field: 'card', message: 'Which card?', order: 1 },
    { type: 'format', field: 'card', matcher: /^\d*$/, message: 'Only digits', order: 2 },
    { type: 'length', field: 'card', min: 4, message: 'Too short', order: 3 },
    { type: 'greaterThan', field: 'price', minValue: 0, message: 'No gifts', onlyIf: 'days' },
    { type: 'lessThan', field: 'price', maxValue: -5, message: 'Not {price}' },
    { type: 'presence', field: 'price', message: 'Never asked', onlyIf: '!days' },
  ]) {}

function follow() {
  const trip = new TripViewModel()
  const published: string[] = []
  trip.on('changed', (names: string[]) => published.push(names.join(' ')))
  return { trip, published }
}

test('a change is published with all that follows from it, in one go', () => {
  const { trip, published } = follow()
  trip.set('price', 20)
  trip.set('price', 20)
  expect(trip.values).toMatchObject({ cost: 21, label: '£21' })
  trip.applyData({ price: 20, days: 3 })
  expect(published).toEqual(['price fee cost label', 'price fee cost label', 'days cost label'])
})

test('what is computed keeps a value written to it until its sources change', () => {
  const { trip } = follow()
  trip.set('cost', 5)
  trip.set('card', '1234')
  expect(trip.values.cost).toBe(5)
  trip.set('price', 2)
  expect(trip.values.cost).toBe(3)
})

test('new data gives every other field its own first value, and none to a model that has ended', () => {
  const { trip, published } = follow()
  trip.values.places.push('York')
  trip.setData({ days: 2 })
  expect(trip.values).toMatchObject({ days: 2, places: ['Bath'], card: null })
  trip.destroy()
  trip.setData({ days: 9 })
  trip.set('days', 9)
  expect([trip.values.days, published.length]).toEqual([2, 1])
})

test.each<[string, object, string[]]>([
  ['an ordered check that fails spares its field the later ones', { card: 'x' }, ['Only digits']],
  ['those without an order all run, each at its place', { price: 0 }, ['Which card?', 'No gifts', 'Not 0']],
  ['some only under a condition', { card: '1234', price: null, days: 0 }, ['Never asked']],
])('checks: %s', (_, values, messages) => {
  const { trip } = follow()
  trip.applyData(values)
  expect(trip.getValidationErrors().map(({ message }) => message)).toEqual(messages)
})

test('a value that is not in the model yet can be checked for its field alone', () => {
  const { trip } = follow()
  expect(trip.getValidationErrors('card', '12')).toEqual([{ field: 'card', message: 'Too short' }])
})
