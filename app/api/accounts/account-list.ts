import { Feature } from '#framework/feature'
import { statusFailure } from '#framework/requests/failure'
import { isOutdated, nextTurn } from '#framework/requests/freshness'
import type { CallOptions } from '#framework/requests/request'
import { session } from '#framework/session'
import { AccountGroupModel, type AccountModel } from '#model/accounts/account'
import { AccountsAndCustomerInfoRequestModel, AccountsAndCustomerInformationModel } from '#model/accounts/account-list'
import { findById, type Plain, readRecord } from '#screen/record'
import { PromptActions } from '../external'
import { list, raw, send } from '../operation'

const FRESH = 60_000

const groupsWith = (settings: object) =>
  list('Accounts/AccountList/Index', AccountGroupModel, (realtimeBalances: boolean) => ({ realtimeBalances }), {
    none: 'fault',
    ...settings,
  })

const loadGroups = groupsWith({})
const renewGroups = groupsWith({ indicator: false })

const loadGroupsAndPrompts = send(
  'Accounts/AccountsAndCustomerInfo/GetAccountsAndCustomerInfo',
  AccountsAndCustomerInfoRequestModel,
  // Raw, since a list that is missing is told from an empty one.
  { answer: raw<Partial<Plain<AccountsAndCustomerInformationModel>>>() },
)

/** The accounts by group, from the list that everybody shares while it is less than a minute old. */
export async function getAll(
  forceRefresh = false,
  realtimeBalances = false,
  loadThem = loadGroups,
): Promise<AccountGroupModel[]> {
  const fresh = freshGroups(forceRefresh)
  if (fresh) return [...fresh]
  const askedAt = nextTurn()
  const groups = await loadThem(realtimeBalances)
  if (Feature.isEnabled('TapStash')) carryTapStashSettings(groups)
  return keep(groups, askedAt)
}

/** The accounts, the prompts and what surrounds them. The service is asked only for what isn't kept. */
export async function getAccountsAndCustomerInfo(
  forceRefresh: boolean,
  wanted: Partial<AccountsAndCustomerInfoRequestModel['data']>,
  options?: CallOptions,
): Promise<AccountsAndCustomerInformationModel> {
  const request = readRecord(AccountsAndCustomerInfoRequestModel, wanted)
  request.ShouldRetrieveAccountsAndBalances &&= !freshGroups(forceRefresh)
  request.ShouldRetrievePrompts &&= !session.get('prompts')
  const asks = request.ShouldRetrieveAccountsAndBalances || request.ShouldRetrievePrompts
  if (asks) request.SupportedPromptDestinations = await PromptActions.destinations()
  const askedAt = nextTurn()
  const data = (asks && (await loadGroupsAndPrompts(request, options)).data) || {}

  const answer = readRecord(AccountsAndCustomerInformationModel, data)
  answer.AccountGroups = data.AccountGroups ? keep(answer.AccountGroups, askedAt) : keptGroups()
  if (answer.Prompts) session.set('prompts', answer.Prompts)
  else answer.Prompts = session.get('prompts')
  if (answer.Prompts && !answer.Prompts.IsPromptAvailable) session.set('promptNotAvailable', true)
  return answer
}

export async function getById(accountId: number | string, forceRefresh?: boolean): Promise<AccountModel> {
  const account = findAccount(await getAll(forceRefresh), accountId)
  if (!account) throw new Error(`Account ${accountId} not found`)
  return account
}

/** An account as it was seen last, however long ago that is, unless its balance may be another since a change. */
export function lastSeen(accountId: number | string): AccountModel | null {
  return haveChanged() ? null : findAccount(session.get('accounts')?.list ?? [], accountId)
}

/** As `getAll`, for a screen that stands already: nothing covers it. */
export const renewAll = () => getAll(false, false, renewGroups)

/** The same for one of them. */
export async function renewById(accountId: number | string): Promise<AccountModel> {
  await renewAll()
  return getById(accountId)
}

/** The accounts in the order of their indexes. One that is missing is left out, unless all are. */
export async function getByIds(
  accountIds: readonly (number | string)[],
  forceRefresh?: boolean,
): Promise<AccountModel[]> {
  const groups = await getAll(forceRefresh)
  const accounts = accountIds.map((id) => findAccount(groups, id)).filter((account) => account !== null)
  if (accounts.length === 0) throw new Error(`None of accounts ${accountIds.join()} were found`)
  return accounts
}

/** What a member has just changed shows at once: the next one who asks gets a new list, not one that is on its way. */
export function outdate(): void {
  session.set('accountsOutdatedAt', nextTurn())
}

/** After a change that moves no money: the old list may stand, but the next one who asks gets a new one. */
export function expire(): void {
  const kept = session.get('accounts')
  if (kept) session.set('accounts', { ...kept, loadedAt: 0 })
}

/** Something was changed since the accounts were asked for. What was seen of them last would tell a falsehood. */
export function haveChanged(): boolean {
  const kept = session.get('accounts')
  return kept !== null && hasChangedSince(kept.askedAt)
}

const hasChangedSince = (turn: number) => isOutdated(turn) || turn < (session.get('accountsOutdatedAt') ?? 0)

function findAccount(groups: readonly AccountGroupModel[], id: number | string): AccountModel | null {
  return findById(accountsIn(groups), id)
}

const accountsIn = (groups: readonly AccountGroupModel[]) => groups.flatMap(({ Accounts }) => Accounts)

function freshGroups(forceRefresh: boolean): readonly AccountGroupModel[] | null {
  const kept = forceRefresh ? null : session.get('accounts')
  if (!kept || hasChangedSince(kept.askedAt)) return null
  return Date.now() - kept.loadedAt <= FRESH ? kept.list : null
}

/** Where the service sends none. After a change, those from before it would be shown as new. */
function keptGroups(): AccountGroupModel[] {
  const kept = session.get('accounts')
  if (!kept || hasChangedSince(kept.askedAt)) throw statusFailure('TechnicalProblem')
  return [...kept.list]
}

/** Keeps the list, unless a later question was answered before. Gives back a copy, which the caller may sort and cut. */
function keep(groups: AccountGroupModel[], askedAt: number): AccountGroupModel[] {
  const kept = session.get('accounts')
  if (!kept || kept.askedAt < askedAt) session.set('accounts', { list: groups, askedAt, loadedAt: Date.now() })
  return [...groups]
}

/** The plain account list comes without the TapStash settings, so the ones seen last stay on their account. */
function carryTapStashSettings(groups: readonly AccountGroupModel[]): void {
  const before = accountsIn(session.get('accounts')?.list ?? [])
  const settings = before.find((account) => account.TapStashSettings)?.TapStashSettings
  const target = settings && findById(accountsIn(groups), settings.TargetAccountIndex)
  if (target) target.TapStashSettings = settings
}
