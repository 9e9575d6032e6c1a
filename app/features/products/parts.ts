import './parts.css'
import { BrandFooterBar } from '#ccl/component/branding/brand-footer-bar'
import { EmptyState } from '#ccl/component/content/empty-state'
import { ExpandableProductPanel } from '#ccl/component/content/expandable-product-panel'
import { Html } from '#ccl/component/content/html'
import { DynamicDockingContainer } from '#ccl/component/layout/auto-scroll-container'
import { content } from '#framework/cms'
import { accessibleTelLinks } from '#framework/formatters/links'
import { TabIndex } from '#framework/screen'
import { Component, type Config } from '#screen/component'

/** What the screens of the catalogue have in common. */
export const inCatalogue = {
  base: DynamicDockingContainer,
  alignTop: true,
  tabNavigation: { index: TabIndex.Apply },
}

/** A page about one product is called by its name. */
export const productTitlebar = {
  binder: { title: '{product.ProductName}', titleScreenReaderText: 'Learn more about our {product.ProductName}' },
}

export const brandFooter = () => [BrandFooterBar.create()]

/** Says how members' money is protected. */
export const protection = (config: Config<ExpandableProductPanel> = {}) =>
  ExpandableProductPanel.create({
    leftImage: 'fscs',
    titleText: 'Protecting your money',
    detailsText: 'Learn more about the Financial Services Compensation Scheme.',
    content: () => [Component.create({ cls: 'ccl-cms', html: content('BACT0238') })],
    ...config,
  })

/** The small words at the end of a page. */
export const smallPrint = (key: string, config: Config<Html> = {}) =>
  Html.create({ cls: 'ccl-text-body-small ccl-cms', html: accessibleTelLinks(content(key)), ...config })

export const nothingThere = (hidden: string) =>
  EmptyState.create({ title: content('BAMSG0368'), text: content('BAMSG0349'), binder: { hidden } })
