import { BrandFooterBar } from '#ccl/component/branding/brand-footer-bar'
import { PrimaryButton } from '#ccl/component/button/basic-button'
import { Actions } from '#ccl/component/layout/actions'
import { DynamicDockingContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { TopTabBar } from '#ccl/component/navigation/tab-bar'
import { content, contentText } from '#framework/cms'
import { screen } from '#framework/screen'
import { ViewController } from '#framework/view-controller'
import type { ViewModel } from '#framework/view-model'
import type { Component } from '#screen/component'

/** The title above every screen that finds a member, which its own words or tabs complete. */
export const findMeBy = (means: string) => ({
  title: content('BACT0124'),
  titleScreenReaderText: `${contentText('BACT0124').replace(/\s*:?\s*$/, '')} ${means}`,
})

class IdentityViewController extends ViewController<
  ViewModel,
  { showPersonalDetails: []; showCustomerNumber: []; addressChosen: []; identify: [] }
> {
  showPersonalDetails(): void {
    this.fire('showPersonalDetails')
  }

  showCustomerNumber(): void {
    this.fire('showCustomerNumber')
  }

  /** Other questions follow from it, and what was wrong with the last ones no longer matters. */
  onAddressChosen(): void {
    this.viewModel.clearValidationErrors()
    this.fire('addressChosen')
  }

  onContinue(): void {
    if (this.validateForm()) this.fire('identify')
  }
}

const tabs = ['Account details', 'Customer number'] as const

/** One of the two ways in which a member can be found. The tabs lead from one to the other. */
export const identityScreen = <M extends ViewModel>(
  name: string,
  tab: (typeof tabs)[number],
  model: new () => M,
  form: () => Component[],
) =>
  screen({
    name: `Quillmarsh.view.Security.IdentifyCustomer.${name}`,
    base: DynamicDockingContainer,
    model,
    controller: IdentityViewController,
    titlebar: () => ({ ...findMeBy('account details or customer number'), hairline: false }),
    extendedTimeout: true,
    reportsFailedChecks: true,
    alignTop: true,
    dockedTop: () => [
      TopTabBar.create({
        activeIndex: tabs.indexOf(tab),
        buttons: [
          { titleText: tabs[0], handler: 'showPersonalDetails' },
          { titleText: tabs[1], handler: 'showCustomerNumber' },
        ],
      }),
    ],
    dockedBottom: () => [BrandFooterBar.create()],
    items: () => [
      Page.create({
        items: [
          ...form(),
          Actions.create({ items: [PrimaryButton.create({ titleText: 'Continue', handler: 'onContinue' })] }),
        ],
      }),
    ],
  })
