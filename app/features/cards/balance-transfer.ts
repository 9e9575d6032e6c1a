/*
 * Lets a member move the balance of another card here, in three screens: the questions, a summary
 * to confirm, and the notice of success. The model of the first works out limits, fee and summary
 * from the offer and the two answers, so these change as the member types. Its view controller
 * fires goOn once the amount has passed the limits. The summary has the same kind of lines that
 * the second screen lists, but handing them over is left to whoever listens.
 */
import { PrimaryButton } from '#ccl/component/button/basic-button'
import { BasicMessage } from '#ccl/component/content/basic-message'
import { Html } from '#ccl/component/content/html'
import { noticeScreen } from '#ccl/component/content/notice-screen'
import { pounds, words } from '#ccl/component/form/inputs'
import { questions, rowsOf } from '#ccl/component/form/questions'
import { Actions } from '#ccl/component/layout/actions'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { Table } from '#ccl/component/list/row-group'
import { Config } from '#ccl/config'
import { Headline, RcaWarning } from '#ccl/markup/figures'
import { content, contentText } from '#framework/cms'
import { amount } from '#framework/formatters/amounts'
import { whitespaceSeparator } from '#framework/formatters/identifiers'
import { screen } from '#framework/screen'
import { forwards, ViewController } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { fill } from '#messages/entry'
import { showMessage } from '#messages/show'
import type { BalanceTransferOfferModel } from '#model/accounts/balance-transfer'
import { lines } from '#rows/table'
import { isAboveAvailable, isBelowMinimum } from '#rules/borrowing'
import { entryChecks } from '#rules/input'
import { Component } from '#screen/component'
import { list, value, type Wording } from '#screen/fields'
import { html } from '#screen/markup'

/** A line of the offer, or of the summary, where the value has a line of its own. */
interface Line {
  /**
   * The label. Of the next two columns one holds the value and the other stays null.
   */
  column1: string
  column2: string | null
  column3: Wording | null
  screenReaderDescription: string | null
}

/**
 * The answer is spread last and so overwrites one of the two nulls. The spoken text begins with
 * the label and has the letters of APR apart: "19.9% APR" is read as "19.9% A P R". Without a
 * spoken text the description is null.
 */
const line = (column1: string, answer: Pick<Line, 'column2'> | Pick<Line, 'column3'>, spoken?: string): Line => ({
  column1,
  column2: null,
  column3: null,
  screenReaderDescription: spoken ? `${column1} ${spoken.replace('APR', 'A P R')}` : null,
  ...answer,
})

/** As it stands on the card. */
const inFours = (number: string) => number.match(/.{1,4}/g)!.join(' ')

/** The rate, and for how long. */
function rateOf({ InterestRateAPR, InterestRateDuration: months }: BalanceTransferOfferModel): string {
  // No months means a rate without an end: 19.9 and 0 give "19.9% APR". Otherwise the number of
  // months takes the place of {0} in the text from the CMS.
  const duration = months === 0 ? '% APR' : contentText('BACT0456').replace('{0}', String(months))
  return `${InterestRateAPR.toFixed(1)}${duration}`
}

/**
 * "No fee" needs both figures to be zero. If one of them is set, both are told: 3 and 5 give "3",
 * followed by the text with "5.00" in it.
 */
function feeRateOf({ TransferFeePercent, TransferFeeMinimumAmount }: BalanceTransferOfferModel): string {
  if (!TransferFeePercent && !TransferFeeMinimumAmount) return 'No fee'
  return `${TransferFeePercent}${contentText('BACT0458').replace('{0}', TransferFeeMinimumAmount.toFixed(2))}`
}

/**
 * The offer comes from outside and may be missing at first, so whatever is computed from it has a
 * value for that case: null, false, an empty list or dashes. The pattern for the card number also
 * accepts an empty field, so that check does not complain of a number not yet entered.
 */
