import { boolean, decimal, integer, json, nullable, type Plain, record, text } from '#screen/record'
import type { AccountSummaryModel } from './account'
import { circumstances, statusTexts } from './lending'

/** The limits between which a credit card's limit can be changed. */
export class CreditLimitIncreaseEligibilityModel extends record(
  'Quillmarsh.model.Accounts.CreditLimitIncreaseEligibilityModel',
  {
    AvailableCredit: decimal,
    CurrentCreditLimit: decimal,
    DeclineReasonHeader: text,
    DeclineReasonText: text,
    IsEligibleForCreditLimitIncrease: boolean,
    IsIncreaseCreditLimitFeatureAvailable: boolean,
    MaximumLimitForDecrease: decimal,
    MaximumLimitForIncrease: decimal,
    MinimumLimitForDecrease: decimal,
    MinimumtLimitForIncrease: decimal, // spelled so by the service
    ModulusAmount: decimal, // every limit is a whole multiple of it
  },
) {}

/** The same with whole pounds of credit. */
export class IncreaseCreditLimitEligibilityModel extends record(
  'Quillmarsh.model.Accounts.IncreaseCreditLimitEligibilityModel',
  {
    ...CreditLimitIncreaseEligibilityModel.fields,
    AvailableCredit: integer,
  },
) {}

/** Applies for a higher credit limit. */
export class IncreaseCreditLimitRequestModel extends record(
  'Quillmarsh.model.Accounts.IncreaseCreditLimitRequestModel',
  {
    ...circumstances,
    NoOfDependants: integer, // 3 stands for three or more
    RequestedLimit: integer,
  },
) {}

/** The credit limit is raised, unless there is an error code. */
export class IncreaseCreditLimitResponseModel extends record(
  'Quillmarsh.model.Accounts.IncreaseCreditLimitResponseModel',
  {
    AvailableBalance: nullable(decimal),
    ErrorCode: nullable(text),
  },
) {}

/** The credit limit is lowered. */
export class DecreaseCreditLimitResponseModel extends record(
  'Quillmarsh.model.Accounts.DecreaseCreditLimitResponseModel',
  {
    AvailableBalance: nullable(decimal),
  },
) {}

/** The balance after a raise. */
export class IncreaseCreditLimitModel extends record('Quillmarsh.model.Accounts.IncreaseCreditLimitModel', {
  AvailableBalance: nullable(decimal),
}) {}

/** The balance after a reduction. */
export class DecreaseCreditLimitModel extends record('Quillmarsh.model.Accounts.DecreaseCreditLimitModel', {
  AvailableBalance: nullable(decimal),
}) {}

/** Whether the member wants to hear of a higher limit. */
export class CreditLimitNotificationsModel extends record('Quillmarsh.model.Accounts.CreditLimitNotificationsModel', {
  PreferenceOption: boolean,
}) {}

/** A card's limit and its bounds. */
export class CreditLimitDetailsModel extends record('Quillmarsh.model.Accounts.CreditLimitDetailsModel', {
  AccountSummary: json<Plain<AccountSummaryModel>>(),
  IsInPersistentDebt: boolean,
  MaxCreditLimit: decimal,
  MinCreditLimit: decimal,
  MinLimitIncrease: decimal,
  MinLimitRequest: decimal,
}) {}

/** Changes a credit limit. */
export class AmendCreditLimitModel extends record('Quillmarsh.model.Accounts.AmendCreditLimitModel', {
  AccountId: integer,
  CurrentCreditLimit: decimal,
  IsCreditLimitIncrease: boolean,
  RequestedCreditLimit: decimal,
}) {}

/** Applies for another credit limit, with the statuses as texts. */
export class AmendCreditLimitScaModel extends record('Quillmarsh.model.Accounts.AmendCreditLimitScaModel', {
  AccountId: integer,
  ...IncreaseCreditLimitRequestModel.fields,
  ...statusTexts,
}) {}
