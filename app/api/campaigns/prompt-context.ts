import { Device } from '#framework/external'
import type { PromptContextModel } from '#model/campaigns/prompt-requests'
import { DeviceInfoHelper } from '../external'

/** The phone and its screen, as every request about prompts tells them. */
export function promptContext(): PromptContextModel['data'] {
  const { model, platform, version } = Device.information()
  return {
    DeviceDetails: [model, platform, version].join(),
    DeviceOrientationType: DeviceInfoHelper.deviceOrientationType(),
    ViewPortType: DeviceInfoHelper.viewPortType(),
  }
}
