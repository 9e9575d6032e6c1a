import type { RepeatedPayments } from '#ccl/markup/consent'
import { contentText } from '#framework/cms'
import { shortDateWithFullYear } from '#framework/formatters/dates'
import type { AuthorisationsModel, PeriodicLimitModel } from '#model/consent/authorisation'
import { PeriodType } from '#model/enums/consent'
import { filled, via } from './authorisation'
import { incomplete } from './consent-journey'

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
    SubHead: contentText(headKey),
    NameLabel: contentText(nameKey),
    Name: name,
    SortCodeLabel: contentText('CACT0163'),
    SortCode: sortCode,
    AccountNumberLabel: contentText('CACT0164'),
    AccountNumber: accountNumber,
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
  if (!agreed.PeriodicLimits.length && !agreed.MaximumIndividualAmount) throw incomplete()
  const payer = {
    name: details.PayerName,
    sortCode: details.PayerSortCode,
    accountNumber: details.PayerAccountNumber,
  }
  return {
    paymentInformationText: filled('CACT0176', provider),
    summary: {
      IsPreselected: IsPreSelectedAccount,
      PayerDetails: partyDetails(payer, 'CACT0160', 'CACT0181'),
      ...agreed,
    },
    vrpInformationText: details.IsVrpSelfTransfer ? null : filled('CACT0180', provider, TppClientName),
  }
}

/** What a provider may take without asking each time. No amount is 0. */
export function repeatedPayments({ payee, reference, limits, most, expires }: Agreement) {
  return {
    PayeeDetails: partyDetails(payee, 'CACT0161'),
    DeborRef: reference ? { DeborRefLabel: contentText('CACT0165'), Ref: reference } : null,
    PeriodicLimits: limits
      .filter(({ Amount }) => Amount)
      .map(({ PeriodType: type, Amount }) => ({ Desc: upTo(contentText(periods[type] ?? '') || 'period'), Amount })),
    MaximumIndividualAmount: most ? { Desc: upTo(contentText('CACT0174')), MaxAmount: most } : null,
    ExpiryDate: expires ? { ExpiryDateLabel: contentText('CACT0168'), Date: shortDateWithFullYear(expires) } : null,
  } satisfies RepeatedPayments
}
