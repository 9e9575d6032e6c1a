/*
 * Frames the cards for products and applications with a tab bar, whose taps go out as events to
 * ProductsController, which puts the right card in place and writes the activeIndex the bar is
 * bound to.
 */
import { TopTabBar } from '#ccl/component/navigation/tab-bar'
import { screen, TabIndex } from '#framework/screen'
import { forwards } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { CardStack } from '#screen/card-stack'
import { number } from '#screen/fields'

/** The phone's tab for products: one card shows them, the other what the member has applied for. */
export const ProductsAndApplications = screen({
  name: 'Quillmarsh.view.Products.ProductsAndApplications',
  base: CardStack,
  model: model({ activeIndex: number(0) }),
  controller: forwards(['showProducts', 'showApplications']),
  titlebar: { title: 'Products', hairline: false },
  tabNavigation: { index: TabIndex.Apply },
  useActiveItemForTrackState: true,
  // The order of the buttons has to match the numbers in the controller's cards: Products is 0 and
  // Applications is 1.
  items: () => [
    TopTabBar.create({
      buttons: [
        { titleText: 'Products', handler: 'showProducts' },
        { titleText: 'Applications', handler: 'showApplications' },
      ],
      binder: { activeIndex: '{activeIndex}' },
    }),
  ],
})
