import { noticeScreen } from '#ccl/component/content/notice-screen'

/** Tells members with an iPhone that they can pay with it. */
export const ApplePayPrompt = noticeScreen({
  name: 'Quillmarsh.view.Accounts.Card.ApplePayPrompt',
  titlebar: { title: 'Apple Pay', titleScreenReaderText: 'Apple Pay' },
  icon: 'add_to_apple_wallet',
  heading: 'BACT0966',
  text: 'BACT0967',
  buttons: [
    { text: 'Go to Manage Cards', event: 'manageCards' },
    { text: 'Not right now', event: 'goOn', maskOnTap: true },
  ],
})
