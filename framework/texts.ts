/**
 * Clean-up of digits by pattern: "+44 808" becomes "44808".
 */
export function extractPhoneNumberDigits(text: string): string {
  return text.replace(/\D/g, '')
}

/**
 * A text of zeros alone becomes empty.
 */
export function removePrecedingZeros(text: string): string {
  return text.replace(/^0+/, '')
}
