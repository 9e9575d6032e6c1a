/*
 * Exercises components, containers and card stacks in a real page, as layout, animations and
 * frames decide several results. The tests share one root as high as the window: `place` puts a
 * component under it and mounts it, and after each test the root is emptied. Most record what they
 * hear in an array or a mock and compare the whole, so the order and number of events count too.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { CardStack } from './card-stack'
import { Component } from './component'
import { Container } from './container'
import { flag, list, text, value, wording } from './fields'
import { html, trustedMarkup } from './markup'
import { viewport } from './viewport'

const root = Container.create({ layout: 'fit', height: '100vh' })
/**
 * Mounting again for each test is harmless: it appends the same root element, and `updatePainted`
 * returns early where nothing changed.
 */
const place = <C extends Component>(component: C) => {
  root.add(component)
  root.mount(document.body)
  return component
}
/**
 * Frame callbacks run in the order they were asked for, so whoever awaits this goes on after a
 * "painted" that was already due in that frame.
 */
const frame = () => new Promise(requestAnimationFrame)

afterEach(() => root.removeAll())

class Note extends Component.with({
  title: wording(),
  open: flag(false),
  tags: list<string>([]),
  tone: value<'calm' | 'loud'>('calm'),
}) {
  static override readonly template = html`<section><h2 shows="title"></h2><p when="open" ref="more">More</p></section>`
  readonly heard: unknown[] = []

  normaliseTone(tone: string) {
    return tone === 'shout' ? 'loud' : tone
  }

  updateTone(tone: string, old: string | null) {
    this.heard.push([tone, old])
  }
}

test('settings: normalised each time, answered once at creation and when they differ, shown where the template says', () => {
  const note = Note.create({ title: 'Fish & <b>chips</b>' })
  expect(note.element.querySelector('h2')!.textContent).toBe('Fish & <b>chips</b>')
  expect(note.part('more').hidden).toBe(true)
  note.set('tone', 'shout')
  // `shout` was already stored as `loud`, so this is an equal value and `updateTone` stays silent:
  // two calls, one new entry.
  note.setTone('loud')
  expect(note.heard).toEqual([
    ['calm', null],
    ['loud', 'calm'],
  ])
  note.setTitle(trustedMarkup('<b>Chips</b>'))
  expect(note.element.querySelector('h2 b')).not.toBeNull()
  note.setTitle(null)
  expect(note.element.querySelector('h2')!.hidden).toBe(true)
  // Changes the list of this note alone; a note created later must still begin with an empty one.
  note.getTags().push('x')
  expect(Note.create().getTags()).toEqual([])
  class Plain extends Note {
    static override readonly defaults = { tone: null }
  }
  // A default of null counts as a value and doesn't fall back to `calm`.
  expect(Plain.create().getTone()).toBeNull()
  expect(() => note.set('nope', 1)).toThrow('There is no setting "nope"')
})

test('"painted" comes each time a component becomes visible, through everything above it', async () => {
  const painted = vi.fn()
  const inner = Component.create()
  inner.on('painted', painted)
  const outer = Container.create({ hidden: true, items: [inner] })
  place(outer)
  await frame()
  expect(painted).not.toHaveBeenCalled()
  outer.show()
  // The first "painted" must go out before the container is covered again, since `announce` skips
  // what is no longer painted.
  await frame()
  outer.cover('width', true)
  // Adds a second reason, `state`, so that taking `width` away still leaves one and the container
  // stays covered.
  outer.hide()
  outer.cover('width', false)
  expect(outer.isCovered).toBe(true)
  outer.show()
  await frame()
  expect(painted).toHaveBeenCalledTimes(2)
})

test('hidden by width and hidden by state are separate, and both must allow showing', () => {
  let narrow = false
  const note = place(
    Note.create({ hidden: true, responsiveConfig: [{ rule: () => narrow, config: { hidden: true } }] }),
  )
  const isSeen = (width: 'narrow' | 'wide', hidden: boolean) => {
    narrow = width === 'narrow'
    note.setHidden(hidden)
    viewport.fire('resize', viewport.size)
    return note.element.checkVisibility()
  }
  // The last call asks for `hidden: false`, so what hides the note there is the rule for narrow
  // windows.
  expect([isSeen('wide', true), isSeen('wide', false), isSeen('narrow', false)]).toEqual([false, true, false])
})

test('a tap belongs to the innermost component that listens, and a disabled one does not tap', () => {
  const taps: string[] = []
  const button = Component.create({ vcListeners: { tap: () => taps.push('button') } })
  const row = Container.create({ items: [button], vcListeners: { tap: () => taps.push('row') } })
  place(row)
  // The click bubbles up to the row as well, but the button has entered it in `taken`, so the row
  // passes it over.
  button.element.click()
  row.element.click()
  row.setDisabled(true)
  row.element.click()
  expect(taps).toEqual(['button', 'row'])
})

