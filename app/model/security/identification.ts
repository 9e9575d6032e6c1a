import { boolean, dateTime, integer, json, nullable, record, text } from '#screen/record'

/** The phone as requests describe it. */
const device = {
  ModelName: text,
  OperatingSystemVersionNumber: text,
  PlatformName: text,
}

/** Identifies a member by customer number and date of birth. */
export class IdentifyWithCustomerNumberModel extends record(
  'Quillmarsh.model.Security.IdentifyWithCustomerNumberModel',
  {
    AddressIsOverseas: boolean,
    CustomerNumber: text,
    DateOfBirth: nullable(dateTime),
    DeviceId: text,
    FriendlyName: text,
    ...device,
    PostCode: text,
  },
) {}

/** Asks which ways a member can register this phone. */
export class EnrolmentOptionsFromCustomerNumberModel extends record(
  'Quillmarsh.model.Security.EnrolmentOptionsFromCustomerNumberModel',
  IdentifyWithCustomerNumberModel.fields,
) {}

/** Asks the same by payment card. */
export class EnrolmentOptionsFromCardModel extends record('Quillmarsh.model.Security.EnrolmentOptionsFromCardModel', {
  AddressIsOverseas: boolean,
  CardExpiryDate: dateTime,
  CardNumber: text,
  DateOfBirth: nullable(dateTime),
  DeviceId: text,
  FriendlyName: text,
  ...device,
  PostCode: text,
}) {}

/** Identifies a member by account and name. */
export class IdentifyWithAccountNumberModel extends record('Quillmarsh.model.Security.IdentifyWithAccountNumberModel', {
  AccountNumber: text,
  AddressIsOverseas: boolean,
  DateOfBirth: nullable(dateTime),
  DeviceId: text,
  Email: text,
  FirstName: text,
  FriendlyName: text,
  IsBfpo: boolean, // a forces post address
  LastName: text,
  ...device,
  PostCode: text,
  SortCode: text,
}) {}

/** Who a login belongs to. */
export class CustomerIdentificationModel extends record('Quillmarsh.model.Security.CustomerIdentificationModel', {
  CustomerNumber: text,
  LoginDetailsSignedData: text,
  NewFeatureDuration: json<number>(),
  PaymOptIn: nullable(boolean),
  PreferencesRetrieved: boolean,
  RCAStatus: integer,
  TermsAndConditionsContent: text,
  TourVersionSeen: boolean,
}) {}
