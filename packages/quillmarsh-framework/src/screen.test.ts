/*
 * Drives screens the way the application does: a redirect picks a route, the route's controller
 * shows a screen on the stage, and clicks and input events go through the real elements. Tests of
 * a screen's own bindings make it directly and need no stage. The two controllers and the root are
 * shared by all tests, so the stage is built before each test, and the history and the root are
 * emptied after it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { CardStack } from '#screen/card-stack'
import { Component } from '#screen/component'
import { Container } from '#screen/container'
import { flag, list, text, value } from '#screen/fields'
import { Input } from '#screen/input'
import { html } from '#screen/markup'
import { OrchestrationController } from './controller'
import { display } from './display'
import { ApiIndicator, Mask } from './external'
import { Navigation, navigationHistory } from './navigation'
import { screen } from './screen'
import { ViewController } from './view-controller'
import { model } from './view-model'

/** A jar of pocket money: small, but it uses all that a screen can do. */
class JarViewModel extends model({ owner: text(), coins: list<number>([]), note: text(), open: flag(false) })
  .computed('total', (m) => m.coins.reduce((sum, coin) => sum + coin, 0))
  .computed('label', (m) => `${m.owner}: ${m.total}p`)
  .checks([{ type: 'presence', field: 'note', message: (m) => `Say what it is for, ${m.owner}` }]) {}

class JarViewController extends ViewController<JarViewModel, { save: [note: string | null] }> {
  addCoin() {
    // A new array goes through `set`, and the computed fields follow: [5] becomes [5, 10], `total`
    // 15 and `label` "Ada L: 15p".
    this.viewModel.set('coins', [...this.viewModel.values.coins, 10])
  }

  /**
   * The note starts as null, which fails the presence check, so nothing is fired until one is
   * entered.
   */
  save() {
    if (this.viewModel.isValid()) this.fire('save', this.viewModel.values.note)
  }
}

class Button extends Component.with({ label: text() }) {
  static override readonly template = html`<button type="button" shows="label"></button>`
}

const Jar = screen({
  name: 'Quillmarsh.view.Try.Jar',
  base: Container,
  model: JarViewModel,
  controller: JarViewController,
  // The tap listeners name methods of `JarViewController`. There is none called `nowhere`, yet the
  // screen can be made: the name matters only once the operation is asked for.
  items: () => [
    Component.create({ reference: 'label', binder: { html: '{label}', hidden: '{!owner}' } }),
    Input.create({ reference: 'note', binder: { value: '{note}' } }),
    Button.create({ reference: 'add', label: 'Add', vcListeners: { tap: 'addCoin' } }),
    Button.create({ reference: 'save', label: 'Save', vcListeners: { tap: 'save' } }),
    Button.create({ reference: 'lost', label: 'Lost', vcListeners: { tap: 'nowhere' } }),
  ],
})

const Shelf = screen({
  name: 'Quillmarsh.view.Try.Shelf',
  base: Container,
  items: () => [Component.create({ html: 'Shelf' })],
})

class JarController extends OrchestrationController {
  static override readonly fullName = 'Quillmarsh.controller.Try.JarController'
  /**
   * Grows for as long as the file runs, since one controller serves all tests. The first test
   * expects it empty at the start, so no test that saves may come before it.
   */
  saved: (string | null)[] = []

  override routes() {
    return { 'jar/:owner': this.showJar }
  }

  override listeners() {
    this.hears(Jar, { save: (note) => this.saved.push(note) })
  }

  showJar(owner: string) {
    this.showUnreported(Jar, { owner, coins: [5] })
  }
}

class ShelfController extends OrchestrationController {
  static override readonly fullName = 'Quillmarsh.controller.Try.ShelfController'

  override routes() {
    return { shelf: () => this.showUnreported(Shelf) }
  }
}

const jars = new JarController().connect()
const shelves = new ShelfController().connect()
const root = Container.create({ layout: 'fit' })
const hideMask = vi.fn()

beforeEach(() => {
  Object.assign(ApiIndicator, { extendApiIndicator: () => {} })
  Object.assign(Mask, { hideMask })
  hideMask.mockClear()
  const main = root.add(CardStack.create())
  const subWrapper = root.add(Container.create({ hidden: true, layout: 'fit' }))
  display.setStage({ main, sub: subWrapper.add(CardStack.create()), subWrapper })
  root.mount(document.body)
})

afterEach(() => {
  navigationHistory.clear()
  root.removeAll()
})

/**
 * Resolves at the next `viewshown` only. It can be called after a redirect because that event
 * comes later, not during the redirect itself; called after the event, it would wait for another
 * one.
 */
const shown = () => new Promise((resolve) => display.on('viewshown', () => resolve(null), { once: true }))
/**
 * Looks the jar up anew at each call, as another visit has another view. To examine a view that
 * has been left, keep it in a variable first.
 */
const jar = () => jars.getView(Jar)
const part = (reference: string) => jar().lookupReference(reference)!

