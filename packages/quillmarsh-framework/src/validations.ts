import type { Wording } from '#screen/fields'
import { convert } from '#screen/kinds'
import { getDateWithoutTimeStamp, isValidDate } from './calendar'
import { formatDate } from './date-format'
import { BusinessRules } from './external'

/** What a check may read besides the value: the other fields of the same view model. */
export interface Values {
  get(name: string): unknown
}

interface Length {
  min?: number
  max?: number
}

interface ListOf {
  list: readonly unknown[]
}

interface Compared<Name> {
  comparisonField: Name
}

/** A bound that is fixed (`minValue`) or stands in another field (`minValueField`). With neither, the check always fails. */
type Bound<Member extends string, Name> = { [K in Member]?: number | null } & { [K in `${Member}Field`]?: Name }

interface Days {
  minDate?: Date | null
  maxDate?: Date | null
}

interface DateRange<Name> extends Days {
  /** For days that depend on today: asked at each check, since an application may stay open over midnight. */
  range?: () => Days
  minDateField?: Name
  maxDateField?: Name
}

/** Every type of check with what its declaration says besides the field and the message. */
interface Declarations<Name extends string> {
  presence: unknown
  presenceIncNaN: unknown
  length: Length
  stringLength: Length
  format: { matcher: RegExp }
  inclusion: ListOf
  exclusion: ListOf
  exclusionWithArray: ListOf
  greaterThan: Bound<'minValue', Name>
  greaterOrEquals: Bound<'minValue', Name>
  lessThan: Bound<'maxValue', Name>
  lessOrEquals: Bound<'maxValue', Name>
  lessOrEqualsIf: Bound<'maxValue', Name> & { ifField: Name }
  numericCheck: Bound<'equalValue', Name>
  exclusionWithField: Compared<Name>
  inclusionWithField: Compared<Name>
  dateComparison: Compared<Name>
  sameAsDate: { dateValueField: Name | null }
  validateDateOfBirth: unknown
  validateExpiryDate: unknown
  validateDateRange: DateRange<Name>
  validateDuplicate: { key: Name; array: Name }
  nested: unknown
  mod10Check: unknown
  validateCardPrefix: { prefixes: readonly string[] }
  validateMobileNumber: unknown
  sequenceOfPassnumberDigits: unknown
  repeatingPassnumberDigits: unknown
  sequenceOfAlphaCharacters: unknown
  repeatingAlphaCharacters: unknown
}

export type CheckType = keyof Declarations<string>

interface Common<Type, Name extends string, Values> {
  type: Type
  field: Name
  /** What the member reads when the check fails. A function where it depends on the entries, or on content texts. */
  message?: Wording | ((values: Values) => Wording)
  /** Checks run in this order, and one that fails spares its field the later ones. */
  order?: number
  /** Runs the check only while that field is set, or with "!" in front only while it isn't, or while the function says so. */
  onlyIf?: Name | `!${Name}` | ((values: Values) => unknown)
}

/** One check as a view model declares it. `Name` are the fields it may speak of, `Values` what they hold. */
export type Check<Name extends string = string, Values = unknown> = {
  [Type in CheckType]: Common<Type, Name, Values> & Declarations<Name>[Type]
}[CheckType]

interface Validation<Declaration> {
  check(declaration: Declaration, value: unknown, model: Values): boolean
  /** Stands in for a declaration without a message. */
  readonly message?: string
}

const PLEASE_CHECK = 'Please check this entry'

