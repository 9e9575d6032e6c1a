import type { Component } from './component'
import { Container } from './container'
import { type Slide, slideIn, slideOut } from './motion'

/** Shows one of its items at a time and slides from one to the next. Items that leave stay alive until somebody ends them. */
export class CardStack extends Container {
  static override readonly defaults: object = { layout: 'card' }

  #active: Component | null = null
  /** On view as well, until the slide has ended. */
  #leaving: Component | null = null
  #finishSlide: (() => void) | null = null

  get activeItem(): Component | null {
    return this.#active
  }

  /**
   * Brings an item to the front, adding it where it is new. The one that leaves is hidden, and says so, when its slide has
   * ended: until then the member still sees it.
   */
  setActiveItem(item: Component, slide: Slide | null = null): void {
    if (item === this.#active) return
    this.#finishSlide?.()
    const leaving = this.#active
    this.#active = item
    if (!this.itemList.includes(item)) this.add(item)
    if (item.isCovered) item.cover('card', false)
    else item.fire('show', item)
    this.fire('activeitemchange', this, item, leaving)
    if (!leaving) return
    this.#leaving = leaving
    let ended = false
    const hide = () => {
      ended = true
      this.#finishSlide = null
      this.#leaving?.cover('card', true)
      this.#leaving = null
    }
    if (!slide) return hide()
    const ends = [slideOut(leaving.element, slide, () => {}), slideIn(item.element, slide, hide)]
    // One of no duration has ended already.
    if (ended) return
    this.#finishSlide = () => {
      for (const end of ends) end()
    }
  }

  /** Where an item ends on its way in, the one that it came over stays. */
  protected override forget(child: Component): void {
    if (child === this.#leaving) this.#leaving = null
    if (child === this.#active) {
      const stays = this.#leaving
      this.#leaving = null
      this.#finishSlide?.()
      this.#active = stays
      if (stays) this.fire('activeitemchange', this, stays, child)
    }
    super.forget(child)
  }
}
