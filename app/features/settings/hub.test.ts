/*
 * Checks which entries the settings menu offers and where each leads, by playing a phone and
 * entering the controller's routes. The helper starts a session with chosen circumstances and
 * feature switches, opens the application's own menu and waits for its rows. Tests then tap by
 * title and look at the log of what happened, polling because the controller works asynchronously.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { CMS } from '#framework/cms'
import { Feature } from '#framework/feature'
import { session } from '#framework/session'
import { FeatureSwitches } from '#phone/feature-switches'
import { type Circumstances, enter, playPhone, steps, tap } from '#shell/fixture'
import { HubController } from './hub-controller'
import { words } from './settings-fixture'

/**
 * Replaced by each played phone, so the polls read it through a function or after open() has
 * finished.
 */
let happened: string[]

/**
 * The flags are the names of the switches that are on; any other is answered with false.
 */
async function open(given: Circumstances = {}, flags: readonly string[] = []): Promise<void> {
  happened = await playPhone({ state: 'AccountsSeen', ...given })
  vi.spyOn(FeatureSwitches, 'getFlag').mockImplementation(async (flag) => flags.includes(flag))
  enter(HubController, 'mysettings?skipTrackState=false')
  await expect.poll(words).toContain('Manage Cards')
}

beforeEach(() => {
  CMS.BACT1161 = 'Open banking'
  Feature.setFeatures([{ Name: 'Settings', On: true }])
})

test('without a journey to return from, the menu is the one of the phone', async () => {
  happened = await playPhone({ state: 'AccountsSeen' })
  enter(HubController, 'mysettings')
  await expect.poll(() => happened).toContain('NativeView.showNativeProfileAndSettings')
  expect(words()).toBe('')
})

// The same titles are first all absent and then all present, so a misspelt one would fail in the
// second half. 'Supporting you' is a group heading, the others are parts of row titles.
test('there is an entry only for what this member has on this phone', async () => {
  await open()
  const missing = ['My Documents', 'Biometrics', 'Open banking', 'Marketing', 'Cookie', 'Supporting you', 'Home screen']
  for (const title of missing) expect(words()).not.toContain(title)

  const native = ['showMyDocuments', 'showCookieDetails', 'showSupportNeeds', 'showHomeLayoutSettings']
  const accounts = [{ AccountGroupType: 'CreditCard' }] as never
  Feature.setFeatures([
    { Name: 'Settings', On: true },
    { Name: 'MarketingPreference', On: true },
  ])
  const given: Circumstances = { biometry: 'face', offers: native }
  await open(given, ['DigitalVault', 'MeetingYourNeeds'])
  // Set after the first opening, so the route is entered again: whether there are payment accounts
  // is read only when the menu is shown. 'CreditCard' alone is enough for 'Open banking'.
  session.set('accounts', { list: accounts, askedAt: 0, loadedAt: 0 })
  enter(HubController, 'mysettings?skipTrackState=true')
  await expect.poll(words).toContain('Supporting you')
  for (const title of missing) expect(words()).toContain(title)
})

// Both conditions count. Tap Stash is offered by the phone but needs its switch, Paperless
// Settings has its switch on but isn't offered, and Quick Balance needs no switch.
test.each<[entry: string, flags: string[], leadsTo: string]>([
  ['Your details', [], '> personaldetails'],
  ['Tap Stash', [], '> tapstashsettings/show'],
  ['Tap Stash', ['NativeTapStash'], 'NativeView.showTapStashSettings'],
  ['Paperless Settings', ['NativePaperlessSettings'], '> paperlessstatements'],
  ['Quick Balance', [], 'NativeView.showQuickBalanceSettings'],
  ['Change Passnumber', [], '> changepassnumber/rca'],
  ['Verification Messages', [], '> secureMessage/manage'],
])('"%s" with %j leads to %s', async (entry, flags, leadsTo) => {
  await open({ offers: ['showTapStashSettings', 'showQuickBalanceSettings'] }, flags)
  tap(entry)
  await expect.poll(() => happened.at(-1)).toBe(leadsTo)
})

// Status 5 makes the card reader unusable. It is set after the menu has opened, which works
// because the status is read at the tap.
test('a member whose card reader was closed changes the passnumber in another way', async () => {
  await open()
  session.setRcaStatus(5)
  tap('Change Passnumber')
  await expect.poll(() => steps(happened).at(-1)).toBe('> changepassnumber/nonrca')
})

test.each([
  [2, '> loggedout'],
  [1, undefined],
])('whoever answers a question about logging out with button %i ends on %s', async (button, end) => {
  await open({ answers: { 'Dialogs.confirm': button } })
  tap('Log out on this device')
  await expect.poll(() => happened).toContain('Dialogs.confirm')
  // The first step is cut off, so undefined means that nothing followed it. Waiting for the dialog
  // beforehand matters: without that, the case of button 1 would pass before the question was even
  // asked.
  await expect.poll(() => steps(happened).slice(1).at(-1)).toBe(end)
})
