import type { Config } from '#screen/component'
import { Container } from '#screen/container'
import './actions.css'

/**
 * The buttons that a screen leads to, and perhaps a sentence or a tick box before them. They end the screen: the first
 * button always stands where the thumb finds it. Docked at the bottom, they stay there while the rest scrolls.
 */
export class Actions extends Container {
  static override readonly defaults: object = { cls: 'ccl-actions' } satisfies Config<Container>
}
