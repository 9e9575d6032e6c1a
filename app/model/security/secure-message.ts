import { boolean, integer, json, listOf, record, text } from '#screen/record'
import { AuthFactorsResponseModel } from './login'

/** Asks for the next message that waits for the member's approval. */
export class GetNextActiveRequestAndAuthMethodsModel extends record(
  'Quillmarsh.model.Security.GetNextActiveRequestAndAuthMethodsModel',
  {
    AesEncryptedBlock: text,
    RsaEncryptedBlock: text,
  },
) {}

/** A message that the member approves or rejects. */
export class GetNextActiveRequestAndAuthMethodsResponseModel extends record(
  'Quillmarsh.model.Security.GetNextActiveRequestAndAuthMethodsResponseModel',
  {
    ...AuthFactorsResponseModel.fields,
    ApproveButtonText: text,
    CancelButtonText: text,
    IsLastAttemptAvailable: boolean,
    MessageBody: text,
    MessageHeader: text,
    MessageType: text, // names the message's texts in the content bundle
    RejectButtonText: text,
    RequestId: text, // goes back inside the encrypted answer
    ShowCancelButton: boolean,
    ShowRejectionConfirmation: boolean,
    Status: integer, // a GetNextActiveRequestAndAuthMethodsStatus
  },
) {}

/** The member's answer to such a message. */
export class SecureMessageAuthenticationModel extends record(
  'Quillmarsh.model.Security.SecureMessageAuthenticationModel',
  {
    Action: integer, // a SecureMessageUserAction
    AesEncryptedBlock: text,
    AuthenticationType: integer, // a SecureAuthAuthenticationType
    RsaEncryptedBlock: text,
  },
) {}

/** How many messages still wait. */
export class SecureMessageResponseModel extends record('Quillmarsh.model.Security.SecureMessageResponseModel', {
  UpdatedActiveMessageCount: integer,
}) {}

/** How many messages wait, and how many came too late. */
export class SecureMessageCountsModel extends record('Quillmarsh.model.Security.SecureMessageCountsModel', {
  ActiveMessageCount: integer,
  ExpiredMessageCount: integer,
}) {}

/** The messages that nobody answered in time. */
export class SecureMessageExpiredRequestsModel extends record(
  'Quillmarsh.model.Security.SecureMessageExpiredRequestsModel',
  {
    ExpiredAuthenticationRequests: listOf(() => SecureMessageExpiredRequestModel),
  },
) {}

/** One of them. */
export class SecureMessageExpiredRequestModel extends record(
  'Quillmarsh.model.Security.SecureMessageExpiredRequestModel',
  {
    AuthenticationRequestId: json(),
    MessageAuthType: text,
    MessageBody: text,
    MessageTag: text,
    MessageTitle: text,
    MessageType: text, // names the message's texts in the content bundle
    StatusId: integer,
  },
) {}
