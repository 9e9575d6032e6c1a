/*
 * Puts the questions of a savings application on one page and handles the answers that affect
 * other answers. The rows are made from ApplicationViewModel, whose inputs name the controller
 * methods to call, and those write back to the same view model. A changed answer clears the ones
 * that depend on it, so funding account, amount and receiver are settled in that order. What comes
 * next is decided outside: the controller fires choosePayer with the account, and goOn once the
 * form is valid.
 */
import { PrimaryButton } from '#ccl/component/button/basic-button'
import { Html } from '#ccl/component/content/html'
import { rowsOf } from '#ccl/component/form/questions'
import { Actions } from '#ccl/component/layout/actions'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import type { TemplateButton } from '#ccl/component/list/template-button'
import { screen } from '#framework/screen'
import { ViewController } from '#framework/view-controller'
import { getMessage } from '#messages/catalogue'
import { showMessage } from '#messages/show'
import type { AccountModel } from '#model/accounts/account'
import { ApplicationViewModel, EVERYTHING } from './application-questions'

class ApplyForProductViewController extends ViewController<
  ApplicationViewModel,
  { choosePayer: [account: AccountModel]; goOn: [] }
> {
  /** What was said of the account before doesn't hold for another one. */
  choosePayer(row: TemplateButton): void {
    const account = row.getData() as AccountModel
    // A tap while an account is chosen means "Edit": it empties the choice so that the whole list
    // returns, without checking the account and without firing choosePayer.
    const isChosen = this.viewModel.values.fromAccount !== null
    if (!isChosen && account.AccountNotServiceable) return showMessage('M464')
    this.viewModel.applyData({
      fromAccount: isChosen ? null : account,
      closes: null,
      amount: null,
      interestAccount: null,
      holder: null,
      isForOneHolder: false,
    })
    if (!isChosen) this.fire('choosePayer', account)
  }

  chooseHowMuch(_bar: unknown, chosen: number): void {
    this.viewModel.applyData({ amount: null, interestAccount: null })
    const { least, most, fromAccount } = this.viewModel.values
    const balance = fromAccount?.AvailableBalance ?? 0
    // The full balance must lie within both limits. With limits of 100 and 500, a balance of 500
    // passes, while 800 brings up M344 and sets the answer back to null. A missing maximum is
    // replaced by the balance itself, so it refuses nothing.
    if (chosen !== EVERYTHING || (balance >= (least ?? 0) && balance <= (most ?? balance))) return
    showMessage(getMessage('M344', least ?? 0, most ?? 0))
    this.viewModel.set('closes', null)
  }

  confirmAmount(): void {
    this.viewModel.set('interestAccount', null)
  }

  chooseReceiver(row: TemplateButton): void {
    const account = row.getData() as AccountModel
    if (this.viewModel.values.interestAccount) return this.viewModel.set('interestAccount', null)
    if (account.AccountNotServiceable) return showMessage('M470')
    this.viewModel.set('interestAccount', account)
  }

  goOn(): void {
    if (this.validateForm()) this.fire('goOn')
  }
}

/** Asks for everything that a new savings account needs, one question after the other. */
export const ApplyForProduct = screen({
  name: 'Quillmarsh.view.Products.ApplyForProduct',
  base: AutoScrollContainer,
  extendedTimeout: true,
  model: ApplicationViewModel,
  controller: ApplyForProductViewController,
  titlebar: { leftBtn: 'backorcancel', binder: { title: '{title}' } },
  items: () => [
    Page.create({
      items: [
        Html.create({ tag: 'h2', binder: { html: '{heading}' } }),
        ...rowsOf(ApplicationViewModel),
        Actions.create({
          binder: { hidden: '{!isReady}' },
          items: [PrimaryButton.create({ titleText: 'Continue', handler: 'goOn' })],
        }),
      ],
    }),
  ],
})
