/*
 * Checks the two kinds of message a member may meet on the way to the accounts: those in the CMS
 * for certain devices, and the one the service sends to everybody. The first tests match criteria
 * against a played phone, and the others enter the controllers, tap through the notices and read
 * the recorded steps. Having nothing to say must always end in the next stage, unless the member
 * has left meanwhile.
 */
import '#resources/styles/base.css'
import axe from 'axe-core'
import { expect, test, vi } from 'vitest'
import { CMS } from '#framework/cms'
import { display } from '#framework/display'
import { navigationHistory } from '#framework/navigation'
import { enter, playPhone, steps, tap } from '#shell/fixture'
import { BroadcastMessageController } from './broadcast-message-controller'
import { messageAppliesToThisDevice } from './device-criteria'
import { DeviceMessageController } from './device-message-controller'

const GET = 'Communication/GetBroadcastMessage/GetBroadcastMessage'
const SET = 'Communication/SetBroadcastMessage/SetBroadcastMessage'

/**
 * Runs of white space become one blank, so that line breaks in the markup do not disturb a
 * comparison such as "First Hello".
 */
const shown = () => display.currentView!.element.querySelector('.ccl-notice')!.textContent.replace(/\s+/g, ' ')

// The phone is "One" by "Maker", with version 17 of its system and 8.1 of the application.
test.each<[criteria: string, iOS: boolean, Android: boolean]>([
  ['{}', true, true],
  ['{"iosVersion": "17.*"}', true, false],
  ['{"iosVersion": ">17", "androidVersion": ">=9"}', false, true],
  ['{"androidVersion": null}', false, false],
  ['{"appVersion": "<8.2", "device": {"manufacturer": "other|maker"}}', true, true],
  ['{"appVersion": "*", "device": {"model": "Two"}}', false, false],
  ['{"device": null}', false, false],
  ['for everybody', false, false],
  ['null', false, false],
])('a message for %s: on iOS %s, on Android %s', async (criteria, iOS, Android) => {
  // A version named for one system alone keeps the other out, while empty criteria let both in.
  // ">17" fails on version 17 itself, and "other|maker" fits "Maker", so alternatives count and
  // case does not. Text that is no JSON, and a null in place of criteria, fit no phone.
  await playPhone({ platform: 'iOS' })
  expect(messageAppliesToThisDevice(criteria)).toBe(iOS)
  await playPhone({ platform: 'Android' })
  expect(messageAppliesToThisDevice(criteria)).toBe(Android)
})

test('the messages for this phone come one after the other, and then the journey goes on', async () => {
  const happened = await playPhone()
  const controller = enter(DeviceMessageController)
  // The first criteria come wrapped in a paragraph, as an editor may leave them, and have to be
  // found inside the markup. The second message is for Android and must be passed over without an
  // empty notice in between.
  CMS.DeviceSpecificMessages = [
    { Title: 'First', Message: '<p>Hello</p>', DeviceCriteria: '<p class="x">{"iosVersion": "*"}</p>' },
    { Title: 'Not here', Message: '', DeviceCriteria: '{"androidVersion": "*"}' },
    { Title: 'Second', Message: '<p>Bye</p>', DeviceCriteria: '{}' },
  ]
  controller.showMessages()
  expect(shown()).toContain('First Hello')
  tap('Continue')
  expect(shown()).toContain('Second Bye')
  expect(happened).not.toContain('next stage')
  tap('Continue')
  expect(happened).toContain('next stage')
})

// Three ways of having nothing to say: a value that is no list, an empty list, and a message for
// version 1 when the phone has 8.1.
test.each([['no list'], [[]], [[{ Title: 'Not here', Message: '', DeviceCriteria: '{"appVersion": "1"}' }]]])(
  'nothing to say to this phone (%j): the journey passes',
  async (messages) => {
    const happened = await playPhone()
    CMS.DeviceSpecificMessages = messages
    enter(DeviceMessageController).showMessages()
    expect(steps(happened)).toEqual(['next stage'])
  },
)

test('the message for everybody is read, and the service hears whether it may come again', async () => {
  const service = { [GET]: { Success: true, Data: { Message: '<p>We move house.</p>', Version: '7' } } }
  const happened = await playPhone({ service })
  const controller = enter(BroadcastMessageController)
  await controller.showMessage()
  expect(shown()).toContain('We move house.')
  const { violations } = await axe.run(display.currentView!.element)
  // The rule and the first element at fault are compared, so that a failure names the place.
  expect(violations.map(({ id, nodes }) => [id, nodes[0]!.html])).toEqual([])

  // The spy starts after the message has been fetched, so it sees just the requests that follow
  // the member's answer. The version sent back is the 7 that came with the message.
  const requests = vi.spyOn(window.nativeBridge!, 'exec')
  tap("Don't show this message again")
  tap('Go to my accounts')
  expect(steps(happened).slice(-2)).toEqual([SET, 'next stage'])
  expect(JSON.stringify(requests.mock.calls)).toContain('Version=7&HaveReadMessageDoNotShowAgain=true')
})

test.each([
  ['no message', { Success: true, Data: { Message: null } }],
  ['a failure', 500],
])('%s: the member sees nothing of it', async (_, answer) => {
  const happened = await playPhone({ service: { [GET]: answer } })
  await enter(BroadcastMessageController).showMessage()
  expect(steps(happened)).toEqual([GET, 'next stage'])
})

test('a member who has gone elsewhere meanwhile is not fetched back', async () => {
  const happened = await playPhone({ service: { [GET]: { Success: true, Data: { Message: null } } } })
  const current = vi
    .spyOn(navigationHistory, 'current', 'get')
    .mockReturnValue({ url: 'broadcastmessage/show' } as never)
  // Not awaited on purpose: the address has to change while the answer is still under way.
  enter(BroadcastMessageController).showMessage()
  current.mockReturnValue({ url: 'secureMessage/next' } as never)
  // A timer runs after the promises already waiting, so a wrong step to the next stage would have
  // been recorded by then.
  await new Promise((resolve) => setTimeout(resolve))
  // Restored before the expectation, so that a failure does not leave the played address to later
  // tests.
  current.mockRestore()
  expect(steps(happened)).toEqual([GET])
})
