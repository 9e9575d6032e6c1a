import { boolean, decimal, integer, json, listOf, nullable, type Plain, record, text } from '#screen/record'
import type { PassnumberFactorDetails } from './factors'

/** The service asks for the card reader before it goes on. */
export class ChallengeModel extends record('Quillmarsh.model.ActionResults.ChallengeModel', {
  RcaDetails: nullable(json<Plain<ChallengeRcaModel>>()), // null when no card reader can be offered
}) {}

/** What the member's card reader is asked. */
export class ChallengeRcaModel extends record('Quillmarsh.model.Security.ChallengeRcaModel', {
  RcaCards: listOf(() => CardModel),
  ShowAdditionalContent: nullable(boolean),
  TransactionAmount: nullable(decimal), // null: the reader answers the number without signing an amount
  UnpredictableNumber: text, // keyed into the card reader
}) {}

/** A card that works in the member's card reader. */
export class CardModel extends record('Quillmarsh.model.Security.CardModel', {
  EncryptedCardNo: text,
  IssueNumber: text,
  RevealedDigitString: text, // the card number, partly hidden
}) {}

/** The service asks for strong authentication before it goes on. */
export class ChallengeScaModel extends record('Quillmarsh.model.ActionResults.ChallengeScaModel', {
  ScaDetails: nullable(json<Plain<ScaChallengeModel>>()),
}) {}

/** The ways in which a member can answer a strong authentication challenge. */
export interface ScaFactors {
  MaaFPassnumberMethodAvailable: boolean
  MaaFBiometricsMethodAvailable: boolean
  RcaMethodAvailable: boolean
  /** An RCAStatus: why there is nothing to offer. */
  RcaStatusValue: number
  PassnumberFactor?: Pick<PassnumberFactorDetails, 'Positions'> | null
  /** Without an amount the reader answers the number alone. */
  RcaFactor?: { Cards: Plain<CardModel>[]; UnpredictableNumber: string; PaymentAmount?: number | null } | null
  TransactionId: string
}

/** A strong authentication challenge, with the keys of its answer. */
export class ScaChallengeModel extends record('Quillmarsh.model.Security.ScaChallengeModel', {
  AesEncryptedBlock: text,
  AuthenticationFactor: integer, // of the answer: 1 card reader, 2 passnumber, 3 biometrics
  AuthenticationMethodsAndFactors: nullable(json<ScaFactors>()),
  RsaEncryptedBlock: text,
  ShowAdditionalContent: boolean, // how to get a new passnumber or card reader
  ShowAdditionalPassnumberText: boolean, // the digits asked for are those of the previous passnumber
}) {}

/** The same, answered with a selfie. */
export class ScaSelfieChallengeModel extends record('Quillmarsh.model.Security.ScaSelfieChallengeModel', {
  ...ScaChallengeModel.fields,
  Selfie: text,
}) {}

/** A challenge to be answered elsewhere. */
export class RemoteChallengeRequestModel extends record('Quillmarsh.model.Security.RemoteChallengeRequestModel', {
  ChallengeToken: text,
}) {}

/** Where it was answered. */
export class RemoteChallengeResponseModel extends record('Quillmarsh.model.Security.RemoteChallengeResponseModel', {
  JourneyId: text,
  OutcomeToken: text,
}) {}
