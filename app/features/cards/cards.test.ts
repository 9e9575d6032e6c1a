/*
 * Plays the card list and the lost or stolen journey against a simulated phone and service, and
 * checks what is readable on the screen and which requests went out. Screens fill asynchronously,
 * so expectations wait instead of looking once. Where the order of answers matters, playService
 * takes over after the list has opened, and the test then answers each request by its place in the
 * order of sending.
 */
import '#resources/styles/base.css'
import { beforeEach, expect, test, vi } from 'vitest'
import { CMS } from '#framework/cms'
import { display } from '#framework/display'
import { Feature } from '#framework/feature'
import { playService } from '#framework/requests/fixture'
import { type Circumstances, enter, playPhone, steps, tap } from '#shell/fixture'
import { CardListController } from './card-list-controller'
import { LostStolenCardsController } from './lost-stolen-cards-controller'

/**
 * Keys for the prepared answers; FREEZE and REPORT also serve to count the requests that were
 * sent.
 */
const CARDS = 'Accounts/CardManagementSca/GetCards'
const FREEZE = 'Accounts/CardManagementSca/UpdateCardFreezeIndicator'
const ADDRESS = 'Accounts/CardManagementSca/GetCardAddress'
const REPORT = 'Accounts/CardManagementSca/UpdateCard'

/**
 * A current account's card in use. The index goes into the title and the masked number, so card(4)
 * has "Card 4" and ****1004. What is in more comes last and overrides the defaults.
 */
const card = (CardIndex: number, more: object = {}) => ({
  CardIndex,
  AccountGroupType: 'CurrentAccount',
  AccountNumber: '07-41-16 / 41207733',
  AccountType: 'dulmere',
  CardStatus: 1,
  CustomDescription: `Card ${CardIndex}`,
  FreezeStatus: 2,
  MaskedPAN: `****${1000 + CardIndex}`,
  ...more,
})

beforeEach(() => {
  // These texts and the features below are shared by the whole module, so they are set again
  // before each test.
  Object.assign(CMS, { BACT0965: 'Freeze it while you look.', BACT0523: 'We send the new one here:' })
  // GooglePayCC is left out, which is why the credit card on Android below gets no wallet button.
  Feature.setFeatures(['ApplePay', 'GooglePay', 'GamblingBlock'].map((Name) => ({ Name, On: true })))
})

// biome-ignore lint/performance/useDomNodeTextContent: only what is on view counts
const reads = () => display.currentView!.element.innerText.replace(/\s+/g, ' ')

/**
 * Enters the card list and returns once a card or a text with "help" can be read. What is in more
 * goes into the list's Data, where it can replace the holder's name or the partial failure.
 */
async function open(cards: object[], given: Circumstances = {}, more: object = {}) {
  const service = {
    [CARDS]: { Success: true, Data: { Cards: cards, CustomerName: 'A Fenwick', PartialFailure: false, ...more } },
    ...given.service,
  }
  // service comes after given, whose own service would otherwise replace the merged one and lose
  // the cards.
  const happened = await playPhone({ state: 'AccountsSeen', ...given, service })
  const journey = enter(CardListController, 'cardlist')
  await vi.waitFor(() => expect(reads()).toMatch(/Card \d|help/))
  return { happened, journey }
}

