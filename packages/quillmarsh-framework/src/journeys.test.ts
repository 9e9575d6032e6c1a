/*
 * Tries how members move between screens while calls are under way, challenged, refused or late.
 * The screens and journeys here are small, but they run on the real navigation and display,
 * mounted in the document. Requests collect in `sent`, and a test answers them by hand, which lets
 * it choose what happens before an answer and what after. Journeys, display and history are shared
 * by the tests, so beforeEach brings everyone home and empties the records.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { CardStack } from '#screen/card-stack'
import { Component } from '#screen/component'
import { Container } from '#screen/container'
import { text } from '#screen/fields'
import { OrchestrationController } from './controller'
import { display } from './display'
import { ApiIndicator, Failures, Mask, Scripts } from './external'
import { Navigation, navigationHistory, withoutGuests } from './navigation'
import { requestEvents } from './requests/activity'
import { startCall } from './requests/call'
import { API, type ChallengeDetails } from './requests/challenge'
import { CallCancelled, codedFailure } from './requests/failure'
import { playService } from './requests/fixture'
import { screen } from './screen'
import { forwards } from './view-controller'
import { model } from './view-model'

class FormViewModel extends model({ amount: text() }) {}

const titled = (name: string) =>
  screen({
    name: `Quillmarsh.view.Try.${name}`,
    base: Container,
    model: FormViewModel,
    controller: forwards(['save']),
    // The screen shows its name and its amount, so its text tells both where the member is and
    // what the form holds, as in "Limits 25.00".
    items: () => [Component.create({ binder: { html: `${name} {amount}` } })],
  })
const [Limits, Confirm, Done, Home, Keypad] = ['Limits', 'Confirm', 'Done', 'Home', 'Keypad'].map(titled) as [
  ReturnType<typeof titled>,
  ReturnType<typeof titled>,
  ReturnType<typeof titled>,
  ReturnType<typeof titled>,
  ReturnType<typeof titled>,
]

const sent = playService()
const told = vi.fn()
const ask = (path: string) => startCall<{ data: string }>(`https://service.test/${path}`, { url: path }).answer

/** Changes a limit: the saving may be challenged. */
class LimitJourney extends OrchestrationController {
  static override readonly fullName = 'Quillmarsh.controller.Try.LimitJourney'
  /**
   * The amounts of the saves that got through, noted before their calls are answered. Its length
   * therefore counts the taps that had an effect.
   */
  saved: (string | null)[] = []

  override routes() {
    return {
      limits: () => this.showUnreported(Limits),
      'limits/fetched': this.showFetched,
      'limits/refused': this.refuse,
    }
  }

  override steps() {
    return { 'limits/confirm': () => this.showUnreported(Confirm) }
  }

  override listeners() {
    this.hears(Limits, { save: this.save })
  }

  /**
   * The screen follows the answer, so a call that fails or is cancelled shows none.
   */
  async showFetched() {
    const { data } = await ask('Limits/Get')
    this.showUnreported(Confirm, { amount: data })
  }

  async refuse() {
    throw codedFailure('M009', null)
  }

  async save({ viewModel }: InstanceType<typeof Limits>) {
    this.saved.push(viewModel.values.amount)
    // Holds the member on this screen until the outcome is there. If the call fails, the await
    // throws and Done isn't shown.
    await this.holds(ask('Limits/Save'))
    this.showUnreported(Done)
  }
}

class HomeJourney extends OrchestrationController {
  static override readonly fullName = 'Quillmarsh.controller.Try.HomeJourney'

  override routes() {
    return {
      home: () => this.showUnreported(Home),
      // Ends without showing a screen, which is what some tests need from a route.
      dialog: () => {},
      'on/:to': (to: string) => Navigation.redirectTo(to),
    }
  }
}

/** Asks who is there. */
class DoorJourney extends OrchestrationController {
  static override readonly fullName = 'Quillmarsh.controller.Try.DoorJourney'
  override readonly isGuest = true
  details: ChallengeDetails | null = null

