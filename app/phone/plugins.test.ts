/*
 * Checks what the plugin table sends over the bridge and how answers come back to callbacks and
 * promises. A fake bridge records each message with its two callbacks; a test calls an operation,
 * inspects the newest message and then plays the phone by calling one of them. Every test starts
 * with a fresh connection, which refills the one shared `qmPlugins` object. The last test instead
 * runs all operations against the development phone's services.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { offers } from '#dev/phone/application'
import { services } from '#dev/phone/services'
import type { NativeBridge } from './plugin-table'
import { connectPlugins, qmPlugins } from './plugins'

type Callback = (value?: unknown) => void
interface Message {
  sent: unknown[]
  success: Callback
  failure: Callback
}

let messages: Message[]

/** Connects a phone that keeps what it is sent. */
async function connect(offers: string[] = [], biometry = 'face') {
  messages = []
  const exec = (service: string, action: string, values: unknown[], success: Callback, failure: Callback) => {
    // `connectPlugins` waits for this answer, so it has to come at once or no test would start. It
    // is not recorded, which leaves the list empty after connecting.
    if (action === 'biometryType') success(biometry)
    else messages.push({ sent: [service, action, ...values], success, failure })
  }
  await connectPlugins({ exec, offers, device: {} } as unknown as NativeBridge)
}

const last = () => messages.at(-1)!

// One flat list names both kinds of offer: the first two are whole plugins, the last two single
// operations of `nativeView`.
beforeEach(() => connect(['crashlytics', 'tabNavigation', 'showLivePerson', 'openShortcut']))

const nothing = () => {}

// The calls are wrapped in functions because `qmPlugins` is still empty while this table is built.
// An expected message is the service, the action and then the values; a callback that slipped in
// among the values would show up here.
test.each<[name: string, call: () => unknown, sent: unknown[]]>([
  ['a service alone', () => qmPlugins.loadingScreen.hide(), ['LoadingScreen', 'hide']],
  ['an action by another name', () => qmPlugins.keyboard.hide(), ['Keyboard', 'hideKeyboard']],
  ['the list as it is', () => qmPlugins.localStorage.setObject(['A', 'b']), ['LocalStorage', 'setObject', 'A', 'b']],
  ['an index of none', () => qmPlugins.tabNavigation!.show(null), ['TabNavigation', 'show', null]],
  ['text', () => qmPlugins.security.encrypt('{clid}'), ['Security', 'encrypt', '{clid}']],
  ['a record as text', () => qmPlugins.security.encrypt({ a: 1 }), ['Security', 'encrypt', '{"a":1}']],
  [
    'an enrolment answer as a record',
    () => qmPlugins.security.generateEnrolmentEncryptedBlocks({ a: 1 }),
    ['Security', 'generateEnrolmentEncryptedBlocks', { a: 1 }],
  ],
  [
    'six values of a request, callbacks apart',
    () => qmPlugins.requestHandler.makeRequest('POST', 'url', 'body', 'type', 'context', null, nothing, nothing),
    ['RequestHandler', 'makeRequest', 'POST', 'url', 'body', 'type', 'context', null],
  ],
  [
    'a question with its answer in the middle',
    () => qmPlugins.dialogs.confirm('Sure?', nothing, 'Stop', ['No', 'Yes']),
    ['Dialogs', 'confirm', 'Sure?', 'Stop', ['No', 'Yes']],
  ],
  [
    'callbacks that come first',
    () => qmPlugins.nativeView.showLivePerson!(nothing, nothing, 'mbhelpandcontactus'),
    ['NativeView', 'showLivePerson', 'mbhelpandcontactus'],
  ],
  [
    'a shortcut after its callback',
    () => qmPlugins.nativeView.openShortcut!(nothing, 'helpandcontact'),
    ['NativeView', 'openShortcut', 'helpandcontact'],
  ],
  ['a record in the crash log', () => qmPlugins.crashlytics!.logObj({ a: 1 }), ['Crashlytics', 'log', '{"a":1}']],
  [
    'an exception marked as one',
    () => qmPlugins.crashlytics!.logException({ message: 'm' }),
    ['Crashlytics', 'logException', '{"message":"m","exception":"true"}'],
  ],
])('sends %s', (_, call, sent) => {
  call()
  expect(last().sent).toEqual(sent)
})

