/*
 * Turns the service's codes for account groups, payment types and frequencies into the words and
 * colour names that screens show. Codes are looked up in lower case in fixed tables. An unknown
 * group or payment type falls back to its own text, an unknown frequency or date prefix to an
 * empty one, and null gives empty text throughout.
 */
import { html, type Markup } from '#screen/markup'
import { readText, type Text } from './reading'

/** Account groups as the service names them, in lower case: their heading, and the word that colours them. */
const groups: Record<string, { label: string; accent: string }> = {
  currentaccount: { label: 'Current Accounts', accent: 'current' },
  creditcard: { label: 'Credit Card', accent: 'credit' },
  cardsavings: { label: 'Card Savings Accounts', accent: 'savings' },
  noncardsavings: { label: 'Other Savings Accounts', accent: 'savings' },
  keepwell: { label: 'Keepwell', accent: 'savings' },
  taxfreesavings: { label: 'Tax Free Savings Accounts', accent: 'savings' },
  mortgage: { label: 'Mortgages', accent: 'credit' },
  personalloan: { label: 'Personal Loans', accent: 'credit' },
}

const paymentTypes: Record<string, string> = { regular: 'Standing Order', directdebit: 'Direct Debit' }

/** What one payment pays for, by the service's number of its frequency. */
const frequencies: Record<number, string> = {
  0: 'Month',
  1: 'Quarter',
  2: 'Half a year',
  3: 'Year',
  4: 'Week',
  5: 'Fortnight',
  6: '28 Days (4 weeks)',
}

/** Sets the digits apart from the stars that mask the others. */
export function accountNumber(text: Text): Markup {
  // Each part may be empty and the s flag lets the rest run over line breaks, so the pattern
  // matches any text and the result is never null. "****1234" splits into four stars, 1234 and
  // nothing; "AB12" lands wholly in the rest.
  const [, stars, digits, rest] = /^(\*{0,10})(\d{0,10})(.*)$/s.exec(readText(text))!
  return stars || digits || rest ? html`${stars}<span>${digits}</span>${rest}` : html``
}

export function accountNumberWithoutOblique(text: Text): string {
  // Only the first slash is replaced: 123456/12345678/1 becomes 123456 12345678/1.
  return readText(text).replace('/', ' ')
}

export function accountGroupType(group: string | null): string {
  return groups[lower(group)]?.label ?? group ?? ''
}

export function accountAccentColor(group: string | null, accountType: string | null = null): string {
  const accent = groups[lower(group)]?.accent ?? lower(group)
  // The test is on the colour, not the group: CurrentAccount with FlexPlus gives "current
  // flexplus", while other colours ignore the type.
  return accent === 'current' && accountType ? `current ${lower(accountType)}` : accent
}

export function payeeType(type: string | null): string {
  return paymentTypes[lower(type)] ?? type ?? ''
}

export function paymentFrequency(frequency: number | null): string {
  // Null becomes -1, which no entry has; 0 is a real frequency and must not be taken for a missing
  // one.
  return frequencies[frequency ?? -1] ?? ''
}

export function ofEachMonth(day: string | number | null): string {
  return day === null ? '' : `${day} of each month`
}

export function paymentDatePrefix(type: string | null, overdue = false): string {
  // Being overdue changes the wording of regular payments only.
  return { regular: overdue ? 'Was due:' : 'Next:', single: 'Due:', directdebit: 'Last:' }[lower(type)] ?? ''
}

function lower(text: string | null): string {
  return (text ?? '').toLowerCase()
}