  override routes() {
    return { door: () => this.showUnreported(Keypad) }
  }

  /**
   * Leaving the keypad counts as turning the challenge down. After a proof `details` is already
   * null, and nothing is cancelled.
   */
  override onLeave(...args: Parameters<OrchestrationController['onLeave']>) {
    super.onLeave(...args)
    this.details?.cancelled()
  }

  prove() {
    const { success } = this.details!
    // Has to come before endGuest: leaving this journey runs onLeave, which would cancel a
    // challenge that is still kept here.
    this.details = null
    // The member is back on the earlier screen before the call goes on, so what follows from its
    // answer finds the journey in place.
    Navigation.endGuest()
    success({ data: 'as asked' })
  }
}

const limits = new LimitJourney().connect() as LimitJourney
new HomeJourney().connect()
const door = new DoorJourney().connect() as DoorJourney
const root = Container.create({ layout: 'fit' }).mount(document.body)
const main = root.add(CardStack.create())
const subWrapper = root.add(Container.create({ hidden: true, layout: 'fit' }))
display.setStage({ main, sub: subWrapper.add(CardStack.create()), subWrapper })
// Without a slide the tests can read the new screen straight after a redirect.
display.slideDuration = 0
API.ScaChallengeModel = class {} as never
// Plays the part of whoever asks for the proof: keeps the details for the keypad and opens it. A
// save holds its member, so the redirect has to force its way.
requestEvents.on('apiChallenge', (details: ChallengeDetails) => {
  door.details = details
  Navigation.redirectTo('door', { forceLeave: true })
})

beforeEach(() => {
  Object.assign(ApiIndicator, { extendApiIndicator: () => {} })
  // A new mock for each test, so that calls of hideMask from earlier tests don't count.
  Object.assign(Mask, { hideMask: vi.fn(), showMask: () => {} })
  Object.assign(Failures, { show: told })
  told.mockClear()
  // Forced, since an earlier test may have left the member held or at the keypad. It comes before
  // the records are emptied, so that what it causes isn't counted.
  Navigation.redirectTo('home', { clearHistory: true, forceLeave: true, slide: 'none' })
  limits.saved = []
  // Emptied in place, because requests are added to this same array.
  sent.length = 0
})

const onView = () => display.currentView!.element.textContent.trim()
/**
 * The routes in the history, oldest first, with blanks between them: "limits door".
 */
const way = () => navigationHistory.actions.map(({ url }) => url).join(' ')
/**
 * A short timer lets the promise chains that are ready run to their end before a test looks.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve, 5))
const tapSave = () => limits.getView(Limits).viewController.save()
/**
 * Answers the latest request, so the call in question must already have been sent.
 */
const challenge = () => sent.at(-1)!.answer({ Success: false, ScaChallenge: {} })

test('a challenged save goes on when the member is back on its screen', async () => {
  Navigation.redirectTo('limits')
  tapSave()
  challenge()
  await settled()
  expect([onView(), way()]).toEqual(['Keypad', 'limits door'])
  door.prove()
  // Read without waiting: the proof brings the form back at once and takes the keypad out of the
  // history. Done comes later, with the answer of the save.
  expect([onView(), way(), location.hash]).toEqual(['Limits', 'limits', '#limits'])
  await settled()
  expect(onView()).toBe('Done')
})

test.each([
  ['Back', () => Navigation.back(), 'Limits', 'limits'],
  ['a route from the phone', () => withoutGuests(() => Navigation.redirectTo('home')), 'Home', 'home'],
  ['a route that only brings a dialog', () => Navigation.redirectTo('dialog'), 'Limits', 'limits'],
])('%s turns a challenge down: the call ends, and the form is as it was', async (_, leave, shown, route) => {
  Navigation.redirectTo('limits')
  limits.getView(Limits).viewModel.set('amount', '25.00')
  tapSave()
  challenge()
  await settled()
  leave()
  await settled()
  // The first word is compared, since Limits also shows the amount typed. The empty list says that
  // turning a challenge down isn't told as a failure.
  expect([onView().split(' ')[0], way(), told.mock.calls]).toEqual([shown, route, []])
  if (shown !== 'Limits') return
  tapSave()
  // The second entry shows that the button works again and that the form has kept its amount.
  expect(limits.saved).toEqual(['25.00', '25.00'])
})

