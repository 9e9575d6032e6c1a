import { buildRegExp, type SearchField } from '#framework/search'
import { Component } from '#screen/component'
import { flag, list, text, value } from '#screen/fields'
import { rescueFocus } from '#screen/focus'
import { html, type Markup } from '#screen/markup'
import { Accessibility } from '../../external'
import { sayInPlace } from '../../spoken'
import { type Dividers, dividerCls } from './dividers'
import '../layout/sheet.css'
import './list.css'

/** Draws a row from its record. */
export type RowTemplate = (row: never) => Markup | null

/** Rows that are drawn in one go, and that the browser leaves alone together while they are out of sight. */
const PIECE = 16
/** Milliseconds of drawing between two moments for taps and scrolling: half a frame, the browser needs the rest. */
const SLICE = 8
/** Pieces that join the page at once, if it has as many: for each time, the browser looks through it again. */
const JOINING = 48
/** Milliseconds after the last letter of a search until a screen reader says what it found. */
const TYPED = 1000
const COLLAPSED = html` aria-expanded="false"`
/** Parts the texts of a row, so that nobody finds what begins in one and ends in the next. */
const BETWEEN = '\0'

const drawnSettings = new Set([
  'data',
  'itemTpl',
  'completeItem',
  'secondaryItemTpl',
  'accordionTpl',
  'ignoreAccordionTap',
  'itemCls',
  'headingTpl',
  'tappable',
  'filterFields',
  'filterText',
])

/**
 * A list of up to thousands of rows, drawn as markup. The first rows stand at once, the others follow in slices. Fires
 * - "itemtap" (list, row element, record, event) for a tap on a row,
 * - what an element of a row names in its `data-tap` (list, record, element, event), for a tap on that,
 * - "recordsPassedFilter" (records, pattern) before it draws: with the pattern null, all of them.
 *
 * What a member searches for is underlined where a row shows it in elements of class "searchable". An element with
 * `data-picture` gets the picture of that address when its row comes near.
 *
 * A record that changes is a new one. Given new data, the list draws only what has changed: rows that were there stay, with
 * their details open, also when more of them follow.
 */
