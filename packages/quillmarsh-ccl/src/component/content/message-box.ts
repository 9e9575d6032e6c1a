import type { Config } from '#screen/component'
import { BasicMessage } from './basic-message'

/** Something to know before going on, read as one phrase. */
export class MessageBox extends BasicMessage {
  static override readonly defaults: object = { role: 'text' } satisfies Config<BasicMessage>
}

/** A word of caution that keeps nobody from going on. */
export class SoftWarning extends MessageBox {
  static override readonly defaults: object = { variant: 'orange' } satisfies Config<BasicMessage>
}
