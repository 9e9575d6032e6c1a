import type { Component } from '#screen/component'
import { Container, type Items, make } from '#screen/container'
import { flag, number, text, value } from '#screen/fields'
import { html } from '#screen/markup'
import './layout.css'

/**
 * The base of most screens: what is docked at the top and the bottom stays, what lies between scrolls when it has to. It
 * tells how high it would like to be.
 */
export class AutoScrollContainer extends Container.with({
  dockedTop: value<Items>(),
  dockedBottom: value<Items>(),
  contentCls: text(),
  /** Goes back to the top each time the screen is shown. */
  scrollTop: flag(false),
  /** Measured, in pixels: what it needs to show everything. Fires "desiredHeight". */
  desiredHeight: number(),
  /** In the lightbox: always as high as that may be. */
  alwaysMaxHeight: flag(false),
  /** In the lightbox: whether that follows each change of the height, not only the first. */
  alwaysResize: flag(false),
}) {
  static override readonly template = html`
    <div class="ccl-autoscrollcontainer">
      <div ref="top" class="ccl-docked"></div>
      <div ref="scroller" class="ccl-scroller"><div ref="body" class="ccl-scroller-content"></div></div>
      <div ref="bottom" class="ccl-docked"></div>
    </div>`

  private titleBar: Component | null = null

  protected override initialize(): void {
    super.initialize()
    const observer = new ResizeObserver(() => this.measure())
    for (const part of ['top', 'body', 'bottom']) observer.observe(this.part(part))
    this.until(() => observer.disconnect())
    this.on('show', () => this.getScrollTop() && this.scrollToTop())
    const scroller = this.part('scroller')
    this.listen(scroller, 'scroll', () => this.element.classList.toggle('ccl-scrolled', scroller.scrollTop > 0), {
      passive: true,
    })
  }

  private measure(): void {
    if (!this.painted) return
    const scroller = this.part('scroller')
    // There may be nothing to tap in it, and a keyboard scrolls only what it reaches.
    this.attribute('tabindex', scroller.scrollHeight > scroller.clientHeight ? '0' : null, scroller)
    const heights = ['top', 'body', 'bottom'].map((part) => this.part(part).offsetHeight)
    this.setDesiredHeight(heights.reduce((sum, height) => sum + height, 0))
  }

  scrollToTop(): void {
    this.part('scroller').scrollTop = 0
  }

  /** The bar of a screen stands first among what is docked at the top, and stays when the rest is replaced. */
  placeTitleBar(bar: Component): void {
    this.titleBar = bar
    bar.setDocked('top')
    this.insert(0, bar)
  }

  updateDesiredHeight(height: number | null): void {
    if (height !== null) this.fire('desiredHeight', height)
  }

  updateContentCls(cls: string | null, old: string | null): void {
    this.swapCls(cls, old, this.body)
  }

  updateDockedTop(items: Items | null): void {
    this.dock('top', items)
  }

  updateDockedBottom(items: Items | null): void {
    this.dock('bottom', items)
  }

  private dock(side: 'top' | 'bottom', items: Items | null): void {
    const replaced = this.itemList.filter((item) => item.getDocked() === side && item !== this.titleBar)
    for (const item of replaced) item.destroy()
    for (const item of make(items)) {
      item.setDocked(side)
      this.add(item)
    }
  }
}

/** Fills the screen and keeps its content in the middle of what the docked areas leave, or at the top. */
export class DynamicDockingContainer extends AutoScrollContainer.with({ alignTop: flag(false) }) {
  protected override prepare(): void {
    super.prepare()
    this.body.classList.add('ccl-dynamicdockingcontainer')
  }

  updateAlignTop(alignTop: boolean): void {
    this.body.classList.toggle('ccl-body-center', !alignTop)
  }
}
