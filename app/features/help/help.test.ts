/*
 * Exercises HelpController from outside: a phone is played with a login state, service answers and
 * abilities, a route is entered or a row tapped, and the outcome is read from the words on view or
 * from the list of what happened. The texts live in the shared CMS object, so they are put in
 * place before each test and taken out after the last. Most tests start through help(), which
 * waits for the questions before it moves on; those about the loading itself delete the question
 * lists first and enter the route themselves.
 */
import { afterAll, beforeEach, expect, test, vi } from 'vitest'
import { Reports } from '#analytics/reports'
import { CMS, contentTexts } from '#framework/cms'
import { display } from '#framework/display'
import { Dialogs } from '#framework/external'
import { Feature } from '#framework/feature'
import { Navigation, navigationHistory } from '#framework/navigation'
import type { Envelope } from '#framework/requests/envelope'
import { statusFailure } from '#framework/requests/failure'
import { session } from '#framework/session'
import { type FeatureFlag, FeatureSwitches } from '#phone/feature-switches'
import { ContentBundles } from '#shell/content-bundles'
import { type Circumstances, enter, playPhone, steps, tap } from '#shell/fixture'
import { HelpController } from './help-controller'

/**
 * Serves both as the key for the played service's answer and as the entry that the request leaves
 * in the list of what happened.
 */
const TERMS = 'Communication/TermsAndConditions/GetLatest'
const TOKEN = 'Communication/Chat/GetToken'

/**
 * The keys are the list names that the help pages look up. The presence of EmergencyHelpFaqs alone
 * decides whether the questions count as loaded, so tests of the loading have to delete it.
 */
const questions = {
  EmergencyHelpFaqs: [{ Title: 'Was I scammed?', Text: '<p>Call <b>us</b>.</p>' }],
  WeAreHereToHelpFaqs: [{ Title: 'Money worries', Text: '<p>Talk to us.</p>' }],
  WhatCanIDoOnTheAppFaqs: [{ Title: 'How do I pay?', Text: '<p>Tap Payments.</p>' }],
}
/**
 * No two values are alike, so the words on view tell which text was used. BACT0316 carries markup
 * on purpose: the number must come out of it as plain text before it can be dialled.
 */
const texts = {
  BACT0276: 'What can I do?',
  BACT0280: '0800 496 0280',
  BACT0281: 'Chat with us',
  BACT0283: 'Find a branch',
  BACT0288: 'For everyone',
  BACT0312: 'Savings cards',
  BACT0316: '<b>0800 496 0316</b>',
  BACT0320: '+44 1632 960 320',
  BACT0334: 'https://www.quillmarsh.example/help',
  BACT0580: 'Your data',
  BACT0610: 'Internet terms',
  BACT0611: 'Online',
  BACT0612: 'App terms',
  BACT0614: 'https://www.quillmarsh.example/terms',
  BACT0651: 'https://www.quillmarsh.example/online',
}
/**
 * Copied while the module loads, ahead of the first beforeEach; a later copy would already hold
 * the test texts.
 */
const before = { ...CMS }

// Runs before each test because some of them delete the question lists and many replace methods
// with spies. Assigning again brings back whatever the last test removed.
beforeEach(() => {
  vi.restoreAllMocks()
  Object.assign(CMS, texts, questions)
  Feature.setFeatures([{ Name: 'Help', On: true }])
})

// The added keys are deleted first, since assigning the old values only overwrites and would leave
// behind keys that were not there before.
afterAll(() => {
  for (const key of Object.keys({ ...texts, ...questions })) delete CMS[key]
  Object.assign(CMS, before)
})

// biome-ignore lint/performance/useDomNodeTextContent: only what is on view counts
const reads = () => display.currentView!.element.innerText.replace(/\s+/g, ' ')
/**
 * Pages and answers arrive asynchronously, so this tries again until the words are on view. As
 * reads() folds white space into single blanks, words from neighbouring rows can be matched as one
 * sentence.
 */
const sees = (words: string) => vi.waitFor(() => expect(reads()).toContain(words))

/**
 * Enters through the main help page even when another route is wanted, which leaves that page in
 * the history for Back. The state is AccountsSeen unless the circumstances name another, as they
 * are spread last. The returned list is live: it goes on filling while the test acts.
 */
async function help(route: string, circumstances: Circumstances = {}): Promise<string[]> {
  const happened = await playPhone({ state: 'AccountsSeen', ...circumstances })
  enter(HelpController, 'helpandcontact')
  await sees('Money worries')
  if (route !== 'helpandcontact') Navigation.redirectTo(route)
  return happened
}

