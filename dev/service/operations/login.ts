/*
 * Logs a member in by two steps that build up the session. LoginWithGuid opens the sealed blocks
 * and has recognise find the phone, keep its details in the session and set the step to 'device'.
 * SCALogin then has proveWith run the check for the chosen way in, and sets the step to 'member'.
 * loginFactors tells the phone which ways are open, both in the first answer and when asked on its
 * own.
 */
import type { AuthFactorsResponseModel, LoginResponseModel, LoginWithGuidResponseModel } from '#model/security/login'
import type { Fields } from '../fields'
import type { Device, Member } from '../member/member'
import { type Answer, type Operations, Refusal } from '../operation'
import {
  cardReaderCards,
  cardReaderFactor,
  cardReaderStatus,
  checkCardReader,
  checkDigits,
  checkOrigin,
  checkSignature,
  type Failures,
  openSealed,
  passnumberFactor,
} from '../proof'
import { endSession, type Session } from '../session'
import { DEVICE_LIMIT } from './devices'
import { TERMS } from './start'

/** For how long a member sees a feature marked as new: 30 days. */
const NEW_FEATURE_DURATION = 30 * 24 * 60 * 60 * 1000

/**
 * Codes for a failed passnumber. proveWith takes them as an argument, so a caller other than the
 * login can bring its own.
 */
const PASSNUMBER: Failures = { wrong: 'M034', last: 'M059', locked: 'M234' }
const CARD_READER: Failures = { wrong: 'M024', last: 'M060', locked: 'M511' }

/** The first step of a login, and every start's: the phone says which one it is. */
export const phoneLogin = {
  'Security/LoginWithGuid/LoginWithGuid': (fields, member, session): Answer<LoginWithGuidResponseModel> => {
    // Has to run before loginFactors, which reads the session.device set here to tell whether this
    // phone has a biometric key.
    recognise(openBlocks(fields), member, session)
    return {
      ...loginFactors(member, session),
      ActiveMessageWaitingCount: member.secureMessages.filter(({ status }) => status === 'waiting').length,
      CustomerNumber: member.customerNumber,
      CustomerWarningMessage: 'None',
      IsCookiePreferenceAudited: true,
      NewExpiredAuthRequestAvailable: member.hasNewMissedMessages,
      NewFeatureDuration: NEW_FEATURE_DURATION,
      PaymOptIn: false,
      PreferencesRetrieved: true,
      TermsAndConditionsContent: member.stages.has('TermsAndConditions') ? TERMS : '',
      TourVersionSeen: fields.number('TourVersion') <= member.tourVersionSeen,
    }
  },
} satisfies Operations

/** The second step: the member proves who they are. */
export const memberLogin = {
  'Security/LoginWithGuid/GetLoginAuthFactors': (_fields, member, session): Answer<AuthFactorsResponseModel> =>
    loginFactors(member, session),

  'Security/Login/SCALogin': (fields, member, session): Answer<LoginResponseModel> => {
    // Nothing comes back from this call, so only a throw keeps the lines below from logging the
    // member in.
    proveWith(fields, member, session, { passnumber: PASSNUMBER, cardReader: CARD_READER, biometrics: 'M001' })
    // Taken out before it is overwritten, so that the answer shows the login before this one.
    const { lastLogin } = member.security
    member.security.lastLogin = new Date()
    session.step = 'member'
    return {
      DeviceUpliftStatus: false,
      DisplayAuthUpliftMenu: false,
      Greeting: member.greeting,
      JourneyType: 0,
      LastLoginDateTime: lastLogin,
      ShowManageDevices: member.devices.length > DEVICE_LIMIT,
    }
  },

  'Security/LoginWithGuid/UpdateTermsAndConditionsVersionSeen': (_fields, { stages }) => {
    // With this stage gone, the next LoginWithGuid sends no terms.
    stages.delete('TermsAndConditions')
  },
  'Security/Login/DeviceBiometricsFailure': () => {},
  'Security/TouchFailure/FingerprintStatusChanged': () => {},
  'Security/Logout/ExtendSession': () => {},
} satisfies Operations

/** Ends what may already have ended. */
export const logOut = {
  'Security/Logout/Logout': (_fields, _member, session) => endSession(session),
  'Security/Logout/LogoutViaTimeout': (_fields, _member, session) => endSession(session),
} satisfies Operations

/** Opens the blocks of a request, whose names are spelt in two ways. */
export function openBlocks(
  fields: Fields,
  [rsa, aes]: readonly [string, string] = ['RsaEncryptedBlock', 'AesEncryptedBlock'],
): Fields {
  // A caller whose request spells the names differently passes its own pair, the RSA name first.
  return openSealed(fields.text(rsa), fields.text(aes))
}

/** Finds the phone among the member's. One that was de-registered has to enrol again. */
export function recognise(sealed: Fields, member: Member, session: Session): Device {
  const guid = sealed.text('DeviceGuid')
  const device = member.devices.find((one) => one.guid === guid)
  // Thrown before anything is written, so an unknown phone changes neither the session nor a
  // device.
  if (!device) throw new Refusal('M033')
  session.device = device
  checkOrigin(sealed.text('ServerCanary'), guid, session)
  // Kept for the second step, where a TouchID login has its signature checked against this clid.
  // This line and the step below are reached only if checkOrigin hasn't thrown.
  session.clid = sealed.text('DeviceClid')
  session.paymentToken = sealed.text('PaymentToken')
  session.step = 'device'
  device.lastUsed = new Date()
  return device
}

/** Each way in, by the name it is asked for under. */
export function proveWith(
  fields: Fields,
  member: Member,
  session: Session,
  failures: { passnumber: Failures; cardReader: Failures; biometrics: string },
): void {
  const sealed = openBlocks(fields)
  // The origin is checked again with every proof, and before any way in is tried.
  checkOrigin(sealed.text('ServerCanary'), sealed.text('DeviceGuid'), session)
  const withCardReader = () =>
    checkCardReader(member, sealed.text('EncryptedCardNumber'), sealed.text('RcaToken'), failures.cardReader)
  // Functions, not results, so that only the chosen check runs. Calling them while the table is
  // built would put the member through all of them at once.
  const ways: Record<string, () => void> = {
    Passnumber: () => checkDigits(member, session, sealed.numbers('SubmittedPassNumberDigits'), failures.passnumber),
    RCA: withCardReader,
    RCAForgottenPassnumber: withCardReader,
    // The clid comes from the session, not from this request, so recognise must have run before.
    TouchID: () => checkSignature(session, [session.clid], sealed.text('ClidSignature'), failures.biometrics),
  }
  // oneOf gives back the function listed under the option, and the last brackets run it.
  fields.oneOf('LoginOption', ways)()
}

export function loginFactors(member: Member, session: Session): Answer<AuthFactorsResponseModel> {
  // The loose comparison with null covers a session without a device as well as a device without a
  // key. Even then biometrics count as available while the member is in the BiometrySetup stage.
  return {
    BiometricsMethodAvailable: session.device?.biometricKey != null || member.stages.has('BiometrySetup'),
    PassnumberFactorDetails: passnumberFactor(member, session),
    PassnumberMethodAvailable: true,
    RcaFactorDetails: cardReaderFactor(member),
    RcaMethodAvailable: cardReaderCards(member).length > 0,
    RCAStatus: cardReaderStatus(member),
  }
}
