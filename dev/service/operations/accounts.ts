/*
 * Answers what the application asks about a member's accounts: the grouped list with balances, the
 * details for sharing one, the balances a phone shows before login and the settings that choose
 * them. The handlers read the request through `fields` and work on the `member` they are given;
 * only saving the quick balance settings changes it. The account list and the quick balances both
 * build their rows with `accountRow`, so a change there reaches both. `accountBy` turns an index
 * into an account or a `BadRequest`, and the operations on cards and authorisations lean on it
 * too.
 */
import type { AccountGroupModel, AccountModel, ShareAccountDetailsModel } from '#model/accounts/account'
import {
  AccountsAndCustomerInfoRequestModel,
  type AccountsAndCustomerInformationModel,
  type CashLensDetailsModel,
} from '#model/accounts/account-list'
import {
  type GetQuickBalanceModel,
  type GetQuickBalanceSettingsModel,
  SetQuickBalanceSettingsDetailsModel,
} from '#model/accounts/quick-balance'
import { BadRequest, type Fields } from '../fields'
import { inDays } from '../member/days'
import type { Account, AccountGroup, Member } from '../member/member'
import { availableOn, balanceOf, nameOf, sum } from '../member/money'
import { type Answer, type Operations, Refusal } from '../operation'
import { promptsFor } from './prompts'

/** The groups in the order of the account list. */
const GROUPS: AccountGroup[] = [
  'CurrentAccount',
  'CardSavings',
  'NonCardSavings',
  'TaxFreeSavings',
  'Keepwell',
  'CreditCard',
  'PersonalLoan',
  'Mortgage',
]

/** The accounts that can have a savings goal. */
export const SAVINGS: AccountGroup[] = ['CardSavings', 'NonCardSavings', 'TaxFreeSavings']
export const HIGHEST_GOAL = 250_000

/** The groups of accounts a member can see before login, by the name they choose them under. */
const QUICK_BALANCE_GROUPS: Record<string, AccountGroup[]> = {
  'Current Accounts': ['CurrentAccount'],
  Savings: ['CardSavings', 'NonCardSavings', 'TaxFreeSavings'],
  'Credit Cards': ['CreditCard'],
}

export const accounts = {
  'Accounts/AccountList/Index': (fields, member): Answer<AccountGroupModel>[] => {
    fields.flag('realtimeBalances')
    return accountGroups(member)
  },

  'Accounts/AccountList/GetAccountSharingDetails': (fields, member): Answer<ShareAccountDetailsModel> => {
    // "20-30-40 / 12345678" splits into sort code and account number, and the IBAN then ends in
    // 20304012345678. A number without " / " would land whole in `SortCode` and leave
    // `AccountNumber` empty.
    const [SortCode = '', AccountNumber = ''] = accountAt(fields, member).number.split(' / ')
    return {
      AccountNumber,
      CustomerName: `${member.firstName} ${member.lastName}`,
      IBAN: `GB29QMBS${SortCode.replaceAll('-', '')}${AccountNumber}`,
      SortCode,
    }
  },

  'Accounts/AccountsAndCustomerInfo/GetAccountsAndCustomerInfo': (
    fields,
    member,
  ): Answer<AccountsAndCustomerInformationModel> => {
    // The two flags are independent, and a part that wasn't asked for is sent as null, which
    // differs from a list with nothing in it.
    const asked = fields.as(AccountsAndCustomerInfoRequestModel, 'DeviceDetails', 'PageContext', 'PageContexts')
    return {
      AccountGroups: asked.ShouldRetrieveAccountsAndBalances ? withTapStash(member) : null,
      Prompts: asked.ShouldRetrievePrompts ? promptsFor(member) : null,
      ShowCashLens: true,
    }
  },

  'Customer/CashLens/GetCashLensDetails': (): Answer<CashLensDetailsModel> => ({
    CashLensApiWebroot: 'https://insights.quillmarsh.example',
    IsEligibleForCashLens: true,
    IsOptedInToCashLens: true,
    JwtToken: 'insights-token',
  }),
} satisfies Operations

const LONGEST_ABSENCE = 90

/** Whoever hasn't logged in for a long time sees nothing before they do. */
export function isLongAway({ security }: Member): boolean {
  // The comparison is strict: a last login at exactly the moment `inDays(-90)` gives doesn't count
  // as long away yet.
  return security.lastLogin < inDays(-LONGEST_ABSENCE)
}

/** What a phone shows before its member has logged in. */
export const quickBalances = {
  'Accounts/QuickBalance/GetQuickBalances': (_fields, member): Answer<GetQuickBalanceModel> => {
    if (isLongAway(member)) throw new Refusal('M500')
    // Turns the chosen names into account groups: "Savings" alone yields three of them. A name
    // that isn't in the table adds nothing, and a member with no group left is reported as not
    // opted in.
    const shown = member.quickBalance.flatMap((name) => QUICK_BALANCE_GROUPS[name] ?? [])
    return {
      QuickBalanceAccountList: member.accounts
        .filter(({ group }) => shown.includes(group))
        .map((account) => accountRow(account, member)),
      QuickBalanceOptIn: shown.length > 0,
      QuickBalanceUNSanctionsPending: member.isHeld,
    }
  },
} satisfies Operations

