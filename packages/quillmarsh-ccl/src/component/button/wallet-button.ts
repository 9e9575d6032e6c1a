import { html } from '#screen/markup'
import { getIconWithClass } from '../../icons'
import { BasicButton } from './basic-button'

/** Puts a card into the phone's wallet. The title is the wallet's name. */
export class WalletButton extends BasicButton {
  static override readonly template = html`
    <button type="button" class="ccl-button">
      ${getIconWithClass('add_to_apple_wallet')}
      <span><small>Add to</small> <span class="ccl-button-title" shows="titleText"></span></span>
    </button>`
  static override readonly defaults: object = { cls: 'ccl-button-wallet', maskOnTap: true }
}
