import { type Step, Steps } from '#ccl/component/content/steps'
import { Dropdown } from '#ccl/component/input/dropdown'
import { ErrorForField } from '#ccl/component/input/error-displays'
import { TelephoneField } from '#ccl/component/input/text-field'
import { getIconWithClass } from '#ccl/icons'
import { contentText } from '#framework/cms'
import { accessibleAccountNumber, accessiblePhoneNumber } from '#framework/formatters/identifiers'
import { model } from '#framework/view-model'
import type { CardModel } from '#model/security/challenge'
import { groupAndSortCards } from '#rules/cards'
import { entryChecks } from '#rules/input'
import type { Component } from '#screen/component'
import { list, number, text } from '#screen/fields'
import { html } from '#screen/markup'
import type { Plain } from '#screen/record'

export interface ReaderCard extends Plain<CardModel> {
  accessibilityText: string
}

/** An answer that a member has read from the card reader, with the card that stood in it. */
export interface ReaderAnswer {
  card: ReaderCard
  passcode: string
}

/** One of the member's cards, and what the card reader shows for it. */
export class CardReaderViewModel extends model({
  cardNumbers: list<ReaderCard>([]),
  selectedCardIndex: number(),
  passcode: text(),
})
  .computed('singleCard', (m) => m.cardNumbers.length === 1)
  /** The last digits of a single card. It may have come without any. */
  .computed('cardEnding', (m) => (m.singleCard && m.cardNumbers[0]!.RevealedDigitString.slice(-4)) || null)
  .computed('cardInsertMessage', ({ cardEnding }) =>
    cardEnding ? `Insert your card ending ${cardEnding} into the card reader` : 'Insert card into card reader',
  )
  .computed(
    'accessibilityCardText',
    (m) => m.cardNumbers[m.selectedCardIndex ?? -1]?.accessibilityText ?? 'Choose a card',
  )
  .computed('accessibilityPasscodeText', (m) => `Enter your passcode ${accessiblePhoneNumber(m.passcode)}`)
  .checks([
    ...entryChecks('selectedCardIndex', { mandatory: true }),
    ...entryChecks('passcode', { mandatory: true }),
  ]) {}

const key = (name: 'rca_keyhole' | 'rca_ok') => getIconWithClass(name, 'rca-button-icon')

/** The same where the reader is asked nothing but who holds the card: it shows eight digits, in two blocks. */
export class RespondViewModel extends CardReaderViewModel.computed('steps', ({ cardInsertMessage }): Step[] => [
  { shown: cardInsertMessage },
  { shown: html`Press the 'Identify' button ${key('rca_keyhole')}`, spoken: 'Press the identify button.' },
  { shown: html`Enter debit card PIN and press ${key('rca_ok')}`, spoken: 'Enter debit card pin and press OK.' },
  { shown: 'Enter the 8 digit card reader passcode into the box below' },
]).checks([
  {
    type: 'format',
    field: 'passcode',
    matcher: /^(\d{4}\s?\d{4})?$/,
    message: () => (contentText('BAMSG0043') || contentText('CAMSG142')).replace('{N}', '8'),
  },
]) {}

/** What a screen is filled with to offer these cards: grouped and sorted for reading. A single one is chosen already. */
export function offerCards(cards: readonly Plain<CardModel>[]) {
  const numbered = cards.filter((card) => card.RevealedDigitString).map((card) => ({ ...card, accessibilityText: '' }))
  const cardNumbers: ReaderCard[] = groupAndSortCards(numbered, 'RevealedDigitString')
  for (const card of cardNumbers) card.accessibilityText = accessibleAccountNumber(card.RevealedDigitString)
  // One that has come without its digits is known by those beside it.
  const name = cards.length > 1 ? 'Another card' : ''
  for (const card of cards) {
    if (!card.RevealedDigitString) cardNumbers.push({ ...card, RevealedDigitString: name, accessibilityText: name })
  }
  return cardNumbers.length === 1 ? { cardNumbers, selectedCardIndex: 0 } : { cardNumbers }
}

export function readerAnswer({
  cardNumbers,
  selectedCardIndex,
  passcode,
}: CardReaderViewModel['$values']): ReaderAnswer {
  return { card: cardNumbers[selectedCardIndex ?? 0]!, passcode: (passcode ?? '').replace(/\s/g, '') }
}

/** Choosing a card, using the reader, and typing what it shows. The screen's model says the `steps`. */
export const cardReaderEntry = (passcodeLabel?: string): Component[] => [
  Dropdown.create({
    placeholderText: 'Choose a card:',
    displayKey: 'RevealedDigitString',
    accessibilityTextKey: 'accessibilityText',
    errorRef: { field: 'selectedCardIndex' },
    binder: {
      hidden: '{singleCard}',
      options: '{cardNumbers}',
      selected: '{selectedCardIndex}',
      screenReaderText: '{accessibilityCardText}. Please choose one of your cards to use.',
    },
  }),
  ErrorForField.create({ errorRef: { field: 'selectedCardIndex' }, binder: { hidden: '{singleCard}' } }),
  Steps.create({ binder: { steps: '{steps}' } }),
  TelephoneField.create({
    label: passcodeLabel,
    maxLength: 8,
    errorRef: { field: 'passcode' },
    binder: { value: '{passcode}', screenReaderText: '{accessibilityPasscodeText}' },
  }),
]
