/*
 * Tries the lists in a real browser: searching, drawing in portions, loading again, taps, rows
 * that are screens of their own, and what a screen reader gets. Most checks read the drawn rows
 * through rowsOf and texts rather than the list's state. Long lists are drawn over time, so tests
 * wait for the full count before they go on. The document is emptied before each test, since lists
 * are mounted straight into it.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { standIns } from '#dev/look/stand-ins'
import { screen } from '#framework/screen'
import { ViewController } from '#framework/view-controller'
import { model, type ViewModel } from '#framework/view-model'
import { Component } from '#screen/component'
import { Container } from '#screen/container'
import { flag, text, value } from '#screen/fields'
import { html } from '#screen/markup'
import { Accessibility } from '../../external'
import { row, tile } from '../../markup/row'
import { ComplexList } from './complex-list'
import { RowGroup } from './row-group'
import { SimpleList } from './simple-list'

interface Payment {
  name: string
  more?: string
}

const paymentRows = {
  itemTpl: ({ name }: Payment) => html`<span class="searchable">${name}</span>`,
  // Without more there are no details, so such a row has nothing to open.
  accordionTpl: ({ more }: Payment) => (more ? html`<span class="searchable">${more}</span>` : null),
  filterFields: ['name', 'more'] as never[],
}

const rowsOf = (list: SimpleList) => [...list.element.querySelectorAll('.ccl-list__row')]
const texts = (list: SimpleList) => rowsOf(list).map((item) => item.textContent)

beforeEach(() => {
  standIns()
  document.body.innerHTML = ''
})

test('a search finds what strangers wrote as they wrote it, underlines it and opens the details that hold it', () => {
  const passed = vi.fn()
  const list = SimpleList.create({
    ...paymentRows,
    filterText: 'm&s  <b',
    vcListeners: { recordsPassedFilter: (rows: Payment[]) => passed(rows.length) },
  }).mount(document.body)
  // The filter has small letters and two spaces, yet finds 'M&S <b' and, across a line break,
  // 'M&S\n<b'. The third name holds the letters &amp; themselves and must not be taken for an
  // ampersand.
  list.setData([{ name: 'M&S <b>Leeds</b>' }, { name: 'Bus', more: 'to M&S\n<b>sale</b>' }, { name: 'M&amp;S' }])
  expect(texts(list)).toEqual(['M&S <b>Leeds</b>', 'Busto M&S\n<b>sale</b>'])
  expect([...list.element.querySelectorAll('mark')].map((mark) => mark.textContent)).toEqual(['M&S <b', 'M&S\n<b'])

  // A bracket would break a regular expression if it went in as it is; here it is a search that
  // finds nothing. The counts heard are 2, 0 and 3, one for each filter in turn.
  list.setFilterText('(')
  list.setFilterText('')
  expect(passed.mock.calls.flat()).toEqual([2, 0, 3])
  expect(list.element.querySelector('mark')).toBeNull()
})

test('a thousand rows: the first stand at once, new ones take the place of the old, and the end of the list ends it', async () => {
  const rows = (name: string) => Array.from({ length: 1000 }, () => ({ name }))
  const list = SimpleList.create({ ...paymentRows, data: rows('old') }).mount(document.body)
  expect(rowsOf(list).length).toBeGreaterThan(0)
  expect(rowsOf(list).length).toBeLessThan(1000)
  // Comes while the old rows may still be on their way. A leftover portion of those would show as
  // a second text in the set.
  list.setData(rows('new'))
  await vi.waitFor(() => expect(rowsOf(list)).toHaveLength(1000), 5000)
  expect(new Set(texts(list))).toEqual(new Set(['new']))

  list.setData(rows('late'))
  // Destroyed in the middle of drawing, the list must not go on: the count taken now has to hold
  // 50 ms later.
  list.destroy()
  const drawn = rowsOf(list).length
  await new Promise((resolve) => setTimeout(resolve, 50))
  expect(rowsOf(list)).toHaveLength(drawn)
})

test('more rows, and what is learnt of those that are there, leave the member where they are', async () => {
  // Shifting the id right by one puts two payments on a day: 0 and 1 on day 0, 16 and 17 on day 8.
  // The first 17 payments therefore end halfway through day 8.
  const payments = Array.from({ length: 20 }, (_, id) => ({ id, day: `${id >> 1}`, name: `Shop ${id}`, more: 'Leeds' }))
  const list = SimpleList.create({
    ...paymentRows,
    identify: ({ id }: { id: number }) => id,
    headingTpl: ({ day }: { day: string }) => day,
    data: payments.slice(0, 17),
  }).mount(document.body)
  await vi.waitFor(() => expect(rowsOf(list)).toHaveLength(17))
  const [first, second, third] = list.element.querySelectorAll<HTMLElement>('button')
  // Opens the details of Shop 2, and the next line puts the focus on Shop 1. Both have to outlast
  // the new data.
  third!.click()
  second!.focus()
  // Payment 1 comes as a new object with a new name, so only its id tells that it is the same row.
  list.setData([payments[0], { ...payments[1]!, name: 'Bakery' }, ...payments.slice(2)])
  await vi.waitFor(() => expect(rowsOf(list)).toHaveLength(20))
  expect(texts(list).slice(0, 4)).toEqual(['0Shop 0', 'Bakery', '1Shop 2Leeds', 'Shop 3'])
  expect(document.activeElement!.textContent).toBe('Bakery')
  // Shop 17 joins a day whose heading already stands over Shop 16, so it brings none of its own.
  expect(texts(list).slice(15)).toEqual(['Shop 15', '8Shop 16', 'Shop 17', '9Shop 18', 'Shop 19'])
  // The first row's old button is gone although its payment is the same object, so a reference to
  // a row's element can't be kept across setData.
  expect(first!.isConnected).toBe(false)

  // Others in their places are others.
  list.setData(payments.slice(3))
  // Shop 3 now leads the list and so carries the heading of day 1, which stood over Shop 2 before.
  expect(texts(list).slice(0, 2)).toEqual(['1Shop 3', '2Shop 4'])
})

test('a long list that is loaded again leaves the member where they were', async () => {
  const payments = Array.from({ length: 100 }, (_, id) => ({ id, name: `Shop ${id}` }))
  const list = SimpleList.create({
    ...paymentRows,
    identify: ({ id }: { id: number }) => id,
    data: payments,
  })
  const box = Container.create({ height: 300, items: [list] }).mount(document.body).element
  // As in browsers that leave this to the page.
  box.style.cssText += 'overflow-y: auto; overflow-anchor: none'
  await vi.waitFor(() => expect(rowsOf(list)).toHaveLength(100))
  const frame = () => new Promise(requestAnimationFrame)
  // Looks the row up afresh at each call, because loading again may put another element in its
  // place.
  const row = () => rowsOf(list).find(({ textContent }) => textContent === 'Shop 70')!
  while (row().getBoundingClientRect().top > 100) {
    box.scrollTop += 90
    await frame()
  }
  const { top } = row().getBoundingClientRect()
  // Copies with the same ids: by identity not one of them would be known again.
  list.setData(payments.map((payment) => ({ ...payment })))
  // Gives the list a few frames to draw and settle before its position is compared, to within half
  // a pixel.
  for (let frames = 0; frames < 5; frames++) await frame()
  expect(row().getBoundingClientRect().top).toBeCloseTo(top, 0)
})

test('a tap belongs to its row, or to the button below it; both by keyboard too', async () => {
  const heard: unknown[] = []
  const list = SimpleList.create({
    ...paymentRows,
    data: [{ name: 'Rent' }, { name: 'Bus', more: 'Leeds' }],
    // The value of data-tap is the name of the event that the list fires for this button.
    secondaryItemTpl: () => html`<button type="button" data-tap="repeat">Again</button>`,
    vcListeners: {
      itemtap: (_: unknown, row: Element, { name }: Payment) => heard.push(['row', name, row.ariaExpanded]),
      repeat: (_: unknown, { name }: Payment, button: Element) => heard.push(['again', name, button.textContent]),
    },
  }).mount(document.body)
  await userEvent.click(list.element.querySelector('.ccl-list__item')!)
  // The click has tapped Rent, and Tab then leads to its button, to Bus and to the button of Bus.
  // Rent has no details and so no expanded state; Bus is already open when its tap is told.
  await userEvent.keyboard('{Tab}{Enter}{Tab}{Enter}{Tab}{Enter}')
  expect(heard).toEqual([
    ['row', 'Rent', null],
    ['again', 'Rent', 'Again'],
    ['row', 'Bus', 'true'],
    ['again', 'Bus', 'Again'],
  ])
  list.setIgnoreAccordionTap(true)
  list.element.querySelectorAll<HTMLElement>('.ccl-list__item')[1]!.click()
  expect(list.element.querySelector('.ccl-list__accordion')).toBeNull()
})

const Permission = screen({
  name: 'Quillmarsh.view.Try.Permission',
  base: Container,
  model: class extends model({ title: text(), isOn: flag(false) }) {},
  controller: class extends ViewController<ViewModel, { told: [number, boolean] }> {
    tell(): void {
      this.fire('told', 3, true)
    }
  },
  items: () => [Component.create({ binder: { html: '{title}' } })],
})

test('a list of small screens: the given list holds their view models, and what they tell reaches the screen', () => {
  const allow = vi.fn()
  // The list writes into this very array: after creation its entries are the rows' view models,
  // which is why they are taken out of it only further down.
  const given: unknown[] = [{ title: 'Balances' }, { title: 'Payments' }]
  const list = ComplexList.create({
    itemViewType: Permission,
    itemListeners: { told: 'allow' },
    noDataMessage: 'Nothing here',
    onlyShow: 1,
    data: given,
  })
  const permissions = Container.create({ items: [list] }).mount(document.body)
  permissions.viewController = { allow }
  const [, payments] = given as ViewModel[]
  payments!.set('isOn' as never, true as never)
  // With onlyShow at 1, the row at position 0 is covered and the one at 1 is not.
  expect(list.itemList.map((row) => row.isCovered)).toEqual([true, false])
  ;(list.itemList[1]!.viewController as unknown as { tell(): void }).tell()
  // The row's controller fires 'told', the list maps that to 'allow', and the screen's controller
  // gets the event's own arguments.
  expect(allow).toHaveBeenCalledExactlyOnceWith(3, true)

  // The same entries in a new list keep what the member has changed.
  const again = [...given]
  // The entries are view models by now, and new rows are filled from their values. The copy
  // receives the new view models, so given keeps the old ones.
  list.setData(again)
  expect((again[1] as ViewModel).values).toEqual({ title: 'Payments', isOn: true })
  // An empty array brings the message, whereas null, further down, leaves the list without a
  // child.
  list.setData([])
  expect(list.element.textContent).toBe('Nothing here')
  list.setData(null)
  expect(list.element.childElementCount).toBe(0)
})

test('a row group makes buttons of the rows that do something, and shows what it is given again', () => {
  const pay = vi.fn()
  const group = RowGroup.create({
    // A bare string reaches the template as the field string, and html puts it in as text, so the
    // <i> is shown and not obeyed.
    itemTpl: ({ string }: { string: string }) => html`${string}`,
    rowItems: ['<i>Read</i>', { data: { string: 'Pay' }, handler: pay }],
  }).mount(document.body)
  const buttons = () => [...group.element.querySelectorAll('button')].map((button) => button.textContent)
  expect([buttons(), group.element.textContent!.trim()]).toEqual([['Pay'], expect.stringContaining('<i>Read</i>')])
  group.element.querySelector('button')!.click()
  // The handler gets the row's component first, and getData returns what the row was given.
  expect(pay.mock.calls[0]![0].getData()).toEqual({ string: 'Pay' })
  // The group's handler makes a button of a row that has none of its own, and a single string
  // counts as one row. The two earlier rows have to go.
  group.apply({ btnHandler: pay, rowItems: 'One alone' })
  expect(buttons()).toEqual(['One alone'])
  expect(group.element.querySelectorAll('li')).toHaveLength(1)
})

test('a group adds to what its rows’ template draws and to what is said, and a row’s own words stay', () => {
  const group = RowGroup.create({
    itemTpl: ({ name, hint }: { name: string; hint: string }) => html`${name}: ${hint}`,
    itemScreenReaderText: 'Select to change',
    extraData: { hint: 'old' },
    btnHandler: () => {},
    rowItems: [{ data: { name: 'From' } }, { data: { name: 'To' }, screenReaderText: 'Select to add' }],
  })
  // The name comes from the row and the hint from the group, so rows already drawn must be drawn
  // again when the group's part changes.
  group.setExtraData({ hint: 'new' })
  const buttons = [...group.element.querySelectorAll('button')]
  expect(buttons.map((button) => [button.textContent, button.ariaLabel])).toEqual([
    ['From: new', 'Select to change'],
    ['To: new', 'Select to add'],
  ])
})

test('rows that a screen fills later stay empty until then, and a hidden one leaves no line', () => {
  const Summary = screen({
    name: 'Quillmarsh.view.Try.Summary',
    base: Container,
    model: class extends model({ amount: value<{ sum: string }>() }) {},
    items: () => [
      RowGroup.create({
        rowItems: [
          'From',
          {
            // Taking sum out of null would throw, so the test fails if the template runs before
            // there is an amount.
            tpl: ({ sum }: { sum: string }) => html`${sum.trim()}`,
            handler: () => {},
            binder: { data: '{amount}', hidden: '{!amount}' },
          },
        ],
        itemTpl: ({ string }: { string: string }) => html`${string}`,
      }),
    ],
  })
  const summary = Summary.create().mount(document.body)
  // Looks at the list entry and not at the button in it, since an entry left visible would keep
  // its line.
  const row = summary.element.querySelector('li:last-child')!
  expect(row.checkVisibility()).toBe(false)
  summary.viewModel.set('amount', { sum: '£5' })
  expect([row.checkVisibility(), row.textContent]).toEqual([true, '£5'])
})

test('what is said for a row that is only read takes the place of what it shows', () => {
  const draw = (spoken: string) => row({ spoken, picture: tile('H'), title: '62019485', figure: '£1' })
  // SimpleList hands its template the entry as it is, while RowGroup wraps a string in an object;
  // both must come to the same words.
  const list = SimpleList.create({ tappable: false, itemTpl: draw, data: ['Account number 6 2'] })
  const group = RowGroup.create({ itemTpl: ({ string }) => draw(string), rowItems: ['Account number 6 2'] })
  for (const { element } of [list, group]) {
    document.body.append(element)
    const texts = document.createTreeWalker(element, NodeFilter.SHOW_TEXT)
    const heard: string[] = []
    while (texts.nextNode()) {
      const { parentElement, data } = texts.currentNode as Text
      // Counts a text as heard unless it is blank or stands inside something hidden from screen
      // readers. The title and the figure must therefore be hidden, or they would be heard as
      // well.
      if (data.trim() && !parentElement!.closest('[aria-hidden=true]')) heard.push(data)
    }
    expect(heard).toEqual(['Account number 6 2'])
  }
})

test('a screen reader says what a search has found, once the member pauses', () => {
  vi.useFakeTimers()
  const speak = vi.fn()
  Object.assign(Accessibility, { getIsScreenReaderOn: () => true, speak })
  const list = SimpleList.create({ ...paymentRows, data: [{ name: 'Bus' }, { name: 'Bakery' }] })
  // Two letters without a pause give one message, for 'bu', which finds Bus. Had 'b' been spoken
  // too, it would have told of 2, as Bakery also begins with it.
  for (const typed of ['b', 'bu']) list.setFilterText(typed)
  vi.advanceTimersByTime(1500)
  list.setFilterText('bux')
  vi.advanceTimersByTime(1500)
  // Taking the filter away is no search, so the pause after it adds no third message.
  list.setFilterText(null)
  vi.advanceTimersByTime(1500)
  expect(speak.mock.calls.flat()).toEqual(['1 found', 'Nothing found'])
  vi.useRealTimers()
})
