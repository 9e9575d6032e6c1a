import { html } from '#screen/markup'
import './quick-balance-picture.css'

/** A phone with two balances on it. */
export const quickBalancePicture = html`
  <div class="quick-balance-image" role="img" aria-label="Example of Quick Balance feature displayed on a device.">
    <dl aria-hidden="true">
      <dt>Current account</dt><dd>£842.16</dd>
      <dt>Rainy day</dt><dd>£1,250.00</dd>
    </dl>
  </div>`
