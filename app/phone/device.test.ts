/*
 * Tables of cases for matching versions and phones against rules, with one fixed phone.
 */
import { expect, test } from 'vitest'
import { Device } from '#framework/external'
import { DeviceIdentification, type DeviceRule } from './device'

Object.assign(Device, { information: () => ({ manufacturer: 'Maker', model: 'One' }) })

// Without an operator parts are compared as text, so "12.01" isn't "12.1"; with one they are
// numbers, so 10.1 is above 9.
test.each<[unknown, string, boolean]>([
  ['*', '1', true],
  ['<=12', '12.0', true],
  ['<12.1', '12.0.9', true],
  ['>=13', '13.0.1', true],
  ['>9', '10.1', true],
  ['>12', '12.0', false],
  ['12.*', '12', true],
  ['12.*', '12.1', true],
  ['12.*', '12.1.3', false],
  ['12.1', '12.1.0', true],
  ['12.1.0', '12.1', true],
  ['12.01', '12.1', false],
  [12, '12', false],
])('the pattern %s and the version %s', (pattern, version, fits) => {
  expect(DeviceIdentification.matchVersion(pattern, version)).toBe(fits)
})

// Case doesn't matter, and an empty model fits no phone while a missing one fits all.
test.each<[DeviceRule | null, boolean]>([
  [null, false],
  [{}, true],
  [{ manufacturer: 'other|MAKER', model: 'one' }, true],
  [{ manufacturer: 'other|*' }, true],
  [{ manufacturer: 'maker', model: 'two' }, false],
  [{ model: '' }, false],
])('the rule %o', (rule, fits) => {
  expect(DeviceIdentification.matchDevice(rule)).toBe(fits)
})
