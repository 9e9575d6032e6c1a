import { CapturePromptActionModel } from '#model/campaigns/prompt-requests'
import type { PromptModel } from '#model/campaigns/prompts'
import type { ReceptionPageModel } from '#model/campaigns/reception-page'
import type { Member } from '../member/member'
import type { Answer, Operations } from '../operation'

/** The society's houses, as campaigns carry pictures: the base 64 of a file. */
const MARK = Buffer.from(
  '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 48 32" width="96" height="64" fill="none" stroke="#0f4c3a" stroke-width="2"><path d="M4 22V13l7-6 7 6v9m0-9 7-7 7 7v9m0-7 6-5 6 5v7M4 27q5-4 10 0t10 0 10 0 10 0"/></svg>',
).toString('base64')

const ASK_ME_AGAIN = 2
const NOT_INTERESTED = 8

const declining = { AskMeAgainText: 'Ask me again later', NotInterestedText: "I'm not interested" }

const heroes: Answer<PromptModel>['HeroPromptList'] = [
  {
    ...declining,
    PromptID: 'saving',
    InteractionID: 'saving-1',
    PromptProductFamily: 'Savings',
    HeadlineText: 'A little, often, adds up',
    SecondaryText: 'Set yourself a savings goal and watch it fill, one tap at a time.',
    PrimaryButtonActionText: 'Set a goal',
    DestinationType: 'savings_product_list',
    EngagementAction: 'Prompt Selected',
  },
]

const ghosts: Answer<PromptModel>['GhostPromptList'] = [
  {
    ...declining,
    PromptID: 'loan',
    InteractionID: 'loan-1',
    PromptProductFamily: 'PersonalLoan',
    AccountGroupSortOrder: 6,
    GhostVariant: 'variant_1',
    HeadlineText: 'Planning something bigger?',
    SecondaryText: 'See what a loan would cost you each month. Looking never affects your credit score.',
    DestinationType: 'non_savings_product_family',
    ProductFamilyDestination: 'PersonalLoan',
    EngagementAction: 'Prompt Selected',
  },
]

const links: Answer<PromptModel>['HyperLinkPromptList'] = [
  {
    ...declining,
    PromptID: 'isa',
    InteractionID: 'isa-1',
    PromptProductFamily: 'TaxFreeSavings',
    SubTypeCodes: '',
    LinkText: "You've still got ISA allowance to use this year",
    LinkStyle: 'Coloured',
    LinkColour: 'blue-2',
    DestinationType: 'payments_hub',
    EngagementAction: 'Prompt Selected',
  },
]

/** What the society would like the member to look at, but for what they declined. */
export function promptsFor({ declinedPrompts }: Member): Answer<PromptModel> {
  const wanted = <T extends { PromptID?: string | null }>(prompts: readonly T[] | null | undefined): T[] =>
    (prompts ?? []).filter(({ PromptID }) => !declinedPrompts.has(PromptID ?? ''))
  const lists = {
    GhostPromptList: wanted(ghosts),
    HeroPromptList: wanted(heroes),
    HyperLinkPromptList: wanted(links),
  }
  return { ...lists, IsPromptAvailable: Object.values(lists).some(({ length }) => length > 0) }
}

export const prompts = {
  'Campaigns/Prompting/CapturePromptResponse': (fields, { declinedPrompts }) => {
    const { PromptID, ResponseType } = fields.as(CapturePromptActionModel, 'DeviceDetails', 'InteractionID')
    if (ResponseType === ASK_ME_AGAIN || ResponseType === NOT_INTERESTED) declinedPrompts.add(PromptID)
  },

  'Campaigns/Prompting/GetReceptionPage': (fields): Answer<ReceptionPageModel> => ({
    ...declining,
    PromptID: fields.text('promptID'),
    PromptTitleText: 'Good to know',
    HeroImageMainTitle: 'Make more of your money',
    HeroImageSubTitle: 'A few minutes now, a little more later',
    MainContent: '<p>Here is what we had in mind for you. Have a look, and decide in your own time.</p>',
    DynamicSlotList: [
      {
        Component: 'concertina',
        Title: 'How does it work?',
        Content: '<p>You choose what you save for and by when. We show you how far you have come.</p>',
        Order: '1',
      },
      {
        Component: 'repexample',
        Title: 'Representative example',
        Content: '<p>22.9% APR (variable). Assumed credit limit £1,200.</p>',
        Order: '2',
      },
      {
        Component: 'compliancemessage',
        Content: '<p>Your home may be repossessed if you do not keep up repayments on your mortgage.</p>',
        Order: '3',
      },
      { Component: 'logo', Logo: MARK, AccessibilityAltTag: 'Three houses by the water', Order: '4' },
      { Component: 'fscs', Order: '5' },
    ],
    TermsAndConditions: '<p>You need to be 18 or over and live in the UK.</p>',
    PrimaryButtonActionText: 'Show me',
    DestinationType: 'products_and_applications',
    EngagementAction: 'Prompt Selected',
    SecondaryButtonActionText: 'Back to my accounts',
    SecondaryButtonDestinationType: 'accounts_summary',
  }),
} satisfies Operations
