import { CardStack } from '#screen/card-stack'
import type { Component } from '#screen/component'
import { Container } from '#screen/container'
import { flag, number } from '#screen/fields'
import { html } from '#screen/markup'
import { AutoScrollContainer } from './auto-scroll-container'
import './lightbox-container.css'

/** Shows screens over the main one, as high as they ask for. How high that may be at which width is the style sheet's. */
export class LightboxNavigationView extends CardStack.with({
  /** Takes the whole height, whatever the screens ask for. */
  accessibilityMode: flag(false),
  activeItemDesiredHeight: number(),
}) {
  static override readonly template = html`<div class="ccl-lightboxnavigationview"></div>`

  private stopFollowing: () => void = () => {}

  protected override initialize(): void {
    super.initialize()
    this.on('activeitemchange', (_: this, screen: Component) => this.follow(screen))
  }

  /** A screen settles into its height once; what it grows by later scrolls, unless it asks for more. */
  private follow(screen: Component): void {
    this.stopFollowing()
    const scrolls = screen instanceof AutoScrollContainer ? screen : null
    const read = () => this.setActiveItemDesiredHeight(scrolls?.getDesiredHeight() ?? null)
    read()
    this.element.classList.toggle('ccl-always-max-height', Boolean(scrolls?.getAlwaysMaxHeight()))
    if (scrolls) this.stopFollowing = scrolls.on('desiredHeight', read, { once: !scrolls.getAlwaysResize() })
  }

  /** Of the last screen nothing is kept: it may have shown what is the member's own. */
  protected override forget(child: Component): void {
    super.forget(child)
    if (this.activeItem) return
    this.stopFollowing()
    this.stopFollowing = () => {}
  }

  updateActiveItemDesiredHeight(height: number | null): void {
    this.element.style.setProperty('--desired-height', `${height ?? 0}px`)
  }

  updateAccessibilityMode(on: boolean): void {
    this.element.classList.toggle('ccl-accessibility-mode', on)
  }
}

/** Slides up over the main screen with a stack of its own. */
export class LightboxContainer extends Container {
  static override readonly template = html`<div class="ccl-lightbox-container"></div>`
  static override readonly defaults: object = { hidden: true }

  cards!: LightboxNavigationView

  protected override prepare(): void {
    this.cards = this.own(LightboxNavigationView.create())
  }
}
