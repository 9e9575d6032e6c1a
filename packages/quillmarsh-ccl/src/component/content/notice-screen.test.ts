import { expect, test, vi } from 'vitest'
import { standIns } from '#dev/look/stand-ins'
import { CMS } from '#framework/cms'
import { model } from '#framework/view-model'
import { text } from '#screen/fields'
import { noticeScreen } from './notice-screen'

standIns()
CMS.BACT0001 = 'Take care of your <b>card</b>'

class SavedViewModel extends model({ name: text() }) {}

const Saved = noticeScreen({
  name: 'Quillmarsh.view.Try.Saved',
  model: SavedViewModel,
  icon: 'saving',
  heading: (m) => `Saved, ${m.name}`,
  text: ['Done.', 'BACT0001', (m) => m.name && `It is yours, ${m.name}`],
  buttons: [
    { text: 'Go on', event: 'goOn', maskOnTap: false },
    { text: (m) => m.name && `Not ${m.name}?`, event: 'correct' },
    { text: 'Help', handler: () => {} },
  ],
})

test('a notice says what its model holds, and leaves out what has no text', () => {
  const view = Saved.create().mount(document.body)
  const parts = () => [...view.element.querySelectorAll<HTMLElement>('h1, .ccl-notice-text > div, button')]
  // A part without text may still be in the document, so only visible ones count.
  const shown = () => parts().flatMap((part) => (part.checkVisibility() ? part.textContent : []))
  const heard = vi.fn()
  for (const wish of ['goOn', 'correct']) view.viewController.on(wish, () => heard(wish))
  view.viewModel.set('name', 'Ada')
  expect(shown()).toEqual([
    'Saved, Ada',
    'Done.',
    'Take care of your card',
    'It is yours, Ada',
    'Go on',
    'Not Ada?',
    'Help',
  ])
  view.viewModel.set('name', null)
  // Without a name, the last text and the second button lose their words and drop out.
  expect(shown().slice(1)).toEqual(['Done.', 'Take care of your card', 'Go on', 'Help'])
  // This clicks the hidden button too, so "correct" is still heard. "Help" has a handler of its
  // own and adds no event.
  for (const button of view.element.querySelectorAll('button')) button.click()
  expect(heard.mock.calls).toEqual([['goOn'], ['correct']])
  view.destroy()
})
