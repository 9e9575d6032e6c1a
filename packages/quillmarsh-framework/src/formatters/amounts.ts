/*
 * Writes amounts of money as text, for the eye ("£1,234.50") and for a screen reader ("£12.50 in
 * debit"). A value is first read into a number, NaN when it is absent or unreadable; then
 * rawAmount fixes its decimals, grouped sets the commas, and the exported functions add the pound
 * sign, the minus or the words. Where an amount comes out as an empty text, the sentences about
 * balances and limits pass that on rather than say half a sentence.
 */
import { type Numeric, readAmount } from './reading'

const ZERO = 'zero pounds and zero pence'
const NOT_AVAILABLE = 'Not Available'

/** An amount in pounds: "£1,234.50", "- £1,234.50". `whole` leaves out the pence of a whole amount. */
export function amount(
  value: Numeric,
  whole = false,
  invertForLoan = false,
  accountGroupType: string | null = null,
  noGrouping = false,
): string {
  // The sign is turned before anything is written, so the minus below follows the inverted value.
  // NaN stays NaN when negated, and one check afterwards is enough.
  const signed = signedFor(readAmount(value), invertForLoan, accountGroupType)
  if (Number.isNaN(signed)) return ''
  const digits = rawAmount(Math.abs(signed), whole)
  // The rounded digits decide on the sign too: -0.004 becomes "0.00" and gets no minus.
  return `${signed < 0 && Number(digits) !== 0 ? '- ' : ''}£${noGrouping ? digits : grouped(digits)}`
}

/** The number alone, without pound sign and commas. What isn't a number stays as it is. */
export function rawAmount(value: Numeric, whole = false): string {
  const number = readAmount(value)
  if (Number.isNaN(number)) return String(value ?? '')
  return fixed(number, whole && Number.isInteger(number) ? 0 : 2)
}

export function getPositiveAmount(value: Numeric, whole = false): string {
  const number = readAmount(value)
  // NaN fails this comparison as well, so an unreadable value gives an empty text without a check
  // of its own.
  return number >= 0 ? `£${grouped(rawAmount(number, whole))}` : ''
}

export function getNegativeAmount(value: Numeric, whole = false): string {
  const number = readAmount(value)
  // The minus is dropped, and callers say the direction in words: -5 gives "£5.00". Zero is
  // accepted here and in getPositiveAmount.
  return number <= 0 ? `£${grouped(rawAmount(-number, whole))}` : ''
}

/** What is owed on a loan. The service gives it as a positive amount, the member sees a debt. */
export function loanAmount(value: Numeric, whole = false): string {
  const number = readAmount(value)
  if (Number.isNaN(number)) return ''
  const digits = rawAmount(Math.abs(number), whole)
  // 250 gives " - £250.00", while -250 gives "£250.00". Zero keeps the minus.
  return `${number >= 0 || Number(digits) === 0 ? ' - ' : ''}£${grouped(digits)}`
}

export function amountIfAvailable(
  value: Numeric,
  whole = false,
  invertForLoan = false,
  accountGroupType: string | null = null,
): string {
  return isAvailable(value) ? amount(value, whole, invertForLoan, accountGroupType) : NOT_AVAILABLE
}

export function amountIfAvailableElseNA(value: Numeric, whole = false): string {
  return isAvailable(value) ? amount(value, whole) : 'N/A'
}

export function amountRange(from: Numeric, to: Numeric): string {
  // An upper end that is absent, empty or the number 0 leaves the range open: 10 gives "£10.00 +
  // ".
  return to ? `${amount(from)} - ${amount(to)}` : `${amount(from)} + `
}

/** The number as it is keyed into a card reader: two decimals and its own sign. */
export function signAmount(value: Numeric): string {
  // Unlike readAmount, parseFloat finds no number in an empty text, which therefore stays empty
  // and doesn't become "0.00".
  const number = Number.parseFloat(String(value))
  return Number.isNaN(number) ? '' : fixed(number, 2)
}

