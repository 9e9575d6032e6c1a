/*
 * Makes the member's cards, each tied to an account by index; account 0 has two, the second
 * restricted.
 */
import { CardStatus } from '#model/enums/cards'
import { sha256 } from '../../crypt'
import { inDays, inMonths } from '../days'
import type { Card } from '../member'

export function sampleCards(): Card[] {
  return [
    card(0, '4659010000007314', 26),
    card(1, '4659010000002256', 17),
    { ...card(3, '5301250000004821', 31), ordered: inDays(-12) },
    // A joint account's card is dealt with by telephone.
    { ...card(6, '4659010000005590', 9), frozen: null, canBeReported: false },
    { ...card(0, '4659010000001148', 3), status: CardStatus.Restricted },
  ]
}

/**
 * The token is a hash of the number, so a card keeps the same one each time the sample is made.
 */
function card(account: number, number: string, monthsLeft: number): Card {
  return {
    account,
    number,
    token: sha256(number),
    expires: inMonths(monthsLeft, 31),
    ordered: null,
    status: CardStatus.Normal,
    frozen: false,
    canBeReported: true,
  }
}
