/*
 * Checks where the focus goes when the element that has it leaves, when a screen comes on view,
 * and when an entry is wrong. The tests share one mounted stack, emptied before each of them, and
 * `open` puts a newly made screen into it. Focus moves are either awaited, where `rescueFocus`
 * puts them off to a frame, or read at once after `enterScreen` and `enterFirstWrong`.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { CardStack } from './card-stack'
import { Component } from './component'
import { Container } from './container'
import { enterFirstWrong, enterScreen } from './focus'
import { html } from './markup'

class Button extends Component {
  static override readonly template = html`<button type="button">Go</button>`
}

class Field extends Component {
  static override readonly template = html`<input aria-label="Name">`
}

const stack = CardStack.create().mount(document.body)
const frame = () => new Promise((resolve) => requestAnimationFrame(resolve))

beforeEach(() => stack.removeAll())

/** A screen of a button, a field and two more buttons, on view. */
function open(slide: { direction: 'left' | 'right'; duration: number } | null = null) {
  // The order matters: the field stands right before `second`, so a rescue that counted text
  // inputs would stop there instead of going on to `first`.
  const [first, field, second, third] = [Button.create(), Field.create(), Button.create(), Button.create()]
  const screen = Container.create({ items: [first, field, second, third] })
  stack.setActiveItem(screen, slide)
  return { screen, first, field, second, third }
}

test.each<[string, (one: Component) => void]>([
  ['hides', (one) => one.hide()],
  ['ends', (one) => one.destroy()],
  ['is taken out', (one) => (one.parent as Container).remove(one, false)],
])(
  'when what has the focus %s, the button before it has it, and no field that would call the keyboard',
  async (_, leave) => {
    const { first, second, third } = open()
    third.element.focus()
    leave(third)
    await vi.waitFor(() => expect(document.activeElement).toBe(second.element))
    leave(second)
    await vi.waitFor(() => expect(document.activeElement).toBe(first.element))
  },
)

test('whoever gives it a place is not overruled', async () => {
  const { field, third } = open()
  third.element.focus()
  third.hide()
  field.element.focus()
  // The rescue acts in an animation frame; without waiting, the check would pass before it had a
  // chance to overrule the field.
  await frame()
  await frame()
  expect(document.activeElement).toBe(field.element)
})

test('back on a screen, the member is where they left it', async () => {
  const below = open()
  below.second.element.focus()
  const above = open({ direction: 'left', duration: 20 })
  await vi.waitFor(() => expect(below.screen.isCovered).toBe(true))
  await frame()
  expect(document.activeElement).toBe(document.body)
  above.third.element.focus()
  stack.setActiveItem(below.screen, { direction: 'right', duration: 20 })
  await vi.waitFor(() => expect(document.activeElement).toBe(below.second.element))
})

test('a new screen begins at its heading, and one that lost the focus goes on where it was', () => {
  const heading = Component.create({ html: html`<h1>Cards</h1>` })
  const { screen, second, field } = open()
  screen.insert(0, heading)
  enterScreen(screen.element)
  expect(document.activeElement).toBe(heading.element.firstElementChild)
  second.element.focus()
  // Blurring leaves the body active, which counts as no focus, so `enterScreen` looks up what had
  // it before.
  second.element.blur()
  enterScreen(screen.element)
  expect(document.activeElement).toBe(second.element)
  // A text input is not among the controls to return to: without the early return for a held
  // focus, `second` would get it.
  field.element.focus()
  enterScreen(screen.element)
  expect(document.activeElement, 'what is being typed goes on').toBe(field.element)
})

test('a new screen has the focus though the one before is still on its way out, and begins at its own heading', () => {
  const before = open()
  before.second.element.focus()
  // The long slide keeps the old screen, with the focus in it, around during the checks.
  const { screen, first } = open({ direction: 'left', duration: 5000 })
  screen.insert(0, Component.create({ html: html`<header><h1>Pay</h1></header>` }))
  screen.add(Component.create({ html: html`<h1>Who to?</h1>` }))
  enterScreen(screen.element)
  expect(document.activeElement!.textContent).toBe('Who to?')
  const dialog = before.screen.element.appendChild(document.createElement('dialog'))
  // The dialog stands outside the new screen, so only its being a dialog lets it keep the focus.
  dialog.append(first.element)
  dialog.showModal()
  enterScreen(screen.element)
  expect(document.activeElement, 'what lies over all screens keeps it').toBe(first.element)
})

test.each([
  '<input id="wrong" aria-invalid="true">',
  '<div role="radiogroup" aria-invalid="true"><input id="wrong" type="radio"></div>',
])('the first wrong entry that can be seen gets the focus: %s', (wrong) => {
  const { screen, first } = open()
  first.element.focus()
  // Of three marked inputs the first is hidden and the last comes too late, which leaves the
  // middle one.
  screen.element.insertAdjacentHTML(
    'beforeend',
    `<p hidden><input aria-invalid="true"></p>${wrong}<input aria-invalid="true">`,
  )
  enterFirstWrong(screen.element)
  expect(document.activeElement!.id).toBe('wrong')
})
