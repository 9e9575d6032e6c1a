/*
 * Plays the device list from end to end against a simulated phone and service. Each test gives
 * open the service's answers, acts on the screen by its visible words, and then looks at the
 * screen, the recorded steps or the request bodies. Several tests change the service's answer
 * after opening, to show what happens when the list has moved on in the meantime.
 */
import '#resources/styles/base.css'
import { beforeEach, expect, test, vi } from 'vitest'
import { CMS } from '#framework/cms'
import { display } from '#framework/display'
import type { MessageViewModel } from '#framework/message'
import { Navigation } from '#framework/navigation'
import type { Envelope } from '#framework/requests/envelope'
import type { View } from '#framework/screen'
import { enter, playPhone, steps, tap, type } from '#shell/fixture'
import { DeregisterPreConfirm } from './deregister-pre-confirm'
import { DeviceAuthenticationController } from './device-authentication-controller'

const LIST = 'Customer/DeviceAuthentication/GetBoundDevicesByCustomer'
const RENAME = 'Customer/DeviceAuthentication/UpdateCustomerDeviceDetails'
const REMOVE = 'Customer/DeviceAuthentication/DeregisterCustomerDevice'

/**
 * A test that gives no day gets 5 March, so phones differ in their last log-on only where a test
 * says so.
 */
const device = (DeviceIndex: number, DeviceName: string, day = '2026-03-05') => ({
  DeviceIndex,
  DeviceName,
  LastUsedDate: `${day}T00:00:00`,
})
/** Others are written as "Tablet", or as "Tablet, 2026-03-04" with their last log-on. */
const list = (others: string[], DeviceLimit = 3): Envelope => ({
  Success: true,
  Data: {
    CurrentDevice: device(0, 'My phone'),
    DeviceLimit,
    OtherDevices: others.map((other, index) => device(index + 1, ...(other.split(', ') as [string, string?]))),
  },
})

/**
 * The steps as playPhone records them, in order; the array below holds what open itself picks out
 * of the requests.
 */
let happened: string[]
let sent: string[]

async function open(service: Record<string, Envelope | number>, route = 'manageDevices'): Promise<void> {
  // Object.assign fills and returns the test's own object, so a test can put in another answer
  // later and have it used. Spreading service last keeps a test's own answer for REMOVE from being
  // replaced by the successful one.
  happened = await playPhone({
    state: 'AccountsSeen',
    answers: { 'Dialogs.alert': true, 'Dialogs.confirm': 2 },
    service: Object.assign(service, { [RENAME]: { Success: true }, [REMOVE]: { Success: true }, ...service }),
  })
  sent = []
  // The original exec has to be taken out first; otherwise the wrapper would call itself without
  // end. It is wrapped before the route is entered, so the first request for the list is caught
  // too.
  const { exec } = window.nativeBridge!
  window.nativeBridge!.exec = (name, action, values, ...callbacks) => {
    if (action === 'makeRequest') sent.push(String(values[2]))
    exec(name, action, values, ...callbacks)
  }
  enter(DeviceAuthenticationController, route)
}

// Gives the warning a text that can be looked for in the words on the screen.
CMS.BACT0588 = 'Too many phones'
beforeEach(() => void vi.restoreAllMocks())
/**
 * Empty while no view is shown, which lets reads go on waiting instead of failing.
 */
const words = () => display.currentView?.element.textContent ?? ''
const reads = (text: string) => vi.waitFor(() => expect(words()).toContain(text))

test.each([
  [[], 3, 'You have one registered device'],
  [['Tablet'], 3, 'You have two registered devices'],
  [['Tablet', 'Old phone'], 2, 'You have exceeded the limit of two registered devices.'],
])('with %j and a limit of %i the list says: %s', async (others, limit, title) => {
  await open({ [LIST]: list(others, limit) })
  await reads(title)
  // The phone in hand counts as well: two others and a limit of two make three, so the warning has
  // to be there.
  expect(words().includes('Too many phones')).toBe(others.length + 1 > limit)
  expect(display.currentView!.viewModel.values).toMatchObject({ showContinue: false })
})

