/*
 * Lists the kinds of savings, one button for each entry of savingsKinds, in the order of its keys.
 * The key travels with the button as its param; the view controller reads it back on a tap and
 * fires showProducts with it. A new entry in savingsKinds therefore appears here by itself, and
 * whoever hears the event must know its key.
 */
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

/**
 * The button hands over itself, not its key. The cast to string holds because the params come from
 * Object.entries, whose keys are strings.
 */
class SavingsKindsViewController extends ViewController<ViewModel, { showProducts: [productType: string] }> {
  showProducts(panel: ScopeButton): void {
    this.fire('showProducts', panel.getParam() as string)
  }
}

/** The kinds of savings to choose from. */
export const SavingsKinds = screen({
  name: 'Quillmarsh.view.Products.Savings.ProductTypeList',
  ...inCatalogue,
  controller: SavingsKindsViewController,
  titlebar: { title: 'Savings & ISAs' },
  dockedBottom: brandFooter,
  // Whether the introduction is hidden is decided once, when the items are built, and not by a
  // binding.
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
              handler: 'showProducts',
            }),
          ),
        }),
        protection(),
        smallPrint('BACT0308'),
      ],
    }),
  ],
})
