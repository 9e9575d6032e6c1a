/*
 * Turns the service's card record into the flat values that card screens bind to, and draws a
 * card's picture from them. The record's fields are picked and converted first, the view model
 * derives flags and wording from the result, and the picture reads both. Whether a card is in use
 * is settled before its freeze flag is looked at, in the spoken text as well as in the picture.
 */
import { largeCard } from '#ccl/markup/cards'
import { sentence } from '#ccl/markup/row'
import { accessibleAccountNumberOnly, accessibleCardNumberOnly } from '#framework/formatters/identifiers'
import { model } from '#framework/view-model'
import type { CardModel } from '#model/accounts/cards'
import { CardAction, CardFreezeStatus } from '#model/enums/cards'
import { accountNumberIn, cardImageOf, cardTitle, isCardInUse } from '#rules/cards'
import { date, flag, list, number, text } from '#screen/fields'
import type { Markup } from '#screen/markup'

/** A card as every screen about cards shows it. */
export class CardDetailsViewModel extends model({
  /** Lost or stolen, once the member has said which. */
  reportedStatus: number(),
  isFrozen: flag(false),
  notEligibleForFreeze: flag(false),
  isEligibleForGambling: flag(false),
  /** Where a new card goes. Null until the service has said so for this card. */
  cardAddress: list<string>(),
  CustomDescription: text(''),
  AccountNumber: text(''),
  CardIndex: number(),
  CardStatus: number(),
  MaskedPAN: text(''),
  ExpiryDate: date(),
  CardOrderDate: date(),
  AccountGroupType: text(''),
  AccountType: text(''),
})
  .computed('reportedText', ({ reportedStatus }) =>
    reportedStatus === CardAction.Lost ? "I've lost it" : "It's been stolen",
  )
  .computed('isCreditCard', ({ AccountGroupType }) => AccountGroupType === 'CreditCard')
  .computed('isCardActive', ({ CardStatus }) => isCardInUse(CardStatus ?? 0))
  .computed('cardStatusText', ({ isFrozen, isCardActive }) => {
    // With isCardActive false and isFrozen true the card reads as lost or stolen, not as frozen.
    if (!isCardActive) return 'this card has been marked as lost or stolen'
    return isFrozen ? 'this card is frozen' : 'this card is active'
  }) {}

/**
 * Includes the computed values, so AccountCard can read isCreditCard and cardStatusText like plain
 * fields.
 */
type Card = CardDetailsViewModel['$values']

/** What all cards have in common, from the service's record. */
export const detailsOf = (card: CardModel) => ({
  CardIndex: card.CardIndex,
  MaskedPAN: card.MaskedPAN,
  ExpiryDate: card.ExpiryDate,
  CustomDescription: cardTitle(card.CustomDescription, card.AccountGroupType),
  CardOrderDate: card.CardOrderDate,
  CardStatus: card.CardStatus,
  AccountNumber: accountNumberIn(card.AccountNumber),
  AccountGroupType: card.AccountGroupType,
  AccountType: card.AccountType,
  isFrozen: card.FreezeStatus === CardFreezeStatus.Frozen,
  notEligibleForFreeze: card.FreezeStatus === CardFreezeStatus.Unknown,
})

/** A card's picture, with what a screen reader says of it. */
export function AccountCard({ values }: { values: Card }, position: number, count: number): Markup {
  const { AccountType, AccountGroupType, isCreditCard, AccountNumber, MaskedPAN, cardStatusText } = values
  // Positions count from zero: position 0 of 3 is spoken as "Card 1 of 3". For a credit card the
  // account number and the status are passed as false instead of text.
  const spoken = sentence(
    `Card ${position + 1} of ${count}`,
    !isCreditCard && accessibleAccountNumberOnly(AccountNumber),
    accessibleCardNumberOnly(MaskedPAN),
    !isCreditCard && cardStatusText,
  )
  // Gives 'stopped', 'frozen' or, for an active card that is not frozen, false, which the next
  // line turns into null.
  const state = values.isCardActive ? values.isFrozen && 'frozen' : 'stopped'
  return largeCard(cardImageOf(AccountType, AccountGroupType).imageName, spoken, state || null)
}
