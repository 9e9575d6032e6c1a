/*
 * Holds the pages for two prompts, isa and loan, as ready data: texts, HTML fragments, ordered
 * slots and where the buttons lead. The pictures are put together when the module loads: SVG
 * fragments are joined as text, wrapped to a given size and turned into a data URI, so a page
 * needs no further request for them. Plants have their foot at y 124, so the heights 14, 36 and 58
 * put the tops of their stems at 110, 88 and 66. The sign's shapes reach 22.5 across, which the
 * scale of 1.33 brings to about 30 of the 32 available.
 */
import type { ReceptionPageModel } from '#model/campaigns/reception-page'
import type { Answer } from '../operation'

/** Campaigns carry their pictures with them. */
const picture = (width: number, height: number, drawing: string) =>
  `data:image/svg+xml;base64,${Buffer.from(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" width="${width}" height="${height}">${drawing}</svg>`,
  ).toString('base64')}`

/**
 * Drawn for a view box of 350 by 150, the size that both hero pictures pass. The first path fills
 * all of it with an opaque sky, so this text has to come before whatever stands in the landscape,
 * or the sky would cover it. The sun and two ranges of hills follow, the front one last. Both
 * ranges close along the lower edge: the back one ends at y 56 and drops 94, the front one ends at
 * 106 and drops 44, each to 150. In a taller picture they would leave a strip below them bare.
 */
const LANDSCAPE =
  '<path fill="#dcebe5" d="M0 0h350v150H0z"/><circle cx="286" cy="40" r="20" fill="#efb64a"/><path fill="#b5d3c7" d="M0 92q70-44 150-14t200-22v94H0z"/><path fill="#7fae9c" d="M0 124q110-30 200-8t150-10v44H0z"/>'

/** As high as the money has grown. */
const plant = (x: number, height: number) =>
  `<g transform="translate(${x} 124)"><path d="M0 0v-${height}" stroke="#0f5140" stroke-width="3"/><path fill="#0f5140" d="M0-${height}q-18 2-20-14 18-2 20 14m0 0q18 2 20-14-18-2-20 14"/><path fill="#c9703f" d="M-14-2h28l-4 20h-20z"/></g>`

/**
 * Uses the landscape's coordinates directly, without a shift such as the plants have. The body
 * spans x 96 to 248 and ends at y 121, and the stripe covers its lowest 24 units. The wheels have
 * their centres at y 122 and a radius of 13, so they reach down to 135. They come after the body,
 * which would otherwise hide their upper halves. The hubs share the wheels' centres, so a wheel
 * and its hub have to move together.
 */
const VAN =
  '<path fill="#f5f3ee" d="M96 70q0-12 12-12h92q10 0 16 9l14 21 12 4q6 2 6 9v20H96z"/><path fill="#c9703f" d="M96 97h152v24H96z"/><path fill="#0f5140" d="M108 68h26v20h-26zm34 0h26v20h-26zm34 0h20q6 0 9 6l8 14h-37z"/><g fill="#23302b"><circle cx="126" cy="122" r="13"/><circle cx="216" cy="122" r="13"/></g><g fill="#f5f3ee"><circle cx="126" cy="122" r="5"/><circle cx="216" cy="122" r="5"/></g>'

/** The society's own sign. */
const VILLAGE =
  '<g transform="scale(1.33)"><path fill="#0e5245" d="M1.5 15.5v-5L4.75 7.5 8 10.5v5ZM9 15.5V7.5L12.75 3.75 16.5 7.5v8ZM17.5 15.5v-4l2.5-2.3 2.5 2.3v4Z"/><path fill="none" stroke="#0e5245" stroke-width="1.75" stroke-linecap="round" d="M1.5 19.5c1.75-1.4 3.5-1.4 5.25 0s3.5 1.4 5.25 0 3.5-1.4 5.25 0 3.5 1.4 5.25 0"/></g>'

/** What a campaign tells before it leads on, by its prompt. */
export const receptionPages: Readonly<Record<string, Answer<ReceptionPageModel>>> = {
  isa: {
    PromptTitleText: 'Your ISA allowance',
    HeroImage: picture(350, 150, LANDSCAPE + plant(92, 14) + plant(168, 36) + plant(244, 58)),
    HeroImageMainTitle: 'Keep all that your savings earn',
    HeroImageSubTitle: 'You can still pay into your ISA until 5 April',
    MainContent:
      "<p>What an ISA earns is yours, without tax. Each tax year you can pay in up to £20,000, and what you don't use is gone on 6 April.</p><p>Any amount helps. You can take it out again whenever you like.</p>",
    DynamicSlotList: [
      {
        Component: 'Concertina',
        Title: 'How much may I still pay in?',
        Content: '<p>Open your ISA and look at its Portfolio details. They say how much is left for this tax year.</p>',
        Order: '1',
      },
      {
        Component: 'Concertina',
        Title: 'What if I have an ISA elsewhere?',
        Content: "<p>Bring it with you. Ask us to move it, and it won't count towards this year's allowance.</p>",
        Order: '2',
      },
      { Component: 'FSCS', Order: '3' },
      {
        Component: 'Logo',
        Logo: picture(32, 32, VILLAGE),
        AccessibilityAltTag: 'Quillmarsh, the society by the water',
        Order: '4',
      },
    ],
    TermsAndConditions:
      '<p>You need to be 18 or over and live in the UK. Tax rules may change, and what they mean for you depends on your circumstances.</p>',
    PrimaryButtonActionText: 'Pay into my ISA',
    DestinationType: 'payments_hub',
    EngagementAction: 'Application Selected',
    SecondaryButtonActionText: 'Back to my accounts',
    SecondaryButtonDestinationType: 'accounts_summary',
  },
  loan: {
    PromptTitleText: 'Loans for members',
    HeroImage: picture(350, 150, LANDSCAPE + VAN),
    HeroImageMainTitle: 'For your next big step',
    HeroImageSubTitle: 'Borrow from £1,000 to £25,000',
    MainContent:
      '<p>You know each payment before you begin, and it never changes. Pay some of it back early whenever you like.</p><ul><li>See what it costs in a minute</li><li>Looking never affects your credit score</li></ul>',
    DynamicSlotList: [
      {
        Component: 'RepExample',
        Content:
          '<p><strong>Representative example</strong></p><p>Borrow £10,000 over 5 years at 6.4% APR: 60 payments of £194.35, £11,661.00 in all.</p>',
        Order: '1',
      },
      {
        Component: 'ComplianceMessage',
        Content: '<p>Think carefully before you borrow. Payments that you miss can make it harder to get credit.</p>',
        Order: '2',
      },
      {
        Component: 'Concertina',
        Title: 'What will you ask me?',
        Content:
          '<p>What you earn, what you pay for your home, and what else you owe. Nothing that you have to look up.</p>',
        Order: '3',
      },
    ],
    TermsAndConditions: '<p>Loans are for members who are 18 or over and live in the UK. The rate depends on you.</p>',
    PrimaryButtonActionText: 'See what it would cost',
    DestinationType: 'non_savings_product_family',
    ProductFamilyDestination: 'PersonalLoan',
    EngagementAction: 'Application Selected',
    SecondaryButtonActionText: 'Read more on our website',
    SecondaryButtonDestinationType: 'external_url',
    SecondaryButtonExternalUrl: 'https://www.quillmarsh.example/loans',
    SecondaryButtonEngagementAction: 'Brochureware Browsed',
  },
}
