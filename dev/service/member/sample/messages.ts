/*
 * Writes the questions about card purchases, waiting or expired. Their ids differ across both
 * lists because the `buying` member gets the two together, and the card endings match those in
 * `sampleCards`.
 */
import type { SecureMessage } from '../member'

/** Purchases that wait for the member to say that it was them. */
export function waitingMessages(): SecureMessage[] {
  return [
    message('m1', 'waiting', '£64.20 at The Paper Heron', 'from your Everyday account, with the card ending in 7314'),
    message('m2', 'waiting', '£219.00 at Brightwater Sheds', 'with your Member credit card ending in 4821'),
  ]
}

/** Those that nobody answered in time. */
export function missedMessages(): SecureMessage[] {
  return [
    message('m3', 'expired', '£38.50 at The Lantern Cinema', 'with your Member credit card ending in 4821'),
    message('m4', 'expired', '£12.99 at Nightjar', 'from your Everyday account, with the card ending in 7314'),
  ]
}

function message(id: string, status: SecureMessage['status'], purchase: string, card: string): SecureMessage {
  // Both texts go into the HTML as they stand, so they have to be written as markup.
  const body = `<p>Are you buying something for <b>${purchase}</b>, ${card}?</p>`
  return { id, type: 'CardPayment', header: 'Is this you?', body, status }
}
