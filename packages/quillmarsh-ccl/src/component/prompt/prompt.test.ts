/*
 * Checks prompts from the member's side: each test creates one with recording listeners, and
 * tapAll() mounts it, reads its visible text, clicks its visible buttons and returns both as one
 * string. The listeners share the array heard, which tapAll() empties before it clicks, so the
 * order of events counts as well.
 */
import { beforeEach, expect, test } from 'vitest'
import { standIns } from '#dev/look/stand-ins'
import { Container } from '#screen/container'
import { GhostAccount, Hero } from './prompt'

const heard: string[] = []
const listens = (...events: string[]) => Object.fromEntries(events.map((event) => [event, () => heard.push(event)]))
const ghostEvents = listens('tap', 'deleteTap', 'ghostPrimaryButtonTapped', 'ghostSecondaryButtonTapped')
const heroEvents = listens('tap', 'clearTap', 'primaryTap', 'secondaryTap')

const data = {
  HeadlineText: 'Save <i>more</i>',
  SecondaryText: 'Each day',
  PrimaryButtonActionText: 'Yes',
  SecondaryButtonActionText: 'No',
  RepExample: '21.9% APR',
}
/**
 * Listens for "tap" as well, so a prompt's tap that also reached the list would add "the list
 * behind" to the result. No expected string contains it.
 */
const list = Container.create({ vcListeners: { tap: () => heard.push('the list behind') } })

beforeEach(() => {
  standIns()
  list.mount(document.body)
})

/** What a member can read and tap, and what each tap tells. */
function tapAll(prompt: Hero | GhostAccount): string {
  list.add(prompt)
  heard.length = 0
  // biome-ignore lint/performance/useDomNodeTextContent: hidden parts are in the text content too
  const text = prompt.element.innerText.replace(/\s+/g, ' ').trim()
  // Clicks follow document order, which puts the clear button last. Hidden buttons have no
  // offsetParent and are passed over.
  for (const button of prompt.element.querySelectorAll<HTMLElement>('button, [role=button]'))
    if (button.offsetParent) button.click()
  prompt.destroy()
  return [text, ...heard].join(' | ')
}

test.each([
  ['variant_1', 'Save more Each day | tap | deleteTap'],
  ['VARIANT_3', 'Save more Each day Yes No | ghostPrimaryButtonTapped | ghostSecondaryButtonTapped | deleteTap'],
  ['variant_4', 'Save more Each day 21.9% APR | tap | deleteTap'],
  [
    'variant_5',
    'Save more Each day Yes No 21.9% APR | ghostPrimaryButtonTapped | ghostSecondaryButtonTapped | deleteTap',
  ],
  ['variant_6', ' | deleteTap'],
])('a ghost account of %s', (GhostVariant, told) => {
  // Starts as variant_5, with buttons and example, and then changes. A part that setData() failed
  // to take away would show up in the text or among the events.
  const ghost = GhostAccount.create({ vcListeners: ghostEvents, data: { ...data, GhostVariant: 'variant_5' } })
  ghost.setData({ ...data, GhostVariant })
  expect(tapAll(ghost)).toBe(told)
})

test('a hero answers for itself, and offers only the buttons that it has words for', () => {
  const hero = (more: object) => Hero.create({ vcListeners: heroEvents, data: { ...data, ...more } })
  expect(tapAll(hero({}))).toBe('Save more Each day Yes No | tap | primaryTap | secondaryTap | clearTap')
  // Null and an empty string both count as having no words.
  const wordless = { PrimaryButtonActionText: null, SecondaryButtonActionText: '' }
  expect(tapAll(hero(wordless))).toBe('Save more Each day | tap | clearTap')
})
