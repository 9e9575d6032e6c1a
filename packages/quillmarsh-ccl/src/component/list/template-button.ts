import { Component } from '#screen/component'
import { value } from '#screen/fields'
import { html } from '#screen/markup'
import { AbstractButton } from '../button/abstract-button'
import type { RowTemplate } from './simple-list'

/** A button that a template draws from its data. */
export class TemplateButton extends AbstractButton.with({ tpl: value<RowTemplate>() }) {
  static override readonly template = html`<button type="button" class="ccl-list-templatebutton"></button>`

  updateTpl(): void {
    draw(this)
  }

  updateData(): void {
    draw(this)
  }
}

/** The same without a tap. */
export class TemplateText extends Component.with({ tpl: value<RowTemplate>(), data: value<unknown>() }) {
  updateTpl(): void {
    draw(this)
  }

  updateData(): void {
    draw(this)
  }
}

function draw(component: TemplateButton | TemplateText): void {
  const template = component.getTpl()
  const data = component.getData()
  if (template && data !== null) component.setHtml(template(data as never))
}
