import { Component } from '#screen/component'
import { list } from '#screen/fields'
import { html, type Markup } from '#screen/markup'
import { write } from '#screen/template'
import { shownAndSpoken } from '../../spoken'
import './steps.css'

/** A drawing says nothing to the ear, so a step with one has words of its own for that. */
export type Step = { shown: string; spoken?: string } | { shown: Markup; spoken: string }

const ORDER = ['One', 'Two', 'Three', 'Four', 'Five', 'Six', 'Seven']

/** What to do, one thing after the other. */
export class Steps extends Component.with({ steps: list<Step>([]) }) {
  static override readonly template = html`<ol class="ccl-steps"></ol>`

  updateSteps(steps: readonly Step[] | null): void {
    const items = (steps ?? []).map(
      ({ shown, spoken = String(shown) }, index) =>
        html`<li><div>${shownAndSpoken(shown, `${ORDER[index]}. ${spoken}`)}</div></li>`,
    )
    write(this.element, html`${items}`)
  }
}
