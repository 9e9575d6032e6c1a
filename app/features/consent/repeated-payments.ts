/*
 * Turns the terms of a recurring payment into labelled data for the consent markup.
 * recurringConsent builds the whole page from the authorisation details, and takes the payee,
 * limits and expiry from repeatedPayments, which the last scam warning for such payments uses too.
 * Labels come from content by key, and terms that were not given become null, or are left out of
 * the list of limits.
 */
import type { RepeatedPayments } from '#ccl/markup/consent'
import { contentText } from '#framework/cms'
import { shortDateWithFullYear } from '#framework/formatters/dates'
import type { AuthorisationsModel, PeriodicLimitModel } from '#model/consent/authorisation'
import { PeriodType } from '#model/enums/consent'
import { filled, via } from './authorisation'
import { incomplete } from './consent-journey'

/**
 * A period type without an entry is looked up with an empty key, and wherever the text comes out
 * empty, repeatedPayments writes 'period' instead.
 */
const periods: Record<number, string> = {
  [PeriodType.Day]: 'CACT0167',
  [PeriodType.Week]: 'CACT0169',
  [PeriodType.Fortnight]: 'CACT0170',
  [PeriodType.Month]: 'CACT0171',
  [PeriodType.Halfyear]: 'CACT0172',
  [PeriodType.Year]: 'CACT0173',
}

const upTo = (period: string) => `${contentText('CACT0166')} ${period}`

interface Party {
  name: string
  sortCode: string
  accountNumber: string
}

/** Somebody who pays or is paid, in the words of a summary. */
function partyDetails({ name, sortCode, accountNumber }: Party, headKey: string, nameKey = 'CACT0162') {
  return {
    subHead: contentText(headKey),
    nameLabel: contentText(nameKey),
    name,
    sortCodeLabel: contentText('CACT0163'),
    sortCode,
    accountNumberLabel: contentText('CACT0164'),
    accountNumber,
  }
}

interface Agreement {
  payee: Party
  reference: string | null
  limits: readonly PeriodicLimitModel[]
  /** The most that one payment may be. */
  most: number | null
  expires: Date | null
}

/** What a member reads before they let a provider make payments that vary. */
export function recurringConsent(details: AuthorisationsModel) {
  const { TppClientName, IsPreSelectedAccount } = details
  const provider = via(TppClientName, details.FourthPartyName)
  // Built before the check below, because repeatedPayments drops limits without an amount. A
  // single limit of 0 and no maximum leave an empty list and null, so the consent counts as
  // incomplete even though a limit was sent.
  const agreed = repeatedPayments({
    payee: {
      name: details.PayeeName,
      sortCode: details.PayeeSortCode,
      accountNumber: details.PayeeAccountNumber,
    },
    reference: details.DebtorRef,
    limits: details.PeriodicLimits,
    most: details.MaximumIndividualAmount,
    expires: details.ExpirationDateTime,
  })
  // The text says that there are limits.
  if (!agreed.periodicLimits.length && !agreed.maximumIndividualAmount) throw incomplete()
  const payer = {
    name: details.PayerName,
    sortCode: details.PayerSortCode,
    accountNumber: details.PayerAccountNumber,
  }
  // The payer's name gets a label of its own, CACT0181, where the payee's keeps the default. The
  // extra information is left out for transfers to oneself.
  return {
    paymentInformationText: filled('CACT0176', provider),
    summary: {
      isPreselected: IsPreSelectedAccount,
      payerDetails: partyDetails(payer, 'CACT0160', 'CACT0181'),
      ...agreed,
    },
    vrpInformationText: details.IsVrpSelfTransfer ? null : filled('CACT0180', provider, TppClientName),
  }
}

/** What a provider may take without asking each time. No amount is 0. */
export function repeatedPayments({ payee, reference, limits, most, expires }: Agreement) {
  // Limits of 0 for a week and 250 for a month, with 100 as the most for one payment, give one
  // periodic limit of 250 and a maxAmount of 100. An empty reference counts as none. Nothing is
  // thrown when no limit remains, so a caller that needs one must check, as recurringConsent does.
  return {
    payeeDetails: partyDetails(payee, 'CACT0161'),
    debtorRef: reference ? { debtorRefLabel: contentText('CACT0165'), ref: reference } : null,
    periodicLimits: limits
      .filter(({ Amount }) => Amount)
      .map(({ PeriodType: type, Amount }) => ({
        desc: upTo(contentText(periods[type] ?? '') || 'period'),
        amount: Amount,
      })),
    maximumIndividualAmount: most ? { desc: upTo(contentText('CACT0174')), maxAmount: most } : null,
    expiryDate: expires ? { expiryDateLabel: contentText('CACT0168'), date: shortDateWithFullYear(expires) } : null,
  } satisfies RepeatedPayments
}
