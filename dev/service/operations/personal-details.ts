/*
 * Answers the requests with which a member reads and changes their own details, from greeting and
 * email to address, account names and passnumber. Handlers change the member object they are given
 * in place, so what one request stores the next one reads. Changing the address takes two requests
 * in order: a lookup leaves its results on the session, and the update picks one of them by
 * position. A request is turned down in one of three ways: a thrown BadRequest, a thrown Refusal
 * with a message code, or a message code in the answer.
 */
import { dayDifference, monthDifference } from '#framework/calendar'
import type { AccountDescriptionModel, UpdateAccountDescriptionResponseModel } from '#model/customer/account-names'
import {
  type AddressLinesCollectionModel,
  type AddressLinesModel,
  ContactNumberModel,
  type MembershipDetailsModel,
  type MySettingsResultModel,
  type UpdateAddressResponseModel,
} from '#model/customer/personal-details'
import { BadRequest } from '../fields'
import { inDays, inMonths } from '../member/days'
import type { Member, PhoneKind } from '../member/member'
import { nameOf } from '../member/money'
import { type Answer, type Operations, Refusal } from '../operation'
import { openCredentials } from '../proof'
import { accountAt } from './accounts'
import { changeEmail } from './preferences'

/**
 * The order of the keys is also the order in which RetrieveMySettings lists the numbers, since
 * phoneKinds reads it from here. The values serve both ways: contactNumber sends them out and
 * UpdatePhoneNumber searches by them.
 */
const PHONES: Record<PhoneKind, number> = { home: 1, work: 2, mobile: 3 }
const CHANGED_EVERYWHERE = 2
const STREETS = ['Alder Close', 'Quay Street', 'Weir Lane', 'Fennel Street']

