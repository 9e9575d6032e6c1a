import { noticeScreen } from '#ccl/component/content/notice-screen'
import type { IconName } from '#ccl/icons'
import { contentText } from '#framework/cms'
import { model } from '#framework/view-model'
import { flag, text, wording } from '#screen/fields'

class SecureMessageViewModel extends model({
  header: wording(),
  body: wording(),
  /** Names the pictures and texts that go with it. */
  type: text(),
  approvebuttontext: text(),
  rejectbuttontext: text(),
  cancelbuttontext: text(),
  showcancelbutton: flag(false),
}) {}

/** Asks a member whether it was them who did something elsewhere. */
export const SecureMessage = noticeScreen({
  name: 'Quillmarsh.view.Security.SecureMessage.SecureMessage',
  model: SecureMessageViewModel,
  titlebar: () => ({ title: contentText('BACT0892'), leftBtn: null }),
  tabNavigation: { index: null },
  // The drawings come with the texts.
  icon: ({ type }) => (type ? (`SecureAuth_${type}_SecureMessageIcon` as IconName) : 'large_icon_info'),
  heading: (m) => m.header,
  text: (m) => m.body,
  buttons: [
    { text: (m) => m.approvebuttontext, event: 'approve' },
    { text: (m) => m.rejectbuttontext, event: 'refuse', kind: 'red' },
    { text: (m) => (m.showcancelbutton ? m.cancelbuttontext : null), event: 'callOff' },
  ],
})
