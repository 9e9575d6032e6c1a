/*
 * Plays the personal details and the change of address as a member would, with stubbed answers
 * from the service, and checks both what is on view and what was sent. open brings up the details
 * and change edits one row in its place, while chooseAddress walks through the address screens up
 * to the last button. Several checks count calls in the log from playPhone, since a text alone
 * wouldn't show a call that was left out or sent twice.
 */
import '#resources/styles/base.css'
import { beforeEach, expect, test, vi } from 'vitest'
import { Customer } from '#api/customer/customer'
import { CMS } from '#framework/cms'
import { display } from '#framework/display'
import { Feature } from '#framework/feature'
import { API } from '#framework/requests/challenge'
import type { Envelope } from '#framework/requests/envelope'
import { enter, playPhone, steps, tap, type } from '#shell/fixture'
import { ManageAddressController } from './manage-address-controller'
import { PersonalDetailsController } from './personal-details-controller'

const SETTINGS = 'Customer/MySettingsSca'
const EMAIL = `${SETTINGS}/UpdateEmailAddress`
const PHONE = `${SETTINGS}/UpdatePhoneNumber`
const MOVE = 'Customer/ManageAddress/UpdateToLookedUpAddress'

const done: Envelope = { Success: true, Data: {} }
/**
 * The service refuses inside a successful envelope, so only the code in Data tells this from done.
 */
const refused = (ErrorMessageCode: string): Envelope => ({ Success: true, Data: { ErrorMessageCode } })

const known = {
  CanViewAddress: true,
  ContactNumbers: [{ ContactPhoneType: 3, DialingCode: '', Number: '07700900123' }],
  EmailAddress: 'a@b.uk',
  EmailLookupSuccessful: true,
  Greeting: 'Ann',
  GreetingLookupSuccessful: true,
}

beforeEach(() => {
  Feature.setFeatures([{ Name: 'MarketingPreference', On: true }])
  Object.assign(CMS, { BAMSG0792: 'A mobile number, please', BAMSG0144: 'Really?', BACT0944: 'Yes, my new address' })
})

// biome-ignore lint/performance/useDomNodeTextContent: only what is on view counts
const reads = () => display.currentView!.element.innerText.replace(/\s+/g, ' ')

async function open(service: Record<string, Envelope | number>, answers: Record<string, unknown> = {}) {
  const lookup = { [`${SETTINGS}/RetrieveMySettings`]: { Success: true, Data: known } }
  const happened = await playPhone({ state: 'AccountsSeen', answers, service: { ...lookup, ...service } })
  enter(PersonalDetailsController, 'personaldetails')
  await vi.waitFor(() => expect(reads()).toContain('a@b.uk'))
  return happened
}

function change(from: string, to: string): void {
  tap(from)
  const field = [...document.querySelectorAll('input')].find((one) => one.checkVisibility())!
  // Setting the value from a script fires no event, so the input event has to be sent by hand for
  // the row to notice the entry.
  field.value = to
  field.dispatchEvent(new InputEvent('input'))
  tap('Save')
}

test('a number that was changed and changed back is sent both times, one that is the same is not', async () => {
  const happened = await open({ [PHONE]: done })
  const sent = () => steps(happened).filter((one) => one.startsWith(PHONE)).length
  // The counts add up over the rows: the same number sends nothing, the change makes 1 and the way
  // back makes 2, as each saved number becomes the one to compare with.
  for (const [from, number, times] of [
    ['07700900123', '07700900123', 0],
    ['07700900123', '07700900456', 1],
    ['07700900456', '07700900123', 2],
  ] as const) {
    change(from, number)
    await vi.waitFor(() => expect(sent()).toBe(times))
    await vi.waitFor(() => expect(reads()).toContain(number))
    // A tap right after "Saved!" has come up was meant for what stood there before.
    await new Promise((resolve) => setTimeout(resolve, 400))
  }
})

test('after an answer that got lost, going back to the old number is sent as well', async () => {
  const service: Record<string, Envelope | number> = { [PHONE]: 500 }
  const happened = await open(service, { 'Dialogs.confirm': 1 })
  const sent = () => steps(happened).filter((one) => one.startsWith(PHONE)).length
  change('07700900123', '07700900456')
  await vi.waitFor(() => expect(happened).toContain('Dialogs.confirm'))
  service[PHONE] = done
  await new Promise((resolve) => setTimeout(resolve, 400))
  // This is the number that was loaded, yet it has to be sent: the lost call may have changed it
  // at the service.
  change('07700900456', '07700900123')
  await vi.waitFor(() => expect(sent()).toBe(2))
})

test('a refused address stays to be corrected, and saving it again is no success', async () => {
  const happened = await open({ [EMAIL]: refused('M347') })
  // The second round has to reach the service again, so the count must rise to 2 rather than end
  // in a mere "Saved!".
  for (const times of [1, 2]) {
    change('a@b.uk', 'c@d.uk')
    await vi.waitFor(() => expect(steps(happened).filter((one) => one.startsWith(EMAIL))).toHaveLength(times))
    await vi.waitFor(() => expect(reads()).not.toContain('Email address'))
    enter(PersonalDetailsController, 'personaldetails')
    await vi.waitFor(() => expect(reads()).toContain('a@b.uk'))
  }
})

