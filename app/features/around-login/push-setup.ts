import { BrandFooterBar } from '#ccl/component/branding/brand-footer-bar'
import { noticeScreen } from '#ccl/component/content/notice-screen'

/** Says what notifications are good for, before the phone asks whether it may send them. */
export const PushSetup = noticeScreen({
  name: 'Quillmarsh.view.Customer.PushSetup',
  titlebar: { title: 'Push Notifications', titleScreenReaderText: 'Push Notifications' },
  icon: 'limit_notification',
  heading: 'BACT0856',
  text: ['BACT0858', 'BACT0859', 'BACT0857'],
  buttons: [{ text: 'BACT0868', event: 'goOn' }],
  dockedBottom: () => [BrandFooterBar.create()],
})
