import { Container } from '#screen/container'
import { html } from '#screen/markup'
import './receipt-panel.css'

/** A sheet that ends as if torn off a roll. */
export class ReceiptPanel extends Container {
  static override readonly template = html`<div class="ccl-receiptpanel"></div>`
}
