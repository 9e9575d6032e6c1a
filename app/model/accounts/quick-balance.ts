import { boolean, json, listOf, nullable, record, text } from '#screen/record'
import { AccountModel } from './account'

/** The balances a member sees before logging in. */
export class GetQuickBalanceModel extends record('Quillmarsh.model.Accounts.GetQuickBalanceModel', {
  QuickBalanceAccountList: listOf(() => AccountModel),
  QuickBalanceOptIn: boolean,
  QuickBalanceUNSanctionsPending: boolean,
}) {}

/** Which groups of accounts the quick balance shows. */
export class GetQuickBalanceSettingsModel extends record('Quillmarsh.model.Accounts.GetQuickBalanceSettingsModel', {
  QuickBalanceOptIn: boolean,
  QuickBalanceSettings: listOf(() => QuickBalanceSettingsModel),
}) {}

/** One group of accounts, shown or not. */
export class QuickBalanceSettingsModel extends record('Quillmarsh.model.Accounts.QuickBalanceSettingsModel', {
  DisplayGroup: text,
  Enabled: boolean,
}) {}

/** The groups to show from now on. */
export class SetQuickBalanceSettingsDetailsModel extends record(
  'Quillmarsh.model.Accounts.SetQuickBalanceSettingsDetailsModel',
  {
    UpdatedQuickBalanceSettings: nullable(json<string[]>()), // the names of the groups; null: none before the login
  },
) {}

/** The outcome of that change. */
export class SetQuickBalanceSettingsModel extends record('Quillmarsh.model.Accounts.SetQuickBalanceSettingsModel', {
  MessageCode: text,
  QuickBalanceOptIn: boolean,
}) {}
