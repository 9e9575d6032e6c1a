import type { FormFields } from '#framework/requests/transport'
import { BusinessProcessCommand } from '#model/enums/products'
import { PaymentResult } from '#model/payments/payment'
import type { EndpointPath } from '../endpoints'
import { form, type MessageCode } from '../operation'

/** The society has advised against something: the member goes on with it all the same, or gives it up. */
export const decisionOn = <A extends unknown[] = []>(
  url: EndpointPath,
  fields: (goesOn: boolean, ...about: A) => FormFields,
  inDoubt: true | MessageCode = true,
) => ({
  goOn: form(url, (...about: A) => fields(true, ...about), {
    answer: PaymentResult,
    inDoubt,
    outlivesSession: true,
  }),
  /** Nothing is done without the member's word, whatever becomes of this. */
  giveUp: form(url, (...about: A) => fields(false, ...about)),
})

/** Where the society knows by itself what it is about. */
export const command = (goesOn: boolean) => ({
  action: goesOn ? BusinessProcessCommand.Next : BusinessProcessCommand.Cancel,
})
