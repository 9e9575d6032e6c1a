import type { Items } from '#screen/container'
import { flag, value } from '#screen/fields'
import { html } from '#screen/markup'
import { AutoScrollContainer } from './auto-scroll-container'
import { Group } from './page'
import './sidebar-container.css'

/**
 * A screen with a summary beside its items where there is room, each scrolling by itself. Otherwise it stands above them
 * and scrolls along.
 */
export class SidebarContainer extends AutoScrollContainer.with({
  contextItems: value<Items>(),
  /** One above the other at every width. */
  accessibilityMode: flag(false),
}) {
  static override readonly template = html`
    <div class="ccl-autoscrollcontainer ccl-sidebarcontainer">
      <div ref="top" class="ccl-docked"></div>
      <div ref="scroller" class="ccl-scroller">
        <div ref="context" class="ccl-sidebar-context"></div>
        <div ref="body" class="ccl-scroller-content ccl-group"></div>
      </div>
      <div ref="bottom" class="ccl-docked"></div>
    </div>`

  private readonly context = Group.create()

  protected override prepare(): void {
    super.prepare()
    this.own(this.context, this.part('context'))
  }

  updateContextItems(items: Items | null): void {
    this.context.updateItems(items)
  }

  updateAccessibilityMode(on: boolean): void {
    this.element.classList.toggle('ccl-accessibility-mode', on)
  }

  override scrollToTop(): void {
    super.scrollToTop()
    this.body.scrollTop = 0
  }
}
