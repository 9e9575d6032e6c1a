import { Component } from '#screen/component'
import { wording } from '#screen/fields'
import { html } from '#screen/markup'

/** A text of the society's with its lists and paragraphs. */
export class TextList extends Component.with({ labelText: wording() }) {
  static override readonly template =
    html`<div class="ccl-textlist-content"><div shows="labelText" class="ccl-cms"></div></div>`
}
