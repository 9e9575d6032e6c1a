/**
 * Builds the help pages' questions, each a title and one string of HTML, in lists named after the
 * place that shows them. A paragraph that starts with `<` goes in as it is, and any other is
 * wrapped in `<p>`: 'Hi' and '<h2>A</h2>' become '<p>Hi</p><h2>A</h2>'. That lets headings and
 * lists stand between paragraphs, but a sentence must not open with a tag, or it loses its `<p>`.
 * Nothing is escaped, so the texts are written as HTML. They are sent as a bundle whose version is
 * a hash of its contents, so a changed word makes a new version.
 */
const faq = (Title: string, ...paragraphs: string[]) => ({
  Title,
  Text: paragraphs.map((paragraph) => (paragraph.startsWith('<') ? paragraph : `<p>${paragraph}</p>`)).join(''),
})

/**
 * Makes a numbered list, whose numbers come from the order of the arguments: `steps('A', 'B')`
 * gives '<ol><li>A</li><li>B</li></ol>'. The result starts with `<`, so `faq` leaves it unwrapped,
 * as it must, because HTML allows no list inside a `<p>`. It has to be an argument of its own
 * there, not part of a sentence.
 */
const steps = (...all: string[]) => `<ol>${all.map((step) => `<li>${step}</li>`).join('')}</ol>`

/**
 * The number is written twice, without spaces for the phone to dial and with them for people to
 * read, and both have to change together. As this starts with a tag, a paragraph needs words
 * before it to get its `<p>`.
 */
const FRAUD_TEAM = '<a href="tel:08081570917">0808 157 0917</a>'
/**
 * Put into the answers while the module loads, so it has to be declared above `faqs`.
 */
const CARE_TEAM = '<a href="tel:08081570280">0808 157 0280</a>'

/** Questions that members ask, by where the help pages show them. */
export const faqs = {
  EmergencyHelpFaqs: [
    faq(
      "There's a payment I don't recognise",
      'Open the account and tap the payment to see who it went to. Shops sometimes go by another name, and some take their money a few days later.',
      `Still don't know it? Freeze your card in Manage cards, and call us on ${FRAUD_TEAM}, at any time of day or night.`,
    ),
    faq(
      'I think I may have been scammed',
      `Call us straight away on ${FRAUD_TEAM}. You've done nothing wrong, and the sooner we know, the more we can do.`,
      '<h2>Until you reach us</h2>',
      steps(
        "Don't send any more money, whatever they say.",
        "Don't answer their calls or messages. Keep them, as they may help us.",
        'If they know your passnumber, change it under Settings.',
      ),
    ),
    faq(
      'I need money and my card is gone',
      `Any of our branches can pay you cash if you bring your passport or driving licence. Too far away? Call us on ${CARE_TEAM}, and we'll find a way.`,
    ),
  ],
  WeAreHereToHelpFaqs: [
    faq(
      'Money worries',
      "Talk to us early. We can look at your payments together, and it won't count against you.",
      `Call ${CARE_TEAM} from 8am to 8pm. If you'd rather talk to somebody else first, a debt charity will help you for free, and won't tell us.`,
    ),
    faq(
      'When someone has died',
      `We're sorry for your loss. Call us on ${CARE_TEAM} when you're ready, and one person will look after everything.`,
      "<h2>What we'll ask you for</h2>",
      '<ul><li>their full name and last address</li><li>the death certificate, or a photo of it</li><li>the will, if there is one</li></ul>',
    ),
    faq(
      "Managing someone else's money",
      'With a power of attorney you can see their accounts and pay their bills. Bring it to a branch, or send us a certified copy. It takes us about five working days.',
    ),
  ],
  WhatCanIDoOnTheAppFaqs: [
    faq(
      'How do I pay someone new?',
      steps(
        'Tap Payments, and then Pay or move money.',
        'Enter their name, sort code and account number. We check that they belong together.',
        'Say how much and when, and confirm.',
      ),
    ),
    faq(
      'How do I cancel a Direct Debit?',
      "Open the account, choose View & cancel payments and tap the one you no longer need. Please tell the company, too: they won't hear it from us.",
    ),
    faq(
      'Can I change my address here?',
      "Yes, under Settings, Your details. We'll ask you to prove that it's you, and then change it for all your accounts.",
    ),
  ],
  HowDoSavingsGoalsWorkFaqs: [
    faq(
      'What is a savings goal?',
      "An amount, a day and a picture of what you're saving for. We show you how far you've come, and how far you should be today.",
    ),
    faq(
      'Can I have more than one?',
      'One for each savings account. Open another account, and it can have a goal as well.',
    ),
    faq('What if I miss it?', 'Nothing happens. Change the day or the amount whenever you like.'),
  ],
  HowWeKeepYouSecureFaqs: [
    faq(
      "How do you know it's me?",
      'We ask for something you know, and check that it comes from a phone that you have set up. For some things we ask for your card reader as well.',
    ),
    faq(
      'What will you never ask me?',
      "Whoever asks for one of these isn't us, even if they know your name and your balance:",
      "<ul><li>your whole passnumber</li><li>your card's PIN</li><li>to move your money to keep it safe</li></ul>",
    ),
    faq(
      'What if I lose my phone?',
      `Nobody gets in without your passnumber. Call us on ${CARE_TEAM}, and we'll take the phone off your list.`,
    ),
  ],
}
