import { BrandFooterBar } from '#ccl/component/branding/brand-footer-bar'
import { noticeScreen } from '#ccl/component/content/notice-screen'
import { model } from '#framework/view-model'
import { flag } from '#screen/fields'

const footer = { dockedBottom: () => [BrandFooterBar.create()] }

/** A new member of the online bank sets up their phone next. */
export const SetupDeviceForEnrolment = noticeScreen({
  name: 'Quillmarsh.view.Security.Enrolment.SetupDeviceForEnrolment',
  model: model({ isOnlyRCAEnabled: flag(false) }),
  ...footer,
  icon: 'mobile',
  heading: 'BACT0827',
  text: ['BACT0828', (m) => (m.isOnlyRCAEnabled ? 'BACT0830' : 'BACT0829')],
  buttons: [{ text: 'BACT0831', event: 'onSetupDeviceForEnrolment' }],
})

/** The phone is the member's. */
export const EnrolmentComplete = noticeScreen({
  name: 'Quillmarsh.view.Security.Enrolment.EnrolmentComplete',
  extendedTimeout: true,
  ...footer,
  icon: 'icon_information_success',
  iconColour: 'positive-positive',
  iconScreenReaderText: 'Enrolment Complete',
  heading: 'BACT0786',
  text: 'BACT0793',
  buttons: [
    { text: 'Log in', event: 'tapLogin' },
    { text: 'Take the tour', event: 'tapTour' },
  ],
})
