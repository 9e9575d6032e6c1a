/*
 * Runs a table of checks, each with a declaration, values that must pass and values that must
 * fail, against one fixed set of neighbouring fields. Every row goes straight to the check of its
 * type, so conditions, order and messages play no part here. The clock stands still during each
 * test, because some checks compare with the present day. A separate test covers the calls that
 * nested elements receive.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { BusinessRules } from './external'
import { type Check, validations } from './validations'

/**
 * The conditional type takes the union apart, so that each kind of check keeps its own members. A
 * plain `Omit` over the union would leave only those common to all.
 */
type Declaration<T extends Check = Check> = T extends Check ? Omit<T, 'field' | 'type'> : never
type Case = [type: Check['type'], declaration: Declaration, passing: unknown[], failing: unknown[]]

const today = new Date(2026, 2, 29, 15)
const birth = new Date(2026, 11, 25)
/**
 * The first day starts at noon on purpose: '2026-03-01' still has to pass, since only whole days
 * are compared.
 */
const limits = { minDate: new Date(2026, 2, 1, 12), maxDate: new Date(2026, 2, 31) }

const fields: Record<string, unknown> = {
  ten: 10,
  tenText: '10',
  empty: null,
  off: false,
  from: limits.minDate,
  to: limits.maxDate,
  birth,
  place: 'Leeds',
  names: ['Anna', 'Ben'],
  index: 1,
  devices: [null, { name: 'Phone', index: 1 }, { name: 'Tablet', index: 2 }],
}
/**
 * Gives undefined for an unknown name and null for `empty`, and bounds treat the two differently:
 * a null bound lets 0 pass, an undefined one fails 99.
 */
const model = { get: (name: string) => fields[name] }

const element = (...errors: string[]) => ({ validate: vi.fn(() => errors) })

/**
 * Some values are there for one particular trap. 1e21 reads '1e+21', five characters, so a maximum
 * of 9 alone would accept it. The matcher with the g flag meets several values in a row, which
 * must not depend on where the last match ended. '18' has a valid check digit: 8 plus the doubled
 * 1 makes 10. '890123' passes because a run doesn't go on from 9 to 0.
 */
