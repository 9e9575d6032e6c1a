/*
 * Checks the phone's storage wrapper against a map that stands in for the protected storage.
 * Values go in through the typed setters, and the tests look both at the raw text in the map and
 * at what the getters make of it. The storage functions are put back before each test, so one that
 * replaces them with failing ones does not affect the next.
 */
import { beforeEach, expect, test } from 'vitest'
import { LocalStorage } from '#framework/external'
import { PhoneStorage as device } from './storage'

const stored = new Map<string, string>()

beforeEach(() => {
  stored.clear()
  Object.assign(LocalStorage, {
    storeString([key, text]: [string, string], success: () => void) {
      stored.set(key, text)
      success()
    },
    // A key that was never stored answers with the empty text, not with undefined; the getters
    // have to turn that into null, '' or an empty record.
    getStoredString: ([key]: [string], success: (text: string) => void) => success(stored.get(key) ?? ''),
    removeStoredString([key]: [string], success: () => void) {
      stored.delete(key)
      success()
    },
    resetLocalStorage(success: () => void) {
      stored.clear()
      success()
    },
  })
})

test('values come back as they were kept, and the phone holds them as it always has', async () => {
  // Month 6 is July and the hour is local noon. The 11:00Z expected below therefore needs a time
  // zone one hour ahead of UTC on that day.
  const seen = new Date(2026, 6, 1, 12)
  await device.setTouchIDActivated(false)
  await device.setPhoneNumberPromptStatus(true)
  await device.setDeviceGuid('{7}')
  await device.setCcSeenDates({ '12345678': seen })
  await device.setDirectDebitCancellationRequests({ '5678': { a1: true } })
  expect(Object.fromEntries(stored)).toEqual({
    'TOUCH ID ACTIVATED': 'false',
    'PhoneNumber Prompt Status': 'true',
    'MOBILE DEVICE GUID': '{7}',
    'CC SEEN DATES': '{"12345678":"2026-07-01T11:00:00.000Z"}',
    'DIRECT DEBIT CANCELLATION REQUESTS': '{"5678":{"a1":true}}',
  })
  expect(await device.getTouchIDActivated()).toBe(false)
  expect(await device.getDeviceGuid()).toBe('{7}')
  expect(await device.getCcSeenDates()).toEqual({ '12345678': seen })
  expect(await device.getDirectDebitCancellationRequests()).toEqual({ '5678': { a1: true } })
})

test('what was never kept, or was erased, is empty', async () => {
  await device.setTouchIDActivated(true)
  await device.resetLocalStorage()
  expect(await device.getTouchIDActivated()).toBeNull()
  expect(await device.getDeviceGuid()).toBe('')
  expect(await device.getUiFeatures()).toEqual({})
  // Null does not remove the entry: the key stays, with the empty text.
  await device.setPushTokenDirty(null)
  expect(stored.get('PUSH TOKEN DIRTY')).toBe('')
})

test('the next member finds nothing of the one before, and the phone keeps what is its own', async () => {
  await device.setDeviceGuid('{7}')
  await device.setCcSeenDates({ '12345678': new Date() })
  await device.setPushToken('token')
  await device.setCookieConsentDate('today')
  stored.set('VESK_Text', 'texts')
  await device.forgetMember()
  // A map lists its keys in the order they were first set, so this compares the order as well as
  // the names.
  expect([...stored.keys()]).toEqual(['PUSH TOKEN', 'COOKIE CONSENT DATE', 'VESK_Text'])
})

// The first text cannot be parsed at all. The other three are valid JSON but not records, so
// catching a parse error alone would not be enough.
test.each(['{"broken', 'null', '[1]', '7'])('a damaged entry (%s) counts as empty', async (text) => {
  stored.set('CC SEEN DATES', text).set('DIRECT DEBIT CANCELLATION REQUESTS', text)
  expect(await device.getCcSeenDates()).toEqual({})
  expect(await device.getDirectDebitCancellationRequests()).toEqual({})
})

test('a failure of the phone reaches the caller', async () => {
  // The failure callback is the third argument, after the values and the success callback.
  const fail = (_: unknown, __: unknown, failure: (reason: string) => void) => failure('locked')
  Object.assign(LocalStorage, { storeString: fail, getStoredString: fail })
  await expect(device.getDeviceGuid()).rejects.toBe('locked')
  await expect(device.setDeviceGuid('7')).rejects.toBe('locked')
})
