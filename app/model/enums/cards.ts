/*
 * Names for the numbers of card actions and states. The sets do not share a numbering: Lost is 0
 * as a CardAction but 2 as a CardStatus.
 */
import type { ValueOf } from './value-of'

export const CardAction = {
  Lost: 0,
  Stolen: 1,
  FreezeUnFreeze: 2,
  GetCardControl: 3,
} as const
export type CardAction = ValueOf<typeof CardAction>

export const CardFreezeStatus = {
  Unknown: 0,
  Frozen: 1,
  NotFrozen: 2,
} as const
export type CardFreezeStatus = ValueOf<typeof CardFreezeStatus>

/**
 * Starts at 1 and leaves out 5, 6 and 8.
 */
export const CardStatus = {
  Normal: 1,
  Lost: 2,
  Stolen: 3,
  Restricted: 4,
  FraudOrSuspectedOrUnauthorised: 7,
  Closed: 9,
} as const
export type CardStatus = ValueOf<typeof CardStatus>
