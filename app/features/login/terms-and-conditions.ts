// No journey opens this screen.

import { PrimaryButton } from '#ccl/component/button/basic-button'
import { Actions } from '#ccl/component/layout/actions'
import { DynamicDockingContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { screen } from '#framework/screen'
import { ViewController } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { Component } from '#screen/component'
import { wording } from '#screen/fields'

/**
 * The terms are set from outside, as markup, before or after the screen is created; the binding
 * below shows them.
 */
class TermsAndConditionsViewModel extends model({ termsandconditions: wording() }) {}

/**
 * Disabling comes before firing, so a second tap can't fire agree again, even while listeners are
 * still busy. Nothing here enables the button again: another attempt needs a new screen or a
 * listener that does so.
 */
class TermsAndConditionsViewController extends ViewController<TermsAndConditionsViewModel, { agree: [] }> {
  agree(button: PrimaryButton): void {
    button.setDisabled(true)
    this.fire('agree')
  }
}

/** Terms to accept in the middle of a login, once. Those that have changed have a journey of their own. */
export const TermsAndConditions = screen({
  name: 'Quillmarsh.view.Security.Login.TermsAndConditions',
  base: DynamicDockingContainer,
  model: TermsAndConditionsViewModel,
  controller: TermsAndConditionsViewController,
  titlebar: { title: 'Terms & Conditions' },
  scrollTop: true,
  alignTop: true,
  // The handler is the name of the controller's method, so the two have to be renamed together.
  dockedBottom: () => [
    Actions.create({ items: () => [PrimaryButton.create({ titleText: 'I accept', handler: 'agree' })] }),
  ],
  items: () => [
    Page.create({ items: [Component.create({ cls: 'ccl-cms', binder: { html: '{termsandconditions}' } })] }),
  ],
})
