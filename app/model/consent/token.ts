import { dateTime, decimal, integer, nullable, record, text } from '#screen/record'

/** What another provider asks the member's consent for. */
export class Jwt2ContentModel extends record('Quillmarsh.model.CA.CustomerAuthorisation.Jwt2ContentModel', {
  AuthorisationType: integer, // an AuthType
  AuthSuccessDelay: integer, // milliseconds before the member is handed back; 0 stands for the usual time
  FourthPartyName: text, // the party that the provider acts for
  PayeeName: text,
  PaymentAmount: nullable(decimal), // 0 stands for none
  PaymentDate: nullable(dateTime),
  PaymentType: nullable(integer),
  ThirdPartyName: text,
  VrpType: text,
}) {}

/** Where the member is handed back to. */
export class RedirectionResponseModel extends record(
  'Quillmarsh.model.CA.CustomerAuthorisation.RedirectionResponseModel',
  {
    RedirectionUrl: text,
  },
) {}
