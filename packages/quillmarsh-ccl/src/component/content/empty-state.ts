import { Component } from '#screen/component'
import { value, wording } from '#screen/fields'
import { html } from '#screen/markup'
import { write } from '#screen/template'
import { getIconWithClass, type IconName } from '../../icons'
import './empty-state.css'

/** Stands where a list would, when there is nothing in it: says so, and what helps. */
export class EmptyState extends Component.with({
  icon: value<IconName>('info_circle'),
  title: wording(),
  text: wording(),
}) {
  static override readonly template = html`
    <div class="ccl-emptystate">
      <span ref="icon" class="ccl-picture-circle ccl-picture-circle-small ccl-icon-orange-1"></span>
      <strong shows="title"></strong>
      <p shows="text"></p>
    </div>`

  updateIcon(icon: IconName | null): void {
    write(this.part('icon'), getIconWithClass(icon))
  }
}
