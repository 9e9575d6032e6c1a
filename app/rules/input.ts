import { CMS, content, contentText } from '#framework/cms'
import type { Check } from '#framework/validations'

/** What a member may type into a field. A condition names a field of the same view model, `!` in front meaning "not". */
export interface FieldRule<Name extends string = string> {
  mandatory?: boolean | Name | `!${Name}`
  mandatoryIf?: Name | `!${Name}`
  characterCount?: { exactly: number } | { min: number; max: number }
  checkSequence?: boolean
  checkRepeatedDigit?: boolean
  /** The field that this one has to repeat. */
  comparisonField?: Name
  dataType?: keyof typeof dataTypes
  specialFormat?: keyof typeof specialFormats
}

/** What the checks below go by. (BABR2014) */
export const entryPatterns = {
  email:
    /^[\w!#$%&'*+/=?^`{|}~-]{1,50}(?:\.[\w!#$%&'*+/=?^`{|}~-]{1,25}){0,4}@[A-Z\d-]{1,50}(?:\.[A-Z\d-]{1,50}){0,3}\.(?:\d{1,6}|[A-Z]{2,6})$/i,
  nationalInsurance: /^[A-CEGHJ-PR-TW-Z][A-CEGHJ-NPR-TW-Z]\d{6}[A-DFM]$/,
  postcode: /^[A-Z]{1,2}\d{1,2}[A-Z]? *\d[A-Z]{2}$/i,
  bfpoPostcode: /^BF\d{1,2}[A-Z]? *\d[A-Z]{2}$/i,
  bfpoPostcodeOrNumber: /^(?:BF\d{1,2}[A-Z]? *\d[A-Z]{2}|\d+)$/i,
  deviceName: /^[\w .'()\u2013\u2014\u2018\u2019-]+$/,
  telephone: /^0\d{9,13}$/,
  oneTimeCode: /^\d{3}[A-Z]{3}$/i,
  /** Looks only at how a link begins. */
  url: /^(?:https?:\/\/|www\.)[-?!:,.]*(?:[A-Z\d+&@#/%=~_|$]|\([-A-Z\d+&@#/%=~_|$?!:,.]*\))/i,
  accountCustomDescription: /^[\w ./'\u2013\u2014\u2018\u2019-]*$/,
}

/** What each kind of text may hold, and the content text that says so. */
const dataTypes = {
  Alpha: [/^[A-Za-z]*$/, 'BAMSG0040'],
  Numeric: [/^\d*$/, 'BAMSG0041'],
  AlphaNumeric: [/^[A-Za-z\d]*$/, 'BAMSG0042'],
  AlphaNumericPunctuated: [/^[\w .,/'-]*$/, 'BAMSG0045'],
  NumericMinusSign: [/^(?:-?\d+)?$/, 'BAMSG0233'],
  Amount: [/^\d*(?:\.\d{0,2})?$/, 'BAMSG0384'],
  Name: [/^[A-Za-z'.&-]*$/, 'BAMSG0604'],
  PersonName: [/^[A-Za-z \u2019'.&-]*$/, 'BAMSG0604'],
} satisfies Record<string, [RegExp, string]>

const specialFormats = {
  Email: [entryPatterns.email, 'BAMSG0294'],
  NationalInsurance: [entryPatterns.nationalInsurance, 'BAMSG0295'],
  MaafDeviceName: [entryPatterns.deviceName, 'BAMSG0565'],
  AccountCustomDescription: [
    entryPatterns.accountCustomDescription,
    'Only alphanumerics and the following special characters are allowed: spaces, apostrophes, hyphens, underscores, forward slashes and full stops',
  ],
} satisfies Record<string, [RegExp, string]>

/** The checks of a field, for its view model. (BABR2014) */
export function entryChecks<Name extends string>(field: Name, rule: FieldRule<Name>): Check<Name>[] {
  const checks: Check<Name>[] = []
  const { mandatory, mandatoryIf, characterCount: count } = rule
  for (const condition of [mandatory, mandatoryIf]) {
    if (!condition) continue
    const onlyIf = condition === true ? undefined : (condition as Name)
    const message = () => content(CMS.BAMSG0038 ? 'BAMSG0038' : 'CAMSG058')
    checks.push({ type: 'presenceIncNaN', field, onlyIf, message })
  }

  if (count && 'exactly' in count) {
    const length = count.exactly
    const message = () => (contentText('BAMSG0044') || contentText('CAMSG059')).replace('{N}', String(length))
    checks.push({ type: 'stringLength', field, min: length, max: length, message })
  } else if (count) {
    const { min, max } = count
    const message = () => contentText('BAMSG0039').replace('{N}', String(min)).replace('{M}', String(max))
    checks.push({ type: 'stringLength', field, min, max, message })
  }

  if (rule.checkSequence) {
    const message = 'Sorry, but the passnumber can not be in numerical order.'
    checks.push({ type: 'sequenceOfPassnumberDigits', field, message })
  }
  if (rule.checkRepeatedDigit) {
    const message = 'Sorry, but the passnumber can not be the same number repeated.'
    checks.push({ type: 'repeatingPassnumberDigits', field, message })
  }
  if (rule.comparisonField) {
    const message = 'Sorry, the two passnumbers need to match.'
    checks.push({ type: 'inclusionWithField', field, comparisonField: rule.comparisonField, message })
  }

  const formats = [rule.dataType && dataTypes[rule.dataType], rule.specialFormat && specialFormats[rule.specialFormat]]
  for (const format of formats) {
    if (!format) continue
    const [matcher, text] = format
    checks.push({ type: 'format', field, matcher, message: text.startsWith('BAMSG') ? () => content(text) : text })
  }
  return checks
}

/** Two patterns for a text of up to that length which travels with a payment: its characters, and what it can't consist of. */
const paymentText = (length: number, ...refused: string[]) => {
  const allowedCharactersOnly = new RegExp(`^[a-z\\d&/ '-]{0,${length}}$`, 'i')
  const disallowedStrings = new RegExp(`^(?!(?:${[`[ '-]{1,${length}}`, ...refused].join('|')})$)`, 'i')
  return () => ({ allowedCharactersOnly, disallowedStrings })
}

// BABR0574
export const payeeNamePatterns = paymentText(70)
export const businessNamePatterns = paymentText(140)
export const descriptionPatterns = paymentText(20)
export const referencePatterns = paymentText(18, 'CONTRA')
export const goalNamePatterns = paymentText(25)

/** Whether the text is a UK mobile number. (BABR1546) */
export function isMobileNumber(text: string): boolean {
  return /^(?:07|\+447|00447)\d{9}$/.test(text)
}

/** A UK mobile number as it is shown; any other text stays as it is. (BABR2140) */
export function formatMobileNumber(text: string): string {
  return text.replace(/^(?:0|\+44|0044)7(\d{3})(\d{6})$/, '07$1 $2')
}

/** The message about a new passnumber that was repeated differently. (BABR2199) */
export function checkRepeatedPassnumber(passnumber: string, repeated: string): 'M454' | null {
  return passnumber === repeated ? null : 'M454'
}
