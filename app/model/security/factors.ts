import type { Plain } from '#screen/record'
import type { CardModel } from './challenge'

/** One way for a member to identify, with what is needed to ask for it. These stay plain JSON inside their record. */
interface FactorDetails {
  Available: boolean
}

export interface PassnumberFactorDetails extends FactorDetails {
  /** Each asked position as the character code of its digit: 49 asks for the first. */
  Positions: number[]
  /** A FactorUnavailableReason. */
  UnavailableReasonCode: number
}

export interface RcaFactorDetails extends FactorDetails {
  Cards: Plain<CardModel>[]
}

export interface SmsOtpFactorDetails extends FactorDetails {
  MobileNumber: string
}

export type SelfieFactorDetails = FactorDetails
