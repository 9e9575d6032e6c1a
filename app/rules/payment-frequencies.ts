import { PaymentFrequency } from '#model/enums/payments'

/** From the most frequent to the rarest, as members choose from them. */
export const paymentFrequencies: readonly PaymentFrequency[] = [
  PaymentFrequency.Weekly,
  PaymentFrequency.FortNight,
  PaymentFrequency.Monthly,
  PaymentFrequency.Every4Weeks,
  PaymentFrequency.Quarterly,
  PaymentFrequency.HalfYearly,
  PaymentFrequency.Annually,
]

/** Where a frequency stands among them. */
export function placeOfFrequency(frequency: PaymentFrequency): number {
  const place = paymentFrequencies.indexOf(frequency)
  if (place < 0) throw new Error('Unexpected payment frequency value')
  return place
}
