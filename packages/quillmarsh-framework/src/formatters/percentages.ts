/*
 * Writes percentages for display and speech, reading a leading number with parseFloat and giving
 * an empty text where there is none.
 */
import type { Numeric } from './reading'

/** A percentage without the zeros at its end: "19.9%", "3%". */
export function rawPercentage(value: Numeric, decimals = 2): string {
  const number = read(value)
  return Number.isNaN(number) ? '' : `${shortest(number, decimals)}%`
}

export function percentage(value: Numeric): string {
  const number = read(value)
  return Number.isNaN(number) ? '' : `${number.toFixed(2)}%`
}

export const productPercentage = percentage

/** One rate, or the lowest and the highest: "1.50% to 3.00%". */
export function interestRate(minimum: Numeric, maximum: Numeric): string {
  // Equal values collapse in the set, so 1.5 twice gives "1.50%", and a missing rate drops out
  // before the joining.
  return [...new Set([minimum, maximum])].map(percentage).filter(Boolean).join(' to ')
}

export function accessiblePercentage(value: Numeric): string {
  const number = read(value)
  if (Number.isNaN(number)) return ''
  const [whole, decimals] = shortest(number, 2).split('.')
  // 19.95 gives "19 point 9 5 percent".
  return decimals ? `${whole} point ${[...decimals].join(' ')} percent` : `${whole} percent`
}

function read(value: Numeric): number {
  return Number.parseFloat(String(value))
}

function shortest(value: number, decimals: number): string {
  // Turning the rounded text back into a number drops its closing zeros: "3.00" becomes "3".
  return String(Number(value.toFixed(decimals)))
}
