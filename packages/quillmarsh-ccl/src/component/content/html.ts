import { Component } from '#screen/component'
import { text } from '#screen/fields'

/** A text in an element of its own kind, such as `Html.create({ tag: 'h1', html: '...' })`. */
export class Html extends Component.with({ tag: text('div') }) {
  protected override prepare(): void {
    const { tag } = this.initial as { tag?: string }
    this.element = document.createElement(tag ?? 'div')
    // The first level is the title bar's.
    if (tag === 'h1') this.element.ariaLevel = '2'
  }
}
