import { PrimaryButton, RedSecondaryButton } from '#ccl/component/button/basic-button'
import { BasicMessage } from '#ccl/component/content/basic-message'
import { Html } from '#ccl/component/content/html'
import { Notice } from '#ccl/component/content/notice'
import { noticeScreen } from '#ccl/component/content/notice-screen'
import { Actions } from '#ccl/component/layout/actions'
import { AutoScrollContainer, DynamicDockingContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { RowGroup } from '#ccl/component/list/row-group'
import { getIconWithClass, type IconName } from '#ccl/icons'
import { CMS, content } from '#framework/cms'
import { screen } from '#framework/screen'
import { forwards } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { PhoneNumbers } from '#messages/telephone'
import type { FraudMessageKey, FraudMessages } from '#model/utility/fraud-messages'
import { RowGroup as rows } from '#rows/row-group'
import { cleanMarkup } from '#screen/clean-markup'
import { value, type Wording, wording } from '#screen/fields'
import { html, textOf } from '#screen/markup'
import type { Plain } from '#screen/record'
import { type Choice, questionScreen } from '../../shared/question'

/** One of the answers that a member can give. */
export interface Answer extends Choice {
  /** On the warning that follows. */
  warningIcon: IconName
}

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
export const said = (given: Answer | null): string => (given ? textOf(content(given.text)).trim() : '')

const titlebar = () => ({ title: 'Scam check', leftBtn: 'back' })

export const PaymentPurpose = questionScreen({
  name: 'Quillmarsh.view.Payments.PayOrMoveMoney.PaymentPurpose',
  titlebar,
  question: 'BACT0754',
  explanation: 'BACT1087',
})
export const PaymentChannel = questionScreen({
  name: 'Quillmarsh.view.Payments.PayOrMoveMoney.PaymentChannel',
  titlebar,
  question: 'BACT1091',
})

interface Warning {
  title: Wording
  body: Wording
  /** There was none for these answers. */
  isUsual: boolean
}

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
  const key = `${purpose.key}${channel?.key ?? ''}`.replace('AlreadyHadThem', 'AlredyHadThem') as FraudMessageKey
  const { Title, Body } = (CMS.FraudMessages as Partial<Plain<FraudMessages>>)[key] ?? {}
  return Title && Body ? { title: Title, body: cleanMarkup(Body), isUsual: false } : usualWarning
}

const talkToUs = {
  icon: () => getIconWithClass('scam_check_telephone', 'ccl-icon-blue-2'),
  header: 'Not sure? Talk to us',
  text: 'Protect your money by using our free, 24 hour Trustcall Service.',
}

export const FraudWarning = screen({
  name: 'Quillmarsh.view.Payments.PayOrMoveMoney.FraudWarning',
  base: DynamicDockingContainer,
  model: model({ warningIcon: value<IconName>(), title: wording(), body: wording() }),
  controller: forwards({
    tapContinueAddPayee: 'addNewPayeeSelected',
    tapCancelPayment: 'onCancelPayment',
    onTrustcallNoteSelected: 'onTrustcallService',
  }),
  titlebar: { title: 'Scam check', leftBtn: 'back' },
  scrollTop: true,
  items: () => [
    Notice.create({
      iconColour: 'red-1',
      binder: { icon: '{warningIcon}', heading: '{title}', text: '{body}' },
      items: [
        RowGroup.create({
          itemTpl: rows.IconWithTextArrowAndHeader,
          btnHandler: 'onTrustcallNoteSelected',
          rowItems: [{ data: { ...talkToUs, icon: talkToUs.icon() } }],
        }),
        PrimaryButton.create({ titleText: 'Continue with payment', handler: 'tapContinueAddPayee' }),
        RedSecondaryButton.create({ titleText: 'Cancel payment', handler: 'tapCancelPayment' }),
      ],
    }),
  ],
})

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
    { text: 'More on our website about our Trustcall Service.', event: 'onClickMoreOnLink', kind: 'link' },
    { text: `Call ${PhoneNumbers.Trustcall}`, event: 'onMakeCall', kind: 'primary', maskOnTap: false },
    { text: 'Visit your nearest branch', event: 'onVisitNearBranch', kind: 'secondary' },
    { text: 'Contact us via Text Relay and SignVideo', event: 'onContactUs', kind: 'link' },
  ],
})

/** A payee whom the society has its doubts about: the last question before the payment leaves. */
export const FrictionWarning = noticeScreen({
  name: 'Quillmarsh.view.Payments.PayOrMoveMoney.FrictionWarning',
  titlebar: () => ({ title: content('BACT0763'), leftBtn: 'back' }),
  scrollTop: true,
  icon: 'scam_member_warning',
  iconColour: 'red-1',
  heading: 'BACT0764',
  text: 'BACT0765',
  buttons: [
    { text: 'Make payment', event: 'onProceedWithPayment' },
    { text: 'Stop now', event: 'onCancelPayment' },
  ],
})

const advice: [text: string, icon: IconName][] = [
  ['BACT0757', 'large_bi_col_icon_headset_2_rgb'],
  ['BACT0758', 'large_icon_info'],
  ['BACT0759', 'large_bi_col_icon_warning_2_rgb'],
]

/** For somebody who has stopped in time. */
export const ProtectFromFraud = screen({
  name: 'Quillmarsh.view.Payments.PayOrMoveMoney.ProtectFromFraud',
  base: AutoScrollContainer,
  controller: forwards({ tapReturnToAccounts: 'returnToAccountsSelected' }),
  titlebar: { leftBtn: 'closeifchild' },
  scrollTop: true,
  items: () => [
    Page.create({
      items: [
        Html.create({ cls: 'ccl-cms', html: content('BACT0756') }),
        ...advice.map(([text, icon]) => BasicMessage.create({ variant: 'white', icon, message: content(text) })),
        Actions.create({
          items: [PrimaryButton.create({ titleText: 'Return to Accounts Summary', handler: 'tapReturnToAccounts' })],
        }),
      ],
    }),
  ],
})
