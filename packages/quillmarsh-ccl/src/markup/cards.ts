import './card.css'
import { accessibleExpiryDate, shortMonthAndYear } from '#framework/formatters/dates'
import { accessibleAccountNumberOnly, accessibleCardNumberOnly } from '#framework/formatters/identifiers'
import { html, type Markup } from '#screen/markup'
import { BusinessRules } from '../external'
import { getIconWithClass } from '../icons'
import { createTag } from '../images'
import { type Cells, newBadge, row, sentence } from './row'

/** A card as far as its rows go. */
export interface CardRow {
  CustomDescription: string
  AccountNumber: string
  MaskedPAN: string
  AccountType: string
  AccountGroupType: string
  isCreditCard: boolean
  ExpiryDate: Date | null
  CardOrderDate: Date | null
  /** A sentence about the state of the card, for screen readers. */
  cardStatusText?: string
}

/** The card that a report is about. */
export function CardDetails(card: CardRow): Markup {
  const { imageName } = BusinessRules.cardImageOf(card.AccountType, card.AccountGroupType)
  return row({ ...cardCells(card), picture: createTag(imageName, { cls: 'ccl-card-icon' }) })
}

export function CardListItem(card: CardRow): Markup {
  return row(cardCells(card))
}

/** Why a card can't be used. */
const masks = {
  frozen: { icon: 'freeze', text: 'Card frozen' },
  stopped: { icon: 'cross', text: 'Card stopped' },
} as const

/** A card as large as in the hand. One that can't be used is pale, and says why. */
export function largeCard(imageName: string, spoken: string, state: keyof typeof masks | null = null): Markup {
  const mask = state && masks[state]
  return html`<span class="ccl-card${state && ` ccl-card-${state}`}" role="img" aria-label="${spoken}">${createTag(imageName)}
${mask && html`<span>${getIconWithClass(mask.icon)}${mask.text}</span>`}</span>`
}

function cardCells(card: CardRow): Cells {
  const { AccountNumber, MaskedPAN, isCreditCard, ExpiryDate } = card
  const isNew = BusinessRules.isNewCard(card.CardOrderDate)
  return {
    spoken: sentence(
      card.CustomDescription,
      !isCreditCard && accessibleAccountNumberOnly(AccountNumber),
      accessibleCardNumberOnly(MaskedPAN),
      card.cardStatusText,
      accessibleExpiryDate(ExpiryDate),
      isNew && 'New item',
    ),
    title: card.CustomDescription,
    badge: isNew && newBadge,
    detail: html`${[!isCreditCard && AccountNumber, MaskedPAN]
      .filter(Boolean)
      .map((number, place) => html`${place > 0 && ' / '}<span class="ccl-row-number">${number}</span>`)}`,
    end: ExpiryDate && html`<small>Exp: ${shortMonthAndYear(ExpiryDate)}</small>`,
  }
}
