/*
 * Holds the questions, answers and warnings of the scam check, with what analytics learn of it.
 * The member's purpose settles which channels are offered, and the keys of both answers together
 * pick the warning from the loaded fraud messages, with a general one to fall back on. Both
 * answers live on the payment and not here; endOfScamCheck reads them for the report and then
 * clears them, so anything else that needs them has to come first. The remaining screens offer a
 * call, a last question before a payment leaves, and advice for somebody who has stopped.
 */
import { userAction } from '#analytics/records'
import { Reports } from '#analytics/reports'
import { noticeScreen } from '#ccl/component/content/notice-screen'
import type { IconName } from '#ccl/icons'
import { CMS, content, contentText } from '#framework/cms'
import { model } from '#framework/view-model'
import { dialNumber, PhoneNumbers } from '#messages/telephone'
import type { FraudMessageKey, FraudMessages } from '#model/utility/fraud-messages'
import type { ConfiguredLink } from '#phone/external'
import { cleanMarkup } from '#screen/clean-markup'
import { value, type Wording, wording } from '#screen/fields'
import { html, textOf } from '#screen/markup'
import type { Plain } from '#screen/record'
import { openConfiguredLink } from '#shell/links'
import { type Choice, questionScreen } from '../../shared/question'
import { stoppedScreen, warningScreen } from '../../shared/scam-screens'
import type { Payment } from './payment'

/** One of the answers that a member can give. */
export interface Answer extends Choice {
  /** On the warning that follows. */
  warningIcon: IconName
}

/**
 * The key is for the code and takes part in the lookup of warnings, so renaming one loses its
 * warning. The text is the key of a piece of content, which said turns into words. Without an icon
 * of its own, an answer gets the general one on the warning: that goes for the purposes and for
 * "InPerson".
 */
const answer = (key: string, text: string, icon: IconName, warningIcon: IconName = 'scam_member_warning'): Answer => ({
  key,
  text,
  icon,
  warningIcon,
})

/** What a payment is for. Money for oneself has come from nobody, so that leads straight to its warning. */
export const purposes: readonly Answer[] = [
  answer('Own', 'BACT0744', 'person'),
  answer('Friend', 'BACT0745', 'handshake'),
  answer('Item', 'BACT0746', 'item_activity'),
  answer('TradesPerson', 'BACT1088', 'building_work'),
  answer('HousePurchase', 'BACT1089', 'house_flat_purchase'),
  answer('Bill', 'BACT0747', 'bill'),
  answer('Crypto', 'BACT1090', 'crypto_currency'),
  answer('Invest', 'BACT0748', 'investment'),
]

/** How the payee's details reached the member. */
const channels: readonly Answer[] = [
  answer('Email', 'BACT1092', 'email', 'scam_warning_mail'),
  answer('Phone', 'BACT1093', 'telephone_small', 'scam_warning_phone'),
  answer('WhatsApp', 'BACT1094', 'text_whatsapp', 'scam_text_whatsapp'),
  answer('SocialMedia', 'BACT1095', 'social_media', 'scam_social_media'),
  answer('Post', 'BACT1096', 'post', 'scam_post'),
  answer('Website', 'BACT1097', 'website', 'scam_website'),
  answer('InPerson', 'BACT1098', 'person'),
  answer('AlreadyHadThem', 'BACT1099', 'i_already_had_them', 'scam_i_already_had_them'),
]

/** Only of friends a member may have had the details before. */
export const channelsFor = ({ key }: Answer): readonly Answer[] =>
  key === 'Friend' ? channels : channels.filter((channel) => channel.key !== 'AlreadyHadThem')

/** An answer in words, as the society and analytics get it. */
export const said = (given: Answer | null): string => (given ? contentText(given.text).trim() : '')

/**
 * Shared by the two questions and the fraud warning, which keep one title and a way back to the
 * step before.
 */
const titlebar = () => ({ title: 'Scam check', leftBtn: 'back' })

