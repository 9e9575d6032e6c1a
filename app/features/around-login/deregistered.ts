import { noticeScreen } from '#ccl/component/content/notice-screen'

/** This phone is the member's no more, and nothing of them is left on it. */
export const Deregistered = noticeScreen({
  name: 'Quillmarsh.view.Customer.ManageDevices.Success',
  showInSubContainer: true,
  icon: 'icon_information_success',
  iconColour: 'positive-positive',
  heading: 'BACT0587',
  text: 'BACT0597',
  buttons: [{ text: 'Register device', event: 'registerDevice', sendNavigationData: true }],
})
