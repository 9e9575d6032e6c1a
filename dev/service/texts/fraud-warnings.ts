/** What a payment is for, with what a scammer would say about it. */
export const PURPOSES = {
  Friend: [
    'Is it really your friend?',
    'Call them on a number you already have. Messages that ask for help with money often come from someone else.',
  ],
  Item: [
    'Have you seen what you are buying?',
    'Try to see it before you pay. Be wary of a price that is hard to believe.',
  ],
  TradesPerson: [
    'Do you know who is doing the work?',
    'Pay when the work is done, and ask people you trust about the firm.',
  ],
  HousePurchase: [
    'Call your solicitor before you pay',
    'Scammers send new bank details that look as if they came from a solicitor. Check them by phone.',
  ],
  Bill: [
    'Have the bank details changed?',
    'Call the company on the number of an old bill, and ask whether the details are theirs.',
  ],
  Crypto: [
    'Is somebody helping you with this?',
    'If anyone else opened your wallet or can see your screen, it is a scam.',
  ],
  Invest: [
    'Is it too good to be true?',
    "Look the firm up on the regulator's register, and call it on the number you find there.",
  ],
} as const

/** How the member was contacted. */
export const CHANNELS = {
  Email: 'It is easy to send an email in the name of somebody else.',
  InPerson: 'Take your time. Anyone honest will be happy to wait.',
  Phone: 'Put the phone down. A call can look as if it came from a number you trust.',
  Post: 'A letter can be forged, too.',
  SocialMedia: 'Profiles can be copied, and good reviews can be bought.',
  Website: 'Check the address of the website, letter by letter.',
  WhatsApp: 'A new number with an old name is often a scam.',
} as const

/** When a member had better not pay. */
export const STOP_IF =
  "<h2>Please stop, if:</h2><ul><li>someone has called, texted or emailed you about this payment</li><li>you're being rushed</li><li>you haven't seen what you're paying for</li></ul>"

/**
 * Wraps each paragraph in `<p>` without looking at it, so only text and inline tags may go in; a
 * heading or a list would end up inside a paragraph. The title stays bare, and whoever shows it
 * adds the heading, as the consent warnings do with `<h2>`.
 */
const warning = (Title: string, ...paragraphs: string[]) => ({
  Title,
  Body: paragraphs.map((paragraph) => `<p>${paragraph}</p>`).join(''),
})

/**
 * Follows the keys of `PURPOSES`. A new purpose gets its fraud warnings by itself, but the consent
 * warnings won't compile until their `KEYS` have a row for it.
 */
type Purpose = keyof typeof PURPOSES
/**
 * A new channel also reaches `fraudWarnings` by itself. The `ORDER` of the consent warnings is
 * checked for wrong names alone, so a channel has to be added there by hand, with a key in each
 * row.
 */
type Channel = keyof typeof CHANNELS

/**
 * The purpose gives the title and the first paragraph, the channel the second. 'Bill' with 'Post'
 * is titled 'Have the bank details changed?' and ends with the line about forged letters;
 * `fraudWarnings` files it under 'BillPost'.
 */
export function scamWarning(purpose: Purpose, channel: Channel) {
  // `as const` makes each entry a pair, so both parts are known to be there.
  const [title, advice] = PURPOSES[purpose]
  return warning(title, advice, CHANNELS[channel])
}

/** One warning for each purpose and each way of being contacted. */
export const fraudWarnings = {
  ...Object.fromEntries(
    (Object.keys(PURPOSES) as Purpose[]).flatMap((purpose) =>
      (Object.keys(CHANNELS) as Channel[]).map((channel) => [purpose + channel, scamWarning(purpose, channel)]),
    ),
  ),
  Own: warning(
    'Is the account really yours?',
    "We'll never ask you to move money to keep it safe. If someone has, it's a scam.",
  ),
  // The application looks it up under this spelling.
  FriendAlredyHadThem: warning(
    PURPOSES.Friend[0],
    'Even details that you already had may be out of date. Check them with your friend.',
  ),
}
