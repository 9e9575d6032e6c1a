/*
 * Offers the member campaign prompts and remembers which of them they turned down. promptsFor
 * holds three fixed lists against member.declinedPrompts, and CapturePromptResponse adds to that
 * set, so a declined prompt is gone from the next answer. The PromptID ties it all together: it is
 * what gets declined, and it is also the key under which GetReceptionPage finds a page.
 */
import { CapturePromptActionModel } from '#model/campaigns/prompt-requests'
import type { PromptModel } from '#model/campaigns/prompts'
import type { ReceptionPageModel } from '#model/campaigns/reception-page'
import { receptionPages } from '../catalogue/campaigns'
import { BadRequest } from '../fields'
import type { Member } from '../member/member'
import type { Answer, Operations } from '../operation'

const ASK_ME_AGAIN = 2
const NOT_INTERESTED = 8

/**
 * Spread in first wherever it is used, so a single prompt or page can still bring its own wording.
 */
const declining = { AskMeAgainText: 'Ask me again later', NotInterestedText: "I'm not interested" }

const heroes: Answer<PromptModel>['HeroPromptList'] = [
  {
    ...declining,
    PromptID: 'saving',
    InteractionID: 'saving-1',
    PromptProductFamily: 'Savings',
    HeadlineText: 'A little, often, adds up',
    SecondaryText: 'Open a savings account, set yourself a goal and watch it fill, one tap at a time.',
    PrimaryButtonActionText: 'See our accounts',
    DestinationType: 'savings_product_list',
    ProductFamilyDestination: 'InstantAccess',
    EngagementAction: 'Prompt Selected',
  },
]

/**
 * A prompt that leads to a reception page needs an entry under its PromptID in receptionPages, or
 * asking for that page ends in BadRequest.
 */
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
    DestinationType: 'reception_page',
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
    DestinationType: 'reception_page',
    EngagementAction: 'Prompt Selected',
  },
]

/** What the society would like the member to look at, but for what they declined. */
export function promptsFor({ declinedPrompts }: Member): Answer<PromptModel> {
  // Generic so that each list keeps its own type of prompt. A missing list counts as empty, and a
  // prompt without an ID is looked up as the empty string.
  const wanted = <T extends { PromptID?: string | null }>(prompts: readonly T[] | null | undefined): T[] =>
    (prompts ?? []).filter(({ PromptID }) => !declinedPrompts.has(PromptID ?? ''))
  const lists = {
    GhostPromptList: wanted(ghosts),
    HeroPromptList: wanted(heroes),
    HyperLinkPromptList: wanted(links),
  }
  // One prompt left in any list is enough: with "saving" and "loan" declined, the link "isa" keeps
  // this true, and once that is declined too it turns false.
  return { ...lists, IsPromptAvailable: Object.values(lists).some(({ length }) => length > 0) }
}

export const prompts = {
  'Campaigns/Prompting/CapturePromptResponse': (fields, { declinedPrompts }) => {
    const { PromptID, ResponseType } = fields.as(CapturePromptActionModel, 'DeviceDetails', 'InteractionID')
    // Both answers hide the prompt in the same way, and declining it twice changes nothing. Other
    // response types leave the set alone.
    if (ResponseType === ASK_ME_AGAIN || ResponseType === NOT_INTERESTED) declinedPrompts.add(PromptID)
  },

  'Campaigns/Prompting/GetReceptionPage': (fields): Answer<ReceptionPageModel> => {
    const promptID = fields.text('promptID')
    const page = receptionPages[promptID]
    if (!page) throw new BadRequest(`No page belongs to the prompt "${promptID}"`)
    // The page comes last, so its own texts take the place of the shared ones.
    return { ...declining, PromptID: promptID, ...page }
  },
} satisfies Operations
