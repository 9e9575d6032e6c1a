import { Device } from '#framework/external'
import { session } from '#framework/session'

/** This phone, as the service notes it down when a member is identified on it. */
export function thisPhone() {
  const { model, friendlyName, platform, version } = Device.information()
  return {
    DeviceId: session.getDeviceId() ?? '',
    ModelName: model,
    FriendlyName: friendlyName,
    PlatformName: platform,
    OperatingSystemVersionNumber: version,
  }
}