export function accessibleAmount(
  value: Numeric,
  invertForLoan = false,
  accountGroupType: string | null = null,
): string {
  if (value === 0) return ZERO
  const signed = signedFor(readAmount(value), invertForLoan, accountGroupType)
  return signed < 0 ? `${getNegativeAmount(signed)} in debit` : getPositiveAmount(signed)
}

export function accessibleBalance(
  value: Numeric,
  invertForLoan = false,
  accountGroupType: string | null = null,
): string {
  const spoken = accessibleAmount(value, invertForLoan, accountGroupType)
  return spoken && `Current balance of ${spoken}`
}

export function accessibleBalanceIfAvailable(
  value: Numeric,
  invertForLoan = false,
  accountGroupType: string | null = null,
): string {
  return isAvailable(value) ? accessibleBalance(value, invertForLoan, accountGroupType) : NOT_AVAILABLE
}

export function accessibleAvailableBalance(value: Numeric): string {
  const spoken = amountOrZero(value)
  return spoken && `Available balance of ${spoken}.`
}

export function accessibleOverdraftLimit(value: Numeric): string {
  return limit('Overdraft', value)
}

export function accessibleCreditLimit(value: Numeric): string {
  return limit('Credit', value)
}

export function accessibleTransactionAmount(value: Numeric): string {
  const number = readAmount(value)
  // Without this check NaN would take the second branch below and be said as " paid out" with no
  // amount.
  if (Number.isNaN(number)) return ''
  return number > 0 ? `${getPositiveAmount(number, true)} paid in` : `${getNegativeAmount(number, true)} paid out`
}

export function accessibleRunningBalance(value: Numeric): string {
  const number = readAmount(value)
  if (number === 0) return ZERO
  return number < 0 ? `${getNegativeAmount(number, true)} overdrawn` : getPositiveAmount(number, true)
}

export function accessiblePaymentPrefix(value: Numeric): string {
  return readAmount(value) > 0 ? ' from ' : ' to '
}

export function accessiblePaymentAmount(value: Numeric): string {
  return value === null || value === undefined ? 'Please enter an amount' : accessibleAmount(value)
}

export function accessibleSignAmount(value: Numeric): string {
  // "12.50" becomes "1 2 point 5 0".
  return [...signAmount(value)].join(' ').replace('.', 'point')
}

export function accessibleAmountRange(from: Numeric, to: Numeric): string {
  return `from ${from ?? ''}${to ? ` to ${to}` : ' + '}`
}

function limit(kind: string, value: Numeric): string {
  const spoken = amountOrZero(value)
  return spoken && `${kind} limit of ${spoken}${spoken === ZERO ? '.' : ''}`
}

function amountOrZero(value: Numeric): string {
  return readAmount(value) === 0 ? ZERO : amount(value)
}

function signedFor(value: number, invertForLoan: boolean, accountGroupType: string | null): number {
  return invertForLoan && accountGroupType === 'PersonalLoan' ? -value : value
}

function isAvailable(value: Numeric): boolean {
  // readAmount takes an empty text for 0, so it has to be ruled out by itself.
  return value !== '' && !Number.isNaN(readAmount(value))
}

/** What rounds to zero has no sign. */
function fixed(value: number, decimals: number): string {
  // toFixed keeps the minus of a negative number that rounds to zero: -0.001 gives "-0.00".
  const digits = value.toFixed(decimals)
  return Number(digits) === 0 ? digits.replace('-', '') : digits
}

/**
 * Expects digits without a sign: "-123" would become "-,123". The callers above pass on absolute
 * values or ones they have made positive.
 */
function grouped(digits: string): string {
  const point = digits.indexOf('.')
  // In "1234567.50" the point is at 7, so commas go in at 4 and then at 1: "1,234,567.50". Working
  // leftwards keeps the positions still to come valid.
  let end = (point < 0 ? digits.length : point) - 3
  let written = digits
  for (; end > 0; end -= 3) written = `${written.slice(0, end)},${written.slice(end)}`
  return written
}
