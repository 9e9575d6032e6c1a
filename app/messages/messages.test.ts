/*
 * Tests the message catalogue and how messages are shown, reported and left, with the phone,
 * session, navigation and analytics replaced by stubs. Many stubs write their name and arguments
 * to one shared log, so a test can check both what happened and in which order. Dialogs are not
 * logged: a test takes the answer function from the recorded call of confirm and calls it as the
 * member's tap would. Login flags, phone version and content are shared too, and are reset before
 * each test.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { Reports } from '#analytics/reports'
import { CMS } from '#framework/cms'
import { display } from '#framework/display'
import { Authentication, Device, Dialogs, Mask } from '#framework/external'
import {
  getMessageView,
  isDialog,
  type Message,
  MessageType,
  MessageViewModel,
  setDefaultMessageView,
} from '#framework/message'
import { Navigation, navigationHistory } from '#framework/navigation'
import { screen } from '#framework/screen'
import { PhoneType } from '#model/enums/customer'
import { ConsentSession, CrashLog, Links, MemberSession, Overlays, SessionTimers } from '#phone/external'
import { Container } from '#screen/container'
import { getMessage, messageCodes } from './catalogue'
import { leaveMessage } from './effects'
import { failures } from './failures'
import { showMessage } from './show'
import { dialNumber, PhoneNumbers } from './telephone'

/** What happened outside the catalogue, in order. */
const log: unknown[][] = []
/**
 * Makes a stub that records its calls under a given name. void makes it return undefined, so the
 * code under test gets no result to act on.
 */
const logs =
  (name: string) =>
  (...args: unknown[]) =>
    void log.push([name, ...args])

const alert = vi.fn()
/**
 * The second argument of a call is the answer function. In these tests 0 dismisses the dialog and
 * 1 chooses the second button.
 */
const confirm = vi.fn()
/**
 * The stubs below read these variables on each call, so a test can change the session or the phone
 * between two messages.
 */
let isLoggedIn = false
let isConsentSession = false
let hasDeviceIdentifier = false
let version = '14'

/**
 * Stands for the page under a dialog. Tests look for this object in the log to see that the page
 * was reported again.
 */
const behind = { pageBehind: true }
vi.spyOn(display, 'currentView', 'get').mockReturnValue(behind as never)
vi.spyOn(display, 'showView').mockReturnValue(true)
// Redirects are logged as 'route' and go nowhere, so the navigation history stays as it was.
vi.spyOn(Navigation, 'redirectTo').mockImplementation(logs('route'))

// The methods are replaced on the shared objects themselves, so modules that imported them earlier
// meet the stubs as well.
Object.assign(Dialogs, { alert, confirm })
Object.assign(Mask, { hideMask: () => {} })
Object.assign(Device, { information: () => ({ platform: 'Android', version }) })
// The functions must close over the flags: copying the values here would freeze them at false.
Object.assign(Authentication, {
  isConsentSession: () => isConsentSession,
  isStarting: () => false,
  isLoggedIn: () => isLoggedIn,
  isLoggedInWithGuid: () => hasDeviceIdentifier,
})
// Both ways of opening a page share the name 'link', while openInSystem, used for dialling, has
// its own.
Object.assign(Links, {
  openConfiguredLink: logs('link'),
  openUrlInNewWindow: logs('link'),
  openInSystem: logs('system'),
})
// The log calls this 'still there' because resetting the timers is how a member's wish to stay
// logged in shows.
Object.assign(SessionTimers, { resetTimers: logs('still there') })
Object.assign(MemberSession, { logOut: logs('log out'), restartApp: logs('restart') })
Object.assign(ConsentSession, { redirectWithErrorTokenAndTidyUp: logs('error token') })
Object.assign(Overlays, { hideLoadingScreen: () => {}, hideSlideMenu: () => {} })
Object.assign(CrashLog, { log: logs('crash log') })
vi.spyOn(Reports, 'startPageTimer').mockImplementation(logs('timer'))
vi.spyOn(Reports, 'trackState').mockImplementation(logs('state'))
vi.spyOn(Reports, 'trackAction').mockImplementation(logs('action'))

