import { Device } from '#framework/external'
import { DeviceIdentification, type DeviceRule } from '#phone/device'

interface Criteria {
  iosVersion?: unknown
  androidVersion?: unknown
  appVersion?: unknown
  device?: DeviceRule | null
}

const systems = { iOS: 'iosVersion', Android: 'androidVersion' } as const

/** Whether a message is meant for this phone. Criteria that can't be read are nobody's, empty ones everybody's. */
export function messageAppliesToThisDevice(criteria: string): boolean {
  try {
    return describesThisDevice(JSON.parse(criteria))
  } catch {
    return false
  }
}

function describesThisDevice(criteria: Criteria): boolean {
  const { getAppVersion, matchDevice, matchVersion } = DeviceIdentification
  const { platform, version } = Device.information()
  // A message that names one system alone is not for the other.
  const namesSystem = Object.values(systems).some((key) => key in criteria)
  return (
    (!namesSystem || matchVersion(criteria[systems[platform]], version)) &&
    (!('appVersion' in criteria) || matchVersion(criteria.appVersion, getAppVersion())) &&
    (!('device' in criteria) || matchDevice(criteria.device ?? null))
  )
}
