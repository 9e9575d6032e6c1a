/*
 * Puts a member before the two questions of PromptsController on a played phone, and checks what
 * is offered and where the answers lead. The phone plays the service and the storage, and writes
 * down the steps taken. The tests read the buttons from the current screen and the journey from
 * these steps, while spies on PhoneStorage tell what is remembered for another time.
 */
import { expect, test, vi } from 'vitest'
import { display } from '#framework/display'
import { session } from '#framework/session'
import { RCAStatus } from '#model/enums/security'
import { PhoneStorage } from '#phone/storage'
import { enter, playPhone, steps, tap } from '#shell/fixture'
import { PromptsController } from './prompts-controller'

const NUMBER = 'Customer/MySettingsSca/RetrievePhoneNumber'
const known = { Success: true, Data: { ContactPhoneType: 3, DialingCode: '0', Number: '7700900123' } }
/**
 * An answer without data is still an answer, so the card reader decides whether a number can be
 * added. A failure (500) passes the question by even with a reader.
 */
const unknown = { Success: true, Data: null }

const CONFIRM = "Yes, that's my number"
const SKIP = 'Skip and do this later'

test.each([
  ['a card reader and a number', RCAStatus.RCAEnabled, known, [CONFIRM, 'Update my number', SKIP]],
  ['a card reader and no number', RCAStatus.RCAEnabled, unknown, ['Add my number', SKIP]],
  ['a number alone', RCAStatus.NotRCAEnabled, known, [CONFIRM, "I'll update in the Internet Bank later"]],
  ['neither', RCAStatus.RCAClosed, unknown, null],
  ['nothing that can be found out', RCAStatus.RCAEnabled, 500, null],
])('a member with %s', async (_, reader, answer, offers) => {
  const happened = await playPhone({ service: { [NUMBER]: answer } })
  session.setRcaStatus(reader)
  await enter(PromptsController).showPhoneNumberPrompt()
  // Without a question the number is still asked for once, and then the journey moves on.
  if (!offers) return expect(steps(happened)).toEqual([NUMBER, 'next stage'])
  const buttons = [...display.currentView!.body.querySelectorAll('button')].filter((one) => one.checkVisibility())
  expect(buttons.map(({ textContent }) => textContent)).toEqual(offers)
})

test.each([
  [CONFIRM, true, 'next stage'],
  ['Update my number', true, '> personaldetails?updatePhoneNumber=true'],
  [SKIP, false, 'next stage'],
])('"%s" is an answer for good: %s', async (words, isAnswer, next) => {
  // Where the spy of an earlier row still stands, spyOn gives back the same one with its calls, so
  // they are cleared first.
  const keep = vi.spyOn(PhoneStorage, 'setPhoneNumberPromptStatus').mockClear()
  const happened = await playPhone({ service: { [NUMBER]: known } })
  await enter(PromptsController).showPhoneNumberPrompt()
  tap(words)
  // Skipping stores nothing, which leaves the question open for another time.
  expect(keep.mock.calls).toEqual(isAnswer ? [[true]] : [])
  expect(steps(happened).at(-1)).toBe(next)
})

test('a member is reminded once that statements need no paper', async () => {
  const keep = vi.spyOn(PhoneStorage, 'setPaperlessPromptDate')
  let happened = await playPhone({ stored: { 'PAPERLESS PROMPT DATE': '1' } })
  await enter(PromptsController).showPaperlessPrompt()
  // The date is emptied as soon as the screen is shown, before the member has tapped anything.
  expect(keep).toHaveBeenCalledExactlyOnceWith('')
  tap('Update paperless settings')
  expect(steps(happened).at(-1)).toBe('> paperlessstatements')

  happened = await playPhone()
  await enter(PromptsController).showPaperlessPrompt()
  expect(steps(happened)).toEqual(['next stage'])
})
