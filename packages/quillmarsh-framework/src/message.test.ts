/*
 * Checks how wordings lose their markup and how the phone's dialogs are shown and answered. Mock
 * functions are written onto the imported Dialogs, Mask and Device objects, where the code under
 * test finds them. A test shows a dialog, takes the answer function out of the recorded mock call
 * and calls it as the phone would, then reads the shared list of taps. Mocks, list and platform
 * are reset before each test.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { Wording } from '#screen/fields'
import { html, trustedMarkup } from '#screen/markup'
import { Device, type DeviceInformation, Dialogs, Mask } from './external'
import {
  displayAlertDialog,
  forgetOpenDialogs,
  getAnalyticsErrorValue,
  getMessageView,
  type MessageConfig,
  stripOutHtmlTags,
} from './message'

const alert = vi.fn()
const confirm = vi.fn()
const hideMask = vi.fn()
Object.assign(Dialogs, { alert, confirm })
Object.assign(Mask, { hideMask })

function phoneIs(platform: DeviceInformation['platform']): void {
  Object.assign(Device, { information: () => ({ platform }) })
}

const tapped: string[] = []
const question: MessageConfig = {
  title: 'Log out',
  text: trustedMarkup('Are you<br />sure?'),
  primaryButton: { text: 'OK', callback: () => tapped.push('OK') },
  secondaryButton: { text: 'Cancel', callback: () => tapped.push('Cancel') },
}

beforeEach(() => {
  vi.clearAllMocks()
  tapped.length = 0
  phoneIs('iOS')
})

test.each<[string, Wording | null, string]>([
  ['a line break that closes itself', 'one<br/>two<br   />three', 'one\r\ntwo\r\nthree'],
  ['a line break that does not', 'one<br>two', 'onetwo'],
  ['tabs, line feeds and other tags', 'a\tb\n<b class="x">c</b>', 'abc'],
  ['a tag that never closes', 'see <a href="x', 'see '],
  ['nothing', null, ''],
  ['escapes in the society’s texts', trustedMarkup('Terms &amp; fees<br /> &pound;5'), 'Terms & fees\r\n £5'],
  ['a stranger’s words in them', html`From ${'A<B & Sons'}`, 'From A<B & Sons'],
])('a text loses its markup: %s', (_, wording, plain) => {
  expect(stripOutHtmlTags(wording)).toBe(plain)
  // The one empty result, from null, is reported as "unknown"; every other row reports its plain
  // text.
  expect(getAnalyticsErrorValue(wording)).toBe(plain || 'unknown')
})

test.each<[DeviceInformation['platform'], string[], string[]]>([
  // What the answers 0 (dismissed), 1, 2 and 3 run.
  ['iOS', ['Cancel', 'OK'], ['Cancel', 'Cancel', 'OK']],
  ['Android', ['Cancel', '', 'OK'], ['Cancel', 'Cancel', 'OK']],
])('a question on %s', (platform, labels, taps) => {
  // Has to come before the dialog is shown, because the labels and their places are settled then.
  phoneIs(platform)
  displayAlertDialog(question)
  expect(confirm).toHaveBeenCalledWith('Are you\r\nsure?', expect.any(Function), 'Log out', labels)
  expect(hideMask).toHaveBeenCalledOnce()
  const answer = confirm.mock.calls[0]![1]
  // Runs one position past the last index, since 0 means dismissed and buttons count from 1. On
  // Android position 2 is the empty middle place and runs nothing, so four answers give three
  // taps.
  for (let position = 0; position <= labels.length; position++) answer(position)
  expect(tapped).toEqual(taps)
})

test('a dialog with one button runs its callback, also one set after it was shown', () => {
  const config = {
    ...question,
    secondaryButton: null,
    primaryButton: { text: 'OK', callback: () => tapped.push('old') },
  }
  displayAlertDialog(config)
  // Changes the same button object that the open dialog holds; its callback is read only at the
  // tap.
  config.primaryButton.callback = () => tapped.push('new')
  expect(alert).toHaveBeenCalledWith('Are you\r\nsure?', expect.any(Function), 'Log out', 'OK')
  alert.mock.calls[0]![1]()
  expect(tapped).toEqual(['new'])
})

test('a dialog that the end of a session closes answers nothing', () => {
  displayAlertDialog(question)
  forgetOpenDialogs()
  // Answer 0 would otherwise run Cancel, as the question tests show.
  confirm.mock.calls[0]![1](0)
  expect(tapped).toEqual([])
})

test('the message view must be named before it is needed', () => {
  // Holds only while no test here sets a default view, which would stay set for the whole module.
  expect(getMessageView).toThrow('A defaultMessageView must be set if the message does not specify a view')
})
