/*
 * Follows sessions to their end: by silence, by sleep and by logging out. Each test opens its own
 * phone and enters the passnumber itself, since what happens around the login is part of what it
 * looks at. The last one also searches the application's memory for what the member has left
 * there.
 */
import { expect, test } from 'vitest'
import { ACCOUNTS, LOGIN, type Member, openPhone } from './member'

/** In seconds: a little more than it takes until the phone asks, and from there until it logs the member out. */
const UNTIL_WARNING = 256
const UNTIL_END = 31

test('who says so stays logged in, and who has gone away does not', async () => {
  const member = await openPhone()
  await member.entersPassnumber()
  await member.reads(ACCOUNTS)
  await member.pauses(UNTIL_WARNING)
  await member.answers('Are you still there?', 'Yes')
  // Long enough for the old countdown to run out, had Yes not ended it.
  await member.pauses(UNTIL_END)
  await member.reads(ACCOUNTS)
  // Nobody is left before their accounts because they have no network.
  await member.phone.context().setOffline(true)
  // Nobody answers this time, so both waits go by in one: 256 + 31 = 287 seconds.
  await member.pauses(UNTIL_WARNING + UNTIL_END)
  await member.reads("We've logged you out")
  await member.phone.context().setOffline(false)
  await member.taps('Log back in')
  await member.reads(LOGIN)
})

test('on Android, Back closes what lies on top before it leads out, and a long sleep ends the session', async () => {
  const member = await openPhone({ switches: { platform: 'Android' } })
  await member.taps('Forgotten passnumber')
  await member.reads("If you've forgotten your passnumber")
  await member.presses('Back')
  await member.entersPassnumber()
  await member.reads(ACCOUNTS)
  await member.presses('Back')
  await member.answers('Log out', 'Cancel')

  await member.does('Sleep')
  await member.answers('Asleep', 'Wake')
  await member.reads(ACCOUNTS)
  // The short sleep above kept the session. This one lasts 287 seconds, longer than both waits
  // together, so waking must show the log-out.
  await member.does('Sleep')
  await member.pauses(UNTIL_WARNING + UNTIL_END)
  await member.answers('Asleep', 'Wake')
  await member.reads("We've logged you out")
})

/** Every text within reach of the application's journeys, which live on after a log-out. */
const remembered = ({ phone }: Member) =>
  phone.frames()[1]!.evaluate(() => {
    const texts: string[] = []
    // A Set also visits what is added to it during the loop and takes nothing twice. So the walk
    // reaches every depth and still ends where objects refer to each other.
    const found = new Set<unknown>([Reflect.get(window, 'Quillmarsh').app.controllers])
    for (const one of found) {
      if (typeof one === 'string') texts.push(one)
      if (typeof one !== 'object' || one === null || one instanceof Node) continue
      // Object.values finds nothing in a Map's entries, so its values are asked for separately.
      for (const part of one instanceof Map ? one.values() : Object.values(one)) found.add(part)
    }
    return texts.join('\n')
  })

test('after a log-out no journey remembers whose accounts it has shown', async () => {
  const member = await openPhone()
  const own = /fenwick|41207733/i
  await member.entersPassnumber()
  await member.reads(ACCOUNTS)
  for (const [route, text] of [
    ['personaldetails', 'alex.fenwick@example.com'],
    ['cardlist', 'Report lost or stolen'],
    ['getPayees', 'Tamsin Reed'],
    ['manageauthorisationslist', 'Pennywise Budgets'],
  ] as const) {
    await member.opens(route)
    await member.reads(text)
  }
  // Shows that the search does find the member while they are logged in. Without it, a walk that
  // found nothing would pass the check at the end.
  expect(await remembered(member)).toMatch(own)
  await member.presses('Accounts')
  await member.presses('Back')
  await member.answers('Log out', 'OK')
  await member.reads("You're now logged out")
  await expect.poll(() => remembered(member)).not.toMatch(own)
})