class BalanceTransferViewModel extends questions(
  model({ offer: value<BalanceTransferOfferModel>() })
    .computed('availableBalance', ({ offer }) => offer?.AccountSummary?.AvailableBalance ?? null)
    .computed('invalidAmountMessage', ({ offer, availableBalance }) =>
      availableBalance === null
        ? content('BAMSG0038')
        : fill('BAMSG0286', {
            0: amount(offer?.MinimumBalanceTransferAmount ?? 0, false, false, null, true),
            1: amount(availableBalance, false, false, null, true),
          }),
    ),
  {
    cardNumber: {
      input: words({ maxLength: 16, inputMode: 'numeric', accepts: /\d/ }),
      label: 'BACT0459',
      hint: 'BACT0460',
      checks: [
        { type: 'format', matcher: /^(\d{14,16})?$/, message: () => content('BAMSG0482'), order: 2 },
        { type: 'mod10Check', message: () => content('BAMSG0482'), order: 3 },
        {
          type: 'validateCardPrefix',
          prefixes: Config.App.CreditCardPrefixes,
          // A number from the wrong range of cards is told in other words than one of the wrong
          // length or with a wrong check digit.
          message: () => content('BAMSG0483'),
          order: 4,
        },
      ],
    },
    transferAmount: {
      input: pounds(),
      label: 'BACT0461',
      // A function, because the message quotes the minimum and the available balance of the offer.
      // Without a balance it falls back to a text with no figures.
      missing: (m) => m.invalidAmountMessage,
      checks: entryChecks('transferAmount', { dataType: 'Amount' }),
    },
  },
)
  .computed('transferFee', ({ offer, transferAmount: sum }) => {
    // An empty field gives null and an unreadable amount NaN; neither has a fee, and the fee line
    // shows "--.--" for them.
    if (!offer || sum === null || Number.isNaN(sum)) return null
    // The percentage counts once it exceeds the minimum. At 3 percent and at least 5 pounds, a
    // transfer of 100 costs "5.00" and one of 1000 costs "30.00". The result is text, so it must
    // be turned into a number before adding.
    return Math.max((sum * offer.TransferFeePercent) / 100, offer.TransferFeeMinimumAmount).toFixed(2)
  })
  .computed(
    'headline',
    ({ availableBalance }) =>
      availableBalance !== null &&
      html`<div class="ccl-sheet">${Headline([[contentText('BACT0453'), html`<strong>${amount(availableBalance)}</strong>`]])}</div>`,
  )
  .computed('terms', ({ offer }) =>
    offer
      ? [
          line(contentText('BACT0455'), { column2: rateOf(offer) }, rateOf(offer)),
          line(contentText('BACT0457'), { column2: feeRateOf(offer) }),
        ]
      : [],
  )
  .computed('fee', ({ transferFee }) => [
    line(contentText('BACT0457'), { column2: `${contentText('BACT0192')}${transferFee ?? '--.--'}` }),
  ])
  /** What is sent, told once more. */
  .computed('summary', ({ offer, cardNumber, transferAmount: sum, transferFee: fee }) => {
    // The summary is all or nothing: one missing part leaves the list empty. An unreadable amount
    // is caught by the fee, which is null then. The total turns the fee back into a number, as
    // 1000 and "30.00" would otherwise be joined to "100030.00" and not added to 1030.
    if (!offer || !cardNumber || sum === null || fee === null) return []
    // Here the spoken answer is the written one. The card number does not use this, because it is
    // shown in fours but spoken with a separation of its own.
    const told = (key: string, answer: string) => line(contentText(key), { column3: answer }, answer)
    return [
      line(contentText('BACT0459'), { column3: inFours(cardNumber) }, whitespaceSeparator(cardNumber)),
      told('BACT0461', amount(sum)),
      told('BACT0455', rateOf(offer)),
      told('BACT0457', `${contentText('BACT0192')}${fee}`),
      told('BACT0462', amount(sum + Number(fee))),
    ]
  }) {}

/**
 * Holds back the journey until the answers are valid and the amount lies within the limits of the
 * offer.
 */
