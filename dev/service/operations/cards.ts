/*
 * Lists a member's cards, freezes and reports them, and handles a credit card's balance transfers,
 * offer preference and limit. Several operations come in pairs: the first names the card or
 * account and leaves it in the session, and the second acts on what it finds there, so it is
 * refused if the first never ran. `session.reported` serves the reporting of a card,
 * `session.offerAccount` both the transfer and the preference, and `session.limit` the change of a
 * limit. Changes are made on the member's own cards and accounts, so later answers show them.
 */
import type { BalanceTransferOfferModel, RequestBalanceTransferResponseModel } from '#model/accounts/balance-transfer'
import type { CardListModel, UpdateCardResultModel } from '#model/accounts/cards'
import type { CreditLimitDetailsModel, CreditLimitNotificationsModel } from '#model/accounts/credit-limit'
import type { AddressLinesModel } from '#model/customer/personal-details'
import { CardAction, CardFreezeStatus, CardStatus } from '#model/enums/cards'
import { BadRequest, type Fields } from '../fields'
import type { Card, Member } from '../member/member'
import { availableOn, book, nameOf, sum } from '../member/money'
import type { Answer, Operations } from '../operation'
import { lastDigits } from '../proof'
import { accountAt, accountBy } from './accounts'
import { boundsOf, changeLimit } from './limits'

/**
 * The actions `UpdateCard` takes, each with the status it leaves on the card.
 */
const REPORTED_AS = { [CardAction.Lost]: CardStatus.Lost, [CardAction.Stolen]: CardStatus.Stolen }

/**
 * The fee is a percentage with a floor: up to 250 the 2 percent come to no more than 5, so 5 is
 * charged, while 1,000 costs 20.
 */
const OFFER = { least: 100, feePercent: 2, leastFee: 5, months: 12 }

export const cards = {
  'Accounts/CardManagementSca/GetCards': (fields, member) => {
    fields.flag('debitCardListOnly')
    return cardList(member)
  },

  'Accounts/CardManagementSca/UpdateCardFreezeIndicator': (fields, member) => {
    const card = cardAt(fields, member)
    // Null means that freezing doesn't apply, which isn't the same as false for a card that merely
    // isn't frozen. A reported card ends up here too, since `UpdateCard` sets `frozen` to null.
    if (card.frozen === null) throw new BadRequest(`The card ending in ${card.number.slice(-4)} can't be frozen.`)
    card.frozen = fields.flag('freezeStatus')
    return cardList(member)
  },

  'Accounts/CardManagementSca/GetCardAddress': (fields, member, session): Answer<AddressLinesModel> => {
    const card = cardAt(fields, member)
    if (!card.canBeReported) throw new BadRequest('This card can only be reported by telephone.')
    // Nothing changes on the card yet. Asking again, for another card or reason, replaces what was
    // remembered.
    session.reported = { card, action: fields.number('cardAction') }
    return { AddressLines: member.address }
  },

  /** Names no card: it is the one whose address was asked for just before, for the same reason. */
  'Accounts/CardManagementSca/UpdateCard': (fields, _member, session): Answer<UpdateCardResultModel> => {
    const { reported } = session
    const status = fields.oneOf('cardAction', REPORTED_AS)
    // The action has to equal the one the address was asked for: a card looked up as lost can't
    // then be reported as stolen.
    if (!reported || reported.action !== fields.number('cardAction')) {
      throw new BadRequest("Nobody has asked where this card's replacement would go.")
    }
    // Writes to the card held in `member.cards`, which stays in its place so that the indexes of
    // the others still hold. It can't be reported or frozen afterwards.
    Object.assign(reported.card, { status, frozen: null, canBeReported: false })
    // Uses up the remembered report, so a repeated call is refused until an address is asked for
    // again.
    session.reported = null
    return { IsCardStatusUpdated: true }
  },
} satisfies Operations

