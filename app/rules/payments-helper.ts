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

export const PaymentsHelper = {
  getPaymentFrequencyDisplayIndex(frequency: PaymentFrequency): number {
    const index = paymentFrequencies.indexOf(frequency)
    if (index < 0) throw new Error('Unexpected payment frequency value')
    return index
  },
}
