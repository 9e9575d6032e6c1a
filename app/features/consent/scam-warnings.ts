/*
 * Describes the screens for a payment that is suspected to be a scam: a first challenge, a final
 * one for single and for recurring payments, and the ends where the member stopped or the payment
 * is blocked. The final challenges share finalWarning, which draws the payment's details from a
 * model once the warning is there. The end screens put the fraud team's number and the provider's
 * name into their texts. Wording is wrapped in functions, so that it is looked up or chosen when a
 * screen needs it.
 */
import { getIconWithClass, type IconName } from '#ccl/icons'
import {
  PayeeAccountRow,
  ScamFinalWarningVrpInfo,
  SourceAccountRow,
  SourceAccountRowVrpInfo,
} from '#ccl/markup/consent'
import { content, contentText } from '#framework/cms'
import { amount } from '#framework/formatters/amounts'
import { formatString } from '#framework/formatters/texts'
import { model } from '#framework/view-model'
import { dialNumber } from '#messages/telephone'
import type { ScamFinalWarningModel } from '#model/consent/authorisation'
import { Component } from '#screen/component'
import { value, type Wording } from '#screen/fields'
import { html, type Markup, textOf, trustedMarkup } from '#screen/markup'
import { stoppedScreen, warningScreen } from '../shared/scam-screens'
import { announced, either } from './authorisation'
import { repeatedPayments } from './repeated-payments'
import './consent.css'

// The society takes a payment for a scam: it asks the member twice before it lets it go, or has blocked it.

const SCAM = 'Quillmarsh.view.CustomerAuthorisation.Payments.Scam'
/**
 * Shared by all the screens here: none has a back button in its title bar, so the ways on are the
 * buttons that each screen names.
 */
const titlebar = { leftBtn: null }

/** Parts of a sheet, each with its heading. */
const titled = (heading: Markup, text: Markup) => html`<h2>${heading}</h2>${text}`

export const ScamChallenge = warningScreen({
  name: `${SCAM}.ScamChallenge`,
  titlebar,
  heading: either('CACT0098', 'CACT0132'),
  text: either('CACT0099', 'CACT0133'),
  // The calls of either return functions, which are called only inside this one. Calling them
  // while the module loads would fix the choice before a payment is known.
  sheet: () => titled(either('CACT0100', 'CACT0134')(), either('CACT0101', 'CACT0135')()),
  caution: either('CACT0102', 'CACT0136'),
  stop: either('CACT0103', 'CACT0137'),
  goOn: 'CACT0138',
})

/**
 * A sheet's name is a function because these tuples are made while the module loads, when it is
 * too early to look up content. The drawing waits for the warning.
 */
type Sheet = readonly [name: () => Wording, draw: (warning: ScamFinalWarningModel) => Markup]

interface FinalWarning {
  name: string
  heading: string
  text: string
  /** The payment once more, on sheets with their names. */
  sheets: readonly Sheet[]
  caution: string
  stop: string
  goOn: string
}

/**
 * Takes the sheets out of the settings, since they are not for warningScreen but for the computed
 * field. That field is null until the model has a warning, then draws each sheet in the order of
 * the list, and the component's '{sheets}' binding shows the result.
 */
const finalWarning = ({ sheets, ...settings }: FinalWarning) =>
  warningScreen({
    ...settings,
    titlebar,
    model: model({ warning: value<ScamFinalWarningModel>() }).computed('sheets', ({ warning }) =>
      warning ? html`${sheets.map(([title, draw]) => sheet(title(), draw(warning)))}` : null,
    ),
    items: () => [Component.create({ cls: 'ccl-group consent-payment', binder: { html: '{sheets}' } })],
  })

const sheet = (title: Wording, drawn: Markup): Markup =>
  html`<h2 class="ccl-group-name">${title}</h2><div class="ccl-sheet">${drawn}</div>`

/**
 * Renames the fields of the warning to those that both source account rows take, and adds the
 * labels, so the two final challenges stay alike.
 */
const source = (warning: ScamFinalWarningModel) => ({
  customerName: warning.CustomerName,
  sourceSortCode: warning.SourceSortCode,
  sourceAccountNo: warning.SourceAccountNo,
  currentBalance: warning.CurrentBalance,
  availableBalance: warning.AvailableBalance,
  isAmountExceeds: warning.IsAmountExceeds,
  availableLabel: contentText('CACT0113'),
  notAvailableLabel: contentText('CACT0129'),
  amountExceedsMsg: contentText('CACT0112'),
})

/**
 * The amount falls back to the announced one only when the warning has null or undefined. A
 * TransactionAmount of 0 is shown as it is.
 */
