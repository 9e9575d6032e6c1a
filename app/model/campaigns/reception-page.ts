import { jsonList, type Plain, record, text } from '#screen/record'
import { prompt, secondaryAction } from './prompts'

/** The page a prompt opens before it leads on. */
export class ReceptionPageModel extends record('Quillmarsh.model.Campaigns.ReceptionPageModel', {
  PromptTitleText: text,
  HeroImage: text, // base 64
  HeroImageMainTitle: text,
  HeroImageSubTitle: text,
  MainContent: text, // markup
  DynamicSlotList: jsonList<Plain<DynamicSlotModel>>(),
  TermsAndConditions: text, // markup
  PrimaryButtonActionText: text,
  ...prompt,
  SecondaryButtonActionText: text,
  ...secondaryAction,
}) {}

/** One block of that page's content. */
export class DynamicSlotModel extends record('Quillmarsh.model.Campaigns.DynamicSlotModel', {
  Component: text, // "concertina", "repexample", "compliancemessage", "fscs" or "logo", in any letter case
  Title: text,
  Content: text, // markup
  Logo: text, // base 64
  AccessibilityAltTag: text,
  Order: text,
}) {}
