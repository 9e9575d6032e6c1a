import { Memory } from '../memory'

/** The account whose bounds were read last, be it an overdraft's or a credit card's: what changes a limit names none. */
export const limits = new Memory()
