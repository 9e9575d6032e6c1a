/*
 * Shapes the authorisations that a customer has given into what the screens show: rows for a list
 * of companies, and dated lines for a single authorisation. `providerRows` splits a provider's
 * authorisations between two candidate rows, drops the empty ones and sorts the rest.
 * `informationOf` goes through a table of rules and keeps those that both apply and have a value.
 * The same test for payments steers the split and the rules, so a change to it moves rows as well
 * as lines.
 */
import { content, contentText } from '#framework/cms'
import { accessibleDateAtTime, shortDateWithFullYear as shortDate } from '#framework/formatters/dates'
import { whitespaceSeparator } from '#framework/formatters/identifiers'
import type { Authorisation, ProviderAuthorisations } from '#model/customer/authorisations'
import { endedAuthorisations } from '#rules/open-banking'
import type { Wording } from '#screen/fields'

export { shortDate }

/** A company in the list, with the authorisations that its row stands for. */
export interface ProviderRow {
  TppName: string
  FourthPartyName: string
  isActive: boolean
  tppFppText: string
  authorisationsStatusCountText: Wording
  authorisations: Authorisation[]
}

const isForPayments = ({ AuthorisationType }: Authorisation) => AuthorisationType === 'DomesticVrpConsentsAuthorisation'

/** A fourth party in payments is who the member knows: they are paid through the provider. */
export const paidThrough = (provider: string, fourthParty: string): string =>
  fourthParty ? `${fourthParty} (${contentText('BACT1219')} ${provider})` : provider

/**
 * Brings its own leading space, so callers can append it directly: "Pay" and "Shop" give "Pay (on
 * behalf of Shop)", and an empty fourth party leaves the provider's name untouched.
 */
export const onBehalfOf = (fourthParty: string): string => (fourthParty ? ` (on behalf of ${fourthParty})` : '')

/** One row for each company, and one more where payments are taken for somebody else. */
export function providerRows(providers: readonly ProviderAuthorisations[]): ProviderRow[] {
  const rows = providers.flatMap(({ Category, ...provider }) => {
    // An empty name is replaced as well as a missing one, because it is part of the sort key and
    // of the row's text.
    const TppName = provider.TppName || 'Unnamed company'
    const FourthPartyName = provider.FourthPartyName ?? ''
    const all = provider.AuthorisationsDetails ?? []
    // Without a fourth party the payments stay among the others, so such a provider gets a single
    // row.
    const payments = FourthPartyName ? all.filter(isForPayments) : []
    // As the complement of `payments`, this puts each authorisation in exactly one of the two
    // rows.
    const others = all.filter((one) => !payments.includes(one))
    // The sort key travels beside the row, not in it, so it can be dropped once the order is
    // settled.
    const row = (names: string[], tppFppText: string, authorisations: Authorisation[], place: number) => ({
      sorted: { key: names.join('').toLowerCase(), place },
      row: {
        TppName,
        FourthPartyName,
        isActive: Category === 'Active',
        tppFppText,
        authorisationsStatusCountText: countText(Category, authorisations),
        authorisations,
      },
    })
    // Each row sorts by the name that it shows first: provider "Pay" with fourth party "Shop"
    // gives the keys "payshop" and "shoppay", which may end up far apart in the list.
    return [
      row([TppName, FourthPartyName], TppName + onBehalfOf(FourthPartyName), others, 0),
      row([FourthPartyName, TppName], paidThrough(TppName, FourthPartyName), payments, 1),
    ]
  })
  // Empty candidates go first. Where two keys are equal, `place` puts the row of other
  // authorisations before the one of payments.
  return rows
    .filter(({ row }) => row.authorisations.length)
    .sort(({ sorted: a }, { sorted: b }) => (a.key === b.key ? a.place - b.place : a.key < b.key ? -1 : 1))
    .map(({ row }) => row)
}

