/*
 * Lets a member pick one of their current accounts to move to another product. The view model
 * turns the accounts into dropdown options and keeps the choice as an index, from which
 * `switchFrom` finds the account again. Continue passes `goOn` out of the screen once the check on
 * that index is met; the move itself is not done here.
 */
import { PrimaryButton } from '#ccl/component/button/basic-button'
import { Html } from '#ccl/component/content/html'
import { FormRow } from '#ccl/component/form/form-row'
import { Dropdown } from '#ccl/component/input/dropdown'
import { Actions } from '#ccl/component/layout/actions'
import { Page } from '#ccl/component/layout/page'
import { joined } from '#ccl/markup/row'
import { content } from '#framework/cms'
import { accessibleAccountNumber, unbroken } from '#framework/formatters/identifiers'
import { screen } from '#framework/screen'
import { forwards } from '#framework/view-controller'
import { model } from '#framework/view-model'
import type { AccountModel } from '#model/accounts/account'
import { list, number, value } from '#screen/fields'
import type { OtherProduct } from './others-list'
import { inCatalogue } from './parts'

/** By the member's own name for it, its kind and its number. */
function optionFor({ AccountDescription: name, AccountType: kind, AccountNumber: number }: AccountModel) {
  // The kind is left out when it equals the name, so an account called Current of kind Current is
  // named once. In this function `number` is the account's number and hides the imported field
  // helper.
  const named = joined(', ', name, kind !== name && kind)
  return {
    text: joined(' ', named, number && `(${unbroken(number)})`),
    spoken: joined(' ', named, accessibleAccountNumber(number)),
  }
}

/**
 * The index counts within `productAccountList`, and `options` keeps that order, so neither may be
 * sorted or filtered alone. Index 0 is a real choice, which is why `??` guards it; no choice looks
 * up -1 and gives null.
 */
class CurrentAccountInterstitialViewModel extends model({
  product: value<OtherProduct>(),
  productAccountList: list<AccountModel>([]),
  selectedAccountIndex: number(),
})
  .computed('options', ({ productAccountList }) => productAccountList.map(optionFor))
  .computed('switchFrom', (m) => m.productAccountList[m.selectedAccountIndex ?? -1] ?? null)
  .checks([{ type: 'presenceIncNaN', field: 'selectedAccountIndex', message: () => content('BAMSG0038') }]) {}

/** Asks which of the member's current accounts becomes another one. */
export const CurrentAccountInterstitial = screen({
  name: 'Quillmarsh.view.Products.NonSavings.CurrentAccountInterstitial',
  ...inCatalogue,
  scrollTop: true,
  reportsFailedChecks: true,
  model: CurrentAccountInterstitialViewModel,
  controller: forwards([], { ifValid: ['goOn'] }),
  titlebar: { title: 'Move Current Accounts' },
  // The dropdown finds its texts by the property names that `optionFor` returns, `text` to show
  // and `spoken` for screen readers, so rename them together.
  items: () => [
    Page.create({
      items: [
        Html.create({ tag: 'h2', binder: { html: 'Move to {product.ProductName}' } }),
        Html.create({ cls: 'ccl-cms', html: content('BACT1083') }),
        FormRow.create({
          label: 'Which account would you like to move?',
          items: [
            Dropdown.create({
              cls: 'ccl-dropdown-account',
              displayKey: 'text',
              accessibilityTextKey: 'spoken',
              errorRef: { field: 'selectedAccountIndex' },
              binder: { options: '{options}', selected: '{selectedAccountIndex}' },
            }),
          ],
        }),
        Actions.create({
          items: [
            Html.create({
              cls: 'ccl-text-body-small',
              html: "We'll now take you to our website to finish moving your account.",
            }),
            PrimaryButton.create({ titleText: 'Continue', handler: 'goOn' }),
          ],
        }),
      ],
    }),
  ],
})
