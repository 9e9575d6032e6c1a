import { external as framework } from '#framework/external'
import type { PromptContextModel } from '#model/campaigns/prompt-requests'
import { external } from '../external'

/** The phone and its screen, as every request about prompts tells them. */
export function promptContext(): PromptContextModel['data'] {
  const { model, platform, version } = framework.Device.information()
  return {
    DeviceDetails: [model, platform, version].join(),
    DeviceOrientationType: external.DeviceInfoHelper.deviceOrientationType(),
    ViewPortType: external.DeviceInfoHelper.viewPortType(),
  }
}