// Curly apostrophes and long dashes become plain ones and runs of spaces shrink to one. "my phone"
// may stand beside "My phone", as case counts. The null rows are a duplicate, a blank name and a
// sign that isn't allowed, and nothing is sent for them.
test.each([
  ['  Jo’s   phone – new ', "deviceIndex=1&modifiedName=Jo's+phone+-+new"],
  ['my phone', 'deviceIndex=1&modifiedName=my+phone'],
  ['My phone', null],
  ['   ', null],
  ['Phone 😀', null],
])('a phone renamed "%s" is sent as %s', async (name, body) => {
  await open({ [LIST]: list(['Tablet']) })
  await reads('Tablet')
  tap('Tablet')
  type('Rename', name)
  tap('Save')
  // The table writes its spaces as pluses. decodeURIComponent turns %20 into a space but leaves a
  // plus alone, so the expected text is changed to match.
  if (body) await vi.waitFor(() => expect(decodeURIComponent(sent.join())).toContain(body.replaceAll('+', ' ')))
  else expect(steps(happened)).not.toContain(RENAME)
})

test('a name that nobody has changed is sent with plain signs as well', async () => {
  await open({ [LIST]: list(['Jo’s – phone']) })
  await reads('Jo’s')
  tap('Jo’s')
  tap('Save')
  await vi.waitFor(() => expect(decodeURIComponent(sent.join())).toContain("modifiedName=Jo's - phone"))
})

test('a phone that could not be taken off the list is still on it', async () => {
  await open({ [LIST]: list(['Tablet']), [REMOVE]: { Success: false, ErrorCode: 'M484' } })
  await reads('Tablet')
  tap('De-register, Tablet')
  // The list is fetched again even after a refusal, so what is shown comes from the service and
  // not from a guess.
  await vi.waitFor(() => expect(steps(happened).slice(-3)).toEqual([LIST, REMOVE, LIST]))
  await vi.waitFor(() => expect(happened).toContain('Dialogs.alert'))
})

test('a phone that is gone is told as gone, though the answer was lost', async () => {
  const service = { [LIST]: list(['Tablet', 'Old phone']), [REMOVE]: 500 }
  await open(service)
  await reads('Tablet')
  // Changed before the tap: the removal answers 500, yet the next list no longer has the phone.
  Object.assign(service, { [LIST]: list(['Old phone']) })
  tap('De-register, Tablet')
  await reads('You have two registered devices')
  // Only the question beforehand was shown, and no alert about the failed request.
  expect(happened.filter((one) => one.startsWith('Dialogs'))).toEqual(['Dialogs.confirm'])
})

// In the first case "Old phone" moves from index 2 to 1, and 1 must be sent. In the second the two
// iPhones differ by last log-on, and the later one is meant. In the third the tapped phone is
// gone, and this phone, though of the same name, must not be taken for it.
test.each<[string, string[], string[], string | null]>([
  ['another one above it', ['Tablet', 'Old phone', 'Spare phone'], ['Old phone', 'Spare phone'], 'deviceIndex=1'],
  ['one of its name', ['iPhone, 2026-03-04', 'iPhone', 'Tablet'], ['iPhone', 'Tablet'], 'deviceIndex=1'],
  ['itself, and this phone has its name', ['Tablet', 'My phone'], ['Tablet'], null],
])('only the phone that was tapped goes, though the list has lost %s since', async (_, before, since, body) => {
  const service = { [LIST]: list(before) }
  await open(service)
  await reads('Tablet')
  service[LIST] = list(since)
  // Looked up anew on each call, because the rows change when the list is fetched again. This
  // phone's button comes first, so number 2 belongs to the second of the others.
  const buttons = () => display.currentView!.element.querySelectorAll<HTMLElement>('.btnAdditional')
  buttons()[2]!.click()
  if (body) await vi.waitFor(() => expect(sent.join()).toContain(body))
  else await vi.waitFor(() => expect(buttons()).toHaveLength(since.length + 1))
  expect(steps(happened).includes(REMOVE)).toBe(body !== null)
})

