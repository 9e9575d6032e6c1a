import { contentText } from '#framework/cms'
import { fill } from '#messages/entry'

/** Pence are neither lent nor asked for. */
export const wholePounds = [{ type: 'format', matcher: /^\d*$/, message: () => contentText('BAMSG0426') }] as const

const MOST = 99_999_999
const message = () => fill('BAMSG0286', { 0: 0, 1: MOST })

/** What somebody earns or pays. */
export const incomeOrPayment = [
  ...wholePounds,
  { type: 'greaterOrEquals', minValue: 0, message },
  { type: 'lessOrEquals', maxValue: MOST, message },
] as const
