import { expect, test } from 'vitest'
import { amount } from './formatters/amounts'
import { filterRecords } from './search'

const rows = [
  { id: 1, name: 'Corner\tShop', paid: 12.5 },
  { id: 2, name: 'Shop (Leeds) 1*2', paid: 1250 },
  { id: 3, name: null, paid: 3 },
]

test.each([
  ['corner  shop', [1]],
  ['(leeds)', [2]],
  ['1*2', [2]],
  ['£1', [1, 2]],
  ['2.50', [1]],
  ['null', []],
  ['', [1, 2, 3]],
])('"%s" finds the rows %j', (text, ids) => {
  const found = filterRecords(rows, ['name', (row) => amount(row.paid)], text)
  expect(found.rows.map(({ id }) => id)).toEqual(ids)
  expect(found.pattern === null).toBe(text === '')
})
