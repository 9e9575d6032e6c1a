import { Navigation, type NavigationOptions } from '#framework/navigation'
import { Journey } from '#shell/journey'
import { RbpDefaultExceeded, RbpInfo, RbpLimitExceeded, RbpLimitReached } from './payment-limits'

/** Journeys that can meet a limit, by the first word of their routes. */
type Limited = 'payormovemoney' | 'managepayment'

/** Opens what is to be said of an amount that is too high. Without a reason, several payments would do. */
export function explainLimit(journey: Limited, reason: number | null, most: number, options?: NavigationOptions): void {
  // An amount travels in a route as a whole number of pence.
  const pence = Math.round(most * 100)
  const about = reason === null ? `defaultExceeded/${pence}` : `limitExceeded/${reason}/${pence}`
  Navigation.redirectTo(`${journey}/rbp/${about}`, options)
}

export const explainLimits = (journey: Limited) => Navigation.redirectTo(`${journey}/rbp/info`)

/** Explains what can leave an account in a day, in the middle of a payment or of a change to a standing order. */
export class PaymentLimitsController extends Journey {
  static override readonly fullName = 'Quillmarsh.controller.Payments.PaymentLimitsController'
  override readonly showViewsInSubContainer = 'asParent'

  override routes() {
    return { ...this.within('payormovemoney', false), ...this.within('managepayment', true) }
  }

  private within(journey: Limited, isAmendment: boolean) {
    const amends = { 'tpx.risk_based_payments.amend_standing_order': isAmendment }
    return {
      [`${journey}/rbp/limitExceeded/:limitType/:maxAmount`]: (reason: string, pence: string) => {
        const limit = { reason: Number(reason), isAmendment }
        const report = { 'tpx.risk_based_payments.limit_type': limit.reason, ...amends }
        if (Number(pence) > 0) this.show(RbpLimitExceeded, { ...limit, most: Number(pence) / 100 }, { report })
        else this.show(RbpLimitReached, limit, { report })
      },
      [`${journey}/rbp/defaultExceeded/:maxAmount`]: (pence: string) =>
        void this.show(RbpDefaultExceeded, { most: Number(pence) / 100 }),
      [`${journey}/rbp/info`]: () =>
        void this.show(RbpInfo, { isNews: false }, { report: { 'tpx.risk_based_payments.splash': false, ...amends } }),
    }
  }

  override listeners() {
    const explain = ({ viewModel }: InstanceType<typeof RbpLimitExceeded | typeof RbpLimitReached>) =>
      explainLimits(viewModel.values.isAmendment ? 'managepayment' : 'payormovemoney')
    this.hears(RbpLimitExceeded, { explain })
    this.hears(RbpLimitReached, { explain, leave: () => Navigation.redirectTo('accountlist') })
  }

  /** There is nothing to explain to anybody who comes from elsewhere. */
  override canStart(...way: Parameters<Journey['canStart']>): boolean {
    const [, ancestor] = way
    return ancestor !== null && super.canStart(...way)
  }
}
