import type { SlideMenu } from '#ccl/component/navigation/slide-menu'
import { Accessibility } from '#ccl/external'
import { sourceComponent, trackUserAction } from '#ccl/user-action'
import { Container } from '#screen/container'
import { flag, value } from '#screen/fields'
import { html } from '#screen/markup'
import './slide-container.css'

/** The slide in the style sheet has surely ended, in milliseconds. */
const SLIDE = 300
/** From here on a finger means to drag, in pixels. */
const DRAG = 10
/** How far a slow drag goes before it opens or closes the menu, in pixels. */
const THRESHOLD = 100
/** A faster drag is a flick, which does so at any length, in pixels per millisecond. */
const FLICK = 1
/** A flick is measured over no more than this, in milliseconds. */
const STRETCH = 300

interface Drag {
  x: number
  y: number
  /** Of the menu, known once the finger has gone sideways. */
  width: number | null
  /** Where the stage stands: 0 when closed, minus the menu's width when open. */
  offset: number
  /** Where and when the present stretch began. */
  since: { offset: number; time: number }
}

/** All of it slides aside to show the side menu below, by a drag or by a title bar's button. */
export class SlideContainer extends Container.with({
  /** Made when it is first opened. */
  menu: value<() => SlideMenu>(),
  /** Whether the menu can be opened. */
  enabled: flag(false),
}) {
  static override readonly template = html`
    <div class="slider">
      <div ref="menu" class="slider-menu" inert></div>
      <div ref="stage" class="slider-stage">
        <main ref="body"></main>
        <button ref="mask" type="button" class="slider-mask" aria-label="Main menu open. Select to close." hidden>
        </button>
      </div>
    </div>`
  static override readonly defaults: object = { layout: 'fit' }

  isOpen = false
  private slideMenu: SlideMenu | null = null
  private drag: Drag | null = null

  protected override initialize(): void {
    super.initialize()
    const stage = this.part('stage')
    this.listen(this.part('mask'), 'click', () => this.close())
    this.listen<PointerEvent>(stage, 'pointerdown', (event) => this.beginDrag(event))
    this.listen<PointerEvent>(stage, 'pointermove', (event) => this.followDrag(event))
    this.listen<PointerEvent>(stage, 'pointerup', (event) => this.endDrag(event))
    this.listen(stage, 'pointercancel', () => this.slideTo(this.isOpen))
  }

  /** Sideways drags are the menu's while it can be opened; up and down they stay the browser's. */
  updateEnabled(enabled: boolean): void {
    this.element.classList.toggle('slider-enabled', enabled)
    if (!enabled) this.close()
  }

  open(): void {
    if (!this.getEnabled() || this.isOpen) return
    this.slideTo(true)
    Accessibility.setActiveComponent(this.slideMenu!)
    trackUserAction(sourceComponent.Hamburger, 'reveal')
  }

  close(): void {
    if (!this.isOpen && !this.drag) return
    this.slideTo(false)
    Accessibility.setActiveComponentToCurrentView()
  }

  /** Lets go of a drag and slides to one of the two states. Only what is in view can be reached. */
  private slideTo(isOpen: boolean): void {
    this.drag = null
    this.isOpen = isOpen
    this.place(null)
    this.element.classList.toggle('slider-open', isOpen)
    this.part('menu').inert = !isOpen
    this.body.inert = isOpen
    this.part('mask').hidden = !isOpen
    if (isOpen) this.showMenu()
    else this.after(SLIDE, () => this.isOpen || this.drag || this.slideMenu?.hide())
  }

  private showMenu(): void {
    this.slideMenu ??= this.own(this.getMenu()!(), this.part('menu'))
    this.slideMenu.show()
  }

  /** Under the finger the menu moves at a quarter of the stage's speed; with null both go where the style sheet says. */
  private place(drag: Drag | null): void {
    const { offset = 0, width } = drag ?? {}
    this.element.classList.toggle('slider-dragged', Boolean(width))
    this.part('stage').style.transform = width ? `translateX(${offset}px)` : ''
    this.part('menu').style.transform = width ? `translateX(${(width + offset) / 4}px)` : ''
  }

  private beginDrag({ isPrimary, pointerType, clientX: x, clientY: y, timeStamp: time }: PointerEvent): void {
    if (!this.getEnabled() || !isPrimary || pointerType === 'mouse') return
    this.drag = { x, y, width: null, offset: 0, since: { offset: 0, time } }
  }

  private followDrag({ clientX, clientY, timeStamp, pointerId }: PointerEvent): void {
    const { drag } = this
    if (!drag) return
    const moved = clientX - drag.x
    if (drag.width === null) {
      if (Math.hypot(moved, clientY - drag.y) < DRAG) return
      if (Math.abs(clientY - drag.y) >= Math.abs(moved)) {
        this.drag = null
        return
      }
      this.part('stage').setPointerCapture(pointerId)
      this.showMenu()
      drag.width = this.part('menu').offsetWidth
      drag.offset = drag.since.offset = this.isOpen ? -drag.width : 0
    }
    drag.offset = Math.min(0, Math.max(-drag.width, moved - (this.isOpen ? drag.width : 0)))
    if (timeStamp - drag.since.time > STRETCH) drag.since = { offset: drag.offset, time: timeStamp }
    this.place(drag)
  }

  private endDrag({ timeStamp }: PointerEvent): void {
    const { drag } = this
    this.drag = null
    if (!drag?.width) return
    const flicked = drag.offset - drag.since.offset
    const isFlick = Math.abs(flicked) >= DRAG && Math.abs(flicked) >= FLICK * (timeStamp - drag.since.time)
    const travelled = Math.abs(drag.offset + (this.isOpen ? drag.width : 0))
    const opens = isFlick ? flicked < 0 : travelled > THRESHOLD !== this.isOpen
    if (opens === this.isOpen) this.slideTo(opens)
    else if (opens) this.open()
    else this.close()
  }
}
