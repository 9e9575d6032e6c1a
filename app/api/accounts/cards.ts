import { CardListModel, type CardModel, UpdateCardResultModel } from '#model/accounts/cards'
import { AddressLinesModel } from '#model/customer/personal-details'
import { findById } from '#screen/record'
import { Memory } from '../memory'
import { form, kept, load } from '../operation'

const getCards = kept(load('Accounts/CardManagementSca/GetCards', CardListModel, () => ({ debitCardListOnly: false })))

/** The card whose address was asked for last. */
const reported = new Memory()

/** A list that is on its way may show a card as it was. */
const forgetCards = { finally: getCards.clear, indicator: 'Updating...' }

/** The member's payment cards. A lost or stolen one is the `CardAction` 0 or 1. */
export const Cards = {
  getCards,

  async getCardByIndex(cardIndex: number | string, forceRefresh = false): Promise<CardModel> {
    const { Cards } = await (forceRefresh ? getCards.refresh() : getCards())
    const card = findById(Cards, cardIndex)
    if (!card) throw new Error(`Card ${cardIndex} not found`)
    return card
  },

  /** Where a new card would go. */
  getCardAddress: load(
    'Accounts/CardManagementSca/GetCardAddress',
    AddressLinesModel,
    (cardIndex: number, cardAction: number) => ({ cardIndex, cardAction }),
    { chooses: reported },
  ),
  /** Nobody waits with a stolen card. */
  updateCardStatus: form('Accounts/CardManagementSca/UpdateCard', (cardAction: number) => ({ cardAction }), {
    ...forgetCards,
    answer: UpdateCardResultModel,
    goesBy: reported,
    letsOn: 'everybody',
    inDoubt: 'M418',
  }),
  updateCardFreezeStatus: form(
    'Accounts/CardManagementSca/UpdateCardFreezeIndicator',
    (cardIndex: number, freezeStatus: boolean) => ({ cardIndex, freezeStatus }),
    { ...forgetCards, answer: CardListModel, mayBeEmpty: true, inDoubt: true },
  ),
}
