import { accountGroupType } from '#framework/formatters/accounts'
import type { AccountGroupModel } from '#model/accounts/account'
import type { SavingsGoalModel } from '#model/accounts/savings-goal'
import type { GhostPromptModel, HyperLinkPromptModel, PromptModel } from '#model/campaigns/prompts'
import { isAnyRestricted } from '#rules/accounts'
import type { Plain } from '#screen/record'
import { type AccountListItem, SavingsGoals } from '../shared/savings-goals'

/** Where a prompt stands among all that are shown with the accounts, from 0. */
interface Placed {
  promptIndex: number
}

export type GhostPrompt = Plain<GhostPromptModel> & Placed
export type OverviewAccount = AccountListItem & Partial<Placed> & { isAwaited?: boolean }

/** Accounts of one kind, prompts that look like one more of them, or both. */
export interface OverviewGroup {
  AccountGroupType: string
  AccountGroupSortOrder: number | null
  /** Null where there are only prompts. */
  Accounts: OverviewAccount[] | null
  Total: number | null
  /** Some accounts can't be used now. What the others come to would mislead. */
  isRestricted: boolean
  ghosts: GhostPrompt[]
}

type Ghost = Plain<GhostPromptModel>

/** The overview from top to bottom, and its prompts in the same order. */
export function overviewOf(
  groups: readonly AccountGroupModel[],
  goals: readonly SavingsGoalModel[] | null,
  prompts: Plain<PromptModel> | null,
) {
  let unplaced: readonly Ghost[] = prompts?.GhostPromptList ?? []
  const withAccounts = groups.map(({ AccountGroupType, AccountGroupSortOrder, Accounts, Total }) => {
    const ghosts = unplaced.filter((ghost) => ghost.AccountGroupSortOrder === AccountGroupSortOrder)
    unplaced = unplaced.filter((ghost) => !ghosts.includes(ghost))
    return {
      AccountGroupType,
      AccountGroupSortOrder,
      Accounts: SavingsGoals.itemsFor(Accounts, goals, prompts),
      Total,
      isRestricted: isAnyRestricted(Accounts),
      ghosts,
    }
  })
  const sorted = [...withAccounts, ...groupsOfPrompts(unplaced)].sort(
    (a, b) => (a.AccountGroupSortOrder ?? 0) - (b.AccountGroupSortOrder ?? 0),
  )

  const promptsAll: (Ghost | Plain<HyperLinkPromptModel>)[] = []
  const place = (prompt: (typeof promptsAll)[number]): Placed => ({ promptIndex: promptsAll.push(prompt) - 1 })
  const placed: OverviewGroup[] = sorted.map((group) => ({
    ...group,
    Accounts: group.Accounts?.map((account) => ({ ...account, ...(account.Prompt && place(account.Prompt)) })) ?? null,
    ghosts: group.ghosts.map((ghost) => ({ ...ghost, ...place(ghost) })),
  }))
  return { groups: placed, promptsAll }
}

/** Prompts that belong to no group of accounts. Only a pair about the same product stands together. */
function groupsOfPrompts(prompts: readonly Ghost[]) {
  const [first, second] = prompts
  const isPair = prompts.length === 2 && first!.PromptProductFamily === second!.PromptProductFamily
  return (isPair ? [prompts] : prompts.map((prompt) => [prompt])).map((ghosts) => ({
    AccountGroupType: ghosts[0]!.PromptProductFamily,
    AccountGroupSortOrder: ghosts[0]!.AccountGroupSortOrder,
    Accounts: null,
    Total: null,
    isRestricted: false,
    ghosts,
  }))
}

/** "2 Current Accounts, 1 Credit Card and 3 Other Savings Accounts." */
export function countedGroups(groups: readonly OverviewGroup[]): string | null {
  const counted = groups.flatMap(({ Accounts, AccountGroupType }) =>
    Accounts?.length ? `${Accounts.length} ${accountGroupType(AccountGroupType)}` : [],
  )
  const last = counted.pop()
  return last ? `${[counted.join(', '), last].filter(Boolean).join(' and ')}.` : null
}
