import type { Component } from '#screen/component'
import { Container } from '#screen/container'
import { html } from '#screen/markup'

/** A container whose items stand in a list, in the order they come. Docked ones stand outside it. */
export class ListContainer extends Container {
  static override readonly template = html`<ul role="list"></ul>`

  protected override areaFor(item: Component): HTMLElement {
    if (item.getDocked()) return super.areaFor(item)
    const place = this.body.appendChild(document.createElement('li'))
    // A hidden item leaves no room, and no line where there are any.
    const follow = () => {
      place.hidden = item.isCovered
    }
    for (const event of ['show', 'hide']) item.on(event, follow)
    follow()
    return place
  }

  protected override forget(item: Component): void {
    const place = item.element.parentElement
    if (place instanceof HTMLLIElement) place.remove()
    super.forget(item)
  }
}