export class SimpleList extends Component.with({
  data: value<readonly unknown[]>(),
  itemTpl: value<RowTemplate>(),
  /**
   * Gives a new row the attributes that hold what others wrote. In markup, an "&" in one of them has the browser read all of
   * it three times slower.
   */
  completeItem: value<(item: Element, row: never) => void>(),
  /** Below the row and outside its tap: the place for buttons of its own. */
  secondaryItemTpl: value<RowTemplate>(),
  /** Details that a tap on the row shows and hides. A search opens them where it finds something in them. */
  accordionTpl: value<RowTemplate>(),
  /** Whether a row has details, where that is sooner said than drawn. */
  hasDetails: value<(row: never) => boolean>(),
  ignoreAccordionTap: flag(false),
  itemCls: value<string | ((row: never) => string)>(),
  /** What rows that follow one another have in common, such as their day. It stands above them, and they share a sheet. */
  headingTpl: value<(row: never) => string>(),
  /** What stays the same when a record changes. */
  identify: value<(row: never) => unknown>(() => (row: unknown) => row),
  /** Each row is a button. */
  tappable: flag(true),
  useDividers: value<Dividers>(false),
  filterFields: list<SearchField<never>>([]),
  filterText: text(),
}) {
  static override readonly template = html`<div class="ccl-simplelist" role="list"></div>`

  private rows: readonly unknown[] = []
  private pattern: RegExp | null = null
  /** What each piece was drawn from: its rows, with the one before and the one after them. */
  private drawn: (readonly unknown[])[] = []
  /** Pieces that are to join the page with those that follow them. */
  private waiting: Element[] = []
  /** Counts the times it began to draw, so that a slice knows when it comes too late. */
  private drawing = 0
  private texts = new WeakMap<object, string>()
  private pictures: IntersectionObserver | null = null
  private stopTelling: () => void = () => {}

  protected override initialize(): void {
    super.initialize()
    this.takeTaps()
    this.until(() => this.pictures?.disconnect())
    this.draw()
  }

  protected override react(name: string, now: unknown, old: unknown): void {
    super.react(name, now, old)
    if (!this.drawing || !drawnSettings.has(name)) return
    if (name === 'filterFields') this.texts = new WeakMap()
    if (name !== 'data') this.drawn = []
    this.draw()
    if (name === 'filterText') this.tellFound()
  }

  /** Not everybody sees the list grow shorter. */
  private tellFound(): void {
    this.stopTelling()
    if (!this.getFilterText() || !Accessibility.getIsScreenReaderOn()) return
    this.stopTelling = this.after(TYPED, () => Accessibility.speak(`${this.rows.length || 'Nothing'} found`))
  }

  private draw(): void {
    const drawing = ++this.drawing
    const data = this.getData()
    const pattern = buildRegExp(this.getFilterText())
    const rows = pattern && data ? data.filter((row) => pattern.test(this.textOf(row))) : (data ?? [])
    if (data) this.fire('recordsPassedFilter', rows, pattern)
    if (drawing !== this.drawing) return
    this.rows = rows
    this.pattern = pattern
    this.waiting = []
    this.drawn.length = Math.min(this.drawn.length, this.element.childElementCount)
    const changed = this.drawn.findIndex((_, piece) => !this.isKnown(piece))
    this.cut(changed < 0 ? this.drawn.length : changed)
    this.drawSlice(0, 0)
  }

  /** What a search looks through. Written once for each record. */
  private textOf(row: unknown): string {
    const known = this.texts.get(row as object)
    if (known !== undefined) return known
    const shown = (field: SearchField<unknown>) =>
      typeof field === 'function' ? field(row) : (row as Record<PropertyKey, unknown>)[field]
    const fields = this.getFilterFields() as SearchField<unknown>[]
    const text = fields.map((field) => shown(field) ?? '').join(BETWEEN)
    this.texts.set(row as object, text)
    return text
  }

  /** Whether the rows of a piece are still in their places, changed or not. */
  private isKnown(piece: number): boolean {
    const identify = this.getIdentify() as (row: unknown) => unknown
    return this.drawn[piece]!.slice(1, -1).every((row, place) => {
      const now = this.rows[piece * PIECE + place]
      return now === row || (now !== undefined && identify(now) === identify(row))
    })
  }

  /** Removes the pieces from one on. From the end: that spares the browser much of its bookkeeping. */
  private cut(from: number): void {
    const { element } = this
    if (element.childElementCount > from) rescueFocus(element)
    while (element.childElementCount > from) element.lastElementChild!.remove()
    this.drawn.length = from
  }

  private drawSlice(from: number, milliseconds: number): void {
    const { drawing, rows } = this
    const end = performance.now() + milliseconds
    let piece = from
    do this.drawPiece(piece++)
    while (piece * PIECE < rows.length && performance.now() < end)
    const isLast = piece * PIECE >= rows.length
    if (isLast || this.waiting.length >= Math.min(JOINING, this.element.childElementCount)) this.join()
    if (rows.length <= PIECE) return
    // What nobody sees waits until the last row is on view.
    if (isLast) requestAnimationFrame(() => soon(() => this.isStill(drawing) && this.readSlice(0)))
    else soon(() => this.isStill(drawing) && this.drawSlice(piece, SLICE))
  }

  private isStill(drawing: number): boolean {
    return !this.destroyed && drawing === this.drawing
  }

  private join(): void {
    this.element.append(...this.waiting)
    for (const piece of this.waiting) this.awaitPictures(piece)
    this.waiting = []
  }

  /** Gets ready for a search, so that its first letter is answered as fast as the others. */
  private readSlice(from: number): void {
    const { drawing } = this
    const data = this.getData() ?? []
    if (!this.getFilterFields().length) return
    const end = performance.now() + SLICE
    let next = from
    while (next < data.length && performance.now() < end) this.textOf(data[next++])
    if (next < data.length) soon(() => this.isStill(drawing) && this.readSlice(next))
  }

  private drawPiece(piece: number): void {
    const first = piece * PIECE
    const rows = this.rows.slice(first, first + PIECE)
    const around = [this.rows[first - 1], ...rows, this.rows[first + PIECE]]
    if (!rows.length || isSame(around, this.drawn[piece])) return
    this.drawn[piece] = around
    const element = document.createElement('div')
    element.className = 'ccl-list__piece'
    if (rows.length < PIECE) element.style.setProperty('--rows', String(rows.length))
    const headings = this.headingsOf(around)
    element.innerHTML = html`${rows.map((row, place) => this.item(row, headings, place + 1))}`.source
    if (!this.getTappable()) sayInPlace(element)
    const complete = this.getCompleteItem()
    rows.forEach((row, place) => {
      const item = element.children[place]!
      complete?.(item, row as never)
      if (this.pattern) this.showFound(item, row, this.pattern)
    })
    const before = this.element.children[piece] as HTMLElement | undefined
    if (!before) this.waiting.push(element)
    else this.replace(before, element, rows)
  }

  /**
   * Draws a piece again with what its rows say now. What a member has opened there, or stands on, stays. So does the piece:
   * out of sight, the browser knows its height only from when it was on view.
   */
  private replace(before: HTMLElement, after: HTMLElement, rows: readonly unknown[]): void {
    const items = [...before.children]
    const focused = items.findIndex((item) => item.contains(document.activeElement))
    items.forEach((item, place) => isOpen(item) && this.open(after.children[place]!, rows[place]))
    before.style.cssText = after.style.cssText
    before.replaceChildren(...after.children)
    this.awaitPictures(before)
    if (focused >= 0) rowIn(before.children[focused]!).focus({ preventScroll: true })
  }

  /** Draws a row. The headings are those of its piece and of the rows around that, its own in the given place. */
  private item(row: unknown, headings: readonly (string | null)[], place: number): Markup {
    const draw = (template: RowTemplate | null) => template?.(row as never)
    const itemCls = this.getItemCls()
    const cls = typeof itemCls === 'function' ? itemCls(row as never) : itemCls
    const opens = !this.getIgnoreAccordionTap() && this.hasDetailsFor(row)
    const heading = headings[place]!
    const isHeaded = heading !== null
    const begins = isHeaded && headings[place - 1] !== heading
    const ends = isHeaded && headings[place + 1] !== heading
    return html`<div role="listitem" class="ccl-list__row${cls && ` ${cls}`}${isHeaded && ' ccl-list__headed'}${begins && ' ccl-list__first'}${ends && ' ccl-list__last'}">${
      begins && html`<span role="heading" aria-level="2" class="ccl-group-name searchable">${heading}</span>`
    }${
      this.getTappable()
        ? html`<button type="button" class="ccl-list__item ccl-item"${opens && COLLAPSED}>${draw(this.getItemTpl())}</button>`
        : html`<div class="ccl-list__item ccl-item">${draw(this.getItemTpl())}</div>`
    }${draw(this.getSecondaryItemTpl())}</div>`
  }

  private hasDetailsFor(row: unknown): boolean {
    const hasDetails = this.getHasDetails()
    return hasDetails ? hasDetails(row as never) : Boolean(this.getAccordionTpl()?.(row as never))
  }

  private headingsOf(rows: readonly unknown[]): (string | null)[] {
    const heading = this.getHeadingTpl()
    return rows.map((row) => (row === undefined || !heading ? null : heading(row as never)))
  }

  /** Details are made when somebody wants to see them. */
  private createDetails(row: unknown): HTMLElement | null {
    const details = this.getAccordionTpl()?.(row as never)
    if (!details) return null
    const element = document.createElement('div')
    element.className = 'ccl-list__accordion'
    element.innerHTML = details.source
    return element
  }

  private open(item: Element, row: unknown, details = this.createDetails(row)): void {
    if (!details || isOpen(item)) return
    const button = rowIn(item)
    button.after(details)
    if (button.ariaExpanded) button.ariaExpanded = 'true'
  }

  private close(item: Element): void {
    item.querySelector('.ccl-list__accordion')!.remove()
    rowIn(item).ariaExpanded = 'false'
  }

  private showFound(item: Element, row: unknown, pattern: RegExp): void {
    const underlineIn = (element: Element) => {
      const found = [...element.querySelectorAll('.searchable')].filter((text) => underline(text, pattern))
      return found.length > 0
    }
    underlineIn(item)
    const details = this.createDetails(row)
    if (details && underlineIn(details)) this.open(item, row, details)
  }

  /** Pictures make a row slow to draw, so it is there before them. One that doesn't come changes nothing. */
  private awaitPictures(piece: Element): void {
    if (!piece.querySelector('[data-picture]')) return
    this.pictures ??= new IntersectionObserver(
      (pieces, observer) => {
        for (const { isIntersecting, target } of pieces) {
          if (!isIntersecting) continue
          observer.unobserve(target)
          for (const place of target.querySelectorAll<HTMLElement>('[data-picture]')) loadPicture(place)
        }
      },
      { rootMargin: '200px' },
    )
    this.pictures.observe(piece)
  }

  protected override get answersTaps(): boolean {
    return true
  }

  protected override onTap(event: MouseEvent): void {
    const target = event.target as Element
    const item = target.closest('.ccl-list__row')
    if (!item) return
    const piece = [...this.element.children].indexOf(item.parentElement!)
    const record = this.rows[piece * PIECE + [...item.parentElement!.children].indexOf(item)]
    const trigger = target.closest<HTMLElement>('[data-tap]')
    if (trigger) return this.fire(trigger.dataset.tap!, this, record, trigger, event)
    const row = target.closest<HTMLElement>('.ccl-list__item')
    if (!row) return
    if (row.ariaExpanded === 'true') this.close(item)
    else if (row.ariaExpanded) this.open(item, record)
    this.fire('itemtap', this, row, record, event)
  }

  updateUseDividers(dividers: Dividers | null, old: Dividers | null): void {
    this.swapCls(dividerCls(dividers), dividerCls(old))
  }
}

const { port1, port2 } = new MessageChannel()
const waiting: (() => void)[] = []
port1.onmessage = () => waiting.shift()!()

/** Runs something when the browser has done what is waiting there. Timers would let it idle in between. */
function soon(run: () => void): void {
  waiting.push(run)
  port2.postMessage(null)
}

const isSame = (one: readonly unknown[], other: readonly unknown[] | undefined) =>
  one.length === other?.length && one.every((row, place) => row === other[place])

const rowIn = (item: Element) => item.querySelector<HTMLElement>('.ccl-list__item')!
const isOpen = (item: Element) => item.querySelector('.ccl-list__accordion') !== null

function underline(element: Element, pattern: RegExp): boolean {
  const text = element.textContent
  const found = pattern.exec(text)
  if (!found) return false
  const mark = document.createElement('mark')
  mark.textContent = found[0]
  element.replaceChildren(text.slice(0, found.index), mark, text.slice(found.index + found[0].length))
  return true
}

function loadPicture(place: HTMLElement): void {
  const picture = new Image()
  picture.alt = ''
  picture.onload = () => place.replaceChildren(picture)
  picture.src = place.dataset.picture!
}
