import type { AccountDescriptionModel, UpdateAccountDescriptionResponseModel } from '#model/customer/account-names'
import {
  type AddressLinesCollectionModel,
  type AddressLinesModel,
  ContactNumberModel,
  type MembershipDetailsModel,
  type MySettingsResultModel,
  type UpdateAddressResponseModel,
} from '#model/customer/personal-details'
import type { Member, PhoneKind } from '../member/member'
import { nameOf } from '../member/money'
import { type Answer, type Operations, Refusal } from '../operation'
import { openCredentials } from '../proof'
import { accountAt } from './accounts'

const PHONES: Record<PhoneKind, number> = { home: 1, work: 2, mobile: 3 }
const CHANGED_EVERYWHERE = 2

export const personalDetails: Operations = {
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
    member.greeting = fields.text('greeting')
  },

  'Customer/MySettingsSca/UpdateEmailAddress': (fields, member) => {
    member.email = fields.optional.text('emailAddress') ?? ''
  },

  'Customer/MySettingsSca/RetrievePhoneNumber': (_fields, member) =>
    member.phones.mobile ? contactNumber(member, 'mobile') : null,

  'Customer/MySettingsSca/UpdatePhoneNumber': (fields, member) => {
    const { Number: number, ContactPhoneType } = fields.as(ContactNumberModel)
    const kind = phoneKinds().find((one) => PHONES[one] === ContactPhoneType)
    if (!kind) throw new Refusal('M001')
    member.phones[kind] = number
  },

  'Customer/MySettingsSca/GetMembershipDetails': (_fields, { joined }): Answer<MembershipDetailsModel> => {
    const today = new Date()
    const months = (today.getFullYear() - joined.getFullYear()) * 12 + today.getMonth() - joined.getMonth()
    const Years = Math.floor(months / 12)
    return {
      Days: 0,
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
    const postcode = fields.text('postcode').toUpperCase()
    session.addressesFound = [2, 4, 6, 8].map((house) => [`${house} Alder Close`, 'Harling', 'Norshire', postcode])
    return { AddressLinesModels: session.addressesFound.map((AddressLines) => ({ AddressLines })) }
  },

  'Customer/ManageAddress/UpdateToLookedUpAddress': (fields, member, session): Answer<UpdateAddressResponseModel> => {
    const address = session.addressesFound[fields.number('index')]
    if (!address) throw new Refusal('M001')
    member.address = address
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
    account.ownName = fields.optional.text('newDescription') ?? ''
    return { DisplayDescription: nameOf(account), IsDefault: account.ownName === '' }
  },

  'Customer/ChangePassnumberSca/SetNewPassnumber': (fields, member) => {
    const passnumber = openCredentials(fields.text('encryptedNewPassnumber')).text('Passnumber')
    if (passnumber === member.security.passnumber) throw new Refusal('M447')
    member.security.passnumber = passnumber
    member.security.failures.passnumber = 0
  },
}

function phoneKinds(): PhoneKind[] {
  return Object.keys(PHONES) as PhoneKind[]
}

function contactNumber({ phones }: Member, kind: PhoneKind): Answer<ContactNumberModel> {
  return { ContactPhoneType: PHONES[kind], DialingCode: '', Number: phones[kind] }
}