beforeEach(() => {
  // Forgets recorded calls but keeps the implementations, so the stubs set up once above go on
  // working.
  vi.clearAllMocks()
  // Emptied in place because the stubs hold on to this very array.
  log.length = 0
  isLoggedIn = hasDeviceIdentifier = isConsentSession = false
  version = '14'
  // The keys are deleted one by one, since the modules under test share this object and would not
  // see a new one. Texts set by one test would otherwise reach the next.
  for (const key of Object.keys(CMS)) delete CMS[key]
})

/**
 * Missing parts become empty strings, so the word "undefined" in the result can only come from
 * inside a text. The title bar's title comes last.
 */
const wordsOf = ({ config: { title, text, primaryButton, secondaryButton }, titlebarConfig }: Message) =>
  [title, text, primaryButton?.text, secondaryButton?.text, titlebarConfig?.title].map((words) => String(words ?? ''))

/**
 * Calls the callback directly, without showing the message. It suits buttons whose callback is a
 * function, not those that name a handler.
 */
const tap = (message: Message, button: 'primaryButton' | 'secondaryButton' = 'primaryButton') =>
  (message.config[button]!.callback as () => void)()

test('every message can be built, whatever its factory is given', () => {
  // Guards the loops below, which would pass without checking anything if the catalogue were
  // empty.
  expect(messageCodes().length).toBeGreaterThan(400)
  // The last is what a message route without a parameter hands on.
  for (const args of [[], ['7', '8', '9'], [7, () => {}], [{}]]) {
    // Codes that take no arguments get them as well, and must not be disturbed by them.
    for (const code of messageCodes()) {
      const message = getMessage<string>(code, ...args)
      // These are the traces of a value put into a text unprepared: a missing one, a failed
      // number, an object or the source of a function.
      expect(wordsOf(message).join(), code).not.toMatch(/undefined|null|NaN|\[object|=>/)
      for (const button of [message.config.primaryButton, message.config.secondaryButton]) {
        // A button without an effect must hold null. An undefined callback would fail here, as it
        // is not in the list.
        if (button) expect([null, 'function', 'string'], code).toContain(button.callback && typeof button.callback)
      }
      // A dialog without a button could not be answered.
      if (isDialog(message.type)) expect(message.config.primaryButton, code).toBeTruthy()
    }
  }
})

test('content texts are read when a message is built, and each message is a new one', () => {
  // Spoils one copy on purpose. The second M242 must still have its own title bar.
  getMessage('M242').titlebarConfig!.title = 'Changed'
  // Set after the first build, so the new title proves that the content was read again.
  CMS.BAMSG0168 = 'No <b>mobile</b> number'
  const message = getMessage('M242')
  expect(String(message.config.title)).toBe('No <b>mobile</b> number')
  expect(message.titlebarConfig!.title).toBe('Text Alerts')
})

test('an unknown code says so by its name', () => {
  expect(() => getMessage('M504' as string)).toThrow('Message "M504" not found')
  // Plain objects inherit a property named constructor, so a careless lookup would find something
  // here instead of reporting an unknown code.
  expect(() => getMessage('constructor' as string)).toThrow('Message "constructor" not found')
  // @ts-expect-error: a code written out must be in the catalogue
  expect(() => showMessage('M504')).toThrow()
  // @ts-expect-error: and gets the arguments that it takes
  getMessage('M263', () => {})
})

/**
 * Contains an ampersand, to show that the addition is escaped along with the name.
 */
const onBehalf = ' (on behalf of B & Co)'
// Each row builds its message in a function, because the content it needs is set only in the test
// body. Built in the table, the messages would read empty content.
test.each<[string, () => Message, string]>([
  ['placeholders are filled crosswise', () => getMessage('M089', 100, 40), '40 of 100 and {0}'],
  ['amounts are written in pounds', () => getMessage('CM175', 1500), '£1,500.00 of £1,500.00 and {0}'],
  ['other amounts as they are', () => getMessage('M217', 1, 250), 'Between 1 and 250'],
  ['a place with blanks in its name', () => getMessage('M331', 500), 'At least 500'],
  [
    'names are text, in full',
    () => getMessage('M463', '$& <b>A</b>', onBehalf),
    `$&amp; &lt;b&gt;A&lt;/b&gt;${onBehalf.replace('&', '&amp;')} of {1} and {0}`,
  ],
  ['a fourth party comes first', () => getMessage('M539', 'A', 'B'), 'B (through A) of {1} and {0}'],
  ['without one, the provider alone', () => getMessage('M539', 'A'), 'A of {1} and {0}'],
  ['more where there is more', () => getMessage('M086', true), 'Done. More.'],
  ['nothing more where there is not', () => getMessage('M086'), 'Done.'],
  [
    'minutes',
    () => getMessage('M491', '30'),
    "Sorry, we couldn't verify you. We have temporarily blocked you from setting up the app. You can try again in 30 minutes.",
  ],
  [
    'no minutes',
    () => getMessage<string>('M491', {}),
    "Sorry, we couldn't verify you. We have temporarily blocked you from setting up the app. You can try again later.",
  ],
  ['a mobile number', () => getMessage('M543', PhoneType.Mobile), 'Mobile'],
  ['any other number', () => getMessage('M543'), 'Phone'],
  ['the words of a type of verification', () => getMessage('M518', 'Card', () => {}), 'Card failed'],
  ['general words for other types', () => getMessage('M518', null, () => {}), 'Failed'],
  ['every place', () => getMessage('M999', 'x'), 'x and x'],
])('texts: %s', (_, build, text) => {
  // The second {0} shows how far filling goes. It stays in the expected texts, such as '40 of 100
  // and {0}', because only the first of two equal places is filled; M999 fills them all.
  for (const key of ['BAMSG0023', 'CAMSG181', 'BAMSG0744', 'BAMSG0782']) CMS[key] = '{0} of {1} and {0}'
  // Each text holds just the places or words that its row looks for. The nested bundle gives
  // 'Card' words of its own, and a type without a bundle falls back to BAMSG0742.
  Object.assign(CMS, {
    BAMSG0115: 'Between {MinimumTransferAmount} and {MaximumTransferAmount}',
    BAMSG0423: 'At least {CREDIT CARD MINIMUM LIMIT INCREASE AMOUNT}',
    BACT1219: 'through',
    BAMSG0026: 'Done.',
    BAMSG0057: 'More.',
    BAMSG0792: 'Mobile',
    BAMSG0648: 'Phone',
    BAMSG0742: 'Failed',
    DBCT02: '{0} and {0}',
    SecureAuthBundles: { Card: { GenericErrorBody: 'Card failed' } },
  })
  expect(String(build().config.text)).toBe(text)
})

/**
 * Plays a callback given by the caller, leaving one recognisable entry in the log.
 */
const leave = () => log.push(['left'])
// The rows give a name, an action and the one log entry expected from it. A route logs its url and
// its options, which are undefined when none were given.
test.each<[string, () => void, unknown[]]>([
  [
    'a route from arguments',
    () => tap(getMessage('M254', 3, 'CreditCard')),
    ['route', 'pendingtransaction/3/CreditCard', undefined],
  ],
  ['a target after login', () => tap(getMessage('M081'), 'secondaryButton'), ['route', 'showLogIn?tpi=1', undefined]],
  ['a link', () => tap(getMessage('M010')), ['link', 'AppStore']],
  ['the way back to the provider', () => tap(getMessage('CM026')), ['error token', 0]],
  ['a given route', () => tap(getMessage('M508', 'accountlist')), ['route', 'accountlist', undefined]],
  ['a given callback', () => tap(getMessage('M508', leave)), ['left']],
  [
    'a given callback in the title bar',
    () => (getMessage('M207', leave).titlebarConfig!.leftBtn as { callback(): void }).callback(),
    ['left'],
  ],
  [
    'the passnumber journey again',
    () => (getMessage('M429', 'rcaLogin').titlebarConfig!.leftBtn as { callback(): void }).callback(),
    ['route', 'changepassnumber/rca?type=rcaLogin', { refreshController: true, slide: 'none' }],
  ],
])('effects: %s', (_, act, effect) => {
  act()
  // Compares the whole log, so a second, unexpected effect would fail as well.
  expect(log).toEqual([effect])
})

test('the same code suits the phone and the session', () => {
  expect(getMessage('M034').config.primaryButton!.text).toBe("I've forgotten my passnumber")
  // Changed between two builds of the same code, so the shorter wording shows that the phone is
  // asked each time.
  version = '5.1.1'
  expect(getMessage('M034').config.primaryButton!.text).toBe('Forgotten passnumber')
  expect(getMessage('M467').type).toBe(MessageType.ERR01)
  isLoggedIn = true
  // With a session the message has no button, because its title bar closes it.
  expect(getMessage('M467')).toMatchObject({ type: MessageType.ERR03, config: { primaryButton: null } })
})

test('a dialog runs its own callback, then the caller’s, and then reports the page behind it', () => {
  showMessage('M098', { secondaryAfterCallback: logs('after') })
  // splice hands over the entries and empties the log at once, so the next check sees only what
  // the answer causes.
  expect(log.splice(0).map(([name]) => name)).toEqual(['crash log', 'state'])
  // Chooses the second button, which is why the callback given as secondaryAfterCallback runs.
  confirm.mock.calls[0]![1](1)
  // The message's own effect must come before the caller's, and the report on the page behind
  // comes last, once the dialog is done with.
  expect(log.map(([name]) => name)).toEqual(['system', 'action', 'after', 'timer', 'state'])
  expect(log[0]).toEqual(['system', `tel:${PhoneNumbers.Dial}`])
  expect(log.at(-1)).toEqual(['state', behind, undefined])
})

test('who dismisses a question has not dialled, left, asked for a code or logged out', () => {
  // Built without arguments, since only the type is needed here.
  const questions = messageCodes().filter((code) => getMessage<string>(code).type === MessageType.POP02)
  for (const code of questions) {
    showMessage<string>(code)
    // 0 is the answer of a member who closes the dialog without choosing a button.
    confirm.mock.lastCall?.[1](0)
  }
  // Keeps the test from passing because hardly any question was asked.
  expect(confirm.mock.calls.length).toBeGreaterThan(40)
  // Leaves out the reports, so that what remains are effects the member would notice.
  const effects = log.filter(([name]) => !['crash log', 'state', 'timer', 'action'].includes(name as string))
  // Routes are checked apart from the rest, because two are expected.
  const [back, stays] = [effects.filter(([name]) => name === 'route'), effects.filter(([name]) => name !== 'route')]
  // Two questions take being dismissed as a wish to stay logged in. Anything else here would mean
  // that closing a question had done something.
  expect(stays).toEqual([['still there'], ['still there']])
  // From what could not be shown.
  expect(back.map(([, route]) => route).sort()).toEqual(['getstarted', 'identifyCustomer'])
})

test.each([
  ['M272', 'Cancel'],
  ['M319', 'Ask me later'],
  ['M489', 'Wait'],
] as const)('%s, dismissed, is answered with "%s"', (code, answer) => {
  // The message is built first so that its button texts can name the callbacks. The log then shows
  // by its words which button the dismissal was taken for.
  const message = getMessage<string>(code)
  const { primaryButton, secondaryButton } = message.config
  showMessage(message, {
    primaryAfterCallback: logs(primaryButton!.text),
    secondaryAfterCallback: logs(secondaryButton!.text),
  })
  // Removes what showing the message logged, so the first entry left comes from the answer.
  log.length = 0
  confirm.mock.lastCall![1](0)
  expect(log[0]).toEqual([answer])
})

test('only the button that names a challenge’s validation method reports the page behind', () => {
  // The method is handed to M485 and must come back unchanged in the state report below.
  const method = { 'tpx.qmx_user.qmx_validation_method': 'passnumber' }
  showMessage(getMessage('M485', method))
  log.length = 0
  const answer = confirm.mock.calls[0]![1]
  answer(3)
  // The answer 3 must leave even the timer alone. The same answer function is then used again with
  // 1, which starts the timer and reports the page along with the method.
  expect(log).toEqual([])
  answer(1)
  expect(log).toEqual([['timer'], ['state', behind, method]])
})

test('a full-screen message fills the shared view and hands over what its title bar does', () => {
  const view = screen({ name: 'Quillmarsh.view.Test.Message', base: Container, model: MessageViewModel }).create()
  // The view stays registered after this test, and the next one reads it through getMessageView;
  // beforeEach does not reset it.
  setDefaultMessageView(() => view)
  const closed = vi.fn()
  const message = getMessage('M207', closed)
  showMessage(message)
  const { values } = getMessageView().viewModel
  // The view gets the very same config object, not a copy.
  expect(values.messageData).toBe(message.config)
  // The function is taken out of the title bar and replaced by a handler name. The view model
  // keeps the function separately, as the next check shows.
  expect(values.titlebarData).toMatchObject({ leftBtn: { titleText: 'Close', handler: 'titlebarLeftBtn' } })
  expect(values.titlebarLeftButtonCallback).toBe(closed)
  expect(display.showView).toHaveBeenLastCalledWith(getMessageView())

  showMessage('M242')
  // A button that already names its handler keeps it.
  expect(values.titlebarData).toMatchObject({ leftBtn: { handler: 'backToParent' } })
  showMessage('M003')
  expect(values.titlebarData).toMatchObject({ hidden: true })
})

test('nobody is left on a message that fills the screen', () => {
  const { values } = getMessageView().viewModel
  const close = { handler: 'backToParent' }
  // Stands for a member known to the device but without a full login, who is sent to showLogIn
  // rather than getstarted.
  hasDeviceIdentifier = true

  showMessage('M015')
  // M015 is built without a button or title bar, so the Close button must be added when it is
  // shown.
  expect(values.titlebarData, 'without any button').toMatchObject({ hidden: false, leftBtn: close })
  showMessage('M322')
  expect(values.titlebarData, 'with a button that a child journey alone has').toMatchObject({ leftBtn: close })

  showMessage('M061')
  ;(values.messageData!.primaryButton!.callback as () => void)()
  // Only the name and the url are compared; the options do not matter here.
  expect(log.at(-1)!.slice(0, 2), 'with a button that does nothing else').toEqual(['route', 'showLogIn'])

  isConsentSession = true
  showMessage('CM113')
  values.titlebarLeftButtonCallback!()
  // Inside a consent, leaving goes back to the provider with an error token instead of to a page
  // of the app.
  expect(log.at(-1), 'in a consent').toEqual(['error token', 0])

  hasDeviceIdentifier = false
  showMessage('CM126')
  values.titlebarLeftButtonCallback!()
  // isConsentSession is still true here, so the restart comes from this message and not from a
  // change of session.
  expect(log.at(-1), 'when a consent is over').toEqual(['restart'])
})

test('analytics hear a message without what it says of the member', () => {
  Object.assign(CMS, { BAMSG0657: 'No code yet?', BAMSG0658: 'We sent it to {0}.' })
  showMessage(getMessage('M489', '07700 900123', () => {}))
  // The member sees the real number, while the next check finds general words in its place in the
  // report.
  expect(confirm.mock.lastCall![0]).toBe('We sent it to 07700 900123.')
  // Entry 3 of a state report is its list of messages, after the name, the view and one more
  // argument.
  expect(log.at(-1)![3]).toMatchObject([{ description: 'No code yet?', text: 'We sent it to your mobile number.' }])

  CMS.SecureAuthBundles = { CardPayment: { ApprovedHeading: 'Thank you', ApprovedBody: 'You approved it.' } }
  showMessage(getMessage('M523', 'CardPayment', () => {}))
  expect(log.at(-1)![3]).toMatchObject([{ text: 'You approved it.' }])
})

// waText is preferred to text in a report. A dialog is described by its title, but by its
// description once a page name is given. A full-screen message uses the description, or "unknown"
// if it has none. Without type or code no message is listed.
test.each<[string, Message, string | undefined, unknown[]]>([
  [
    'a dialog by its own words',
    { type: 2, config: { errorCode: 'M1', category: 'user', title: 'T', text: 'X', waText: 'W', description: 'D' } },
    undefined,
    ['communication.popup.two', undefined, [{ errorCode: 'M1', category: 'user', description: 'T', text: 'W' }]],
  ],
  [
    'a dialog under a given name by its cause',
    { type: 2, config: { errorCode: 'M1', category: 'user', title: 'T', text: 'X', waText: 'W', description: 'D' } },
    'Payments.SoftReject',
    ['Payments.SoftReject', undefined, [{ errorCode: 'M1', category: 'user', description: 'D', text: 'W' }]],
  ],
  [
    'a full-screen message without a cause',
    { type: 3, config: { errorCode: 'M1', category: 'user', title: 'T' } },
    undefined,
    [
      'communication.stoperror1.action',
      undefined,
      [{ errorCode: 'M1', category: 'user', description: 'unknown', text: 'unknown' }],
    ],
  ],
  ['a message without type or code', { type: null, config: { text: 'X' } }, undefined, ['', undefined, undefined]],
])('analytics hears of %s', (_, message, pageName, report) => {
  showMessage(message, { pageName })
  expect(log.at(-1)).toEqual(['state', ...report])
})

// The third column is the route of a full-screen message, or null for a dialog. The description
// becomes one part of the path, so 'a/b c?' must arrive as a%2Fb%20c%3F; a bare slash would split
// it in two.
test.each<[string, string | null, string | null]>([
  ['M009', 'http-no-internet', null],
  ['M011', 'http-technical-problem', 'message/M011/d/http-technical-problem'],
  ['M011', 'a/b c?', 'message/M011/d/a%2Fb%20c%3F'],
  ['M011', null, 'message/M011'],
])('an uncaught failure %s (%s) is told', async (code, description, url) => {
  await failures.show(code, description)
  expect(await failures.fillsScreen(code)).toBe(url !== null)
  // History is cleared and leaving is forced, so the member cannot go back into the journey that
  // failed.
  if (url) expect(log).toEqual([['route', url, { clearHistory: true, forceLeave: true }]])
  else expect(alert).toHaveBeenCalledOnce()
})

test('a failure without a message is a mistake in the program', async () => {
  // The promise must reject with the code's name rather than show a general message, which would
  // hide a mistyped code.
  await expect(failures.show('M504', null)).rejects.toThrow('Message "M504" not found')
  expect(await failures.fillsScreen('M504')).toBe(true)
})

test('a message with nothing before it leads home', () => {
  // A condition for the rest: with an earlier entry, leaving would lead back instead of home. The
  // stubbed redirects add none, so it holds for all three calls.
  expect(navigationHistory.actions).toEqual([])
  leaveMessage()
  hasDeviceIdentifier = true
  leaveMessage()
  isLoggedIn = true
  leaveMessage()
  // The three targets follow the flags as they are raised: unknown device, known device, full
  // login. The last shows that a full login outweighs a known device.
  expect(log.map(([, url]) => url)).toEqual(['getstarted', 'showLogIn', 'accountlist'])
})

test('a number is dialled however it is written', () => {
  dialNumber('0808 157 (0100)')
  // Blanks are dropped for the dialler but brackets stay, while the report below has digits alone.
  expect(log[0]).toEqual(['system', 'tel:0808157(0100)'])
  expect(log[1]).toMatchObject(['action', 'dialler', { 'tpx.qmx_user_action.qmx_component_text': '08081570100' }])
})
