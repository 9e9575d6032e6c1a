import { type Switched, toggleValueToParam } from '#analytics/records'
import type { View } from '#framework/screen'

/** What analytics are told with "Saved!": the page, and each of its settings where something was sent. */
export function savedOn(view: View, settings: readonly Switched[] = []) {
  return {
    trackState: true,
    trackStateName: view,
    subStateName: ['saved'],
    extraTrackStateParams: toggleValueToParam(settings),
  }
}

/** What a screen reader says for a setting, and for what a member finds below it once it is on. */
export function spokenSetting(name: string, isOn: boolean | null, options: string): string {
  const below = isOn ? ` The content below offers options for ${options}.` : ''
  return `${name}. ${isOn ? 'ON' : 'OFF'}. Double tap to toggle setting.${below}`
}
