/*
 * Reads and stores how the member hears from the society: statements, text alerts and marketing
 * choices, with fixed answers for due diligence. Reads and updates of statements and alerts share
 * the same row builders, so an update answers with rows built from what is now stored. Paperless
 * statements depend on two things: the account's group must allow them, and losing the email
 * address puts every account back on paper. That second rule lives in changeEmail, which the
 * personal details use as well.
 */
import type { CddHandoffModel, InterceptInfoModel } from '#model/customer/due-diligence'
import { MarketingPreferencesModel } from '#model/customer/marketing'
import {
  type GetPaperlessStatementsModel,
  type PaperlessStatementsSettingsModel,
  SetPaperlessStatementsModel,
  type SetPaperlessStatementsResultModel,
} from '#model/customer/paperless'
import { type NotificationDetailsModel, ViewAndMaintainNotificationsModel } from '#model/customer/text-alerts'
import { PaperlessPreferenceActionFlag } from '#model/enums/customer'
import { BadRequest } from '../fields'
import type { Account, AccountGroup, Member, TextAlerts } from '../member/member'
import { accountsIn, nameOf } from '../member/money'
import type { Answer, Operations } from '../operation'

/** What the society sends the member, and how. */
export const preferences = {
  'Customer/PaperlessStatementsSca/GetPaperlessSettings': (_fields, member): Answer<GetPaperlessStatementsModel> => ({
    EmailAddress: member.email,
    PaperlessAccountSettings: paperlessAccounts(member).map(paperlessSetting),
    PaperlessIneligibleAccountSettings: accountsIn(member, ...ON_PAPER).map((account) => ({
      AccountDescription: nameOf(account),
      AccountGroupType: account.group,
      AccountIndex: account.index,
      AccountType: account.product,
      PaperlessPreferenceActionFlag: PaperlessPreferenceActionFlag.PaperOnly,
      UIDisplayableAccountNumber: account.number,
    })),
  }),

  'Customer/PaperlessStatementsSca/SetPaperlessSettings': (
    fields,
    member,
  ): Answer<SetPaperlessStatementsResultModel> => {
    const request = fields.as(SetPaperlessStatementsModel)
    // The email comes first because it can turn down the whole request: after M272 neither the
    // address nor any account has changed.
    if (!changeEmail(member, request.NewEmailAddress, request.ConfirmEmailDeletion)) return { ErrorMessageCode: 'M272' }
    // Every line is matched to an account before any setting is stored, so an unknown index in the
    // last line keeps the earlier lines from being applied. A missing list counts as no changes.
    // If an index occurs twice, both lines are applied in order and the later one holds.
    const changed = (request.PaperlessAccountSettings ?? []).map(({ AccountIndex, PaperStatementIsSuppressed }) => {
      const account = paperlessAccounts(member).find(({ index }) => index === AccountIndex)
      if (!account) throw new BadRequest(`Account ${AccountIndex} always has paper statements.`)
      return { account, PaperStatementIsSuppressed }
    })
    for (const { account, PaperStatementIsSuppressed } of changed) account.paperless = PaperStatementIsSuppressed
    return {
      ErrorMessageCode: '',
      PaperlessAccountSettings: paperlessAccounts(member).map(paperlessSetting),
      // The settings rest for 2 days once an account has changed.
      UpdateTimeStampFlag: changed.length > 0,
    }
  },

  'Customer/ViewAndMaintainNotifications/GetTextAlerts': (_fields, member) => textAlerts(member),

  'Customer/ViewAndMaintainNotifications/SetTextAlerts': (fields, member) => {
    for (const chosen of fields.as(ViewAndMaintainNotificationsModel, 'MobileNumber').Notifications) {
      // Matched by account number, which textAlerts sends out as AccountNo, and not by index as
      // the paperless settings are.
      const account = member.accounts.find(({ number }) => number === chosen.AccountNo)
      if (!account) throw new BadRequest(`"${chosen.AccountNo}" is none of the member's accounts.`)
      // The alerts of the account are replaced as a whole, so one that is switched off loses its
      // value as well. Accounts the request doesn't name keep theirs.
      account.alerts = readAlerts(chosen)
    }
    return textAlerts(member)
  },

  'Customer/MarketingPreferences/IsEligibleForMarketingConsent': (
    _fields,
    { marketing },
  ): Answer<MarketingPreferencesModel> => ({
    AllowEmailMarketing: marketing.email,
    AllowMailMarketing: marketing.mail,
    AllowOnlineAds: marketing.online,
    AllowPhoneMarketing: marketing.phone,
    IsEligibleForConsentCapture: true,
  }),

  'Customer/MarketingPreferences/UpdateMarketingPreferences': (fields, member) => {
    const chosen = fields.as(MarketingPreferencesModel)
    // All four choices are replaced together. The eligibility flag belongs to the same model but
    // isn't stored.
    member.marketing = {
      email: chosen.AllowEmailMarketing,
      mail: chosen.AllowMailMarketing,
      online: chosen.AllowOnlineAds,
      phone: chosen.AllowPhoneMarketing,
    }
  },

  'Customer/PushRegistration/Register': (fields) => {
    fields.text('pushToken')
  },

  'Customer/CustomerDueDiligence/GetInterceptInformation': (): Answer<InterceptInfoModel> => ({
    Band: 0,
    InterceptRequired: false,
    SkipAllowed: true,
  }),
  'Customer/CustomerDueDiligence/GetCddHandoffUrl': (): Answer<CddHandoffModel> => ({
    CddHandoffUrl: 'https://www.quillmarsh.example/your-details',
  }),
} satisfies Operations

