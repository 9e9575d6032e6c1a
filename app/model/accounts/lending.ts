import { boolean, integer, jsonList, nullable, plain, record, text } from '#screen/record'

/** How a holder lives, earns and spends. Amounts are whole pounds: the income of a year, the payments of a month. */
export const circumstances = {
  AnnualIncomeAfterDecrease: integer,
  ChildcareSchoolFee: integer,
  EmploymentStatus: integer,
  IncomeAmount: integer,
  IsIncomeDecreasing: boolean,
  LoanRepayment: integer,
  MaintenanceSupport: integer,
  MaritalStatus: integer,
  MortageRent: integer, // spelled so by the service
  ResidentialStatus: integer,
  ServiceChargeGroundRent: integer,
}

/** The same statuses as texts. */
export const statusTexts = {
  EmploymentStatus: text,
  MaritalStatus: text,
  ResidentialStatus: text,
}

/** Whether the society lends more, and how much. */
export class RiskLimitDecisionModel extends record('Quillmarsh.model.Accounts.RiskLimitDecisionModel', {
  ApprovedLimit: nullable(integer),
  DesiredLimit: nullable(integer),
  Reason: integer, // a RiskLimitDecisionHardRejectReasonType
  RiskLimitDecisionDeclineReasonHeader: text,
  RiskLimitDecisionDeclineReasonText: text,
  Status: integer, // a RiskLimitDecisionStatusType
}) {}

/** An account holder's name and address. */
export class CustomerContactDetails extends record('Quillmarsh.model.Accounts.CustomerContactDetails', {
  AddressLines: jsonList<string>(),
  FirstName: text,
  Name: text,
}) {}

/** The holders of an account. */
export class CustomerContactCollectionModel extends record('Quillmarsh.model.Accounts.CustomerContactCollectionModel', {
  CustomerContactList: jsonList(plain(() => CustomerContactDetails)),
}) {}