test('a screen is filled before it is shown, follows its model both ways and ends without a trace', async () => {
  Navigation.redirectTo('jar/Ada%20L')
  // Read before the wait on purpose: the route's `%20` has become a space and the coins [5] their
  // total while the redirect was still running.
  expect(part('label').element.textContent).toBe('Ada L: 5p')
  await shown()
  const view = jar()
  expect(location.hash).toBe('#jar/Ada%20L')

  part('add').element.click()
  expect(part('label').element.textContent).toBe('Ada L: 15p')

  part('save').element.click()
  expect(jars.saved).toEqual([])
  const input = part('note').element as HTMLInputElement
  input.value = 'kites'
  input.dispatchEvent(new InputEvent('input'))
  expect(view.viewModel.values.note).toBe('kites')
  part('save').element.click()
  expect(jars.saved).toEqual(['kites'])

  // Notes at the moment of hiding whether the element is still in the document; afterwards it is
  // gone and could not tell.
  const hidden = vi.fn(() => document.body.contains(view.element))
  view.on('hide', hidden)
  Navigation.redirectTo('shelf')
  expect(hidden).not.toHaveBeenCalled()
  await shown()
  expect(hidden).toHaveReturnedWith(true)
  expect(view.destroyed).toBe(true)
  // The text of the whole root, so a remnant of the jar in either stack would show up here.
  expect(root.element.textContent).toBe('Shelf')
  // Has no expectation of its own: a change to the model of a destroyed view must not throw.
  view.viewModel.set('owner', 'Nobody')
})

test('a view controller hears what a member changes, not what its model has set', () => {
  class Capitals extends Input {
    override normaliseValue = (value: unknown) => String(value ?? '').toUpperCase()
  }
  class NameViewModel extends model({ name: text('ada') }) {}
  const heard = vi.fn()
  class NameViewController extends ViewController<NameViewModel> {
    rename = heard
  }
  const Name = screen({
    name: 'Quillmarsh.view.Try.Name',
    base: Container,
    model: NameViewModel,
    controller: NameViewController,
    items: () => [Capitals.create({ binder: { value: '{name}' }, vcListeners: { change: 'rename' } })],
  })
  const { viewModel, element } = Name.create()
  // The default "ada" goes to the input, is put in capitals there and comes back to the model. The
  // count of 0 below covers this round trip as well as the one for "bo".
  expect(viewModel.values.name).toBe('ADA')
  viewModel.set('name', 'bo')
  expect([viewModel.values.name, heard.mock.calls.length]).toEqual(['BO', 0])
  const input = element.querySelector('input')!
  input.value = 'cy'
  input.dispatchEvent(new InputEvent('input'))
  expect([viewModel.values.name, heard.mock.calls.length]).toEqual(['CY', 1])
})

test('a field that the screen hides is not checked', () => {
  class Field extends Input.with({ errorRef: value<{ field: string }>() }) {}
  // `errorRef` is all that ties an input to its field here, as there is no binder for the value.
  const field = (name: string) => Field.create({ errorRef: { field: name } })
  class GiftViewModel extends model({ isGift: flag(false), from: text(), to: text() }).checks([
    { type: 'presence', field: 'from', message: 'From whom?' },
    { type: 'presence', field: 'to', message: 'For whom?' },
  ]) {}
  const Gift = screen({
    name: 'Quillmarsh.view.Try.Gift',
    base: Container,
    model: GiftViewModel,
    // The container is hidden, not the input in it, so the check on `to` has to be left out
    // because of a parent.
    items: () => [field('from'), Container.create({ binder: { hidden: '{!isGift}' }, items: [field('to')] })],
  })
  const { viewModel } = Gift.create()
  const messages = () => viewModel.validate().map(({ message }) => message)
  expect(messages()).toEqual(['From whom?'])
  viewModel.set('isGift', true)
  expect(messages()).toEqual(['From whom?', 'For whom?'])
})

test('a handler that does not exist names itself and its screen', async () => {
  Navigation.redirectTo('jar/Bo')
  await shown()
  // Calls the operation directly, since an error thrown in a click listener is reported to the
  // window and never reaches whoever called `click()`.
  expect(() => part('lost').operation('nowhere')).toThrow(
    'No operation "nowhere" for a component on Quillmarsh.view.Try.Jar',
  )
})

test('what joins a screen later is bound at once', () => {
  Navigation.redirectTo('jar/Cy')
  const late = Component.create({ binder: { html: '{label}' } })
  const box = jar().add(Container.create())
  // With false the box survives its removal, so `late` joins it while it belongs to no screen.
  // Only adding the box again can bind what is inside.
  jar().remove(box, false)
  box.add(late)
  jar().add(box)
  expect(late.element.textContent).toBe('Cy: 5p')
})

test('what an answer fills after its journey was left is for nobody, also at the next visit', async () => {
  Navigation.redirectTo('jar/Di')
  await shown()
  Navigation.redirectTo('shelf')
  // Stands for an answer that arrives once the shelf has taken over. The view it fills must not
  // come to the front, and the visit to Ed must start from a new one, with no note.
  const late = jars.showUnreported(Jar, { note: 'late' })
  expect(display.currentView).toBe(shelves.getView(Shelf))
  Navigation.redirectTo('jar/Ed')
  expect([late.destroyed, jar().viewModel.values.note]).toEqual([true, null])
  // Showing the destroyed view must leave Ed's jar in front.
  jars.showView(late)
  expect(display.currentView).toBe(jar())
})

test('the route on view is not opened again', async () => {
  Navigation.redirectTo('shelf')
  await shown()
  const first = display.currentView
  Navigation.redirectTo('shelf')
  // Both counts start from zero, as the history is cleared after each test and the spy before it.
  // One action and one call are therefore the sum of the two redirects.
  expect(navigationHistory.actions).toHaveLength(1)
  expect(hideMask).toHaveBeenCalledOnce()
  expect(display.currentView).toBe(first)
})
