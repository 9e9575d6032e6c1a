import { Component } from '#screen/component'
import { list, type Wording } from '#screen/fields'
import { html } from '#screen/markup'
import './steps.css'

export interface Step {
  shown: Wording
  /** For the ear, where that is not what the eye reads: a drawing says nothing. */
  spoken?: string
}

const ORDER = ['One', 'Two', 'Three', 'Four', 'Five', 'Six', 'Seven']

/** What to do, one thing after the other. */
export class Steps extends Component.with({ steps: list<Step>([]) }) {
  static override readonly template = html`<ol class="ccl-steps"></ol>`

  updateSteps(steps: readonly Step[] | null): void {
    this.element.innerHTML = html`${(steps ?? []).map(
      ({ shown, spoken = shown }, index) => html`
        <li>
          <span class="ccl-steps-shown" aria-hidden="true">${shown}</span>
          <span class="ccl-steps-spoken">${ORDER[index]}. ${spoken}</span>
        </li>`,
    )}`.source
  }
}
