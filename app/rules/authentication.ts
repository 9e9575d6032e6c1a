import { RCAStatus } from '#model/enums/security'

/** The messages when no card-reader challenge can be offered: to a member, and in a consent session. */
const unavailableReader: Record<number, { member: string; consent: string }> = {
  [RCAStatus.NotRCAEnabled]: { member: 'M379', consent: 'CM035' },
  [RCAStatus.RCAClosed]: { member: 'M379', consent: 'CM035' },
  [RCAStatus.RCALostStolen]: { member: 'M380', consent: 'CM036' },
  [RCAStatus.RCAFraud]: { member: 'M381', consent: 'CM037' },
  [RCAStatus.RCAUnknown]: { member: 'M382', consent: 'CM038' },
}

/** Where the reader should have worked, nobody knows why it can't be asked. */
const messagesFor = (readerStatus: number | null) =>
  unavailableReader[readerStatus ?? RCAStatus.RCAUnknown] ?? unavailableReader[RCAStatus.RCAUnknown]!

/** The message when no card-reader challenge can be offered to a member. (BABR2156) */
export const noCardReaderMessage = (readerStatus: number | null): string => messagesFor(readerStatus).member
/** The same in a consent session. (OBBR1042) */
export const noCardReaderConsentMessage = (readerStatus: number | null): string => messagesFor(readerStatus).consent

/** Whether the member can use a card reader at all. (BABR2154) */
export function canUseCardReader(readerStatus: number | null): boolean {
  return readerStatus !== RCAStatus.NotRCAEnabled && readerStatus !== RCAStatus.RCAClosed
}

interface Factor {
  Available: boolean
}
type Reader = (Factor & { Cards: readonly unknown[] | null }) | null
type Digits = (Factor & { Positions: readonly unknown[] | null }) | null

/** A method is none without a card or a position to ask for, whatever it is for. */
const byReader = (isOffered: boolean, reader: Reader) => Boolean(isOffered && reader?.Available && reader.Cards?.length)
const byDigits = (isOffered: boolean, digits: Digits) =>
  Boolean(isOffered && digits?.Available && digits.Positions?.length)

interface EnrolmentOptions {
  RcaMethodAvailable: boolean
  PassnumberSmsOtpMethodAvailable: boolean
  PassnumberSelfieMethodAvailable: boolean
  RcaFactorDetails: Reader
  PassnumberFactorDetails: Digits
  SmsOtpFactorDetails: Factor | null
  SelfieFactorDetails: Factor | null
}

/** How a member can enrol this phone. (BABR2272) */
export function enrolmentMethods(options: EnrolmentOptions): {
  rca: boolean
  passnumber: boolean
  passnumberSelfie: boolean
} {
  const { PassnumberFactorDetails: digits, SmsOtpFactorDetails: code, SelfieFactorDetails: selfie } = options
  return {
    rca: byReader(options.RcaMethodAvailable, options.RcaFactorDetails),
    passnumber: byDigits(options.PassnumberSmsOtpMethodAvailable, digits) && Boolean(code?.Available),
    passnumberSelfie: byDigits(options.PassnumberSelfieMethodAvailable, digits) && Boolean(selfie?.Available),
  }
}

interface LoginOptions {
  RcaMethodAvailable: boolean
  PassnumberMethodAvailable: boolean
  BiometricsMethodAvailable: boolean
  RcaFactorDetails: Reader
  PassnumberFactorDetails: Digits
}

/** How a member can log in. (BABR2287) */
export function loginMethods(options: LoginOptions): { rca: boolean; passnumber: boolean; biometrics: boolean } {
  return {
    rca: byReader(options.RcaMethodAvailable, options.RcaFactorDetails),
    passnumber: byDigits(options.PassnumberMethodAvailable, options.PassnumberFactorDetails),
    biometrics: options.BiometricsMethodAvailable,
  }
}
