/*
 * Covers how cards are pictured, numbered and named, and which may go into a wallet. A picture is
 * looked up by product, then by kind, then falls back to the generic one.
 */
import { expect, test } from 'vitest'
import { CardStatus } from '#model/enums/cards'
import { accountNumberIn, cardImageOf, cardTitle, groupAndSortCards, isCardInUse } from './cards'

test.each([
  ['Corvane', 'CurrentAccount', 'corvane'],
  [null, 'CreditCard', 'creditcard'],
  ['Instant Saver', 'Keepwell', 'savings_isas'],
  ['Instant Saver', 'Unheard of', 'genericcard'],
])('the picture of a %s (%s) is %s', (product, group, picture) => {
  expect(cardImageOf(product, group).imageName).toBe(picture)
})

test('card numbers are grouped from their end and sorted by it, as often as it takes', () => {
  const cards = ['1111222233339999', '****2222****0001', '98765435000'].map((digits) => ({
    RevealedDigitString: digits,
  }))
  const shown = ['**** 2222 **** 0001', '9876543 5000', '1111 2222 3333 9999']
  for (const list of [cards, cards]) {
    // The first round writes the blanks into the shared objects, so the second proves that
    // grouping numbers already grouped changes nothing.
    const sorted = groupAndSortCards(list, 'RevealedDigitString')
    expect(sorted.map((card) => card.RevealedDigitString)).toEqual(shown)
    expect(cards).toContain(sorted[0])
  }
  // Seven digits stay in one block. The last five characters are compared, and the blank in "
  // 5678" sorts before the 3 in "34567".
  expect(groupAndSortCards(['1234567', '12345678'])).toEqual(['1234 5678', '1234567'])
})

test('names and numbers of cards', () => {
  expect([accountNumberIn('12-34-56 12345678'), accountNumberIn(null)]).toEqual(['12345678', ''])
  expect([cardTitle('Corvane', 'CurrentAccount'), cardTitle('Gold', 'CreditCard')]).toEqual([
    'Corvane Debit Card',
    'Gold',
  ])
})

test('only a card in use goes into a wallet', () => {
  expect(Object.values(CardStatus).filter(isCardInUse)).toEqual([CardStatus.Normal])
})
