/*
 * Tries the carousel in a browser, through a small screen that binds its position and pages to a
 * view model. The helper open mounts three cards, waits until the last is centred, and returns
 * functions that measure the places anew at each call. The tests then tap neighbours, turn the
 * viewport, replace the pages and read what a screen reader would meet.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import '#resources/styles/base.css'
import { standIns } from '#dev/look/stand-ins'
import { screen } from '#framework/screen'
import { model } from '#framework/view-model'
import { Container } from '#screen/container'
import { flag, list, number, text } from '#screen/fields'
import { html } from '#screen/markup'
import { Accessibility } from '../../external'
import { Carousel } from './carousel'

class CardModel extends model({ name: text(), frozen: flag(false) }) {}

function cards(...names: string[]): CardModel[] {
  return names.map((name) => {
    const card = new CardModel()
    card.set('name', name)
    return card
  })
}

const Cards = screen({
  name: 'Quillmarsh.view.Try.Cards',
  base: Container,
  model: class extends model({ cards: list<CardModel>(), position: number(0) }) {},
  items: () => [
    Carousel.create({
      peek: 50,
      arrows: 'card',
      // Name, frozen and place all end up in the text, so a test can tell from it which page was
      // drawn and whether it was drawn again.
      pageTpl: ({ values }: CardModel, position: number, count: number) =>
        html`<div style="height: 100px">${values.name}${values.frozen && ', frozen'}, ${position + 1} of ${count}</div>`,
      binder: { position: '{position}', pages: '{cards}' },
    }),
  ],
})

const moves = vi.fn()

/** Three cards, of which the last stands in the middle. */
async function open() {
  const { viewModel, itemList } = Cards.create().mount(document.body)
  const carousel = itemList[0] as Carousel
  for (const event of ['animationStarted', 'animationFinished']) carousel.on(event, () => moves(event))
  viewModel.applyData({ position: 2, cards: cards('Everyday', 'Saver', 'Credit') })
  const places = () => [...carousel.part('pages').children].map((place) => place.getBoundingClientRect())
  // Half of the 390 pixels is 195. While no page is centred, as in the midst of a move, this gives
  // -1.
  const middle = () => places().findIndex(({ left, right }) => Math.round((left + right) / 2) === 195)
  await vi.waitFor(() => expect(middle()).toBe(2))
  return { viewModel, carousel, places, middle }
}

beforeEach(async () => {
  standIns()
  moves.mockClear()
  document.body.innerHTML = ''
  await page.viewport(390, 844)
})

test('it stands on the page it was given, and goes to a neighbour that is tapped', async () => {
  const { viewModel, carousel, places, middle } = await open()
  // The peek is 50, so the left neighbour ends 50 pixels into the window.
  expect(places()[1]!.right).toBeCloseTo(50, 0)
  // The first placing scrolls instantly to a whole page, which does not count as a move.
  expect(moves).not.toHaveBeenCalled()

  // At x 20 lies the left neighbour and at x 370 the right one. Both are inert, so the strip
  // itself gets the click and compares it with its own middle.
  await userEvent.click(carousel.part('pages'), { position: { x: 20, y: 50 } })
  await vi.waitFor(() => expect([middle(), viewModel.values.position]).toEqual([1, 1]))
  await userEvent.click(carousel.part('pages'), { position: { x: 370, y: 50 } })
  await vi.waitFor(() => expect(middle()).toBe(2))
  // Two moves with a start and a finish each make four.
  await vi.waitFor(() => expect(moves.mock.calls.flat()).toHaveLength(4))
  expect(moves.mock.calls.flat().slice(0, 2)).toEqual(['animationStarted', 'animationFinished'])
})

test('the member’s place stays when the phone is turned, and when there are as many new pages', async () => {
  const { viewModel, middle, places } = await open()
  await page.viewport(844, 390)
  // Centred at any width: the space to the left equals the space to the right.
  await vi.waitFor(() => expect(places()[2]!.left).toBeCloseTo(844 - places()[2]!.right, 0))
  await page.viewport(390, 844)
  viewModel.set('cards', cards('One', 'Two', 'Three'))
  await vi.waitFor(() => expect(middle()).toBe(2))
  // Position 2 does not exist in a list of one, so the carousel goes to 0 and the binding carries
  // that back.
  viewModel.set('cards', cards('One'))
  expect(viewModel.values.position).toBe(0)
})

test('a screen reader meets one page, is led on by arrows, and hears what has changed', async () => {
  Object.assign(Accessibility, { getIsScreenReaderOn: () => true })
  const { viewModel, carousel } = await open()
  const spoken = () => carousel.element.querySelector('li:not([inert])')!.textContent
  const arrows = () => [...carousel.element.querySelectorAll('button:not([hidden])')].map((button) => button.ariaLabel)
  expect([spoken(), arrows()]).toEqual(['Credit, 3 of 3', ['Go back to the previous card']])
  // The card changes inside the same list; its datachange event alone redraws the page.
  viewModel.values.cards![2]!.set('frozen', true)
  expect(spoken()).toBe('Credit, frozen, 3 of 3')

  // The second click falls within the second that the first one blocks, so the carousel goes from
  // position 2 to 1 and not on to 0.
  carousel.part('previous').click()
  carousel.part('previous').click()
  expect(spoken()).toBe('Saver, 2 of 3')
  expect(arrows()).toEqual(['Go back to the previous card', 'Go to the next card'])
})
