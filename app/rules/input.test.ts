/*
 * Checks what the rules for typed input accept and refuse, with sample texts on both sides of each
 * limit. The field rules are tested through a small view model, so the conditions, the order of
 * the checks and the choice of message run together as they do on a screen. The patterns and the
 * helpers for mobile numbers and passnumbers are called directly. The tests share the content
 * texts in CMS, which are emptied before each one.
 */
import { beforeEach, expect, test } from 'vitest'
import { CMS } from '#framework/cms'
import { model } from '#framework/view-model'
import { flag, text } from '#screen/fields'
import {
  businessNamePatterns,
  checkRepeatedPassnumber,
  descriptionPatterns,
  entryChecks,
  entryPatterns,
  type FieldRule,
  formatMobileNumber,
  goalNamePatterns,
  isMobileNumber,
  payeeNamePatterns,
  referencePatterns,
} from './input'

beforeEach(() => {
  // CMS is one shared object, so its keys are removed one by one. A BAMSG0038 left by an earlier
  // test would hide the fallback to CAMSG058.
  for (const key of Object.keys(CMS)) delete CMS[key]
})

/**
 * The rule is fixed when a view model class is made, so each call declares a new one. The second
 * field, asked, is there for conditions to refer to, and both values are set before the checks
 * run.
 */
const errorsOf = (value: string, rule: FieldRule<'entry' | 'asked'>, asked = false): string[] => {
  class Entry extends model({ entry: text(), asked: flag(false) }).checks(entryChecks('entry', rule)) {}
  const entry = new Entry()
  entry.setData({ entry: value, asked })
  return entry.getValidationErrors().map(({ message }) => String(message))
}

test('a field says what is wrong in the content texts of the moment, in the order of its rule', () => {
  const rule: FieldRule<'entry' | 'asked'> = {
    mandatory: true,
    characterCount: { min: 2, max: 20 },
    specialFormat: 'MaafDeviceName',
  }
  Object.assign(CMS, { BAMSG0038: 'Needed', BAMSG0039: '{N} to {M}', BAMSG0565: 'Not that' })
  // The empty text fails twice, because the device name pattern needs at least one character. The
  // length check stays silent about it, so a missing value isn't also called too short.
  expect(errorsOf('', rule)).toEqual(['Needed', 'Not that'])
  expect(errorsOf('!', rule)).toEqual(['2 to 20', 'Not that'])
  expect(errorsOf("Ann's phone (old)", rule)).toEqual([])
})

test('a consent session has its own texts for what is missing and for an exact length', () => {
  Object.assign(CMS, { CAMSG058: 'Needed here', CAMSG059: '{N} digits' })
  // An exact length becomes a check with min and max both 8. With BAMSG0044 empty, its message
  // comes from CAMSG059, where {N} turns into 8.
  const rule: FieldRule<'entry' | 'asked'> = { mandatory: true, characterCount: { exactly: 8 } }
  expect([errorsOf('', rule), errorsOf('7', rule)]).toEqual([['Needed here'], ['8 digits']])
})

test('a field can be mandatory on a condition', () => {
  CMS.BAMSG0038 = 'Needed'
  for (const name of ['mandatory', 'mandatoryIf']) {
    // Both properties go through the same loop in entryChecks, so they must behave alike: no error
    // while asked is false, one when it is true. The next line expects the reverse for "!asked".
    expect([errorsOf('', { [name]: 'asked' }), errorsOf('', { [name]: 'asked' }, true)]).toEqual([[], ['Needed']])
    expect([errorsOf('', { [name]: '!asked' }), errorsOf('', { [name]: '!asked' }, true)]).toEqual([['Needed'], []])
  }
})

// Most of these patterns accept an empty text, since only mandatory may complain about a missing
// value. Amount has optional digits on both sides of the point, so "12.", ".5" and even "." pass,
// while a third decimal does not.
test.each<[NonNullable<FieldRule['dataType']>, string[], string[]]>([
  ['Alpha', ['', 'Ann'], ['Ann1', 'Ann B']],
  ['Numeric', ['', '012'], ['1.5', '-1']],
  ['AlphaNumeric', ['Ann1'], ['Ann 1']],
  ['AlphaNumericPunctuated', ["Flat 1/2, St. John's-on_Sea"], ['a&b']],
  ['NumericMinusSign', ['', '-12', '12'], ['-', '1-2']],
  ['Amount', ['', '10', '10.5', '10.55', '.5', '12.', '.'], ['10.555', '1,000', '-1']],
  ['Name', ["O'Neil-Smith"], ['Ann B']],
  ['PersonName', ['Ann O’Neil & Co.'], ['Ann 2']],
])('%s', (dataType, accepted, refused) => {
  CMS.BAMSG0038 = 'any'
  // Filtering for the values that break the expectation makes a failure print exactly those texts.
  expect(accepted.filter((value) => errorsOf(value, { dataType }).length)).toEqual([])
  expect(refused.filter((value) => !errorsOf(value, { dataType }).length)).toEqual([])
})

