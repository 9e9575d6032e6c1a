import { session } from '#framework/session'
import type { AccountGroupModel } from '#model/accounts/account'
import type { PromptModel } from '#model/campaigns/prompts'
import type { Plain } from '#screen/record'

const entry = <T>(key: string) => ({
  get: () => session.get<T>(key),
  set: (value: T | null) => session.set(key, value),
})

/** What one login keeps of its accounts and prompts, until its session is cleared. */
export const keptAccounts = {
  /** The newest account list, however old. Its records are shared: who renames an account renames it for everybody. */
  groups: entry<{ list: readonly AccountGroupModel[]; loadedAt: number }>('accounts'),
  prompts: entry<Plain<PromptModel>>('prompts'),
  /** True once the service has said that there are no prompts. */
  promptNotAvailable: entry<true>('promptNotAvailable'),
}