/**
 * Unlike `quickBalances`, these two don't check how long the member has been away.
 */
export const quickBalanceSettings = {
  'Accounts/QuickBalance/GetQuickBalanceSettings': (_fields, member): Answer<GetQuickBalanceSettingsModel> => ({
    QuickBalanceOptIn: member.quickBalance.length > 0,
    QuickBalanceSettings: Object.keys(QUICK_BALANCE_GROUPS).map((DisplayGroup) => ({
      DisplayGroup,
      Enabled: member.quickBalance.includes(DisplayGroup),
    })),
  }),

  'Accounts/QuickBalance/SetQuickBalanceSettings': (fields, member) => {
    const { UpdatedQuickBalanceSettings: chosen } = fields.as(SetQuickBalanceSettingsDetailsModel)
    // Filtering the known names, rather than storing what was sent, drops unknown and repeated
    // ones and keeps the order of the table. Without a list nothing matches, so every group is
    // switched off.
    member.quickBalance = Object.keys(QUICK_BALANCE_GROUPS).filter((name) => chosen?.includes(name))
  },
} satisfies Operations

/** The account a request names, under whichever name. One that is not the member's is refused. */
export function accountAt(fields: Fields, member: Member, name = 'accountIndex'): Account {
  return accountBy(member, fields.number(name))
}

/**
 * Compares with the account's own `index`, not its place in the array, so the two needn't agree.
 * Callers get the member's own object, and what they write to it changes the member.
 */
export function accountBy(member: Member, index: number): Account {
  const account = member.accounts.find((one) => one.index === index)
  if (!account) throw new BadRequest(`Account ${index} is none of the member's.`)
  return account
}

function accountGroups(member: Member): Answer<AccountGroupModel>[] {
  // The sort order is fixed before empty groups are filtered out, so numbers can have gaps: a
  // member with just a current account and a mortgage gets groups 1 and 8. An account whose group
  // is missing from `GROUPS` wouldn't be listed at all.
  return GROUPS.map((group, order) => {
    const members = member.accounts.filter((account) => account.group === group)
    return {
      AccountGroupSortOrder: order + 1,
      AccountGroupType: group,
      Accounts: members.map((account) => accountRow(account, member)),
      Total: sum(...members.map(balanceSent)),
    }
  }).filter(({ Accounts }) => Accounts.length > 0)
}

/** Only this answer tells what a tap saves; it stands on the account that receives it. */
function withTapStash(member: Member): Answer<AccountGroupModel>[] {
  const groups = accountGroups(member)
  const { tapStash } = member
  // Searches the rows just built for this answer, so adding the settings to one of them leaves the
  // member's account untouched. Without a tap stash, or without a row for its target, the groups
  // go out as they are.
  const target =
    tapStash && groups.flatMap(({ Accounts }) => Accounts ?? []).find((one) => one.AccountIndex === tapStash.target)
  if (target) {
    target.TapStashSettings = {
      SourceAccountIndex: tapStash.source,
      SourceAccountName: nameOf(accountBy(member, tapStash.source)),
      TargetAccountIndex: tapStash.target,
      TransferAmounts: tapStash.amounts,
    }
  }
  return groups
}

/** What is owed on a loan is sent as a positive amount, unlike any other debt. */
export function balanceSent(account: Account): number {
  // A loan with a balance of -5,000 is sent as 5,000. `accountGroups` adds up these same values,
  // so the total of the loans is positive too.
  return account.group === 'PersonalLoan' ? -balanceOf(account) : balanceOf(account)
}

/**
 * The values worked out here are defaults: `account.row` is spread last and replaces any field it
 * names, so it has to stay at the end. That is how an account becomes not serviceable, which
 * `transferSettings` reads from `row` directly. With `usesFallback` the balance is stamped with
 * today's local midnight, otherwise with null.
 */
export function accountRow(account: Account, { isHeld, usesFallback }: Member): Answer<AccountModel> {
  const isSavings = SAVINGS.includes(account.group)
  const canLend = account.group === 'CurrentAccount' || account.group === 'CreditCard'
  const isDebt = account.group === 'PersonalLoan' || account.group === 'Mortgage'
  return {
    AccountDescription: nameOf(account),
    AccountGroupType: account.group,
    AccountIndex: account.index,
    AccountNewnessDetails: { AccountIsNew: false },
    AccountNotServiceable: false,
    AccountNumber: account.number,
    AccountOpenedDate: account.opened,
    AccountSubTypeCode: account.subTypeCode,
    AccountType: account.product,
    AccountTypeDisplay: account.name,
    AvailableBalance: isDebt ? null : availableOn(account),
    AvailableOverdraft: account.group === 'CurrentAccount' && account.lending !== 'none',
    Balance: balanceSent(account),
    BalanceTimestamp: usesFallback ? new Date(new Date().setHours(0, 0, 0, 0)) : null,
    DisplayOverdraftLimit: account.group === 'CurrentAccount',
    IsSavingsGoalEligible: isSavings,
    MaxSavingsGoalTargetAmount: isSavings ? HIGHEST_GOAL : null,
    OverdraftLimit: account.group === 'CurrentAccount' ? account.limit : null,
    ShowAvailableBalance: canLend,
    ShowSavingsGoalWarning: false,
    UNSanctionsPending: isHeld,
    ...account.row,
  }
}
