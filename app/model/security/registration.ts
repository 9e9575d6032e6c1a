import { boolean, dateTime, integer, record, text } from '#screen/record'

/** Finds the member who wants to register for online banking. */
export class VerifyExistingCustomerModel extends record('Quillmarsh.model.Security.VerifyExistingCustomerModel', {
  AccountNumber: text,
  DateOfBirth: dateTime,
  Email: text,
  FirstName: text,
  IsBfpo: boolean,
  LastName: text,
  Postcode: text,
  SortCode: text,
}) {}

/** Whether the member can register, and where a one-time code would go. */
export class VerifyExistingCustomerResponseModel extends record(
  'Quillmarsh.model.Security.VerifyExistingCustomerResponseModel',
  {
    IsNotRegistered: boolean, // false: only this phone is new to us
    ObfuscatedMobileNumber: text,
    OTCChannel: integer, // an OTCCommunicationChannel
  },
) {}

/** A one-time code is on its way. */
export class RegistrationRequestOtcModel extends record('Quillmarsh.model.Security.RegistrationRequestOtcModel', {
  RemainingResends: integer,
  Status: integer,
  Timeout: dateTime,
}) {}

/** The outcome of a one-time code. */
export class RegistrationVerifyOtcModel extends record('Quillmarsh.model.Security.RegistrationVerifyOtcModel', {
  CustomerNumber: text,
  RemainingRetries: integer,
  Timeout: dateTime,
}) {}
