import { beforeEach, expect, test, vi } from 'vitest'
import { ADBHelper } from '#analytics/adb-helper'
import { formMask } from '#ccl/globals'
import { display } from '#framework/display'
import type { View } from '#framework/screen'
import { interceptLinks, openUrlInNewWindow } from './links'
import { connectPhone } from './silent-phone-fixture'

let phone: Awaited<ReturnType<typeof connectPhone>>
const trackExternalUrl = vi.spyOn(ADBHelper, 'trackExternalUrl').mockImplementation(() => {})
const trackAction = vi.spyOn(ADBHelper, 'trackAction').mockImplementation(() => {})

beforeEach(async () => {
  vi.clearAllMocks()
  phone = await connectPhone()
})

const opened = () => phone.take('System').map(({ values }) => values[0])

test.each<[url: string | null, page: string | null, opened: string[], reported?: string]>([
  [
    'https://elsewhere.example/a?b=1&token=2#part',
    'tpx:help',
    ['https://elsewhere.example/a?b=1&token=2#part'],
    'https://elsewhere.example/a#part',
  ],
  ['https://www.quillmarsh.example/a', 'tpx:help', ['https://www.quillmarsh.example/a?cmpid=vesk_tpx%3Ahelp']],
  [
    'https://www.quillmarsh.example/a?b=1#part',
    'tpx:help',
    ['https://www.quillmarsh.example/a?b=1&cmpid=vesk_tpx%3Ahelp#part'],
  ],
  ['https://www.quillmarsh.example/a', null, ['https://www.quillmarsh.example/a']],
  ['javascript:alert(1)', 'tpx:help', []],
  ['statement/3', 'tpx:help', []],
  [null, 'tpx:help', []],
])('%s, opened from %s', (url, page, expected, reported) => {
  vi.spyOn(display, 'currentView', 'get').mockReturnValue(page ? ({} as View) : null)
  vi.spyOn(ADBHelper, 'determinePageName').mockReturnValue(page ?? '')
  formMask.show()
  openUrlInNewWindow(url)
  expect(opened()).toEqual(expected)
  expect(formMask.getHidden()).toBe(true)
  if (reported) expect(trackExternalUrl).toHaveBeenCalledWith(reported)
})

test('a link with a question before it opens only when the member agrees', () => {
  const beforeOpening = vi.fn()
  openUrlInNewWindow('https://elsewhere.example/', 'M036', beforeOpening)
  const [question] = phone.take('Dialogs')
  question!.answer(1)
  expect(opened()).toEqual([])
  openUrlInNewWindow('https://elsewhere.example/', 'M036', beforeOpening)
  phone.take('Dialogs')[0]!.answer(2)
  expect(opened()).toEqual(['https://elsewhere.example/'])
  expect(beforeOpening).toHaveBeenCalledOnce()
})

test('a tap anywhere in a link is caught, so that the web view stays with the application', () => {
  interceptLinks()
  document.body.innerHTML = `
    <a href="https://elsewhere.example/terms">Read <b>the <i>terms</i></b></a>
    <a href="tel:0808 (157) 0100"><span>Call</span></a>`
  const tap = (selector: string) =>
    document.querySelector(selector)!.dispatchEvent(new MouseEvent('click', { bubbles: true, cancelable: true }))
  expect(tap('i')).toBe(false)
  expect(opened()).toEqual(['https://elsewhere.example/terms'])

  document.addEventListener('click', (event) => event.preventDefault(), { once: true })
  tap('span')
  expect(trackAction).toHaveBeenCalledWith(
    'dialler',
    expect.objectContaining({ 'tpx.qmx_user_action.qmx_component_text': '08081570100' }),
  )
  expect(opened()).toEqual([])
})
