/*
 * Follows the terms through the three journeys that show them: login, registration and enrolment.
 * The journey is begun on startUp before the controller is entered, because the controller chooses
 * its screens by that name. The recorded steps then show which requests and redirects came, and in
 * which order.
 */
import { expect, test } from 'vitest'
import { display } from '#framework/display'
import { session } from '#framework/session'
import { enter, playPhone, steps, tap } from '#shell/fixture'
import { startUp } from '#shell/start-up'
import { TermsAndConditionsController } from './terms-and-conditions-controller'

const LATEST = 'Communication/TermsAndConditions/GetLatest'
const SEEN = 'Security/LoginWithGuid/UpdateTermsAndConditionsVersionSeen'

const shown = () => display.currentView!.element.textContent

test('terms that have changed are agreed to before the login, even when the service does not hear of it', async () => {
  const happened = await playPhone()
  startUp.begin('loginJourney')
  session.set('TermsAndConditionsContent', '<p>Be kinder.</p>')
  enter(TermsAndConditionsController).showMobileTermsAndConditions()
  expect(shown()).toContain('Be kinder.')
  tap('Agree')
  // The changed terms come from the session, so the latest ones are not fetched here.
  expect(steps(happened)).toEqual([SEEN, 'next stage'])
})

test('a new member reads all the terms, one after the other', async () => {
  const happened = await playPhone({
    service: { [LATEST]: { Success: true, Data: { TermsAndConditions: 'Be kind.' } } },
  })
  startUp.begin('registrationJourney')
  enter(TermsAndConditionsController, 'termsandconditions/internet')
  tap('Agree')
  // These terms are fetched first, so the screen appears some time after the tap.
  await expect.poll(shown).toContain('Be kind.')
  tap('Agree')
  tap('Continue')
  expect(steps(happened)).toEqual([
    '> termsandconditions/mobile',
    LATEST,
    '> termsandconditions/howweuseyourinformation',
    'next stage',
  ])
})

test('without the terms there is nothing to agree to', async () => {
  const happened = await playPhone({ service: { [LATEST]: 500 } })
  startUp.begin('enrolmentJourney')
  enter(TermsAndConditionsController, 'termsandconditions/mobile')
  // The failure leads to a message, and no screen with an Agree button may have been shown before
  // it.
  await expect.poll(() => steps(happened).at(-1)).toMatch('> message/')
  expect(display.currentView).toBeNull()
})
