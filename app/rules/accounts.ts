import { type AccountKind, accountKind } from '#model/accounts/kind'

interface Account {
  AccountGroupType: AccountKind
  AccountIndex: number
}

interface Group<A> {
  AccountGroupType: AccountKind
  Accounts: readonly A[]
}

interface Prompt {
  PromptProductFamily: string
  /** Joined by commas. */
  SubTypeCodes: string | null
}

/** The campaign link of an account; none where several compete. (BABR0730) */
export function campaignLinkOf<P extends Prompt>(
  account: { AccountGroupType: AccountKind; AccountSubTypeCode: string },
  prompts: { HyperLinkPromptList: readonly P[] },
): P | null {
  const matching = prompts.HyperLinkPromptList.filter((prompt) =>
    prompt.SubTypeCodes
      ? prompt.SubTypeCodes.split(',').some((code) => code.trim() === account.AccountSubTypeCode)
      : accountKind.read(prompt.PromptProductFamily) === account.AccountGroupType,
  )
  return matching.length === 1 ? matching[0]! : null
}

/** Money is paid from these without a range of their own. (BABR0007b) */
export function isCurrentAccount(account: { AccountGroupType: AccountKind }): boolean {
  return account.AccountGroupType === 'CurrentAccount'
}

interface TransferSetting {
  SourceAccountIndex: number
  PaymRange: object | null
  SourceTransferRange: object | null
}

/** The accounts that money can be sent from. (BABR2060) */
export function accountsToPayFrom<A extends Account>(
  groups: readonly Group<A>[],
  settings: readonly TransferSetting[],
): A[] {
  const canSend = new Set(
    settings.filter((one) => one.PaymRange || one.SourceTransferRange).map((one) => one.SourceAccountIndex),
  )
  return groups
    .flatMap((group) => group.Accounts)
    .filter((account) => isCurrentAccount(account) || canSend.has(account.AccountIndex))
}

/** How the choice of the account to pay from is shown: not at all without one, and not to be changed with only one. (BABR2069) */
export function fromAccountsDisplay(accounts: readonly unknown[]): { hideFromAccounts?: true; hideEditButton?: true } {
  if (accounts.length === 0) return { hideFromAccounts: true }
  return accounts.length === 1 ? { hideEditButton: true } : {}
}

interface OpenedAccount {
  AccountDescription: string | null
  AccountIndex: number
  AccountNumber?: string
  AccountOpenedDate: Date | null
}

/** The current accounts to choose from, oldest first; one without an opening date counts as the oldest. (BABR2128) */
export function currentAccountChoices(
  groups: readonly Group<OpenedAccount>[] | null,
): { text: string; value: number }[] {
  const current = groups?.filter(isCurrentAccount).at(-1)?.Accounts ?? []
  const opened = (account: OpenedAccount) => account.AccountOpenedDate?.getTime() ?? Number.NEGATIVE_INFINITY
  return [...current]
    .sort((a, b) => (opened(a) === opened(b) ? 0 : opened(a) - opened(b)))
    .map((account) => ({
      text: account.AccountDescription || account.AccountNumber || '',
      value: account.AccountIndex,
    }))
}

interface ServicedAccount {
  AccountGroupType: AccountKind
  AccountNotServiceable: boolean
}

const savings: readonly AccountKind[] = ['CardSavings', 'NonCardSavings', 'TaxFreeSavings']

/** Whether any savings account can be used. Takes groups of accounts, or accounts. (BABR2187) */
export function hasUsableSavings(accounts: readonly (ServicedAccount | Group<ServicedAccount>)[]): boolean {
  return accounts
    .flatMap((one) => ('Accounts' in one ? one.Accounts : one))
    .some((one) => savings.includes(one.AccountGroupType) && !one.AccountNotServiceable)
}

/** Whether any account can't be used at present. (BABR2228) */
export function isAnyRestricted(accounts: readonly { AccountNotServiceable: boolean }[]): boolean {
  return accounts.some((account) => account.AccountNotServiceable)
}

/** Whether an account is held for a sanctions check. (BABR2077) */
export function isHeldForSanctions(account: { UNSanctionsPending: boolean }): boolean {
  return Boolean(account.UNSanctionsPending)
}

/** What a list of transactions comes to. (BABR2013) */
export function transactionTotals(transactions: readonly { Amount: number }[]) {
  const total = (amounts: number[]) => amounts.reduce((sum, amount) => sum + amount, 0)
  const amounts = transactions.map((transaction) => transaction.Amount)
  return {
    count: amounts.length,
    subTotal: total(amounts),
    totalPaidIn: total(amounts.filter((amount) => amount > 0)),
    totalPaidOut: total(amounts.filter((amount) => amount <= 0)),
    showSubTotal: amounts.length > 1,
  }
}
