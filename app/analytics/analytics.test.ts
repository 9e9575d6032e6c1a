/*
 * Drives `Reports` and the builders in `records` against a fake phone, and checks the data that
 * would go to analytics. The fake plugin's calls land in `sent`; `reported` performs an act, waits
 * for the cookie choices to resolve and takes the one report out again. `Reports` keeps its state
 * in module variables and the session, which nothing here resets between tests. A test therefore
 * has to use up what it sets, such as a process or a tapped prompt, or the next page view will
 * carry it.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { ServiceMessage } from '#ccl/component/content/service-message'
import { UIBreakpoints } from '#ccl/external'
import { Analytics, Authentication, Device, Mask } from '#framework/external'
import { screen } from '#framework/screen'
import { session } from '#framework/session'
import { model } from '#framework/view-model'
import { type AnalyticsData, CrashLog } from '#phone/external'
import { qmPlugins } from '#phone/plugins'
import { CardStack } from '#screen/card-stack'
import { Container } from '#screen/container'
import { number, text } from '#screen/fields'
import { trustedMarkup } from '#screen/markup'
import { buildErrorData, buildServiceMessageData, trackToggleButton } from './records'
import { Reports } from './reports'

const sent: { name: string; data: AnalyticsData }[] = []
const keep = (name: string, data: AnalyticsData) => void sent.push({ name, data })
/**
 * The fake plugin hands out this very object, so a test grants consent by changing a field.
 * `beforeEach` refuses all three again.
 */
const allowed = { userExperience: false, marketing: false, customisation: false }
let platform: 'iOS' | 'Android'

Object.assign(qmPlugins, {
  ADB: { trackState: keep, trackAction: keep },
  biometry: { type: 'face' },
  cookiePreferences: { getCookiePreferences: async () => ({ cookieList: allowed }) },
})
Object.assign(Authentication, { isLoggedIn: () => false, isLoggedInWithGuid: () => true })
Object.assign(Device, { information: () => ({ platform }) })
Object.assign(UIBreakpoints, { medium: () => 600, large: () => 960 })

beforeEach(() => {
  // The load time test fakes the clock, and a frozen `Date` must not reach the tests after it.
  vi.useRealTimers()
  platform = 'Android'
  Object.assign(allowed, { userExperience: false, marketing: false, customisation: false })
})

/** What is reported by what a test does. */
async function reported(act: () => void): Promise<AnalyticsData> {
  act()
  // A report leaves in a promise callback. Those run before the next timer, so one turn of the
  // real `setTimeout` is enough.
  await new Promise((resolve) => setTimeout(resolve))
  // Exactly one: this catches a missing report, a double one and one left behind by an earlier
  // step.
  expect(sent).toHaveLength(1)
  return sent.pop()!.data
}

const state = (page: object | string = 'test', ...more: [data?: AnalyticsData, errors?: never[]]) =>
  reported(() => Reports.trackState(page, ...more))

/**
 * The first two parts of a screen's name are dropped, so the page name starts at "Payments".
 */
const SelectTo = screen({ name: 'Quillmarsh.view.Payments.PayOrMoveMoney.SelectTo', base: Container })
const Tabs = screen({ name: 'Quillmarsh.view.Test.Tabs', base: CardStack, useActiveItemForTrackState: true })
const Renamed = screen({ name: 'Quillmarsh.view.Test.Old', base: Container, trackStatePageName: 'Products.New Page' })

// Each row gives the page as a function, so that screens are created inside the test. In the row
// on length, "tpx:" takes 4 of the 100 characters and leaves 96 for the name.
test.each<[string, () => object | string, string[], string]>([
  ['a screen', () => SelectTo.create(), [], 'tpx:payments:payormovemoney:selectto'],
  ['what was done there', () => SelectTo.create(), ['Amend', '', 'X'], 'tpx:payments:payormovemoney:selectto:amend:x'],
  ['a name of its own', () => Renamed.create(), [], 'tpx:products:new page'],
  ['a given name', () => 'security:login.Terms', [], 'tpx:security:login:terms'],
  ['a hundred letters at most', () => 'a'.repeat(120), [], `tpx:${'a'.repeat(96)}`],
  [
    'the tab in front',
    () => {
      const tabs = Tabs.create()
      // With this card in front, `Tabs` is reported under the card's name instead of its own.
      tabs.setActiveItem(SelectTo.create())
      return tabs
    },
    [],
    'tpx:payments:payormovemoney:selectto',
  ],
])('a page is named after %s', async (_, page, subState, name) => {
  Reports.setSubState(subState)
  expect((await state(page()))['tpx.page.pageInfo.pageName']).toBe(name)
  // `determinePageName` reads the extra words without clearing them; it was the page view before
  // that did so.
  expect(Reports.determinePageName('next'), 'the words are used up').toBe('tpx:next')
})