/**
 * Names its question and explanation but no answers; those are in purposes, apart from the screen.
 */
export const PaymentPurpose = questionScreen({
  name: 'Quillmarsh.view.Payments.PayOrMoveMoney.PaymentPurpose',
  titlebar,
  question: 'BACT0754',
  explanation: 'BACT1087',
})
/**
 * Its answers can't be fixed here, as they depend on the purpose given before: channelsFor works
 * them out.
 */
export const PaymentChannel = questionScreen({
  name: 'Quillmarsh.view.Payments.PayOrMoveMoney.PaymentChannel',
  titlebar,
  question: 'BACT1091',
})

/**
 * What a warning screen needs to show, whether the text comes from the loaded messages or from the
 * fallback below.
 */
interface Warning {
  title: Wording
  body: Wording
  /** There was none for these answers. */
  isUsual: boolean
}

/**
 * Stands in where the messages have no entry for the answers, and also where an entry lacks its
 * title or its body. It is written out here, so it needs nothing to be loaded.
 */
const usualWarning: Warning = {
  title: 'Watch out for scams',
  body: html`<p><b>Cancel this payment, if:</b></p>
    <ul>
      <li>you have been asked to move money to another account</li>
      <li>anything does not feel right or you are being pressured to do something.</li>
    </ul>`,
  isUsual: true,
}

/** The warning that fits the answers. They have to be loaded before. */
export function warningFor(purpose: Answer, channel: Answer | null): Warning {
  // The two keys are joined: "Item" with "Email" looks up "ItemEmail", while "Own" has no channel
  // and looks up "Own" alone. The replacement turns "FriendAlreadyHadThem" into
  // "FriendAlredyHadThem", the spelling that the lookup uses; without it that pair would end at
  // the usual warning. The cast checks nothing, so a key may well have no entry.
  const key = `${purpose.key}${channel?.key ?? ''}`.replace('AlreadyHadThem', 'AlredyHadThem') as FraudMessageKey
  // The empty object lets the destructuring go through for a key without an entry, leaving Title
  // and Body undefined.
  const { Title, Body } = (CMS.FraudMessages as Partial<Plain<FraudMessages>>)[key] ?? {}
  // Half a message counts as none, so the member never sees a loaded title over the usual body or
  // the reverse. The title is reduced to plain text, whereas the body keeps markup and goes
  // through cleanMarkup.
  return Title && Body ? { title: textOf(Title), body: cleanMarkup(Body), isUsual: false } : usualWarning
}

/**
 * One screen for every pair of answers: the icon, title and body come from its model and have to
 * be passed in when it is shown.
 */
export const FraudWarning = warningScreen({
  name: 'Quillmarsh.view.Payments.PayOrMoveMoney.FraudWarning',
  titlebar,
  model: model({ warningIcon: value<IconName>(), title: wording(), body: wording() }),
  // The assertion holds only if whoever shows the screen passes an icon. Each answer has one,
  // thanks to the default in answer.
  icon: ({ warningIcon }) => warningIcon!,
  heading: ({ title }) => title,
  text: ({ body }) => body,
  talk: ['Not sure? Talk to us', 'Protect your money by using our free, 24 hour Trustcall Service.'],
  isUsual: true,
  goOn: 'Continue with payment',
  stop: 'Cancel payment',
})

// What analytics learn of it

type Checked = Pick<Payment, 'purpose' | 'channel'>

/**
 * Sends the words of the answers in lower case, not their keys. A missing channel becomes "none",
 * which is the normal case for a purpose that skips the second question; a missing purpose stays
 * empty.
 */
export const reportOfAnswers = ({ purpose, channel }: Checked) => ({
  'tpx.payment_journey.payment_reason': said(purpose).toLowerCase(),
  'tpx.payment_journey.payment_info_received': said(channel).toLowerCase() || 'none',
})

/**
 * Becomes part of a property's name and not its value, so another ending here means another
 * property in analytics.
 */
