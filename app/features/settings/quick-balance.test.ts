/*
 * Runs the quick balance journey through a table of taps, checking the list that is sent and the
 * states that analytics get, and then the phone that has a screen of its own.
 */
import { expect, test } from 'vitest'
import { Feature } from '#framework/feature'
import { enter, tap } from '#shell/fixture'
import { QuickBalanceController } from './quick-balance-controller'
import { answer, playSettings, words } from './settings-fixture'

const GET = 'Accounts/QuickBalance/GetQuickBalanceSettings'
const SET = 'Accounts/QuickBalance/SetQuickBalanceSettings'

async function open(QuickBalanceOptIn: boolean, groups: Record<string, boolean>, offers: string[] = []) {
  Feature.setFeatures([{ Name: 'QuickBalance', On: true }])
  const QuickBalanceSettings = Object.entries(groups).map(([DisplayGroup, Enabled]) => ({ DisplayGroup, Enabled }))
  const service = { [GET]: answer({ QuickBalanceOptIn, QuickBalanceSettings }), [SET]: answer({}) }
  const phone = await playSettings({ service, offers })
  enter(QuickBalanceController, 'quickbalancesettings')
  // With a screen of the phone's own, these words would never appear, so there is nothing to wait
  // for.
  if (!offers.length) await expect.poll(words).toContain('Quick Balance')
  return phone
}

/**
 * The beginning of what a screen reader says for the main switch. The full stop sets it apart from
 * the plain label, and the last test step cuts it off again.
 */
const MASTER = 'Quick Balance. '

// The states begin with the main switch, followed by the groups in their order. In the second row
// Savings starts off and ends on, because switching the whole on again selects all groups.
test.each<[string, on: boolean, taps: string[], chosen: string[] | null, states: string[]]>([
  ['as it was, is sent all the same', true, [], ['Current'], ['on', 'on', 'off']],
  ['switched off and on again, shows everything', true, [MASTER, MASTER], ['Current', 'Savings'], ['on', 'on', 'on']],
  ['switched off, is no list', true, [MASTER], null, ['off']],
  ['without any group, is switched off', true, ['Current. '], [], ['off']],
  ['never switched on, stays off', false, [], null, []],
])('a quick balance %s', async (_, on, taps, chosen, states) => {
  const { happened, sent, reports } = await open(on, { Current: true, Savings: false })
  for (const one of taps) tap(one)
  tap('Save')
  await expect.poll(() => happened).toContain('Saved!')
  // Exactly one request is expected in every row, also where nothing was tapped.
  expect(sent(SET)).toEqual([{ UpdatedQuickBalanceSettings: chosen }])
  const report = Object.entries(reports[0] as object)
  // The report holds names and actions too; only the states are compared.
  expect(report.filter(([key]) => key.includes('state_label')).map(([, state]) => state)).toEqual(states)
  expect(words()).toContain(MASTER.slice(0, -2))
})

test("the phone's own screen takes its place", async () => {
  const { happened } = await open(true, {}, ['showQuickBalanceSettings'])
  await expect.poll(() => happened).toContain('NativeView.showQuickBalanceSettings')
  expect(happened).not.toContain(GET)
})
