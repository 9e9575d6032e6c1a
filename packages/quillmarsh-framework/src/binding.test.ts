import { expect, test } from 'vitest'
import { trustedMarkup } from '#screen/markup'
import { readExpression, valueOf } from './binding'

const values: Record<string, unknown> = {
  account: { Name: 'Ann <& Co>', Card: null },
  count: 3,
  day: new Date(2026, 2, 5),
  note: trustedMarkup(''),
  title: trustedMarkup('<b>To</b>'),
}

test.each<[string, unknown]>([
  ['{count}', 3],
  ['{count:noSuchFormatter}', 3],
  ['{account.Name}', 'Ann <& Co>'],
  ['{account.Card.Number}', null],
  ['{!account.Card.Number}', null],
  ['{!account.Card}', true],
  ['{!note}', true],
  ['{day:date("d/m/Y")}', '05/03/2026'],
  ['{count} for {account.Name}, {account.Card}{ nobody }', '3 for Ann <& Co>, { nobody }'],
  ['{title} {account.Name}', trustedMarkup('<b>To</b> Ann &lt;&amp; Co&gt;')],
])('%s', (text, value) => {
  expect(valueOf(readExpression(text), { get: (name: string) => values[name] ?? null })).toEqual(value)
})