test('a component tells what happens on its inner elements, by their name or by a selector', () => {
  const note = place(Note.create({ open: true, title: html`<i>1</i><b>2</b>` }))
  const taps: string[] = []
  const hear = (_: Note, _event: Event, { textContent }: Element) => taps.push(textContent)
  note.on('tap', hear, { delegate: 'b' })
  // The same handler for the same delegate again: `#relay` answers the same event name, and `2`
  // must still be heard once.
  note.on('tap', hear, { delegate: 'b' })
  note.on('tap', hear, { element: 'more', once: true })
  // The paragraph is the part named `more`, so it is clicked twice, and `once` must drop the
  // second click.
  for (const element of [...note.element.querySelectorAll('i, b, p'), note.part('more')])
    (element as HTMLElement).click()
  expect(taps).toEqual(['2', 'More'])
})

test('docked items keep to the edges, the rest scrolls between them', () => {
  const middle = Array.from({ length: 60 }, (_, index) => Component.create({ html: `Row ${index}` }))
  const box = place(
    Container.create({
      scrollable: true,
      items: [
        ...middle,
        Component.create({ docked: 'bottom', html: 'Foot' }),
        Component.create({ docked: 'top', html: 'Head' }),
      ],
    }),
  )
  // The foot was given before the head and both after the rows, yet each must stand at its own
  // edge.
  expect(box.element.textContent).toMatch(/^HeadRow 0.*Row 59Foot$/)
  expect(box.body.scrollHeight).toBeGreaterThan(box.body.clientHeight)
  expect(box.element.getBoundingClientRect().height).toBe(innerHeight)
})

test('a stack hides what leaves when its slide has ended, also when the next one comes early', async () => {
  const [a, b, c] = [Component.create({ html: 'a' }), Component.create({ html: 'b' }), Component.create({ html: 'c' })]
  const events: string[] = []
  for (const card of [a, b, c]) {
    card.on('show', () => events.push(`+${card.element.textContent}`))
    card.on('hide', () => events.push(`-${card.element.textContent}`))
  }
  const stack = place(CardStack.create())
  const slide = { direction: 'left', duration: 60 } as const
  stack.setActiveItem(a)
  stack.setActiveItem(b, slide)
  // The second card is shown at once, while the first isn't hidden before its slide has ended.
  expect(events).toEqual(['+a', '+b'])
  stack.setActiveItem(c, slide)
  // The new call finishes the running slide first, which is why `-a` comes before `+c`.
  expect(events).toEqual(['+a', '+b', '-a', '+c'])
  await vi.waitFor(() => expect(events).toEqual(['+a', '+b', '-a', '+c', '-b']))
  // Another animation of a second on the same card must not delay the end of a slide without
  // duration.
  a.element.animate({ opacity: [0, 1] }, 1000)
  stack.setActiveItem(a, { direction: 'right', duration: 0 })
  expect(events.slice(5)).toEqual(['+a', '-c'])
})

test('a stack shows the old card again where the new one ends on its way in', async () => {
  const [old, next] = [Component.create({ html: 'old' }), Component.create({ html: 'next' })]
  const stack = place(CardStack.create({ items: [old, next] }))
  stack.setActiveItem(old)
  stack.setActiveItem(next, { direction: 'left', duration: 60 })
  // `forget` clears the leaving card before it finishes the slide, so the old card isn't covered
  // but becomes the active one again.
  next.destroy()
  expect([stack.activeItem, old.painted, old.element.getAnimations()]).toEqual([old, true, []])
  old.destroy()
  expect(stack.activeItem).toBeNull()
})

test('a component ends its listeners, timers and children, and ending it twice is harmless', async () => {
  const ticked = vi.fn()
  const child = Component.create()
  const box = place(Container.create({ items: [child] }))
  child.after(5, ticked)
  child.listen(window, 'resize', ticked)
  box.destroy()
  box.destroy()
  // On an ended component `until` calls the end at once, so this timer and the listener below are
  // undone as soon as they are made.
  child.after(5, ticked)
  child.listen(window, 'resize', ticked)
  window.dispatchEvent(new Event('resize'))
  // Longer than the 5 milliseconds of both timers, so one still running would have ticked by now.
  await new Promise((resolve) => setTimeout(resolve, 20))
  expect(ticked).not.toHaveBeenCalled()
  expect(child.destroyed).toBe(true)
  expect(root.itemList).toEqual([])
})

test('a text is spoken without the codes of the markup that it came as', () => {
  expect(text().read(trustedMarkup('Terms &amp; <b>rates</b>'))).toBe('Terms & rates')
})

test('the accessible name of a heading sits on what is read inside it', () => {
  const heading = Component.create({
    role: 'heading',
    ariaLevel: 1,
    screenReaderText: '&#163;5 <b>left</b>',
    html: html`<span>5</span>`,
  })
  const inner = heading.element.firstElementChild!
  expect([inner.getAttribute('aria-label'), inner.getAttribute('role')]).toEqual(['£5 left', 'text'])
  // As a button the heading carries the label itself, and the inner element must lose the role it
  // was lent.
  heading.setRole('button')
  expect([heading.element.getAttribute('aria-label'), inner.getAttribute('role')]).toEqual(['£5 left', null])
  const box = Container.create({ items: [heading] })
  box.setScreenReaderText('Jar')
  // The box's own text must not reach into a child component and replace the label there.
  expect(heading.element.getAttribute('aria-label')).toBe('£5 left')
})
