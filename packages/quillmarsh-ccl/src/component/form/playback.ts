import { html } from '#screen/markup'
import { captioned } from '../../markup/row'
import { RowGroup } from '../list/row-group'
import type { Played } from './questions'

/** Repeats the questions with their answers: `Playback.create({ binder: { rowItems: '{played}' } })`. */
export class Playback extends RowGroup {
  static override readonly defaults: object = {
    cls: 'ccl-playback',
    itemTpl: ({ label, answer }: Played) => captioned(label, html`<strong>${answer}</strong>`),
  }
}
