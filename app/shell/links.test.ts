/*
 * Checks which addresses reach the phone's browser, first by calling openUrlInNewWindow()
 * directly, then by tapping links in a text that interceptLinks() watches over. What was opened is
 * read from the calls the phone fixture has received under `System`; reports to analytics are
 * silenced by spies, which also record them. Each test gets a freshly connected phone, but the
 * click listeners stay on the document for the whole run.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest'
import { Reports } from '#analytics/reports'
import { formMask } from '#ccl/globals'
import { display } from '#framework/display'
import type { View } from '#framework/screen'
import { interceptLinks, openUrlInNewWindow } from './links'
import { connectPhone } from './silent-phone-fixture'

let phone: Awaited<ReturnType<typeof connectPhone>>
const trackExternalUrl = vi.spyOn(Reports, 'trackExternalUrl').mockImplementation(() => {})
const trackAction = vi.spyOn(Reports, 'trackAction').mockImplementation(() => {})

beforeEach(async () => {
  // Forgets earlier calls but keeps the empty implementations, so the two spies above stay silent.
  vi.clearAllMocks()
  phone = await connectPhone()
})

const opened = () => phone.take('System').map(({ values }) => values[0])

test.each<[url: string | null, page: string | null, opened: string[], reported?: string]>([
  [
    'https://elsewhere.example/a?b=1&token=2#part',
    'tpx:help',
    ['https://elsewhere.example/a?b=1&token=2#part'],
    'https://elsewhere.example/a',
  ],
  ['https://www.quillmarsh.example/a', 'tpx:help', ['https://www.quillmarsh.example/a?cmpid=vesk_tpx%3Ahelp']],
  [
    'https://www.quillmarsh.example/a?b=1#part',
    'tpx:help',
    ['https://www.quillmarsh.example/a?b=1&cmpid=vesk_tpx%3Ahelp#part'],
  ],
  [
    'https://elsewhere.example/?www.quillmarsh.example',
    'tpx:help',
    ['https://elsewhere.example/?www.quillmarsh.example'],
  ],
  ['https://www.quillmarsh.example/a', null, ['https://www.quillmarsh.example/a']],
  ['javascript:alert(1)', 'tpx:help', []],
  ['statement/3', 'tpx:help', []],
  [null, 'tpx:help', []],
])('%s, opened from %s', (url, page, expected, reported) => {
  vi.spyOn(display, 'currentView', 'get').mockReturnValue(page ? ({} as View) : null)
  vi.spyOn(Reports, 'determinePageName').mockReturnValue(page ?? '')
  // The mask is up beforehand, so finding it hidden shows that the call took it away, also where
  // the address was ignored.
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
  // Answer 1 declines and answer 2 agrees, so `beforeOpening` runs for the second question alone.
  question!.answer(1)
  expect(opened()).toEqual([])
  openUrlInNewWindow('https://elsewhere.example/', 'M036', beforeOpening)
  phone.take('Dialogs')[0]!.answer(2)
  expect(opened()).toEqual(['https://elsewhere.example/'])
  expect(beforeOpening).toHaveBeenCalledOnce()
})

describe('a tap anywhere in a link of a text', () => {
  interceptLinks()
  /** What the web view itself would follow is let through to here. */
  const followed = vi.fn((event: Event) => event.preventDefault())
  // The application listens on the document in the capture phase and has decided before the event
  // bubbles up to here. A prevented event is one it has dealt with.
  document.body.addEventListener('click', (event) => event.defaultPrevented || followed(event))

  const tap = (href: string) => {
    document.body.innerHTML = `<a href="${href}">Read <b>the <i>terms</i></b></a>`
    // Starts at the innermost element, so the link has to be found by climbing up from it. The
    // event must be cancelable, or preventDefault() would leave no trace on it.
    document.querySelector('i')!.dispatchEvent(new MouseEvent('click', { bubbles: true, cancelable: true }))
    return opened()
  }

  test.each([
    ['https://elsewhere.example/terms', ['https://elsewhere.example/terms']],
    [' HTTPS://elsewhere.example/', ['https://elsewhere.example/']],
    ['//elsewhere.example/x', [`${location.protocol}//elsewhere.example/x`]],
    ['www.elsewhere.example/x', ['www.elsewhere.example/x']],
    ['java&#10;script:alert(1)', []],
    ['data:text/html,x', []],
    ['statement/3', []],
    ['&nbsp;#cardlist', []],
    ['', []],
  ])('to "%s" leaves the application where it is', (href, expected) => {
    expect(tap(href)).toEqual(expected)
    expect(followed).not.toHaveBeenCalled()
  })

  test('is for the web view when it leads to a screen or a call', () => {
    expect([tap('#cardlist'), tap(' tel:0808 (157) 0100')]).toEqual([[], []])
    expect(followed).toHaveBeenCalledTimes(2)
    // The number is reported without its blanks and brackets: `0808 (157) 0100` becomes
    // 08081570100.
    expect(trackAction).toHaveBeenCalledExactlyOnceWith(
      'dialler',
      expect.objectContaining({ 'tpx.qmx_user_action.qmx_component_text': '08081570100' }),
    )
  })
})
