/*
 * Plays the offer of a biometric login through its answers and failures, and then its looks on
 * each kind of phone. The first table checks what is kept and where the member ends up, the second
 * the title, the hidden footer and accessibility. The stylesheet is loaded because visibility and
 * contrast depend on it.
 */
import '#resources/styles/base.css'
import axe from 'axe-core'
import { expect, test, vi } from 'vitest'
import { CMS } from '#framework/cms'
import { display } from '#framework/display'
import { PhoneStorage } from '#phone/storage'
import { type Circumstances, enter, playPhone, steps, tap } from '#shell/fixture'
import { BiometrySetupController } from './biometry-setup-controller'

const ACTIVATE = 'Customer/MySettings/ActivateTouchID'
// The dialog's buttons, by their places.
const DO_WITHOUT = 1
/**
 * Button 2 runs the message's primary callback, which goes on and keeps nothing. Button 1 runs the
 * secondary one, which keeps `false`.
 */
const ASK_LATER = 2

const works: Circumstances = {
  biometry: 'face',
  answers: { 'Biometry.generateKeyPair': ['rsa', 'aes'], 'LocalStorage.setObject': null },
  service: { [ACTIVATE]: { Success: true } },
}
/**
 * Replaces single answers of the phone and leaves the others as they work.
 */
const withAnswers = (answers: object): Circumstances => ({ ...works, answers: { ...works.answers, ...answers } })
const refused = (button: number): Circumstances => ({
  ...withAnswers({ 'Dialogs.confirm': button }),
  service: { [ACTIVATE]: 403 },
})

// `kept` lists what the phone was asked to keep, not what it managed to: in the last row `true` is
// handed over, the storage fails, and an error page follows.
test.each<[string, string, Circumstances, kept: boolean[], next: string]>([
  ['yes', 'Use Face ID', works, [true], 'next stage'],
  ['no', 'No thanks', works, [false], 'next stage'],
  ['yes, but the service refuses; later', 'Use Face ID', refused(ASK_LATER), [], 'next stage'],
  ['yes, but the service refuses; then not', 'Use Face ID', refused(DO_WITHOUT), [false], 'next stage'],
  [
    'yes, but the phone makes no key; later',
    'Use Face ID',
    withAnswers({ 'Biometry.generateKeyPair': new Error(), 'Dialogs.confirm': ASK_LATER }),
    [],
    'next stage',
  ],
  [
    'yes, but the phone can not keep it',
    'Use Face ID',
    withAnswers({ 'LocalStorage.setObject': new Error() }),
    [true],
    '> message/M011',
  ],
])('%s', async (_, words, given, kept, next) => {
  const keep = vi.spyOn(PhoneStorage, 'setTouchIDActivated').mockClear()
  const happened = await playPhone(given)
  enter(BiometrySetupController).showBiometrySetup({})
  tap(words)
  await vi.waitFor(() => expect(happened).toContain(next))
  // Each call has one argument, so flattening `[[true]]` gives `[true]`.
  expect(keep.mock.calls.flat()).toEqual(kept)
  expect(steps(happened).at(-1)).toBe(next)
})

test.each<[Circumstances, string]>([
  [{ platform: 'iOS', biometry: 'face' }, 'Set up Face ID'],
  [{ platform: 'iOS', biometry: 'fingerprint' }, 'Set up Touch ID'],
  [{ platform: 'Android', biometry: 'face' }, 'Set up biometrics'],
])('%j is offered in its own words, which everybody can read', async (given, title) => {
  // Only the Touch ID offer takes its words from the CMS, so they are supplied here.
  Object.assign(CMS, { BACT0363: 'Use Touch ID?', BACT0364: 'Or not.', BACT0365: 'Think of others.' })
  await playPhone(given)
  enter(BiometrySetupController).showBiometrySetup({ hideBrandFooter: '1' })
  const { element } = display.currentView!
  expect(element.querySelector('.ccl-titlebar h1')!.textContent).toBe(title)
  expect(element.querySelector('.ccl-brandfooterbar')!.checkVisibility()).toBe(false)
  const { violations } = await axe.run(element)
  expect(violations.map(({ id, nodes }) => [id, nodes[0]!.html])).toEqual([])
})