type Ending = 'complete' | 'declined' | 'exit'

/**
 * With "declined", the two answers are joined by "tpx.payment_journey.journey_declined" set to
 * "true".
 */
export const reportOfEnding = (payment: Checked, ending: Ending) => ({
  ...reportOfAnswers(payment),
  [`tpx.payment_journey.journey_${ending}`]: 'true',
})

/** Reports it once. */
export function endOfScamCheck(payment: Checked, ending: Ending) {
  // Has to come before the answers are cleared, as it reads them. A payment without a purpose
  // gives null: either it was never asked about or its end has been reported already.
  const report = payment.purpose && reportOfEnding(payment, ending)
  // Changes the caller's own payment. This is what makes a second call return null, whatever
  // ending it is given.
  Object.assign(payment, { purpose: null, channel: null })
  return report
}

/**
 * The name tells what kind of control was tapped, such as "button" or "inline link", and the text
 * which one.
 */
const reportTap = (name: string, text: string) =>
  Reports.trackAction('tapped', userAction({ name, action: 'tapped', text }))

/**
 * Returns the handler instead of running it, so that nothing opens or is reported while the screen
 * is being declared.
 */
const opens = (page: ConfiguredLink, name: string, text: string) => () => {
  openConfiguredLink(page)
  reportTap(name, text)
}

/** Somebody at the society looks at a payment together with the member. */
export const TrustcallService = noticeScreen({
  name: 'Quillmarsh.view.Payments.PayOrMoveMoney.TrustcallService',
  titlebar: { title: 'Scam check', leftBtn: 'back' },
  icon: 'qmx_village',
  heading: 'Trustcall Service',
  text: [
    "We'll ask you about the payment and check the details. And tell you if we're worried it's a scam.",
    "Unless we told you not to make the payment, we'll give the money back if it turns out to be a scam.",
  ],
  buttons: [
    {
      text: 'More on our website about our Trustcall Service.',
      handler: opens('ScamProtection', 'inline link', 'more on our website about our trustcall service'),
      kind: 'link',
    },
    {
      text: `Call ${PhoneNumbers.Trustcall}`,
      // The label, the call and the report all take the number from the same constant, so they
      // can't drift apart.
      handler: () => {
        dialNumber(PhoneNumbers.Trustcall)
        reportTap('button', `call ${PhoneNumbers.Trustcall}`)
      },
      kind: 'primary',
    },
    {
      text: 'Visit your nearest branch',
      handler: opens('Branches', 'button', 'visit your nearest branch'),
      kind: 'secondary',
    },
    {
      text: 'Contact us via Text Relay and SignVideo',
      handler: opens('Accessibility', 'button', 'contact us via text relay and signvideo'),
      kind: 'link',
    },
  ],
})

/** A payee whom the society has its doubts about: the last question before the payment leaves. */
export const FrictionWarning = warningScreen({
  name: 'Quillmarsh.view.Payments.PayOrMoveMoney.FrictionWarning',
  // A function, so that the title is looked up when it is called and not while this module loads,
  // when the content may not be there yet.
  titlebar: () => ({ title: content('BACT0763'), leftBtn: 'back' }),
  heading: 'BACT0764',
  sheet: 'BACT0765',
  isUsual: true,
  goOn: 'Make payment',
  stop: 'Stop now',
})

/** For somebody who has stopped in time. */
export const ProtectFromFraud = stoppedScreen({
  name: 'Quillmarsh.view.Payments.PayOrMoveMoney.ProtectFromFraud',
  titlebar: { leftBtn: 'closeifchild' },
  heading: null,
  text: 'BACT0756',
  advice: [
    ['large_bi_col_icon_headset_2_rgb', 'BACT0757'],
    ['large_icon_info', 'BACT0758'],
    ['large_bi_col_icon_warning_2_rgb', 'BACT0759'],
  ],
  leave: 'Return to Accounts Summary',
})
