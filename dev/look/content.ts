import { BrandFooterBar } from '#ccl/component/branding/brand-footer-bar'
import { BasicMessage } from '#ccl/component/content/basic-message'
import { ConcertinaItem } from '#ccl/component/content/concertina-item'
import { ExpandableProductPanel } from '#ccl/component/content/expandable-product-panel'
import { InfoLabel } from '#ccl/component/content/info-label'
import { ServiceMessage } from '#ccl/component/content/service-message'
import { InlineSpinner } from '#ccl/component/misc/inline-spinner'
import { Component } from '#screen/component'
import { Container } from '#screen/container'
import { trustedMarkup } from '#screen/markup'
import type { Section } from './section'

const message = 'Payments made after 5 pm on a Friday may arrive on Monday.'
const variants = [null, 'yellow', 'orange', 'red', 'white', 'transparent']

export const content: Section = {
  title: 'Content',
  examples: {
    'messages, from calm to urgent': () =>
      Container.create({
        cls: 'look-stack',
        items: variants.map((variant) => BasicMessage.create({ variant, message, title: variant && 'Good to know' })),
      }),
    'something is on its way': () => InlineSpinner.create({ text: 'Please wait...' }),
    'an explanation on demand': () =>
      InfoLabel.create({
        html: trustedMarkup(
          'You earn 4.10% AER {info}<b>AER</b> shows what you would earn if interest were "paid and added" each year.{/info} on up to £5,000.',
        ),
      }),
    'what opens and closes': () =>
      Container.create({
        items: [
          ConcertinaItem.create({
            titleText: 'Where do I find my sort code?',
            titleLevel: 3,
            expanded: true,
            content: () => [Component.create({ html: 'On the front of your card, below your name.' })],
          }),
          ConcertinaItem.create({
            titleText: 'How long does a payment take?',
            titleLevel: 3,
            detailsText: 'To accounts in the UK',
            content: () => [Component.create({ html: 'A few seconds, nearly always.' })],
          }),
          ConcertinaItem.create({ titleText: 'Nothing more to say', titleLevel: 3 }),
        ],
      }),
    'a product that tells more': () =>
      ExpandableProductPanel.create({
        leftImage: 'fscs',
        titleText: 'Protecting your money',
        detailsText: 'Learn more about the Financial Services Compensation Scheme.',
        content: () => [Component.create({ html: 'Your savings are protected up to £120,000.' })],
      }),
    'service message': () =>
      ServiceMessage.create({
        titleText: 'Card payments are slower than usual this morning',
        expandedHtml: 'Your money is safe. There is no need to pay twice.',
      }),
    'foot of a screen': () => BrandFooterBar.create(),
  },
}
