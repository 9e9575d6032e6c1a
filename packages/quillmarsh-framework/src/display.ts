import type { CardStack } from '#screen/card-stack'
import type { Component } from '#screen/component'
import { Emitter } from '#screen/events'
import { type Direction, slideIn, slideOut } from '#screen/motion'
import { ApiIndicator } from './external'
import { locationFollows, Navigation, navigationHistory, passages } from './navigation'
import type { Action } from './navigation-history'
import type { View } from './screen'

export interface DisplayOptions {
  showInSubContainer?: boolean
}

/** A screen that waits below a guest's. */
interface Below {
  view: View | null
  showInSubContainer: boolean
  url: string
}

/** Where screens stand: the main stack, and the one that slides up over it in a wrapper of its own. */
export interface Stage {
  main: CardStack
  sub: CardStack
  subWrapper: Component
}

const opposite = { left: 'right', right: 'left' } as const

/**
 * Brings screens before the member. Fires "show" with the screen at each call, and whether it was not there before; then
 * "startanimate", "endanimate" and "viewshown", the last of which may come more than once for a screen. "dialog" tells of one
 * of the phone's that comes over it, and "answered" that the member has answered it, when what their button does is done.
 */
export class Display extends Emitter {
  /** In milliseconds; 0 while a screen reader runs. */
  slideDuration = 200
  /** Between the end of a slide and the word that the screen stands. */
  endAnimationBuffer = 100
  private stage: Stage | null = null
  private subActive = false
  /** How many screens have come in. */
  private changes = 0
  /** What guests lie over, the lowest first. */
  private readonly below: Below[] = []

  setStage(stage: Stage): void {
    this.stage = stage
    this.subActive = false
    stage.subWrapper.hide()
    reachable(stage.main, true)
  }

  private get standing(): Stage {
    if (!this.stage) throw new Error('Container is not overridden')
    return this.stage
  }

  get container(): CardStack {
    return this.subActive ? this.standing.sub : this.standing.main
  }

  get currentView(): View | null {
    return this.stage && (this.container.activeItem as View | null)
  }

  /** Whether a screen is on view, or part of the one that is. What a guest lies over counts as on view. */
  isStanding(view: Component): boolean {
    const standing = [this.below[0]?.view, this.currentView]
    for (let at: Component | null = view; at; at = at.parent) if (standing.includes(at as View)) return true
    return false
  }

  /** Answers false when the screen is on view already. */
  showView(view: View, options: DisplayOptions = {}): boolean {
    passages.arrive()
    return this.bring(view, options)
  }

  /** Makes room for a guest: the screen on view waits below. */
  receiveGuest(): void {
    this.below.push({ view: this.currentView, showInSubContainer: this.subActive, url: location.hash.slice(1) })
  }

  /** Shows what the guest was over. If that has ended, what comes next takes the guest's place. */
  dismissGuest(): void {
    const below = this.below.pop()
    if (below?.view && !below.view.destroyed) this.bring(below.view, below, below.url)
  }

  /** The host has gone on to another screen meanwhile. */
  replaceBelow(view: View, { showInSubContainer = false }: DisplayOptions = {}): void {
    const url = passages.hostUrl
    Object.assign(this.below.at(-1)!, { view, url, showInSubContainer })
  }

  /** With an address, it is a screen that comes back. */
  private bring(view: View, options: DisplayOptions, url?: string): boolean {
    ApiIndicator.extendApiIndicator('Loading...')
    const isNew = this.bringForward(view, options, url)
    this.fire('show', view, isNew)
    ApiIndicator.extendApiIndicator(null)
    return isNew
  }

  private bringForward(view: View, options: DisplayOptions, url?: string): boolean {
    const comesBack = url !== undefined
    const action = navigationHistory.current
    if (comesBack || action) locationFollows(url ?? action!.url)
    if (this.container.activeItem === view) {
      Navigation.canGoBack = true
      return false
    }
    const wantsSub = Boolean(
      (!comesBack && action?.controller.getShowViewsInSubContainer()) ||
        view.getShowInSubContainer() ||
        options.showInSubContainer,
    )
    if (wantsSub === this.subActive) this.bringIn(this.container, view, action, comesBack)
    else if (wantsSub) this.openSub(view)
    else this.closeSub(view)
    return true
  }

  /** Slides a screen into a stack; a return slides the other way. */
  private bringIn(container: CardStack, view: View, action: Action | null, comesBack = false): void {
    const { slide = 'left' } = action?.backFromAction ?? action ?? {}
    if (slide === 'none') {
      view.on('painted', this.arrival(view), { once: true })
      container.setActiveItem(view)
      return
    }
    const direction: Direction = comesBack || action?.backFromAction ? opposite[slide] : slide
    if (container.activeItem) this.fire('startanimate')
    else view.on('painted', () => this.fire('viewshown'), { once: true })
    this.announceEnd(view)
    container.setActiveItem(view, { direction, duration: this.slideDuration })
  }

  private openSub(view: View): void {
    const { main, sub, subWrapper } = this.standing
    this.subActive = true
    reachable(main, false)
    sub.setActiveItem(view)
    subWrapper.show()
    this.fire('startanimate')
    slideIn(subWrapper.element, { direction: 'up', duration: this.slideDuration }, () => {})
    this.announceEnd(view)
  }

  private closeSub(view: View): void {
    const { main, sub, subWrapper } = this.standing
    this.subActive = false
    reachable(main, true)
    this.fire('startanimate')
    slideOut(subWrapper.element, { direction: 'down', duration: this.slideDuration }, () => {
      // Another one may have opened meanwhile.
      if (this.subActive) return
      subWrapper.hide()
      this.fire('endanimate')
      this.fire('viewshown')
      for (const left of [...sub.itemList]) left.cover('card', true)
      sub.removeAll(false)
      Navigation.canGoBack = true
    })
    if (main.activeItem === view) return
    // It stands there from the start: what was on the main stack last may be a guest's, which nobody should see again.
    this.announceEnd(view)
    main.setActiveItem(view)
  }

  private announceEnd(view: View): void {
    const arrive = this.arrival(view)
    setTimeout(() => {
      this.fire('endanimate')
      arrive()
    }, this.slideDuration + this.endAnimationBuffer)
  }

  /** What follows when a screen stands: Back is answered again, unless the next one is coming in already. */
  private arrival(view: View): () => void {
    const change = ++this.changes
    return () => {
      if (change === this.changes && !view.destroyed) view.viewController.onNavigationComplete()
      this.fire('viewshown')
    }
  }
}

/** Takes a stack out of reach of screen readers and the keyboard while another lies over it. */
function reachable(stack: CardStack, yes: boolean): void {
  stack.attribute('aria-hidden', yes ? 'false' : 'true')
  stack.element.inert = !yes
}

export const display = new Display()