test('a route that is challenged while it fetches shows its screen after the proof, and none without it', async () => {
  Navigation.redirectTo('limits/fetched')
  challenge()
  await settled()
  Navigation.back()
  await settled()
  // Without the proof there is no answer, and the route that waited for it leaves no trace in the
  // history.
  expect([onView(), way()]).toEqual(['Home', 'home'])

  Navigation.redirectTo('limits/fetched')
  challenge()
  await settled()
  door.prove()
  await settled()
  // The words "as asked" come from the answer that `prove` passes on, so the fetched data has
  // reached the screen.
  expect([onView(), way()]).toEqual(['Confirm as asked', 'limits/fetched'])
})

test('a second challenge waits until the first has ended', async () => {
  const calls = [ask('One'), ask('Two')]
  for (const request of sent) request.answer({ Success: false, ScaChallenge: {} })
  await settled()
  const first = door.details
  door.prove()
  await calls[0]
  await settled()
  // Another details object means that the second challenge was raised after the first had ended,
  // and not along with it.
  expect([door.details !== first, onView()]).toEqual([true, 'Keypad'])
  door.prove()
  await calls[1]
})

test('what the phone opens comes in place of a challenge, and whoever waited for that leads nobody away', async () => {
  Navigation.redirectTo('limits')
  // When the challenge is cancelled, this caller tries to lead the member on to another route.
  ask('Limits/Save').catch(() => Navigation.redirectTo('limits/fetched'))
  challenge()
  await settled()
  expect(onView()).toBe('Keypad')
  withoutGuests(() => Navigation.redirectTo('home'))
  await settled()
  expect(onView()).toBe('Home')
  expect(way()).toBe('home')
  // The fetching route would have sent a request of its own. A single one shows that the redirect
  // had no effect.
  expect(sent).toHaveLength(1)
})

test('what the phone opens comes in place of all challenges that wait, and the next one is asked again', async () => {
  Navigation.redirectTo('limits')
  // Turns the rejections into values, so that both reasons can be compared together.
  const calls = [ask('One'), ask('Two')].map((call) => call.catch((reason) => reason))
  for (const request of sent) request.answer({ Success: false, ScaChallenge: {} })
  await settled()
  withoutGuests(() => Navigation.redirectTo('home'))
  expect(await Promise.all(calls)).toEqual([API.ChallengeCancelled, API.ChallengeCancelled])
  await settled()
  expect(onView()).toBe('Home')
  // Cancelling the waiting challenges must not block later ones: this call brings up the keypad
  // again.
  const next = ask('Three')
  challenge()
  await settled()
  expect(onView()).toBe('Keypad')
  door.prove()
  await next
})

test('a route that ends without a screen leaves the member where they are, with what they have typed', async () => {
  Navigation.redirectTo('limits')
  limits.getView(Limits).viewModel.set('amount', '25.00')
  Navigation.redirectTo('dialog')
  // The address is back at the form's route too, although the redirect went elsewhere.
  expect([onView(), way(), location.hash]).toEqual(['Limits 25.00', 'limits', '#limits'])
  Navigation.redirectTo('limits/refused')
  await settled()
  expect([told.mock.calls[0]?.[0], way()]).toEqual(['M009', 'limits'])
  tapSave()
  expect(limits.saved).toEqual(['25.00'])
})

