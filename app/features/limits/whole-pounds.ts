import { pounds } from '#ccl/component/form/inputs'
import { content } from '#framework/cms'
import { fill } from '#messages/entry'

const MOST = 99_999_999
const message = () => fill('BAMSG0286', { 0: '£0', 1: `£${MOST}` })

// Pence are neither lent nor asked for.
const input = pounds({ inputMode: 'numeric' })
const isWhole = { type: 'format', matcher: /^\d*$/, message: () => content('BAMSG0426') } as const

/** A question for a limit. Whether it can be had is judged when it is in order. */
export const aLimit = { input, checks: [isWhole] } as const

/** A question for what somebody earns or pays. */
export const incomeOrPayment = {
  input,
  checks: [
    isWhole,
    { type: 'greaterOrEquals', minValue: 0, message },
    { type: 'lessOrEquals', maxValue: MOST, message },
  ],
} as const
