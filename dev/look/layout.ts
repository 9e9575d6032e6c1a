/*
 * Shows components that arrange others: docked feet, sidebars, columns, receipts and dialogs.
 * Where a component fills its surroundings, the example puts it in a container of fixed height
 * with the layout 'fit'. Dialogs are made together with the button that opens them, and both are
 * returned in one container. A local helper builds a small sample screen for two of the examples.
 */
import { BrandFooterBar } from '#ccl/component/branding/brand-footer-bar'
import { SecondaryButton } from '#ccl/component/button/basic-button'
import { DynamicDockingContainer } from '#ccl/component/layout/auto-scroll-container'
import { Lightbox } from '#ccl/component/layout/lightbox'
import { LightboxContainer } from '#ccl/component/layout/lightbox-container'
import { ModalPanel } from '#ccl/component/layout/modal-panel'
import { StandardWidthPanel, WhiteBackgroundPanel } from '#ccl/component/layout/panels'
import { ReceiptPanel } from '#ccl/component/layout/receipt-panel'
import { SidebarContainer } from '#ccl/component/layout/sidebar-container'
import { ErrorsInContext } from '#ccl/component/misc/errors-in-context'
import { Component } from '#screen/component'
import { Container } from '#screen/container'
import type { Section } from './section'

/**
 * A plain function that returns a finished component, not the screen of the framework that other
 * examples import. The text is passed on as html, so tags in it would count as markup.
 */
const screen = (html: string) =>
  DynamicDockingContainer.create({
    items: [StandardWidthPanel.create({ items: [Component.create({ html })] })],
    dockedBottom: () => [
      StandardWidthPanel.create({ items: [SecondaryButton.create({ titleText: 'Continue' })] }),
      BrandFooterBar.create(),
    ],
  })

export const layout: Section = {
  title: 'Layout',
  examples: {
    'content in the middle, buttons at the foot': () =>
      Container.create({ height: 320, layout: 'fit', items: [screen('As much as there is to say.')] }),
    'a summary beside the content': () =>
      Container.create({
        height: 240,
        layout: 'fit',
        items: [
          SidebarContainer.create({
            contextItems: () => [Component.create({ html: 'Everyday account: £1,284.50' })],
            // Array.from counts from 0, so 1 is added to get Transaction 1 to Transaction 20. In a
            // height of 240 that leaves 12 pixels for each, even before the button and the foot,
            // so there is more than fits at once.
            items: () => [
              ...Array.from({ length: 20 }, (_, index) => Component.create({ html: `Transaction ${index + 1}` })),
              SecondaryButton.create({ titleText: 'Show more transactions' }),
            ],
            dockedBottom: () => [BrandFooterBar.create()],
          }),
        ],
      }),
    'the widths of a column': () =>
      Container.create({
        cls: 'look-stack',
        items: (['standard', 'product', 'productalternate', 'nested'] as const).map((variant) =>
          StandardWidthPanel.create({
            variant,
            items: [WhiteBackgroundPanel.create({ html: variant, roundCorners: true, roundCornersShadow: true })],
          }),
        ),
      }),
    'a receipt': () =>
      ReceiptPanel.create({ items: () => [Component.create({ html: 'Paid to Tamsin Reed: £46.50' })] }),
    'a dialog as large as a screen': () => {
      const lightbox = Lightbox.create({
        title: 'Choose a picture',
        leftBtnText: 'Cancel',
        // The lightbox is named here while it is still being made. That works because the arrow
        // function runs only on a click, when the constant has its value; a call during create
        // would throw a ReferenceError.
        leftBtnHandler: () => lightbox.hide(),
        rightBtnText: 'Save',
        items: () => [Component.create({ html: 'As much as there is to say.' })],
      })
      const open = SecondaryButton.create({ titleText: 'Change picture', handler: () => lightbox.show() })
      // Button and lightbox exist already, and the function only hands them over. A second call
      // would return the same two, not new ones.
      return Container.create({ items: () => [open, lightbox] })
    },
    'a short explanation': () => {
      const panel = ModalPanel.create({ title: 'AER', text: 'What you would earn if interest were paid once a year.' })
      // Works like the picture dialog above: the handler keeps hold of this panel and shows it on
      // a click.
      const open = SecondaryButton.create({ titleText: 'What is AER?', handler: () => panel.show() })
      return Container.create({ items: () => [open, panel] })
    },
    'its items, or what went wrong': () =>
      Container.create({
        cls: 'look-stack',
        // Both entries get the same items and the same error content, and only errorView differs:
        // null for the first, an empty object for the second. An empty object is still truthy, so
        // it counts as an error view although it says nothing.
        items: () =>
          [null, {}].map((errorView) =>
            ErrorsInContext.create({
              errorView,
              errorConfig: { errorContent: () => [Component.create({ html: 'We can’t show your limit now.' })] },
              items: () => [Component.create({ html: 'Your limit is £1,500.' })],
            }),
          ),
      }),
    'a screen over the others': () => {
      // With hidden: false the lightbox shows at once, so this example needs no button to open it.
      const lightbox = LightboxContainer.create({ hidden: false })
      // The content is set on the inner cards after the container is made, not passed as items.
      // The sample screen brings its own docked foot.
      lightbox.cards.setActiveItem(screen('As high as it needs to be.'))
      return Container.create({ height: 640, layout: 'fit', items: [lightbox] })
    },
  },
}
