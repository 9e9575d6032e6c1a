const faq = (Title: string, ...paragraphs: string[]) => ({
  Title,
  Text: paragraphs.map((paragraph) => `<p>${paragraph}</p>`).join(''),
})

/** Questions that members ask, by where the help pages show them. */
export const faqs = {
  EmergencyHelpFaqs: [
    faq(
      "I've lost my card",
      "Freeze it in Manage cards while you look for it. If it doesn't turn up, report it there, and we'll send you a new one.",
    ),
    faq(
      "There's a payment I don't recognise",
      'Tap it to see who it went to. Shops sometimes go by another name.',
      "Still don't know it? Call us on 0800 496 0917, at any time of day or night.",
    ),
    faq(
      'I think I may have been scammed',
      "Call us straight away on 0800 496 0917. You've done nothing wrong, and the sooner we know, the more we can do.",
    ),
  ],
  WeAreHereToHelpFaqs: [
    faq('Money worries', "Talk to us early. We can look at your payments together, and it won't count against you."),
    faq(
      'When someone has died',
      "We're sorry for your loss. Call us when you're ready, and one person will look after everything.",
    ),
  ],
  WhatCanIDoOnTheAppFaqs: [
    faq('Look after your money', 'See your balances, pay people, move money and cancel what you no longer need.'),
    faq('Look after your details', 'Change your address, your phone numbers and how we write to you.'),
  ],
  HowDoSavingsGoalsWorkFaqs: [
    faq(
      'What is a savings goal?',
      "An amount, a day and a picture of what you're saving for. We show you how far you've come.",
    ),
    faq('What if I miss it?', 'Nothing happens. Change the day or the amount whenever you like.'),
  ],
  HowWeKeepYouSecureFaqs: [
    faq(
      'How do you know it is me?',
      'We ask for something you know, and check that it comes from a phone that you have set up.',
    ),
    faq("What you'll never ask me", "For your whole passnumber, your card's PIN, or to move money to keep it safe."),
  ],
}
