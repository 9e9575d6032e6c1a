/*
 * Checks the sentences about a provider's access as finished markup, with short content texts in
 * place of the real ones. The expected strings show both the choice of text and what gets escaped.
 */
import { beforeAll, expect, test } from 'vitest'
import { CMS } from '#framework/cms'
import { accessDuration, endedAuthorisations } from './open-banking'

beforeAll(() => {
  Object.assign(CMS, { BACT1167: 'permissions', BACT1168: 'permission', BACT1169: 'revoked', BACT1170: 'expired' })
  Object.assign(CMS, {
    CACT0198: '{0} until {1}',
    CACT0199: '{0}: an hour',
    CACT0200: '{0}: {1} hours',
    CACT0201: '{0}',
  })
})

test.each([
  [2, 0, '2 revoked permissions'],
  [1, 1, '1 revoked &amp; 1 expired permission'],
  [0, 1, '1 expired permission'],
  [0, 0, ' permission'],
])('%i revoked and %i expired', (revoked, expired, text) => {
  // The active authorisation must count in neither number.
  const details = [...Array(revoked).fill('Revoked'), ...Array(expired).fill('Expired'), 'Active']
  const record = { AuthorisationsDetails: details.map((AuthorisationStatus) => ({ AuthorisationStatus })) }
  expect(String(endedAuthorisations(record))).toBe(text)
})

// The provider's name holds a tag and a placeholder: the tag must come out escaped, and {1} must
// stay as it is and not be filled.
test.each([
  [1, 0, 'A&lt;b&gt; {1} until 05/03/2026'],
  [0, 5, 'A&lt;b&gt; {1}: 5 hours'],
  [0, 1, 'A&lt;b&gt; {1}: an hour'],
  [-1, 0, null],
])("a provider's access that lasts %i days and %i hours", (days, hours, text) => {
  const sentence = accessDuration(days, hours, new Date(2026, 2, 5), 'A<b> {1}')
  expect(sentence && String(sentence)).toBe(text)
  // Without an end date the days and hours don't matter, even -1.
  expect(String(accessDuration(days, hours, null, 'A'))).toBe('A')
})