export const personalDetails = {
  'Customer/MySettingsSca/RetrieveMySettings': (_fields, member): Answer<MySettingsResultModel> => ({
    CanViewAddress: true,
    ContactNumbers: phoneKinds()
      .filter((kind) => member.phones[kind])
      .map((kind) => contactNumber(member, kind)),
    EmailAddress: member.email,
    EmailLookupSuccessful: true,
    Greeting: member.greeting,
    GreetingLookupSuccessful: true,
  }),

  'Customer/MySettingsSca/UpdateGreeting': (fields, member) => {
    member.greeting = fields.optional.text('greeting') ?? ''
  },

  'Customer/MySettingsSca/UpdateEmailAddress': (fields, member) => {
    const address = fields.optional.text('emailAddress') ?? ''
    // With an address on file, an empty one and no flag gives M272 and changes nothing. Sending it
    // again with the flag true clears the address; with false the old address stays and no refusal
    // follows.
    if (!changeEmail(member, address, fields.optional.flag('confirmEmailDeletion'))) throw new Refusal('M272')
  },

  'Customer/MySettingsSca/RetrievePhoneNumber': (_fields, member) =>
    member.phones.mobile ? contactNumber(member, 'mobile') : null,

  'Customer/MySettingsSca/UpdatePhoneNumber': (fields, member) => {
    const { Number: number, ContactPhoneType } = fields.as(ContactNumberModel, 'DialingCode')
    // Looks the kind up backwards from its number: 3 finds 'mobile', while 4 finds nothing and
    // ends in BadRequest.
    const kind = phoneKinds().find((one) => PHONES[one] === ContactPhoneType)
    if (!kind) throw new BadRequest(`There is no kind ${ContactPhoneType} of telephone number.`)
    // The empty string matches too, and that is how a number is removed: RetrieveMySettings leaves
    // out kinds whose number is empty.
    if (!/^[\d +()-]*$/.test(number)) return { ErrorMessageCode: 'M543' }
    member.phones[kind] = number
    return {}
  },

  'Customer/MySettingsSca/GetMembershipDetails': (_fields, { joined }): Answer<MembershipDetailsModel> => {
    if (!joined) return { Days: 0, Months: 0, Years: 0, MembershipYearMessage: null }
    const today = inDays(0)
    // A difference of 30 months becomes 2 years and 6 months, so no month is counted twice. Days
    // is measured separately, from the date inMonths gives for those same 30 months up to today.
    const months = monthDifference(joined, today)
    const Years = Math.floor(months / 12)
    return {
      Days: dayDifference(inMonths(months, joined.getDate(), joined), today),
      Months: months % 12,
      Years,
      MembershipYearMessage: `Thank you for being a member for ${Years} years`,
    }
  },

  'Customer/MySettingsSca/ViewAddress': (_fields, member): Answer<AddressLinesModel> => ({
    AddressLines: member.address,
    CanChangeAddress: true,
  }),

  'Customer/ManageAddress/LookUpAddress': (fields, _member, session): Answer<AddressLinesCollectionModel> => {
    const postcode = fields.text('postcode').toUpperCase().replace(/\s/g, '')
    // The desk only knows the streets of its own town.
    const [, district, house] = /^(HL\d)(\d[A-Z]{2})$/.exec(postcode) ?? []
    // For "hl1 2ab" the groups are "HL1" and "2AB", and the leading 2 picks "Weir Lane". The
    // remainder keeps the position inside the list, so a 5 wraps round to "Quay Street". Without a
    // match district is undefined and the right-hand side is never reached, which is what makes
    // the assertion on house hold.
    const street = district && STREETS[Number(house![0]) % STREETS.length]
    // Earlier results are replaced even when nothing is found, so an index can only pick from the
    // latest lookup.
    session.addressesFound = street
      ? [2, 4, 6, 8].map((number) => [`${number} ${street}`, 'Harling', 'Norshire', `${district} ${house}`])
      : []
    return { AddressLinesModels: session.addressesFound.map((AddressLines) => ({ AddressLines })) }
  },

  'Customer/ManageAddress/UpdateToLookedUpAddress': (fields, member, session): Answer<UpdateAddressResponseModel> => {
    const address = session.addressesFound[fields.number('index')]
    if (!address) throw new BadRequest('This address was not among those found last.')
    member.address = address
    // Relies on LookUpAddress putting the postcode in the last line of each address.
    member.postcode = address.at(-1)!
    return { Outcome: CHANGED_EVERYWHERE }
  },

  'Customer/AccountDescriptions/GetAccountDescriptions': (_fields, member): Answer<AccountDescriptionModel>[] =>
    member.accounts.map(({ index, number, ownName, name }) => ({
      AccountIndex: index,
      AccountNumber: number,
      CustomDescription: ownName,
      Description: name,
    })),

  'Customer/AccountDescriptions/UpdateAccountDescription': (
    fields,
    member,
  ): Answer<UpdateAccountDescriptionResponseModel> => {
    const account = accountAt(fields, member)
    // An empty string stands for "no name of its own", which IsDefault tests below. It has to be
    // stored before nameOf runs, or the answer would show the old name.
    account.ownName = fields.optional.text('newDescription') ?? ''
    return { DisplayDescription: nameOf(account), IsDefault: account.ownName === '' }
  },

  'Customer/ChangePassnumberSca/SetNewPassnumber': (fields, member) => {
    const passnumber = openCredentials(fields.text('encryptedNewPassnumber')).text('Passnumber')
    if (!/^\d{6}$/.test(passnumber)) throw new BadRequest('A passnumber has 6 digits.')
    if (passnumber === member.security.passnumber) return { ErrorCode: 'M447' }
    member.security.passnumber = passnumber
    // Wrong attempts at the old passnumber don't count against the new one. The refusals above
    // return or throw first, so they leave the count as it was.
    member.security.failures.passnumber = 0
    return {}
  },
} satisfies Operations

function phoneKinds(): PhoneKind[] {
  return Object.keys(PHONES) as PhoneKind[]
}

function contactNumber({ phones }: Member, kind: PhoneKind): Answer<ContactNumberModel> {
  return { ContactPhoneType: PHONES[kind], DialingCode: '', Number: phones[kind] }
}
