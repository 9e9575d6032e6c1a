import { boolean, dateTime, integer, listOf, nullable, record, text } from '#screen/record'
import { accountKind } from './kind'

/** The member's cards. */
export class CardListModel extends record('Quillmarsh.model.Accounts.CardListModel', {
  Cards: listOf(() => CardModel),
  CustomerName: text, // as phone wallets show it
  PartialFailure: boolean, // some cards are missing
}) {}

/** A payment card. */
export class CardModel extends record(
  'Quillmarsh.model.Accounts.CardModel',
  {
    AccountGroupType: accountKind,
    AccountNumber: text,
    AccountType: text,
    CardIndex: integer, // its position in the list, too
    CardOrderDate: nullable(dateTime),
    CardStatus: integer, // 1 normal, 2 lost, 3 stolen, 4 restricted, 7 fraud, 9 closed
    CustomDescription: text,
    ExpiryDate: nullable(dateTime),
    FreezeStatus: integer, // 0 cannot be frozen, 1 frozen, 2 not frozen
    InvestorType: integer,
    MaskedPAN: text,
    NonActionableCard: boolean, // can only be reported by phone
    TokenisedPAN: text,
  },
  'CardIndex',
) {}

/** Whether a lost or stolen card is blocked. */
export class UpdateCardResultModel extends record('Quillmarsh.model.Accounts.UpdateCardResultModel', {
  ErrorMessageCode: nullable(text),
  IsCardStatusUpdated: boolean,
}) {}

/** Controls of a card. */
export class CardControlModel extends record('Quillmarsh.model.Accounts.CardControlModel', {
  DeclineAll: boolean,
  ImpulseDelayRemaining: text,
}) {}
