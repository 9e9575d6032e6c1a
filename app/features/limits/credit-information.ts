import { LinkButton } from '#ccl/component/button/basic-button'
import { Checkbox } from '#ccl/component/input/checkbox'
import { ViewController } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { fill } from '#messages/entry'
import { showMessage } from '#messages/show'
import type { Component } from '#screen/component'
import { flag, text } from '#screen/fields'
import { textOf } from '#screen/markup'
import { openUrlInNewWindow } from '#shell/links'

/** What has to be read before an overdraft is agreed on. */
export class CreditInformationViewModel extends model({
  pcciLink: text(),
  isOpened: flag(false),
  isRead: flag(false),
  // A link in a button would open twice.
}).computed('pcciInfo', ({ pcciLink }) => textOf(fill('BACT1064', { 0: pcciLink }))) {}

export class CreditInformationViewController extends ViewController<
  CreditInformationViewModel,
  { back: []; confirm: [] }
> {
  back(): void {
    this.fire('back')
  }

  openInformation(): void {
    const { pcciLink } = this.viewModel.values
    if (!pcciLink) return
    openUrlInNewWindow(pcciLink)
    this.viewModel.set('isOpened', true)
  }

  confirm(): void {
    const { isOpened, isRead } = this.viewModel.values
    if (!this.validateForm()) return
    if (!isOpened) showMessage('M537')
    else if (!isRead) showMessage('M538')
    else this.fire('confirm')
  }
}

/** The link to it and, once that was opened, the box to tick. */
export const creditInformation = (): Component[] => [
  LinkButton.create({
    centered: true,
    handler: 'openInformation',
    binder: { titleText: '{pcciInfo}', hidden: '{isOpened}' },
  }),
  Checkbox.create({
    labelText: 'I have read the Pre-Contract Credit Information',
    binder: { checked: '{isRead}', hidden: '{!isOpened}' },
  }),
]
