import { Device } from '#framework/external'
import type { PromptContextModel } from '#model/campaigns/prompt-requests'
import { DeviceInfo } from '../external'

/** The phone and its screen, as every request about prompts tells them. */
export function promptContext(): PromptContextModel['data'] {
  const { model, platform, version } = Device.information()
  return {
    DeviceDetails: [model, platform, version].join(),
    DeviceOrientationType: DeviceInfo.deviceOrientationType(),
    ViewPortType: DeviceInfo.viewPortType(),
  }
}
