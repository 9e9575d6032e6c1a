/*
 * Plays one session in a real WebKit browser, from the passnumber to a finished transfer, and is
 * left out where hasWebKit says no. The steps share one member and one screen, so each begins
 * where the last one ended.
 */
import { test } from 'vitest'
import { hasWebKit, WEBKIT_PACKAGES } from '#tools/webkit'
import { openOlderIPhone } from './older-iphone'

const isPlayed = hasWebKit()
if (!isPlayed) {
  const leftOut = `The journey on an older iPhone is left out, since its browser can't be had (Debian: ${WEBKIT_PACKAGES.join(', ')}).`
  // In CI the throw fails the run, so that a missing browser can't pass for a skipped test;
  // elsewhere the reason is only printed.
  if (process.env.CI) throw new Error(leftOut)
  console.log(leftOut)
}

test.runIf(isPlayed)('on an older iPhone, a member reads a statement and moves money', async () => {
  const member = await openOlderIPhone()
  await member.reads('Please enter the following numbers from your passnumber')
  await member.entersPassnumber()
  await member.reads('Here are your Quillmarsh accounts', '£2,146.36')
  await member.taps('Everyday account')
  await member.reads('Activity from', 'Copperleaf Coffee')
  await member.taps('Pay or move money')
  await member.taps('One of your Quillmarsh accounts')
  await member.taps('Rainy day')
  await member.types('Amount', '20')
  await member.taps('Next')
  await member.taps("I've checked the details")
  await member.taps('Make transfer')
  await member.reads("You've moved your money", "It's in your Rainy day now.")
})
