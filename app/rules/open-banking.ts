/*
 * Builds two short pieces of markup about a provider's access from content texts. One counts
 * authorisations by status, the other picks a sentence by the time that is left and fills in the
 * provider's name.
 */
import { content } from '#framework/cms'
import { shortDateWithFullYear } from '#framework/formatters/dates'
import { formatString } from '#framework/formatters/texts'
import { html, type Markup } from '#screen/markup'

interface Authorisations {
  AuthorisationsDetails: readonly { AuthorisationStatus: string }[]
}

/** How many of a provider's authorisations were revoked and how many have expired. (BABR0937) */
export function endedAuthorisations({ AuthorisationsDetails: details }: Authorisations): Markup {
  const count = (status: string) => details.filter((one) => one.AuthorisationStatus === status).length
  const revoked = count('Revoked')
  const expired = count('Expired')
  // A false part renders as nothing, so " & " appears only between two counts.
  const parts = [
    revoked > 0 && html`${revoked} ${content('BACT1169')}`,
    revoked > 0 && expired > 0 && ' & ',
    expired > 0 && html`${expired} ${content('BACT1170')}`,
  ]
  // Either count above one makes the plural, not their sum: 1 and 1 still take the singular.
  return html`${parts} ${content(revoked > 1 || expired > 1 ? 'BACT1167' : 'BACT1168')}`
}

/** How long a provider's access lasts. (OBBR1074) */
export function accessDuration(days: number, hours: number, expires: Date | null, provider: string): Markup | null {
  if (!expires) return formatString(content('CACT0201'), [provider])
  if (days >= 1) return formatString(content('CACT0198'), [provider, shortDateWithFullYear(expires)])
  // Hours matter only when days is exactly 0; a negative number gives no sentence.
  if (days !== 0) return null
  return formatString(content(hours > 1 ? 'CACT0200' : 'CACT0199'), [provider, hours])
}
