import { Applications } from '#api/products/applications'
import { whileHere } from '#framework/visit'
import type { KnownCode } from '#messages/catalogue'
import { showMessage } from '#messages/show'
import { ApplicationType } from '#model/enums/products'
import { Links, MemberSession } from '#phone/external'
import { entryPatterns } from '#rules/input'

/** What is applied for, by the codes of the society. */
export interface ProductApplication {
  type?: string | number | null
  subTypeCode?: string | null
  offerCode?: string | null
  mailingIndicator?: string | null
  /** One that was begun already. */
  applicationId?: string | null
  /** The member's own account that becomes the new one. */
  switchFromSubTypeCode?: string | null
}

interface Manner<C extends string> {
  /** Asks the member before they leave. */
  messageCode?: KnownCode<C> | null
  /** The society may want the session to end when the website opens. */
  mayLogOut?: boolean
}

/**
 * Opens the society's website where the member fills in an application, if they still wait for it. Says whether there was an
 * address to open.
 */
export async function openApplication<C extends string>(
  { type, subTypeCode, offerCode, mailingIndicator, applicationId, switchFromSubTypeCode }: ProductApplication,
  { messageCode = null, mayLogOut = false }: Manner<C> = {},
): Promise<boolean> {
  const address = Applications.getProductApplicationUrl(
    type || ApplicationType.None,
    subTypeCode ?? null,
    offerCode ?? null,
    mailingIndicator ?? null,
    applicationId ?? null,
    switchFromSubTypeCode ?? null,
  )
  const application = await whileHere(address.catch(() => null))
  const url = application?.ExternalProductApplicationUrl ?? ''
  const isOpened = entryPatterns.url.test(url)
  const logOut = mayLogOut && application?.ForceLogout ? () => MemberSession.logOut() : undefined
  if (isOpened) Links.openUrlInNewWindow(url, messageCode, logOut)
  else showMessage('M216')
  return isOpened
}
