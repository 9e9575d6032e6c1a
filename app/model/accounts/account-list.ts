import { boolean, json, listOf, nullable, type Plain, plain, record, text } from '#screen/record'
import { PromptRequestModel } from '../campaigns/prompt-requests'
import { PromptModel } from '../campaigns/prompts'
import { AccountGroupModel } from './account'

/** Asks for accounts, balances and prompts in one call. */
export class AccountsAndCustomerInfoRequestModel extends record(
  'Quillmarsh.model.Accounts.AccountsAndCustomerInfoRequestModel',
  {
    ...PromptRequestModel.fields,
    ShouldRetrieveAccountsAndBalances: boolean,
    ShouldRetrievePrompts: boolean,
    TMCSupported: boolean,
  },
) {}

/** The account list with what surrounds it. */
export class AccountsAndCustomerInformationModel extends record(
  'Quillmarsh.model.Accounts.AccountsAndCustomerInformationModel',
  {
    AccountGroups: listOf(() => AccountGroupModel),
    CashLensDetails: nullable(json<Plain<CashLensDetailsModel>>()),
    Prompts: nullable(plain(() => PromptModel)),
    ShowCashLens: boolean,
  },
) {}

/** What opens the native spending-insights screen. */
export class CashLensDetailsModel extends record('Quillmarsh.model.Accounts.CashLensDetailsModel', {
  IsEligibleForCashLens: boolean,
  IsOptedInToCashLens: boolean,
  JwtToken: text,
  CashLensApiWebroot: text,
}) {}
