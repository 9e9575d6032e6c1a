import { Accounts } from '#api/accounts/accounts'
import { done } from '#framework/done'
import { Feature } from '#framework/feature'
import { Navigation } from '#framework/navigation'
import type { ScreenClass, View } from '#framework/screen'
import { beginVisit, onThisRoute } from '#framework/visit'
import type { AccountModel } from '#model/accounts/account'
import type { CreditCardModel } from '#model/accounts/credit-card'
import type { TransactionModel } from '#model/accounts/transaction'
import { Journey } from '#shell/journey'
import { type CreditCardPreviousStatements, CreditCardStatement } from './credit-card'
import { Merchants } from './merchants'
import type { MortgageStatement } from './mortgage'
import type { Period } from './period'
import { type SavingsFullStatement, SavingsStatement } from './savings'
import { savingsDetails } from './savings-details'
import { type Transaction, transactionFrom } from './transactions'
import type { AccountViewController } from './view-controllers'
import type { AccountViewModel, PeriodViewModel, TransactionsViewModel } from './view-models'

type AccountView = View<AccountViewModel, AccountViewController>
type TransactionsView = View<TransactionsViewModel, AccountViewController>
type PeriodView = View<PeriodViewModel, AccountViewController>
type SavingsView = InstanceType<typeof SavingsFullStatement>
type CardStatementView = InstanceType<typeof CreditCardPreviousStatements>
type MortgageView = InstanceType<typeof MortgageStatement>

/** What statements with transactions have in common. */
interface Statement {
  Transactions: readonly TransactionModel[]
  CacheDateId: number
  MinCacheDateId: number
}

/** Fetches what the statements of an account show, and fills their screens. */
export class StatementLoads extends Journey {
  /** The account on view. */
  protected account: AccountModel | null = null
  private merchants = new Merchants()
  /** Screens that show the account's name or figures. */
  private readonly named = new Set<View<AccountViewModel>>()

  override onStart(...given: Parameters<Journey['onStart']>): void {
    super.onStart(...given)
    this.merchants.open().catch(() => {})
  }

  override onLeave(...given: Parameters<Journey['onLeave']>): void {
    super.onLeave(...given)
    this.account = null
    this.merchants = new Merchants()
  }

  protected fillAccount<V extends View<AccountViewModel>>(screen: ScreenClass<V>): V {
    const view = this.getView(screen)
    view.viewModel.applyData({ account: this.account })
    if (!this.named.has(view)) view.on('destroy', () => this.named.delete(view))
    this.named.add(view)
    return view
  }

  protected async renewAccount(accountId: string): Promise<void> {
    const account = await onThisRoute(Accounts.renewById(accountId))
    if (account === this.account) return
    this.account = account
    for (const { viewModel } of this.named) viewModel.applyData({ account })
  }

  /** The answer to the newest question of a screen. A failure leaves there what it showed before. */
  protected async ask<T>(view: AccountView, asked: unknown, answer: Promise<T>): Promise<T> {
    view.viewModel.applyData({ asked })
    try {
      return await beginVisit(view)(answer)
    } catch (error) {
      view.viewModel.applyData({ asked: null })
      throw error
    }
  }

  /** Shows other days in place of those on view, or adds earlier ones to them. */
  protected async loadStatement(asked: Period, view: PeriodView, earlier = false) {
    const { AccountIndex } = this.account!
    const { viewModel } = view
    const statement = await this.ask(view, asked, Accounts.getFullStatement(AccountIndex, asked.from, asked.to))
    if (statement.TerminateTransaction) {
      Navigation.redirectTo('message/M002', false, { clearHistory: true, forceLeave: true })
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

  protected async loadMoreTransactions(asked: Period, view: PeriodView): Promise<void> {
    await this.loadStatement(asked, view, true)
  }

  protected async loadSavingsStatement(asked: Period, view: SavingsView, earlier = false): Promise<void> {
    const statement = await this.loadStatement(asked, view, earlier)
    view.viewModel.applyData(savingsDetails(statement, this.account!))
    this.getView(SavingsStatement).viewModel.applyData({ latest: statement })
  }

  protected async loadCard(view: TransactionsView): Promise<CreditCardModel> {
    const latest = await this.ask(view, true, Accounts.getCreditCardMiniStatement(this.account!.AccountIndex))
    this.getView(CreditCardStatement).viewModel.applyData({ latest })
    return latest
  }

  protected async loadCardStatement(position: number, view: CardStatementView): Promise<void> {
    const { viewModel } = view
    const day = viewModel.values.statementDates![position]!
    const answer = Accounts.getCreditCardStatement(this.account!.AccountIndex, day)
    const statement = await this.ask(view, position, answer)
    viewModel.applyData({ statement, shown: position })
    this.showTransactions(view, statement)
  }

  /** Without a year, the service gives the current one. */
  protected async loadMortgageStatement(position: number | null, view: MortgageView): Promise<void> {
    const { viewModel } = view
    const year = viewModel.values.mortgageYearOptions[position ?? -1]?.value
    const day = year ? new Date(year, 0, 1) : null
    const answer = Accounts.getMortgageStatement(this.account!.AccountIndex, day)
    const statement = await this.ask(view, position ?? 0, answer)
    const transactions = statement.CreditTransactions.map((record) => transactionFrom(record, false))
    viewModel.applyData({ statement, transactions, shown: position ?? 0, asked: null })
  }

  /** Shows transactions at once, and the shops in them when they are known. */
  protected showTransactions(
    { viewModel }: TransactionsView,
    statement: Statement,
    before: readonly Transaction[] | null = [],
  ): void {
    const withShops = ['CurrentAccount', 'CreditCard'].includes(this.account!.AccountGroupType)
    const canEnhanceOnTap = withShops && Feature.isEnabled('EnrichedTransactions')
    const plain = statement.Transactions.map((record) => transactionFrom(record, canEnhanceOnTap))
    const known = this.merchants.recall(plain, statement)
    viewModel.applyData({ asked: null, canEnhanceOnTap, transactions: [...(before ?? []), ...known] })
    const unknown = plain.filter((one, place) => one === known[place])
    done(
      this.merchants.find(unknown, statement).then((found) => {
        const transactions = viewModel.values.transactions ?? []
        if (found.size) viewModel.applyData({ transactions: transactions.map((one) => found.get(one) ?? one) })
      }),
    )
  }
}
