import { ScopeButton } from '#ccl/component/button/panel-button'
import { Html } from '#ccl/component/content/html'
import { Page } from '#ccl/component/layout/page'
import { RowGroup } from '#ccl/component/list/row-group'
import { content, contentText } from '#framework/cms'
import { screen } from '#framework/screen'
import { ViewController } from '#framework/view-controller'
import type { ViewModel } from '#framework/view-model'
import { savingsKinds } from './kinds'
import { brandFooter, inCatalogue, protection, smallPrint } from './parts'

class ProductTypeListViewController extends ViewController<
  ViewModel,
  { showSavingsProductInformation: [productType: string] }
> {
  onSavingSubProductSelection(panel: ScopeButton): void {
    this.fire('showSavingsProductInformation', panel.getParam() as string)
  }
}

/** The kinds of savings to choose from. */
export const ProductTypeList = screen({
  name: 'Quillmarsh.view.Products.Savings.ProductTypeList',
  ...inCatalogue,
  controller: ProductTypeListViewController,
  titlebar: { title: 'Savings & ISAs' },
  dockedBottom: brandFooter,
  items: () => [
    Page.create({
      items: [
        Html.create({ tag: 'p', html: content('BACT0293'), hidden: !contentText('BACT0293') }),
        RowGroup.create({
          rowItems: Object.entries(savingsKinds).map(([param, { title, scope }]) =>
            ScopeButton.create({
              param,
              title,
              text: content(scope),
              handler: 'onSavingSubProductSelection',
            }),
          ),
        }),
        protection(),
        smallPrint('BACT0308'),
      ],
    }),
  ],
})
