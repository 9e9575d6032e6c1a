import type { Config } from '#screen/component'
import { IconButton } from './icon-button'

/** A button at an end of the title bar: a word, or an icon that its spoken text explains. */
export class TitlebarButton extends IconButton {
  static override readonly defaults: object = {
    cls: 'ccl-titlebar-button',
    maskOnTap: true,
  } satisfies Config<IconButton>
}