export const ScamChallengeFinal = finalWarning({
  name: `${SCAM}.ScamChallengeFinal`,
  heading: 'CACT0105',
  text: 'CACT0106',
  sheets: [
    [
      () => content('CACT0107'),
      ({ TransactionAmount }) =>
        html`<strong class="consent-amount">${amount(TransactionAmount ?? announced().paymentAmount)}</strong>`,
    ],
    [() => content('CACT0108'), (warning) => SourceAccountRow(source(warning))],
    [
      () => content('CACT0109'),
      ({ PayeeName, PayeeSortCode, PayeeAccountNo }) =>
        PayeeAccountRow({ payeeName: PayeeName, payeeSortCode: PayeeSortCode, payeeAccountNo: PayeeAccountNo }),
    ],
  ],
  caution: 'CACT0110',
  stop: 'CACT0103',
  goOn: 'CACT0111',
})

/**
 * The payee sheet goes through repeatedPayments, so limits without an amount vanish here as they
 * do on the consent page. Unlike there, nothing is thrown if none remains.
 */
export const ScamChallengeVrpFinal = finalWarning({
  name: `${SCAM}.ScamChallengeVrpFinal`,
  heading: 'CACT0139',
  text: 'CACT0140',
  sheets: [
    [() => content('CACT0160'), (warning) => SourceAccountRowVrpInfo(source(warning))],
    [
      () => 'Payee Details',
      (warning) =>
        ScamFinalWarningVrpInfo(
          repeatedPayments({
            payee: {
              name: warning.PayeeName,
              sortCode: warning.PayeeSortCode,
              accountNumber: warning.PayeeAccountNo,
            },
            reference: warning.DebitorReference,
            limits: warning.PeriodicLimits,
            most: warning.MaximumIndividualAmount,
            expires: warning.ExpiryDate,
          }),
        ),
    ],
  ],
  caution: 'CACT0141',
  stop: 'CACT0142',
  goOn: 'CACT0143',
})

/** The number of the fraud team in a text: to dial, and as it is written. */
const withNumber = (text: Markup, number: string) => formatString(text, [number.replace(/\s/g, ''), number])

/** The texts of the last screens name the provider, to whom their buttons lead. */
const backToProvider = (wording: () => Markup) => () => formatString(wording(), [announced()?.thirdPartyName ?? ''])

export const ScamStop = stoppedScreen({
  name: `${SCAM}.ScamStop`,
  titlebar,
  heading: either('CACT0114', 'CACT0153'),
  text: either('CACT0115', 'CACT0154'),
  sheet: () => titled(either('CACT0116', 'CACT0155')(), either('CACT0117', 'CACT0156')()),
  // The number is itself chosen by either and comes as markup, so textOf makes it plain text
  // before withNumber uses it twice: '0000 111 222' is passed as '0000111222' to dial and
  // unchanged to read.
  caution: () => withNumber(either('CACT0118', 'CACT0157')(), textOf(either('CACT0130', 'CACT0152')())),
  leave: backToProvider(either('CACT0119', 'CACT0158')),
})

/**
 * One source for the number in the text, on the button and in the dialler of ScamBlockNew, so the
 * three can't differ.
 */
const fraudTeam = () => contentText('CACT0130')

export const callFraudTeam = () => withNumber(either('CACT0127', 'CACT0151')(), fraudTeam())

/** What is possible until the member has called, or not, with a sign in the place of each dot. Without a list, its heading says nothing. */
function possible(heading: Markup, { source }: Markup, icon: IconName, colour: string): Markup | null {
  // This source is the markup's own string and hides the function of the same name above.
  if (!source) return null
  // The sign goes in through a function because replaceAll gives dollar patterns in a replacement
  // string a special meaning, while a function's result is inserted as it stands. Only list items
  // without attributes match; others keep their dot and get no sign.
  const sign = getIconWithClass(icon, colour).source
  return titled(
    heading,
    trustedMarkup(`<div class="consent-signed">${source.replaceAll('<li>', () => `<li>${sign}`)}</div>`),
  )
}

export const ScamBlockNew = stoppedScreen({
  name: `${SCAM}.ScamBlockNew`,
  titlebar,
  icon: 'blocked_card',
  heading: either('CACT0120', 'CACT0144'),
  text: either('CACT0121', 'CACT0145'),
  // Three parts in a fixed order: what still works, with ticks, what doesn't, with crosses, and
  // how to call. The first heading is the same for both kinds of payment, while the other texts
  // are chosen by kind.
  sheet: () => html`
    ${possible(content('CACT0303'), either('CACT0123', 'CACT0147')(), 'tick', 'ccl-icon-positive-positive')}
    ${possible(either('CACT0124', 'CACT0148')(), either('CACT0125', 'CACT0149')(), 'cross', 'ccl-icon-red-1')}
    ${titled(either('CACT0126', 'CACT0150')(), callFraudTeam())}`,
  call: {
    // Without a number the label stays empty and is not formatted around a gap.
    text: () => fraudTeam() && formatString(either('CACT0128', 'CACT0175')(), [fraudTeam()]),
    handler: () => dialNumber(fraudTeam()),
  },
  leave: backToProvider(() => content('CACT0119')),
})