test('callbacks hear the answer, and may be left out', () => {
  const [success, failure, enabled, blocks] = [vi.fn(), vi.fn(), vi.fn(), vi.fn()]
  qmPlugins.security.verifySignature(['text', 'signature'], success, failure)
  last().success('hash')
  last().failure('reason')
  expect([success.mock.calls, failure.mock.calls]).toEqual([[['hash']], [['reason']]])

  qmPlugins.biometry.enabled(enabled)
  last().success(true)
  expect(enabled).toHaveBeenCalledWith(true)

  // The phone answers with one array, and the callback receives its two blocks as separate
  // arguments.
  qmPlugins.biometry.generateKeyPair(blocks)
  last().success(['rsa', 'aes'])
  expect(blocks).toHaveBeenCalledWith('rsa', 'aes')

  // "Passnumber" is not sent, but it still counts as a value. Callbacks are found by the number of
  // parameters the row declares, here two, so without the unused one "Passnumber" would be taken
  // for the success callback.
  qmPlugins.biometry.authenticate('tweet', 'Passnumber', blocks)
  expect(last().sent).toEqual(['Biometry', 'authenticate', 'tweet'])
  last().success(['rsa', 'aes'])
  // One call came from `generateKeyPair` above and one from here.
  expect(blocks).toHaveBeenCalledTimes(2)

  qmPlugins.analyticsBridge.setPreviousPage('page')
  expect([last().success, last().failure]).toEqual([undefined, undefined])
})

test('promises settle with the answer', async () => {
  const signature = qmPlugins.biometry.sign(['{clid}'], 'Passnumber')
  // The list travels as a single value, unlike the key and text of `setObject`, which are the
  // message's values themselves.
  expect(last().sent).toEqual(['Biometry', 'sign', ['{clid}']])
  last().failure({ Action: 'Locked' })
  await expect(signature).rejects.toEqual({ Action: 'Locked' })

  // An answer that parses as JSON comes back parsed, and any other text as it is. By the same rule
  // the text "7" would come back as a number.
  for (const [plain, read] of [
    ['{"a":1}', { a: 1 }],
    ['abc', 'abc'],
  ]) {
    const opened = qmPlugins.security.decryptAdhocAes('cipher')
    last().success(plain)
    expect(await opened).toEqual(read)
  }
})

test('the client identifier is updated with or without callbacks', async () => {
  const [success, failure] = [vi.fn(), vi.fn()]
  const updated = qmPlugins.security.updateClid()
  expect(last().sent).toEqual(['Security', 'updateCLID'])
  last().success('ignored')
  expect(await updated).toBeUndefined()

  // Nobody looks at this promise: its refusal must not surface as an unhandled one.
  qmPlugins.security.updateClid(success, failure)
  last().failure('reason')
  // The failure callback runs once and without arguments; the reason goes only to the promise.
  expect([success.mock.calls, failure.mock.calls]).toEqual([[], [[]]])

  // Without a failure callback the rejection is left for the caller to handle.
  const refused = qmPlugins.security.updateClid()
  last().failure('reason')
  await expect(refused).rejects.toBe('reason')
})

