import type { PayController } from './pay-controller'
import type { Payment } from './payment'

/** What the journey of a payment holds to do part of its work, on the payment that the member is making there. */
export class PartOfPaying {
  protected readonly journey: PayController

  constructor(journey: PayController) {
    this.journey = journey
  }

  protected get payment(): Payment {
    return this.journey.payment!
  }
}