export const creditCards = {
  'Accounts/CreditCardServicingSca/GetBalanceTransferOffer': (
    fields,
    member,
    session,
  ): Answer<BalanceTransferOfferModel> => {
    const account = accountAt(fields, member)
    // `GetCreditLimitOfferPreference` fills the same slot, so whichever of the two ran last
    // decides which account the follow-up calls act on.
    session.offerAccount = account
    return {
      AccountSummary: { AvailableBalance: availableOn(account), CurrentCreditLimit: account.limit },
      InterestRateAPR: 0,
      InterestRateDuration: OFFER.months,
      MinimumBalanceTransferAmount: OFFER.least,
      TransferFeeMinimumAmount: OFFER.leastFee,
      TransferFeePercent: OFFER.feePercent,
    }
  },

  /** Names no card either: the balance goes to the one whose offer was read. */
  'Accounts/CreditCardServicingSca/RequestCreditCardBalanceTransfer': (
    fields,
    _member,
    { offerAccount: account },
  ): Answer<RequestBalanceTransferResponseModel> => {
    const amount = fields.number('AmountRequested')
    const from = fields.text('PayeeCardNumber')
    if (!account) throw new BadRequest('Nobody has read the offer for a balance transfer.')
    // Digits only, 13 to 19 of them: a number written with spaces is refused.
    if (!/^\d{13,19}$/.test(from)) throw new BadRequest('"PayeeCardNumber" is no number of a card.')
    if (amount < OFFER.least || amount > availableOn(account)) {
      throw new BadRequest(`"${amount}" doesn't lie between ${OFFER.least} and ${availableOn(account)}.`)
    }
    // The transfer and its fee are booked as two entries, both negative because they add to what
    // is owed. The checks stand above, so a refused request books neither.
    book(account, -amount, 'Balance transfer', lastDigits(from))
    book(account, -Math.max(OFFER.leastFee, sum((amount * OFFER.feePercent) / 100)), 'Balance transfer fee', '')
    return { ErrorCode: '' }
  },

  'Accounts/CreditCardServicingSca/GetCreditLimitOfferPreference': (
    fields,
    member,
    session,
  ): Answer<CreditLimitNotificationsModel> => {
    session.offerAccount = accountAt(fields, member)
    return { PreferenceOption: session.offerAccount.notifyOfCreditLimit }
  },

  'Accounts/CreditCardServicingSca/SetCreditLimitOfferPreference': (fields, _member, { offerAccount }) => {
    if (!offerAccount) throw new BadRequest('Nobody has asked for the preference of an account.')
    offerAccount.notifyOfCreditLimit = fields.flag('preferenceOption')
  },

  'Accounts/CreditCardServicingSca/GetCreditLimit': (fields, member, session): Answer<CreditLimitDetailsModel> => {
    const account = accountAt(fields, member)
    // Looking at the limit only notes the account; nothing is approved until `AmendCreditLimit`
    // puts an amount there.
    session.limit = { account, approved: null }
    const bounds = boundsOf(account)
    return {
      AccountSummary: { AvailableBalance: availableOn(account), CurrentCreditLimit: account.limit },
      IsInPersistentDebt: false,
      MaxCreditLimit: bounds.MaximumLimitForIncrease,
      MinCreditLimit: bounds.MinimumLimitForDecrease,
      MinLimitIncrease: bounds.ModulusAmount,
      MinLimitRequest: bounds.MinimumtLimitForIncrease,
    }
  },

  'Accounts/CreditCardServicingSca/AmendCreditLimit': (fields, member, session) => {
    const account = accountAt(fields, member, 'AccountId')
    // `changeLimit` is handed the session and no account, so the account and the highest limit it
    // may rise to have to be stored before the call.
    session.limit = { account, approved: boundsOf(account).MaximumLimitForIncrease }
    return changeLimit(session, fields.number('RequestedCreditLimit'), fields.flag('IsCreditLimitIncrease'))
  },
} satisfies Operations

function cardAt(fields: Fields, { cards }: Member): Card {
  // The index is the card's position in `member.cards`, the same one `cardList` sends as
  // `CardIndex`. Sorting or filtering in one place only would make requests hit the wrong card.
  const card = cards[fields.number('cardIndex')]
  if (!card) throw new BadRequest(`There is no card ${fields.number('cardIndex')}.`)
  return card
}

function cardList(member: Member): Answer<CardListModel> {
  return {
    Cards: member.cards.map((card, index) => {
      // A card holds just the index of its account. If the member has no such account, `accountBy`
      // throws and the whole list fails.
      const account = accountBy(member, card.account)
      return {
        AccountGroupType: account.group,
        AccountNumber: account.group === 'CreditCard' ? '' : account.number,
        AccountType: account.product,
        CardIndex: index,
        CardOrderDate: card.ordered,
        CardStatus: card.status,
        CustomDescription: nameOf(account),
        ExpiryDate: card.expires,
        FreezeStatus: freezeStatus(card),
        MaskedPAN: lastDigits(card.number),
        NonActionableCard: !card.canBeReported,
      }
    }),
    CustomerName: `${member.firstName} ${member.lastName}`,
    PartialFailure: false,
  }
}

/**
 * Null has to be tested first, or a card that can't be frozen would be reported as not frozen.
 */
function freezeStatus({ frozen }: Card): number {
  if (frozen === null) return CardFreezeStatus.Unknown
  return frozen ? CardFreezeStatus.Frozen : CardFreezeStatus.NotFrozen
}
