/*
 * Builds the two notices around setting up a phone: one before it, for a newly registered member,
 * and one after it has succeeded. The first changes with its view model, from waiting to ready or
 * failed, as the controller fills it in. The buttons send events that the enrolment controller
 * hears.
 */
import { BrandFooterBar } from '#ccl/component/branding/brand-footer-bar'
import { noticeScreen } from '#ccl/component/content/notice-screen'
import { model } from '#framework/view-model'
import { flag } from '#screen/fields'
import { arrival } from '../shared/filled-later'

/**
 * A function, so a bar is created for a screen when it asks for one, and the two screens don't
 * share an instance.
 */
const footer = { dockedBottom: () => [BrandFooterBar.create()] }

/** A new member of the online bank sets up their phone next, once the service has said how they can. */
export const SetupDeviceForEnrolment = noticeScreen({
  name: 'Quillmarsh.view.Security.Enrolment.SetupDeviceForEnrolment',
  model: model({ ...arrival, isOnlyRCAEnabled: flag(false) }),
  ...footer,
  icon: 'mobile',
  heading: 'BACT0827',
  text: [
    (m) =>
      m.hasFailed
        ? "You're registered for online banking, but we can't set up this phone yet. Please check your connection and try again."
        : 'BACT0828',
    (m) => (m.isOnItsWay || m.hasFailed ? null : m.isOnlyRCAEnabled ? 'BACT0830' : 'BACT0829'),
  ],
  buttons: [
    { text: (m) => (m.isOnItsWay || m.hasFailed ? null : 'BACT0831'), event: 'setUpPhone' },
    { text: (m) => m.hasFailed && 'Try again', event: 'tryAgain', kind: 'primary' },
  ],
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
    { text: 'Log in', event: 'login' },
    { text: 'Take the tour', event: 'takeTour' },
  ],
})
