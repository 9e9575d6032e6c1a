/*
 * Tests the copy of a content bundle that Utility keeps on the phone, from writing to reading
 * back. A map takes the place of the phone's storage, and a mock that of its signature check. Both
 * are set up afresh before each test, so no copy and no recorded call passes from one test to the
 * next.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { LocalStorage, Security } from '#framework/external'
import { playService } from '#framework/requests/fixture'
import { Utility } from './utility'

const stored = new Map<string, string>()
const verifySignature = vi.fn<typeof Security.verifySignature>()
beforeEach(() => {
  playService()
  stored.clear()
  // Only the literal 'signed' passes as a signature, whatever the text beside it. The reset also
  // forgets earlier calls, which the check that nobody verifies relies on.
  verifySignature
    .mockReset()
    .mockImplementation(([, signature], success, failure) => (signature === 'signed' ? success(null) : failure(null)))
  Object.assign(Security, { verifySignature })
  Object.assign(LocalStorage, {
    storeString([key, text], success) {
      stored.set(key, text)
      success(null)
    },
    // An unknown key ends in success too, not in the failure callback.
    getStoredString: ([key], success) => success(stored.get(key) ?? ''),
  } satisfies Partial<typeof LocalStorage>)
})

/**
 * Kept as text, since the test compares characters and not parsed values. The comma in "Yes,
 * really" matters: signature and answer are joined by a comma, so a reader that split at each one
 * would cut the answer short.
 */
const answer = '{"Success":true,"Data":{"Version":"12","Bundle":{"BACT0001":"Yes, really"}}}'

test('a bundle is kept byte for byte and read like a fresh answer', async () => {
  await Utility.setCachedBundleContent('CA_Text', 'signed', answer)
  expect(stored.get('CmsBundleCA_Text')).toBe(`signed,${answer}`)
  const copy = await Utility.getCachedBundleContent('CA_Text')
  expect(copy).toMatchObject({ data: { Version: '12' }, responseText: answer, signature: 'signed' })
})

// The broken copy bears a signature that would pass, so it is the unfinished JSON that makes it
// null, before any verification.
test.each([
  ['none', ''],
  ['a broken one', 'signed,{"Success":'],
])('%s is no copy, and nobody verifies it', async (_, text) => {
  stored.set('CmsBundleCA_Text', text)
  expect(await Utility.getCachedBundleContent('CA_Text')).toBeNull()
  expect(verifySignature).not.toHaveBeenCalled()
})

// Writing accepts any signature; the check comes with reading. A failed one rejects, where a
// missing or broken copy gives null.
test('a copy that somebody has changed is refused', async () => {
  await Utility.setCachedBundleContent('CA_Text', 'forged', answer)
  await expect(Utility.getCachedBundleContent('CA_Text')).rejects.toThrow('Cache signature verification failed.')
})
