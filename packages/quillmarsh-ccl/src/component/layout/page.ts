import type { Config } from '#screen/component'
import { Container } from '#screen/container'
import { StandardWidthPanel } from './panels'
import './page.css'

/**
 * What a screen says and asks, in one column. Headings, texts, fields and buttons have their sizes and distances from
 * here, so that screens need no styles of their own.
 */
export class Page extends StandardWidthPanel {
  static override readonly defaults: object = { cls: 'ccl-page' } satisfies Config<StandardWidthPanel>
}

/** Items of a page that come and go together. */
export class Group extends Container {
  static override readonly defaults: object = { cls: 'ccl-group' } satisfies Config<Container>
}
