import { CapturePromptActionModel } from '#model/campaigns/prompt-requests'
import type { PromptModel } from '#model/campaigns/prompts'
import type { ReceptionPageModel } from '#model/campaigns/reception-page'
import type { Member } from '../member/member'
import type { Answer, Operations } from '../operation'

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

export const prompts: Operations = {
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
    DynamicSlotList: [{ Component: 'fscs' }],
    PrimaryButtonActionText: 'Show me',
    DestinationType: 'products_and_applications',
    EngagementAction: 'Prompt Selected',
    SecondaryButtonActionText: 'Back to my accounts',
    SecondaryButtonDestinationType: 'accounts_summary',
  }),
}
