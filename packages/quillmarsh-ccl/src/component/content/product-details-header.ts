import { Component } from '#screen/component'
import { text, wording } from '#screen/fields'
import { html } from '#screen/markup'
import { fill } from '#screen/template'
import { getIconWithClass, type IconName } from '../../icons'
import './notice.css'
import './product-details-header.css'

const pictures: Readonly<Record<string, IconName>> = {
  CurrentAccount: 'current_accounts',
  CreditCard: 'credit_card',
  PersonalLoan: 'personal_loan',
}

/** What a product is called and who it is for, below a picture of its kind. */
export class ProductDetailsHeader extends Component.with({
  /** A heading and a paragraph. */
  contentText: wording(),
  productType: text(),
}) {
  static override readonly template = html`
    <div class="ccl-productdetailsheader">
      <div ref="picture" class="ccl-picture-circle" hidden></div>
      <div shows="contentText" class="ccl-cms"></div>
    </div>`

  updateProductType(type: string | null): void {
    fill(this.part('picture'), getIconWithClass(pictures[type ?? ''] ?? null))
  }
}