class BalanceTransferViewController extends ViewController<BalanceTransferViewModel, { goOn: [] }> {
  goOn(): void {
    // Comes first, since the lines below take the amount as given. The offer must be in the model
    // by then too.
    if (!this.viewModel.isValid()) return
    const { transferAmount: sum, offer, availableBalance } = this.viewModel.values
    // The minimum is looked at before the balance, so an amount that breaks both rules brings up
    // M354 alone: 60, for instance, with a minimum of 100 and 50 available.
    if (isBelowMinimum(sum!, offer!.MinimumBalanceTransferAmount)) return showMessage('M354')
    // Without a known balance there is no upper limit to hold the amount against.
    if (availableBalance !== null && isAboveAvailable(sum!, availableBalance)) return showMessage('M330')
    this.fire('goOn')
  }
}

/**
 * Takes the name of a model field that holds lines and binds the rows to it, so the table follows
 * when the field is computed anew.
 */
const table = (field: string) =>
  Table.create({ itemTpl: lines.RequestBalanceTransferTable, binder: { rowItems: `{${field}}` } })

/**
 * A function, so that the two screens that use it get a component each.
 */
const readerWarning = () => Component.create({ html: RcaWarning(content('BACT0426')) })

/** Which card's balance is to be moved here, how much of it, and what that costs. */
export const BalanceTransfer = screen({
  name: 'Quillmarsh.view.Accounts.BalanceTransfer',
  base: AutoScrollContainer,
  model: BalanceTransferViewModel,
  controller: BalanceTransferViewController,
  reportsFailedChecks: true,
  // Also a function, so that the title is read from the CMS when it is needed and not when the
  // module is loaded.
  titlebar: () => ({ title: content('BACT0452'), leftBtn: 'backorcancel' }),
  // The fee stands below the questions, as it changes with the amount entered there, while the
  // terms above depend on the offer alone.
  items: () => [
    Page.create({
      items: [
        Component.create({ binder: { html: '{headline}', hidden: '{!headline}' } }),
        Html.create({ tag: 'p', html: content('BACT0454') }),
        table('terms'),
        BasicMessage.create({ variant: 'yellow', showIcon: false, message: content('BACT0773') }),
        ...rowsOf(BalanceTransferViewModel),
        table('fee'),
        readerWarning(),
        Actions.create({
          items: () => [PrimaryButton.create({ titleText: 'Continue', handler: 'goOn' })],
        }),
      ],
    }),
  ],
})

/** The same, told once more. */
export const BalanceTransferPreConfirm = screen({
  name: 'Quillmarsh.view.Accounts.BalanceTransferPreConfirm',
  base: AutoScrollContainer,
  model: class extends model({ balanceTransferDetails: list<Line>([]) }) {},
  controller: forwards(['submit']),
  titlebar: () => ({ title: content('BACT0452'), leftBtn: 'back' }),
  // Nothing is computed on this screen. It lists the lines it was given, and its table has no rows
  // until they are set.
  items: () => [
    Page.create({
      items: [
        Html.create({ tag: 'p', html: content('BACT0478') }),
        table('balanceTransferDetails'),
        readerWarning(),
        Actions.create({
          // The view controller merely forwards this, so the transfer itself is up to the
          // listener.
          items: () => [PrimaryButton.create({ titleText: content('BACT0463'), handler: 'submit' })],
        }),
      ],
    }),
  ],
})

/**
 * Takes no data: heading and texts are keys of the CMS, and neither the amount nor the card is
 * repeated.
 */
export const BalanceTransferConfirm = noticeScreen({
  name: 'Quillmarsh.view.Accounts.BalanceTransferConfirm',
  titlebar: () => ({ title: content('BACT0452'), leftBtn: 'closeifchild' }),
  icon: 'icon_information_success',
  iconColour: 'positive-positive',
  heading: 'BACT0464',
  text: ['BACT0465', 'BACT0466'],
  buttons: [{ text: 'Done', handler: 'backToParent' }],
})