test.each([
  ['manageDevices', false],
  ['manageDevices?flow=login', true],
])('a list that does not come back after a change goes, and can be asked for again: %s', async (route, goesOn) => {
  const service: Record<string, Envelope | number> = { [LIST]: list(['Tablet']) }
  await open(service, route)
  await reads('Tablet')
  service[LIST] = 500
  tap('De-register, Tablet')
  // tap throws while its target isn't there, so waitFor repeats it until the button has come.
  await vi.waitFor(() => tap('Try again'))
  expect(() => tap('De-register, My phone')).toThrow()
  // "Continue" stands outside the group that is hidden with the list, so it outlasts a failed
  // load.
  if (goesOn) tap('Continue')
  expect(happened.includes('next stage')).toBe(goesOn)
  if (goesOn) return
  service[LIST] = list([])
  await vi.waitFor(() => tap('Try again'))
  await reads('You have one registered device')
})

// Taking off the phone in hand also has to end its push notifications, which removing another
// phone doesn't show.
test('a member who takes this phone off leaves nothing on it', async () => {
  await open({ [LIST]: list([]) })
  await reads('My phone')
  tap('De-register, My phone')
  await vi.waitFor(() => expect(happened).toContain('PushNotifications.deregister'))
})

test.each<[string, Envelope | number, string]>([
  ['can not be loaded', 500, 'next stage'],
  ['is there', list(['Tablet']), 'next stage'],
])('on the way in, a list that %s holds nobody up', async (_, answer, expected) => {
  await open({ [LIST]: answer }, 'manageDevices?flow=login')
  // With a 500 nothing is tapped: the journey has to move on by itself. With a list it waits for
  // "Continue".
  if (answer !== 500) {
    await reads('Tablet')
    tap('Continue')
  }
  await vi.waitFor(() => expect(happened.at(-1)).toBe(expected))
})

test.each([
  ['manageDevices', false],
  ['manageDevices?flow=enrolment', true],
])('when the service has no list for %s, the member can go on: %s', async (route, goesOn) => {
  // An answer that says no, unlike the 500 above, leads to a message screen. On the way in that
  // screen has no left button and offers "Continue" instead.
  await open({ [LIST]: { Success: false, ErrorCode: 'M483' } }, route)
  await vi.waitFor(() => expect(display.currentView?.screenName).toContain('Message'))
  const { titlebarData } = (display.currentView as View<MessageViewModel>).viewModel.values
  expect(titlebarData?.leftBtn === null).toBe(goesOn)
  if (!goesOn) return
  tap('Continue')
  await vi.waitFor(() => expect(happened).toContain('next stage'))
})

test('whoever was taken away from the list on the way in finds it without "Continue" later', async () => {
  await open({ [LIST]: list(['Tablet']) }, 'manageDevices?flow=login')
  await reads('Tablet')
  // Entered without a flow this time, so the 'login' of the first visit must not linger in the
  // model.
  Navigation.redirectTo('manageDevices', { refreshController: true })
  await vi.waitFor(() => expect(display.currentView!.viewModel.values).toMatchObject({ showContinue: false }))
})

test('whoever is asked why a phone is to go has to say it', async () => {
  await open({ [LIST]: list([]) })
  await reads('My phone')
  const view = DeregisterPreConfirm.create()
  const told = vi.fn()
  view.viewController.on('deregisterDevice', told)
  view.viewModel.set('isConfirmed', true)
  // Confirming alone isn't enough. The first call is made before a reason is set and must stay
  // silent; the second passes on the reason's words, not its number.
  view.viewController.deregisterDevice()
  expect(told).not.toHaveBeenCalled()
  view.viewModel.set('reason', 2)
  view.viewController.deregisterDevice()
  expect(told.mock.calls).toEqual([['It was lost or stolen']])
})
