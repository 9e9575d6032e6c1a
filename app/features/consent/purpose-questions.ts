/*
 * Describes the screens that question a member about a payment, warn them of a fitting scam, offer
 * a call and confirm that they stopped. Each is a set of settings given to a shared builder, which
 * supplies the layout and the handlers. Wording is named by content key, and goes in as a function
 * where it must be looked up or chosen when the screen needs it. The warning alone has a model
 * here, which must be filled with an icon and a content key before it is drawn.
 */
import { noticeScreen } from '#ccl/component/content/notice-screen'
import type { IconName } from '#ccl/icons'
import { content, contentText } from '#framework/cms'
import { model } from '#framework/view-model'
import { dialNumber } from '#messages/telephone'
import { isVrpPayment } from '#rules/consent-words'
import { Component } from '#screen/component'
import { text, value } from '#screen/fields'
import { questionScreen } from '../shared/question'
import { stoppedScreen, warningScreen } from '../shared/scam-screens'
import { either } from './authorisation'
import './consent.css'

/**
 * A function, so that the text is looked up whenever a title bar is built and not once while the
 * modules load.
 */
const title = () => content('CACT0223')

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

/**
 * Spread before a screen's own settings, so a setting of the same name on the screen would win.
 */
const answers = { isUsual: true, goOn: "I'm happy to continue", stop: 'Stop now' }

/** Warns of the scam that the answers would fit. Its text brings the heading. */
export const PaymentPurposeWarning = warningScreen({
  ...answers,
  name: `${PURPOSE}.PaymentPurposeWarning`,
  // Where no question was asked, there is none to go back to.
  titlebar: () => ({ title: title(), leftBtn: isVrpPayment() ? null : 'back' }),
  model: model({ scamIcon: value<IconName>(), scamInfoKey: text('') }),
  // The model starts without an icon, so the assertion holds only if scamIcon is set before the
  // screen is drawn.
  icon: ({ scamIcon }) => scamIcon!,
  heading: null,
  // The model carries a content key and not the wording itself: for a friend whose details came by
  // email, warningFor gives 'CACT0245', which is looked up here.
  text: ({ scamInfoKey }) => content(scamInfoKey),
  talk: ['CACT0300', 'CACT0277'],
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
      // The label and the handler read the same key, so the number shown is the number dialled.
      // Change both together.
      text: () => `Call ${contentText('CACT0226')}`,
      handler: () => dialNumber(contentText('CACT0226')),
      maskOnTap: false,
    },
  ],
  items: () =>
    ['CACT0228', 'CACT0276'].map((key) =>
      Component.create({ cls: 'consent-centred ccl-lone-link', html: content(key) }),
    ),
})

/** The last question before a payment that needs no other. */
export const PaymentFinalCheck = warningScreen({
  ...answers,
  name: 'Quillmarsh.view.CustomerAuthorisation.Payments.PaymentFinalCheck',
  titlebar: { leftBtn: null },
  heading: either('CACT0078', 'CACT0187'),
  sheet: either('CACT0079', 'CACT0188'),
})

/** Back has nowhere else to lead. */
const stopped = {
  titlebar: { leftBtn: { icon: 'arrow_back', screenReaderText: 'Back to the provider', handler: 'leave' } },
  leave: 'Return to Third Party',
  leaveScreenReaderText:
    'Return to Third Party,this will take you out of the Quillmarsh app and launch a new browser window or app',
} as const

/**
 * A call of either gets nothing but its two keys, so the side it picks can't depend on the screen.
 * Keep the same order in every pair, or heading, text and advice will stop matching.
 */
export const PaymentStopNow = stoppedScreen({
  ...stopped,
  name: 'Quillmarsh.view.CustomerAuthorisation.Payments.PaymentStopNow',
  heading: either('CACT0080', 'CACT0189'),
  text: either('CACT0081', 'CACT0190'),
  advice: [
    ['ob_phone', either('CACT0082', 'CACT0191')],
    ['ob_info', either('CACT0083', 'CACT0192')],
    ['ob_report', either('CACT0084', 'CACT0193')],
  ],
})

/**
 * Uses CACT0189, CACT0190, CACT0192 and CACT0193 as PaymentStopNow does, so rewording one of these
 * changes both screens.
 */
export const PaymentPurposeStopNow = stoppedScreen({
  ...stopped,
  name: `${PURPOSE}.PaymentPurposeStopNow`,
  heading: either('CACT0298', 'CACT0189'),
  text: either('CACT0299', 'CACT0190'),
  advice: [
    ['info_circle', 'CACT0301'],
    ['ob_phone', 'CACT0302'],
    ['ob_info', 'CACT0192'],
    ['ob_report', 'CACT0193'],
  ],
})
