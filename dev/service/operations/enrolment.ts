/*
 * Brings a new phone from unknown to enrolled, and sets up online banking for those who hold an
 * account but never registered. Identification compares what was typed with the member's records,
 * names the phone on the session and moves it to the step 'identified'. Enrolment then asks for a
 * passnumber with a one-time code, or a card reader, before it adds the phone and moves the
 * session to 'member'. Registration has its own order: VerifyOtc must succeed before
 * RegisterCustomer accepts a passnumber.
 */
import { randomUUID } from 'node:crypto'
import { MarketingPreferenceIndicator } from '#model/enums/customer'
import { OTCCommunicationChannel } from '#model/enums/security'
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
import {
  type RegistrationRequestOtcModel,
  type RegistrationVerifyOtcModel,
  VerifyExistingCustomerModel,
  type VerifyExistingCustomerResponseModel,
} from '#model/security/registration'
import { BadRequest } from '../fields'
import { inDays } from '../member/days'
import type { Member } from '../member/member'
import { type Answer, type Operations, Refusal } from '../operation'
import {
  cardReaderCards,
  cardReaderFactor,
  cardReaderStatus,
  checkCardReader,
  checkDigits,
  type Failures,
  openCredentials,
  passnumberFactor,
} from '../proof'
import type { Session } from '../session'
import { DEVICE_LIMIT } from './devices'
import { openBlocks } from './login'

/**
 * The code for a wrong passnumber, M490, is also the one for a wrong one-time code in
 * Authenticate, so the answer doesn't tell which of the two failed.
 */
const PASSNUMBER: Failures = { wrong: 'M490', last: 'M493', locked: 'M497' }
const CARD_READER: Failures = { wrong: 'M024', last: 'M493', locked: 'M491' }

/** Finds out whether somebody who has an account uses online banking. */
const existingCustomer: Operations[string] = (fields, member, session): Answer<VerifyExistingCustomerResponseModel> => {
  const given = fields.as(VerifyExistingCustomerModel, 'SortCode', 'Email')
  // This form spells its fields differently from the others, so they are renamed to what `livesAt`
  // expects.
  const home = { PostCode: given.Postcode, AddressIsOverseas: given.IsBfpo, DateOfBirth: given.DateOfBirth }
  // Account, name, postcode and date of birth share one refusal, which doesn't give away what was
  // wrong.
  if (!holdsAccount(member, given) || !livesAt(member, home)) throw new Refusal('M426')
  return known(member, session, '')
}

/** Finds out whose new phone this is. */
export const identification = {
  'Security/IdentifyCustomer/IdentifyWithCustomerNumber': (fields, member, session) => {
    const given = fields.as(IdentifyWithCustomerNumberModel, 'PostCode', 'FriendlyName')
    if (!isMember(member, given)) throw new Refusal('M022')
    // The name the member chose comes first, then the phone's model; if both are empty,
    // `nameNewPhone` puts in 'New phone'.
    nameNewPhone(session, given.FriendlyName || given.ModelName)
  },

  'Security/Registration/VerifyExistingCustomer': existingCustomer,

  'Security/IdentifyCustomer/IdentifyWithAccountNumber': (
    fields,
    member,
    session,
  ): Answer<VerifyExistingCustomerResponseModel> => {
    const given = fields.as(IdentifyWithAccountNumberModel, 'PostCode', 'FriendlyName', 'Email', 'SortCode')
    if (!holdsAccount(member, given) || !livesAt(member, given)) throw new Refusal('M426')
    return known(member, session, given.FriendlyName || given.ModelName)
  },

  'Security/Enrol/EnrolmentOptionsfromCustomerNumber': (fields, member, session) => {
    const given = fields.as(EnrolmentOptionsFromCustomerNumberModel, 'PostCode', 'FriendlyName')
    if (!isMember(member, given)) throw new Refusal('M022')
    nameNewPhone(session, given.FriendlyName || given.ModelName)
    // Identifies and gives the ways to enrol in a single call, where IdentifyWithCustomerNumber
    // leaves the options to a second one.
    return options(member, session)
  },
} satisfies Operations

/** Makes the new phone one of the member's. */
export const enrolment = {
  'Security/Enrol/EnrolmentOptionsForIdentifiedCustomer': (_fields, member, session) => options(member, session),

  'Security/Enrol/RequestOTP': (_fields, member) => {
    // Checks that there is a number and no more; the code that Authenticate expects is already
    // held in `security.passcode`.
    if (!member.phones.mobile) throw new BadRequest("There's no mobile number to send a code to.")
  },

  'Security/Enrol/ResendOTP': (_fields, { security }): Answer<ResendOTPResponseModel> => {
    // Counts down and stops at 0. Registration's RequestOtc lowers the same counter, so the two
    // share what is left.
    security.passcodesLeft = Math.max(0, security.passcodesLeft - 1)
    return { SmsResendsRemaining: security.passcodesLeft }
  },

  'Security/Enrol/Authenticate': (fields, member, session): Answer<EnrolAuthenticationResponseModel> => {
    const sealed = openBlocks(fields)
    // `oneOf` picks the check and the brackets at the end run it. A failed check throws, so
    // nothing below happens without proof.
    fields.oneOf<() => void>('EnrolmentOption', {
      PassnumberAndOTP: () => {
        // The code is compared first, so with a wrong one the passnumber digits aren't looked at.
        if (sealed.text('oneTimePasscode') !== member.security.passcode) throw new Refusal('M490')
        checkDigits(member, session, sealed.numbers('submittedPassNoDigits'), PASSNUMBER)
      },
      RCA: () => checkCardReader(member, sealed.text('encryptedCardNumber'), sealed.text('rcaToken'), CARD_READER),
    })()
    // Takes the name given at identification. Biometrics stay off until the phone sends its key.
    const device = { guid: randomUUID(), name: session.newPhone, lastUsed: new Date(), biometricKey: null }
    member.devices.unshift(device)
    // Must be the very object put on the list, because devices are later compared by identity.
    session.device = device
    session.step = 'member'
    // ShowConsents is true while a marketing choice is still open. The new phone already counts in
    // ShowManageDevices, so a sixth phone makes it true.
    return {
      CustomerNumber: member.customerNumber,
      DeviceGuid: device.guid,
      RcaStatus: cardReaderStatus(member),
      ShowConsents: Object.values(member.marketing).includes(MarketingPreferenceIndicator.Unspecified),
      ShowManageDevices: member.devices.length > DEVICE_LIMIT,
    }
  },
} satisfies Operations