test('a page says where the member came from, once', async () => {
  await state('first')
  Reports.setNavigationData({ source: 'button', label: 'Pay' })
  Reports.setEvent({ name: 'logon', type: 'faceid' })
  Reports.setLaunchFromPush('spring')
  const once = {
    'tpx.qmx_navigation.qmx_nav_component': 'button',
    'tpx.qmx_navigation.qmx_nav_label': 'Pay',
    'tpx.qmx_user.qmx_login_event': 1,
    'tpx.qmx_user.qmx_login_type': 'faceid',
    'tpx.page.push_launch': true,
    push_message_name: 'spring',
  }
  // The previous page is left out of `once` because the third page has one too, namely
  // "tpx:second".
  expect(await state('second')).toMatchObject({ ...once, 'tpx.page.pageInfo.previously_tracked_page': 'tpx:first' })
  const third = await state('third')
  // The key is wrapped in an array because `toHaveProperty` reads a plain string with dots as a
  // path into nested objects.
  for (const key of Object.keys(once)) expect(third).not.toHaveProperty([key])
})

test('an action repeats the errors of its page, and its own data never hides where it was', async () => {
  const error = { category: 'user', errorCode: 'M1', text: 'Wrong <b>name</b>', description: '' }
  const page = 'tpx.page.pageInfo.pageName'
  const text = 'tpx.qmx_error_0.qmx_error_text'
  await state('before')
  // For a page view the caller's data is spread over the base data, so "mine" replaces the page
  // name.
  expect(await reported(() => Reports.trackState('form', { [page]: 'mine' }, [error]))).toMatchObject({
    [page]: 'mine',
    [text]: 'wrong name',
    'tpx.qmx_error_0.qmx_error_description': 'unknown',
  })
  // For an action the order is reversed and the base data wins. The previous page is "tpx:before",
  // since "tpx:form" is the page on which the action happens.
  expect(await reported(() => Reports.trackAction('button', { [page]: 'mine' }))).toMatchObject({
    [page]: 'tpx:form',
    'tpx.page.pageInfo.previously_tracked_page': 'tpx:before',
    [text]: 'wrong name',
  })
  // A page view without errors replaces the remembered ones with nothing, so later actions have
  // none to repeat.
  await state('next')
  expect(await reported(() => Reports.trackAction('button'))).not.toHaveProperty([text])
})

test('a screen that reports its failed checks does so each time, in their order', async () => {
  // The function is handed over without its object. That works because it calls `Reports` by name
  // and does not use `this`.
  Object.assign(Analytics, { reportFailedChecks: Reports.trackFailedChecks })
  Object.assign(Mask, { hideMask: () => {} })
  class NameViewModel extends model({ name: text(), age: number() }).checks([
    { type: 'presence', field: 'name', message: () => trustedMarkup('Your <b>name</b>') },
    { type: 'presence', field: 'age' },
  ]) {}
  const Name = screen({
    name: 'Quillmarsh.view.Test.Name',
    base: Container,
    model: NameViewModel,
    reportsFailedChecks: true,
  })
  const { viewModel } = Name.create()
  // Both fields are still unfilled, so both checks fail and are numbered in the order they were
  // declared. The field's name serves as the description.
  expect(await reported(() => viewModel.validate())).toMatchObject({
    'tpx.page.pageInfo.pageName': 'tpx:test:name',
    'tpx.qmx_error_0.qmx_error_category': 'user',
    'tpx.qmx_error_0.qmx_error_code': 'unknown',
    'tpx.qmx_error_0.qmx_error_text': 'your name',
    'tpx.qmx_error_0.qmx_error_description': 'name',
    'tpx.qmx_error_1.qmx_error_text': 'please complete this field',
  })
  viewModel.applyData({ name: 'Ada', age: 36 })
  viewModel.validate()
  // `reported` insists on one report, so the wait for none is written out here.
  await new Promise((resolve) => setTimeout(resolve))
  expect(sent).toEqual([])
})

