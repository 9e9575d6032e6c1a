/*
 * Holds back the confirmation of an offer until the credit information was opened and the box
 * ticked. The model keeps the link and two flags: opening the link sets `isOpened`, which swaps
 * the link button for the checkbox, and the checkbox sets `isRead`. `confirm` looks at both flags
 * and fires its event when both are set. Without a link the yellow message takes the button's
 * place, so `isOpened` stays false.
 */
import { LinkButton } from '#ccl/component/button/basic-button'
import { BasicMessage } from '#ccl/component/content/basic-message'
import { Checkbox } from '#ccl/component/input/checkbox'
import { ViewController } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { fill } from '#messages/entry'
import { showMessage } from '#messages/show'
import type { Component } from '#screen/component'
import { flag, text } from '#screen/fields'
import { textOf } from '#screen/markup'
import { openUrlInNewWindow } from '#shell/links'

/** What has to be read before an overdraft is agreed on. Without it, nobody can confirm anything. */
export class CreditInformationViewModel extends model({
  pcciLink: text(),
  isOpened: flag(false),
  isRead: flag(false),
})
  // A link in a button would open twice.
  .computed('pcciInfo', ({ pcciLink }) => textOf(fill('BACT1064', { 0: pcciLink })))
  .computed('isStillClosed', ({ pcciLink, isOpened }) => Boolean(pcciLink) && !isOpened) {}

export class CreditInformationViewController extends ViewController<CreditInformationViewModel, { confirm: [] }> {
  openInformation(): void {
    openUrlInNewWindow(this.viewModel.values.pcciLink!)
    // Must be set for the member to get any further, because the checkbox is hidden until then.
    this.viewModel.set('isOpened', true)
  }

  confirm(): void {
    const { isOpened, isRead } = this.viewModel.values
    // A form that fails its own checks stops here, before either message about the information is
    // shown.
    if (!this.validateForm()) return
    // The order follows the screen: with both flags false only M537 appears, since the box that
    // M538 is about can't be seen yet.
    if (!isOpened) showMessage('M537')
    else if (!isRead) showMessage('M538')
    else this.fire('confirm')
  }
}

/** The link to it and, once that was opened, the box to tick. */
export const creditInformation = (): Component[] => [
  BasicMessage.create({
    variant: 'yellow',
    message:
      "We can't show you the pre-contract credit information right now, and you need to read it first. Please try again later.",
    binder: { hidden: '{pcciLink}' },
  }),
  LinkButton.create({
    centered: true,
    handler: 'openInformation',
    binder: { titleText: '{pcciInfo}', hidden: '{!isStillClosed}' },
  }),
  Checkbox.create({
    labelText: 'I have read the Pre-Contract Credit Information',
    binder: { checked: '{isRead}', hidden: '{!isOpened}' },
  }),
]
