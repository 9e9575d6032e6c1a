import { Component } from '#screen/component'
import { Emitter } from '#screen/events'
import { list, number, text, value } from '#screen/fields'
import { html, type Markup } from '#screen/markup'
import { reducesMotion } from '#screen/motion'
import { reveal, write } from '#screen/template'
import { Accessibility } from '../../external'
import { getIconWithClass } from '../../icons'
import './carousel.css'

/** Draws a page from its record, which is the `position`th of `count`, counted from 0. */
type PageTemplate = (page: never, position: number, count: number) => Markup

/** Milliseconds that a screen reader has for a page before it can be led to the next one. */
const SPOKEN = 1000

/**
 * Pages side by side, of which one stands in the middle. A member swipes, taps a neighbour or uses the arrows. Fires
 * "change" (carousel, position, old position) for every other page, and "animationStarted" and "animationFinished"
 * (carousel) around a move.
 */
export class Carousel extends Component.with({
  /** A page that is a view model or a record is drawn again when it changes. */
  pages: list<unknown>(),
  pageTpl: value<PageTemplate>(),
  /** Of the page in the middle. Bind it before the pages: it waits for them, and begins anew where they are too few. */
  position: number(0),
  /** How much of each neighbour is in sight, in pixels. Without it a page has the whole width. */
  peek: number(0),
  /** What the arrows lead to: "Go to the next card". A page with neighbours in sight needs them only for screen readers and keyboards. */
  arrows: text('page'),
}) {
  static override readonly template = html`
    <div class="ccl-carousel" role="group">
      <button type="button" class="ccl-carousel-previous" ref="previous">${getIconWithClass('chevron_right')}</button>
      <ul class="ccl-carousel-pages" ref="pages" role="list" tabindex="0" aria-live="assertive"></ul>
      <span class="ccl-carousel-place" ref="place" role="text"></span>
      <button type="button" class="ccl-carousel-next" ref="next">${getIconWithClass('chevron_right')}</button>
    </div>`
  static override readonly bindConfig: Record<string, readonly string[]> = { position: ['change'] }

  private stopFollowing: (() => void)[] = []
  private moving = false
  private following = false
  private speaking = false

  protected override initialize(): void {
    super.initialize()
    const strip = this.part('pages')
    this.listen(this.part('previous'), 'click', () => this.leaf(-1))
    this.listen(this.part('next'), 'click', () => this.leaf(1))
    this.listen(strip, 'scroll', () => this.follow())
    this.listen<MouseEvent>(strip, 'click', ({ target, clientX }) => {
      // What lies beside the page in the middle takes no taps of its own.
      if (target === strip) this.move(clientX < strip.getBoundingClientRect().left + strip.clientWidth / 2 ? -1 : 1)
    })
    // Also when it comes into sight.
    const resized = new ResizeObserver(() => this.scrollTo(this.getPosition(), 'instant'))
    resized.observe(strip)
    this.until(() => resized.disconnect())
    this.until(() => this.endFollowing())
  }

  // Moving

  next(): void {
    this.move(1)
  }

  previous(): void {
    this.move(-1)
  }

  private leaf(by: number): void {
    if (this.speaking) return
    this.speaking = Accessibility.getIsScreenReaderOn()
    this.after(SPOKEN, () => {
      this.speaking = false
    })
    this.move(by)
  }

  private move(by: number): void {
    const position = this.getPosition() + by
    if (!this.getPages()?.[position]) return
    if (this.painted && !reducesMotion() && !Accessibility.getIsScreenReaderOn()) this.scrollTo(position, 'smooth')
    else this.setPosition(position)
  }

  /** From one page to the next, in pixels; 0 while it is out of sight. */
  private get step(): number {
    const [first, second] = this.part('pages').children as unknown as HTMLElement[]
    return second ? second.offsetLeft - first!.offsetLeft : 0
  }

  private scrollTo(position: number, behavior: ScrollBehavior): void {
    this.part('pages').scrollTo({ left: position * this.step, behavior })
  }

  private follow(): void {
    const { step } = this
    if (!step) return
    const place = this.part('pages').scrollLeft / step
    const nearest = Math.round(place)
    const moving = Math.abs(place - nearest) * step > 1
    if (moving && !this.moving) this.fire('animationStarted', this)
    const moved = this.moving && !moving
    this.moving = moving
    this.following = true
    this.setPosition(nearest)
    this.following = false
    if (moved) this.fire('animationFinished', this)
  }

  // What it shows

  updatePages(pages: readonly unknown[] | null): void {
    this.endFollowing()
    this.draw(pages ?? [])
    if (pages?.length && this.getPosition() >= pages.length) this.setPosition(0)
    else this.mark()
  }

  private draw(pages: readonly unknown[]): void {
    const template = this.getPageTpl()
    this.part('pages').replaceChildren(
      ...pages.map((page, position) => {
        const place = document.createElement('li')
        const fill = () => write(place, template?.(page as never, position, pages.length) ?? null)
        if (page instanceof Emitter) this.stopFollowing.push(page.on('datachange', fill))
        fill()
        return place
      }),
    )
  }

  private endFollowing(): void {
    for (const stop of this.stopFollowing) stop()
    this.stopFollowing = []
  }

  normalisePosition(position: number | null): number {
    return position ?? 0
  }

  updatePosition(position: number, old: number | null): void {
    this.mark()
    if (old !== null) this.fire('change', this, position, old)
  }

  private mark(): void {
    const position = this.getPosition()
    const places = [...this.part('pages').children] as HTMLElement[]
    places.forEach((place, index) => {
      place.inert = index !== position
    })
    reveal(this.part('previous'), position > 0)
    reveal(this.part('next'), position < places.length - 1)
    write(this.part('place'), places.length > 1 ? `${position + 1} of ${places.length}` : null)
    if (!this.following) this.scrollTo(position, 'instant')
  }

  updatePeek(peek: number): void {
    this.element.classList.toggle('ccl-carousel-peeks', peek > 0)
    this.element.style.setProperty('--peek', `${peek}px`)
  }

  updateArrows(page: string): void {
    this.attribute('aria-label', `Go back to the previous ${page}`, this.part('previous'))
    this.attribute('aria-label', `Go to the next ${page}`, this.part('next'))
  }
}