test('emergencies stand there before the questions have come, which are fetched once', async () => {
  for (const list of Object.keys(questions)) delete CMS[list]
  // The lists are put in only after a pause, so the first reading of the page finds the fixed row
  // for lost cards but no questions. The datachange event then makes the open page draw them.
  const load = vi.spyOn(ContentBundles, 'needBundle').mockImplementation(async () => {
    await Promise.resolve()
    Object.assign(CMS, questions)
    contentTexts.fire('datachange', ['texts'])
  })
  await playPhone({ state: 'LoggedInWithGuid' })
  enter(HelpController, 'helpandcontact')
  expect(reads()).toContain('Lost & stolen cards')
  expect(reads()).not.toContain('Was I scammed?')
  await sees('Was I scammed?')
  // By now the lists are in CMS, so entering again must show them without a second load.
  enter(HelpController, 'helpandcontact')
  await sees('Money worries')
  expect(load).toHaveBeenCalledTimes(1)
})

test('without a connection help stays with its numbers, and loads its questions when asked again', async () => {
  for (const list of Object.keys(questions)) delete CMS[list]
  // Stands for a lost connection: the bundle is refused with a timeout, and an alert must follow
  // while the help stays open.
  const load = vi.spyOn(ContentBundles, 'needBundle').mockRejectedValue(statusFailure('RequestTimedOut'))
  const happened = await playPhone({ state: 'AccountsSeen', answers: { 'Dialogs.alert': 1 } })
  enter(HelpController, 'helpandcontact')
  await vi.waitFor(() => expect(happened).toContain('Dialogs.alert'))
  expect(steps(happened)).toEqual([])
  await sees('0800 496 0280')
  // The same spy gets a new behaviour and keeps its count, so the failed load is the first call
  // and the one caused by the redirect the second.
  load.mockImplementation(async () => void Object.assign(CMS, questions))
  Navigation.redirectTo('helpandcontact')
  await vi.waitFor(() => expect(load).toHaveBeenCalledTimes(2))
})

// Each row gives the wording for the test's name, the answer to the bundle request and the one
// consequence expected. A bare number takes the place of an envelope, as a status such as 500 or
// 503.
test.each<[string, Envelope | number, string]>([
  ['fails', 500, 'Dialogs.confirm'],
  ['has too much to do', 503, 'Dialogs.confirm'],
  ['says nothing', { Success: true, Data: null }, 'Dialogs.confirm'],
  [
    'has questions for another version only',
    { Success: true, Data: { Version: '3' } },
    '> message/M011/d/faq-load-error',
  ],
])('before the login, where the service %s, this follows: %s', async (_, answer, expected) => {
  for (const list of Object.keys(questions)) delete CMS[list]
  const happened = await playPhone({
    state: 'LoggedInWithGuid',
    service: { 'Utility/Cms/BundleContent': answer },
    answers: { 'Security.verifySignature': '' },
  })
  enter(HelpController, 'helpandcontact')
  await vi.waitFor(() => expect(happened).toContain(expected))
  // Only dialogs and navigations are kept, and the comparison is exact: a second dialog, or a
  // navigation on top of the dialog, would fail the test.
  expect(happened.filter((one) => /^(Dialogs|>)/.test(one))).toEqual([expected])
  expect(reads()).toContain('0800 496 0280')
})

// The wanted wording also fixes the order of the rows. With ContactUsFriction on, the phone number
// gives way to "More ways to contact us"; the two never stand together.
test.each<[FeatureFlag[], string]>([
  [[], 'Chat with us 0800 496 0280 Find a branch Give feedback'],
  [['ContactUsFriction'], 'Chat with us Find a branch More ways to contact us Give feedback'],
  [['DisableChat', 'ContactUsFriction', 'DisableGiveFeedbackButton'], 'Find a branch More ways to contact us'],
])('on a phone with %j, members reach the society by: %s', async (on, ways) => {
  // A flag is on just when the row lists it; the others answer false.
  vi.spyOn(FeatureSwitches, 'getFlag').mockImplementation(async (flag) => on.includes(flag))
  await help('helpandcontact')
  // The question before and the terms after frame the ways to make contact, so a row too many or
  // in the wrong place breaks the match.
  await sees(`Money worries ${ways} App terms`)
})