test.each<[kind: 'setGreeting' | 'setEmailAddress' | 'setPhoneNumber', from: string, to: string]>([
  ['setGreeting', 'Ann', 'Annie'],
  ['setEmailAddress', 'a@b.uk', 'c@d.uk'],
  ['setPhoneNumber', '07700900123', '07700900456'],
])('whoever turns down the challenge of %s finds what was there before', async (kind, from, to) => {
  const happened = await open({})
  // Rejecting the call itself stands for a cancelled challenge, which is why open is given no
  // answer for the update.
  const call = vi.spyOn(Customer.mySettings, kind).mockRejectedValue(API.ChallengeCancelled)
  change(from, to)
  await vi.waitFor(() => expect(call).toHaveBeenCalled())
  await vi.waitFor(() => expect(reads()).not.toContain(to))
  expect(reads()).toContain(from)
  // Cancelling is the member's own choice, so no alert may tell them of it.
  expect(happened).not.toContain('Dialogs.alert')
})

test('what could not be loaded offers another try, and what could stays', async () => {
  // Only the greeting's lookup fails, so its row offers the retry while the email address and the
  // numbers are filled in.
  const settings = { ...known, Greeting: '', GreetingLookupSuccessful: false }
  const service: Record<string, Envelope> = {}
  const happened = await open(
    Object.assign(service, { [`${SETTINGS}/RetrieveMySettings`]: { Success: true, Data: settings } }),
  )
  expect(reads()).toContain('Unable to load, tap to retry')
  tap('Unable to load')
  // Two lookups in all: one from opening the screen and one from the tap.
  await vi.waitFor(() => expect(steps(happened).filter((one) => one.endsWith('RetrieveMySettings'))).toHaveLength(2))
  expect(reads()).toContain('07700900123')
})

test('where nothing could be loaded, nothing looks as if the society had no address', async () => {
  const happened = await playPhone({ state: 'AccountsSeen', answers: { 'Dialogs.confirm': 1 } })
  enter(PersonalDetailsController, 'personaldetails')
  await vi.waitFor(() => expect(happened).toContain('Dialogs.confirm'))
  expect(reads()).toContain('Unable to load, tap to retry')
  // This placeholder would claim that no address is held, when it just isn't known.
  expect(reads()).not.toContain('Add an email address')
})

const LOOK_UP = 'Customer/ManageAddress/LookUpAddress'
/**
 * found(2, 4) gives '2 Quay Street' and '4 Quay Street' in that order, which matters where an
 * address is sent by its index.
 */
const found = (...houses: number[]): Envelope => ({
  Success: true,
  Data: { AddressLinesModels: houses.map((house) => ({ AddressLines: [`${house} Quay Street`, 'Harling'] })) },
})

/** As far as the last button. */
async function chooseAddress(service: Record<string, Envelope | number>, AddressLines: string[] | null) {
  service[`${SETTINGS}/ViewAddress`] = { Success: true, Data: { AddressLines, CanChangeAddress: true } }
  const happened = await playPhone({ state: 'AccountsSeen', answers: { 'Dialogs.confirm': 1 }, service })
  enter(ManageAddressController, 'manageAddress/currentAddress?start=true')
  await vi.waitFor(() => tap(AddressLines?.[0] ?? 'Add your address'))
  await vi.waitFor(() => type('Your new postcode', 'HL15WL'))
  tap('Find address')
  // A first search that fails is followed by a second one. The stub is swapped in the same object
  // that playPhone was given, so the next search sees it.
  if (service[LOOK_UP] === 500) {
    await vi.waitFor(() => expect(happened).toContain('Dialogs.confirm'))
    service[LOOK_UP] = found(2, 4)
    tap('Find address')
  }
  await vi.waitFor(() => tap('4 Quay Street'))
  await vi.waitFor(() => tap('Continue'))
  await vi.waitFor(() => tap('Yes, my new address'))
  return happened
}

// 2 is a full success and 1 a partial one; 0 and null read the same to the member.
test.each<[outcome: number | null, says: string]>([
  [2, 'Your address has been updated'],
  [1, "we couldn't update your address across all accounts"],
  [0, "Sorry, we couldn't update your address"],
  [null, "Sorry, we couldn't update your address"],
])('a move with outcome %s is sent once, and told as it is', async (Outcome, says) => {
  const service = { [LOOK_UP]: found(2, 4), [MOVE]: { Success: true, Data: { Outcome } } }
  const happened = await chooseAddress(service, ['1 High St'])
  await vi.waitFor(() => tap('Confirm address'))
  await vi.waitFor(() => expect(reads()).toContain(says))
  tap('Contact us')
  await vi.waitFor(() => expect(reads()).toContain('If you have any questions'))
  // Counted after leaving for the contact page, so a move sent again on the way would show.
  expect(steps(happened).filter((one) => one === MOVE)).toHaveLength(1)
})

test('where an earlier search may still arrive, the chosen address is found again before it is sent', async () => {
  const service = { [LOOK_UP]: 500 as number | Envelope, [MOVE]: { Success: true, Data: { Outcome: 2 } } }
  const happened = await chooseAddress(service, null)
  // The new list moves '4 Quay Street' from index 1 to index 0, and index 1 is now '6 Quay
  // Street'. Sending the old index would move the member to the wrong house.
  service[LOOK_UP] = found(4, 6)
  const exec = vi.spyOn(window.nativeBridge!, 'exec')
  tap('Confirm address')
  await vi.waitFor(() => expect(reads()).toContain('Your address has been updated'))
  // The search has to come before the move, since its reply decides the index.
  expect(steps(happened).slice(-3)).toEqual([LOOK_UP, MOVE, '> manageAddress/addressChangeSummary'])
  expect(JSON.stringify(exec.mock.calls)).toContain('index=0')
})
