/*
 * Checks where overviewOf puts prompts among the groups of accounts and how it numbers them. Small
 * builders make groups and prompts with only the fields that count here, and overview turns the
 * result into one line of text for each group, so that a case can state order, place and number
 * together.
 */
import { expect, test } from 'vitest'
import { AccountGroupModel } from '#model/accounts/account'
import type { PromptModel } from '#model/campaigns/prompts'
import { type Plain, readRecord } from '#screen/record'
import { overviewOf } from './account-groups'

/**
 * AccountIndex starts from 0 in each group, so it doesn't tell accounts of different groups apart.
 */
const group = (AccountGroupType: string, AccountGroupSortOrder: number | null, accounts = 1) =>
  readRecord(AccountGroupModel, {
    AccountGroupType,
    AccountGroupSortOrder,
    Accounts: Array.from({ length: accounts }, (_, AccountIndex) => ({ AccountGroupType, AccountIndex })),
  })

const ghost = (PromptID: string, PromptProductFamily: string, AccountGroupSortOrder: number | null) => ({
  PromptID,
  PromptProductFamily,
  AccountGroupSortOrder,
})

/** Each group by its name with its prompts and their positions, such as "Loan: b2 c3". */
function overview(groups: AccountGroupModel[], ghosts: object[], links: object[] = []): string[] {
  // The cast lets two lists stand for the whole model.
  const prompts = { GhostPromptList: ghosts, HyperLinkPromptList: links } as Plain<PromptModel>
  return overviewOf(groups, null, prompts).groups.map(({ AccountGroupType, Accounts, ghosts }) => {
    // Accounts without a prompt add nothing. One with a prompt gives its ID and position, such as
    // "link1".
    const inRows = (Accounts ?? []).flatMap(({ Prompt, promptIndex }) =>
      Prompt ? `${Prompt.PromptID}${promptIndex}` : [],
    )
    const below = ghosts.map(({ PromptID, promptIndex }) => `${PromptID}${promptIndex}`)
    // Without prompts the join leaves a space after the colon, which trim takes off: "Current:".
    return `${AccountGroupType}: ${[...inRows, ...below].join(' ')}`.trim()
  })
}

/**
 * Neither sorted nor without gaps: 3, 1, 4 must come out as Current, Savings, Mortgage, and a
 * prompt with 2 finds no group and lands between the first two.
 */
const groups = [group('Savings', 3), group('Current', 1), group('Mortgage', 4)]

// Exactly two leftover prompts of one family share a group, which takes the first one's place: 2
// and 9 both stand at 2. Three stay apart even if alike. In the last case null sorts as 0, so c
// comes first and gets 0; a and b tie at 9, keep their order after Mortgage and get 1 and 2.
test.each([
  ['none', [], ['Current:', 'Savings:', 'Mortgage:']],
  ['with their group', [ghost('a', 'Loan', 3), ghost('b', 'Card', 3)], ['Current:', 'Savings: a0 b1', 'Mortgage:']],
  ['between the groups', [ghost('a', 'Loan', 2)], ['Current:', 'Loan: a0', 'Savings:', 'Mortgage:']],
  [
    'two of a kind, where the first belongs',
    [ghost('a', 'Loan', 2), ghost('b', 'Loan', 9)],
    ['Current:', 'Loan: a0 b1', 'Savings:', 'Mortgage:'],
  ],
  [
    'two of different kinds',
    [ghost('a', 'Loan', 2), ghost('b', 'Card', 2)],
    ['Current:', 'Loan: a0', 'Card: b1', 'Savings:', 'Mortgage:'],
  ],
  [
    'three of a kind, one without a place',
    [ghost('a', 'Loan', 9), ghost('b', 'Loan', 9), ghost('c', 'Loan', null)],
    ['Loan: c0', 'Current:', 'Savings:', 'Mortgage:', 'Loan: a1', 'Loan: b2'],
  ],
])('prompts that look like accounts: %s', (_, ghosts, shown) => {
  expect(overview(groups, ghosts)).toEqual(shown)
})

// The list names a before b, but b belongs to Current at 1 and so gets 0. In Savings the link sits
// in an account's row and gets 1, and a, below the rows, gets 2.
test('prompts are counted from top to bottom, those in the rows of a group before those below it', () => {
  const links = [{ PromptID: 'link', PromptProductFamily: 'Savings' }]
  const ghosts = [ghost('a', 'Loan', 3), ghost('b', 'Loan', 1)]
  expect(overview(groups, ghosts, links)).toEqual(['Current: b0', 'Savings: link1 a2', 'Mortgage:'])
})