function countText(category: string, authorisations: Authorisation[]): Wording {
  // Ended authorisations get their wording from the shared rule; active ones are counted below,
  // with BACT1168 for exactly one and BACT1167 for any other number.
  if (category !== 'Active') return endedAuthorisations({ AuthorisationsDetails: authorisations })
  const { length } = authorisations
  return `${length} ${contentText(length === 1 ? 'BACT1168' : 'BACT1167')}`
}

interface Line {
  column1: Wording
  column2: string
  screenReaderDescription: string | null
}

/** A text with more to read behind an icon speaks for itself. */
export function row(key: string, value: string, spoken = value): Line {
  const label = contentText(key)
  // Null where the label holds the `{info}` marker; otherwise the label is followed by `spoken`,
  // which is the written value unless the caller gives another.
  const screenReaderDescription = label.includes('{info}') ? null : `${label} ${spoken}`
  return { column1: content(key), column2: value, screenReaderDescription }
}

/**
 * `applies` is tested for truthiness, so a date or a reference can serve as its own condition.
 */
type Rule = readonly [applies: unknown, label: string, value: string, spoken?: string]

/** Since when an authorisation is there, and until when. */
export function informationOf(one: Authorisation): Line[] {
  const { AuthorisationType: type, AuthorisationStatus: status, ReferenceId: reference } = one
  const { AuthorisedDateTime: agreed, ExpirationDateTime: ends, ConsentExpirationDateTime: consentEnds } = one
  const { RevokeDatetime: stopped, ValidFromDateTime: from, ValidToDateTime: to } = one
  // At most one of these is true. With any other status all three are false, and the lines that
  // depend on them are left out.
  const [isActive, isStopped, isOver] = ['Authorised', 'Revoked', 'Expired'].map((each) => each === status)
  const isForAccounts = type === 'AccountAuthorisation'
  const isForFunds = type === 'FundsConfirmationAuthorisation'
  const isVrp = isForPayments(one)
  const isOpenEnded = isActive && !ends && !consentEnds
  // True when the two ends fall in different seconds, or when there is no consent end to compare
  // with. Ends at 10:00:00.200 and 10:00:00.900 count as the same, so the date isn't listed twice.
  const endsEarlier = ends && toTheSecond(ends) !== toTheSecond(consentEnds)

  // The order here is the order on the screen. An active account authorisation whose two ends
  // agree gets BACT1194 with the date of agreement, then BACT1191 with the consent's end; if they
  // differ, BACT1176 comes in between. The values are worked out for every rule, also for those
  // that don't apply, so the formatters are called with missing dates too.
  const rules: Rule[] = [
    [isForFunds || (isForAccounts && !isOpenEnded), 'BACT1194', shortDate(agreed)],
    [isForAccounts && isOpenEnded, 'BACT1218', shortDate(agreed)],
    [isVrp && !isActive, 'BACT1214', shortDate(agreed)],
    [!isVrp && isActive && endsEarlier, isForAccounts ? 'BACT1176' : 'BACT1191', shortDate(ends)],
    [isVrp && isActive && !to, 'BACT1189', shortDate(from)],
    [isVrp && isActive && to, 'BACT1186', `${shortDate(from)} to ${shortDate(to)}`],
    [isStopped, 'BACT1195', shortDate(stopped)],
    [isStopped && ends && isForFunds, 'BACT1191', shortDate(ends), accessibleDateAtTime(ends)],
    [isStopped && ends && isVrp, 'BACT1191', shortDate(ends)],
    [isOver && ends, 'BACT1196', shortDate(ends)],
    [isForAccounts && consentEnds && !isOver, 'BACT1191', shortDate(consentEnds), accessibleDateAtTime(consentEnds)],
    [reference, 'BACT1177', reference, whitespaceSeparator(reference)],
  ]
  // A rule that applies still yields no line when its value is empty, so a missing date doesn't
  // leave a bare label.
  return rules
    .filter(([applies, , value]) => applies && value)
    .map(([, label, value, spoken]) => row(label, value, spoken))
}

/**
 * Rounds down to whole seconds so that milliseconds don't matter in the comparison; a missing date
 * stays null.
 */
const toTheSecond = (date: string | null) => (date ? Math.floor(Date.parse(date) / 1000) : null)
