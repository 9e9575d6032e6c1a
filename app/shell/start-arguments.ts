import { Reports } from '#analytics/reports'
import { APIFactory } from '#framework/requests/factory'
import { session } from '#framework/session'
import { PhoneStorage } from '#phone/storage'
import { readDate } from '#screen/dates'
import type { Query } from '#screen/router'

/** Puts what the phone says at the start where the application will look for it. */
export function keepStartArguments(given: Query): void {
  session.setCanary(given.canary ?? null)
  session.setRsaIndex(given.rsaIndex ?? null)
  session.setFirstRun(given.firstRun ?? null)
  session.setNewFeatureStartDate(given.newFeatureStartDate ?? null)
  session.setStandInProcessActivated(given.stipEnabled === 'true')
  session.set('InAuthBroken', given.inauthBroken ?? null)
  session.setDeviceId(given.deviceId ?? null)
  session.setAuthUrl(given.authUrl ?? null)
  APIFactory.setWebRoot(given.webRoot ?? '')

  // "2026-01-05:09:00:00.000". Without a readable one, the first page tells no load time.
  const startTime = readDate((given.appStartTime ?? '').replace(':', 'T'))
  if (startTime) Reports.setLoadStartTime(startTime.getTime())
  Reports.setPreviousPage(given.previouslyTrackedPage ?? null)
  PhoneStorage.getTouchIDActivated()
    .catch(() => null)
    .then((activated) => Reports.setBiometryActivationStatus(activated ?? false))
}

/** Reads "VESK_Text:12,VESK_Message:7". Null unless every bundle has its version. */
export function extractCmsVersions(text: string): Record<string, string> | null {
  const pairs = text
    .replaceAll('\\', '')
    .split(',')
    .map((pair) => pair.split(':'))
  return pairs.every(({ length }) => length === 2) ? Object.fromEntries(pairs) : null
}
