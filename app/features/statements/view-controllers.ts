import { userAction } from '#analytics/records'
import { Reports } from '#analytics/reports'
import type { AbstractButton } from '#ccl/component/button/abstract-button'
import type { ActionButton } from '#ccl/component/button/action-button'
import { DateRange } from '#ccl/component/input/date-range'
import { contentText } from '#framework/cms'
import { date } from '#framework/formatters/dates'
import { ViewController } from '#framework/view-controller'
import type { Container } from '#screen/container'
import type { DestinationName } from './destinations'
import { between, monthBefore, type Period, pastMonths, periodOptions } from './period'
import type { Transaction } from './transactions'
import type { AccountViewModel, PeriodViewModel, TransactionsViewModel } from './view-models'

/** What members do on the statements of their accounts. */
export interface StatementEvents {
  goTo: [destination: DestinationName]
  showTab: [tab: string]
  /** Asks again for what the screen was to show. */
  tryAgain: []
  choosePeriod: [period: Period]
  /** Earlier transactions below those on view. */
  showMore: [period: Period]
  /** One of several that the screen offers, by its position. */
  chooseStatement: [position: number]
  showTransaction: [transaction: Transaction]
  saveRoundUps: [amount: string]
}

export class AccountViewController extends ViewController<AccountViewModel, StatementEvents> {
  /** Buttons know where they lead. */
  goTo(button: AbstractButton): void {
    this.fire('goTo', button.getData() as DestinationName)
  }

  tryAgain(): void {
    this.fire('tryAgain')
  }
}

export class TransactionsViewController extends AccountViewController {
  declare readonly viewModel: TransactionsViewModel

  keepFound(filteredTransactions: Transaction[]): void {
    this.viewModel.applyData({ filteredTransactions })
  }

  /** The keyboard covers half of the screen, so the field goes to its top and leaves the rest to what is found. */
  makeRoom(_field: unknown, _event: unknown, input: HTMLElement): void {
    input.closest('.ccl-searchfield')!.scrollIntoView({ block: 'start', behavior: 'smooth' })
  }

  /** Without a screen of the phone's own, the tap has opened the details in the list. */
  showTransaction(_list: unknown, _row: unknown, transaction: Transaction): void {
    if (this.viewModel.values.canEnhanceOnTap) this.fire('showTransaction', transaction)
  }

  chooseStatement(_dropdown: unknown, position: number): void {
    this.fire('chooseStatement', position)
  }
}

export class PeriodViewController extends TransactionsViewController {
  declare readonly viewModel: PeriodViewModel

  /** How the earliest day is written where somebody picks one before it. */
  protected readonly dayPattern: string = 'jS F Y'

  /** While a statement is on its way, the choice stays as it was. */
  choosePeriod(_dropdown: unknown, option: number): void {
    const { asked, minDate, maxDate } = this.viewModel.values
    if (asked) return
    if (periodOptions[option]!.months === null) this.askForDays()
    else this.fire('choosePeriod', pastMonths(option, minDate, maxDate))
  }

  /** Few members choose their own days, so the dialog is made for those who do. */
  private askForDays(): void {
    const { shown, minDate, maxDate, beganWithAccount } = this.viewModel.values
    const [title, message] = beganWithAccount ? ['BAMSG0524', 'BAMSG0525'] : ['BAMSG0520', 'BAMSG0521']
    const picker = DateRange.create({
      startDate: shown?.from,
      endDate: shown?.to,
      minDate,
      maxDate,
      minDateValidationTitle: contentText(title),
      minDateValidationMessage: contentText(message).replace('{0}', date(minDate, this.dayPattern)),
      maxDateValidationTitle: contentText('BAMSG0522'),
      maxDateValidationMessage: contentText('BAMSG0523'),
      infoText:
        "You can view transactions from the past 15 months. For older transactions, you'll need to log into the Internet Bank and view your PDF statements.",
    })
    picker.on('committed', () => this.fire('choosePeriod', between(picker.getStartDate()!, picker.getEndDate()!)))
    picker.on('hide', () => picker.destroy())
    ;(this.view as Container).add(picker).show()
  }

  showMore(button: ActionButton): void {
    const { shown, minDate } = this.viewModel.values
    this.fire('showMore', monthBefore(shown!.from!, minDate))
    const { LoadMoreStatements } = Reports.sourceComponent
    Reports.trackAction(
      LoadMoreStatements,
      userAction({ name: LoadMoreStatements, text: String(button.getTitleText()) }),
    )
  }
}
