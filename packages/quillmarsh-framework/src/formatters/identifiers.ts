/*
 * Prepares account numbers, references, phone numbers and the like for display or for a screen
 * reader, which would otherwise read a run of digits as one large number. Values pass through
 * readText, so markup counts as the text that it shows, and blanks are then set between characters
 * or digits. Absent values give an empty text.
 */
import { readText, spaced, type Text } from './reading'

export function removePrecedingZeros(text: Text): string {
  // A text of nothing but zeros ends up empty.
  return readText(text).replace(/^0+/, '')
}

export function whitespaceSeparator(value: Text | number): string {
  return value ? spaced(value) : ''
}

export function whitespaceNumberSeparator(text: Text): string {
  return readText(text).replace(/\d/g, '$& ')
}

/** With signs that keep it in one line. */
export function unbroken(number: Text): string {
  return readText(number).replaceAll('-', '-\u2060').replaceAll(' ', '\u00a0')
}

/** A name with the number that belongs to it, or whichever of them there is. */
export function nameAndNumber(name: Text, number: Text, between = ' '): string {
  const [named, numbered] = [readText(name), unbroken(number)]
  return named && numbered ? `${named}${between}(${numbered})` : named || numbered
}

export function accessibleSortCodeOnly(sortCode: Text): string {
  return sortCode ? ` Sort code ${spaced(sortCode)}` : ''
}

export function accessibleAccountNumberOnly(accountNumber: Text): string {
  return accountNumber ? `Account number ${spaced(accountNumber)}` : ''
}

/** Says an account number, with its sort code where the text holds both ("123456/12345678"), or a masked number's ending. */
export function accessibleAccountNumber(value: Text): string {
  const text = readText(value)
  if (!text) return ''
  const parts = text.split('/')
  // Just one slash splits the text. Otherwise the whole text is the number, and the null sort code
  // adds no words.
  const [sortCode, number] = parts.length === 2 ? (parts as [string, string]) : [null, text]
  if (!number.includes('*')) return `${accessibleSortCodeOnly(sortCode)} ${accessibleAccountNumberOnly(number)}`
  // "****1234" gives " Account ending 1 2 3 4". With stars further in, the whole text is spelled
  // out.
  return number.startsWith('*') ? ` Account ending ${withoutFirstFour(number)}` : spaced(text)
}

export function accessibleCardNumberOnly(cardNumber: Text): string {
  return cardNumber ? ` Card number ending ${withoutFirstFour(readText(cardNumber))}` : ''
}

export function accessibleReferenceNumber(reference: Text): string {
  return reference ? `Reference: ${whitespaceNumberSeparator(reference)}` : ''
}

export function accessibleReferenceNumberField(reference: Text): string {
  return reference ? `${whitespaceNumberSeparator(reference)}. ` : ''
}

export function accessiblePhoneNumber(number: Text | number): string {
  // A digit that begins a word gets no blank, so existing gaps aren't doubled: "020 79" becomes "0
  // 2 0 7 9".
  return readText(number).replace(/\B\d/g, ' $&')
}

export function accessibleNiNo(text: Text): string {
  return [...readText(text)].join(' ')
}

export function accessibleID(text: Text): string {
  return readText(text).replace(/\bID\b/g, 'I D')
}

function withoutFirstFour(number: string): string {
  // Counts on four masking characters in front; a text of four characters or fewer leaves nothing.
  return spaced(number.trim().slice(4))
}
