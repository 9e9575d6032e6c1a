import { Reports } from '#analytics/reports'
import { Accounts } from '#api/accounts/accounts'
import { SavingsGoal } from '#api/accounts/savings-goal'
import { promptContext } from '#api/campaigns/prompt-context'
import { Communication } from '#api/communication/communication'
import { Customer } from '#api/customer/customer'
import { Payments } from '#api/payments/payments'
import { done } from '#framework/done'
import { isIPhone } from '#framework/platform'
import { session } from '#framework/session'
import type { LoginResponseModel } from '#model/security/login'
import { qmPlugins } from '#phone/plugins'
import { PhoneStorage } from '#phone/storage'
import { hasUsableSavings, isHeldForSanctions } from '#rules/accounts'
import { accountBadges, featureBadges } from '#rules/badges'
import { startUp } from '#shell/start-up'
import { newBiometricKey } from '../shared/biometrics'
import type { LoginType } from '../shared/login-proof'

/** Keeps what the service tells a member at the login. */
export function keepLogin(login: LoginResponseModel): void {
  session.setLastLoginDateTime(login.LastLoginDateTime)
  session.setGreeting(login.Greeting)
  session.setDisplayAuthUpliftMenu(login.DisplayAuthUpliftMenu)
  session.setDeviceUpliftStatus(login.DeviceUpliftStatus)
  session.setAuthUpliftJourneyType(login.JourneyType)
  session.setSelfieStatus(login.SelfieStatus)
}

/** Loads the accounts, which the first screens show, and what depends on them. */
export async function loadAccounts(): Promise<void> {
  askAhead()
  const { AccountGroups, ShowCashLens } = await Accounts.getAccountsAndCustomerInfo(false, {
    ...promptContext(),
    ShouldRetrievePrompts: true,
    ShouldRetrieveAccountsAndBalances: true,
    PageContext: 'AccountsOverview',
    PageContexts: ['AccountsOverview', 'Interstitial'],
    TMCSupported: true,
  })
  if (hasUsableSavings(AccountGroups)) done(SavingsGoal.getAllSavingsGoal.preload())
  session.setUnSanctionsPending(AccountGroups.some((group) => group.Accounts.some(isHeldForSanctions)))
  session.setEligibleToViewCashLens(ShowCashLens)
}

/** What the screens after the login ask for one after the other comes together with the accounts. */
function askAhead(): void {
  done(accountBadges.prepare())
  if (session.getStandInProcessActivated()) return
  done(Payments.getTransferSettings.preload())
  startUp.broadcastMessage = Communication.getBroadcastMessage().catch(() => null)
}

export function reportLogin(type: LoginType): void {
  const { biometry, ADB } = qmPlugins
  ADB.setLoginType(type === 'TouchID' && biometry.type === 'face' ? 'faceid' : type)
  done(featureBadges.loggedIn())
}

/** Makes the fingers or faces count that are enrolled on the phone now. Where the service refuses, the member sets up anew. */
export async function renewBiometricKey(): Promise<void> {
  if (isIPhone()) return qmPlugins.biometry.update()
  const key = await newBiometricKey()
  if (!key) return
  try {
    await Customer.touchID.activateTouchID(...key)
  } catch {
    await PhoneStorage.setTouchIDActivated(false)
    Reports.setBiometryActivationStatus(false)
  }
}
