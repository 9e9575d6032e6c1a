import { interestRate } from '#framework/formatters/percentages'
import { ApplicationStatus } from '#model/enums/products'
import { cleanMarkup } from '#screen/clean-markup'
import { html, type Markup } from '#screen/markup'

interface SavingsRates {
  MinimumAerInterestRate: number | null
  MaximumAerInterestRate: number | null
  MinimumGrossInterestRate: number | null
  MaximumGrossInterestRate: number | null
  MinimumNetInterestRate: number | null
  MaximumNetInterestRate: number | null
  /** Markup, with places for the rates. */
  SummaryRateInformation: string | null
  MoreInformation: string | null
}

/** A savings product's text with its rates put in: the summary for the list, or the details. (BABR1552) */
export function savingsRateText(
  view: 'ProductList' | 'MoreDetails',
  product: SavingsRates,
  productType: string,
): Markup {
  const aer = interestRate(product.MinimumAerInterestRate, product.MaximumAerInterestRate)
  const gross = interestRate(product.MinimumGrossInterestRate, product.MaximumGrossInterestRate)
  if (view === 'MoreDetails') {
    const net = interestRate(product.MinimumNetInterestRate, product.MaximumNetInterestRate)
    const information = (product.MoreInformation ?? '')
      .replaceAll('{AerInterestRate}', aer)
      .replaceAll('{GrossInterestRate}', gross)
      .replaceAll('{NetInterestRate}', net)
    return cleanMarkup(information)
  }
  const taxFree = productType === 'CashIsa'
  const same = taxFree ? `${aer} AER tax-free` : `${gross} gross p.a./AER`
  const rates = gross === aer ? same : `${aer} AER (${gross} ${taxFree ? 'tax-free' : 'gross p.a.'})`
  return cleanMarkup((product.SummaryRateInformation ?? '').replace('{InterestRateDetails}', rates))
}

/** How long somebody has been a member. (BABR2178) */
export function membershipDuration(years: number, months: number, days: number): Markup {
  if (years >= 20) return html`You've been a member for over <b>20 years</b>`
  const bold = (count: number, unit: string) => html`<b>${count} ${unit}${count !== 1 && 's'}</b>`
  const duration = [
    years > 0 && html`${bold(years, 'year')}, `,
    (years > 0 || months > 0) && html`${bold(months, 'month')} and `,
    bold(days, 'day'),
  ]
  return html`You've been a member for ${duration}`
}

const statuses: Record<number, string> = {
  [ApplicationStatus.Incomplete]: 'Incomplete',
  [ApplicationStatus.Complete]: 'Complete',
  [ApplicationStatus.Cancelled]: 'Cancelled',
  [ApplicationStatus.Submitted]: 'Submitted',
}

/** The status of a product application as the member reads it. (BABR0508) */
export function applicationStatusText(status: number): string {
  return statuses[status] ?? ''
}

/** Rounds to that many decimals, halves upwards. (BABR2292) */
export function roundTo(value: number, places: number): number {
  const factor = 10 ** Math.max(places, 0)
  return Math.round(value * factor) / factor
}

/**
 * What a loan costs, by its yearly rate in percent and its months. The rounding between the steps is the society's own:
 * the quote a member then gets has to show the same pence. (BABR2292)
 */
export function loanCosts<Rate extends number | string>(rate: Rate, amount: number, months: number) {
  const round = roundTo
  const monthlyPercent = round(((1 + Number(rate) / 100) ** (1 / 12) - 1) * 100, 6)
  const monthlyRate = round(monthlyPercent / 100, 6)
  const annuity = monthlyRate ? round(1 / monthlyRate - 1 / (monthlyRate * (1 + monthlyRate) ** months), 4) : months
  const payment = round(amount / annuity, 5)
  const flatYearlyPercent = round(((payment * months - amount) / months / amount) * 12 * 100, 4)
  const total = round(amount + ((amount * months) / 12) * (flatYearlyPercent / 100), 2)
  const monthlyRepayment = round(total / months, 2).toFixed(2)
  const totalRepayable = round(Number(monthlyRepayment) * months, 2).toFixed(2)
  return { interestRate: rate, amount, duration: months, monthlyRepayment, totalRepayable }
}

/** The rate of the highest tier that an amount reaches, or null below them all. (BABR2293) */
export function rateForAmount<Rate>(
  tiers: readonly { floor: number | string; rate: Rate }[],
  amount: number,
): Rate | null {
  const reached = tiers.filter((tier) => Number(tier.floor) <= amount)
  return reached.sort((a, b) => Number(a.floor) - Number(b.floor)).at(-1)?.rate ?? null
}

/** Reads JSON that an editor has put line breaks into; null when there is none to read. (BABR2296) */
export function readEditedJson(text: string | null): unknown {
  try {
    return JSON.parse((text ?? '').replace(/<br\s*\/?>/gi, ''))
  } catch {
    return null
  }
}
