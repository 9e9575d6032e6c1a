import { Component } from '#screen/component'
import { number, value, wording } from '#screen/fields'
import { html } from '#screen/markup'
import { write } from '#screen/template'
import { getIconWithClass, type IconName } from '../../icons'
import './empty-state.css'

/** Stands where a list would, when there is nothing in it: says so, and what helps. */
export class EmptyState extends Component.with({
  icon: value<IconName>('info_circle'),
  title: wording(),
  /** Makes the title a heading of that level. */
  titleAriaLevel: number(),
  text: wording(),
}) {
  static override readonly template = html`
    <div class="ccl-emptystate">
      <span ref="icon" class="ccl-picture-circle ccl-picture-circle-small ccl-icon-orange-1"></span>
      <strong ref="title" shows="title"></strong>
      <p shows="text"></p>
    </div>`

  updateIcon(icon: IconName | null): void {
    write(this.part('icon'), getIconWithClass(icon))
  }

  updateTitleAriaLevel(level: number | null): void {
    this.attribute('role', level && 'heading', this.part('title'))
    this.attribute('aria-level', level, this.part('title'))
  }
}
