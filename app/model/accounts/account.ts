import {
  boolean,
  dateTime,
  decimal,
  integer,
  json,
  jsonList,
  listOf,
  nullable,
  type Plain,
  plain,
  record,
  text,
} from '#screen/record'
import { accountKind } from './kind'

/** One of the member's accounts, as lists and statements show it. */
export class AccountModel extends record(
  'Quillmarsh.model.Accounts.AccountModel',
  {
    AccountDescription: text,
    AccountGroupType: accountKind,
    AccountIndex: integer,
    AccountInvestorTypeCode: text,
    AccountMaturityDetails: json(),
    AccountNewnessDetails: nullable(json<Plain<AccountNewnessDetailsModel>>()),
    AccountNotServiceable: boolean,
    AccountNumber: text,
    AccountOpenedDate: nullable(dateTime),
    AccountSubTypeCode: text,
    AccountType: text,
    AccountTypeDisplay: text,
    AvailableBalance: nullable(decimal),
    AvailableOverdraft: boolean,
    Balance: nullable(decimal),
    BalanceTimestamp: nullable(dateTime),
    DisplayOverdraftLimit: boolean,
    TapStashSettings: nullable(plain(() => AccountTapStashSettingsModel)),
    IsSapSavingsAccount: boolean,
    IsSavingsGoalEligible: boolean,
    MaxSavingsGoalTargetAmount: nullable(decimal),
    OverdraftLimit: nullable(decimal),
    PreviousStatementDate: nullable(dateTime),
    SapSavingsAccountNeedsFundingBy: nullable(dateTime),
    ShowAvailableBalance: boolean,
    ShowSavingsGoalWarning: boolean,
    UNSanctionsPending: boolean, // on any one account it holds up the whole login
  },
  'AccountIndex',
) {}

/** Tells whether an account still counts as new to the member. */
export class AccountNewnessDetailsModel extends record('Quillmarsh.model.Accounts.AccountNewnessDetailsModel', {
  AccountIsNew: nullable(boolean), // when present, it alone decides
  AccountNewIfNotSeenBefore: nullable(dateTime),
  SeeingAccountAt: nullable(dateTime),
}) {}

/** What a tap on the account's quick-save button moves, and where to. */
export class AccountTapStashSettingsModel extends record('Quillmarsh.model.Accounts.AccountTapStashSettingsModel', {
  SourceAccountIndex: integer,
  SourceAccountName: text,
  TargetAccountIndex: integer,
  TransferAmounts: jsonList<number>(),
}) {}

/** A group of accounts of one kind, with their total. */
export class AccountGroupModel extends record(
  'Quillmarsh.model.Accounts.AccountGroupModel',
  {
    AccountGroupSortOrder: nullable(integer),
    AccountGroupType: accountKind,
    Accounts: listOf(() => AccountModel),
    Total: nullable(decimal),
  },
  'AccountGroupType',
) {}

/** The state of a card account, shown beside an offer or a limit. */
export class AccountSummaryModel extends record('Quillmarsh.model.Accounts.AccountSummaryModel', {
  AccountStatusOutcome: integer,
  AvailableBalance: decimal,
  CurrentCreditLimit: decimal,
}) {}

/** When an account matures. */
export class AccountMaturity extends record('Quillmarsh.model.Accounts.AccountMaturity', {
  MaturityDate: dateTime,
  MaturityStatus: integer,
}) {}

/** The account details a member passes on to be paid. */
export class ShareAccountDetailsModel extends record('Quillmarsh.model.Accounts.ShareAccountDetailsModel', {
  AccountNumber: text,
  CustomerName: text,
  IBAN: text,
  SortCode: text,
}) {}
