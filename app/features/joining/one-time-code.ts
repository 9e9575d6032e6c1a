import type { IconName } from '#ccl/icons'
import { shownAndSpoken } from '#ccl/spoken'
import { whitespaceSeparator } from '#framework/formatters/identifiers'
import { model } from '#framework/view-model'
import { OTCCommunicationChannel } from '#model/enums/security'
import { number, text } from '#screen/fields'
import { html } from '#screen/markup'

interface Channel {
  icon: IconName
  willSend: string
  request: string
  alternative: string
  alternativeMessage: 'M421' | 'M435'
  hasSent: string
  whereToLook: string
  notReceivedMessage: 'M423' | 'M436'
}

const sms: Channel = {
  icon: 'large_icon_text_phone',
  willSend:
    "We'll text you a unique code that you can use to prove it's you registering with us. This is the number we'll send it to:",
  request: 'Text me a code',
  alternative: "What if my number's wrong?",
  alternativeMessage: 'M421',
  hasSent: 'Enter the unique code we texted to:',
  whereToLook: 'Please check your text messages – this screen will be waiting for you when you come back to the app.',
  notReceivedMessage: 'M423',
}

/** To a number that the society doesn't show. */
const smsUnseen: Channel = {
  ...sms,
  willSend: "We'll text you a unique code that you can use to prove it's you registering with us.",
  hasSent: 'Enter the unique code we texted to you:',
}

const email: Channel = {
  icon: 'messages',
  willSend: "We'll email you a unique code that you can use to prove it's you registering with us.",
  request: 'Email me a code',
  alternative: "What if I can't access my email?",
  alternativeMessage: 'M435',
  hasSent: 'Enter the unique code we emailed to you:',
  whereToLook:
    'Please check your emails (including your junk/spam folder) – this screen will be waiting for your when you come back to the app.',
  notReceivedMessage: 'M436',
}

/** Where a code goes that proves somebody who registers. A number is shown, mostly hidden; an address is not. */
export class OneTimeCodeViewModel extends model({ otcType: number(), contactDetail: text() })
  .computed('channel', (m) => {
    if (m.otcType !== OTCCommunicationChannel.SMS) return email
    return m.contactDetail ? sms : smsUnseen
  })
  .computed('sentTo', ({ channel, contactDetail }) =>
    channel === sms && contactDetail
      ? html`<strong>${shownAndSpoken(contactDetail, whitespaceSeparator(contactDetail))}</strong>`
      : null,
  ) {}

/** Nobody gets back to a step of the registration that is done, and the society counts them. */
export const step = (title: string, position: number) => ({ title, leftBtn: null, stepTracker: [position, 3] })
