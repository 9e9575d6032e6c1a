/*
 * Builds a reminder with one button to the paperless settings and one to the accounts. Both
 * handlers are forwarded under their own names, so a listener has to match PaperlessUpdate with
 * its capital letter. The titlebar has no left button and offers logout on the right, which leaves
 * the member three ways off the screen.
 */
import { PrimaryButton, SecondaryButton } from '#ccl/component/button/basic-button'
import { Notice } from '#ccl/component/content/notice'
import { DynamicDockingContainer } from '#ccl/component/layout/auto-scroll-container'
import { screen } from '#framework/screen'
import { forwards } from '#framework/view-controller'

/** Reminds a member that statements need no paper. */
export const PaperlessPrompt = screen({
  name: 'Quillmarsh.view.Security.PaperlessPrompt.PaperlessPrompt',
  base: DynamicDockingContainer,
  controller: forwards({ PaperlessUpdate: 'PaperlessUpdate', goToAccounts: 'goToAccounts' }),
  titlebar: { leftBtn: null, rightBtn: 'logout' },
  // The way to the accounts sets maskOnTap, the way to the settings doesn't.
  items: () => [
    Notice.create({
      icon: 'paperless',
      iconColour: 'green-1',
      heading: 'Have you gone paperless yet?',
      headingScreenReaderText: 'Have you gone paperless yet',
      text: "With so much through the door these days, it's nice to know you can see your recent Quillmarsh account activity just by logging in to our app – and get your full statements in our Internet Bank.",
      items: [
        PrimaryButton.create({ titleText: 'Update paperless settings', handler: 'PaperlessUpdate' }),
        SecondaryButton.create({ titleText: 'Go to my accounts', handler: 'goToAccounts', maskOnTap: true }),
      ],
    }),
  ],
})
