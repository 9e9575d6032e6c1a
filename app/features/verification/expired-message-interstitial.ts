import { noticeScreen } from '#ccl/component/content/notice-screen'
import { contentText } from '#framework/cms'

/** Tells a member at the login that they have missed a message. */
export const ExpiredMessageInterstitial = noticeScreen({
  name: 'Quillmarsh.view.Security.SecureMessage.ExpiredMessageInterstitial',
  titlebar: () => ({ title: contentText('BACT0892'), leftBtn: 'closeifchild', rightBtn: 'logout' }),
  icon: 'messages',
  heading: 'BACT0920',
  text: 'BACT0921',
  buttons: [
    { text: 'Go to messages', event: 'seeMessages', maskOnTap: false },
    { text: 'Go to my accounts', event: 'goOn', maskOnTap: false },
  ],
})
