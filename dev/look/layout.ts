import { BrandFooterBar } from '#ccl/component/branding/brand-footer-bar'
import { SecondaryButton } from '#ccl/component/button/basic-button'
import { DynamicDockingContainer } from '#ccl/component/layout/auto-scroll-container'
import { Lightbox } from '#ccl/component/layout/lightbox'
import { StandardWidthPanel, WhiteBackgroundPanel } from '#ccl/component/layout/panels'
import { Component } from '#screen/component'
import { Container } from '#screen/container'
import type { Section } from './section'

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
    'a screen over the others': () => {
      const lightbox = Lightbox.create({ hidden: false })
      lightbox.cards.setActiveItem(screen('As high as it needs to be.'))
      return Container.create({ height: 640, layout: 'fit', items: [lightbox] })
    },
  },
}
