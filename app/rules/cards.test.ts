import { expect, test } from 'vitest'
import { CardStatus } from '#model/enums/cards'
import { BABR0007b_GetCardImageInfo, BABR0558, BABR1045, BABR2168, BABR2169 } from './cards'

test.each([
  ['Corvane', 'CurrentAccount', 'corvane'],
  [null, 'CreditCard', 'creditcard'],
  ['Instant Saver', 'Keepwell', 'savings_isas'],
  ['Instant Saver', 'Unheard of', 'genericcard'],
])('the picture of a %s (%s) is %s', (product, group, picture) => {
  expect(BABR0007b_GetCardImageInfo(product, group).imageName).toBe(picture)
})

test('card numbers are grouped from their end and sorted by it, as often as it takes', () => {
  const cards = ['1111222233339999', '****2222****0001', '98765435000'].map((digits) => ({
    RevealedDigitString: digits,
  }))
  const shown = ['**** 2222 **** 0001', '9876543 5000', '1111 2222 3333 9999']
  for (const list of [cards, cards]) {
    const sorted = BABR0558(list, 'RevealedDigitString')
    expect(sorted.map((card) => card.RevealedDigitString)).toEqual(shown)
    expect(cards).toContain(sorted[0])
  }
  expect(BABR0558(['1234567', '12345678'])).toEqual(['1234 5678', '1234567'])
})

test('names and numbers of cards', () => {
  expect([BABR1045('12-34-56 12345678'), BABR1045(null)]).toEqual(['12345678', ''])
  expect([BABR2168('Corvane', 'CurrentAccount'), BABR2168('Gold', 'CreditCard')]).toEqual([
    'Corvane Debit Card',
    'Gold',
  ])
})

test('only a card in use goes into a wallet', () => {
  expect(Object.values(CardStatus).filter(BABR2169)).toEqual([CardStatus.Normal])
})
