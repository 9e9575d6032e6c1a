/*
 * Declares the four screens of a suspected scam: the block, the two questions in turn, and the
 * stop. None has a left button in its title bar, so the member moves on only by the buttons on the
 * screen.
 */
import { dialNumber, PhoneNumbers } from '#messages/telephone'
import { stoppedScreen, warningScreen } from '../../shared/scam-screens'

// The society takes a payment for a scam: it has blocked it, or asks the member twice before it lets it go.

const answers = { stop: 'Stop this payment', goOn: 'Continue with high risk payment' }

/**
 * Dials by itself, without the journey; only leaving is left to a listener.
 */
export const ScamBlock = stoppedScreen({
  name: 'Quillmarsh.view.Payments.Scam.ScamBlock',
  titlebar: { title: 'Payment blocked', leftBtn: null },
  icon: 'blocked_card',
  heading: 'BACT0963',
  text: 'BACT0964',
  call: { text: 'Call us now', handler: () => dialNumber(PhoneNumbers.FraudSupport) },
  leave: 'Back to accounts',
})

export const ScamChallenge = warningScreen({
  ...answers,
  name: 'Quillmarsh.view.Payments.Scam.ScamChallenge',
  titlebar: { title: 'Scam warning', leftBtn: null },
  heading: 'BACT0953',
  sheet: 'BACT0954',
  caution: 'BACT0955',
})

/**
 * Comes after the first challenge was accepted, with the same two button texts.
 */
export const ScamChallengeFinal = warningScreen({
  ...answers,
  name: 'Quillmarsh.view.Payments.Scam.ScamChallengeFinal',
  titlebar: { title: 'Accept risk', leftBtn: null },
  heading: 'BACT0956',
  text: 'BACT0957',
  caution: 'BACT0958',
})

export const ScamStop = stoppedScreen({
  name: 'Quillmarsh.view.Payments.Scam.ScamStop',
  titlebar: { title: 'Payment Stopped', leftBtn: null },
  heading: 'BACT0959',
  sheet: 'BACT0960',
  caution: 'BACT0961',
  smallPrint: 'BACT0962',
  leave: 'Back to accounts',
})
