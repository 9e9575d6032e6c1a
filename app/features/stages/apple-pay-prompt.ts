/*
 * Builds a notice with two ways on: to the member's cards, or past the prompt. The controller
 * renames the handlers on their way out, so a tap on onManageCards leaves as goToManageCards and
 * onContinue as continue. Whoever listens has to use the outgoing names.
 */
import { PrimaryButton, SecondaryButton } from '#ccl/component/button/basic-button'
import { Notice } from '#ccl/component/content/notice'
import { DynamicDockingContainer } from '#ccl/component/layout/auto-scroll-container'
import { content } from '#framework/cms'
import { screen } from '#framework/screen'
import { forwards } from '#framework/view-controller'

/** Tells members with an iPhone that they can pay with it. */
export const ApplePayPrompt = screen({
  name: 'Quillmarsh.view.Accounts.Card.ApplePayPrompt',
  base: DynamicDockingContainer,
  controller: forwards({ onManageCards: 'goToManageCards', onContinue: 'continue' }),
  titlebar: { title: 'Apple Pay', titleScreenReaderText: 'Apple Pay' },
  // Of the two buttons, the one that moves on sets maskOnTap.
  items: () => [
    Notice.create({
      icon: 'add_to_apple_wallet',
      iconScreenReaderText: 'Apple pay logo',
      iconColour: 'blue-2',
      heading: content('BACT0966'),
      headingLevel: 2,
      text: content('BACT0967'),
      items: [
        PrimaryButton.create({ titleText: 'Go to Manage Cards', handler: 'onManageCards' }),
        SecondaryButton.create({ titleText: 'Not right now', handler: 'onContinue', maskOnTap: true }),
      ],
    }),
  ],
})