test('an answer is reported under the subject that it was found in', async () => {
  await help('helpandcontact')
  const report = vi.spyOn(Reports, 'trackState').mockImplementation(() => {})
  // Looks at the latest report only, and turns its page into the name that analytics would see, so
  // the expectations can be written as full names.
  const reported = () => {
    const [page, data] = report.mock.lastCall!
    return [Reports.determinePageName(page), data]
  }
  // Opened straight from the main page, the question is reported directly under help and without a
  // section.
  tap('Was I scammed?')
  expect(reads()).toContain('Call us.')
  expect(reported()).toEqual(['tpx:communication:help:was i scammed?', { 'tpx.help.article': 'was i scammed?' }])

  // Reached through a subject, the same kind of report gains a level: "what can i do?" stands
  // between help and the question, and is sent as the section too.
  Navigation.redirectTo('helpandcontact')
  tap('What can I do?')
  expect(reported()[0]).toBe('tpx:communication:help:what can i do?')
  tap('How do I pay?')
  expect(reported()).toEqual([
    'tpx:communication:help:what can i do?:how do i pay?',
    { 'tpx.help.article': 'how do i pay?', 'tpx.help.section': 'what can i do?' },
  ])
})

// Leaves document 0 while its text is still under way, to prove that a late answer does not
// replace the page then open.
test('the newest terms are fetched once, and never show in the place of another document', async () => {
  const service = { [TERMS]: { Success: true, Data: { TermsAndConditions: '<p>Be kind.</p><script>0</script>' } } }
  const happened = await help('termsAndConditions/0', { service })
  Navigation.redirectTo('termsAndConditions/1')
  // Waiting for the stored text proves that the answer has arrived. Without this the check that
  // "Be kind." is absent could pass merely because it came too early.
  await vi.waitFor(() => expect(session.get('TermsAndConditionsContent')).toContain('Be kind.'))
  expect(reads()).toContain('Online')
  expect(reads()).not.toContain('Be kind.')

  // Going back shows the stored text, and the count below proves that no second request was made
  // for it.
  Navigation.redirectTo('termsAndConditions/0')
  await sees('Be kind.')
  expect(happened.filter((one) => one === TERMS)).toHaveLength(1)
})

test('terms that did not come can be asked for again, and Back still leads to the help', async () => {
  // Handed over empty, so the first request for the terms finds no answer. The test keeps the
  // object to fill it in later.
  const service: NonNullable<Circumstances['service']> = {}
  await help('helpandcontact', { service })
  Navigation.redirectTo('termsAndConditions/0')
  await vi.waitFor(() => expect(reads()).toContain('Try again'))
  // Added to the very object that the phone was given, which is why the next request finds it; a
  // new object would go unnoticed.
  service[TERMS] = { Success: true, Data: { TermsAndConditions: '<p>Be kind.</p>' } }
  tap('Try again')
  await sees('Be kind.')
  expect(navigationHistory.previous?.url).toBe('helpandcontact')
})

// The last column tells whether the button for saving or printing is offered, which is so for the
// first of these pages only.
test.each([
  ['termsAndConditions/1', 'Online', true],
  ['termsAndConditions/2', 'Your data', false],
  ['accessiblityStatement', 'For everyone', false],
])('%s reads "%s"; offered as a document: %s', async (route, words, isDocument) => {
  // Starts on the page that has the button, so the other two routes also prove that it goes away
  // when the page changes.
  await help('termsAndConditions/1')
  Navigation.redirectTo(route)
  await sees(words)
  expect(reads().includes('Save/print this document')).toBe(isDocument)
})

/**
 * Names what the played phone is able to do; without this entry it has no chat to show.
 */
const chat = { offers: ['showLivePerson'] }
const answered = { [TOKEN]: { Success: true, Data: 'token' } }

// The last column is a sequence, not a set. On iOS the chat opens without a token, on Android the
// token is asked for first, and the website follows when there is no token, no chat or a failure
// to open it.
test.each<[string, Circumstances, string[]]>([
  ['on iOS', { ...chat, platform: 'iOS' }, ['NativeView.showLivePerson']],
  ['on Android', { ...chat, platform: 'Android', service: answered }, [TOKEN, 'NativeView.showLivePerson']],
  ['without a token', { ...chat, platform: 'Android' }, [TOKEN, 'System.openInBrowser']],
  ['on a phone without a chat', {}, ['System.openInBrowser']],
  [
    'when the phone fails to open it',
    { ...chat, answers: { 'NativeView.showLivePerson': new Error() } },
    ['NativeView.showLivePerson', 'System.openInBrowser'],
  ],
])('a chat begins, or the website opens: %s', async (_, circumstances, expected) => {
  const happened = await help('helpandcontact', circumstances)
  // Emptied in place because the phone goes on writing to this same array. What happened on the
  // way to the page must not count.
  happened.length = 0
  tap('Chat with us')
  const relevant = () =>
    happened.filter((one) => [TOKEN, 'NativeView.showLivePerson', 'System.openInBrowser'].includes(one))
  await vi.waitFor(() => expect(relevant()).toEqual(expected))
})