test('no amount leaves with an error, and no customer number without consent', async () => {
  const errors = buildErrorData([
    { category: 'user', errorCode: 'M2', text: 'More than your £1,204.50. Try again', description: 'Max £ 20' },
  ])
  // The pattern for an amount has to end in a digit: "£1,204.50" shrinks to "£" while the full
  // stop that ends the sentence stays. Blanks after the sign go with the amount, as in "£ 20".
  expect(Object.values(errors)).toEqual(['user', 'm2', 'more than your £. try again', 'max £'])

  session.setCustomerNumber('1234567890')
  const number = 'tpx.qmx_user.qmx_user_customer_number'
  expect(await state()).not.toHaveProperty([number])
  // One granted choice of the three is enough.
  allowed.marketing = true
  expect(await state()).toMatchObject({ [number]: '1234567890' })
})

// The limit itself still counts as valid; one millisecond more changes the key.
test.each<[number, string]>([
  [20_000, 'page_load_time'],
  [20_001, 'page_load_time_invalid'],
])('a page that took %i ms counts as %s', async (elapsed, key) => {
  // Only `Date` is faked. `reported` needs a real `setTimeout`, or it would wait for ever.
  vi.useFakeTimers({ toFake: ['Date'] })
  Reports.startPageTimer(true)
  vi.setSystemTime(Date.now() + elapsed)
  // Without `restart` a running measurement goes on. Had this call begun anew, the elapsed time
  // would be 0.
  Reports.startPageTimer()
  expect(await state()).toMatchObject({ [`tpx.page.pageinfo.${key}`]: elapsed })
  expect(Object.keys(await state()).join()).not.toContain('load_time')
})

test('only an iPhone tells how its member may log in', async () => {
  Reports.setBiometryActivationStatus(true)
  session.set('LoginOrEnrolmentSignedData', { RcaMethodAvailable: false } as never)
  const data = {
    'tpx.qmx_user.qmx_biometric_capability': 'face',
    'tpx.qmx_user.qmx_biometric_status': true,
    'tpx.qmx_user.qmx_rca_eligibility': 'NotRCAEnabled',
  }
  // The values are set already, so it is the platform alone that keeps them out.
  expect(Object.keys(await state()).join()).not.toMatch(/biometric|rca/)
  platform = 'iOS'
  expect(await state()).toMatchObject(data)
  Reports.setBiometryActivationStatus(false)
  // A status of false is dropped by `present`, not sent as false.
  expect(await state()).not.toHaveProperty(['tpx.qmx_user.qmx_biometric_status'])
})

test('a tapped prompt is reported with the page it leads to, and passed on by those in between', async () => {
  const action = 'tpx.qmx_marketing_content_item.qmx_marketing_content_action'
  const position = 'tpx.qmx_marketing_content_item_0.qmx_marketing_content_position'
  Reports.setTappedPrompt({ PromptID: 'p1', PromptProductFamily: 'Cash' }, 0, 'hero')
  // The reception page is one of those that pass the prompt on, so the data stays in the session.
  // Position 0 survives because `present` keeps zero.
  expect(await state('campaigns.receptionpage')).toMatchObject({ [action]: 'click-through', [position]: 0 })
  // The first page that is not on that list reports the prompt and clears it.
  expect(await state('products')).toMatchObject({ [action]: 'click-through' })
  expect(await state('products')).not.toHaveProperty([action])
})

