/*
 * Searches five fixed rows by name and by formatted amount, and compares the ids found with those
 * expected for each typed text.
 */
import { expect, test } from 'vitest'
import { amount } from './formatters/amounts'
import { filterRecords } from './search'

const rows = [
  { id: 1, name: 'Corner\tShop', paid: 12.5 },
  { id: 2, name: 'Shop (Leeds) 1*2', paid: 1250 },
  { id: 3, name: null, paid: 3 },
  { id: 4, name: "Anne O'Hara - rent", paid: 0 },
  { id: 5, name: 'Anne O’Hara – rent', paid: 0 },
]

test.each([
  ['corner  shop', [1]],
  ['(leeds)', [2]],
  ['1*2', [2]],
  ['£1', [1, 2]],
  ['2.50', [1]],
  ['null', []],
  ["o'hara - r", [4, 5]],
  ['o’hara – r', [4, 5]],
  ['', [1, 2, 3, 4, 5]],
])('"%s" finds the rows %j', (text, ids) => {
  const found = filterRecords(rows, ['name', (row) => amount(row.paid)], text)
  expect(found.rows.map(({ id }) => id)).toEqual(ids)
  // The text 'null' does give a pattern, but finds nothing because row 3 shows its null name as an
  // empty text.
  expect(found.pattern === null).toBe(text === '')
})
