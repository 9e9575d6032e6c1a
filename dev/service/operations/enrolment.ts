import { randomUUID } from 'node:crypto'
import type {
  EnrolAuthenticationResponseModel,
  EnrolOptionsResponseModel,
  ResendOTPResponseModel,
} from '#model/security/enrolment'
import {
  EnrolmentOptionsFromCustomerNumberModel,
  IdentifyWithAccountNumberModel,
  IdentifyWithCustomerNumberModel,
} from '#model/security/identification'
import type {
  RegistrationRequestOtcModel,
  RegistrationVerifyOtcModel,
  VerifyExistingCustomerResponseModel,
} from '#model/security/registration'
import { inDays } from '../member/days'
import type { Member } from '../member/member'
import { type Answer, type Operations, Refusal } from '../operation'
import {
  cardReaderFactor,
  checkCardReader,
  checkDigits,
  type Failures,
  openCredentials,
  passnumberFactor,
} from '../proof'
import type { Session } from '../session'
import { openBlocks } from './login'

const MOBILE = 0
const CARD_READER_ENABLED = 1

const PASSNUMBER: Failures = { wrong: 'M490', last: 'M493', locked: 'M497' }
const CARD_READER: Failures = { wrong: 'M024', last: 'M493', locked: 'M491' }

/** Finds out whose new phone this is. */
export const identification: Operations = {
  'Security/IdentifyCustomer/IdentifyWithCustomerNumber': (fields, member, session) => {
    const given = fields.as(IdentifyWithCustomerNumberModel, 'PostCode', 'FriendlyName')
    if (!isMember(member, given)) throw new Refusal('M022')
    nameNewPhone(session, given.FriendlyName || given.ModelName)
  },

  'Security/IdentifyCustomer/IdentifyWithAccountNumber': (
    fields,
    member,
    session,
  ): Answer<VerifyExistingCustomerResponseModel> => {
    const given = fields.as(IdentifyWithAccountNumberModel, 'PostCode', 'FriendlyName', 'Email', 'SortCode')
    const number = digits(given.SortCode) + digits(given.AccountNumber)
    // A savings account may come without its sort code.
    const isTheirs = number.length >= 8 && member.accounts.some((account) => digits(account.number).endsWith(number))
    if (!isTheirs || !hasName(member, given.FirstName, given.LastName) || !livesAt(member, given)) {
      throw new Refusal('M426')
    }
    nameNewPhone(session, given.FriendlyName || given.ModelName)
    return {
      IsNotRegistered: !member.registered,
      ObfuscatedMobileNumber: hiddenNumber(member.phones.mobile),
      OTCChannel: MOBILE,
    }
  },

  'Security/Enrol/EnrolmentOptionsfromCustomerNumber': (fields, member, session) => {
    const given = fields.as(EnrolmentOptionsFromCustomerNumberModel, 'PostCode', 'FriendlyName')
    if (!isMember(member, given)) throw new Refusal('M022')
    nameNewPhone(session, given.FriendlyName || given.ModelName)
    return options(member, session)
  },
}

/** Makes the new phone one of the member's. */
export const enrolment: Operations = {
  'Security/Enrol/EnrolmentOptionsForIdentifiedCustomer': (_fields, member, session) => options(member, session),

  'Security/Enrol/RequestOTP': () => {},

  'Security/Enrol/ResendOTP': (_fields, { security }): Answer<ResendOTPResponseModel> => {
    security.passcodesLeft = Math.max(0, security.passcodesLeft - 1)
    return { SmsResendsRemaining: security.passcodesLeft }
  },

  'Security/Enrol/Authenticate': (fields, member, session): Answer<EnrolAuthenticationResponseModel> => {
    const sealed = openBlocks(fields)
    fields.oneOf<() => void>('EnrolmentOption', {
      PassnumberAndOTP: () => {
        if (sealed.text('oneTimePasscode') !== member.security.passcode) throw new Refusal('M490')
        checkDigits(member, session, sealed.numbers('submittedPassNoDigits'), PASSNUMBER)
      },
      RCA: () => checkCardReader(member, sealed.text('encryptedCardNumber'), sealed.text('rcaToken'), CARD_READER),
    })()
    const device = { guid: randomUUID(), name: session.newPhone, lastUsed: new Date(), biometricKey: null }
    member.devices.unshift(device)
    session.device = device
    session.step = 'member'
    return {
      CustomerNumber: member.customerNumber,
      DeviceGuid: device.guid,
      RcaStatus: CARD_READER_ENABLED,
      ShowConsents: false,
      ShowManageDevices: false,
    }
  },
}

/** Sets up online banking for someone who has an account but has never used it. */
export const registration: Operations = {
  'Security/Registration/RequestOtc': (_fields, { security }): Answer<RegistrationRequestOtcModel> => {
    security.passcodesLeft = Math.max(0, security.passcodesLeft - 1)
    return { RemainingResends: security.passcodesLeft, Status: 0, Timeout: inDays(1) }
  },

  'Security/Registration/VerifyOtc': (fields, member, session): Answer<RegistrationVerifyOtcModel> => {
    if (fields.text('oneTimeCode') !== member.security.passcode) throw new Refusal('M420')
    session.hasProvedCode = true
    return { CustomerNumber: member.customerNumber, RemainingRetries: 2, Timeout: inDays(1) }
  },

  'Security/Registration/RegisterCustomer': (fields, member, { hasProvedCode }) => {
    if (!hasProvedCode) throw new Refusal('M430')
    member.security.passnumber = openCredentials(fields.text('encryptedData')).text('Passnumber')
    member.security.failures.passnumber = 0
    member.registered = true
  },
}

function options(member: Member, session: Session): Answer<EnrolOptionsResponseModel> {
  const mobile = hiddenNumber(member.phones.mobile)
  return {
    CustomerWarningMessage: 'None',
    PassnumberFactorDetails: passnumberFactor(member, session),
    PassnumberSelfieMethodAvailable: false,
    PassnumberSmsOtpMethodAvailable: true,
    RcaFactorDetails: cardReaderFactor(member),
    RcaMethodAvailable: true,
    SelfieFactorDetails: { Available: false },
    SmsOtpFactorDetails: { Available: mobile !== '', MobileNumber: mobile },
  }
}

function nameNewPhone(session: Session, name: string): void {
  session.newPhone = name || 'New phone'
  session.step = 'identified'
}

type Person = { CustomerNumber: string } & Home

interface Home {
  PostCode: string
  AddressIsOverseas: boolean
  DateOfBirth: Date | null
}

function isMember(member: Member, given: Person): boolean {
  return given.CustomerNumber === member.customerNumber && livesAt(member, given)
}

function livesAt(member: Member, { PostCode, AddressIsOverseas, DateOfBirth }: Home): boolean {
  const isHome = AddressIsOverseas || plainText(PostCode) === plainText(member.postcode)
  return isHome && DateOfBirth?.getTime() === member.dateOfBirth.getTime()
}

function hasName(member: Member, first: string, last: string): boolean {
  return plainText(first + last) === plainText(member.firstName + member.lastName)
}

function plainText(text: string | null): string {
  return (text ?? '').replace(/\W/g, '').toLowerCase()
}

function digits(text: string | null): string {
  return (text ?? '').replace(/\D/g, '')
}

/** All but the last three digits hidden. */
function hiddenNumber(phone: string): string {
  const number = digits(phone)
  return number.slice(-3).padStart(number.length, '*')
}
