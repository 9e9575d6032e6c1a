import { Accounts } from '#api/accounts/accounts'
import { done } from '#framework/done'
import { Feature } from '#framework/feature'
import { Navigation } from '#framework/navigation'
import type { View } from '#framework/screen'
import { beginVisit, onThisRoute } from '#framework/visit'
import type { AccountModel } from '#model/accounts/account'
import type { CreditCardModel } from '#model/accounts/credit-card'
import type { AccountKind } from '#model/accounts/kind'
import type { CardSavingsAndCurrentAccountModel } from '#model/accounts/statement'
import type { TransactionModel } from '#model/accounts/transaction'
import type { CreditCardPreviousStatements } from './credit-card'
import type { PersonalLoan } from './loans'
import { Merchants } from './merchants'
import type { MortgageStatement } from './mortgage'
import type { Period } from './period'
import type { SavingsFullStatement, SavingsMiniStatement } from './savings'
import { savingsDetails } from './savings-details'
import { type Transaction, transactionFrom } from './transactions'
import type { AccountViewModel, PeriodViewModel, TransactionsViewModel } from './view-models'

/** What statements with transactions have in common. */
interface Statement {
  Transactions: readonly TransactionModel[]
  PendingTransactionsAvailable: boolean
  CacheDateId: number
  MinCacheDateId: number
}

/** Members pay in shops from these. */
const withShops: readonly AccountKind[] = ['CurrentAccount', 'CreditCard']

/**
 * Fetches what the statements of an account show, and fills their screens. What it knows belongs to one visit.
 *
 *     private loads = new StatementLoads()
 *
 *     this.follows(MortgageStatement, { chooseStatement: (year, view) => this.loads.mortgage(year, view) })
 */
export class StatementLoads {
  /** The account on view. */
  account: AccountModel | null = null
  private readonly merchants = new Merchants()
  /** Screens that show the account's name or figures. */
  private readonly named = new Set<View<AccountViewModel>>()

  /** Reads what the phone knows of shops while the first statement is on its way. */
  begin(): void {
    this.merchants.open().catch(() => {})
  }

  /** Says on a screen which account it is about, and keeps that true. */
  name<V extends View<AccountViewModel>>(view: V): V {
    view.viewModel.applyData({ account: this.account })
    if (!this.named.has(view)) view.on('destroy', () => this.named.delete(view))
    this.named.add(view)
    return view
  }

  async renewAccount(accountId: string): Promise<void> {
    const account = await onThisRoute(Accounts.renewById(accountId))
    if (account === this.account) return
    this.account = account
    for (const { viewModel } of this.named) viewModel.applyData({ account })
  }

  /** Shows other days in place of those on view, or adds earlier ones to them. */
  async period(
    asked: Period,
    view: View<PeriodViewModel>,
    earlier = false,
  ): Promise<CardSavingsAndCurrentAccountModel> {
    const { viewModel } = view
    const statement = await ask(view, asked, Accounts.getFullStatement(this.index, asked.from, asked.to))
    if (statement.TerminateTransaction) {
      Navigation.redirectTo('message/M002', { clearHistory: true, forceLeave: true })
      return new Promise<never>(() => {})
    }
    const { StartDate: from, EndDate, RoundupDetails } = statement
    const { shown, transactions } = viewModel.values
    const to = (earlier && shown?.to) || EndDate
    viewModel.applyData({
      statement,
      shown: { option: asked.option, from, to },
      ...(RoundupDetails && { RoundupDetails }),
    })
    this.showTransactions(view, statement, earlier ? transactions : [])
    return statement
  }

  async savings(asked: Period, view: InstanceType<typeof SavingsFullStatement>, earlier?: boolean) {
    const statement = await this.period(asked, view, earlier)
    view.viewModel.applyData(savingsDetails(statement, this.account!))
    return statement
  }

  async latestSavings(view: InstanceType<typeof SavingsMiniStatement>): Promise<CardSavingsAndCurrentAccountModel> {
    const statement = await ask(view, true, Accounts.getMiniStatement(this.index))
    view.viewModel.applyData({ transactions: plain(statement.Transactions), shown: true, asked: null })
    return statement
  }

  /** What a card says of itself. The dates of its statements come with its latest transactions. */
  card(view: View<TransactionsViewModel>): Promise<CreditCardModel> {
    return ask(view, true, Accounts.getCreditCardMiniStatement(this.index))
  }

  async cardStatement(position: number, view: InstanceType<typeof CreditCardPreviousStatements>): Promise<void> {
    const { viewModel } = view
    const day = viewModel.values.statementDates![position]!
    const statement = await ask(view, position, Accounts.getCreditCardStatement(this.index, day))
    viewModel.applyData({ statement, shown: position })
    this.showTransactions(view, statement)
  }

  /** Without a year, the service gives the current one. */
  async mortgage(position: number | null, view: InstanceType<typeof MortgageStatement>): Promise<void> {
    const { viewModel } = view
    const year = viewModel.values.mortgageYearOptions[position ?? -1]?.value
    const day = year ? new Date(year, 0, 1) : null
    const statement = await ask(view, position ?? 0, Accounts.getMortgageStatement(this.index, day))
    const transactions = plain(statement.CreditTransactions)
    viewModel.applyData({ statement, transactions, shown: position ?? 0, asked: null })
  }

  async loan(view: InstanceType<typeof PersonalLoan>): Promise<void> {
    const statement = await ask(view, true, Accounts.getPersonalLoanStatement(this.index))
    view.viewModel.applyData({ statement, asked: null })
  }

  /** Shows transactions at once, and the shops in them when they are known. */
  showTransactions(
    { viewModel }: View<TransactionsViewModel>,
    statement: Statement,
    before: readonly Transaction[] | null = [],
  ): void {
    const canEnhanceOnTap =
      withShops.includes(this.account!.AccountGroupType) && Feature.isEnabled('EnrichedTransactions')
    const unnamed = plain(statement.Transactions, canEnhanceOnTap)
    const known = this.merchants.recall(unnamed, statement)
    const transactions = [...(before ?? []), ...known]
    const hasPending = Boolean(statement.PendingTransactionsAvailable)
    viewModel.applyData({ asked: null, hasPending, canEnhanceOnTap, transactions })
    const unknown = unnamed.filter((one, place) => one === known[place])
    done(
      this.merchants.find(unknown, statement).then((found) => {
        const transactions = viewModel.values.transactions ?? []
        if (found.size) viewModel.applyData({ transactions: transactions.map((one) => found.get(one) ?? one) })
      }),
    )
  }

  private get index(): number {
    return this.account!.AccountIndex
  }
}

const plain = (records: readonly TransactionModel[], canEnhance = false): Transaction[] =>
  records.map((record) => transactionFrom(record, canEnhance))

/** The answer to the newest question of a screen. A failure leaves there what it showed before. */
async function ask<T>(view: View<AccountViewModel>, asked: unknown, answer: Promise<T>): Promise<T> {
  view.viewModel.applyData({ asked })
  try {
    return await beginVisit(view)(answer)
  } catch (error) {
    view.viewModel.applyData({ asked: null })
    throw error
  }
}
