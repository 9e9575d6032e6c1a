import { noticeScreen } from '#ccl/component/content/notice-screen'

/** Tells that the passnumber is locked, and what the card reader can do about it. */
export const PassnumberLockedRcaEnabled = noticeScreen({
  name: 'Quillmarsh.view.Security.Login.PassnumberLockedRcaEnabled',
  icon: 'large_bi_col_icon_warning_2_rgb',
  iconColour: 'red-1',
  heading: 'BACT0804',
  text: 'BACT0805',
  buttons: [
    { text: 'BACT0806', event: 'changePassnumber' },
    { text: 'BACT0807', event: 'loginOnce' },
    { text: 'BACT0808', event: 'reRegister' },
  ],
})
