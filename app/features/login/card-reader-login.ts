/*
 * Holds the content, the model and the event forwarding of a login by card reader, for screens to
 * put together. The model's `journey` picks the information at the top and decides which buttons
 * are hidden.
 */
import { PrimaryButton, SecondaryButton } from '#ccl/component/button/basic-button'
import { Page } from '#ccl/component/layout/page'
import { contentText } from '#framework/cms'
import { forwards } from '#framework/view-controller'
import { Component } from '#screen/component'
import { flag, value } from '#screen/fields'
import { cardReaderEntry, RespondViewModel } from '../shared/card-reader'
import { onWebsite, orderCardReader, overThePhone, requestNewPassnumber } from '../shared/new-passnumber'

/** What brings a member to the card reader: their own wish, or a locked passnumber with two ways out. */
export type LoginJourney = 'default' | 'changePassnumber' | 'oneOffLogin'

/**
 * The texts are functions, so content is read when a journey needs it. The record type demands a
 * text for any journey that is added.
 */
const information: Record<LoginJourney, () => string> = {
  default: () =>
    "If you've forgotten your passnumber, you can log in using your card reader, or you can request a new passnumber using the options below.",
  changePassnumber: () => contentText('BACT0809'),
  oneOffLogin: () => contentText('BACT0810'),
}

/**
 * By default the member sees "Change passnumber" and "Log in". The journey `changePassnumber`
 * leaves only the first, and `oneOffLogin` leaves only "Login".
 */
export class RcaLoginViewModel extends RespondViewModel.with({
  journey: value<LoginJourney>('default'),
  messageExpanded: flag(false),
})
  .computed('information', (m) => information[m.journey]())
  .computed('isOneOff', (m) => m.journey === 'oneOffLogin')
  .computed('isUsual', (m) => m.journey === 'default') {}

/**
 * These are the two events that `LoginController` listens for in `hearsCardReader`.
 */
export const RcaLoginViewController = forwards([], { ifValid: ['login', 'changePassnumber'] })

/** Logs a member in with the card reader, and says how to get a new passnumber. */
export const cardReaderLogin = () =>
  Page.create({
    items: [
      Component.create({ binder: { html: '{information}' } }),
      ...cardReaderEntry(),
      PrimaryButton.create({
        titleText: 'Change passnumber',
        handler: 'changePassnumber',
        binder: { hidden: '{isOneOff}' },
      }),
      PrimaryButton.create({ titleText: 'Login', handler: 'login', binder: { hidden: '{!isOneOff}' } }),
      SecondaryButton.create({ titleText: 'Log in', handler: 'login', binder: { hidden: '{!isUsual}' } }),
      requestNewPassnumber('Request a new passnumber...', onWebsite, overThePhone),
      orderCardReader(),
    ],
  })
