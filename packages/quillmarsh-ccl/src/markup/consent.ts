/*
 * Builds the rows and lists a member sees while deciding on a provider's consent or on a payment.
 * The functions turn plain records into markup and keep nothing between calls. Rows of offered
 * accounts pass a whole spoken sentence beside the visible cells, while the payer and payee rows
 * give a spoken form to their numbers alone. The two views of repeated payments share party and
 * limits, which leave out what the consent doesn't hold.
 */
import {
  accessibleAvailableBalance,
  accessibleBalanceIfAvailable,
  amount,
  amountIfAvailable,
} from '#framework/formatters/amounts'
import { accessibleDate } from '#framework/formatters/dates'
import { accessibleAccountNumber, whitespaceSeparator } from '#framework/formatters/identifiers'
import { html, type Markup } from '#screen/markup'
import { getIconWithClass } from '../icons'
import { shownAndSpoken } from '../spoken'
import type { AccountRow } from './accounts'
import { captioned, details, joined, row, sentence } from './row'

type NamedAccount = Pick<AccountRow, 'AccountDescription' | 'AccountNumber'>
type OfferedAccount = NamedAccount &
  Pick<AccountRow, 'AccountGroupType' | 'Balance' | 'AvailableBalance'> & {
    IsCachedBalance?: boolean | null
    remark?: Remark | null
  }

/** Stands in an account's row, below the rest. */
export interface Remark {
  text: string
  /**
   * Takes the place of the text in the row's spoken sentence. Where it is left out, the text
   * itself is used.
   */
  spoken?: string
  isWarning?: boolean
}

/** An account whose details a provider asks for. */
export function OpenBankingAccountDetails(account: OfferedAccount): Markup {
  const { AccountGroupType, Balance, AvailableBalance, IsCachedBalance } = account
  // With neither balance there is no amount to show, so the row shrinks to name and number,
  // without a remark. One missing balance is not enough for this.
  if (Balance === null && AvailableBalance === null) return ClosedOrLockedAccountsList(account)
  // A credit card with a cached balance goes without the line about available money. If its
  // Balance is known and AvailableBalance is null, it shows the balance alone, where other
  // accounts add "Not Available".
  return offered(account, !(AccountGroupType === 'CreditCard' && IsCachedBalance))
}

/** An account that a provider asks to pay from. */
export function OpenBankingPaymentDetails(account: OfferedAccount): Markup {
  // Nothing is cut short for missing balances here: the row keeps its remark even when both are
  // null.
  return offered(account, true)
}

export function ClosedOrLockedAccountsList({ AccountDescription, AccountNumber }: NamedAccount): Markup {
  const spoken = sentence(AccountDescription, accessibleAccountNumber(AccountNumber))
  return row({ spoken, title: AccountDescription, detail: AccountNumber })
}

/** An account that a provider may ask whether there is enough money on it. */
export function FundsConfirmationAccountsList(account: {
  accountDescription: string
  accountNumber: string
  displayExpiryDate: string | null
  expiryDate: Date | null
}): Markup {
  const { accountDescription, accountNumber, displayExpiryDate, expiryDate } = account
  // The visible date is displayExpiryDate, which also decides whether an end date appears, but the
  // spoken one is made from expiryDate. Both have to be filled, and for the same day, or the two
  // would disagree.
  const ends = 'Sharing end date:'
  return row({
    spoken: sentence(
      accountDescription,
      accessibleAccountNumber(accountNumber),
      displayExpiryDate && `${ends} ${accessibleDate(expiryDate)}`,
    ),
    title: accountDescription,
    detail: accountNumber,
    ...(displayExpiryDate && { note: html`${ends}<br>${displayExpiryDate}` }),
  })
}

export interface PaymentToken {
  payeeName: string
  paymentAmount: number
  thirdPartyName: string
  isFourthPartyAvailable: boolean
  fourthPartyName: string | null
  paymentDateDescription: string | null
  paymentDate: string | null
}

