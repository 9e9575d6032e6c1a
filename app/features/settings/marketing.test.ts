/*
 * Plays the two ways in which members are asked about marketing: from the settings, where all
 * channels are shown and can be saved, and on joining, where only missing answers are asked for. A
 * played service supplies the known answers, and the tests choose by the labels that a screen
 * reader would say. They then check what was sent, what was stored on the phone and whether the
 * journey went on.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { formMask } from '#ccl/globals'
import { CMS } from '#framework/cms'
import { display } from '#framework/display'
import { PhoneStorage } from '#phone/storage'
import { type Circumstances, enter, steps, tap } from '#shell/fixture'
import { MarketingController } from './marketing-controller'
import { playSettings, words } from './settings-fixture'

const ASK = 'Customer/MarketingPreferences/IsEligibleForMarketingConsent'
const UPDATE = 'Customer/MarketingPreferences/UpdateMarketingPreferences'
/**
 * The answers in the numbers that the service uses. OPEN is a question not yet answered, and null,
 * which one test gives for the letters, has to be answered as well.
 */
const [YES, NO, OPEN] = [0, 1, 2]

/**
 * A successful reply in the shape the service gives it, with the channels in the order online,
 * email, phone, post.
 */
const answers = (online: number, email: number, phone: number, post: number | null) => ({
  Success: true,
  Data: { AllowOnlineAds: online, AllowEmailMarketing: email, AllowPhoneMarketing: phone, AllowMailMarketing: post },
})

/** By what a screen reader says. */
const choose = (answer: string, channel: string) =>
  display
    .currentView!.element.querySelector<HTMLElement>(
      `[aria-label^="${answer} not selected"][aria-label$="${channel}"]`,
    )!
    .click()

let happened: string[]
/**
 * Spies on the phone's note that preferences are incomplete, so that tests can tell whether it was
 * cleared.
 */
let kept: ReturnType<typeof vi.fn>

/**
 * Updates succeed unless a test says otherwise: its own service entries are spread last and win.
 */
async function open(route: string, service: Circumstances['service']): Promise<void> {
  ;({ happened } = await playSettings({
    service: { [UPDATE]: { Success: true }, ...service },
    answers: { 'Dialogs.alert': null },
  }))
  // Cleared because spying again on the same method can hand back the earlier spy with its calls.
  // It must resolve to a promise, as the controller attaches a catch to the result.
  kept = vi.spyOn(PhoneStorage, 'setMarketingPreferenceIncomplete').mockClear().mockResolvedValue() as never
  enter(MarketingController, route)
}

beforeEach(() => {
  Object.assign(CMS, { BACT0662: 'Offers?', BACT0668: 'We still write.' })
})

test('an answer that the service lacks has to be given before any is saved', async () => {
  await open('marketingpreference', { [ASK]: answers(YES, NO, NO, null) })
  await expect.poll(words).toContain('Letters')
  expect(words()).not.toContain('Continue')
  tap('Save')
  await expect.poll(() => happened).toContain('Dialogs.alert')
  // The alert has been waited for, so the tap on Save has already been dealt with when this is
  // checked.
  expect(happened).not.toContain(UPDATE)
  choose('Yes', 'Letters')
  tap('Save')
  await expect.poll(() => happened).toContain(UPDATE)
})

// Changing back must be sent too: the comparison is with the answers last saved, not with those
// the screen opened with.
test('changed and changed back, both are sent; unchanged, nothing is', async () => {
  await open('marketingpreference', { [ASK]: answers(YES, NO, NO, NO) })
  await expect.poll(words).toContain('Letters')
  // The index doubles as the number of updates expected. Round 0 saves without a change: one
  // "Saved!", no update. Round 1 chooses Yes: two and one. Round 2 returns to No: three and two.
  for (const [count, answer] of [null, 'Yes', 'No'].entries()) {
    // Otherwise lifted by what follows "Saved!".
    formMask.hide()
    if (answer) choose(answer, 'Emails')
    tap('Save')
    await expect.poll(() => happened.filter((one) => one === 'Saved!')).toHaveLength(count + 1)
    expect(happened.filter((one) => one === UPDATE)).toHaveLength(count)
  }
})

// One channel is left OPEN in each case. Its heading has to appear, while the other channels and
// the Save button of the settings must not.
test.each<[string, ReturnType<typeof answers>, asked: string[], not: string[]]>([
  ['Relevant online ads', answers(OPEN, YES, NO, NO), ['Internet Bank'], ['Other Marketing', 'Emails', 'Letters']],
  ['Letters', answers(NO, YES, NO, OPEN), ['Other Marketing', 'Letters'], ['Internet Bank', 'Emails']],
])('on the way in, only "%s" is asked for', async (channel, given, asked, not) => {
  await open('marketingPreferencesForEnrolment', { [ASK]: given })
  await expect.poll(words).toContain('Continue')
  for (const one of asked) expect(words()).toContain(one)
  for (const one of [...not, 'Save']) expect(words()).not.toContain(one)
  tap('Continue')
  // Nothing has been chosen yet, so this first Continue must not send anything.
  expect(happened).not.toContain(UPDATE)
  choose('No', channel)
  tap('Continue')
  await expect.poll(() => happened.at(-1)).toBe('next stage')
  expect(happened).toContain(UPDATE)
  // Exactly one call, with false: the phone is told once that nothing is left to ask.
  expect(kept.mock.calls).toEqual([[false]])
})

// Only M414 settles the matter, since such a member need not be asked again. After a failure with
// status 500 the note stays as it was, so the question remains open.
test.each<[string, Circumstances['service'], kept: boolean[][]]>([
  ['may not answer', { [ASK]: { Success: false, ErrorCode: 'M414' } }, [[false]]],
  ['can not be asked', { [ASK]: 500 }, []],
])('a member who %s goes on, and is told nothing', async (_, service, left) => {
  await open('marketingPreferencesForEnrolment', service)
  await expect.poll(() => happened.at(-1)).toBe('next stage')
  // The slice shortens the expected list, not the steps: what remains is the question to the
  // service followed directly by the next stage.
  expect(steps(happened)).toEqual(['> marketingPreferencesForEnrolment', ASK, 'next stage'].slice(-2))
  expect(kept.mock.calls).toEqual(left)
})
