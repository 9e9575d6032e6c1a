/*
 * Builds the four help screens of enrolment, for a missing or wrong mobile number and for a
 * blocked or forgotten passnumber. They share one view model, whose single flag comes from the
 * controller and picks the wording and buttons. Apart from calling, what a member presses goes
 * back to the controller as an event.
 */
import { BrandFooterBar } from '#ccl/component/branding/brand-footer-bar'
import { noticeScreen } from '#ccl/component/content/notice-screen'
import { contentText } from '#framework/cms'
import { model } from '#framework/view-model'
import { dialNumber } from '#messages/telephone'
import { flag } from '#screen/fields'

/** What helps a member depends on whether they have a card reader. */
class HelpViewModel extends model({ rcaEnabled: flag(false) }) {}

/**
 * Returns a function of the view model, so the choice is made from the flag the screen was given.
 * Null on one side stands for nothing to show in that case.
 */
const either = (withReader: string | null, without: string | null) => (m: { rcaEnabled: boolean }) =>
  m.rcaEnabled ? withReader : without

/**
 * The number is looked up when the button is pressed, not when the module loads.
 */
const call = { handler: () => dialNumber(contentText('BACT0316')) }
const callUs = () => `Call ${contentText('BACT0316')}`
const footer = { dockedBottom: () => [BrandFooterBar.create()] }

/** There is nowhere to send a code to. */
export const NoMobileNumber = noticeScreen({
  name: 'Quillmarsh.view.Security.Enrolment.NoMobileNumber',
  model: HelpViewModel,
  titlebar: {},
  ...footer,
  icon: 'mobile',
  heading: 'Please let us know your mobile number',
  text: [either('BACT0780', 'BACT0799'), 'BACT0781', either('BACT0782', null)],
  buttons: [
    { text: callUs, ...call },
    { text: either('Use card reader', null), event: 'useCardReader' },
  ],
  smallPrint: 'BACT0783',
})

/**
 * Re-register is listed twice with opposite conditions, so only one of the two has a text. It is
 * the primary button only for a member without a reader, who has no other way on.
 */
export const PassnumberBlocked = noticeScreen({
  name: 'Quillmarsh.view.Security.Enrolment.PassnumberBlocked',
  model: HelpViewModel,
  titlebar: {},
  reportsFailedChecks: true,
  ...footer,
  icon: 'icon_information_error',
  iconColour: 'red-1',
  heading: "Sorry, we couldn't verify you",
  text: either('BACT0777', 'BACT0778'),
  buttons: [
    { text: either('Use my card reader', null), event: 'useCardReader' },
    { text: either('Re-register', null), event: 'reRegister' },
    { text: either(null, 'Re-register'), event: 'reRegister', kind: 'primary' },
  ],
})

/**
 * Shared by the two screens that open from an entry and whose left button closes them and goes
 * back to it.
 */
const overTheEntry = { showInSubContainer: true, titlebar: { leftBtn: 'closebutgoback' }, model: HelpViewModel }

export const ForgottenPassnumber = noticeScreen({
  name: 'Quillmarsh.view.Security.Enrolment.ForgottenPassnumber',
  ...overTheEntry,
  icon: 'question_mark',
  heading: 'BACT0800',
  text: [either('BACT0801', 'BACT0802'), either('BACT0779', null)],
  buttons: [
    { text: either('Set up app using a card reader', null), event: 'useCardReader' },
    { text: either('Re-register', null), event: 'reRegister' },
    { text: either(null, 'Re-register'), event: 'reRegister', kind: 'primary' },
  ],
})

/**
 * The call button is split in two like Re-register elsewhere: primary without a reader, plain
 * beside the reader button with one.
 */
export const IncorrectMobileNumber = noticeScreen({
  name: 'Quillmarsh.view.Security.Enrolment.IncorrectMobileNumber',
  ...overTheEntry,
  icon: 'mobile',
  heading: 'BACT0794',
  text: [either('BACT0795', null), either('BACT0796', null), either('BACT0797', 'BACT0781')],
  buttons: [
    { text: either('Use a card reader', null), event: 'useCardReader' },
    { text: (m) => (m.rcaEnabled ? callUs() : null), ...call },
    { text: (m) => (m.rcaEnabled ? null : callUs()), ...call, kind: 'primary' },
  ],
  smallPrint: 'BACT0783',
})
