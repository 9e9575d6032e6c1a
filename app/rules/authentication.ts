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

interface EnrolmentOptions {
  RcaMethodAvailable: boolean
  PassnumberSmsOtpMethodAvailable: boolean
  PassnumberSelfieMethodAvailable: boolean
  RcaFactorDetails: Factor | null
  PassnumberFactorDetails: Factor | null
  SmsOtpFactorDetails: Factor | null
  SelfieFactorDetails: Factor | null
}

/** How a member can enrol this phone. (BABR2272) */
export function enrolmentMethods(options: EnrolmentOptions): {
  Rca: boolean
  Passnumber: boolean
  PassnumberSelfie: boolean
} {
  const offers = (method: boolean, ...factors: (Factor | null)[]) =>
    Boolean(method) && factors.every((factor) => Boolean(factor?.Available))
  const { PassnumberFactorDetails: passnumber } = options
  return {
    Rca: offers(options.RcaMethodAvailable, options.RcaFactorDetails),
    Passnumber: offers(options.PassnumberSmsOtpMethodAvailable, passnumber, options.SmsOtpFactorDetails),
    PassnumberSelfie: offers(options.PassnumberSelfieMethodAvailable, passnumber, options.SelfieFactorDetails),
  }
}

interface LoginOptions {
  RcaMethodAvailable: boolean
  PassnumberMethodAvailable: boolean
  BiometricsMethodAvailable: boolean
  RcaFactorDetails: (Factor & { Cards: readonly unknown[] | null }) | null
  PassnumberFactorDetails: (Factor & { Positions: readonly unknown[] | null }) | null
}

/** How a member can log in. A method without a card or a position to ask for is none. (BABR2287) */
export function loginMethods(options: LoginOptions): { Rca: boolean; Passnumber: boolean; Biometrics: boolean } {
  const { RcaFactorDetails: reader, PassnumberFactorDetails: passnumber } = options
  return {
    Rca: Boolean(options.RcaMethodAvailable && reader?.Available && reader.Cards?.length),
    Passnumber: Boolean(options.PassnumberMethodAvailable && passnumber?.Available && passnumber.Positions?.length),
    Biometrics: options.BiometricsMethodAvailable,
  }
}
