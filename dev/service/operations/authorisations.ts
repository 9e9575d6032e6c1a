/*
 * Lists the authorisations a member has given to providers and stops the ones they choose. The
 * list has an active and an inactive category, each grouped by provider, and its entries carry the
 * id and number that a revocation must send back. Stopping sets `stopped` on the member's own
 * authorisation, so the next listing shows it as inactive. Status and category are worked out from
 * dates at the time of the call and aren't stored.
 */
import {
  RevokeMultipleAuthorisationsRequestModel,
  type SearchAccountAuthorisationsModel,
} from '#model/customer/authorisations'
import { writeDate } from '#screen/dates'
import { BadRequest } from '../fields'
import type { Authorisation, Member } from '../member/member'
import { nameOf } from '../member/money'
import type { Answer, Operations } from '../operation'
import { lastDigits } from '../proof'
import { accountBy } from './accounts'

export const authorisations = {
  'Customer/ManageAuthorisations/SearchAccountAuthorisations': (
    _fields,
    member,
  ): Answer<SearchAccountAuthorisationsModel>[] => {
    // `byProvider` never makes an empty group and puts only equal provider pairs together, so the
    // first entry can speak for its whole group.
    const category = (CategoryName: string, isWanted: (one: Authorisation) => boolean) => ({
      AnyServiceFailed: false,
      CategoryName,
      AccountAuthorisationDetails: byProvider(member.authorisations.filter(isWanted)).map((group) => ({
        TppName: group[0]!.provider,
        FourthPartyName: group[0]!.fourthParty,
        Category: CategoryName,
        AuthorisationsDetails: group.map((one) => details(member, one)),
      })),
    })
    // Both categories are sent even when one has no entries.
    return [category('Active', isActive), category('InActive', (one) => !isActive(one))]
  },

  'Customer/ManageAuthorisations/RevokeAccountAuthorisations': (fields, member) => {
    const { RevokeAuthorisationsRequest: chosen } = fields.as(RevokeMultipleAuthorisationsRequestModel)
    // Everything chosen is looked up before anything is stopped, so one bad entry refuses the
    // whole request and changes nothing. Id and number must both match, and one already stopped or
    // expired is refused.
    const found = chosen.map(({ AccountRequestId: id, ValidatedAccountNumber: number }) => {
      const one = member.authorisations.find((one) => one.id === id && revokedBy(member, one) === number)
      if (!one || !isActive(one)) throw new BadRequest(`There is no authorisation "${id}" to stop for ${number}.`)
      return one
    })
    for (const one of found) one.stopped = new Date()
  },
} satisfies Operations

/**
 * No expiry date means it runs until it is stopped.
 */
function isActive({ stopped, expires }: Authorisation): boolean {
  return !stopped && (!expires || expires > new Date())
}

/** A provider that acts for others stands in the list once for each of them. */
function byProvider(all: Authorisation[]): Authorisation[][] {
  // A Map keeps the order of insertion, so providers appear in the order of their first
  // authorisation: A, B, A gives A with two entries, then B.
  const groups = new Map<string, Authorisation[]>()
  for (const one of all) {
    const key = `${one.provider}|${one.fourthParty}`
    groups.set(key, [...(groups.get(key) ?? []), one])
  }
  return [...groups.values()]
}

/**
 * `one.details` comes last and overrides the fields above it. For a credit card, `TsysAccountID`
 * is the number a revocation has to name; for other accounts it is `ValidatedAccountNumber`.
 */
function details(member: Member, one: Authorisation) {
  const account = accountBy(member, one.account)
  const isCard = account.group === 'CreditCard'
  return {
    AuthorisationType: one.kind,
    AuthorisationStatus: statusOf(one),
    AccountRequestId: one.id,
    AccountType: account.group,
    AccountDescription: nameOf(account),
    ValidatedAccountNumber: account.number,
    TsysAccountID: isCard ? revokedBy(member, one) : null,
    MaskedPAN: isCard ? lastDigits(account.number) : null,
    AuthorisedDateTime: writeDate(one.given),
    ExpirationDateTime: one.expires && writeDate(one.expires),
    ConsentExpirationDateTime: one.expires && writeDate(one.expires),
    RevokeDatetime: one.stopped && writeDate(one.stopped),
    ReferenceId: `QM-${one.id.toUpperCase()}`,
    Permissions: permissions,
    ...one.details,
  }
}

const permissions = [
  { ClusterName: 'Your account details', Descriptions: ['The name of your account', 'Its sort code and number'] },
  { ClusterName: 'Your balances', Descriptions: ['What is on your account', 'Any arranged overdraft'] },
  { ClusterName: 'Your transactions', Descriptions: ['What comes in and goes out, when, and with whom'] },
]

function statusOf(one: Authorisation) {
  // Looked at before the expiry, so one that was stopped stays "Revoked" after its last day has
  // passed.
  if (one.stopped) return 'Revoked' as const
  return isActive(one) ? ('Authorised' as const) : ('Expired' as const)
}

/** The number that stops it: a credit card's travels under a name of its own. */
function revokedBy(member: Member, one: Authorisation): string {
  const { group, number, index } = accountBy(member, one.account)
  // The credit card with index 3 gives "card-account-3". Listing and revoking both go through
  // here, so the form can change in this one place.
  return group === 'CreditCard' ? `card-account-${index}` : number
}
