/*
 * Gathers the calls for a member's personal data and settings, grouped by the area of the
 * application that needs them. Nearly all are plain declarations: a path, a model or a function
 * that makes the fields, and options. Changing the address takes two steps in order: lookUpAddress
 * fetches the candidates for a postcode, then updateToLookedUpAddress turns the lines that the
 * member picked into their index in the newest answer. Membership details come from one kept
 * operation that lives as long as the module.
 */
import { statusFailure } from '#framework/requests/failure'
import { CashLensDetailsModel } from '#model/accounts/account-list'
import {
  RevokeMultipleAuthorisationsRequestModel,
  SearchAccountAuthorisationsModel,
} from '#model/customer/authorisations'
import { CddHandoffModel, InterceptInfoModel } from '#model/customer/due-diligence'
import { MarketingPreferencesModel } from '#model/customer/marketing'
import {
  GetPaperlessStatementsModel,
  SetPaperlessStatementsModel,
  SetPaperlessStatementsResultModel,
} from '#model/customer/paperless'
import {
  AddressLinesCollectionModel,
  AddressLinesModel,
  ContactNumberModel,
  MembershipDetailsModel,
  MySettingsResultModel,
  UpdateAddressResponseModel,
} from '#model/customer/personal-details'
import { ViewAndMaintainNotificationsModel } from '#model/customer/text-alerts'
import { Memory } from '../memory'
import { form, kept, list, load, loadIfAny, noFields, raw, send } from '../operation'

/**
 * Passed whole where a call needs no other option, and spread into the options where it does.
 */
const SAVING = { indicator: 'Saving...' }
/** Bars keep the place of what is on its way, and need no sign over them. */
const inPlace = { indicator: false } as const

/**
 * Made once for the module, so callers of getMembershipDetails share what it keeps. The catch sits
 * outside of it: the empty model that stands for a failure is made anew for each failed call and
 * never becomes the kept answer.
 */
const membership = kept(load('Customer/MySettingsSca/GetMembershipDetails', MembershipDetailsModel))

/**
 * The lookup, the update and placeOf must all use this same object, because an index means
 * something only against the list that the lookup brought.
 */
const addressesFound = new Memory()

/**
 * Stands outside Customer because placeOf hands the operation itself to the memory to get its
 * answer. Customer offers this very operation, so a lookup started there is the one that placeOf
 * asks about.
 */
const lookUpAddress = load(
  'Customer/ManageAddress/LookUpAddress',
  AddressLinesCollectionModel,
  (postcode: string) => ({ postcode }),
  { chooses: addressesFound },
)

/** The service knows an address by its place in the newest answer, which may be another one than the member has seen. */
function placeOf(lines: readonly string[]): number {
  // Without an answer, or with one that has no addresses, the list is empty, and the search below
  // ends in the failure instead of an index.
  const found = addressesFound.answerTo(lookUpAddress)?.AddressLinesModels ?? []
  // Addresses are compared by their text, since the answer may have been fetched again and its
  // objects replaced. The lines ['1 High St', 'Leeds'] become '1 High St,Leeds'; if the second
  // entry joins to the same text, the place is 1. Order and spelling must match exactly, and of
  // two equal entries the first is taken.
  const place = found.findIndex(({ AddressLines }) => AddressLines.join() === lines.join())
  // findIndex gives -1 when nothing matches, while 0 is a valid first place, so the test has to be
  // for less than zero. Throwing here, while the fields are being made, means no index is produced
  // for an address that has left the list.
  if (place < 0) throw statusFailure('TechnicalProblem')
  // Counted from 0, and used unchanged as the index field of the update.
  return place
}

/** Of two, the one that comes later would hold. */
const newPassnumber = new Memory()

/** The phone's new biometric key, in the two blocks that it has encrypted. */
const biometricKey = (RsaEncryptedBlock: string, AesEncryptedBlock: string) => ({
  RsaEncryptedBlock,
  AesEncryptedBlock,
})