/** Every type of check by its name. An entry that is empty or not a number mostly passes: a check of its own reports that. */
export const validations: { readonly [Type in CheckType]: Validation<Declarations<string>[Type]> } = {
  presence: {
    check: (_, value) => isFilledIn(value) && !Number.isNaN(value),
    message: 'Please complete this field',
  },
  presenceIncNaN: { check: (_, value) => isFilledIn(value) && value !== false },

  length: { check: hasLength, message: PLEASE_CHECK },
  stringLength: {
    check: (declaration, value) =>
      !value || (hasLength(declaration, value) && !(typeof value === 'number' && String(value).includes('e'))),
  },
  format: { check: ({ matcher }, value) => asText(value).search(matcher) >= 0, message: PLEASE_CHECK },
  inclusion: { check: ({ list }, value) => list.includes(value), message: PLEASE_CHECK },
  exclusion: { check: ({ list }, value) => !list.includes(value), message: PLEASE_CHECK },
  exclusionWithArray: {
    check: ({ list }, value) => Array.isArray(value) && !value.some((element) => list.includes(element)),
  },

  greaterThan: bounded('minValue', (value, bound) => value > Number(bound)),
  greaterOrEquals: bounded('minValue', (value, bound) => value >= Number(bound)),
  lessThan: bounded('maxValue', (value, bound) => value < Number(bound)),
  lessOrEquals: bounded('maxValue', (value, bound) => value <= Number(bound)),
  lessOrEqualsIf: {
    check: (declaration, value, model) =>
      !model.get(declaration.ifField) || validations.lessOrEquals.check(declaration, value, model),
  },
  numericCheck: bounded('equalValue', (value, bound) => value !== bound),

  exclusionWithField: { check: (declaration, value, model) => isAmongCompared(declaration, value, model) === false },
  inclusionWithField: { check: (declaration, value, model) => isAmongCompared(declaration, value, model) === true },
  dateComparison: {
    check: ({ comparisonField }, value, model) =>
      digitsOfDate(value) !== null && digitsOfDate(value) !== digitsOfDate(model.get(comparisonField)),
  },
  sameAsDate: {
    check: ({ dateValueField }, value, model) =>
      !value || !dateValueField || digitsOfDate(model.get(dateValueField)) !== String(value),
  },

  validateDateOfBirth: { check: (_, value) => !value || dayOf(value) < dayOf(new Date()) },
  validateExpiryDate: { check: (_, value) => monthOf(value) >= monthOf(new Date()) },
  validateDateRange: {
    check(declaration, value, model) {
      const { minDate, maxDate } = declaration.range?.() ?? declaration
      const fixed = [dayOf(minDate), dayOf(maxDate)]
      const [from, to] = fixed.some(Number.isNaN)
        ? [declaration.minDateField, declaration.maxDateField].map((field) => dayOf(field && model.get(field)))
        : fixed
      return from! <= dayOf(value) && dayOf(value) <= to!
    },
  },

  validateDuplicate: {
    check({ key, array }, value, model) {
      const others = (model.get(array) ?? []) as readonly ({ name: unknown; index: unknown } | null)[]
      return !others.some((other) => other && other.name === value && other.index !== model.get(key))
    },
  },
  nested: {
    check(_, value) {
      if (!value) return true
      // Each element shows its own errors, so none may be left out.
      return Array.isArray(value) && value.map((element) => element.validate()).every((errors) => errors.length === 0)
    },
  },

  mod10Check: { check: (_, value) => !value || hasCheckDigit(String(value).replace(/\D/g, '')) },
  validateCardPrefix: { check: ({ prefixes }, value) => !value || !prefixes.includes(String(value).slice(0, 6)) },
  validateMobileNumber: {
    check: (_, value) => /^\d+$/.test(asText(value)) && BusinessRules.isMobileNumber(asText(value)),
  },

  sequenceOfPassnumberDigits: { check: (_, value) => !isRunOf('0123456789', value) },
  repeatingPassnumberDigits: { check: (_, value) => !value || /^(\d)(?!\1{5})\d{5}$/.test(String(value)) },
  sequenceOfAlphaCharacters: { check: (_, value) => !isRunOf('abcdefghijklmnopqrstuvwxyz', value) },
  repeatingAlphaCharacters: { check: (_, value) => !/^([a-z])\1+$/.test(asText(value)) },
}

/** Whether an entry fulfils a check, or that doesn't apply at present. */
export function passes(check: Check, values: Readonly<Record<string, unknown>>, entry: unknown): boolean {
  if (!applies(check.onlyIf, values)) return true
  return validations[check.type].check(check as never, entry, { get: (name) => values[name] ?? null })
}

function applies(condition: Check['onlyIf'], values: Readonly<Record<string, unknown>>): boolean {
  if (!condition) return true
  if (typeof condition === 'function') return Boolean(condition(values))
  return condition.startsWith('!') ? !values[condition.slice(1)] : Boolean(values[condition])
}

function bounded<Member extends string>(
  member: Member,
  holds: (value: number, bound: unknown) => boolean,
): Validation<Bound<Member, string>> {
  return {
    check(declaration, value, model) {
      const number = Number.parseFloat(asText(value))
      if (Number.isNaN(number)) return true
      const { [member]: fixed, [`${member}Field`]: field } = declaration as Record<string, unknown>
      const bound = fixed ?? (field ? model.get(String(field)) : undefined)
      return bound === null || (bound !== undefined && holds(number, bound))
    },
  }
}

/** Whether the value is what the other field holds, or one of it, in any letter case. Null when there is nothing to compare. */
function isAmongCompared({ comparisonField }: Compared<string>, value: unknown, model: Values): boolean | null {
  const compared = model.get(comparisonField) ?? null
  if (compared === null || value === null || value === undefined) return null
  const lower = (text: unknown) => asText(text).toLowerCase()
  return [compared].flat().map(lower).includes(lower(value))
}

function hasLength({ min = 0, max = Number.POSITIVE_INFINITY }: Length, value: unknown): boolean {
  const { length } = asText(value)
  return min <= length && length <= max
}

function isRunOf(characters: string, value: unknown): boolean {
  if (!value) return false
  return [characters, [...characters].reverse().join('')].some((run) => run.includes(String(value)))
}

/** Card numbers end in a digit that makes the sum of all, every second one doubled, a multiple of ten. */
function hasCheckDigit(digits: string): boolean {
  const sum = [...digits].reverse().reduce((total, digit, place) => {
    const weighed = Number(digit) * (place % 2 === 1 ? 2 : 1)
    return total + (weighed > 9 ? weighed - 9 : weighed)
  }, 0)
  return digits !== '' && sum % 10 === 0
}

/** Blanks alone are no name. */
function isFilledIn(value: unknown): boolean {
  return asText(value).trim() !== ''
}

function asText(value: unknown): string {
  return String(value ?? '')
}

function dateOf(value: unknown): Date | null {
  const date = convert.date(value)
  return isValidDate(date) ? date : null
}

/** A date as a member might make a passnumber of it: 25 December 2026 gives "251226". */
function digitsOfDate(value: unknown): string | null {
  const date = dateOf(value)
  return date && formatDate(date, 'dmy')
}

/** Days and months in numbers that compare; of no date, one that is neither before nor after any other. */
function dayOf(value: unknown): number {
  const date = dateOf(value)
  return date ? getDateWithoutTimeStamp(date) : Number.NaN
}

function monthOf(value: unknown): number {
  const date = dateOf(value)
  return date ? date.getFullYear() * 12 + date.getMonth() : Number.NaN
}
