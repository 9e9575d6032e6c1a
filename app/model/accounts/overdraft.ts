import { boolean, dateTime, decimal, integer, json, listOf, nullable, type Plain, record, text } from '#screen/record'
import { circumstances, statusTexts } from './lending'

/** The limits between which an arranged overdraft can be changed. */
export class OverdraftEligibilityModel extends record('Quillmarsh.model.Accounts.OverdraftEligibilityModel', {
  AbsoluteOverdraftLimit: decimal,
  AgreedOverdraftAmount: decimal,
  AuthorisedOverdraftLimit: decimal,
  EligibleToDecreaseOverdraft: boolean,
  EligibleToIncreaseOverdraft: boolean,
  HasEmploymentAndIncome: boolean, // false: a student or graduate, who is asked for the limit alone
  IsJointAccount: boolean,
  IsManageOverdraftFeatureAvailable: boolean,
  MaximumLimitForDecrease: decimal,
  MaximumLimitForIncrease: decimal,
  MinimumLimitForDecrease: decimal,
  MinimumtLimitForIncrease: decimal, // spelled so by the service
  ModulusAmount: decimal, // every limit is a whole multiple of it
  OverdraftActionIndicator: integer,
  OverdraftEligibilityIndicator: integer,
  PcciLink: text, // the pre-contract credit information
}) {}

/** Applies for a higher overdraft, for every holder of the account. */
export class IncreaseOverdraftRequestModel extends record('Quillmarsh.model.Accounts.IncreaseOverdraftRequestModel', {
  IncreaseOverdraftRequestMemberDetailsModels: listOf(() => IncreaseOverdraftRequestMemberDetailsModel),
  NoOfDependants: integer, // 3 stands for three or more
  RequestedLimit: integer,
}) {}

/** One holder's part of the application. */
export class IncreaseOverdraftRequestMemberDetailsModel extends record(
  'Quillmarsh.model.Accounts.IncreaseOverdraftRequestMemberDetailsModel',
  {
    AccountId: integer,
    ...circumstances,
    HasEmploymentAndIncome: boolean,
    IsMainApplicant: boolean,
  },
) {}

/** The overdraft is changed, unless there is an error code. */
export class RiskLimitUpdateResponse extends record('Quillmarsh.model.Accounts.RiskLimitUpdateResponse', {
  DecisionLogId: nullable(json()),
  Status: integer,
  ErrorCode: nullable(text),
}) {}

/** One holder's part, with the statuses as texts. */
export class ManageOverdraftModel extends record('Quillmarsh.model.Accounts.ManageOverdraftModel', {
  ...IncreaseOverdraftRequestMemberDetailsModel.fields,
  ...statusTexts,
}) {}

/** The same with the limit asked for. */
export class ManageOverdraftScaModel extends record('Quillmarsh.model.Accounts.ManageOverdraftScaModel', {
  ...ManageOverdraftModel.fields,
  NoOfDependants: integer,
  RequestedLimit: integer,
}) {}

/** The application of several holders. */
export class ManageOverdraftCollectionModel extends record('Quillmarsh.model.Accounts.ManageOverdraftCollectionModel', {
  ManageOverdraftModelList: json<Plain<ManageOverdraftModel>[]>(),
  NoOfDependants: integer,
  RequestedLimit: integer,
}) {}

/** The same, each with a limit. */
export class ManageOverdraftScaCollectionModel extends record(
  'Quillmarsh.model.Accounts.ManageOverdraftScaCollectionModel',
  {
    ManageOverdraftScaModelList: json<Plain<ManageOverdraftScaModel>[]>(),
  },
) {}

/** Whether an overdraft can be raised. */
export class IncreaseOverdraftLimitEligibilityModel extends record(
  'Quillmarsh.model.Accounts.IncreaseOverdraftLimitEligibilityModel',
  {
    CurrentOverdraftLimit: decimal,
    DeclineReasonsType: json(),
    IsEligibleForOverdraftLimitIncrease: boolean,
  },
) {}

/** The decision on an overdraft. */
export class OverdraftDecisionModel extends record('Quillmarsh.model.Accounts.OverdraftDecisionModel', {
  AvailableBalance: decimal,
  ErrorMessageCode: text,
  FurtherInstructionRequired: boolean,
  Header: text,
  Message: text,
  OverdraftAbsoluteLimitAmount: decimal,
  OverdraftDecisionCode: integer,
  OverdraftRequestStatus: integer,
  OverdraftSuggestedAmount: decimal,
  SuggestedActionIndicator: integer,
}) {}

/** An overdraft as its holders confirmed it. */
export class OverdraftDetailsModel extends record('Quillmarsh.model.Accounts.OverdraftDetailsModel', {
  CustomerConfirmed: boolean,
  IsRemoved: boolean,
  JointAccountHolderDoB: nullable(dateTime),
  MainAccountHolderDoB: nullable(dateTime),
  RequestedLimit: decimal,
}) {}
