import type { Component } from '#screen/component'
import { Container } from '#screen/container'
import { html } from '#screen/markup'

/** A container whose items stand in a list, in the order they come. Docked ones stand outside it. */
export class ListContainer extends Container {
  static override readonly template = html`<ul role="list"></ul>`

  protected override areaFor(item: Component): HTMLElement {
    return item.getDocked() ? super.areaFor(item) : this.body.appendChild(document.createElement('li'))
  }

  protected override forget(item: Component): void {
    const place = item.element.parentElement
    if (place instanceof HTMLLIElement) place.remove()
    super.forget(item)
  }
}
