import { getViewportSize, isPortrait } from '#ccl/viewport-size'
import { Device } from '#framework/external'
import { DeviceOrientation, ViewPort } from '#model/enums/device'
import { viewport } from '#screen/viewport'

const viewPorts = { small: ViewPort.Small, medium: ViewPort.Medium, large: ViewPort.Large }

/** The window, in the numbers of the service. */
export const DeviceInfo = {
  deviceOrientationType: (): DeviceOrientation =>
    isPortrait(viewport.size) ? DeviceOrientation.Portrait : DeviceOrientation.Landscape,
  viewPortType: (): ViewPort => viewPorts[getViewportSize()],
}

/** The phones that something is meant for. Each may name several, with "|" between them; "*" stands for all. */
export interface DeviceRule {
  manufacturer?: string | null
  model?: string | null
}

/** Whether this phone is among those that a rule names. */
export const DeviceIdentification = {
  getAppVersion: (): string => Device.information().appVersion,

  /** What a rule doesn't mention fits every phone, what it leaves empty fits none. */
  matchDevice(rule: DeviceRule | null): boolean {
    if (!rule) return false
    const { manufacturer, model } = Device.information()
    return (
      (rule.manufacturer === undefined || isAmong(rule.manufacturer, manufacturer)) &&
      (rule.model === undefined || isAmong(rule.model, model))
    )
  },

  /** Patterns such as "*", ">=12.1" or "12.*", where a star stands for one part. A missing part of a version is 0. */
  matchVersion(pattern: unknown, version: string | null): boolean {
    if (typeof pattern !== 'string' || !version) return false
    if (pattern === '*') return true
    const [, operator, limit] = /^(<=|<|>=|>)(.*)$/.exec(pattern) ?? []
    if (!operator)
      return pairs(pattern, version).every(([wanted = '0', part = '0']) => wanted === '*' || wanted === part)
    const order = compare(version, limit!)
    return (order === 0 && operator.includes('=')) || (operator.startsWith('<') ? order < 0 : order > 0)
  },
}

function isAmong(list: string | null, own: string): boolean {
  const names = (list ?? '').toLowerCase().split('|')
  return Boolean(list) && (names.includes('*') || names.includes(own.toLowerCase()))
}

function compare(version: string, limit: string): number {
  const difference = pairs(version, limit).find(([a = 0, b = 0]) => Number(a) !== Number(b))
  return difference ? Number(difference[0] ?? 0) - Number(difference[1] ?? 0) : 0
}

/** The parts of two versions side by side, as far as the longer one goes. */
function pairs(a: string, b: string): [string | undefined, string | undefined][] {
  const [left, right] = [a.split('.'), b.split('.')]
  return Array.from({ length: Math.max(left.length, right.length) }, (_, at) => [left[at], right[at]])
}
