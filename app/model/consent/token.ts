import { dateTime, decimal, integer, nullable, record, text } from '#screen/record'
import { fromProvider } from './from-provider'

/** What another provider asks the member's consent for. */
export class Jwt2ContentModel extends record('Quillmarsh.model.CA.CustomerAuthorisation.Jwt2ContentModel', {
  AuthorisationType: integer, // an AuthType
  AuthSuccessDelay: integer, // milliseconds before the member is handed back; 0 stands for the usual time
  FourthPartyName: fromProvider, // the party that the provider acts for
  PayeeName: fromProvider,
  PaymentAmount: nullable(decimal), // 0 stands for none
  PaymentDate: nullable(dateTime),
  PaymentType: nullable(integer),
  ThirdPartyName: fromProvider,
  VrpType: text,
}) {}

/** Where the member is handed back to. */
export class RedirectionResponseModel extends record(
  'Quillmarsh.model.CA.CustomerAuthorisation.RedirectionResponseModel',
  {
    RedirectionUrl: text,
  },
) {}

/** What a provider's link has announced. It is known until the consent session ends. */
export interface AuthorisationData {
  authorisationType: number
  thirdPartyName: string
  /** The party that the provider acts for; empty where it acts for itself. */
  fourthPartyName: string
  payeeName: string
  paymentAmount: number | null
  paymentDate: Date | null
  paymentType: number | null
  /** How long a member can read what they have agreed to, before they are handed back. In milliseconds. */
  authSuccessDelay: number
}
