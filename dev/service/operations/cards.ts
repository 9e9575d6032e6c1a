import type { BalanceTransferOfferModel, RequestBalanceTransferResponseModel } from '#model/accounts/balance-transfer'
import type { CardListModel, UpdateCardResultModel } from '#model/accounts/cards'
import type { CreditLimitNotificationsModel } from '#model/accounts/credit-limit'
import type { AddressLinesModel } from '#model/customer/personal-details'
import type { Fields } from '../fields'
import type { Card, Member } from '../member/member'
import { accountsIn, availableOn, book, nameOf } from '../member/money'
import { type Answer, type Operations, Refusal } from '../operation'
import { lastDigits } from '../proof'
import { accountAt, accountBy } from './accounts'

const LOST = 2
const STOLEN = 3
const FROZEN = 1
const NOT_FROZEN = 2

export const cards: Operations = {
  'Accounts/CardManagementSca/GetCards': (_fields, member) => cardList(member),

  'Accounts/CardManagementSca/UpdateCardFreezeIndicator': (fields, member) => {
    cardAt(fields, member).frozen = fields.flag('freezeStatus')
    return cardList(member)
  },

  'Accounts/CardManagementSca/GetCardAddress': (fields, member, session): Answer<AddressLinesModel> => {
    session.reportedCard = cardAt(fields, member)
    return { AddressLines: member.address }
  },

  /** Names no card: it is the one whose address was asked for just before. */
  'Accounts/CardManagementSca/UpdateCard': (fields, _member, { reportedCard }): Answer<UpdateCardResultModel> => {
    if (!reportedCard) throw new Refusal('M001')
    reportedCard.status = fields.oneOf('cardAction', { 0: LOST, 1: STOLEN })
    return { IsCardStatusUpdated: true }
  },
}

export const creditCards: Operations = {
  'Accounts/CreditCardServicingSca/GetBalanceTransferOffer': (fields, member): Answer<BalanceTransferOfferModel> => {
    const account = accountAt(fields, member)
    return {
      AccountSummary: { AvailableBalance: availableOn(account), CurrentCreditLimit: account.limit },
      InterestRateAPR: 0,
      InterestRateDuration: 12,
      MinimumBalanceTransferAmount: 100,
      TransferFeeMinimumAmount: 5,
      TransferFeePercent: 2,
    }
  },

  'Accounts/CreditCardServicingSca/RequestCreditCardBalanceTransfer': (
    fields,
    member,
  ): Answer<RequestBalanceTransferResponseModel> => {
    const [card] = accountsIn(member, 'CreditCard')
    if (!card) throw new Refusal('M001')
    book(card, -fields.number('AmountRequested'), 'Balance transfer', lastDigits(fields.text('PayeeCardNumber')))
    return { ErrorCode: '' }
  },

  'Accounts/CreditCardServicingSca/GetCreditLimitOfferPreference': (
    fields,
    member,
    session,
  ): Answer<CreditLimitNotificationsModel> => {
    session.limitAccount = accountAt(fields, member)
    return { PreferenceOption: session.limitAccount.notifyOfCreditLimit }
  },

  'Accounts/CreditCardServicingSca/SetCreditLimitOfferPreference': (fields, _member, { limitAccount }) => {
    if (!limitAccount) throw new Refusal('M001')
    limitAccount.notifyOfCreditLimit = fields.flag('preferenceOption')
  },
}

function cardAt(fields: Fields, { cards }: Member): Card {
  const card = cards[fields.number('cardIndex')]
  if (!card) throw new Refusal('M001')
  return card
}

function cardList(member: Member): Answer<CardListModel> {
  return {
    Cards: member.cards.map((card, index) => {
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
        FreezeStatus: card.frozen ? FROZEN : NOT_FROZEN,
        MaskedPAN: lastDigits(card.number).padStart(card.number.length, '*'),
        NonActionableCard: false,
      }
    }),
    CustomerName: `${member.firstName} ${member.lastName}`,
    PartialFailure: false,
  }
}
