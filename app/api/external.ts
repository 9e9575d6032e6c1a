import { hook } from '#screen/hook'

// What the operations need of the rooms above. The launch hands it in.

export const PromptActions = hook<{
  /** Everything that a prompt can lead to, in the order of the table. */
  destinations(): string[] | Promise<string[]>
}>('Quillmarsh.api.external.PromptActions')

export const DeviceInfo = hook<{
  /** 1 portrait, 2 landscape. */
  deviceOrientationType(): number
  /** 1 small, 2 medium, 3 large. */
  viewPortType(): number
}>('Quillmarsh.api.external.DeviceInfo')

export const BackButton = hook<{
  /** One step back in the history; with force also while a screen is still to come. */
  goBack(force: boolean): void
}>('Quillmarsh.api.external.BackButton')

export const Links = hook<{
  /** The root of the society's authorisation pages, with a slash at its end. */
  authUiWebroot(): string
}>('Quillmarsh.api.external.Links')

export const RequestHandler = hook<{
  /** The address that this one leads on to. */
  followSingleRedirect(url: string): Promise<string>
}>('Quillmarsh.api.external.RequestHandler')

export const FeatureFlags = hook<{ getFlag(key: string, otherwise: boolean): Promise<boolean> }>(
  'Quillmarsh.api.external.FeatureFlags',
)

export const System = hook<{ openInBrowser(url: string): void }>('Quillmarsh.api.external.System')
