/*
 * Checks where a tapped campaign prompt leads, which response the service is told, and when a
 * product application opens the website. The prompt and application code runs as it is;
 * navigation, links, logout and dialogs are replaced by mocks, and `playService` answers for the
 * service. The tests share these mocks, so recorded calls are cleared before each one.
 */
import '#messages/catalogue'
import { beforeEach, expect, test, vi } from 'vitest'
import { Reports } from '#analytics/reports'
import { DeviceInfo } from '#api/external'
import { Dialogs, Mask } from '#framework/external'
import { Navigation, navigationHistory } from '#framework/navigation'
import type { Action } from '#framework/navigation-history'
import { playService } from '#framework/requests/fixture'
import { CrashLog, Links, MemberSession } from '#phone/external'
import { PromptActions } from './prompt-actions'

const redirectTo = vi.spyOn(Navigation, 'redirectTo').mockReturnValue()
const openUrlInNewWindow = vi.fn<typeof Links.openUrlInNewWindow>()
const logOut = vi.fn()
const alert = vi.fn()

// These objects are patched in place, so the code under test, which imports the same ones, calls
// the mocks.
Object.assign(Links, { openUrlInNewWindow })
Object.assign(MemberSession, { logOut })
vi.spyOn(Reports, 'trackState').mockReturnValue()
Object.assign(CrashLog, { log: () => {} })
Object.assign(DeviceInfo, { deviceOrientationType: () => 1, viewPortType: () => 1 })

/**
 * The slash, the ampersand and the blanks have to be encoded in a route; the blank in the response
 * is dropped before its name is looked up.
 */
const prompt = {
  PromptID: 'p/1',
  InteractionID: 'i1',
  EngagementAction: 'Prompt Selected',
  PromptProductFamily: 'Cash & more',
  ProductFamilyDestination: 'Cash',
  DestinationSubTypeCode: '123',
  ExternalUrl: 'https://example.com',
}

beforeEach(() => {
  vi.clearAllMocks()
  playService()
  Object.assign(Dialogs, { alert })
  Object.assign(Mask, { hideMask: () => {} })
})

// Index 0 is an account like any other; only null falls back to the account list. "constructor" is
// inherited by plain objects, so it leads nowhere only because the lookup asks for own keys.
test.each<[string, number | null, string | null]>([
  ['savings_goal', 3, 'statement/3/goals'],
  ['overdraft', 0, 'manageoverdraft/startoverdraft/0'],
  ['manage_payees', null, 'accountlist'],
  ['savings_product', null, 'savingsproductinfo/Cash/123'],
  ['savings_product_list', null, 'savingsproducts/Cash'],
  ['savings_product_family', null, 'savingsproductslist'],
  ['accounts_summary', 2, 'accountlist'],
  [
    'reception_page',
    4,
    'receptionpage/p%2F1?interactionID=i1&productFamily=Cash%20%26%20more&actionResponse=10&accountIndex=4',
  ],
  ['of_a_later_version', 1, null],
  ['constructor', 1, null],
])('a prompt with the destination %s, on account %s, leads to %s', (DestinationType, account, url) => {
  PromptActions.follow({ ...prompt, DestinationType }, account)
  expect(redirectTo.mock.calls).toEqual(url === null ? [] : [[url]])
})

test('every response is reported, and a report that fails is nothing to the member', async () => {
  const sent = playService({ 'Campaigns/Prompting/CapturePromptResponse': { Success: false } })
  PromptActions.follow({ ...prompt, DestinationType: 'external_url' })
  expect(openUrlInNewWindow).toHaveBeenCalledWith('https://example.com')
  // Declining names no destination, so null is reported for it.
  await PromptActions.decline('p1', 'i1', 'NotInterested')
  expect(sent.map(({ body }) => JSON.parse(body))).toMatchObject([
    { PromptID: 'p/1', PromptDestinationType: 'external_url', ResponseType: 10 },
    { PromptID: 'p1', PromptDestinationType: null, ResponseType: 8 },
  ])
})

const apply = (answer: object) => {
  playService({ 'Products/Product/Apply': answer })
  return PromptActions.applyOnWebsite({ type: '4', subTypeCode: 'X' }, 'M098')
}

test('an application on the web ends the session only once it is opened', async () => {
  const url = 'https://apply.example.com'
  await apply({ Success: true, Data: { ExternalProductApplicationUrl: url, ForceLogout: true } })
  expect(openUrlInNewWindow).toHaveBeenCalledWith(url, 'M098', expect.any(Function))
  expect(logOut).not.toHaveBeenCalled()
  // The mock never runs the callback it was given, so the test does, to show that it is the
  // logout.
  openUrlInNewWindow.mock.lastCall![2]!()
  expect(logOut).toHaveBeenCalledOnce()
})

// A failed call is turned into null, and the other address doesn't fit the URL pattern, so both
// end in the same message.
test.each([
  ['a failure', { Success: false }],
  ['no address', { Success: true, Data: { ExternalProductApplicationUrl: 'javascript:1' } }],
])('an application that can’t be opened (%s) is told', async (_, answer) => {
  await apply(answer)
  expect(openUrlInNewWindow).not.toHaveBeenCalled()
  expect(alert).toHaveBeenCalledOnce()
})

test('who has gone on meanwhile is not taken to the website', async () => {
  // Not awaited, because the history must change while the call is still running.
  apply({ Success: true, Data: { ExternalProductApplicationUrl: 'https://apply.example.com' } })
  navigationHistory.add({ url: 'cardlist' } as Action)
  // Gives the answer time to arrive; checked at once, the mocks would be untouched in any case.
  await new Promise((resolve) => setTimeout(resolve))
  navigationHistory.clear()
  expect(openUrlInNewWindow).not.toHaveBeenCalled()
  expect(alert).not.toHaveBeenCalled()
})
