import { boolean, integer, jsonList, nullable, type Plain, record, text } from '#screen/record'

/** What every prompt carries: who it is, where its main action leads and how the member may decline it. */
export const prompt = {
  ApplicationType: text,
  AskMeAgainText: text,
  DestinationSubTypeCode: text,
  DestinationType: text,
  EngagementAction: text, // names the response to report, blanks not counted
  ExternalUrl: text,
  InteractionID: text,
  IntroOfferCode: text,
  MailCode: text,
  NotInterestedText: text,
  ProductFamilyDestination: text,
  PromptID: text,
  PromptProductFamily: text,
}

/** Where a prompt's second button leads. */
export const secondaryAction = {
  SecondaryButtonDestinationType: text,
  SecondaryButtonEngagementAction: text,
  SecondaryButtonExternalUrl: text,
}

/** The prompts of the account list. They stay plain JSON. */
export class PromptModel extends record('Quillmarsh.model.Campaigns.PromptModel', {
  GhostPromptList: jsonList<Plain<GhostPromptModel>>(),
  HeroPromptList: jsonList<Plain<HeroPromptModel>>(),
  HyperLinkPromptList: jsonList<Plain<HyperLinkPromptModel>>(),
  InterstitialPromptList: jsonList<Plain<InterstitialPromptModel>>(),
  IsPromptAvailable: boolean,
}) {}

/** Stands above the accounts. */
export class HeroPromptModel extends record('Quillmarsh.model.Campaigns.HeroPromptModel', {
  HeadlineText: text, // markup
  SecondaryText: text, // markup
  PrimaryButtonActionText: text,
  PrimaryButtonEngagementAction: text,
  SecondaryButtonActionText: text,
  ...secondaryAction,
  RepExample: text,
  ...prompt,
}) {}

/** Looks like another account among the groups. */
export class GhostPromptModel extends record('Quillmarsh.model.Campaigns.GhostPromptModel', {
  AccountGroupSortOrder: nullable(integer),
  GhostVariant: text, // "variant_1" to "variant_5", in any letter case
  HeadlineText: text,
  SecondaryText: text,
  PromptImage: text, // base 64
  RepExample: text,
  PrimaryButtonActionText: text,
  PrimaryButtonEngagementAction: text,
  SecondaryButtonActionText: text,
  ...secondaryAction,
  ...prompt,
}) {}

/** A link under one account. */
export class HyperLinkPromptModel extends record('Quillmarsh.model.Campaigns.HyperLinkPromptModel', {
  SubTypeCodes: text, // separated by commas; when empty, PromptProductFamily names the group it applies to
  LinkText: text, // markup
  LinkStyle: text, // "Coloured" or "White"
  LinkColour: text,
  AccountGroupSortOrder: nullable(integer),
  ...prompt,
}) {}

/** A line above the product list. */
export class InfoBannerPromptModel extends record('Quillmarsh.model.Campaigns.InfoBannerPromptModel', {
  HeadlineText: text, // markup
  ...prompt,
}) {}

/** Stands between login and the accounts. */
export class InterstitialPromptModel extends record('Quillmarsh.model.Campaigns.InterstitialPromptModel', prompt) {}
