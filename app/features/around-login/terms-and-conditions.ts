/*
 * Builds the three screens of terms from one pattern, with a shared model and view controller. The
 * model derives introduction, button text and visibility from termsType, and the bindings carry
 * them to the components. Agreeing is merely fired as an event, as the next step depends on the
 * journey, which these screens do not know. Keeping the document and going back to the welcome
 * screen are dealt with here.
 */
import { BrandFooterBar } from '#ccl/component/branding/brand-footer-bar'
import { PrimaryButton, SecondaryButton } from '#ccl/component/button/basic-button'
import { Actions } from '#ccl/component/layout/actions'
import { DynamicDockingContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { Navigation } from '#framework/navigation'
import { screen } from '#framework/screen'
import { ViewController } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { Component } from '#screen/component'
import { text, value, wording } from '#screen/fields'
import { openUrlInNewWindow } from '#shell/links'

/**
 * The keys are also the types that termsType accepts, so a new kind of terms begins with an entry
 * here.
 */
const introductions = {
  internet:
    'Before you start using this app and our Internet Bank, you need to read and agree to our terms and conditions. We recommend you print or save these for future reference.',
  mobile:
    'Now we need you to read and agree to our Banking App terms and conditions. Again, we recommend you print or save these for future reference.',
  howweuseyourinformation: "Lastly, we need to tell you how about how we'll use your personal information.",
}

/** What a member is asked to read. Without a type it has no introduction. */
export class TermsAndConditionsViewModel extends model({
  title: text(),
  termsAndConditions: wording(),
  termsType: value<keyof typeof introductions>(),
  /** The same as a document, to keep. */
  webLink: text(),
})
  .computed('description', (m) => m.termsType && introductions[m.termsType])
  .computed('isHowWeUseYourInformation', (m) => m.termsType === 'howweuseyourinformation')
  .computed('agreeText', (m) => (m.isHowWeUseYourInformation ? 'Continue' : 'Agree')) {}

/**
 * One class serves all three screens. goToWelcome is reached just from the Internet Bank's terms,
 * whose title bar names it as a handler.
 */
class TermsAndConditionsViewController extends ViewController<TermsAndConditionsViewModel, { agree: [] }> {
  agree(): void {
    this.fire('agree')
  }

  /**
   * While the model has no link, nothing is opened.
   */
  keepDocument(): void {
    openUrlInNewWindow(this.viewModel.values.webLink)
  }

  goToWelcome(): void {
    Navigation.redirectTo('getstarted', { clearHistory: true })
  }
}

/**
 * The given title bar is spread after the shared one, so it can add a button. A binder passed in
 * it would replace the shared binder whole, and the title would no longer be bound.
 */
const terms = (name: string, titlebar: object = {}) =>
  screen({
    name: `Quillmarsh.view.Communication.TermsAndConditions.${name}`,
    base: DynamicDockingContainer,
    model: TermsAndConditionsViewModel,
    controller: TermsAndConditionsViewController,
    titlebar: { binder: { title: '{title}' }, ...titlebar },
    extendedTimeout: true,
    scrollTop: true,
    alignTop: true,
    // Docked, so that the button to agree stays in reach however long the terms are.
    dockedBottom: () => [
      Actions.create({
        items: () => [
          PrimaryButton.create({ itemId: 'btnAgree', handler: 'agree', binder: { titleText: '{agreeText}' } }),
        ],
      }),
      BrandFooterBar.create(),
    ],
    // An introduction is hidden when there is none, as at a login. The button to keep the document
    // goes by the type and not by the link, so it can be seen even while webLink is empty.
    items: () => [
      Page.create({
        items: [
          Component.create({ binder: { html: '{description}', hidden: '{!description}' } }),
          SecondaryButton.create({
            titleText: 'Save/print this document',
            handler: 'keepDocument',
            binder: { hidden: '{isHowWeUseYourInformation}' },
          }),
          Component.create({ cls: 'ccl-cms', binder: { html: '{termsAndConditions}' } }),
        ],
      }),
    ],
  })

/** The terms of this application. */
export const TermsAndConditions = terms('TermsAndConditions')

/** The terms of the Internet Bank. They come first, so the way back leads out of the journey. */
export const InternetTermsAndConditions = terms('InternetTermsAndConditions', {
  leftBtn: { icon: 'arrow_back', screenReaderText: 'Back to previous page', handler: 'goToWelcome' },
})

/**
 * The name alone changes nothing on the screen. Only the type "howweuseyourinformation" in the
 * data turns "Agree" into "Continue" and hides the button to keep the document.
 */
export const HowWeUseYourInformation = terms('HowWeUseYourInformation')
