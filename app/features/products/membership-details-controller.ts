/*
 * Answers the `membershipDetails` route: it loads how long the member has belonged, turns that
 * into a sentence and shows it with a greeting.
 */
import { Customer } from '#api/customer/customer'
import { session } from '#framework/session'
import { onThisRoute } from '#framework/visit'
import { membershipDuration } from '#rules/products'
import { Journey } from '#shell/journey'
import { MembershipDetails } from './membership-details'

export class MembershipDetailsController extends Journey {
  static override readonly fullName = 'Quillmarsh.controller.Products.MembershipDetailsController'
  override readonly showViewsInSubContainer = true

  override routes() {
    return { membershipDetails: this.showMembershipDetails }
  }

  async showMembershipDetails(): Promise<void> {
    const { Years, Months, Days } = await onThisRoute(Customer.mySettings.getMembershipDetails())
    // Nothing is known of somebody whose details didn't load.
    const isKnown = Years !== null
    // Only null years count as unknown, so somebody in their first year, with 0, still gets a
    // message. Otherwise the greeting is shown without one.
    this.show(MembershipDetails, {
      greeting: session.getGreeting(),
      membershipDurationMessage: isKnown ? membershipDuration(Years, Months, Days) : null,
    })
  }
}
