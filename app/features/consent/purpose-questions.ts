import { PrimaryButton, SecondaryButton } from '#ccl/component/button/basic-button'
import { BasicMessage } from '#ccl/component/content/basic-message'
import { Html } from '#ccl/component/content/html'
import { Notice } from '#ccl/component/content/notice'
import { noticeScreen } from '#ccl/component/content/notice-screen'
import { Actions } from '#ccl/component/layout/actions'
import { AutoScrollContainer, DynamicDockingContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { RowGroup } from '#ccl/component/list/row-group'
import { getIconWithClass, type IconName } from '#ccl/icons'
import { content, contentText } from '#framework/cms'
import { screen } from '#framework/screen'
import { forwards } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { dialNumber } from '#messages/telephone'
import { RowGroup as rows } from '#rows/row-group'
import { isVrpPayment } from '#rules/consent-words'
import { Component } from '#screen/component'
import { text, value } from '#screen/fields'
import { questionScreen } from '../shared/question'
import { either } from './authorisation'
import './consent.css'

const title = () => content('CACT0223')
const sign = (icon: IconName) => getIconWithClass(icon, 'ccl-icon-blue-2')

const PURPOSE = 'Quillmarsh.view.CustomerAuthorisation.Payments.PaymentPurpose'

export const PaymentPurposeFor = questionScreen({
  name: `${PURPOSE}.PaymentPurposeFor`,
  titlebar: () => ({ title: title(), leftBtn: null }),
  question: 'CACT0224',
  explanation: 'CACT0225',
  canStop: true,
})

export const PaymentPurposeHow = questionScreen({
  name: `${PURPOSE}.PaymentPurposeHow`,
  titlebar: () => ({ title: title(), leftBtn: 'back' }),
  question: 'CACT0234',
  canStop: true,
})

/** Warns of the scam that the answers would fit. */
export const PaymentPurposeWarning = screen({
  name: `${PURPOSE}.PaymentPurposeWarning`,
  base: DynamicDockingContainer,
  model: model({ scamIcon: value<IconName>(), scamInfoKey: text('') }).computed('scamInfoContent', (m) =>
    content(m.scamInfoKey),
  ),
  controller: forwards(['goOn', 'stop', 'talk']),
  // Where no question was asked, there is none to go back to.
  titlebar: () => ({ title: title(), leftBtn: isVrpPayment() ? null : 'back' }),
  scrollTop: true,
  items: () => [
    Notice.create({
      cls: 'consent-warning',
      iconColour: 'red-1',
      binder: { icon: '{scamIcon}', text: '{scamInfoContent}' },
      items: [
        RowGroup.create({
          itemTpl: rows.IconWithTextArrowAndHeader,
          btnHandler: 'talk',
          rowItems: [
            { data: { icon: sign('scam_check_telephone'), header: content('CACT0300'), text: content('CACT0277') } },
          ],
        }),
        PrimaryButton.create({ titleText: "I'm happy to continue", handler: 'goOn' }),
        SecondaryButton.create({ titleText: 'Stop now', handler: 'stop' }),
      ],
    }),
  ],
})

/** Somebody at the society looks at a payment together with the member. Where else they can go, the last texts say. */
export const PaymentPurposeTrustcall = noticeScreen({
  name: `${PURPOSE}.PaymentPurposeTrustcall`,
  titlebar: () => ({ title: title(), leftBtn: 'back' }),
  icon: 'qmx_village',
  heading: 'CACT0243',
  text: 'CACT0233',
  buttons: [
    {
      text: () => `Call ${contentText('CACT0226')}`,
      handler: () => dialNumber(contentText('CACT0226')),
      maskOnTap: false,
    },
  ],
  items: () => ['CACT0228', 'CACT0276'].map((key) => Component.create({ cls: 'consent-centred', html: content(key) })),
})

/** The last question before a payment that needs no other. */
export const PaymentFinalCheck = noticeScreen({
  name: 'Quillmarsh.view.CustomerAuthorisation.Payments.PaymentFinalCheck',
  titlebar: { leftBtn: null },
  icon: 'large_icon_info',
  heading: either('CACT0078', 'CACT0187'),
  text: either('CACT0079', 'CACT0188'),
  buttons: [
    { text: "I'm happy to continue", event: 'goOn' },
    { text: 'Stop now', event: 'stop' },
  ],
})

type Wording = string | ReturnType<typeof either>

/** For somebody who has stopped in time: what has become of the payment, and what else they can do. */
const stopScreen = (
  name: string,
  [heading, text]: [Wording, Wording],
  more: readonly (readonly [icon: IconName, text: Wording])[],
) =>
  screen({
    name,
    base: AutoScrollContainer,
    controller: forwards(['leave']),
    titlebar: {},
    scrollTop: true,
    items: () => [
      Page.create({
        items: [
          Html.create({ tag: 'h1', html: say(heading) }),
          Component.create({ cls: 'ccl-cms', html: say(text) }),
          ...more.map(([icon, advice]) =>
            BasicMessage.create({ variant: 'white', icon, iconColour: 'blue-2', message: say(advice) }),
          ),
          Actions.create({
            items: [
              PrimaryButton.create({
                titleText: 'Return to Third Party',
                screenReaderText:
                  'Return to Third Party,this will take you out of the Quillmarsh app and launch a new browser window or app',
                handler: 'leave',
              }),
            ],
          }),
        ],
      }),
    ],
  })

const say = (wording: Wording) => (typeof wording === 'string' ? content(wording) : wording())

export const PaymentStopNow = stopScreen(
  'Quillmarsh.view.CustomerAuthorisation.Payments.PaymentStopNow',
  [either('CACT0080', 'CACT0189'), either('CACT0081', 'CACT0190')],
  [
    ['ob_phone', either('CACT0082', 'CACT0191')],
    ['ob_info', either('CACT0083', 'CACT0192')],
    ['ob_report', either('CACT0084', 'CACT0193')],
  ],
)

export const PaymentPurposeStopNow = stopScreen(
  `${PURPOSE}.PaymentPurposeStopNow`,
  [either('CACT0298', 'CACT0189'), either('CACT0299', 'CACT0190')],
  [
    ['info_circle', 'CACT0301'],
    ['ob_phone', 'CACT0302'],
    ['ob_info', 'CACT0192'],
    ['ob_report', 'CACT0193'],
  ],
)
