import { json, listOf, nullable, type Plain, record, text } from '#screen/record'
import * as main from '../security/challenge'

/** The consent service asks for the card reader before it goes on. */
export class ChallengeModel extends record('Quillmarsh.model.CA.ActionResults.ChallengeModel', {
  RcaDetails: nullable(json<Plain<ChallengeRcaModel>>()), // null when no card reader can be offered
}) {}

/** What the member's card reader is asked. */
export class ChallengeRcaModel extends record('Quillmarsh.model.CA.Security.ChallengeRcaModel', {
  ...main.ChallengeRcaModel.fields,
  RcaCards: listOf(() => CardModel),
  TransactionId: text, // goes back inside the encrypted answer
}) {}

/** A card that works in the member's card reader. */
export class CardModel extends record('Quillmarsh.model.CA.Security.CardModel', main.CardModel.fields) {}