// Each row gives the circumstances, changes to the card, texts that must be on view and texts that
// must not. The hidden ones are fragments: "Wallet" rules out the button of either platform.
test.each<[string, Circumstances, object, shown: string[], hidden: string[]]>([
  ['a card in use', {}, {}, ['Add to Apple Wallet', 'Freeze card', 'Report lost or stolen', 'Gambling'], ['stopped']],
  ['one on a phone without a screen for gambling', { offers: [] }, {}, ['Report lost or stolen'], ['Gambling']],
  ['one that can be frozen by nobody', {}, { FreezeStatus: 0 }, ['Report lost or stolen'], ['Freeze card']],
  ['a stopped one', {}, { CardStatus: 2 }, ['Card stopped'], ['Freeze card', 'Report lost', 'Gambling', 'Wallet']],
  [
    'one that is in the wallet',
    { answers: { 'CardProvisioner.getProvisionedCards': { cards: { 1000: { inPhoneWallet: true } } } } },
    {},
    ["You've already added this card"],
    ['Add to Apple Wallet'],
  ],
  [
    'a credit card on Android',
    { platform: 'Android' },
    { AccountGroupType: 'CreditCard' },
    ['Freeze card'],
    ['Wallet'],
  ],
])('%s offers what can be done with it', async (_, given, more, shown, hidden) => {
  // A failed read of the iPhone's wallet leaves the card without wallet facts, so its own
  // eligibility decides.
  const answers = { 'CardProvisioner.getProvisionedCards': new Error(), 'GoogleWallet.getProvisionedCards': [] }
  // A row's offers replace the default, so an empty list takes the gambling screen away. Its
  // answers are merged one by one and leave the others standing.
  await open([card(0, more)], { offers: ['showGamblingControls'], ...given, answers: { ...answers, ...given.answers } })
  await vi.waitFor(() => {
    for (const text of shown) expect(reads()).toContain(text)
    for (const text of hidden) expect(reads()).not.toContain(text)
  })
})

// Success with empty Data names no cards, so it says nothing about changed places. In the refused
// row, isFrozen stays false and the switch has to return to it.
test.each<[string, answer: object, isFrozen: boolean]>([
  ['frozen', { Success: true, Data: {} }, true],
  ['not frozen after all', { Success: false, ErrorCode: 'M001' }, false],
])('the switch tells the truth of a card that is %s, and asks once', async (_, answer, isFrozen) => {
  const answers = { 'CardProvisioner.getProvisionedCards': new Error() }
  // Positions and indexes part where some cards are missing.
  const { happened } = await open([card(4), card(7)], { answers, service: { [FREEZE]: answer } })
  // Looked up afresh at each use, so that a switch drawn anew is the one that is read.
  const toggle = () => display.currentView!.element.querySelector<HTMLElement>('[role=switch]')!
  toggle().click()
  await vi.waitFor(() => expect(steps(happened)).toContain(FREEZE))
  await vi.waitFor(() => {
    expect(reads().includes('Card frozen')).toBe(isFrozen)
    expect(toggle().getAttribute('aria-checked')).toBe(String(isFrozen))
  })
  // Setting toggleSelected back after the answer moves the switch too, and that must not count as
  // another tap.
  expect(steps(happened).filter((one) => one === FREEZE)).toHaveLength(1)
})

test.each([true, false])(
  'a card that is frozen while the list comes anew reads frozen (%#)',
  async (listComesFirst) => {
    const answers = { 'CardProvisioner.getProvisionedCards': new Error() }
    const { journey } = await open([card(4)], { answers })
    // Taken over only now, so that open could still load its list from the prepared answers.
    const sent = playService()
    const answer = (place: number, Data: object) => sent[place]!.answer({ Success: true, Data })
    const list = (FreezeStatus: number) => ({ Cards: [card(4, { FreezeStatus })], CustomerName: 'A Fenwick' })
    // Not awaited, because it cannot finish before its list is answered further down.
    journey.showCardList()
    await vi.waitFor(() => expect(sent).toHaveLength(1))
    tap('Freeze card')
    await vi.waitFor(() => expect(sent).toHaveLength(2))
    // The list was asked for before the freeze and still gives the old state. Coming first, it
    // brings new view models, and freeze has to mark those and not the ones it started with.
    if (listComesFirst) {
      answer(0, list(2))
      await new Promise((resolve) => setTimeout(resolve))
      answer(1, {})
    } else {
      // The freeze drops the list on its way, and showCardList asks again as request 2. The late
      // answer to request 0 must not undo what request 2 says.
      answer(1, {})
      await vi.waitFor(() => expect(sent).toHaveLength(3))
      answer(0, list(2))
      answer(2, list(1))
    }
    await vi.waitFor(() => expect(reads()).toContain('Card frozen'))
  },
)