/** Their yearly statements only come by post. */
const ON_PAPER: AccountGroup[] = ['Mortgage', 'PersonalLoan', 'Keepwell']

/**
 * Works by exclusion: an account of a group that isn't listed in ON_PAPER can go paperless, so a
 * new group that only gets post has to be added there.
 */
function paperlessAccounts({ accounts }: Member): Account[] {
  return accounts.filter(({ group }) => !ON_PAPER.includes(group))
}

/** An address that is there needs a yes before it goes; with a no, it stays. Says whether nothing is left to ask. */
export function changeEmail(member: Member, address: string, isSure: boolean | null): boolean {
  // Only a missing answer stops here, before anything is changed. A false is an answer too and
  // goes on to the next line.
  if (address === '' && member.email !== '' && isSure === null) return false
  // A new address is stored whatever isSure says. For an empty one isSure decides: true clears
  // what is there, false or null leaves it. Null gets this far with an empty address only if the
  // member had none to lose.
  if (address !== '' || isSure) member.email = address
  // Nobody could be told of a new statement.
  if (member.email === '') for (const account of member.accounts) account.paperless = false
  return true
}

/**
 * Original and current setting both come from the stored value and Updated is false, so a fresh
 * row holds no pending change.
 */
function paperlessSetting(account: Account): Answer<PaperlessStatementsSettingsModel> {
  return {
    AccountDescription: nameOf(account),
    AccountGroupType: account.group,
    AccountIndex: account.index,
    AccountType: account.product,
    OriginalPaperStatementIsSuppressed: account.paperless,
    PaperStatementIsSuppressed: account.paperless,
    UIDisplayableAccountNumber: account.number,
    Updated: false,
  }
}

function textAlerts(member: Member): Answer<ViewAndMaintainNotificationsModel> {
  return {
    MobileNumber: member.phones.mobile,
    Notifications: accountsIn(member, 'CurrentAccount', 'CardSavings').map((account) => {
      // Null means "not subscribed", and the flags below are worked out from it. The test is
      // against null and not for truth, so an alert at a balance of 0 still counts as subscribed.
      const { low, high, statement } = account.alerts
      return {
        AccountNo: account.number,
        DisplayAccountName: nameOf(account),
        DisplayAccountNumber: account.number,
        HighBalanceAlertSubscribed: high !== null,
        HighBalanceAlertValue: high,
        LowBalanceAlertSubscribed: low !== null,
        LowBalanceAlertValue: low,
        StatementAlertFrequency: statement?.frequency ?? null,
        StatementAlertOffset: statement?.day ?? null,
        StatementAlertSubscribed: statement !== null,
      }
    }),
  }
}

function readAlerts(chosen: NotificationDetailsModel): TextAlerts {
  const { StatementAlertFrequency: frequency, StatementAlertOffset: day } = chosen
  // Turns the rows of textAlerts back into what an account stores. The flag decides, so a value
  // sent with its flag off is dropped and becomes null. A statement alert with neither frequency
  // nor day is stored as frequency 0 and day 1.
  return {
    low: chosen.LowBalanceAlertSubscribed ? chosen.LowBalanceAlertValue : null,
    high: chosen.HighBalanceAlertSubscribed ? chosen.HighBalanceAlertValue : null,
    statement: chosen.StatementAlertSubscribed ? { frequency: frequency ?? 0, day: day ?? 1 } : null,
  }
}
