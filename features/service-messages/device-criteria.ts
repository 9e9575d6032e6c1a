import { external } from '#framework/external'
import { DeviceIdentification, type DeviceRule } from '#helper/device'

interface Criteria {
  iosVersion?: unknown
  androidVersion?: unknown
  appVersion?: unknown
  device?: DeviceRule | null
}

/** Whether a message is meant for this phone. Criteria that can't be read are nobody's, empty ones everybody's. */
export function messageAppliesToThisDevice(criteria: string): boolean {
  try {
    return describesThisDevice(JSON.parse(criteria))
  } catch {
    return false
  }
}

/** A system that is named leaves the other one out. */
function describesThisDevice(criteria: Criteria): boolean {
  const { getAppVersion, matchDevice, matchVersion } = DeviceIdentification
  const { platform, version } = external.Device.information()
  const { own, other } = (
    {
      iOS: { own: 'iosVersion', other: 'androidVersion' },
      Android: { own: 'androidVersion', other: 'iosVersion' },
    } as const
  )[platform]
  return (
    (own in criteria ? matchVersion(criteria[own], version) : !(other in criteria)) &&
    (!('appVersion' in criteria) || matchVersion(criteria.appVersion, getAppVersion())) &&
    (!('device' in criteria) || matchDevice(criteria.device ?? null))
  )
}
