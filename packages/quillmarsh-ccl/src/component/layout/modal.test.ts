/*
 * Tries dialogs in a real browser: focus, Escape, Back, the form mask and what remains once a
 * dialog has ended. The tests share one room, which is mounted before each test and emptied after
 * it, and one spy for taps. Closing by the member fades first, so those tests wait for the hidden
 * state, while a plain hide() can be checked at once.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { standIns } from '#dev/look/stand-ins'
import { Component } from '#screen/component'
import { Container } from '#screen/container'
import { Mask, SlideNav } from '../../external'
import { formMask } from '../../globals'
import { BasicButton } from '../button/basic-button'
import { ModalSpinner } from '../misc/modal-spinner'
import { CoverSheet } from './cover-sheet'
import { Lightbox } from './lightbox'
import { closeModalsBelow, dismissTopModal, Modal } from './modal'
import { ModalPanel } from './modal-panel'

const room = Container.create()
const tapped = vi.fn()
const below = () => BasicButton.create({ titleText: 'Below', handler: tapped })

beforeEach(() => {
  standIns()
  // A dialog lifts the mask through Mask.hideMask when it opens. These two must reach the real
  // form mask, or the test of it would show nothing.
  Object.assign(Mask, { showMask: () => formMask.show(), hideMask: () => formMask.hide() })
  room.mount(document.body)
  formMask.mount(document.body)
})

afterEach(() => {
  room.removeAll()
  formMask.hide()
  tapped.mockClear()
})

test('a dialog keeps the focus inside, closes on Escape and gives the focus back', async () => {
  const opener = room.add(below())
  const inside = BasicButton.create({ titleText: 'Inside' })
  const modal = room.add(Modal.create({ items: [inside] }))
  opener.element.focus()
  modal.show()
  expect(document.activeElement).toBe(inside.element)
  // While the dialog is modal, nothing outside it can take the focus, so this call leaves it where
  // it was.
  opener.element.focus()
  expect(document.activeElement).toBe(inside.element)
  await userEvent.keyboard('{Escape}')
  await vi.waitFor(() => expect(modal.getHidden()).toBe(true))
  expect(document.activeElement).toBe(opener.element)
})

test('whatever ends a dialog, what lies below answers again and the side menu comes back', () => {
  const ends = {
    hidden: (modal: Modal) => modal.hide(),
    destroyed: (modal: Modal) => modal.destroy(),
    'its screen was left': (modal: Modal) => modal.parent!.hide(),
    'its screen was destroyed': (modal: Modal) => modal.parent!.destroy(),
    'another screen came over its own': ({ parent }: Modal) => {
      // Stands for a screen that slid over this one. closeModalsBelow looks for an inert ancestor
      // of the dialog, which is the parent here, and hides the dialog without a fade.
      parent!.element.inert = true
      closeModalsBelow()
      parent!.element.inert = false
    },
  }
  const opener = room.add(below())
  for (const [how, end] of Object.entries(ends)) {
    // Counts how often the side menu is switched off less how often it is switched on: 1 while the
    // dialog shows, 0 afterwards. A second switching on would give -1.
    const menu = { off: 0 }
    Object.assign(SlideNav, { disableForComponent: () => menu.off++, enableForComponent: () => menu.off-- })
    const modal = Modal.create({ items: [Component.create({ html: 'Hello' })] })
    const screen = room.add(Container.create({ items: [modal] }))
    modal.show()
    expect([menu.off, document.querySelector('dialog:modal')], how).toEqual([1, modal.element])
    end(modal)
    expect([menu.off, document.querySelector('dialog:modal')], how).toEqual([0, null])
    opener.element.focus()
    expect(document.activeElement, how).toBe(opener.element)
    // A destroyed screen can't be shown again. For the others the dialog must stay away, because
    // Modal hides itself when its screen leaves, rather than waiting there for the return.
    if (!screen.destroyed) screen.show()
    expect(document.querySelector('dialog:modal'), `${how}, and its screen shown again`).toBeNull()
  }
})

test("the phone's Back closes one dialog after the other", async () => {
  const [first, second] = [room.add(Modal.create()), room.add(Modal.create())]
  first.show()
  second.show()
  // The answer comes before the fade is over, and until then the second dialog is still the
  // topmost. Without the wait, the next call would meet it again instead of the first.
  expect(dismissTopModal()).toBe(true)
  await vi.waitFor(() => expect([first.getHidden(), second.getHidden()]).toEqual([false, true]))
  expect(dismissTopModal()).toBe(true)
  await vi.waitFor(() => expect(first.getHidden()).toBe(true))
  expect(dismissTopModal()).toBe(false)
})

test('the form mask takes taps and keys, and a dialog that asks something lifts it', async () => {
  const button = room.add(below())
  const modal = room.add(Modal.create({ items: [BasicButton.create({ titleText: 'Yes', handler: tapped })] }))
  // With the focus already on the button, Enter would tap it if the mask let keys through.
  button.element.focus()
  formMask.show()
  button.element.click()
  await userEvent.keyboard('{Enter}')
  expect(tapped).not.toHaveBeenCalled()
  // Opening hides the mask and moves the focus to Yes, so the same key now counts. Both buttons
  // share the spy, so one call in all proves that the one below stayed silent.
  modal.show()
  await userEvent.keyboard('{Enter}')
  expect(tapped).toHaveBeenCalledOnce()
})

test('a dialog with a title bar has the buttons that have words, and their handlers are the screen’s', () => {
  const lightbox = room.add(Lightbox.create({ title: 'Pictures', leftBtnText: 'Close', leftBtnHandler: 'leave' }))
  // The handler was given by name, and the controller comes after the lightbox is made, so 'leave'
  // has to be found later than at creation.
  room.viewController = { leave: () => lightbox.hide() }
  const words = () =>
    [...lightbox.element.querySelectorAll('header button > :nth-child(2)')].map((button) => button.textContent!.trim())
  lightbox.show()
  // The handler is named before the text, yet the button must come out with both.
  lightbox.apply({ rightBtnHandler: tapped, rightBtnText: 'Save' })
  expect([lightbox.element.ariaLabel, words().filter(Boolean)]).toEqual(['Pictures', ['Close', 'Save']])
  lightbox.setRightBtnText('')
  expect(words().filter(Boolean)).toEqual(['Close'])
  lightbox.element.querySelector<HTMLElement>('.tb-left button')!.click()
  expect(lightbox.getHidden()).toBe(true)
  // The room outlives this test and removeAll takes only its items, so the controller is taken off
  // by hand.
  room.viewController = null
})

test('an explanation tells once that it was closed; what waits for the next screen can’t be', async () => {
  const panel = room.add(ModalPanel.create({ title: 'AER', vcListeners: { hidefrommasktap: tapped } }))
  panel.show()
  panel.element.querySelector('button')!.click()
  await vi.waitFor(() => expect(panel.getHidden()).toBe(true))
  expect(tapped).toHaveBeenCalledOnce()
  const spinner = room.add(ModalSpinner.create({ text: '' }))
  spinner.show()
  await userEvent.keyboard('{Escape}')
  // The spinner stays through Escape and Back. dismissTopModal still says true, since it tells
  // whether a dialog was on view and not whether that one closed.
  expect([dismissTopModal(), spinner.getHidden(), spinner.element.textContent!.trim()]).toEqual([
    true,
    false,
    'Loading...',
  ])
})

test('a cover sheet takes the whole window, wherever it was made', () => {
  // The sheet is added to no container here, and destroy must still leave no dialog in the
  // document.
  const sheet = CoverSheet.create({ items: [Component.create({ html: 'Hello' })] })
  expect(sheet.getHidden()).toBe(true)
  sheet.show()
  const { width, height } = sheet.element.firstElementChild!.getBoundingClientRect()
  expect([width, height]).toEqual([innerWidth, innerHeight])
  sheet.destroy()
  expect(document.querySelector('dialog')).toBeNull()
})
