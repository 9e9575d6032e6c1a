import { Component } from '#screen/component'
import { flag, list } from '#screen/fields'
import { html } from '#screen/markup'
import { write } from '#screen/template'
import { awaited, row } from '../../markup/row'
import '../../spoken.css'
import '../layout/sheet.css'
import './list.css'
import './waiting-rows.css'

/** How long the bars of a row are, in letters: name, detail and figure. Then they begin again. */
const LENGTHS = [
  [8, 9, 4.5],
  [6.5, 9, 3.5],
  [5, 9, 4.5],
] as const

/** Keeps the place of rows that are on their way, so that nothing moves when they come. */
export class WaitingRows extends Component.with({
  /** How many rows there are in each group. */
  groups: list<number>([2, 1, 1]),
  /** Each row begins with the mark of an account. */
  marks: flag(false),
}) {
  static override readonly template = html`
    <div class="ccl-waitingrows" role="status"><span class="ccl-spoken">Loading</span><div ref="rows" aria-hidden="true"></div></div>`

  updateGroups(): void {
    this.draw()
  }

  updateMarks(): void {
    this.draw()
  }

  private draw(): void {
    let drawn = 0
    const picture = this.getMarks() && html`<span class="ccl-row-mark"></span>`
    const next = () => {
      const [title, detail, figure] = LENGTHS[drawn++ % LENGTHS.length]!.map(awaited)
      return html`<li><div class="ccl-item">${row({ picture, title, detail, figure })}</div></li>`
    }
    const groups = this.getGroups().map(
      (rows) => html`
        <div><div class="ccl-group-name">${awaited(8)}</div>
        <ul class="ccl-sheet ccl-dividers ccl-balances">${Array.from({ length: rows }, next)}</ul></div>`,
    )
    write(this.part('rows'), html`${groups}`)
  }
}
