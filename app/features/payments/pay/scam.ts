import { BasicMessage } from '#ccl/component/content/basic-message'
import { noticeScreen } from '#ccl/component/content/notice-screen'
import { content } from '#framework/cms'
import { ViewController } from '#framework/view-controller'
import { dialNumber, PhoneNumbers } from '#messages/telephone'

// The society takes a payment for a scam: it has blocked it, or asks the member twice before it lets it go.

const looks = { icon: 'warning_triangle', iconColour: 'red-1' } as const
const GO_ON = 'Continue with high risk payment'

class CallViewController extends ViewController {
  call(): void {
    dialNumber(PhoneNumbers.FraudSupport)
  }
}

export const ScamBlock = noticeScreen({
  ...looks,
  controller: CallViewController,
  name: 'Quillmarsh.view.Payments.Scam.ScamBlock',
  titlebar: { title: 'Payment blocked', leftBtn: null },
  heading: 'BACT0963',
  text: 'BACT0964',
  buttons: [
    { text: 'Call us now', handler: 'call', maskOnTap: false },
    { text: 'Back to accounts', event: 'onAccountsButton' },
  ],
})

export const ScamChallenge = noticeScreen({
  ...looks,
  name: 'Quillmarsh.view.Payments.Scam.ScamChallenge',
  titlebar: { title: 'Scam warning', leftBtn: null },
  heading: 'BACT0953',
  text: 'BACT0954',
  items: () => [BasicMessage.create({ variant: 'orange', role: 'text', message: content('BACT0955') })],
  buttons: [
    { text: 'Stop this payment', event: 'onStopButton' },
    { text: GO_ON, event: 'onContinueButton', kind: 'link' },
  ],
})

export const ScamChallengeFinal = noticeScreen({
  ...looks,
  name: 'Quillmarsh.view.Payments.Scam.ScamChallengeFinal',
  titlebar: { title: 'Accept risk', leftBtn: null },
  heading: 'BACT0956',
  text: 'BACT0957',
  items: () => [BasicMessage.create({ variant: 'orange', role: 'text', message: content('BACT0958') })],
  buttons: [
    { text: 'Stop this payment', event: 'onStopButton' },
    { text: GO_ON, event: 'onContinueButton', kind: 'link' },
  ],
})

export const ScamStop = noticeScreen({
  ...looks,
  name: 'Quillmarsh.view.Payments.Scam.ScamStop',
  titlebar: { title: 'Payment Stopped', leftBtn: null },
  heading: 'BACT0959',
  text: 'BACT0960',
  items: () => [
    BasicMessage.create({ variant: 'orange', message: content('BACT0961') }),
    BasicMessage.create({ variant: 'transparent', showIcon: false, message: content('BACT0962') }),
  ],
  buttons: [{ text: 'Back to accounts', event: 'onAccountsButton' }],
})
