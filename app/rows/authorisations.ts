/*
 * Draws what a member has agreed with a provider: the list of providers, the permissions given and
 * the details behind them. The functions turn plain data into markup and keep no state. Lines of
 * two columns mostly go through `twoColumns`, payment rules go straight to `pair` because their
 * amounts need formatting first, and `ConsentDetails` hands bare pairs of columns to `details`.
 */
import { type Permission, permissionList } from '#ccl/markup/consent'
import { details, row } from '#ccl/markup/row'
import { amount } from '#framework/formatters/amounts'
import type { Wording } from '#screen/fields'
import { html, type Markup } from '#screen/markup'
import { pair } from './pair'
import { arrow } from './row-group'
import { twoColumns } from './table'

interface Line {
  column1: Wording
  column2: Wording
  /**
   * Reaches a screen reader only through `twoColumns`; `ConsentDetails` passes on just the two
   * columns.
   */
  screenReaderDescription?: string | null
}

interface Section {
  header: Wording
  details: readonly Line[]
}

const heading = (text: Wording): Markup => html`<h2 class="ccl-details-heading">${text}</h2>`

/** A provider in the list of those that the member has given access. */
export const AuthorisationsListItem = (provider: {
  tppFppText: string
  authorisationsStatusCountText: Wording
}): Markup =>
  row({
    title: provider.tppFppText,
    detail: provider.authorisationsStatusCountText,
    end: arrow(),
  })

export const AuthorisationPermissionList = ({ permissions }: { permissions: readonly Permission[] }): Markup =>
  permissionList(permissions)

export const AuthorisationPermissionsDetails = (given: {
  Permissions: readonly Permission[]
  transactionInformation: readonly Line[]
}): Markup =>
  html`${AuthorisationPermissionList({ permissions: given.Permissions })}${given.transactionInformation.map(twoColumns)}`

/** What was agreed for payments that a provider may repeat. */
export const VrpAuthorisationPermissionsDetails = (agreed: {
  vrpInformation: Section | null
  paymentRules: { header: Wording; details: readonly { desc: string; amount: number }[] } | null
}): Markup => {
  const { vrpInformation: info, paymentRules: rules } = agreed
  // Either part may be null, and the check before it keeps `header` and `details` from being read
  // then. Rule amounts arrive as numbers, so they are formatted here.
  return html`${info && html`${heading(info.header)}${info.details.map(twoColumns)}`}
${rules && html`${heading(rules.header)}${rules.details.map((rule) => pair({ name: rule.desc, value: amount(rule.amount) }))}`}`
}

/** What a provider's request is about, part by part. */
export const ConsentDetails = ({ consentDetails }: { consentDetails: readonly Section[] }): Markup =>
  html`${consentDetails.map(
    (section) =>
      html`${heading(section.header)}${details(section.details.map(({ column1, column2 }) => [column1, column2]))}`,
  )}`
