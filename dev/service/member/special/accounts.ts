/*
 * Changes a sample member's accounts in place: adds some, takes some away, or links one elsewhere.
 * Additions go through the same `openAccount` as the sample, so they get the same usual values and
 * a balance that adds up. Removal goes through `keep`, which also clears what hung on the accounts
 * that went.
 */
import { LinkedPaymentType } from '#model/enums/payments'
import { inDays, inMonths } from '../days'
import type { AccountGroup, Member } from '../member'
import { openAccount, SORT_CODE } from '../sample/accounts'
import type { Changes } from '../special'

/** Members with other accounts. */
export const accountMembers = {
  /** Beside one of each kind: one out of use, a new one, a bond, and one that waits for its first money. */
  manyAccounts(member) {
    // `satisfies` checks the entries against what `openAccount` takes, so that a group such as
    // `CurrentAccount` stays a literal.
    const more = [
      {
        group: 'CurrentAccount',
        product: 'Sarnhold',
        subTypeCode: '1220',
        name: 'Side job',
        number: `${SORT_CODE} / 41209961`,
        opened: new Date(2020, 9, 1),
        holds: 318.4,
        row: { AccountNotServiceable: true },
      },
      {
        group: 'CardSavings',
        product: 'Easy Saver',
        subTypeCode: '2400',
        name: 'Christmas',
        number: `${SORT_CODE} / 62027713`,
        opened: inDays(-3),
        rate: 2.85,
        holds: 40,
        row: { AccountNewnessDetails: { AccountIsNew: true } },
      },
      {
        group: 'NonCardSavings',
        product: '2 Year Fixed Saver',
        subTypeCode: '4710',
        name: '2 Year Fixed Saver',
        number: `${SORT_CODE} / 81554406`,
        opened: inMonths(-7),
        rate: 4.05,
        holds: 5000,
        statement: {
          AccountBondCurrentStartDate: inMonths(-7),
          AccountMaturityDate: inMonths(17),
          AccountOriginalInvestmentDate: inMonths(-7),
          TransferOutAllowed: false,
        },
      },
      {
        group: 'NonCardSavings',
        product: '1 Year Fixed Saver',
        subTypeCode: '4700',
        name: '1 Year Fixed Saver',
        number: `${SORT_CODE} / 81554419`,
        opened: inDays(-4),
        rate: 4.2,
        holds: 0,
        row: { IsSapSavingsAccount: true, SapSavingsAccountNeedsFundingBy: inDays(10) },
        statement: { SavingsAccountFundingEndDate: inDays(10) },
      },
    ] satisfies Parameters<typeof openAccount>[0][]
    // The length is read before the push, so an account's index equals the place it is about to
    // take. On the nine sample accounts, the new ones get 9 to 12.
    for (const opening of more) member.accounts.push(openAccount(opening, member.accounts.length))
  },
  /** No current account, and no card. */
  savingsOnly: (member) => keep(member, 'NonCardSavings', 'TaxFreeSavings', 'Keepwell'),
  /** Nothing to save in. */
  currentOnly: (member) => keep(member, 'CurrentAccount'),
  /** Their savings account went to another bank with their current account. */
  switchedOut(member) {
    const { SwitchedOut } = LinkedPaymentType
    const linked = { kind: SwitchedOut, name: 'Alex Fenwick', sortCode: '20-14-53', accountNumber: '71940028' }
    // Account 1 is Rainy day, which has no linked account in the sample.
    member.accounts[1]!.linked = linked
  },
} satisfies Changes

function keep(member: Member, ...groups: AccountGroup[]): void {
  // This has to come first, since `isLeft` looks at the accounts that remain. They keep their old
  // index: `savingsOnly` leaves 2, 7 and 8 at positions 0, 1 and 2.
  member.accounts = member.accounts.filter(({ group }) => groups.includes(group))
  // Compares with the stored index and not the position, as the two differ once accounts are gone.
  // For `currentOnly`, 0 and 6 remain, so the cards of 1 and 3 go.
  const isLeft = ({ account }: { account: number }) => member.accounts.some(({ index }) => index === account)
  member.cards = member.cards.filter(isLeft)
  member.goals = member.goals.filter(isLeft)
  member.standingOrders = member.standingOrders.filter(isLeft)
  member.directDebits = member.directDebits.filter(isLeft)
  member.futurePayments = member.futurePayments.filter(isLeft)
  member.authorisations = member.authorisations.filter(isLeft)
  // It runs from account 0 to 1, and neither `savingsOnly` nor `currentOnly` leaves both.
  member.tapStash = null
}
