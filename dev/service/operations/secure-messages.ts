/*
 * Shows the member the messages that wait for their approval, one at a time, and takes their yes
 * or no. Either answer ends in settle, which removes the message and tells how many still wait. An
 * approval first has to pass the origin check, name a waiting message and prove who is asking, in
 * that order. Expired messages are counted and listed apart, and go once the member acknowledges
 * them.
 */
import { SecureMessageUserAction } from '#model/enums/security'
import type {
  GetNextActiveRequestAndAuthMethodsResponseModel,
  SecureMessageCountsModel,
  SecureMessageExpiredRequestsModel,
  SecureMessageResponseModel,
} from '#model/security/secure-message'
import type { Member, SecureMessage } from '../member/member'
import { type Answer, type Operations, Refusal } from '../operation'
import { checkDigits, checkOrigin, checkSignature, type Failures, isLastAttempt } from '../proof'
import { loginFactors, openBlocks } from './login'

const NO_MORE = 7
const { No, CancelChangedMyMind, CancelAuthentication } = SecureMessageUserAction
/**
 * Each action stands for itself because oneOf picks from a table of choices.
 */
const REJECTIONS = {
  [No]: No,
  [CancelChangedMyMind]: CancelChangedMyMind,
  [CancelAuthentication]: CancelAuthentication,
}
const PASSNUMBER: Failures = { wrong: 'M526', last: 'M517', locked: 'M524' }

/** Messages that ask the member to approve something done elsewhere. */
export const secureMessages = {
  'Security/SecureAuthAction/GetNextActiveRequestAndAuthMethods': (
    fields,
    member,
    session,
  ): Answer<GetNextActiveRequestAndAuthMethodsResponseModel> => {
    const sealed = openBlocks(fields)
    // These two keys begin with a small letter here and with a capital in ApproveSecureMessage, so
    // the lines can't be copied from one to the other.
    checkOrigin(sealed.text('serverCanary'), sealed.text('deviceGuid'), session)
    // The first in stored order. RejectSecureMessage picks in the same way, so the two have to
    // stay in step.
    const [message] = messagesOf(member, 'waiting')
    if (!message) return { Status: NO_MORE }
    return {
      ...loginFactors(member, session),
      ApproveButtonText: 'Yes, this is me',
      CancelButtonText: "I've changed my mind",
      IsLastAttemptAvailable: isLastAttempt(member),
      MessageBody: message.body,
      MessageHeader: message.header,
      MessageType: message.type,
      RejectButtonText: "No, this isn't me",
      RequestId: message.id,
      ShowCancelButton: true,
      ShowRejectionConfirmation: true,
      Status: 0,
    }
  },

  'Security/SecureAuthAction/ApproveSecureMessage': (fields, member, session): Answer<SecureMessageResponseModel> => {
    const sealed = openBlocks(fields)
    checkOrigin(sealed.text('ServerCanary'), sealed.text('DeviceGuid'), session)
    // A message that has expired or is already settled is refused here, before any passnumber
    // digits are checked for it.
    if (!messagesOf(member, 'waiting').some(({ id }) => id === sealed.text('AuthenticationRequestId'))) {
      throw new Refusal('M530')
    }
    // The choices are functions so that only the chosen check runs, by the call at the end. What a
    // check returns is ignored, so it has to throw to keep settle from being reached.
    fields.oneOf<() => void>('AuthenticationType', {
      0: () => checkDigits(member, session, sealed.numbers('SubmittedPassNumberDigits'), PASSNUMBER),
      1: () => checkSignature(session, [session.clid], sealed.text('ClidSignature'), 'M524'),
    })()
    return settle(member, sealed.text('AuthenticationRequestId'))
  },

  'Security/SecureAuthAction/RejectSecureMessage': (fields, member): Answer<SecureMessageResponseModel> => {
    // The chosen action isn't used any further: all three remove the message alike.
    fields.oneOf('action', REJECTIONS)
    // The message isn't named by the request, so the first waiting one goes. With none waiting the
    // id is undefined, nothing is removed and the count is 0.
    return settle(member, messagesOf(member, 'waiting')[0]?.id)
  },

  'Security/SecureAuthAction/DeviceBiometricsFailure': (_fields, member) => ({
    ActiveAuthRequestCount: messagesOf(member, 'waiting').length,
    ProcessFailed: false,
  }),
} satisfies Operations

export const messageManagement = {
  'Security/SecureAuthManage/GetMessageCounts': (_fields, member): Answer<SecureMessageCountsModel> => ({
    ActiveMessageCount: messagesOf(member, 'waiting').length,
    ExpiredMessageCount: messagesOf(member, 'expired').length,
  }),

  'Security/SecureAuthManage/GetExpiredMessages': (_fields, member): Answer<SecureMessageExpiredRequestsModel> => ({
    ExpiredAuthenticationRequests: messagesOf(member, 'expired').map(({ id, type, header, body }) => ({
      AuthenticationRequestId: id,
      MessageBody: body,
      MessageTag: 'Expired',
      MessageTitle: header,
      MessageType: type,
    })),
  }),

  'Security/SecureAuthManage/AcknowledgeExpiredMessages': (_fields, member) => {
    // Keeps what still waits and drops the rest, so an approval that is pending survives this.
    member.secureMessages = messagesOf(member, 'waiting')
    member.hasNewMissedMessages = false
  },
} satisfies Operations

function messagesOf(member: Member, status: SecureMessage['status']): SecureMessage[] {
  return member.secureMessages.filter((message) => message.status === status)
}

function settle(member: Member, id: string | undefined): Answer<SecureMessageResponseModel> {
  // Has to come before the count, which is meant to leave this message out: with three waiting,
  // settling one answers 2.
  member.secureMessages = member.secureMessages.filter((message) => message.id !== id)
  return { UpdatedActiveMessageCount: messagesOf(member, 'waiting').length }
}
