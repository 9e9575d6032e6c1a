import {
  boolean,
  dateTime,
  decimal,
  integer,
  json,
  jsonList,
  nullable,
  type Plain,
  record,
  text,
  withDefault,
} from '#screen/record'
import type { MarketingPreferencesModel } from '../customer/marketing'

/** What the application form for a savings product starts from. */
export class CheckEligibilityModel extends record('Quillmarsh.model.Products.CheckEligibilityModel', {
  CustomerEmailAddress: text,
  FundingAccounts: jsonList<number>(),
  FundingAccountsSupportingClosure: jsonList<number>(),
  InterestPaidAccounts: jsonList<number>(),
  IsaCurrentAllowance: decimal,
  IsaRemainingLimit: nullable(decimal),
  IsaSubsCurrentYear: nullable(decimal),
  MarketingPreferences: json<Plain<MarketingPreferencesModel>>(),
  MaximumInvestmentAmount: decimal,
  MinimumInvestmentAmount: decimal,
  NationalInsuranceNumber: text,
  ScoringCode: text, // 0 asks nothing more, 1 how much will be saved, 2 also where it comes from
}) {}

/** The holder of the account that pays in, and the terms. */
export class CheckJointHolderEligibilityModel extends record(
  'Quillmarsh.model.Products.CheckJointHolderEligibilityModel',
  {
    AccountHolderName: text,
    Address: text,
    DateOfBirth: dateTime,
    PostCode: text,
    ScoringCode: text,
    TermsAndConditions: text,
  },
) {}

/** Applies for a savings product. */
export class ApplicationDetailsModel extends record('Quillmarsh.model.Products.ApplicationDetailsModel', {
  CloseFundingAccount: boolean,
  CustomerEmailAddress: text,
  InterestPaidAccount: nullable(integer),
  InvestmentAmount: decimal,
  MarketingPreferences: nullable(json<Partial<Plain<MarketingPreferencesModel>>>()),
  NationalInsuranceNumber: text,
  SavingsAmount: nullable(decimal), // -1 when not asked
  SavingsIncome: nullable(integer), // where the money comes from; -1 when not asked
}) {}

/** The savings account is opened, unless there is an error code. */
export class ConfirmationModel extends record('Quillmarsh.model.Products.ConfirmationModel', {
  AccountHolderName: text,
  CloseFundingAccountSuccessful: withDefault(boolean, false),
  ConfirmationEmailSent: boolean,
  DateOpened: dateTime,
  ErrorMessageCode: nullable(text),
  MaturityDate: nullable(dateTime),
  NewAccountNumber: text,
  RemainingWithdrawals: nullable(integer),
  Result: nullable(text), // "SoftReject", "HardReject" or another word, beside an error code
}) {}
