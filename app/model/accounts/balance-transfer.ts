import { boolean, decimal, integer, json, type Plain, record, text } from '#screen/record'
import type { AccountSummaryModel } from './account'

/** On which terms another card's balance can be moved to this one. */
export class BalanceTransferOfferModel extends record('Quillmarsh.model.Accounts.BalanceTransferOfferModel', {
  AccountSummary: json<Plain<AccountSummaryModel>>(),
  InterestRateAPR: decimal,
  InterestRateDuration: integer, // months; 0 when there is no special offer
  MinimumBalanceTransferAmount: decimal,
  TransferFeeMinimumAmount: decimal,
  TransferFeePercent: decimal,
}) {}

/** Moves the balance of another card. */
export class RequestBalanceTransferModel extends record('Quillmarsh.model.Accounts.RequestBalanceTransferModel', {
  AmountRequested: decimal,
  ErrorsInModel: boolean,
  PayeeCardNumber: text,
}) {}

/** The outcome of a balance transfer. */
export class RequestBalanceTransferResponseModel extends record(
  'Quillmarsh.model.Accounts.RequestBalanceTransferResponseModel',
  {
    ErrorCode: text, // empty on success
  },
) {}
