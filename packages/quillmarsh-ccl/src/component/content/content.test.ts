/*
 * Checks components that explain, unfold or report an error, as they behave on a real page. They
 * are added to one shared container, `room`, which is mounted before each test and emptied after
 * it, so that tests don't meet each other's components. Calls to analytics go to the mock
 * `tracked`, whose record is cleared likewise. The tests act through DOM clicks and setters and
 * read the text, attributes and visibility right afterwards, without waiting.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { standIns } from '#dev/look/stand-ins'
import { screen } from '#framework/screen'
import { model } from '#framework/view-model'
import { Component } from '#screen/component'
import { Container } from '#screen/container'
import { text } from '#screen/fields'
import { trustedMarkup } from '#screen/markup'
import { Reports } from '../../external'
import { type ConcertinaItemWithButton, ConcertinaWithButton } from '../list/concertina'
import { ErrorsInContext } from '../misc/errors-in-context'
import { ConcertinaItem } from './concertina-item'
import { InfoLabel } from './info-label'
import { ServiceMessage } from './service-message'

const room = Container.create()
const tracked = vi.fn()

beforeEach(() => {
  standIns()
  Object.assign(Reports, { trackAction: tracked })
  room.mount(document.body)
})

afterEach(() => {
  room.removeAll()
  tracked.mockClear()
})

test('an explanation says what stands between its marks, to the letter', () => {
  const text = 'Rate {info}<b>A "rate"</b> of\n&lt;b&gt;5&lt;/b&gt; & more{/info} today, {info}{/info}'
  const label = room.add(InfoLabel.create({ html: trustedMarkup(text) }))
  // The first pair of marks has become a button without text, and the spaces around it are gone.
  // The empty pair explains nothing and stays as it was written.
  expect(label.part('text').textContent).toBe('Ratetoday, {info}{/info}')
  label.part('text').querySelector('button')!.click()
  const said = document.querySelector('dialog:modal .overlay-content')!
  // Reading `innerHTML` writes the markup out anew: the bare "&" comes back escaped, while the
  // quotes and the line break are unchanged.
  expect(said.innerHTML).toBe('<b>A "rate"</b> of\n&lt;b&gt;5&lt;/b&gt; &amp; more')
  label.destroy()
  expect(document.querySelector('dialog')).toBeNull()
  // What a stranger wrote stays text on the whole way.
  const strange = room.add(InfoLabel.create({ html: '{info}<img src=x>{/info}<img src=x>' }))
  strange.part('text').querySelector('button')!.click()
  expect(strange.element.querySelector('img')).toBeNull()
  expect(document.querySelector('dialog:modal .overlay-content')!.textContent).toBe('<img src=x>')
})

test('an item opens on a tap, tells analytics of that alone, and keeps its content for the next time', () => {
  const made = vi.fn(() => [Component.create({ html: 'Inside' })])
  const titleText = trustedMarkup(`<b>How</b> ${'long '.repeat(20)}`)
  const item = room.add(ConcertinaItem.create({ titleText, content: made }))
  // Found while the item can still open; `alwaysExpanded` later takes the role away, and this
  // selector would no longer match.
  const button = item.element.querySelector<HTMLElement>('[role=button]')!
  const showsContent = () => item.element.querySelector('.ccl-concertina-content')!.checkVisibility()
  for (const open of [true, false, true]) {
    button.click()
    expect([button.getAttribute('aria-expanded'), showsContent()]).toEqual([`${open}`, open])
  }
  expect(made).toHaveBeenCalledOnce()
  // Three taps open the item twice, hence two reports. Each text is stripped of its tags and cut
  // at 50 characters: "How " is 4, nine times "long " is 45, and one "l" makes 50.
  expect(tracked.mock.calls.map(([name, data]) => [name, data['tpx.qmx_user_action.qmx_component_text']])).toEqual(
    Array(2).fill(['concertina', `How ${'long '.repeat(20)}`.slice(0, 50)]),
  )
  item.setAlwaysExpanded(true)
  button.click()
  // The tap changed nothing: `expanded` is still true from the third tap of the loop, and only the
  // header's sign of something that opens is gone.
  expect([item.getExpanded(), button.hasAttribute('aria-expanded')]).toEqual([true, false])
  item.setContent(null)
  expect(showsContent()).toBe(false)
})

test('an item in words says what a tap does, also while there is nothing to show', () => {
  const list = room.add(
    ConcertinaWithButton.create({
      concertinaItems: [
        {
          titleText: 'Balances',
          titleScreenReaderText: 'Your balances',
          btnExpandText: 'Show details',
          btnCollapseText: 'Hide details',
          expandBtnScreenReaderText: 'Select to see what you share',
          isContentAvailable: false,
          content: () => [Component.create({ html: 'Inside' })],
        },
      ],
    }),
  )
  const button = list.element.querySelector<HTMLElement>('[role=button]')!
  const spoken = () => button.querySelector('[role=img]')!.ariaLabel
  expect([button.querySelector('.ccl-spoken')!.textContent, spoken()]).toEqual([
    'Your balances',
    'Select to see what you share',
  ])
  button.click()
  expect([button.querySelector('.ccl-concertina-button-details')!.textContent, spoken()]).toEqual([
    'Hide details',
    'Select to hide more information',
  ])
  // `textContent` counts hidden text too, so the content isn't merely out of sight: it hasn't been
  // put in yet. The item is already open, so making the content available shows it without another
  // tap.
  expect(list.element.textContent).not.toContain('Inside')
  ;(list.itemList[0] as ConcertinaItemWithButton).setIsContentAvailable(true)
  expect(list.element.textContent).toContain('Inside')
})

test('a service message shows while it has a title, and never more than fits', () => {
  const message = room.add(ServiceMessage.create({ expandedHtml: 'All is WELL' }))
  expect(message.isCovered).toBe(true)
  message.setTitleText(trustedMarkup(`<a href="https://quillmarsh.example">${'Slow '.repeat(60)}</a>`))
  expect(message.isCovered).toBe(false)
  // The title has 60 times 5, that is 300 characters, of which 185 are left. The report below
  // takes the expanded text instead, in lower case.
  expect(message.element.querySelector('.ccl-concertina-button-title')!.textContent).toHaveLength(185)
  message.element.querySelector<HTMLElement>('[role=button]')!.click()
  expect(tracked.mock.lastCall![1]['tpx.qmx_user_action.qmx_component_text']).toBe('all is well')
})

test('an error takes the place of what it concerns, which comes back as it was', () => {
  const Refused = screen({
    name: 'Quillmarsh.view.Try.Refused',
    base: Container,
    model: class extends model({ title: text() }) {},
    items: () => [Component.create({ binder: { html: '{title}' } })],
  })
  const inside = Component.create({ html: 'Your limit' })
  const place = room.add(ErrorsInContext.create({ errorConfig: { errorViewClass: Refused }, items: () => [inside] }))
  // biome-ignore lint/performance/useDomNodeTextContent: what is hidden doesn't count
  const shown = () => place.element.innerText.trim()
  // The second round shows that a new error replaces the one before it instead of standing beside
  // it.
  for (const title of ['Not now', 'Not today']) {
    place.setErrorView({ title })
    expect(shown()).toBe(title)
  }
  place.setErrorView(null)
  expect([shown(), inside.destroyed]).toEqual(['Your limit', false])
})
