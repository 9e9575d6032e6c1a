/*
 * Walks through the help pages, first without a login and then from within the accounts. The first
 * journey opens its own phone for that reason, while the others share the file's phone and login.
 * Calls, documents and web pages leave the application, so they are answered on the phone around
 * it.
 */
import { ACCOUNTS, LOGIN, openPhone, test } from './member'

test('before the login, members find whom to call about a lost card, and the way to their cards', async () => {
  const member = await openPhone({ switches: { shortcut: 'helpandcontact' } })
  await member.reads('Emergency help', "There's a payment I don't recognise")
  await member.taps('Accessibility Statement')
  await member.reads('This app is for everyone')
  await member.presses('Back')

  await member.taps('Lost & stolen cards')
  await member.reads('0808 157 0316')
  // Chosen before the tap on the cards, so that the number dialled begins with +44.
  await member.chooses("I'm abroad")
  await member.taps('Credit cards')
  await member.answers('+441632960323', 'Back to Quillmarsh')
  await member.taps('Log in & Stop or Freeze Cards')
  await member.reads(LOGIN)
})

test('questions lead to answers, documents open to be kept, and somebody is there to chat', async ({ member }) => {
  await member.presses('Help')
  await member.taps('How we keep you secure')
  await member.taps('What will you never ask me?')
  await member.reads("your card's PIN")
  // Two steps back are needed: from the answer to the questions, and from there to the help page.
  await member.presses('Back')
  await member.reads('What if I lose my phone?')
  await member.presses('Back')

  await member.taps('Terms of the app')
  await member.reads('Keeping your money safe')
  await member.taps('Save/print this document')
  await member.answers('terms/banking-app', 'Back to Quillmarsh')
  await member.presses('Back')

  await member.taps('Chat with us')
  await member.answers('Chat with us', 'Close')
  // The button is found by the beginning of its number as a screen reader says it, digit by digit,
  // while the phone shows the number without spaces.
  await member.taps('0 8 0 8')
  await member.answers('08081570280', 'Back to Quillmarsh')
})

test('a prompt tells more before it leads on, and stays away once declined', async ({ member }) => {
  await member.taps('Planning something bigger?')
  await member.reads('For your next big step', 'Representative example')
  await member.taps('Read more on our website')
  await member.answers('quillmarsh.example/loans', 'Back to Quillmarsh')
  await member.taps('Ask me again later')
  await member.noLongerReads('Planning something bigger?')

  await member.taps('ISA allowance to use')
  await member.taps('Protecting your money')
  await member.reads('protected up to £85,000')
  await member.taps('Back to my accounts')
  await member.reads(ACCOUNTS)
})
