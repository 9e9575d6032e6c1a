/*
 * Explains how to move an ISA here and shows the account details that the member will be asked
 * for. The controller fills in `sortcode` and `accountno`, from which `details` makes a single
 * line. The button's `transferIn` is forwarded as an event, and the controller answers it by
 * opening the website.
 */
import { PrimaryButton } from '#ccl/component/button/basic-button'
import { Html } from '#ccl/component/content/html'
import { Actions } from '#ccl/component/layout/actions'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { WhiteBackgroundPanel } from '#ccl/component/layout/panels'
import { accessibleAccountNumberOnly, accessibleSortCodeOnly } from '#framework/formatters/identifiers'
import { screen } from '#framework/screen'
import { forwards } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { Component } from '#screen/component'
import { text } from '#screen/fields'
import { html } from '#screen/markup'

/**
 * Without a sort code there is no line at all, and without an account number the slash goes too.
 * With "12-34-56" and "12345678" the eye sees "12-34-56 / 12345678", while a screen reader gets
 * two labels and skips the slash.
 */
class IsaTransferInViewModel extends model({ sortcode: text(), accountno: text() }).computed(
  'details',
  ({ sortcode, accountno }) =>
    sortcode &&
    html`<strong><span role="text" aria-label="${accessibleSortCodeOnly(sortcode)}">${sortcode}</span>${
      accountno &&
      html` <span aria-hidden="true">/</span> <span role="text" aria-label="${accessibleAccountNumberOnly(accountno)}">${accountno}</span>`
    }</strong>`,
) {}

/** How an ISA from elsewhere comes into the member's own. */
export const IsaTransferIn = screen({
  name: 'Quillmarsh.view.Accounts.IsaTransferIn',
  base: AutoScrollContainer,
  model: IsaTransferInViewModel,
  controller: forwards(['transferIn']),
  titlebar: { title: 'Transfer ISA in', leftBtn: 'closeifchild' },
  // The panel appears once the sort code is there. The instructions and the button do not wait for
  // it.
  items: () => [
    Page.create({
      items: [
        Html.create({
          tag: 'p',
          html: 'If you have an ISA with a non-Quillmarsh provider, we can transfer your money into your existing Quillmarsh ISA. This service is easy and free of charge.',
        }),
        Html.create({
          tag: 'p',
          html: html`To request the transfer, <b>please take note of your Quillmarsh ISA account details below</b>. You'll need this shortly so you can tell us which account you want to move the money into.`,
        }),
        WhiteBackgroundPanel.create({
          roundCorners: true,
          binder: { hidden: '{!sortcode}' },
          items: [
            Html.create({ tag: 'p', html: 'Your sort code and account number:' }),
            Component.create({ binder: { html: '{details}' } }),
          ],
        }),
        Actions.create({
          // The handler's name has to match the one in `forwards` and in the controller's
          // listeners.
          items: () => [PrimaryButton.create({ titleText: 'Transfer in', handler: 'transferIn', maskOnTap: false })],
        }),
      ],
    }),
  ],
})
