import { noticeScreen } from '#ccl/component/content/notice-screen'

/** Reminds a member that statements need no paper. */
export const PaperlessPrompt = noticeScreen({
  name: 'Quillmarsh.view.Security.PaperlessPrompt.PaperlessPrompt',
  titlebar: { leftBtn: null, rightBtn: 'logout' },
  icon: 'paperless',
  iconColour: 'green-1',
  heading: 'Have you gone paperless yet?',
  text: "With so much through the door these days, it's nice to know you can see your recent Quillmarsh account activity just by logging in to our app – and get your full statements in our Internet Bank.",
  buttons: [
    { text: 'Update paperless settings', event: 'updatePaperless' },
    { text: 'Go to my accounts', event: 'goToAccounts', maskOnTap: true },
  ],
})