/** The member's own data and settings, by area. */
export const Customer = {
  mySettings: {
    getBankingPreferences: load('Customer/MySettingsSca/RetrieveMySettings', MySettingsResultModel, noFields, inPlace),
    setGreeting: form('Customer/MySettingsSca/UpdateGreeting', (greeting: string) => ({ greeting }), SAVING),
    setEmailAddress: form(
      'Customer/MySettingsSca/UpdateEmailAddress',
      (emailAddress: string | null, confirmEmailDeletion: boolean | null) => ({ emailAddress, confirmEmailDeletion }),
      SAVING,
    ),
    /** Products are shown to everybody, so a failure stands for a customer who is no member. */
    getMembershipDetails: () => membership().catch(() => new MembershipDetailsModel()),
    setPhoneNumber: send('Customer/MySettingsSca/UpdatePhoneNumber', ContactNumberModel),
    getPhoneNumber: loadIfAny('Customer/MySettingsSca/RetrievePhoneNumber', ContactNumberModel),
    viewAddress: load('Customer/MySettingsSca/ViewAddress', AddressLinesModel),
  },

  paperlessStatements: {
    getPaperlessSettings: load(
      'Customer/PaperlessStatementsSca/GetPaperlessSettings',
      GetPaperlessStatementsModel,
      noFields,
      inPlace,
    ),
    setPaperlessSettings: send('Customer/PaperlessStatementsSca/SetPaperlessSettings', SetPaperlessStatementsModel, {
      answer: SetPaperlessStatementsResultModel,
      mayBeEmpty: true,
      outlivesSession: true,
      ...SAVING,
    }),
  },

  customerNotifications: {
    getCustomerNotifications: load(
      'Customer/ViewAndMaintainNotifications/GetTextAlerts',
      ViewAndMaintainNotificationsModel,
      noFields,
      inPlace,
    ),
    setCustomerNotifications: send(
      'Customer/ViewAndMaintainNotifications/SetTextAlerts',
      ViewAndMaintainNotificationsModel,
      { answer: ViewAndMaintainNotificationsModel, mayBeEmpty: true, ...SAVING },
    ),
  },

  touchID: {
    /** While this phone is enrolled or logs in. */
    activateTouchID: form('Customer/MySettings/ActivateTouchID', biometricKey, SAVING),
    /** From the settings. */
    activateTouchIdSca: form('Customer/RegisterBiometricsSca/ActivateTouchId', biometricKey, {
      answer: raw<{ ErrorCode?: string | null } | null>(),
      outlivesSession: true,
      ...SAVING,
    }),
    deactivateTouchIdSca: form('Customer/RegisterBiometricsSca/DeactivateTouchId', noFields, {
      outlivesSession: true,
      ...SAVING,
    }),
  },

  cashLens: {
    getCashLensDetails: loadIfAny('Customer/CashLens/GetCashLensDetails', CashLensDetailsModel),
  },

  manageAuthorisations: {
    searchAccountAuthorisations: list(
      'Customer/ManageAuthorisations/SearchAccountAuthorisations',
      SearchAccountAuthorisationsModel,
      () => ({ doesAppSupportVrp: true }),
      inPlace,
    ),
    revokeAccountAuthorisations: send(
      'Customer/ManageAuthorisations/RevokeAccountAuthorisations',
      RevokeMultipleAuthorisationsRequestModel,
      { inDoubt: true },
    ),
  },

  marketingPreferences: {
    isEligibleForMarketingConsent: load(
      'Customer/MarketingPreferences/IsEligibleForMarketingConsent',
      MarketingPreferencesModel,
    ),
    updateMarketingPreferences: send(
      'Customer/MarketingPreferences/UpdateMarketingPreferences',
      MarketingPreferencesModel,
    ),
  },

  changePassnumber: {
    setNewPassnumber: form(
      'Customer/ChangePassnumberSca/SetNewPassnumber',
      (encryptedNewPassnumber: string) => ({ encryptedNewPassnumber }),
      { inDoubt: 'M445', outlivesSession: true, goesBy: newPassnumber, letsOn: 'nobody' },
    ),
  },

  pushRegistration: {
    register: form('Customer/PushRegistration/Register', (pushToken: string) => ({ pushToken })),
  },

  manageAddress: {
    lookUpAddress,
    /** To one of those that were looked up last. */
    updateToLookedUpAddress: form(
      'Customer/ManageAddress/UpdateToLookedUpAddress',
      (lines: readonly string[]) => ({ index: placeOf(lines) }),
      { answer: UpdateAddressResponseModel, mayBeEmpty: true, goesBy: addressesFound, letsOn: 'sameChange' },
    ),
  },

  customerDueDiligence: {
    getInterceptInformation: load('Customer/CustomerDueDiligence/GetInterceptInformation', InterceptInfoModel),
    getCddHandoffUrl: load('Customer/CustomerDueDiligence/GetCddHandoffUrl', CddHandoffModel),
  },
}
