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
  record,
  text,
} from '#screen/record'
import { accountKind } from '../accounts/kind'
import { fromProvider, numberFromProvider } from './from-provider'

/** A consent to give, and the accounts it can be given for. */
export class CustomerAuthorisationModel extends record(
  'Quillmarsh.model.CA.CustomerAuthorisation.CustomerAuthorisationModel',
  {
    AccountList: listOf(() => AccountModel),
    AuthorisationDetails: json<Plain<AuthorisationsModel>>(),
    ClosedOrLockedAccountList: listOf(() => AccountModel),
    HasAnyCachedBalance: nullable(boolean),
    HasAnyCreditCardCachedBalance: nullable(boolean),
    HasAnyCurrentAccountCachedBalance: nullable(boolean),
    HasIncompleteCreditCardBal: boolean,
    HasIncompleteCurrentAccountBal: boolean,
    HasMultipleIncompleteBal: boolean,
    IsAccountListComplete: nullable(boolean),
  },
) {}

/** An account that a consent can be given for. */
export class AccountModel extends record(
  'Quillmarsh.model.CA.CustomerAuthorisation.AccountModel',
  {
    AccountDescription: text,
    AccountGroupSortOrder: integer,
    AccountGroupType: accountKind,
    AccountIndex: integer,
    AccountNumber: text,
    AccountSubTypeCode: text,
    AvailableBalance: nullable(decimal),
    Balance: nullable(decimal),
    BalanceDateTime: nullable(dateTime), // when a cached balance was right
    IsCachedBalance: nullable(boolean),
    ShowLowBalanceWarning: boolean,
  },
  'AccountIndex',
) {}

/** The consent in detail: who asks, for what and for how long. */
export class AuthorisationsModel extends record('Quillmarsh.model.CA.CustomerAuthorisation.AuthorisationsModel', {
  AccountRequestId: text,
  AuthorisationStatus: text,
  AuthorisedDateTime: nullable(dateTime),
  CreationDateTime: nullable(dateTime),
  DebtorRef: fromProvider,
  ExpirationDateTime: nullable(dateTime),
  FourthPartyName: fromProvider, // the party that the provider acts for
  IsPreSelectedAccount: boolean,
  IsVrpSelfTransfer: boolean,
  MaximumIndividualAmount: nullable(decimal),
  NoOfDaysToExpirePermissions: integer,
  NoOfHoursToExpirePermissions: integer,
  PayeeAccountNumber: numberFromProvider,
  PayeeName: fromProvider,
  PayeeSortCode: numberFromProvider,
  PayerAccountNumber: numberFromProvider,
  PayerName: text,
  PayerSortCode: numberFromProvider,
  PaymentType: nullable(integer),
  PeriodicLimits: listOf(() => PeriodicLimitModel),
  Permissions: listOf(() => PermissionsModel),
  ShowCutOffTimeWarning: boolean,
  TppClientName: fromProvider,
  TransactionAmount: decimal,
  ValidatedAccountNumber: text,
  InterestRate: nullable(decimal),
  InterestRateMonths: nullable(decimal),
  BalanceTransferFee: nullable(decimal), // per cent
  MaximumAmountTransfer: decimal,
  OfferExpiryDate: nullable(dateTime),
  TotalFees: decimal,
  TotalAmount: decimal,
  BalanceRemaining: decimal,
  MinimumBalanceTransferFee: nullable(decimal),
}) {}

/** The most that may be paid in a period. */
export class PeriodicLimitModel extends record('Quillmarsh.model.CA.CustomerAuthorisation.PeriodicLimitModel', {
  Amount: decimal,
  PeriodType: integer, // a PeriodType of the consent service, whose numbers are its own
  SortOrder: integer,
}) {}

/** One heading of what a provider may read. */
export class PermissionsModel extends record('Quillmarsh.model.CA.CustomerAuthorisation.PermissionsModel', {
  ClusterName: text,
  Descriptions: jsonList<string>(),
}) {}

/** The payment once more, before a member goes on despite a scam warning. */
export class ScamFinalWarningModel extends record('Quillmarsh.model.CA.CustomerAuthorisation.ScamFinalWarningModel', {
  AvailableBalance: nullable(decimal),
  CurrentBalance: nullable(decimal),
  CustomerName: text,
  DebitorReference: fromProvider,
  ExpiryDate: nullable(dateTime),
  IsAmountExceeds: boolean,
  MaximumIndividualAmount: nullable(decimal),
  PayeeAccountNo: numberFromProvider,
  PayeeName: fromProvider,
  PayeeSortCode: numberFromProvider,
  PeriodicLimits: listOf(() => PeriodicLimitModel),
  SourceAccountNo: text,
  SourceSortCode: text,
  TransactionAmount: nullable(decimal),
}) {}
