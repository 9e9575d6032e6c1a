/*
 * Drives the biometry settings with a simulated phone, a faked store and canned service answers.
 * Each test opens the screen with a given stored flag, flips the switch if need be and saves. What
 * counts afterwards is the order of requests and routes, and the last value written to the store.
 */
import { expect, test, vi } from 'vitest'
import { PhoneStorage } from '#phone/storage'
import { type Circumstances, enter, steps, tap } from '#shell/fixture'
import { BiometryController } from './biometry-controller'
import { answer, playSettings, words } from './settings-fixture'

const ON = 'Customer/RegisterBiometricsSca/ActivateTouchId'
const OFF = 'Customer/RegisterBiometricsSca/DeactivateTouchId'

/**
 * A phone on which everything succeeds; each test overrides the answers it needs to differ.
 */
const works = { 'Biometry.enabled': true, 'Biometry.generateKeyPair': ['rsa', 'aes'], 'Dialogs.alert': null }

let kept: ReturnType<typeof vi.fn>

/**
 * Answers and services are merged after the other circumstances, so a test that gives one of them
 * keeps the defaults for the rest.
 */
async function open(activated: boolean | null, given: Circumstances = {}) {
  const { happened } = await playSettings({
    biometry: 'face',
    ...given,
    answers: { ...works, ...given.answers },
    service: { [ON]: answer({}), [OFF]: answer({}), ...given.service },
  })
  vi.spyOn(PhoneStorage, 'getTouchIDActivated').mockResolvedValue(activated)
  // Cleared because calls from an earlier test may still be on the spy, and the tests read its
  // last call.
  kept = vi.spyOn(PhoneStorage, 'setTouchIDActivated').mockClear().mockResolvedValue() as never
  enter(BiometryController, 'biometrysettings')
  return happened
}

/**
 * The switch is found by its spelled-out label, while the visible words say Face ID.
 */
const SWITCH = 'Log in with Face I D'

// An undefined kept value means that the store was never written. Switching on writes false and
// then true, so the last write is true; without a key or with a refusal it stays at false.
test.each<[string, activated: boolean | null, taps: string[], Circumstances, kept: boolean | undefined, end: string[]]>(
  [
    ['on', false, [SWITCH], {}, true, [ON, 'Saved!', '> accountlist']],
    ['off', true, [SWITCH], {}, false, [OFF, 'Saved!', '> accountlist']],
    ['off, which nobody had said yet', null, [], {}, false, [OFF, 'Saved!', '> accountlist']],
    ['as it was', true, [], {}, undefined, ['Saved!', '> accountlist']],
    ['on, without a key', false, [SWITCH], { answers: { 'Biometry.generateKeyPair': new Error() } }, false, []],
    [
      'on, which the service refuses',
      false,
      [SWITCH],
      { service: { [ON]: answer({ ErrorCode: 'M347' }) } },
      false,
      [ON, '> activatetouchidfailure/M347'],
    ],
  ],
)('switched %s', async (_, activated, taps, given, remembered, end) => {
  const happened = await open(activated, given)
  await expect.poll(words).toContain('Log in with Face ID')
  for (const one of taps) tap(one)
  tap('Save')
  // The whole list has to match, so a request too many or in the wrong order fails as well.
  await expect.poll(() => steps(happened)).toEqual(end)
  await expect.poll(() => kept.mock.lastCall?.[0]).toBe(remembered)
})

test('a switch-off that fails is told, and tried again by the next save', async () => {
  const happened = await open(true, { service: { [OFF]: 500 } })
  await expect.poll(words).toContain('Log in with Face ID')
  tap(SWITCH)
  // The member may be told by an alert or by a question, so both are counted together, one for
  // each save.
  for (const count of [1, 2]) {
    tap('Save')
    await expect
      .poll(() => happened.filter((one) => one === 'Dialogs.alert' || one === 'Dialogs.confirm').length)
      .toBe(count)
    expect(happened.filter((one) => one === OFF)).toHaveLength(count)
  }
  expect(happened).not.toContain('Saved!')
  // The flag is cleared on both attempts, although the service failed each time.
  expect(kept.mock.calls.flat()).toEqual([false, false])
})

// On Android the title speaks of biometrics in general, even where the phone knows faces.
test.each<[Circumstances, title: string]>([
  [{ platform: 'iOS', biometry: 'fingerprint' }, 'Touch ID Settings'],
  [{ platform: 'Android', biometry: 'face' }, 'Biometric Settings'],
])('%j has its own words', async (given, title) => {
  await open(true, given)
  await expect.poll(words).toContain(title)
})

test('where nothing is set up on the phone, the member reads how', async () => {
  await open(true, { answers: { 'Biometry.enabled': false } })
  await expect.poll(words).toContain('Face ID')
  // A message takes the place of the settings, so there is no button to save with.
  expect(words()).not.toContain('Save')
})
