import { Authentication } from '#framework/external'
import {
  GetQuickBalanceModel,
  GetQuickBalanceSettingsModel,
  SetQuickBalanceSettingsDetailsModel,
  SetQuickBalanceSettingsModel,
} from '#model/accounts/quick-balance'
import { load, send } from '../operation'

/** The balances that a member sees before logging in. */
export const QuickBalance = {
  getQuickBalances: load('Accounts/QuickBalance/GetQuickBalances', GetQuickBalanceModel, () => ({
    guidFeatureEligibilityError: Authentication.isLoggedInWithGuid(),
  })),
  getQuickBalanceSettings: load('Accounts/QuickBalance/GetQuickBalanceSettings', GetQuickBalanceSettingsModel),
  setQuickBalanceSettings: send('Accounts/QuickBalance/SetQuickBalanceSettings', SetQuickBalanceSettingsDetailsModel, {
    answer: SetQuickBalanceSettingsModel,
    mayBeEmpty: true,
  }),
}
