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
  approveText: text(),
  refuseText: text(),
  callOffText: text(),
  canCallOff: flag(false),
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
    { text: (m) => m.approveText, event: 'approve' },
    { text: (m) => m.refuseText, event: 'refuse', kind: 'red' },
    { text: (m) => (m.canCallOff ? m.callOffText : null), event: 'callOff' },
  ],
})
