import { promptContext } from '#api/campaigns/prompt-context'
import { Prompting } from '#api/campaigns/prompting'
import { Applications } from '#api/products/applications'
import { done } from '#framework/done'
import { Mask } from '#framework/external'
import { Navigation } from '#framework/navigation'
import type { KnownCode } from '#messages/catalogue'
import { ActionResponse } from '#model/enums/products'
import { Links } from '#phone/external'
import { openApplication, type ProductApplication } from './product-application'

/** What a tap on a campaign prompt needs to know of it. */
export interface PromptAction {
  PromptID: string
  InteractionID: string
  /** The member's response, by its name. The service may put blanks between the words. */
  EngagementAction?: string | null
  DestinationType?: string | null
  PromptProductFamily?: string | null
  ProductFamilyDestination?: string | null
  DestinationSubTypeCode?: string | null
  ExternalUrl?: string | null
  ApplicationType?: string | number | null
  IntroOfferCode?: string | null
  MailCode?: string | null
}

interface SecondButton {
  SecondaryButtonDestinationType?: string | null
  SecondaryButtonExternalUrl?: string | null
  SecondaryButtonEngagementAction?: string | null
}

/** A prompt as its second button means it. */
export const asSecondary = <P extends SecondButton>(prompt: P) => ({
  ...prompt,
  DestinationType: prompt.SecondaryButtonDestinationType,
  ExternalUrl: prompt.SecondaryButtonExternalUrl,
  EngagementAction: prompt.SecondaryButtonEngagementAction,
})

type Destination = (prompt: PromptAction, accountIndex: number | null) => void
type Segment = string | number | null | undefined

const open = (...segments: Segment[]): void =>
  Navigation.redirectTo(
    segments.map((segment, index) => (index ? encodeURIComponent(segment ?? '') : segment)).join('/'),
  )

const route =
  (url: string): Destination =>
  () =>
    open(url)

const familyRoute =
  (url: string): Destination =>
  ({ ProductFamilyDestination }) =>
    open(url, ProductFamilyDestination)

const productRoute =
  (url: string): Destination =>
  ({ ProductFamilyDestination, DestinationSubTypeCode }) =>
    open(url, ProductFamilyDestination, DestinationSubTypeCode)

/** A prompt that belongs to no account leads to all of them. */
const accountRoute =
  (url: string, ...tab: string[]): Destination =>
  (_, accountIndex) =>
    accountIndex === null ? open('accountlist') : open(url, accountIndex, ...tab)

/** Every destination that the application can open. The service is told these names, in this order. */
const destinations: Readonly<Record<string, Destination>> = {
  reception_page: openReceptionPage,
  details_and_settings: route('mysettings'),
  paperless_settings: route('paperlessstatements'),
  overdraft: accountRoute('manageoverdraft/startoverdraft'),
  text_alert_settings: route('notifications/settings'),
  payments_hub: route('paymentshub'),
  payments_and_transfers: route('payormovemoney'),
  transfer_credit_card_bal: accountRoute('requestBalanceTransfer'),
  amend_credit_card_limit: accountRoute('amendcreditlimit'),
  non_savings_product_family: familyRoute('nonsavingsproducts'),
  non_savings_product: productRoute('nonsavingsproductinfo'),
  savings_product_family: route('savingsproductslist'),
  savings_product: productRoute('savingsproductinfo'),
  mortgage_switcher: route('switchmortgagedealfromprompt'),
  your_details: route('personaldetails'),
  marketing_preferences: route('marketingpreference'),
  view_and_cancel_payments: accountRoute('viewpayments'),
  manage_payees: accountRoute('getPayees'),
  lost_and_stolen: route('cardlist'),
  help_and_contact_us: route('helpandcontact'),
  savings_goal: accountRoute('statement', 'goals'),
  quick_balance: route('quickbalancesettings'),
  tap_stash: route('tapstashsettings/show'),
  open_banking: route('manageauthorisationslist'),
  savings_product_list: familyRoute('savingsproducts'),
  touch_id: route('biometrysettings'),
  mortgage_options: route('mortgageoptions'),
  products_and_applications: route('productsAndApplications'),
  external_url: ({ ExternalUrl }) => Links.openUrlInNewWindow(ExternalUrl ?? ''),
  BRANNOCK_direct: (prompt) =>
    done(
      PromptActions.applyOnWebsite({
        type: prompt.ApplicationType,
        subTypeCode: prompt.DestinationSubTypeCode,
        offerCode: prompt.IntroOfferCode,
        mailingIndicator: prompt.MailCode,
      }),
    ),
  accounts_summary: route('accountlist'),
}

export const PromptActions = {
  destinations: (): string[] => Object.keys(destinations),

  /** Takes the member where a prompt leads, and tells the service. A destination of a later version leads nowhere. */
  follow(prompt: PromptAction, accountIndex: number | null = null): void {
    const { DestinationType: type } = prompt
    if (type && Object.hasOwn(destinations, type)) destinations[type]!(prompt, accountIndex)
    else Mask.hideMask()
    PromptActions.capturePromptAction(prompt)
  },

  /** Tells the service that the member declined, without leading anywhere. Never fails. */
  decline: (PromptID: string, InteractionID: string, EngagementAction: 'AskMeAgain' | 'NotInterested'): Promise<void> =>
    PromptActions.capturePromptAction({ PromptID, InteractionID, EngagementAction }),

  /** Never fails: the member has nothing to do with it. */
  async capturePromptAction(prompt: PromptAction): Promise<void> {
    const { InteractionID, PromptID, DestinationType: PromptDestinationType = null } = prompt
    const action = { InteractionID, PromptDestinationType, PromptID, ResponseType: responseOf(prompt) }
    await Prompting.capturePromptAction({ ...promptContext(), ...action }).catch(() => {})
  },

  /**
   * Starts an application for a product, which the member fills in on the web. With a message code they are asked before
   * they leave.
   */
  async applyOnWebsite<C extends string>(
    application: ProductApplication,
    messageCode?: KnownCode<C> | null,
  ): Promise<void> {
    if (await openApplication(application, { messageCode, mayLogOut: true })) Applications.clearCache()
  },
}

function openReceptionPage(prompt: PromptAction, accountIndex: number | null): void {
  const query = {
    interactionID: prompt.InteractionID,
    productFamily: prompt.PromptProductFamily,
    actionResponse: responseOf(prompt),
    ...(accountIndex !== null && { accountIndex }),
  }
  open(`receptionpage/${encodeURIComponent(prompt.PromptID)}?${Navigation.encodeObjectAsQueryStringParams(query)}`)
}

function responseOf({ EngagementAction }: PromptAction): ActionResponse | null {
  return (ActionResponse as Record<string, ActionResponse>)[(EngagementAction ?? '').replace(/\s/g, '')] ?? null
}
