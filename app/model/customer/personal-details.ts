import { boolean, integer, jsonList, listOf, nullable, record, text } from '#screen/record'

/** How the society addresses and reaches the member. */
export class MySettingsResultModel extends record('Quillmarsh.model.Customer.MySettingsResultModel', {
  CanViewAddress: boolean,
  ContactNumbers: listOf(() => ContactNumberModel),
  EmailAddress: text,
  EmailLookupSuccessful: boolean,
  Greeting: text,
  GreetingLookupSuccessful: boolean,
}) {}

/** A telephone number. */
export class ContactNumberModel extends record('Quillmarsh.model.Customer.ContactNumberModel', {
  ContactPhoneType: integer, // a PhoneType
  DialingCode: text,
  Number: text,
}) {}

/** A postal address. */
export class AddressLinesModel extends record('Quillmarsh.model.Customer.AddressLinesModel', {
  AddressLines: jsonList<string>(),
  CanChangeAddress: boolean,
}) {}

/** The addresses of a postcode. */
export class AddressLinesCollectionModel extends record('Quillmarsh.model.Customer.AddressLinesCollectionModel', {
  AddressLinesModels: listOf(() => AddressLinesModel),
}) {}

/** Whether the member's address is changed everywhere. */
export class UpdateAddressResponseModel extends record('Quillmarsh.model.Customer.UpdateAddressResponseModel', {
  Outcome: integer, // an UpdateAddressProcessOutcome
}) {}

/** An account named in a change of address. */
export class UpdateAddressAccountModel extends record('Quillmarsh.model.Customer.UpdateAddressAccountModel', {
  Description: text,
  Identifier: text,
}) {}

/** How long the member has been one. */
export class MembershipDetailsModel extends record('Quillmarsh.model.Customer.MembershipDetailsModel', {
  Days: integer,
  MembershipYearMessage: nullable(text), // null for a customer who is not a member
  Months: integer,
  Years: integer,
}) {}

/** Whether the member uses spending insights. */
export class CashLensOptInStatusModel extends record('Quillmarsh.model.Customer.CashLensOptInStatusModel', {
  IsOptedInToCashLens: boolean,
}) {}

/** A payee's account. */
export class PayeeAccountModel extends record('Quillmarsh.model.Customer.PayeeAccountModel', {
  AccountNumber: text,
  SortCode: text,
}) {}

/** Switches biometric login on. */
export class ActivateTouchIDModel extends record('Quillmarsh.model.Customer.ActivateTouchIDModel', {
  AesEncryptedBlock: text,
  RsaEncryptedBlock: text,
}) {}
