import { Component } from '#screen/component'
import { value } from '#screen/fields'
import { html } from '#screen/markup'
import { WireRecord } from '#screen/record'
import { sayInPlace } from '../../spoken'
import { AbstractButton } from '../button/abstract-button'
import type { RowTemplate } from './simple-list'

const drawing = {
  tpl: value<RowTemplate>(),
  /** More fields for the template, beside those of the data. */
  extraData: value<object>(),
}

/** A button that a template draws from its data. */
export class TemplateButton extends AbstractButton.with(drawing) {
  static override readonly template = html`<button type="button" class="ccl-list-templatebutton"></button>`

  updateTpl(): void {
    draw(this)
  }

  updateData(): void {
    draw(this)
  }

  updateExtraData(): void {
    draw(this)
  }
}

/** The same without a tap. */
export class TemplateText extends Component.with({ ...drawing, data: value<unknown>() }) {
  override updateHtml(html: unknown, old: unknown): void {
    super.updateHtml(html, old)
    sayInPlace(this.element)
  }

  updateTpl(): void {
    draw(this)
  }

  updateData(): void {
    draw(this)
  }

  updateExtraData(): void {
    draw(this)
  }
}

/** What each was drawn from last. A new one reacts to every setting, but the first of them finds the others in place. */
const drawnFrom = new WeakMap<Component, readonly unknown[]>()

function draw(component: TemplateButton | TemplateText): void {
  const template = component.getTpl()
  const data = component.getData()
  const more = component.getExtraData()
  const from = [template, data, more]
  if (drawnFrom.get(component)?.every((one, place) => one === from[place])) return
  drawnFrom.set(component, from)
  if (!template || data === null) return
  const drawn = template(withMore(data, more) as never)
  component.cover('nothing to say', String(drawn ?? '') === '')
  component.setHtml(drawn)
}

function withMore(data: unknown, more: object | null): unknown {
  return more && typeof data === 'object' ? { ...(data instanceof WireRecord ? data.data : data), ...more } : data
}
