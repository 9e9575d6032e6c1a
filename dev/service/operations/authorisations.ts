import {
  RevokeMultipleAuthorisationsRequestModel,
  type SearchAccountAuthorisationsModel,
} from '#model/customer/authorisations'
import { writeDate } from '#screen/dates'
import type { Authorisation, Member } from '../member/member'
import { nameOf } from '../member/money'
import type { Answer, Operations } from '../operation'

export const authorisations: Operations = {
  'Customer/ManageAuthorisations/SearchAccountAuthorisations': (
    _fields,
    member,
  ): Answer<SearchAccountAuthorisationsModel>[] => {
    const isActive = ({ stopped, expires }: Authorisation) => !stopped && expires > new Date()
    const category = (CategoryName: string, wanted: boolean) => ({
      AnyServiceFailed: false,
      CategoryName,
      AccountAuthorisationDetails: member.authorisations
        .filter((one) => isActive(one) === wanted)
        .map((one) => providerGroup(member, one, CategoryName)),
    })
    return [category('Active', true), category('InActive', false)]
  },

  'Customer/ManageAuthorisations/RevokeAccountAuthorisations': (fields, member) => {
    const { RevokeAuthorisationsRequest: chosen } = fields.as(RevokeMultipleAuthorisationsRequestModel)
    const ids = chosen.map(({ AccountRequestId }) => AccountRequestId)
    for (const one of member.authorisations) if (ids.includes(one.id)) one.stopped = new Date()
  },
}

function providerGroup(member: Member, one: Authorisation, Category: string) {
  const account = member.accounts[one.account]
  const status = one.stopped
    ? ('Revoked' as const)
    : one.expires < new Date()
      ? ('Expired' as const)
      : ('Authorised' as const)
  return {
    TppName: one.provider,
    FourthPartyName: '',
    Category,
    AuthorisationsDetails: [
      {
        AuthorisationType: 'AccountAuthorisation' as const,
        AuthorisationStatus: status,
        AccountRequestId: one.id,
        AccountType: account?.group,
        AccountDescription: account && nameOf(account),
        ValidatedAccountNumber: account?.number,
        AuthorisedDateTime: writeDate(one.given),
        ExpirationDateTime: writeDate(one.expires),
        RevokeDatetime: one.stopped && writeDate(one.stopped),
        ReferenceId: one.id.toUpperCase(),
        Permissions: ['Your account details', 'Your transactions'],
      },
    ],
  }
}
