/*
 * Lets the scroll position decide which item is active. Taps, next() and previous() merely scroll;
 * an IntersectionObserver on a thin strip at the centre then reports the item that got there, and
 * follow() makes it the active one. Setting activeItem from elsewhere runs the other way, from
 * updateActiveItem() to a scroll. The scrolling flag keeps the two directions apart, and
 * bringToMiddle() does nothing until the component is painted.
 */
import type { Component, Config } from '#screen/component'
import { list, number, value } from '#screen/fields'
import { html } from '#screen/markup'
import { reducesMotion } from '#screen/motion'
import { AccessibilityHelper } from '../../external'
import { ListContainer } from '../list/list-container'
import './peek-carousel.css'

/**
 * Shows one item and a strip of its neighbours, to swipe or to tap. Fires "activeitemchange" (carousel, item, old item)
 * when another one stands in the middle.
 */
export class PeekCarousel extends ListContainer.with({
  qmItems: list<Component>(),
  activeItem: value<Component>(),
  /** Width of an item, in pixels. */
  itemLength: number(220),
  /** How much of each neighbour is in sight, in pixels. */
  peekWidth: number(50),
}) {
  static override readonly template = html`<ul class="ccl-peekcarousel" role="list" tabindex="0"></ul>`
  static override readonly defaults: object = { layout: 'horizontal' } satisfies Config<ListContainer>
  static override readonly bindConfig: Record<string, readonly string[]> = { activeItem: ['activeitemchange'] }

  private middle!: IntersectionObserver
  private scrolling = false

  protected override prepare(): void {
    // The margins cut 49.9% off each side, so 0.2% of the width is left to count as the middle:
    // 0.8 px of a 400 px carousel. A much wider strip could hold two neighbours at once.
    this.middle = new IntersectionObserver((seen) => this.follow(seen), {
      root: this.element,
      rootMargin: '0px -49.9%',
    })
    this.until(() => this.middle.disconnect())
    this.listen(this.element, 'click', ({ target }) => {
      const tapped = this.itemList.find((item) => item.element.contains(target as Element))
      if (tapped && tapped !== this.getActiveItem()) this.bringToMiddle(tapped, 'smooth')
    })
  }

  protected override initialize(): void {
    super.initialize()
    // Requests to scroll that came before painting were dropped, so the active item is brought in
    // now.
    this.on('painted', () => this.bringToMiddle(this.getActiveItem(), 'instant'))
  }

  next(): void {
    this.move(1)
  }

  previous(): void {
    this.move(-1)
  }

  private move(by: number): void {
    // Without an active item indexOf gives -1, so next() goes to item 0. Past either end the
    // lookup ends in null and the carousel stays put.
    const place = this.itemList.indexOf(this.getActiveItem()!)
    this.bringToMiddle(this.itemList[place + by] ?? null, 'smooth')
  }

  private follow(seen: readonly IntersectionObserverEntry[]): void {
    // While a gap between items crosses the middle no entry intersects, and the last active item
    // stays.
    const entry = seen.find(({ isIntersecting }) => isIntersecting)
    const item = this.itemList.find(({ element }) => element === entry?.target)
    if (!item) return
    // Set around this one call so that updateActiveItem() doesn't jump to the item and cut a
    // running swipe short.
    this.scrolling = true
    this.setActiveItem(item)
    this.scrolling = false
  }

  private bringToMiddle(item: Component | null, behavior: ScrollBehavior): void {
    const place = item?.element.parentElement
    if (!place || !this.painted) return
    // Puts the centre of the item on the centre of the carousel: offset 440, width 220 and a view
    // of 320 give 440 + 110 - 160 = 390. A negative result for the first item is clamped to 0 by
    // the browser.
    const left = place.offsetLeft + place.offsetWidth / 2 - this.element.clientWidth / 2
    const still = reducesMotion() || AccessibilityHelper.getIsScreenReaderOn()
    this.element.scrollTo({ left, behavior: still ? 'instant' : behavior })
  }

  updateQmItems(items: readonly Component[] | null): void {
    this.updateItems(items)
    // Observing an element again has no effect, so items that stay need no check.
    for (const { element } of this.itemList) this.middle.observe(element)
    if (!this.itemList.includes(this.getActiveItem()!)) this.setActiveItem(this.itemList[0] ?? null)
  }

  updateActiveItem(item: Component | null, old: Component | null): void {
    // Screen readers meet one item, and a live carousel lets them say the next.
    for (const { element } of this.itemList) {
      this.attribute('aria-hidden', element === item?.element ? null : 'true', element.parentElement!)
    }
    if (!this.scrolling) this.bringToMiddle(item, 'instant')
    // Nobody moved away from an item that is gone.
    if (item !== old) this.fire('activeitemchange', this, item, old?.destroyed ? null : old)
  }

  updateItemLength(width: number): void {
    this.element.style.setProperty('--item-length', `${width}px`)
  }

  updatePeekWidth(width: number): void {
    this.element.style.setProperty('--peek-width', `${width}px`)
  }
}