// Several samples sit right at a limit: 51 letters before the @ where 50 are allowed, an ending of
// seven letters where six are, and telephone numbers of 9 and 15 digits around the accepted 10 to
// 14. The line break after an address is refused because $ without the m flag matches only at the
// very end.
test.each<[keyof typeof entryPatterns, string[], string[]]>([
  [
    'email',
    ['a.b+c@mail.test', 'a@b.c.d.e.test', "o'neil@x.123"],
    ['a@b', 'a..b@c.test', '@c.test', 'a@c.toolong', `${'a'.repeat(51)}@c.test`, 'a@b.test\n'],
  ],
  ['nationalInsurance', ['AB123456C', 'NM123456M'], ['ab123456c', 'DB123456C', 'AO123456C', 'AB123456E', 'AB 123456C']],
  ['postcode', ['SN38 1NW', 'sn381nw', 'W1A 1AA'], ['SN38', '1SN 1NW']],
  ['bfpoPostcode', ['BF1 4AA', 'bf14aa'], ['SN1 4AA', '805']],
  ['bfpoPostcodeOrNumber', ['BF1 4AA', '805'], ['BFPO 805']],
  ['telephone', ['0123456789', '01234567890123'], ['123456789012', '012345678', '012345678901234']],
  ['oneTimeCode', ['123abc', '123ABC'], ['abc123', '123abcd']],
  [
    'url',
    ['https://a', 'HTTP://x.example/?q=1', 'www.a', 'www.(a)'],
    ['javascript:alert(1)', 'ftp://a', 'www.', 'www.!', ' https://a'],
  ],
  ['accountCustomDescription', ['', "Ann's 2nd account – joint"], ['a&b']],
])('the pattern %s', (name, accepted, refused) => {
  expect(accepted.filter((value) => !entryPatterns[name].test(value))).toEqual([])
  expect(refused.filter((value) => entryPatterns[name].test(value))).toEqual([])
})

test('texts that travel with a payment', () => {
  // A text has to match both patterns. The second is a negative lookahead, so it matches when the
  // text is not one of the refused ones.
  const passes = ({ allowedCharactersOnly, disallowedStrings }: ReturnType<typeof payeeNamePatterns>, value: string) =>
    allowedCharactersOnly.test(value) && disallowedStrings.test(value)
  const reference = (value: string) => passes(referencePatterns(), value)
  expect(['', 'CONTRA1', "Rent & bill's 1/2", 'a'.repeat(18)].filter((value) => !reference(value))).toEqual([])
  // "contra" is refused in any letter case, but only as the whole text, so CONTRA1 passed above.
  // "---" has allowed characters and fails for having nothing else.
  expect(['contra', '---', " '-", 'a'.repeat(19), 'Rent.'].filter(reference)).toEqual([])
  expect(passes(payeeNamePatterns(), 'contra')).toBe(true)
  for (const [rule, longest] of [
    [payeeNamePatterns, 70],
    [businessNamePatterns, 140],
    [descriptionPatterns, 20],
    [goalNamePatterns, 25],
  ] as const) {
    expect([longest, longest + 1].map((length) => passes(rule(), 'a'.repeat(length)))).toEqual([true, false])
  }
})

test('UK mobile numbers', () => {
  const numbers = ['07700900123', '+447700900123', '00447700900123', '0770090012', '07700 900123', '447700900123', '']
  expect(numbers.map(isMobileNumber)).toEqual([true, true, true, false, false, false, false])
  // The first three spellings end up the same: +447700900123 splits into 700 and 900123 behind the
  // 7. The other four don't match and come back untouched.
  expect(numbers.map(formatMobileNumber)).toEqual([...Array(3).fill('07700 900123'), ...numbers.slice(3)])
})

test('a passnumber repeated differently', () => {
  expect([checkRepeatedPassnumber('123123', '123123'), checkRepeatedPassnumber('123123', '123124')]).toEqual([
    null,
    'M454',
  ])
})
