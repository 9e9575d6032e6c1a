import { inDays, inMonths, lastTaxYearEnd } from './days'
import type { Account, Member, Transaction } from './member'

/** Adds pounds by the penny, so that no account drifts by fractions of one. */
export function sum(...amounts: number[]): number {
  return amounts.reduce((pence, amount) => pence + Math.round(amount * 100), 0) / 100
}

export function balanceOf(account: Account): number {
  return sum(account.openingBalance, ...account.transactions.map(({ amount }) => amount))
}

/** What can be spent: the balance and whatever the society lends on top. */
export function availableOn(account: Account): number {
  return sum(balanceOf(account), account.limit)
}

/** A transaction with its place in the account's history and the balance after it. */
type Booked = Transaction & { id: number; balance: number }

/** The transactions of a period, newest first. */
export function statementOf(account: Account, from: Date, to: Date): Booked[] {
  let pence = Math.round(account.openingBalance * 100)
  const withBalance = account.transactions.map((transaction, id) => {
    pence += Math.round(transaction.amount * 100)
    return { ...transaction, id, balance: pence / 100 }
  })
  return withBalance.filter(({ date }) => date >= from && date <= to).reverse()
}

/** Moves money today. Either end may lie outside the society. */
export function book(account: Account, amount: number, heading: string, details: string): void {
  const date = new Date()
  account.transactions.push({ date, amount: sum(amount), heading, details, place: '', merchant: null })
}

export function move(from: Account, to: Account, amount: number): void {
  book(from, -amount, `Transfer to ${nameOf(to)}`, to.number)
  book(to, amount, `Transfer from ${nameOf(from)}`, from.number)
}

export function nameOf(account: Account): string {
  return account.ownName || account.name
}

export function accountsIn(member: Member, ...groups: Account['group'][]): Account[] {
  return member.accounts.filter(({ group }) => groups.includes(group))
}

/** What a member can pay into ISAs in a tax year. */
export const ISA_ALLOWANCE = 20_000

/** What is left of it, for all their ISAs together. Interest doesn't count. */
export function isaAllowanceLeft(accounts: readonly Account[]): number {
  const begins = inDays(1, lastTaxYearEnd())
  const paidIn = accounts
    .filter(({ group }) => group === 'TaxFreeSavings')
    .flatMap(({ transactions }) => transactions)
    .filter(({ date, amount, heading }) => date >= begins && amount > 0 && heading !== 'Interest')
  return sum(ISA_ALLOWANCE, ...paidIn.map(({ amount }) => -amount))
}

/** What is left to the next pound on each payment by card since the day they were last moved, or for a month. */
export function roundUps(account: Account, since: Date | null): number {
  const from = since ?? inMonths(-1)
  const payments = account.transactions.filter(({ date, merchant, amount }) => merchant && amount < 0 && date >= from)
  return sum(...payments.map(({ amount }) => sum(Math.ceil(-amount), amount)))
}
