/*
 * Shows what a personal loan comes to and what was agreed at its start, and gives passbook savings
 * a much plainer screen. A view model turns the statement it holds into lists of rows, each with a
 * text to see and a sentence to hear, and the screen binds those lists by name. Until there is a
 * statement the lists are empty and their groups hidden, so that the waiting or failure part
 * stands alone. Both screens share the titlebar, the controller and a bottom bar that offers only
 * renaming.
 */
import { SidebarContainer } from '#ccl/component/layout/sidebar-container'
import { RowGroup } from '#ccl/component/list/row-group'
import { WaitingRows } from '#ccl/component/list/waiting-rows'
import { SlugBar } from '#ccl/component/navigation/slug-bar'
import { content } from '#framework/cms'
import { accessibleAmount, amount, loanAmount } from '#framework/formatters/amounts'
import { accessiblePercentage, percentage } from '#framework/formatters/percentages'
import { months } from '#framework/formatters/periods'
import { screen, TabIndex } from '#framework/screen'
import type { PersonalLoanModel } from '#model/accounts/personal-loan'
import { rows } from '#rows/row-group'
import { Component } from '#screen/component'
import { value } from '#screen/fields'
import { notCome } from '../shared/filled-later'
import { accountTitlebar, statementContext } from './context'
import { menuOf } from './destinations'
import { AccountViewController } from './view-controllers'
import { AccountViewModel } from './view-models'

type Format = (value: number | null) => string

/**
 * Makes one row from one figure, formatted twice: once for the eye and once for the screen reader.
 * The spoken name is the key unless another is given, as for 'APR', which is said as 'A P R. ' and
 * then the percentage.
 */
const line = (key: string, figure: number | null, format: Format, spoken: Format, name = key) => ({
  key,
  value: format(figure),
  screenReaderValue: `${name}. ${spoken(figure)}`,
})

/** The service counts a rate in parts of ten thousand. */
const rateOf = ({ APR }: PersonalLoanModel) => APR / 10_000

/**
 * The state follows from asked and statement together. Asked without a statement is on its way,
 * neither of them counts as failed, and a statement in hand is neither, even while asked is set.
 * An APR of 790 reaches the formatters as 0.079. The PPI row is left out when the premium is null
 * or 0, so the second list has three or four rows.
 */
class PersonalLoanViewModel extends AccountViewModel.with({ statement: value<PersonalLoanModel>() })
  .computed('context', ({ account }) => statementContext(account))
  .computed('hasFailed', ({ asked, statement }) => !asked && !statement)
  .computed('isOnItsWay', ({ asked, statement }) => Boolean(asked && !statement))
  .computed('outstandingLoanDetails', ({ statement: loan }) =>
    loan
      ? [
          line('Outstanding loan amount', loan.AccountBalance, loanAmount, accessibleAmount),
          line('Outstanding loan term', loan.RemainingTerm, months, months),
          line('Monthly repayment amount', loan.MonthlyRepaymentAmount, amount, accessibleAmount),
        ]
      : [],
  )
  .computed('originalLoanAgreement', ({ statement: loan }) =>
    loan
      ? [
          line('Original loan amount', loan.OriginalLoanAmount, loanAmount, accessibleAmount),
          line('Original loan term', loan.OriginalTerm, months, months),
          line('APR', rateOf(loan), percentage, accessiblePercentage, 'A P R'),
          ...(loan.PPIPremium ? [line('PPI premium', loan.PPIPremium, amount, accessibleAmount)] : []),
        ]
      : [],
  ) {}

/**
 * The field is a property name of the view model, put in braces for the binder:
 * 'originalLoanAgreement' becomes '{originalLoanAgreement}'. Renaming a computed property
 * therefore means changing the string passed here too.
 */
const figures = (titleText: string, field: string) =>
  RowGroup.create({ titleText, itemTpl: rows.KeyValue, binder: { rowItems: `{${field}}`, hidden: '{!statement}' } })

/**
 * A function, so that each screen gets a SlugBar of its own instead of sharing one instance.
 */
const onlyRename = () => [SlugBar.create({ menuItems: menuOf('rename') })]

export const PersonalLoan = screen({
  name: 'Quillmarsh.view.Accounts.Statement.PersonalLoan',
  base: SidebarContainer,
  model: PersonalLoanViewModel,
  controller: AccountViewController,
  tabNavigation: { index: TabIndex.Accounts },
  titlebar: accountTitlebar,
  contextItems: () => [Component.create({ cls: 'statement-context-beside', binder: { html: '{context}' } })],
  items: () => [
    WaitingRows.create({ binder: { hidden: '{!isOnItsWay}' } }),
    notCome('your statement', 'tryAgain'),
    figures('Outstanding loan details', 'outstandingLoanDetails'),
    figures('Original loan agreement', 'originalLoanAgreement'),
    Component.create({ cls: 'ccl-cms ccl-text-body-small', html: content('BACT0070') }),
  ],
  dockedBottom: onlyRename,
})

/** Savings that are kept in a passbook. Here is only what they come to. */
export const KeepwellStatement = screen({
  name: 'Quillmarsh.view.Accounts.Statement.KeepwellStatement',
  base: SidebarContainer,
  model: class extends AccountViewModel.computed('context', ({ account }) =>
    statementContext(account, { balance: account?.Balance ?? null }),
  ) {},
  controller: AccountViewController,
  tabNavigation: { index: TabIndex.Accounts },
  titlebar: accountTitlebar,
  contextItems: () => [Component.create({ binder: { html: '{context}' } })],
  // No statement is read here. The balance goes through statementContext in the model above, as
  // null while there is no account.
  items: () => [Component.create({ cls: 'ccl-cms', html: content('BACT0069') })],
  dockedBottom: onlyRename,
})
