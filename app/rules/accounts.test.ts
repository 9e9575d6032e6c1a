/*
 * Checks the rules about accounts and transactions on small hand-made data: which prompt applies,
 * which accounts can pay or be chosen, whether one is usable or held up, and what amounts add up
 * to. The tests share no data. Several run a few inputs side by side and compare the results as
 * one array, so the order of the inputs has to match that of the expected values.
 */
import { expect, test } from 'vitest'
import type { AccountKind } from '#model/accounts/kind'
import {
  accountsToPayFrom,
  campaignLinkOf,
  currentAccountChoices,
  fromAccountsDisplay,
  hasUsableSavings,
  isAnyRestricted,
  isHeldForSanctions,
  transactionTotals,
} from './accounts'

test('an account shows a campaign link only when exactly one is meant for it', () => {
  const account = { AccountGroupType: 'CreditCard', AccountSubTypeCode: '48' } as const
  const family = { PromptProductFamily: 'CreditCard', SubTypeCodes: null }
  // Matches by its code alone, as its family is not the account's. The space after the comma must
  // not get in the way.
  const subType = { PromptProductFamily: 'Mortgage', SubTypeCodes: '12, 48' }
  // Neither may match. The first has the right family, but its code 480 merely contains 48, which
  // shows that codes outweigh the family where there are any. The second has the wrong family and
  // no codes.
  const others = [
    { PromptProductFamily: 'CreditCard', SubTypeCodes: '480' },
    { PromptProductFamily: 'Mortgage', SubTypeCodes: null },
  ]
  const link = (...prompts: (typeof family | typeof subType)[]) =>
    campaignLinkOf(account, { HyperLinkPromptList: prompts })
  // `toBe` compares identity, so the prompt itself has to come back and not a copy.
  expect(link(...others, family)).toBe(family)
  expect(link(...others, subType)).toBe(subType)
  // Two matches give null just as none does.
  expect([link(family, subType), link(...others)]).toEqual([null, null])
})

test('money can be sent from current accounts and from those with a range for it', () => {
  const account = (AccountIndex: number, AccountGroupType: AccountKind) => ({ AccountIndex, AccountGroupType })
  const group = (kind: AccountKind, ...indexes: number[]) => ({
    AccountGroupType: kind,
    Accounts: indexes.map((index) => account(index, kind)),
  })
  const groups = [group('CardSavings', 1, 2, 3), group('CurrentAccount', 4)]
  const setting = (SourceAccountIndex: number, PaymRange: object | null, SourceTransferRange: object | null) => ({
    SourceAccountIndex,
    PaymRange,
    SourceTransferRange,
  })
  // Either range is enough, even an empty object: account 3 has one, account 1 the other, account
  // 2 neither. Account 4 has no setting and qualifies as a current account. The settings stand out
  // of order on purpose, as the result must still be 1, 3, 4.
  const settings = [setting(3, null, {}), setting(1, {}, null), setting(2, null, null)]
  expect(accountsToPayFrom(groups, settings).map((one) => one.AccountIndex)).toEqual([1, 3, 4])

  // With no account the whole choice is hidden, with one only the edit button, and with two
  // nothing.
  const display = [[], [1], [1, 2]].map(fromAccountsDisplay)
  expect(display).toEqual([{ hideFromAccounts: true }, { hideEditButton: true }, {}])
})

test('current accounts to choose from come oldest first', () => {
  const account = (AccountIndex: number, AccountOpenedDate: Date | null) => ({
    AccountIndex,
    AccountDescription: `Account ${AccountIndex}`,
    AccountOpenedDate,
  })
  const Accounts = [
    account(1, new Date(2020, 1, 1)),
    account(2, new Date(2010, 1, 1)),
    account(3, null),
    account(4, null),
  ]
  // Having no opening date, this account would come before the dated ones if savings were not left
  // out.
  const savings = { AccountGroupType: 'CardSavings' as const, Accounts: [account(5, null)] }
  const choices = currentAccountChoices([{ AccountGroupType: 'CurrentAccount', Accounts }, savings])
  // Accounts without a date lead and keep their given order, 3 before 4; then 2010 comes before
  // 2020.
  expect(choices.map((choice) => choice.value)).toEqual([3, 4, 2, 1])
  expect(choices[0]).toEqual({ text: 'Account 3', value: 3 })
  expect([currentAccountChoices(null), currentAccountChoices([savings])]).toEqual([[], []])
})

test('whether a savings account can be used, in groups and in a flat list', () => {
  const account = (AccountGroupType: AccountKind, AccountNotServiceable = false) => ({
    AccountGroupType,
    AccountNotServiceable,
  })
  // Takes its kind from the first account, so it needs at least one.
  const group = (...Accounts: ReturnType<typeof account>[]) => ({
    AccountGroupType: Accounts[0]!.AccountGroupType,
    Accounts,
  })
  const saving = account('TaxFreeSavings')
  const unusable = account('CardSavings', true)
  // The second list holds a usable account beside an unusable one in the same group, and one is
  // enough. The last is usable but no savings account.
  const lists = [[saving], [group(unusable, saving)], [unusable], [group(unusable)], [account('CurrentAccount')]]
  expect(lists.map((list) => hasUsableSavings(list))).toEqual([true, true, false, false, false])
})

test('one account is enough to hold something up', () => {
  const accounts = [false, true].map((held) => ({ AccountNotServiceable: held, UNSanctionsPending: held }))
  expect([isAnyRestricted(accounts), isAnyRestricted(accounts.slice(0, 1)), isAnyRestricted([])]).toEqual([
    true,
    false,
    false,
  ])
  expect(accounts.map(isHeldForSanctions)).toEqual([false, true])
})

test('what a list of transactions comes to', () => {
  // `Object.values` follows the order in which the result's fields were set, so adding or moving a
  // field there breaks these comparisons.
  const total = (...amounts: number[]) => Object.values(transactionTotals(amounts.map((Amount) => ({ Amount }))))
  expect(total(-20)).toEqual([1, -20, 0, -20, false])
  // Four amounts are counted, the zero included, though it changes no sum: 50 + 5 = 55 came in,
  // -20 went out, and 55 - 20 = 35 is the balance of both.
  expect(total(50, -20, 0, 5)).toEqual([4, 35, 55, -20, true])
})