/** The payment that a provider asks for. */
export function TokenDetailsPayment(token: PaymentToken): Markup {
  // The flag alone is not enough: with a null or empty fourthPartyName the provider's name stands
  // by itself.
  const onBehalf =
    token.isFourthPartyAvailable &&
    token.fourthPartyName &&
    html` <small>(on behalf of ${token.fourthPartyName})</small>`
  return html`<div class="ccl-token-details">${captioned('Payee', token.payeeName)}
${captioned('Amount', amount(token.paymentAmount))}${captioned('Provider', html`<span>${token.thirdPartyName}${onBehalf}</span>`)}
${token.paymentDate && captioned(token.paymentDateDescription, token.paymentDate)}</div>`
}

export function AmountRow(row: { amountLabel: string; transactionAmount: number }): Markup {
  return details([[row.amountLabel, html`<strong>${amount(row.transactionAmount)}</strong>`]])
}

export interface SourceAccount {
  customerName: string
  sourceSortCode: string
  sourceAccountNo: string
  currentBalance: number | null
  availableBalance: number | null
  /** The payment is more than what is there. */
  isAmountExceeds: boolean
  availableLabel: string
  notAvailableLabel: string
  amountExceedsMsg: string
}

/** The account a payment would come from, in the last warning before it is made. */
export function SourceAccountRow(source: SourceAccount): Markup {
  const { currentBalance, availableBalance, notAvailableLabel } = source
  // A balance that isn't known can't be exceeded: isAmountExceeds is then ignored, and neither the
  // class nor the message appears.
  const exceeded = availableBalance !== null && source.isAmountExceeds
  // With 80 available, the note is the label and that amount. With null there and a current
  // balance of 100, it is notAvailableLabel. With both null it is false, since the figure already
  // shows that label and would otherwise be repeated.
  const available =
    availableBalance !== null
      ? `${source.availableLabel} ${amount(availableBalance)}`
      : currentBalance !== null && notAvailableLabel
  return row({
    cls: exceeded ? 'ccl-row-exceeded' : '',
    title: source.customerName,
    detail: numbers(source.sourceSortCode, source.sourceAccountNo),
    figure: currentBalance === null ? notAvailableLabel : amount(currentBalance),
    note: available,
    below: exceeded && html`${getIconWithClass('info_circle', 'ccl-icon-orange-1')} ${source.amountExceedsMsg}`,
  })
}

export function SourceAccountRowVrpInfo(source: SourceAccount): Markup {
  return row({ title: source.customerName, detail: numbers(source.sourceSortCode, source.sourceAccountNo) })
}

export function PayeeAccountRow(payee: { payeeName: string; payeeSortCode: string; payeeAccountNo: string }): Markup {
  return row({ title: payee.payeeName, detail: numbers(payee.payeeSortCode, payee.payeeAccountNo) })
}

/** What a provider may see or do, in words. */
export interface Permission {
  ClusterName: string
  Descriptions: readonly string[]
}

export function permissionList(permissions: readonly Permission[]): Markup {
  const tick = getIconWithClass('icon_information_success', 'ccl-icon-positive-positive')
  return html`<ul class="ccl-permissions">${permissions.map(
    ({ ClusterName, Descriptions }) =>
      html`<li>${tick}<div><strong>${ClusterName}</strong>${Descriptions.map((text) => html`<p>${text}</p>`)}</div></li>`,
  )}</ul>`
}

interface Party {
  subHead?: string
  nameLabel: string
  name: string
  sortCodeLabel: string
  sortCode: string
  accountNumberLabel: string
  accountNumber: string
}

/** What a consent to repeated payments allows. The labels come with the data. */
export interface RepeatedPayments {
  isPreselected?: boolean
  payerDetails?: Party | null
  payeeDetails: Party | null
  debtorRef: { debtorRefLabel: string; ref: string } | null
  periodicLimits: readonly { desc: string; amount: number }[] | null
  maximumIndividualAmount: { desc: string; maxAmount: number } | null
  expiryDate: { expiryDateLabel: string; date: string } | null
}

