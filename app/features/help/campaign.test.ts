/*
 * Checks what a campaign's page shows and where its buttons lead, along with the mortgage offer
 * that has its own route. The helper campaign opens the page with a faked service, waits until it
 * is on view and then empties the list of events, so that a test sees only what its own taps
 * cause. What is shown is read from the visible text of the current view.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { formMask } from '#ccl/globals'
import { display } from '#framework/display'
import { Navigation } from '#framework/navigation'
import { session } from '#framework/session'
import { enter, playPhone, steps, tap } from '#shell/fixture'
import { PromptActions } from '#shell/prompt-actions'
import { CampaignController } from './campaign-controller'

const PAGE = 'Campaigns/Prompting/GetReceptionPage'
const REPORT = 'Campaigns/Prompting/CapturePromptResponse'
const ROUTE = 'receptionpage/isa'

/**
 * The script must leave nothing in the text, which is expected to read 'Save more.' The second
 * button leads to the accounts, the one destination that isn't reported.
 */
const page = {
  MainContent: '<p>Save <b>more</b>.<script>0</script></p>',
  PrimaryButtonActionText: 'Show me',
  DestinationType: 'savings_product_family',
  EngagementAction: 'Application Selected',
  SecondaryButtonActionText: 'Not here',
  SecondaryButtonDestinationType: 'accounts_summary',
}

beforeEach(() => {
  // Without this, the spies on the bridge and on PromptActions would carry on into the next test.
  vi.restoreAllMocks()
})

// biome-ignore lint/performance/useDomNodeTextContent: only what is on view counts
const reads = () => display.currentView!.element.innerText.replace(/\s+/g, ' ').trim()

async function campaign(more: object = {}): Promise<string[]> {
  const happened = await playPhone({
    state: 'AccountsSeen',
    service: { [PAGE]: { Success: true, Data: { ...page, ...more } }, [REPORT]: { Success: true, Data: null } },
  })
  // The test of Back relies on these values: i1 and 2 have to come out again at the end.
  enter(CampaignController, `${ROUTE}?interactionID=i1&productFamily=Savings&accountIndex=2`)
  await vi.waitFor(() => expect(reads()).toContain('Show me'))
  // Emptied in place, because later events are written to this same array.
  happened.length = 0
  return happened
}

// The parts keep the order of the list: the one with Order '9' comes before the one with '1'. The
// FSCS part shows its own words and not the given title, while unknown kinds and parts without a
// kind are left out. 'Like this.' is missing from the expected words because a concertina starts
// closed.
test.each<[string, unknown, string]>([
  [
    'each kind, in the order of the list',
    [
      { Component: 'RepExample', Content: '<p>6.4% APR</p>', Order: '9' },
      { Component: 'concertina', Title: 'How?', Content: 'Like this.', Order: '1' },
      { Component: 'complianceMessage', Content: 'Think <i>twice</i>.' },
      { Component: 'FSCS', Title: 'Something else' },
      { Component: 'hologram', Content: 'Later' },
      { Content: 'Of no kind' },
    ],
    'Save more. 6.4% APR How? Think twice. Protecting your money Learn more about the Financial Services Compensation Scheme. Show me',
  ],
  ['nothing for what is no list', 'concertina', 'Save more. Show me'],
])('a page shows %s', async (_, DynamicSlotList, words) => {
  await campaign({ DynamicSlotList })
  expect(reads()).toContain(words)
  expect(reads()).toContain('Ask me again later Not interested')
})

test.each([
  ['Show me', ['> savingsproductslist', REPORT]],
  ['Not here', ['> accountlist']],
])('"%s" leads on, and is reported unless it only leads back', async (button, expected) => {
  const happened = await campaign()
  tap(button)
  await vi.waitFor(() => expect(steps(happened)).toEqual(expected))
})

test.each([200, 500])('who declines is taken back, whether or not the report arrives: %i', async (status) => {
  const happened = await campaign()
  // Calls the fifth argument of exec as the callback with status 500. It is set after campaign, so
  // the page itself has already loaded and only the report fails.
  if (status === 500)
    vi.spyOn(window.nativeBridge!, 'exec').mockImplementation((...call) => call[4]?.({ status } as never))
  // Filled first, so that the null at the end can only come from declining.
  session.set('prompts', {} as never)
  tap('Ask me again later')
  await vi.waitFor(() => expect(happened).toContain('> accountlist'))
  expect(session.get('prompts')).toBeNull()
})

test('a page that is opened again by Back still knows its prompt, and shows nothing twice', async () => {
  const happened = await campaign({ DynamicSlotList: [{ Component: 'concertina', Title: 'How?' }] })
  // Opens the route without its query, as Back does.
  Navigation.redirectTo(ROUTE, { again: true })
  await vi.waitFor(() => expect(happened).toContain(PAGE))
  // The page is fetched a second time into a view that may already have its parts; adding them
  // again would give two matches.
  await vi.waitFor(() => expect(reads().match(/How\?/g)).toHaveLength(1))
  const answer = vi.spyOn(PromptActions, 'follow')
  tap('Show me')
  expect(answer).toHaveBeenCalledWith(expect.objectContaining({ PromptID: 'isa', InteractionID: 'i1' }), 2)
})

// Neither value is an address that can be opened, and the mask over the screen must still be
// lifted.
test.each(['no address', ''])('a button that leads to "%s" leaves the screen free', async (ExternalUrl) => {
  await campaign({ DestinationType: 'external_url', ExternalUrl })
  tap('Show me')
  await vi.waitFor(() => expect(formMask.getHidden()).toBe(true))
})

test.each([
  ['https://apply.quillmarsh.example', 'System.openInBrowser'],
  ['apply.quillmarsh.example', 'Dialogs.alert'],
])('a mortgage gets its new deal on the website, where there is an address: %s', async (address, expected) => {
  const Data = { ExternalProductApplicationUrl: address }
  const happened = await playPhone({
    state: 'AccountsSeen',
    service: { 'Products/Product/Apply': { Success: true, Data } },
  })
  enter(CampaignController, 'switchmortgagedealfromprompt')
  tap('Switch online')
  await vi.waitFor(() => expect(happened).toContain(expected))
})
