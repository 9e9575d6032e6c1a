/*
 * Two login screens for the card reader, alike but for their title bar, their reason text and the
 * container they show in. cardReaderLogin supplies the shared model, controller and body, and each
 * screen spreads the result into its own definition. The model adds the numbered steps and the
 * texts for screen readers, computed from the card and passcode fields that it inherits.
 */
import { PrimaryButton, SecondaryButton } from '#ccl/component/button/basic-button'
import type { Step } from '#ccl/component/content/steps'
import { Actions } from '#ccl/component/layout/actions'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { getIconWithClass } from '#ccl/icons'
import { content, contentText } from '#framework/cms'
import { accessiblePhoneNumber } from '#framework/formatters/identifiers'
import { screen } from '#framework/screen'
import { forwards } from '#framework/view-controller'
import { Component } from '#screen/component'
import { html } from '#screen/markup'
import { cardReaderEntry, RespondViewModel } from '../shared/card-reader'

/**
 * The icon goes into the shown half of a step; the step's spoken half has a text of its own in its
 * place.
 */
const key = (name: 'rca_keyhole' | 'rca_ok') => getIconWithClass(name, 'rca-button-icon')

/**
 * The first step depends on the card: with the ending 1000, that number replaces {0} in CACT0041.
 * While no ending is known, CACT0009 is used, which is given no number.
 */
class RcaLoginViewModel extends RespondViewModel.computed('steps', ({ cardEnding }): Step[] => [
  { shown: cardEnding ? contentText('CACT0041').replace('{0}', cardEnding) : contentText('CACT0009') },
  { shown: html`${content('CACT0010')} ${key('rca_keyhole')}`, spoken: contentText('CACT0042') },
  { shown: html`${content('CACT0011')} ${key('rca_ok')}`, spoken: contentText('CACT0043') },
  { shown: contentText('CACT0012') },
])
  .computed('accessibilityCardText', ({ cardNumbers, selectedCardIndex }) => {
    // No selection becomes -1, which finds no card, so the fallback CACT0048 is read out. It has
    // to be ?? and not ||, as 0 is the index of the first card.
    const chosen = cardNumbers[selectedCardIndex ?? -1]
    return `${contentText('CACT0047')}${chosen?.accessibilityText ?? contentText('CACT0048')}`
  })
  .computed('accessibilityPasscodeText', ({ passcode }) =>
    contentText('CACT0046').replace('{0}', () => accessiblePhoneNumber(passcode)),
  ) {}

/** Both screens of the login with the card reader. A content text says why the member is there. */
const cardReaderLogin = (reasonKey: string) => ({
  base: AutoScrollContainer,
  model: RcaLoginViewModel,
  controller: forwards([], { ifValid: ['login'] }),
  // As a function, this looks up its texts and creates its components when it is called, not when
  // the module is loaded.
  items: () => [
    Page.create({
      items: [
        Component.create({ html: content(reasonKey) }),
        Component.create({
          html: content('CACT0008'),
          screenReaderText: `${contentText('CACT0008')} ${contentText('CACT0044')}`,
          role: 'text',
        }),
        ...cardReaderEntry(),
        Actions.create({
          items: [
            PrimaryButton.create({ titleText: 'Proceed', handler: 'login' }),
            SecondaryButton.create({ titleText: 'Cancel', handler: 'returnToProvider' }),
          ],
        }),
      ],
    }),
  ],
})

export const PassnumberLocked = screen({
  name: 'Quillmarsh.view.CustomerAuthorisation.Security.Login.PassnumberLocked',
  titlebar: { titleScreenReaderText: 'Login. For added security use headphones' },
  ...cardReaderLogin('CACT0015'),
})

export const ForgottenPassnumberRcaEnabled = screen({
  name: 'Quillmarsh.view.CustomerAuthorisation.Security.Login.ForgottenPassnumberRcaEnabled',
  // A function here too, because content would otherwise be looked up on import. The title bar
  // above can be a plain object, as its text is fixed.
  titlebar: () => ({ title: content('CACT0013'), leftBtn: 'closebutgoback' }),
  showInSubContainer: true,
  ...cardReaderLogin('CACT0014'),
})
