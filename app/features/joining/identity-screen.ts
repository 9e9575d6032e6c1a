import { BrandFooterBar } from '#ccl/component/branding/brand-footer-bar'
import { PrimaryButton } from '#ccl/component/button/basic-button'
import { Actions } from '#ccl/component/layout/actions'
import { DynamicDockingContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { TopTabBar } from '#ccl/component/navigation/tab-bar'
import { content, contentText } from '#framework/cms'
import { screen } from '#framework/screen'
import { forwards } from '#framework/view-controller'
import { model } from '#framework/view-model'
import type { Component } from '#screen/component'
import { flag } from '#screen/fields'

/** The title above every screen that finds a member, which its own words or tabs complete. */
export const findMeBy = (means: string) => ({
  title: content('BACT0124'),
  titleScreenReaderText: `${contentText('BACT0124').replace(/\s*:?\s*$/, '')} ${means}`,
})

/** The base of what is asked to find a member. */
export class IdentityViewModel extends model({
  /** Only an account will do, since the society says with it where a code can go. */
  needsAccount: flag(false),
}) {}

const tabs = ['Account details', 'Customer number'] as const

/** One of the two ways in which a member can be found. The tabs lead from one to the other. */
export const identityScreen = <M extends IdentityViewModel>(
  name: string,
  tab: (typeof tabs)[number],
  model: new () => M,
  form: () => Component[],
) =>
  screen({
    name: `Quillmarsh.view.Security.IdentifyCustomer.${name}`,
    base: DynamicDockingContainer,
    model,
    controller: forwards(['showPersonalDetails', 'showCustomerNumber', 'chooseAddress'], { ifValid: ['identify'] }),
    titlebar: () => ({ ...findMeBy('account details or customer number'), hairline: false }),
    extendedTimeout: true,
    reportsFailedChecks: true,
    alignTop: true,
    dockedTop: () => [
      TopTabBar.create({
        activeIndex: tabs.indexOf(tab),
        binder: { hidden: '{needsAccount}' },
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
          Actions.create({ items: [PrimaryButton.create({ titleText: 'Continue', handler: 'identify' })] }),
        ],
      }),
    ],
  })