// Asking for the route while it is already the current one must open the chat anew, hence two
// calls in the end.
test('who closes a chat finds the help below it, and the next notification opens it again', async () => {
  const happened = await playPhone({ ...chat, platform: 'iOS', state: 'LoggedInWithGuid' })
  enter(HelpController, 'showliveperson')
  await sees('Lost & stolen cards')
  Navigation.redirectTo('showliveperson')
  await vi.waitFor(() => expect(happened.filter((one) => one === 'NativeView.showLivePerson')).toHaveLength(2))
})

test('numbers for lost cards are those for where the member is, and are dialled as they read', async () => {
  await help('lostandstolencards')
  // A spy without a replacement: the calls are recorded and still reach the played phone.
  const dial = vi.spyOn(window.nativeBridge!, 'exec')
  await sees('0800 496 0316')
  tap('Savings cards')
  // The text "<b>0800 496 0316</b>" has to arrive as tel:08004960316, without tags or blanks. The
  // arguments are searched as one string, so their positions do not matter.
  expect(JSON.stringify(dial.mock.calls)).toContain('tel:08004960316')
  tap("I'm abroad")
  await sees('+44 1632 960 320')
  expect(reads()).not.toContain('0800 496 0316')
})

// The third column changes the session after the page has been drawn. The same button then leads
// to the cards, to the login or to an alert.
test.each<[string, Circumstances['state'], () => void, string]>([
  ['Stop or Freeze Cards', 'AccountsSeen', () => {}, '> cardlist'],
  ['Log in & Stop or Freeze Cards', 'LoggedInWithGuid', () => {}, '> showLogIn?tpi=4'],
  ['Stop or Freeze Cards', 'AccountsSeen', () => session.setStandInProcessActivated(true), 'Dialogs.alert'],
  ['Stop or Freeze Cards', 'AccountsSeen', () => session.setUnSanctionsPending(true), 'Dialogs.alert'],
])('"%s" for members in the state %s', async (button, state, prepare, expected) => {
  const happened = await help('lostandstolencards', { state })
  // Done between drawing and tapping, so it is the tap that has to look at the session.
  prepare()
  tap(button)
  await vi.waitFor(() => expect(happened).toContain(expected))
})

// The reason is what the survey reports on failing. One that is not known must bring no alert,
// written as null.
test.each([
  ['technicalProblem', 'Sorry'],
  ['userExperienceCookiesDisabled', 'Enable cookies'],
  ['somethingElse', null],
])('a survey that fails with "%s" says "%s"', async (reason, title) => {
  await help('helpandcontact', { offers: ['medallia'] })
  // Taken before the spy replaces it, so that the spy can pass other calls on; asking the bridge
  // for exec inside the spy would call the spy itself without end.
  const { exec } = window.nativeBridge!
  const alert = vi.spyOn(Dialogs, 'alert').mockImplementation(() => {})
  vi.spyOn(window.nativeBridge!, 'exec').mockImplementation((service, action, values, success, failure) => {
    if (action === 'showForm') failure?.(reason as never)
    else exec(service, action, values, success, failure)
  })
  tap('Give feedback')
  // The title is the third argument of the alert. When no alert was shown there is no last call,
  // and the fallback turns that into null.
  expect(alert.mock.lastCall?.[2] ?? null).toBe(title)
})

// Only Android with the accounts already seen takes over Back here; in the other two rows the
// journey answers false and goes nowhere.
test.each([
  ['Android', 'AccountsSeen', true],
  ['Android', 'LoggedInWithGuid', false],
  ['iOS', 'AccountsSeen', false],
] as const)(
  'on %s in the state %s, Back with nothing before it leads to the accounts: %s',
  async (platform, state, leads) => {
    const happened = await playPhone({ platform, state })
    const journey = enter(HelpController, 'helpandcontact')
    expect(journey.customHandleBackButton()).toBe(leads)
    expect(happened.includes('> accountlist')).toBe(leads)
  },
)