const cases: Case[] = [
  ['presence', {}, ['a', 0, false], [null, '', ' ', Number.NaN]],
  ['presenceIncNaN', {}, ['a', 0, '0', Number.NaN], [null, undefined, '', ' ', false]],
  ['length', { min: 2, max: 3 }, ['ab', 123], ['a', 'abcd', null]],
  ['length', { max: 3 }, [null, '', 'abc'], ['abcd']],
  ['stringLength', { min: 6, max: 6 }, ['', null, 123456, '123456'], [1e21, 12345, '1234567']],
  ['stringLength', { max: 9 }, [1], [1e21]],
  ['format', { matcher: /^\d+$/g }, [12, '12', '34'], ['1a', null, '']],
  ['format', { matcher: /^\d*$/ }, [null, ''], [Number.NaN]],
  ['inclusion', { list: [1, 'a'] }, [1, 'a'], ['1', null]],
  ['exclusion', { list: [1, 'a'] }, ['1', null], [1, 'a']],
  ['exclusionWithArray', { list: ['a'] }, [[], ['b']], [['b', 'a'], null, 'b']],

  ['greaterThan', { minValue: 10 }, [10.01, '12.5abc', 'abc', '', null, Number.NaN], [10, 0, '9']],
  ['greaterThan', { minValueField: 'tenText' }, [11], [10]],
  ['greaterThan', { minValueField: 'empty' }, [0], []],
  ['greaterThan', { minValueField: 'unknown' }, [], [99]],
  ['greaterThan', {}, [null], [99]],
  ['greaterOrEquals', { minValue: 0 }, [0, 1], [-1]],
  ['greaterOrEquals', { minValue: null, minValueField: 'ten' }, [10], [9]],
  ['lessThan', { maxValue: 10 }, [9], [10]],
  ['lessOrEquals', { maxValueField: 'ten' }, [10], [11]],
  ['lessOrEqualsIf', { ifField: 'off', maxValue: 10 }, [11], []],
  ['lessOrEqualsIf', { ifField: 'ten', maxValue: 10 }, [10], [11]],
  ['numericCheck', { equalValue: 5 }, [4, 'abc'], [5, '5']],
  ['numericCheck', { equalValueField: 'tenText' }, [10], []],

  ['exclusionWithField', { comparisonField: 'place' }, ['York', ''], ['LEEDS', null]],
  ['exclusionWithField', { comparisonField: 'names' }, ['Leeds'], ['ben']],
  ['inclusionWithField', { comparisonField: 'place' }, ['leeds'], ['York', null]],
  ['inclusionWithField', { comparisonField: 'empty' }, [], ['', 'a']],
  ['dateComparison', { comparisonField: 'birth' }, ['2026-12-24'], [new Date(2026, 11, 25, 9), null, 'soon']],
  ['sameAsDate', { dateValueField: 'birth' }, ['251225', ''], ['251226']],
  ['sameAsDate', { dateValueField: null }, ['251226'], []],

  ['validateDateOfBirth', {}, [null, '2026-03-28T23:59:00'], [new Date(2026, 2, 29), '2026-03-30', 'soon']],
  ['validateExpiryDate', {}, ['2026-03-01', '2027-01-01'], ['2026-02-28', '2025-12-31', null]],
  ['validateDateRange', limits, ['2026-03-01', '2026-03-31T23:00:00'], ['2026-02-28', '2026-04-01', null]],
  ['validateDateRange', { minDateField: 'from', maxDateField: 'to' }, ['2026-03-31'], ['2026-04-01']],
  ['validateDateRange', { minDateField: 'from', maxDateField: 'empty' }, [], ['2026-03-31']],

  ['validateDuplicate', { key: 'index', array: 'devices' }, ['Phone', 'tablet', null], ['Tablet']],
  ['validateDuplicate', { key: 'index', array: 'empty' }, ['Phone'], []],
  ['nested', {}, [null, [], [element()]], ['text', [element(), element('wrong')]]],

  ['mod10Check', {}, ['', '4539 1488 0343 6467', '18'], ['4539 1488 0343 6468', 'card']],
  ['validateCardPrefix', { prefixes: ['453914', '12'] }, ['', '4539150', '123456'], ['4539148803', '12']],
  ['validateMobileNumber', {}, ['07123456789'], ['+447123456789', '0712345678', '', null]],

  ['sequenceOfPassnumberDigits', {}, [null, '', '135790', '890123'], ['123456', '987654', '5']],
  ['repeatingPassnumberDigits', {}, ['', '111112', '211111'], ['111111', '12345', '1234567', '12345a']],
  ['sequenceOfAlphaCharacters', {}, ['', 'ABC', 'abd'], ['abc', 'cba']],
  ['repeatingAlphaCharacters', {}, ['', 'a', 'AAA', 'aab'], ['aaa']],
]

beforeEach(() => {
  // Only `Date` is faked, so real timers go on running. It is 29 March 2026, 15:00, since months
  // count from 0.
  vi.useFakeTimers({ now: today, toFake: ['Date'] })
  Object.assign(BusinessRules, { isMobileNumber: (text: string) => /^(07|\+447)\d{9}$/.test(text) })
})
afterEach(() => void vi.useRealTimers())

test.each(cases)('%s %j', (type, declaration, passing, failing) => {
  const passes = (value: unknown) => validations[type].check(declaration as never, value, model)
  // Comparing the filtered lists with an empty one makes a failing test name the values that went
  // wrong.
  expect(passing.filter((value) => !passes(value))).toEqual([])
  expect(failing.filter(passes)).toEqual([])
})

test('validates every nested element, also after one that fails', () => {
  // The failing element comes first: if the check stopped there, the calls would be 1 and 0.
  const elements = [element('wrong'), element()]
  validations.nested.check({}, elements, model)
  expect(elements.map(({ validate }) => validate.mock.calls.length)).toEqual([1, 1])
})