test.each([
  ['comes', 'later', 'Done later'],
  ['refuses to open', 'shut', 'Limits limits'],
  ['never comes', 'lost', 'Limits limits'],
])('a route without a screen is on its way until the one that it leads on to %s', async (_, next, stands) => {
  // Declared here but connected further down, so its route is unknown when the redirect asks for
  // it.
  class LaterJourney extends OrchestrationController {
    override routes() {
      return { [next]: () => this.showUnreported(Done) }
    }

    override canStart() {
      return next !== 'shut'
    }
  }
  let end: (failure?: unknown) => void = () => {}
  const script = new Promise<void>((resolve, reject) => {
    // The promise runs this function at once, so `end` is replaced before anything can call it.
    end = (failure) => (failure ? reject(failure) : resolve())
  })
  Object.assign(Scripts, { load: () => script })
  Navigation.redirectTo('limits')
  Navigation.redirectTo(`on/${next}`)
  await settled()
  // The history already names the new route while the old screen still stands, and the mask stays
  // up.
  expect([onView(), way()]).toEqual(['Limits', `on/${next}`])
  expect(Mask.hideMask).not.toHaveBeenCalled()
  // Connected before the script counts as loaded, so that the route is there when navigation looks
  // for it again.
  if (next !== 'lost') new LaterJourney().connect()
  // For the other two cases the argument is false, which resolves the promise; a failure rejects
  // it.
  end(next === 'lost' && codedFailure('M001', null))
  await settled()
  expect(`${onView()} ${way()}`).toBe(stands)
})

test('two quick taps are one, and a failure frees the button and is told', async () => {
  Navigation.redirectTo('limits')
  tapSave()
  tapSave()
  // The second tap came while the first save was waiting for its answer and was dropped.
  expect(limits.saved).toHaveLength(1)
  sent[0]!.answer({ Success: false, ErrorCode: 'M001' })
  await settled()
  expect(told).toHaveBeenCalledExactlyOnceWith('M001', expect.anything())
  tapSave()
  expect(limits.saved).toHaveLength(2)
})

test('a change on its way holds its member, also against the phone, until its outcome is there', async () => {
  Navigation.redirectTo('limits')
  tapSave()
  for (const route of ['home', 'limits/fetched']) withoutGuests(() => Navigation.redirectTo(route))
  Navigation.redirectTo('home')
  // The count of one also shows that 'limits/fetched' didn't start, as it would have sent a
  // request.
  expect([onView().split(' ')[0], sent.length]).toEqual(['Limits', 1])
  sent[0]!.answer({ Success: true })
  await settled()
  expect(onView()).toBe('Done')
  withoutGuests(() => Navigation.redirectTo('home'))
  expect(onView()).toBe('Home')
})

test('whoever is taken away from a change is let go, and nothing else follows from its answer', async () => {
  Navigation.redirectTo('limits')
  // Calls `holds` directly to get at its promise, which `save` would keep to itself.
  const change = limits.holds(ask('Limits/Save'))
  Navigation.redirectTo('home', { forceLeave: true })
  sent[0]!.answer({ Success: true })
  // The service did answer with success, yet the waiting code is stopped by a rejection, so no
  // screen can follow.
  await expect(change).rejects.toThrow(CallCancelled)
  expect(onView()).toBe('Home')
})

test('a later step opened from outside leads to where its journey begins', () => {
  Navigation.redirectTo('limits/confirm')
  expect(onView()).toBe('Limits')
  Navigation.redirectTo('limits/confirm')
  // The same route opens its step now, because the member is already in the journey.
  expect([onView(), way()]).toEqual(['Confirm', 'limits limits/confirm'])
})

test('a late answer never covers the journey that the member is in now', async () => {
  Navigation.redirectTo('limits/fetched')
  Navigation.redirectTo('home')
  // The answer arrives when the member is home, and Confirm must not appear over it.
  sent[0]!.answer({ Success: true, Data: 'late' })
  await settled()
  expect([onView(), way()]).toEqual(['Home', 'home'])
})
