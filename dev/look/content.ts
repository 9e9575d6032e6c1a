/*
 * Gathers examples of components that tell the user something: messages, warnings, product
 * headers, panels that open, and the foot of a screen. Each is made by a function under its
 * caption, and variants of one component are stacked in a container for comparison. Texts that
 * several examples need are constants. Plain strings, html templates and trustedMarkup are all
 * used for content, depending on whether the text holds tags and how it is put together.
 */
import { BrandFooterBar } from '#ccl/component/branding/brand-footer-bar'
import { Wedge } from '#ccl/component/branding/wedge'
import { BasicMessage } from '#ccl/component/content/basic-message'
import { ConcertinaItem } from '#ccl/component/content/concertina-item'
import { ExpandableProductPanel } from '#ccl/component/content/expandable-product-panel'
import { HeroComponent } from '#ccl/component/content/hero-component'
import { InfoLabel } from '#ccl/component/content/info-label'
import { MessageBox, SoftWarning } from '#ccl/component/content/message-box'
import { ProductDetailsHeader } from '#ccl/component/content/product-details-header'
import { ServiceMessage } from '#ccl/component/content/service-message'
import { TextList } from '#ccl/component/content/text-list'
import { RepExample } from '#ccl/component/layout/panels'
import { InlineSpinner } from '#ccl/component/misc/inline-spinner'
import { Component } from '#screen/component'
import { Container } from '#screen/container'
import { html, trustedMarkup } from '#screen/markup'
import type { Section } from './section'

const message = 'Payments made after 5 pm on a Friday may arrive on Monday.'
/**
 * The text holds links, so it is passed as markup and not as a plain string. Each number is
 * written twice, without blanks in the link and with blanks for the reader; change both together,
 * or the user will dial something other than what is shown.
 */
const call = trustedMarkup(
  `If you're worried, call our fraud team on <a href="tel:08081570917">0808 157 0917</a>, at any time. From abroad it is <a href="tel:+441632960917">+44 1632 960917</a>.`,
)
/**
 * The order here is the order on the screen. The null stands for a message without a variant, and
 * it also decides the title: variant && 'Good to know' yields null for it and the text for the
 * five others. So the first message has no title.
 */
const variants = [null, 'yellow', 'orange', 'red', 'white', 'transparent']

export const content: Section = {
  title: 'Content',
  examples: {
    'messages, from calm to urgent': () =>
      Container.create({
        cls: 'look-stack',
        items: variants.map((variant) => BasicMessage.create({ variant, message, title: variant && 'Good to know' })),
      }),
    'numbers to call': () =>
      Container.create({
        cls: 'look-stack',
        // The same markup goes through two routes, a bare component with the class ccl-cms and a
        // message box of its own. That shows whether the links look right in both.
        items: () => [
          Component.create({ cls: 'ccl-cms', html: call }),
          BasicMessage.create({ variant: 'orange', message: call }),
        ],
      }),
    'before going on': () =>
      Container.create({
        cls: 'look-stack',
        items: () => [
          MessageBox.create({ message: 'You will pay interest from the day we send the money.' }),
          SoftWarning.create({ message: 'Round-ups can take your balance below £0.' }),
        ],
      }),
    'what a campaign is about': () =>
      HeroComponent.create({
        heroImageSrc: 'resources/quillmarsh-ccl/images/account/quenbry.svg',
        mainTitle: 'A little, often, adds up',
        subTitle: 'Set yourself a savings goal and watch it fill, one tap at a time.',
      }),
    'what a product is called': () =>
      ProductDetailsHeader.create({
        productType: 'PersonalLoan',
        contentText: html`<h2>Personal loan</h2><p>From £1,000 to £25,000, for members.</p>`,
      }),
    'what a loan costs': () =>
      RepExample.create({
        // The figures belong together: 4 years are 48 payments, and 48 times £176.94 is £8,493.12.
        // Whoever changes the monthly amount or the term has to work out the total again.
        items: () => [
          TextList.create({
            labelText: html`<p><b>Representative example</b></p><p>If you borrow £7,500 over 4 years at 6.4% APR, you pay £176.94 a month and £8,493.12 in all.</p>`,
          }),
        ],
      }),
    'a picture that narrows': () =>
      Container.create({
        cls: 'look-stack',
        // A wedge is shown with each of its two kinds of content: a picture given by its path, and
        // components given by a function.
        items: () => [
          Wedge.create({ imgSrc: 'resources/quillmarsh-ccl/images/account/corvane.svg' }),
          Wedge.create({ items: () => [Component.create({ html: 'Welcome back' })] }),
        ],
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
            // The content is a function, so the component inside is made only when the item calls
            // it. This item starts expanded, the next one starts without that setting and adds a
            // line of details, and the last has no content at all. Together they cover the cases
            // in which opening differs.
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
        // Content is passed in the same way as for the concertina items, as a function that
        // returns a list, even though there is only one component.
        content: () => [Component.create({ html: 'Your savings are protected up to £120,000.' })],
      }),
    'service message': () =>
      ServiceMessage.create({
        titleText: 'Card payments are slower than usual this morning',
        expandedHtml: 'Your money is safe. There is no need to pay twice.',
      }),
    'foot of a screen': () =>
      Container.create({
        cls: 'look-stack',
        items: [BrandFooterBar.create(), BrandFooterBar.create({ height: 12, horizontalMargin: '20px' })],
      }),
  },
}
