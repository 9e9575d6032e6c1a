/** The texts of the help pages. */
export const helpTexts: Record<string, string> = {
  BACT0094: 'Help',
  BACT0276: 'What can I do in the app?',
  BACT0277: 'How do you keep me safe?',
  BACT0280: '0800 496 0280',
  BACT0281: 'Chat with us',
  BACT0283: 'Find a branch',
  BACT0284:
    "<p>We can't see your accounts until you've told us who you are. Please have your customer number ready when you call.</p>",
  BACT0288: `<h2>This app is for everyone</h2><p>You can use it with a screen reader, with large text and without colours. We test each screen that way.</p><p>Something doesn't work for you? Please tell us on <a href="tel:08004960280">0800 496 0280</a>, and we'll put it right.</p>`,
  BACT0334: 'https://www.quillmarsh.example/help',
  BACT0335: 'https://www.quillmarsh.example/branches',
  BACT0337: 'In a hurry',
  BACT0338: 'About the app',
  BACT0339: 'When life changes',
  BACT0340: 'Talk to us',
  BACT0341: 'The small print',
  BACT0358: 'How do savings goals work?',
  BACT0610: 'Terms of the Internet Bank',
  BACT0612: 'Terms of the app',
  BACT0617:
    '<p>Calling from abroad? Our numbers there start with +44. Your phone company may charge you for the call.</p>',
  BACT0618:
    "<p>We're here from 8am to 8pm, every day. If it's about a lost card or a payment that you don't recognise, call at any time.</p>",
}
