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
  buttonClicked: flag(false),
  changeChecked: flag(false),
  // A link in a button would open twice.
}).computed('pcciInfo', ({ pcciLink }) => textOf(fill('BACT1064', { 0: pcciLink }))) {}

export class CreditInformationViewController extends ViewController<
  CreditInformationViewModel,
  { goBack: []; onConfirm: [] }
> {
  goBack(): void {
    this.fire('goBack')
  }

  onButtonClick(): void {
    const { pcciLink } = this.viewModel.values
    if (!pcciLink) return
    openUrlInNewWindow(pcciLink)
    this.viewModel.set('buttonClicked', true)
  }

  onConfirm(): void {
    const { buttonClicked, changeChecked } = this.viewModel.values
    if (!this.validateForm()) return
    if (!buttonClicked) showMessage('M537')
    else if (!changeChecked) showMessage('M538')
    else this.fire('onConfirm')
  }
}

/** The link to it and, once that was opened, the box to tick. */
export const creditInformation = (): Component[] => [
  LinkButton.create({
    centered: true,
    handler: 'onButtonClick',
    binder: { titleText: '{pcciInfo}', hidden: '{buttonClicked}' },
  }),
  Checkbox.create({
    labelText: 'I have read the Pre-Contract Credit Information',
    binder: { checked: '{changeChecked}', hidden: '{!buttonClicked}' },
  }),
]
