import { integer, json, nullable, record, text } from '#screen/record'

/** The phone and the screen that a prompt would be shown on. */
export class PromptContextModel extends record('Quillmarsh.model.Campaigns.PromptContextModel', {
  DeviceDetails: text, // model, platform and system version, joined by commas
  DeviceOrientationType: nullable(integer), // a DeviceOrientation
  ViewPortType: nullable(integer), // a ViewPort
}) {}

/** Asks for prompts, alone or together with what a page shows. */
export class PromptRequestModel extends record('Quillmarsh.model.Campaigns.PromptRequestModel', {
  ...PromptContextModel.fields,
  PageContext: text, // the page that asks
  PageContexts: json<string[]>(), // the same for several at once
  SupportedPromptDestinations: json<string[]>(),
}) {}

/** Reports what the member did with a prompt. */
export class CapturePromptActionModel extends record('Quillmarsh.model.Campaigns.CapturePromptActionModel', {
  ...PromptContextModel.fields,
  InteractionID: text,
  PromptDestinationType: nullable(text), // null when the member declined
  PromptID: text,
  ResponseType: nullable(integer), // an ActionResponse
}) {}