/**
 * The payer appears only when isPreselected is set; payerDetails without it are passed over.
 */
export function AccountOverviewVrpInfo(consent: RepeatedPayments): Markup {
  return html`${consent.isPreselected && party(consent.payerDetails)}${party(consent.payeeDetails)}${limits(consent)}`
}

/**
 * The blank subHead drops the heading in party. It is set on a copy, so the consent's own details
 * stay as they were.
 */
export function ScamFinalWarningVrpInfo(consent: RepeatedPayments): Markup {
  return html`${consent.payeeDetails && party({ ...consent.payeeDetails, subHead: '' })}${limits(consent)}`
}

function offered(account: OfferedAccount, saysUnavailable: boolean): Markup {
  const { AccountDescription, AccountNumber, AccountGroupType, Balance, AvailableBalance, remark } = account
  // Used for the sentence and the note alike, so that both say the same. An AvailableBalance of 0
  // still counts as an amount, because the checks are for null.
  const noAvailable = saysUnavailable && Balance !== null
  return row({
    spoken: sentence(
      AccountDescription,
      accessibleAccountNumber(AccountNumber),
      accessibleBalanceIfAvailable(Balance, true, AccountGroupType),
      AvailableBalance === null
        ? noAvailable && 'Available Balance, Not Available'
        : accessibleAvailableBalance(AvailableBalance),
      remark && (remark.spoken ?? remark.text),
    ),
    cls: [Balance !== null && Balance < 0 && 'ccl-row-overdrawn', remark?.isWarning && 'ccl-row-exceeded']
      .filter(Boolean)
      .join(' '),
    title: AccountDescription,
    detail: AccountNumber,
    figure: amountIfAvailable(Balance, false, true, AccountGroupType),
    note: AvailableBalance === null ? noAvailable && 'Not Available' : `Available: ${amount(AvailableBalance)}`,
    below: remark?.text,
  })
}

function party(party: Party | null | undefined): Markup | null {
  // Labels without values would make an empty block, so the heading and the rows are both left out
  // when the three values join to nothing.
  if (!party || !joined('', party.name, party.sortCode, party.accountNumber)) return null
  return html`${party.subHead && html`<h2 class="ccl-details-heading">${party.subHead}</h2>`}${details([
    [party.nameLabel, html`<span class="ccl-uppercase">${party.name}</span>`],
    [party.sortCodeLabel, shownAndSpoken(party.sortCode, whitespaceSeparator(party.sortCode))],
    [party.accountNumberLabel, shownAndSpoken(party.accountNumber, whitespaceSeparator(party.accountNumber))],
  ])}`
}

/**
 * The order is fixed: reference, periodic limits, highest single payment, end date. What is null
 * adds no row, so two periodic limits and an end date alone make three. The pairs are const to
 * stay tuples of label and value.
 */
function limits({ debtorRef, periodicLimits, maximumIndividualAmount: most, expiryDate }: RepeatedPayments): Markup {
  return details([
    ...(debtorRef ? [[debtorRef.debtorRefLabel, debtorRef.ref] as const] : []),
    ...(periodicLimits ?? []).map((limit) => [limit.desc, amount(limit.amount)] as const),
    ...(most ? [[most.desc, amount(most.maxAmount)] as const] : []),
    ...(expiryDate ? [[expiryDate.expiryDateLabel, expiryDate.date] as const] : []),
  ])
}

/**
 * Joins the same numbers twice: with a slash as input for the spoken form, and with a bar for the
 * eye. For 11-22-33 and 12345678, accessibleAccountNumber gets 11-22-33/12345678. The no-break
 * spaces keep the line from breaking beside the bar.
 */
function numbers(sortCode: string, accountNumber: string): Markup {
  const spoken = accessibleAccountNumber(joined('/', sortCode, accountNumber))
  return html`<span class="ccl-row-number">${shownAndSpoken(joined('\u00a0|\u00a0', sortCode, accountNumber), spoken)}</span>`
}
