/*
 * Builds the explanation that comes before the phone's own question about notifications. Its one
 * button leaves as onContinue, on which PushSetupController records that the setup was seen and
 * requests the authorization. The journey then goes on whether that request succeeds or fails.
 */
import { BrandFooterBar } from '#ccl/component/branding/brand-footer-bar'
import { PrimaryButton } from '#ccl/component/button/basic-button'
import { Notice } from '#ccl/component/content/notice'
import { DynamicDockingContainer } from '#ccl/component/layout/auto-scroll-container'
import { content } from '#framework/cms'
import { screen } from '#framework/screen'
import { forwards } from '#framework/view-controller'
import { html } from '#screen/markup'

/** Says what notifications are good for, before the phone asks whether it may send them. */
export const PushSetup = screen({
  name: 'Quillmarsh.view.Customer.PushSetup',
  base: DynamicDockingContainer,
  controller: forwards({ onContinue: 'onContinue' }),
  titlebar: { title: 'Push Notifications', titleScreenReaderText: 'Push Notifications' },
  dockedBottom: () => [BrandFooterBar.create()],
  // The three keys stand in reading order and not by number: BACT0857 comes last. Sorting them
  // would move the paragraphs.
  items: () => [
    Notice.create({
      icon: 'limit_notification',
      iconScreenReaderText: 'Push notification image',
      iconColour: 'blue-2',
      heading: content('BACT0856'),
      headingLevel: 2,
      text: html`${['BACT0858', 'BACT0859', 'BACT0857'].map((key) => html`<div>${content(key)}</div>`)}`,
      items: [PrimaryButton.create({ titleText: content('BACT0868'), handler: 'onContinue' })],
    }),
  ],
})