test('a page says which prompts it shows', async () => {
  const [hero, ghost] = [
    { PromptID: 'p1', PromptProductFamily: 'Cash', type: 'hero' },
    { PromptID: 'p2', PromptProductFamily: 'Loan', GhostVariant: 'variant_1' },
  ]
  const page = SelectTo.create()
  const displayed = 'tpx.qmx_marketing_content.qmx_marketing_content_displayed'
  // The second prompt has no `type`; its `GhostVariant` makes it a "ghost_account". The place in
  // the list becomes the number in the key.
  expect(await reported(() => Reports.trackStateWithPrompts(page, [hero, ghost]))).toMatchObject({
    [displayed]: 'yes',
    'tpx.qmx_marketing_content_item_0.qmx_marketing_content_type': 'hero',
    'tpx.qmx_marketing_content_item_1.qmx_marketing_content_type': 'ghost_account',
    'tpx.qmx_marketing_content_item_1.qmx_marketing_content_product_category': 'loan',
  })
  expect(await reported(() => Reports.trackStateWithPrompts(page, []))).toMatchObject({ [displayed]: 'no' })
})

/**
 * Gives the running, the starting and the ended processes, in that order, with undefined where the
 * report has no such key.
 */
const process = ({ ...data }: AnalyticsData) =>
  ['', '_start', '_complete'].map((end) => data[`tpx.qmx_servicing.qmx_process${end}`])

test('what takes several pages is reported from its start to its end', async () => {
  Reports.startProcess('new payee', { a: 1 })
  // The same name is still on top, so this replaces the data and `a` is never reported.
  Reports.startProcess('new payee', { b: 2, c: 3 })
  // A silent process adds its data, here `d`, but its name does not appear.
  Reports.startProcess('check', { d: 4 }, true)
  const first = await state()
  expect(process(first)).toEqual(['new payee', 'new payee', undefined])
  expect(first).toMatchObject({ b: 2, d: 4 })
  expect(first).not.toHaveProperty('a')

  Reports.updateProcessData('new payee', { b: 5, c: null })
  // Cancelling works here because the first report marked the process as started; before that it
  // would have had no effect.
  Reports.cancelProcess('check')
  Reports.completeProcess('new payee', 'exact match')
  // The first outcome stands; a second completion changes nothing.
  Reports.completeProcess('new payee', 'too late')
  const last = await state()
  expect(process(last)).toEqual([undefined, undefined, 'new payee:exact match'])
  expect(last).toMatchObject({ b: 5 })
  expect(last).not.toHaveProperty('c')
  expect(last).not.toHaveProperty('d')
  // The report before this one has removed the ended process, which also leaves the stack empty
  // for later tests.
  expect(process(await state())).toEqual([undefined, undefined, undefined])
})

test('a service message is reported in its first words, while it shows', () => {
  const notice = ServiceMessage.create({ titleText: 'Closed on Monday. ', expandedHtml: 'x'.repeat(60) })
  const view = Container.create({ items: [notice] })
  const key = 'tpx.qmx_service_message.qmx_service_message_text'
  // The title takes 18 characters, its closing blank included, so 32 of the 60 that follow fit
  // into the limit of 50.
  expect(buildServiceMessageData(view)).toEqual({ [key]: `Closed on Monday. ${'x'.repeat(32)}` })
  notice.hide()
  expect(buildServiceMessageData(view)).toBeNull()
})

test.each<[boolean, boolean, string[]]>([
  [false, false, ['off', 'unmodified']],
  [false, true, ['on', 'enable']],
  [true, false, ['off', 'disable']],
])('a setting that was %s and is %s', (before, now, words) => {
  // The values come as name, state and activity. The index 0 goes into the keys only.
  expect(Object.values(trackToggleButton('Tap Stash', before, now, 0))).toEqual(['tap stash', ...words])
})

test('a report that fails is noted and keeps nobody from going on', async () => {
  const log = vi.fn()
  Object.assign(CrashLog, { log })
  Reports.trackState(Container.create())
  // The error is thrown inside the promise, after `trackState` has returned, so the log entry has
  // to be waited for.
  await vi.waitFor(() => expect(log).toHaveBeenCalledWith(expect.stringContaining('Unable to determine page name for')))
  // Some phones tell no choices.
  Object.assign(qmPlugins.cookiePreferences, { getCookiePreferences: async () => ({ wasCookieAmended: true }) })
  // Choices without a `cookieList` are treated as null, and the page is reported all the same. The
  // plugin stays changed, so a test added below would run without any choices.
  expect(await reported(() => Reports.trackStateWithProduct('x', 'Savings', null))).toMatchObject({
    'tpx.page.pageInfo.pageName': 'tpx:x',
  })
})
