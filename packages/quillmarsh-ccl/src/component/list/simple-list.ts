import { filterRecords, type SearchField } from '#framework/search'
import { Component } from '#screen/component'
import { flag, list, text, value } from '#screen/fields'
import { rescueFocus } from '#screen/focus'
import { html, type Markup } from '#screen/markup'
import { type Dividers, dividerCls } from './dividers'
import '../layout/sheet.css'
import './list.css'

/** Draws a row from its record. */
export type RowTemplate = (row: never) => Markup | null

/** Rows that are drawn in one go. Some more than a phone shows at once. */
const BATCH = 20
/** Milliseconds of drawing between two moments for taps and scrolling: half a frame, the browser needs the rest. */
const SLICE = 6
/** From this many rows on, those out of sight are left for later. */
const LONG = 100

const drawnFrom = new Set([
  'data',
  'itemTpl',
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
 * What a member searches for is underlined where a row shows it in elements of class "searchable".
 */
export class SimpleList extends Component.with({
  data: value<readonly unknown[]>(),
  itemTpl: value<RowTemplate>(),
  /** Below the row and outside its tap: the place for buttons of its own. */
  secondaryItemTpl: value<RowTemplate>(),
  /** Details that a tap on the row shows and hides. A search opens them where it finds something in them. */
  accordionTpl: value<RowTemplate>(),
  ignoreAccordionTap: flag(false),
  itemCls: value<string | ((row: never) => string)>(),
  /** What rows that follow one another have in common, such as their day. It stands above them, and they share a sheet. */
  headingTpl: value<(row: never) => string>(),
  /** Each row is a button. */
  tappable: flag(true),
  useDividers: value<Dividers>(false),
  filterFields: list<SearchField<never>>([]),
  filterText: text(),
}) {
  static override readonly template = html`<ul class="ccl-simplelist" role="list"></ul>`

  private rows: readonly unknown[] = []
  /** Counts the times it began to draw, so that a slice knows when it comes too late. */
  private drawing = 0

  protected override initialize(): void {
    super.initialize()
    this.takeTaps()
    this.draw()
  }

  protected override react(name: string, now: unknown, old: unknown): void {
    super.react(name, now, old)
    if (this.drawing && drawnFrom.has(name)) this.draw()
  }

  private draw(): void {
    const drawing = ++this.drawing
    const data = this.getData()
    if (!data) return
    const { rows, pattern } = filterRecords(
      data,
      this.getFilterFields() as SearchField<unknown>[],
      this.getFilterText(),
    )
    this.fire('recordsPassedFilter', rows, pattern)
    if (drawing !== this.drawing) return
    this.rows = rows
    rescueFocus(this.element)
    // From the end: that spares the browser much of its bookkeeping for rows out of sight.
    while (this.element.lastChild) this.element.lastChild.remove()
    this.element.classList.toggle('ccl-simplelist-long', rows.length > LONG)
    this.drawSlice(0, 0, pattern)
  }

  private drawSlice(from: number, milliseconds: number, pattern: RegExp | null): void {
    const { drawing, rows } = this
    const end = performance.now() + milliseconds
    let next = from
    do {
      this.drawBatch(rows.slice(next, next + BATCH), pattern)
      next += BATCH
    } while (next < rows.length && performance.now() < end)
    if (next >= rows.length) return
    this.after(0, () => drawing === this.drawing && this.drawSlice(next, SLICE, pattern))
  }

  private drawBatch(rows: readonly unknown[], pattern: RegExp | null): void {
    const { element } = this
    const drawn = element.childElementCount
    element.insertAdjacentHTML('beforeend', html`${rows.map((_, index) => this.item(drawn + index))}`.source)
    if (pattern) for (const item of [...element.children].slice(drawn)) this.showFound(item, pattern)
  }

  private item(position: number): Markup {
    const row = this.rows[position]
    const draw = (template: RowTemplate | null) => template?.(row as never)
    const itemCls = this.getItemCls()
    const cls = typeof itemCls === 'function' ? itemCls(row as never) : itemCls
    const details = draw(this.getAccordionTpl())
    const opens = details && !this.getIgnoreAccordionTap()
    const content = draw(this.getItemTpl())
    const item = html`${
      this.getTappable()
        ? html`<button type="button" class="ccl-list__item ccl-item"${opens && html` aria-expanded="false"`}>${content}</button>`
        : html`<div class="ccl-list__item ccl-item">${content}</div>`
    }${details && html`<div class="ccl-list__accordion" hidden>${details}</div>`}${draw(this.getSecondaryItemTpl())}`
    const heading = this.headingOf(position)
    if (heading === null) return html`<li${cls && html` class="${cls}"`}>${item}</li>`
    const [begins, ends] = [this.headingOf(position - 1) !== heading, this.headingOf(position + 1) !== heading]
    return html`<li class="${cls}${begins && ' ccl-list__first'}${ends && ' ccl-list__last'}">${
      begins && html`<h2 class="ccl-group-name searchable">${heading}</h2>`
    }<div class="ccl-list__part">${item}</div></li>`
  }

  private headingOf(position: number): string | null {
    const row = this.rows[position]
    return row === undefined ? null : (this.getHeadingTpl()?.(row as never) ?? null)
  }

  private showFound(item: Element, pattern: RegExp): void {
    for (const element of item.querySelectorAll('.searchable')) underline(element, pattern)
    if (item.querySelector('.ccl-list__accordion mark')) expand(item, true)
  }

  protected override get answersTaps(): boolean {
    return true
  }

  protected override onTap(event: MouseEvent): void {
    const target = event.target as Element
    const index = [...this.element.children].findIndex((item) => item.contains(target))
    const record = this.rows[index]
    const trigger = target.closest<HTMLElement>('[data-tap]')
    if (trigger) return this.fire(trigger.dataset.tap!, this, record, trigger, event)
    const row = target.closest<HTMLElement>('.ccl-list__item')
    if (!row) return
    if (row.ariaExpanded) expand(this.element.children[index]!, row.ariaExpanded === 'false')
    this.fire('itemtap', this, row, record, event)
  }

  updateUseDividers(dividers: Dividers | null, old: Dividers | null): void {
    this.swapCls(dividerCls(dividers), dividerCls(old))
  }
}

function expand(item: Element, open: boolean): void {
  item.querySelector<HTMLElement>('.ccl-list__accordion')!.hidden = !open
  const row = item.querySelector('.ccl-list__item')!
  if (row.ariaExpanded) row.ariaExpanded = String(open)
}

function underline(element: Element, pattern: RegExp): void {
  const text = element.textContent
  const found = pattern.exec(text)
  if (!found) return
  const mark = document.createElement('mark')
  mark.textContent = found[0]
  element.replaceChildren(text.slice(0, found.index), mark, text.slice(found.index + found[0].length))
}
