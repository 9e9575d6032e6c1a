/*
 * Checks how a bundle gets from the phone or the service into the content texts, with both sides
 * played in memory. A map stands in for the phone's storage, a search for one word for its
 * signature check, and a played service records what it is asked. Each test sets up a copy or an
 * answer, loads the bundle, then looks at the texts, the requests and what was stored.
 */
import { beforeEach, expect, test } from 'vitest'
import { CMS } from '#framework/cms'
import { LocalStorage, Security } from '#framework/external'
import { playService, type SentRequest } from '#framework/requests/fixture'
import { ContentBundles } from './content-bundles'

const stored = new Map<string, string>()
Object.assign(LocalStorage, {
  storeString([key, text], success) {
    stored.set(key, text)
    success(null)
  },
  // A key without an entry gives an empty string, which is how the case with nothing on the phone
  // starts.
  getStoredString: ([key], success) => success(stored.get(key) ?? ''),
} satisfies Partial<typeof LocalStorage>)
Object.assign(Security, {
  // The word may stand in the signature or in the text, so the same check refuses a forged copy
  // and a forged answer.
  verifySignature: (signed, success, failure) => (/forged/.test(signed.join()) ? failure(null) : success(null)),
} satisfies typeof Security)

const bundle = (Version: string, text: string) => ({ Success: true, Data: { Version, Bundle: { BACT0001: text } } })
const copy = (signature: string, version: string) => `${signature},${JSON.stringify(bundle(version, 'of the phone'))}`

let sent: SentRequest[]
const serve = (answer: object) => {
  sent = playService({ 'Utility/Cms/BundleContent': answer })
}

beforeEach(() => {
  stored.clear()
  // The texts are one shared object, so it is emptied in place, or entries would leak into the
  // next test.
  for (const key of Object.keys(CMS)) delete CMS[key]
  ContentBundles.setCmsVersions({ Texts: '2' })
  serve(bundle('2', 'of the service'))
})

test.each<[string, string, string | null]>([
  ['the announced version', copy('signed', '2'), null],
  ['an older version', copy('signed', '1'), 'of the service'],
  ['a copy that somebody has changed', copy('forged', '2'), 'of the service'],
  ['a copy that can’t be read', 'signed,{', 'of the service'],
  ['nothing', '', 'of the service'],
])('with %s on the phone', async (_, text, fetched) => {
  stored.set('CmsBundleTexts', text)
  expect(await ContentBundles.loadBundle('Texts')).toBe(true)
  expect(CMS.BACT0001).toBe(fetched ?? 'of the phone')
  expect(sent).toHaveLength(fetched ? 1 : 0)
  // The played answer carries no signature, so the stored copy begins with the bare comma.
  if (fetched) expect(stored.get('CmsBundleTexts')).toBe(`,${JSON.stringify(bundle('2', fetched))}`)
})

test.each<[string, object, string]>([
  ['another version', bundle('3', 'too new'), 'Texts'],
  ['a failure', { Success: false }, 'Texts'],
  ['a text that somebody has changed on its way', bundle('2', 'forged'), 'Texts'],
  ['a bundle that was not announced', bundle('2', 'unasked'), 'Others'],
])('%s of the service is not taken', async (_, answer, name) => {
  serve(answer)
  expect(await ContentBundles.loadBundle(name)).toBe(false)
  expect(CMS).toEqual({})
  expect(stored.size).toBe(0)
})

test('groups are spread, lists and the service message stay whole', async () => {
  const ServiceMessage = { Title: 'News', Body: 'Closed' }
  const Bundle = { group: { BACT0002: 'two' }, list: [{ a: 1 }], none: 0, ServiceMessage }
  serve({ Success: true, Data: { Version: '2', Bundle } })
  await ContentBundles.loadBundle('Texts')
  // The zero turns into an empty string when spread; kept whole below, it stays 0.
  expect(CMS).toEqual({ BACT0002: 'two', list: [{ a: 1 }], none: '', ServiceMessage })
  // Without a copy on the phone, the second load has to ask the service again.
  stored.clear()
  await ContentBundles.loadBundle('Texts', true)
  expect(CMS.Texts).toEqual(Bundle)
})
