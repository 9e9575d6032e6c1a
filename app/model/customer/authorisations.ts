import { boolean, decimal, integer, jsonList, listOf, type Plain, record, text } from '#screen/record'

/** One provider's authorisations. */
export interface ProviderAuthorisations {
  TppName: string
  /** The party that the provider acts for, or an empty text. */
  FourthPartyName: string
  Category: string
  AuthorisationsDetails: Authorisation[]
}

/** What a provider may do with one account. Its kind decides which members are there. */
export interface Authorisation {
  AuthorisationType: 'AccountAuthorisation' | 'FundsConfirmationAuthorisation' | 'DomesticVrpConsentsAuthorisation'
  AuthorisationStatus: 'Authorised' | 'Revoked' | 'Expired'
  AccountRequestId: string
  AccountType: string
  AccountDescription: string
  ValidatedAccountNumber: string
  /** Stands for the account number of a credit card. */
  TsysAccountID: string | null
  MaskedPAN: string | null
  AuthorisedDateTime: string | null
  ExpirationDateTime: string | null
  ConsentExpirationDateTime: string | null
  RevokeDatetime: string | null
  ValidFromDateTime: string | null
  ValidToDateTime: string | null
  TransactionFromDateTime: string | null
  TransactionToDateTime: string | null
  ReferenceId: string
  Permissions: { ClusterName: string; Descriptions: string[] }[] | null
  PayeeAccountNumber: string | null
  SortCode: string | null
  Reference: string | null
  PeriodicLimits: Plain<PeriodicLimitModel>[] | null
}

/** What other providers may do with the member's accounts: those in force, or those of the past. */
export class SearchAccountAuthorisationsModel extends record(
  'Quillmarsh.model.Customer.SearchAccountAuthorisationsModel',
  {
    AccountAuthorisationDetails: jsonList<ProviderAuthorisations>(),
    AnyServiceFailed: boolean, // some authorisations are missing
    CategoryName: text, // "Active" or "InActive"
  },
) {}

/** The most that may be paid in a period. */
export class PeriodicLimitModel extends record('Quillmarsh.model.Customer.PeriodicLimitModel', {
  Amount: decimal,
  PeriodType: integer,
  SortOrder: integer,
}) {}

/** Stops authorisations. */
export class RevokeMultipleAuthorisationsRequestModel extends record(
  'Quillmarsh.model.Customer.RevokeMultipleAuthorisationsRequestModel',
  {
    RevokeAuthorisationsRequest: listOf(() => RevokeSingleAuthorisationRequestModel),
  },
) {}

/** One authorisation to stop. */
export class RevokeSingleAuthorisationRequestModel extends record(
  'Quillmarsh.model.Customer.RevokeSingleAuthorisationRequestModel',
  {
    AccountRequestId: text,
    AccountType: text,
    ValidatedAccountNumber: text, // of a credit card, its TsysAccountID
  },
) {}
