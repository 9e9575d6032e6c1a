import type { CddHandoffModel, InterceptInfoModel } from '#model/customer/due-diligence'
import { MarketingPreferencesModel } from '#model/customer/marketing'
import {
  type GetPaperlessStatementsModel,
  type PaperlessStatementsSettingsModel,
  SetPaperlessStatementsModel,
  type SetPaperlessStatementsResultModel,
} from '#model/customer/paperless'
import { type NotificationDetailsModel, ViewAndMaintainNotificationsModel } from '#model/customer/text-alerts'
import type { Account, Member, TextAlerts } from '../member/member'
import { accountsIn, nameOf } from '../member/money'
import type { Answer, Operations } from '../operation'

/** What the society sends the member, and how. */
export const preferences: Operations = {
  'Customer/PaperlessStatementsSca/GetPaperlessSettings': (_fields, member): Answer<GetPaperlessStatementsModel> => ({
    EmailAddress: member.email,
    PaperlessAccountSettings: member.accounts.map(paperlessSetting),
  }),

  'Customer/PaperlessStatementsSca/SetPaperlessSettings': (
    fields,
    member,
  ): Answer<SetPaperlessStatementsResultModel> => {
    const request = fields.as(SetPaperlessStatementsModel)
    if (request.NewEmailAddress === '' && request.ConfirmEmailDeletion === null) return { ErrorMessageCode: 'M272' }
    if (request.NewEmailAddress !== '' || request.ConfirmEmailDeletion) member.email = request.NewEmailAddress
    for (const { AccountIndex, PaperStatementIsSuppressed } of request.PaperlessAccountSettings ?? []) {
      const account = member.accounts[AccountIndex]
      if (account) account.paperless = PaperStatementIsSuppressed
    }
    return { ErrorMessageCode: '', PaperlessAccountSettings: member.accounts.map(paperlessSetting) }
  },

  'Customer/ViewAndMaintainNotifications/GetTextAlerts': (_fields, member) => textAlerts(member),

  'Customer/ViewAndMaintainNotifications/SetTextAlerts': (fields, member) => {
    for (const chosen of fields.as(ViewAndMaintainNotificationsModel).Notifications) {
      const account = member.accounts.find(({ number }) => number === chosen.AccountNo)
      if (account) account.alerts = readAlerts(chosen)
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
    member.marketing = {
      email: chosen.AllowEmailMarketing,
      mail: chosen.AllowMailMarketing,
      online: chosen.AllowOnlineAds,
      phone: chosen.AllowPhoneMarketing,
    }
  },

  'Customer/PushRegistration/Register': () => {},

  'Customer/CustomerDueDiligence/GetInterceptInformation': (): Answer<InterceptInfoModel> => ({
    Band: 0,
    InterceptRequired: false,
    SkipAllowed: true,
  }),
  'Customer/CustomerDueDiligence/GetCddHandoffUrl': (): Answer<CddHandoffModel> => ({
    CddHandoffUrl: 'https://www.quillmarsh.example/your-details',
  }),
}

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
  return {
    low: chosen.LowBalanceAlertSubscribed ? chosen.LowBalanceAlertValue : null,
    high: chosen.HighBalanceAlertSubscribed ? chosen.HighBalanceAlertValue : null,
    statement: chosen.StatementAlertSubscribed ? { frequency: frequency ?? 0, day: day ?? 1 } : null,
  }
}
