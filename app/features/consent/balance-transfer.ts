/*
 * Builds the texts for a consent to a balance transfer: one sentence that says who asks for what,
 * and four sections of labelled rows. It only formats what the details hold. The helpers below
 * deal with values that may be null, such as a rate or a minimum fee.
 */
import { content, contentText } from '#framework/cms'
import { amount } from '#framework/formatters/amounts'
import { shortDateWithFullYear } from '#framework/formatters/dates'
import { rawPercentage } from '#framework/formatters/percentages'
import type { AuthorisationsModel } from '#model/consent/authorisation'
import { html, type MarkupValue } from '#screen/markup'
import { filled, via } from './authorisation'

/** What a member reads before they move the balance of another card to theirs. */
export function balanceTransfer(details: AuthorisationsModel) {
  const { TppClientName, FourthPartyName, TransactionAmount, PayeeName, OfferExpiryDate } = details
  const provider = via(TppClientName, FourthPartyName)
  // No sums are done here: TotalAmount and BalanceRemaining are shown as the details give them,
  // not worked out from TransactionAmount and TotalFees.
  return {
    paymentInformationText: filled('CACT0203', provider, amount(TransactionAmount), PayeeName),
    consentDetails: [
      section('CACT0160', [
        ['CACT0181', capitals(details.PayerName)],
        ['CACT0204', details.PayerAccountNumber],
      ]),
      section('CACT0161', [
        ['CACT0162', capitals(PayeeName)],
        ['CACT0205', details.PayeeAccountNumber],
      ]),
      section('CACT0206', [
        ['CACT0207', interest(details)],
        ['CACT0208', fee(details)],
        ['CACT0209', amount(details.MaximumAmountTransfer)],
        ['CACT0210', shortDateWithFullYear(OfferExpiryDate)],
      ]),
      section('CACT0215', [
        ['CACT0211', amount(TransactionAmount)],
        ['CACT0212', amount(details.TotalFees)],
        ['CACT0213', amount(details.TotalAmount)],
        ['CACT0214', amount(details.BalanceRemaining)],
      ]),
    ],
  }
}

/**
 * Wrapping each value in html lets a row take plain text and markup alike; plain text is put in as
 * text.
 */
const section = (headerKey: string, rows: readonly (readonly [labelKey: string, value: MarkupValue])[]) => ({
  header: content(headerKey),
  details: rows.map(([labelKey, value]) => ({ column1: contentText(labelKey), column2: html`${value}` })),
})

/**
 * The capitals are left to the style class: the name in the page keeps its own spelling.
 */
const capitals = (name: string) => html`<span class="ccl-uppercase">${name}</span>`

/**
 * The checks are against null, so a rate of 0 is still shown. The word after the number follows
 * from months: 12 takes CACT0221, 1 takes CACT0171. Either half can be missing without the other.
 */
const interest = ({ InterestRate: rate, InterestRateMonths: months }: AuthorisationsModel) =>
  html`${rate !== null && filled('CACT0216', rawPercentage(rate))} ${
    months !== null && filled('CACT0220', months, content(months > 1 ? 'CACT0221' : 'CACT0171'))
  }`

/** It counts whether this transfer costs something, whatever the offer says. */
function fee({ TotalFees, BalanceTransferFee: rate, MinimumBalanceTransferFee: least }: AuthorisationsModel) {
  // This has to come first, or a free transfer would show the offer's rate.
  if (TotalFees === 0) return content('CACT0217')
  // From here on, a rate of 3 with a minimum of 5 gives both in CACT0218, a rate alone gives the
  // percentage, and a minimum alone gives "At least" with the amount. With neither, the result is
  // false.
  if (rate === null) return least !== null && `At least ${amount(least)}`
  return least === null ? rawPercentage(rate) : filled('CACT0218', rawPercentage(rate), amount(least))
}
