/*
 * Defines the notices for members who can't approve a message because their passnumber or card
 * reader is of no use to them. The first two share a model and the buttons in `ways`, whose texts
 * depend on that model and are null where a button does not apply. Buttons only name events, so
 * what follows is up to whoever listens.
 */
import { noticeScreen } from '#ccl/component/content/notice-screen'
import { contentText } from '#framework/cms'
import { model } from '#framework/view-model'
import { authText } from '#messages/verification'
import { flag, text } from '#screen/fields'

/**
 * As it starts out, with no reader and nothing to call off, the model gives texts to Re-register
 * and Close alone.
 */
class TroubleViewModel extends model({
  /** The member can choose a new passnumber with their card reader. */
  rcaIsAvailable: flag(false),
  authType: text(),
  callOffText: text(),
  canCallOff: flag(false),
}) {}

type Trouble = TroubleViewModel['$values']

/**
 * `withReader('Continue')` makes a function that gives 'Continue' to those with a reader and null
 * to the others.
 */
const withReader = (words: string) => (m: Trouble) => (m.rcaIsAvailable ? words : null)

/** Without a passnumber that works nobody can approve: they get a new one, call off what they were about to do, or leave it. */
const ways = {
  continue: { text: withReader('Continue'), event: 'changePassnumber', kind: 'primary' },
  reRegister: {
    // The reverse of `continue`, under the same condition, so exactly one of the two has a text.
    text: (m: Trouble) => (m.rcaIsAvailable ? null : 'Re-register'),
    event: 'reRegister',
    kind: 'primary',
  },
  cancel: {
    // Shares its condition with `close`, the other way round. The words come from the model, since
    // what is called off differs.
    text: (m: Trouble) => (m.canCallOff ? m.callOffText : null),
    event: 'callOff',
    kind: 'link',
  },
  close: { text: (m: Trouble) => (m.canCallOff ? null : 'Close'), event: 'close', kind: 'link' },
} as const

export const ForgottenPassnumberSecureMessage = noticeScreen({
  name: 'Quillmarsh.view.Security.SecureMessage.ForgottenPassnumberSecureMessage',
  model: TroubleViewModel,
  titlebar: () => ({ title: contentText('BACT0909') }),
  icon: 'large_bi_col_icon_warning_2_rgb',
  iconColour: 'red-1',
  heading: 'BACT0915',
  text: (m) => authText(m.authType, m.rcaIsAvailable ? 'ForgottenPassnumberRcaBody' : 'ForgottenPassnumberNoRcaBody'),
  buttons: [ways.continue, ways.reRegister, ways.cancel, ways.close],
})

/**
 * Unlike the notice above, this one has a way on for members who could use a reader but don't have
 * it with them.
 */
export const PassnumberBlockedSecureMessage = noticeScreen({
  name: 'Quillmarsh.view.Security.SecureMessage.PassnumberBlockedSecureMessage',
  model: TroubleViewModel,
  titlebar: () => ({ title: contentText('BACT0893') }),
  icon: 'icon_information_error',
  iconColour: 'red-1',
  heading: 'BACT0894',
  text: (m) => authText(m.authType, m.rcaIsAvailable ? 'LockedPassnumberRcaBody' : 'LockedPassnumberNoRcaBody'),
  buttons: [
    ways.continue,
    ways.reRegister,
    { text: withReader("I don't have my card reader"), event: 'goOnWithoutReader', kind: 'secondary' },
    ways.cancel,
    ways.close,
  ],
})

/**
 * Its buttons are the same for everybody, so the model needs only what chooses the body text.
 */
export const NoCardReaderSecureMessage = noticeScreen({
  name: 'Quillmarsh.view.Security.SecureMessage.NoCardReaderSecureMessage',
  model: model({ authType: text() }),
  titlebar: () => ({ title: contentText('BACT0893') }),
  icon: 'icon_information_error',
  iconColour: 'red-1',
  heading: 'BACT0901',
  text: (m) => authText(m.authType, 'NoCardReaderBody'),
  buttons: [
    { text: 'Re-register', event: 'reRegister' },
    { text: 'Cancel', event: 'callOff', kind: 'link' },
  ],
})