// The card in front, ****1000, starts at index 0. The answer to the freeze puts ****7777 there and
// ****1000 at index 1, so the list is loaded anew and turns to index 1.
test('where a new card has come meanwhile, the next freeze still meets the card in front', async () => {
  await open([card(0), card(1)], { answers: { 'CardProvisioner.getProvisionedCards': new Error() } })
  const sent = playService()
  const list = (FreezeStatus: number) => ({
    Success: true,
    Data: { Cards: [card(0, { MaskedPAN: '****7777' }), card(1, { MaskedPAN: '****1000', FreezeStatus })] },
  })
  tap('Freeze card')
  await vi.waitFor(() => expect(sent).toHaveLength(1))
  sent[0]!.answer(list(1))
  await vi.waitFor(() => expect(sent).toHaveLength(2))
  sent[1]!.answer(list(1))
  await vi.waitFor(() => expect(reads()).toMatch(/Card frozen.*1000/))
  tap('Freeze card')
  await vi.waitFor(() => expect(sent).toHaveLength(3))
  // Index 0 would now unfreeze the newcomer.
  expect(sent[2]!.body).toContain('cardIndex=1&freezeStatus=false')
  sent[2]!.answer(list(2))
  await vi.waitFor(() => expect(reads()).not.toContain('Card frozen'))
})

test('without a connection, members can try again to see their cards, and call about a lost one', async () => {
  Object.assign(CMS, { BACT0316: '0800 496 0316' })
  const service: Record<string, object | number> = { [CARDS]: 502 }
  const answers = { 'CardProvisioner.getProvisionedCards': new Error() }
  await playPhone({ state: 'AccountsSeen', answers, service: service as never })
  enter(CardListController, 'cardlist')
  await vi.waitFor(() => expect(reads()).toMatch(/We can't show your cards right now Try again .*0800/))
  // The phone was given this same object, so the next request meets the new answer.
  service[CARDS] = { Success: true, Data: { Cards: [card(0)] } }
  tap('Try again')
  await vi.waitFor(() => expect(reads()).toContain('Card 0'))
})

test('a stolen card without an address is one to call about', async () => {
  // The address call succeeds, but an empty line and a null leave nothing to send a card to.
  const service = {
    [CARDS]: { Success: true, Data: { Cards: [card(0)], CustomerName: '' } },
    [ADDRESS]: { Success: true, Data: { AddressLines: ['', null] } },
  }
  Object.assign(CMS, { BAMSG0722: 'Your card may not be stopped' })
  await playPhone({ state: 'AccountsSeen', service })
  enter(LostStolenCardsController, 'loststolencards/reportcard/0')
  // The tap is tried again until the choice is on the screen.
  await vi.waitFor(() => tap("It's been stolen"))
  await vi.waitFor(() => expect(reads()).toContain('Your card may not be stopped'))
})

test('no card is reported before the address for that very card has come', async () => {
  const service: Record<string, object | number> = {
    [CARDS]: { Success: true, Data: { Cards: [card(0), card(1)], CustomerName: '' } },
    [ADDRESS]: { Success: false, ErrorCode: 'M009' },
    [REPORT]: { Success: true, Data: { IsCardStatusUpdated: true } },
  }
  const happened = await playPhone({ state: 'AccountsSeen', service: service as never })
  enter(LostStolenCardsController, 'loststolencards/reportcard/1')
  await vi.waitFor(() => tap("I've lost it"))
  await vi.waitFor(() => expect(happened).toContain('Dialogs.alert'))

  service[ADDRESS] = { Success: true, Data: { AddressLines: ['12 Willow Lane', '', 'Harling'] } }
  await vi.waitFor(() => tap("It's been stolen"))
  await vi.waitFor(() => expect(reads()).toContain('12 Willow Lane'))
  tap('Continue')
  await vi.waitFor(() => tap('Submit request'))
  await vi.waitFor(() => expect(reads()).toContain('This card has been permanently stopped'))
  // Both choices count here: a report sent after the failed address would make it two.
  expect(steps(happened).filter((one) => one === REPORT)).toHaveLength(1)
})