/** Sets up online banking for someone who has an account but has never used it. */
export const registration = {
  'Security/Registration/RequestOtc': (_fields, { security }): Answer<RegistrationRequestOtcModel> => {
    security.passcodesLeft = Math.max(0, security.passcodesLeft - 1)
    return { RemainingResends: security.passcodesLeft, Status: 0, Timeout: inDays(1) }
  },

  'Security/Registration/VerifyOtc': (fields, member, session): Answer<RegistrationVerifyOtcModel> => {
    if (fields.text('oneTimeCode') !== member.security.passcode) throw new Refusal('M420')
    // RegisterCustomer reads this flag, which keeps it from setting a passnumber before the code
    // was proved.
    session.hasProvedCode = true
    return { CustomerNumber: member.customerNumber, RemainingRetries: 2, Timeout: inDays(1) }
  },

  'Security/Registration/RegisterCustomer': (fields, member, { hasProvedCode }) => {
    if (!hasProvedCode) throw new Refusal('M430')
    // Replaces the old passnumber, so failures counted against that one are cleared with it.
    member.security.passnumber = openCredentials(fields.text('encryptedData')).text('Passnumber')
    member.security.failures.passnumber = 0
    // From here on, identification reports the member as registered.
    member.registered = true
  },
} satisfies Operations

function options(member: Member, session: Session): Answer<EnrolOptionsResponseModel> {
  // Without a mobile number this is empty, and the SMS entries below are reported as not
  // available.
  const mobile = hiddenNumber(member.phones.mobile)
  return {
    CustomerWarningMessage: 'None',
    PassnumberFactorDetails: passnumberFactor(member, session),
    PassnumberSelfieMethodAvailable: false,
    PassnumberSmsOtpMethodAvailable: mobile !== '',
    RcaFactorDetails: cardReaderFactor(member),
    RcaMethodAvailable: cardReaderCards(member).length > 0,
    SelfieFactorDetails: { Available: false },
    SmsOtpFactorDetails: { Available: mobile !== '', MobileNumber: mobile },
  }
}

/**
 * Answers both forms of identification by account. It names the phone even if the member isn't
 * registered, so the session can go on to registration; the code goes by SMS if there is a mobile
 * number, otherwise by email.
 */
function known(member: Member, session: Session, phone: string): Answer<VerifyExistingCustomerResponseModel> {
  nameNewPhone(session, phone)
  const { mobile } = member.phones
  return {
    IsNotRegistered: !member.registered,
    ObfuscatedMobileNumber: mobile ? hiddenNumber(mobile) : 'a***k@example.com',
    OTCChannel: mobile ? OTCCommunicationChannel.SMS : OTCCommunicationChannel.Email,
  }
}

function nameNewPhone(session: Session, name: string): void {
  session.newPhone = name || 'New phone'
  // Reached only after the callers' checks have passed, as those throw on a mismatch.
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
  // An address overseas skips the postcode, but the date of birth must still match. Case and
  // spaces don't count, so 'ab1 2cd' equals 'AB12CD'.
  const isHome = AddressIsOverseas || plainText(PostCode) === plainText(member.postcode)
  // Two Date objects are never equal by themselves, so their times are compared. A missing date
  // gives undefined and fails.
  return isHome && DateOfBirth?.getTime() === member.dateOfBirth.getTime()
}

type Holder = Pick<VerifyExistingCustomerModel, 'SortCode' | 'AccountNumber' | 'FirstName' | 'LastName'>

/** A savings account may come without its sort code. */
function holdsAccount(member: Member, { SortCode, AccountNumber, FirstName, LastName }: Holder): boolean {
  // Joined in the order of the account's own number, so the end of that number can be compared
  // with or without a sort code.
  const number = digits(SortCode) + digits(AccountNumber)
  // At least eight digits are required, since an empty or very short entry would match the end of
  // many numbers.
  const isTheirs = number.length >= 8 && member.accounts.some((account) => digits(account.number).endsWith(number))
  // First and last name are joined before comparing, so it doesn't matter where a double name is
  // split: 'Mary Ann' with 'Lee' equals 'Mary' with 'Ann Lee'.
  return isTheirs && plainText(FirstName + LastName) === plainText(member.firstName + member.lastName)
}

function plainText(text: string | null): string {
  // Drops what isn't an ASCII letter, digit or underscore, accented letters included, so both
  // sides of a comparison must go through it.
  return (text ?? '').replace(/\W/g, '').toLowerCase()
}

function digits(text: string | null): string {
  return (text ?? '').replace(/\D/g, '')
}

/** All but the last three digits hidden. */
function hiddenNumber(phone: string): string {
  const number = digits(phone)
  // Padding to the old length keeps the number of digits visible: '01234 567890' has eleven and
  // becomes '********890'.
  return number.slice(-3).padStart(number.length, '*')
}
