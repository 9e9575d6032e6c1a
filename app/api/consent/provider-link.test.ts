/*
 * Checks that validateToken asks the service only about links whose redirect ends under ROOT, and
 * otherwise rejects, opening the browser just for https pages. Before each test the record of
 * requests and the browser spy start afresh; leadsTo must set the target before the call.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { playService, type SentRequest } from '#framework/requests/fixture'
import { FeatureFlags, Links, RequestHandler, System } from '../external'
import { CustomerAuthorisation } from './customer-authorisation'

/**
 * The closing slash ends the host name, so a longer host that merely begins alike doesn't match
 * the prefix.
 */
const ROOT = 'https://authorise.example/'
const { validateToken } = CustomerAuthorisation.preAuthorisation

let sent: SentRequest[]
const openInBrowser = vi.fn()
beforeEach(() => {
  const answer = { Success: true, Data: { ThirdPartyName: 'Pennywise' } }
  sent = playService({ 'CustomerAuthorisation/PreAuthorisation/ValidateTokenV2': answer })
  openInBrowser.mockReset()
  Object.assign(System, { openInBrowser })
  Object.assign(Links, { authUiWebroot: () => ROOT })
})

const leadsTo = (target: string) =>
  Object.assign(RequestHandler, { followSingleRedirect: () => Promise.resolve(target) })

// The 3 counts authUrl and the two fixed flags; balance transfers add a field only when switched
// on.
test.each([
  [false, 'paramCount=3&authUrl=https%3A%2F%2Fauthorise.example%2Fpay&isVrpSupported=true&isChapsSupported=true'],
  [true, expect.stringContaining('&isCcbtSupported=true')],
])('a link to the authorisation pages is read there (balance transfers: %s)', async (flag, body) => {
  Object.assign(FeatureFlags, { getFlag: () => Promise.resolve(flag) })
  leadsTo(`${ROOT}pay`)
  expect(await validateToken('https://pennywise.example/link')).toMatchObject({ ThirdPartyName: 'Pennywise' })
  expect(sent).toMatchObject([{ body }])
})

// The number says how often the browser opens. The prefix check minds case, so a capital A already
// counts as elsewhere.
test.each([
  ['https://elsewhere.example/', 1],
  ['https://Authorise.example/pay', 1],
  ['http://elsewhere.example/', 0],
  ['itms-services://?action=download-manifest&url=https://elsewhere.example/a', 0],
  ['pennywise://pay', 0],
])('a link that leads to %s is none of ours', async (target, opened) => {
  leadsTo(target)
  await expect(validateToken('https://pennywise.example/link')).rejects.toThrow(`Not redirected to ${ROOT}`)
  expect(openInBrowser).toHaveBeenCalledTimes(opened)
  expect(sent).toEqual([])
})
