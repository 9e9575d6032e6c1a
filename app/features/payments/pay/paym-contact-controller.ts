import { session } from '#framework/session'
import { showMessage } from '#messages/show'
import { Journey } from '#shell/journey'
import { PaymIntro } from './paym-intro'

/** Paying a mobile number is on its way out: members who never used it read about it, the others are told that it fails. */
export class PaymContactController extends Journey {
  static override readonly fullName = 'Quillmarsh.controller.Payments.PaymContactController'
  override readonly showViewsInSubContainer = 'asParent'

  override routes() {
    return { 'paym/getContact/:accountIndex/:transactionId': this.start }
  }

  start(): void {
    if (session.get('PaymOptIn') === false) this.show(PaymIntro)
    else showMessage('M124')
  }
}