test('the date picker takes the date month first and the limits day first', () => {
  const chosen = vi.fn()
  // Month 2 is March. Day and month differ, so a swapped order would be noticed.
  const day = new Date(2024, 2, 5)
  qmPlugins.datePicker.show({ mode: 'date', date: day, minDate: day, minDateValidationTitle: 'Too early' }, chosen)
  expect(last().sent).toEqual([
    'DatePickerPlugin',
    'date',
    {
      mode: 'date',
      date: '3/5/2024',
      minDate: '5/3/2024',
      maxDate: 0,
      doneButtonLabel: 'Done',
      cancelButtonLabel: 'Cancel',
      minDateValidationTitle: 'Too early',
      minDateValidationMessage: '',
      maxDateValidationTitle: '',
      maxDateValidationMessage: '',
    },
  ])
  // Written with slashes the text is read as local time, which matches the local midnight expected
  // below. "2024-03-06" would be read as midnight UTC.
  last().success('2024/03/06')
  last().success('cancel')
  last().success('soon')
  expect(chosen.mock.calls).toEqual([[new Date(2024, 2, 6)], [null], [new Date(Number.NaN)]])
})

test('the picker has texts for what it is not told, and passes its answer on', () => {
  const chosen = vi.fn()
  // `selectedIndex` is given here but is absent from the message expected below.
  const options = { items: ['Weekly', 'Monthly'], selectedIndex: 1 }
  qmPlugins.picker.show(options, chosen)
  expect(last().sent).toEqual([
    'Picker',
    'show',
    {
      items: ['Weekly', 'Monthly'],
      accessibilityItems: [],
      doneButtonLabel: 'Done',
      cancelButtonLabel: 'Cancel',
      titleLabel: 'Select one:',
    },
  ])
  last().success(0)
  last().success('cancel')
  expect(chosen.mock.calls).toEqual([[0], ['cancel']])
})

test('only what the phone offers is there', async () => {
  // The connection made before this test offered `tabNavigation`. Its absence below shows that
  // connecting again removes what the new phone lacks.
  await connect(['showPaymentsHub'], 'none')
  // The object itself stays the same, so modules that imported it earlier see the new connection.
  expect(window.qmPlugins).toBe(qmPlugins)
  expect([qmPlugins.biometry.type, qmPlugins.biometry.capable]).toEqual(['none', false])
  expect([qmPlugins.tabNavigation, qmPlugins.nativeView.showAccountList]).toEqual([undefined, undefined])
  expect([typeof qmPlugins.nativeView.showPaymentsHub, typeof qmPlugins.nativeView.hideAll]).toEqual([
    'function',
    'function',
  ])

  await connect(['tabNavigation'], 'fingerprint')
  expect([qmPlugins.biometry.type, qmPlugins.biometry.capable]).toEqual(['fingerprint', true])
  expect(qmPlugins.tabNavigation).toBeDefined()
})

test.each(['iOS', 'Android'] as const)('the phone on the desk answers everything it offers as %s', async (platform) => {
  // Operations may share an action, as `log` and `logObj` do, and a set keeps it once.
  const sent = new Set<string>()
  // The values are left unread because some rows pass their argument on as the list itself. Here
  // that is a plain record, and spreading it would throw.
  const exec = (service: string, action: string, _values: unknown, success: Callback) => {
    sent.add(`${service} ${action}`)
    if (action === 'biometryType') success('none')
  }
  await connectPlugins({ exec, offers: offers[platform], device: {} } as unknown as NativeBridge)
  for (const plugin of Object.values(qmPlugins)) {
    // One argument serves for all: the date picker needs a `mode`, which becomes its action, and
    // the other rows merely pass on or ignore what they get. `biometry.type` and
    // `biometry.capable` are plain values once connected, so they are skipped.
    for (const operation of Object.values(plugin)) if (operation instanceof Function) operation({ mode: 'date' })
  }
  const unanswered = [...sent].filter((message) => {
    const [service = '', action = ''] = message.split(' ')
    // A service that is missing altogether counts as unanswered, just like a missing action.
    return !services[service]?.[action]
  })
  // The bridge itself sees the keyboard come and go.
  expect(unanswered).toEqual(['Keyboard onKeyboardVisibleChange'])
})
