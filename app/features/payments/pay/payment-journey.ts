import { Reports } from '#analytics/reports'
import { Navigation, type NavigationOptions, navigationHistory } from '#framework/navigation'
import { codeOf, type Failure } from '#framework/requests/failure'
import { showMessage } from '#messages/show'
import { Journey } from '#shell/journey'
import { MemberSession } from '#shell/member-session'
import { type Payment, PhoneFailure, PROCESS } from './payment'
import { said } from './scam-check'
import { NoRange } from './terms'

const HOME = 'payormovemoney'
export const NEW_PAYEE = 'new payee'

/** Nothing of this journey is left to go back to. */
export const afresh: NavigationOptions = { clearHistory: 'controller' }

export const go = (step: string, options?: NavigationOptions) =>
  Navigation.redirectTo(`${HOME}/${step}`, false, options)
export const toStart = () => Navigation.redirectTo(HOME, false, afresh)
export const toAccounts = () => Navigation.redirectTo('accountlist')

/** It may have gone through: the member is told to look before they try again. */
export const tellUnsure = () => Navigation.redirectTo('message/M007/d/payment-timeout', false, afresh)

/** A journey with the payment that the member is making in it. Everything about that ends with the visit. */
export abstract class PaymentJourney extends Journey {
  override readonly routePrefix = HOME
  override readonly showViewsInSubContainer = 'ifChild'

  protected payment: Payment | null = null
  /** The member has come from the source's statement. */
  protected isFromStatement = false
  protected isSending = false

  /** Steps of a payment, which don't exist before its source is chosen. */
  protected within(steps: Record<string, (...args: never[]) => unknown>) {
    const guarded = Object.entries(steps).map(([route, step]) => [
      route,
      (...args: never[]) => (this.payment ? step.apply(this, args) : toStart()),
    ])
    return Object.fromEntries(guarded) as typeof steps
  }

  /** Money that is on its way can't be left alone: the member has to learn what became of it. */
  override canLeave(): boolean {
    return !this.isSending
  }

  override onLeave(...way: Parameters<Journey['onLeave']>): void {
    Reports.cancelProcess(NEW_PAYEE)
    Reports.cancelProcess(PROCESS)
    this.payment = null
    this.isFromStatement = this.isSending = false
    super.onLeave(...way)
  }

  /** Somebody who hasn't come any further stands where they were. */
  private leaveIfShown(): void {
    if (navigationHistory.current?.controller === this) this.leave()
  }

  override onFailure(error: unknown): void {
    if (error instanceof NoRange) return showMessage('M001')
    if (error instanceof PhoneFailure) return showMessage('M001', { primaryAfterCallback: () => this.leaveIfShown() })
    // A choice that arrives late could still change whom this transaction pays, so it ends here. Not so one that the society
    // has asked about: it waits for an answer, which can be given again.
    const hasTimedOut = (error as Partial<Failure> | null)?.responseStatus === 'RequestTimedOut'
    if (hasTimedOut && this.payment && !this.payment.order) return tellUnsure()
    if (codeOf(error) === 'M504') return MemberSession.logOut('loggedoutviachallenge')
    throw error
  }

  // What analytics learn of the scam check

  protected journeyData(ending: 'complete' | 'declined' | 'exit') {
    const { purpose, channel } = this.payment!
    return {
      'tpx.payment_journey.payment_reason': said(purpose).toLowerCase(),
      'tpx.payment_journey.payment_info_received': said(channel).toLowerCase() || 'none',
      [`tpx.payment_journey.journey_${ending}`]: 'true',
    }
  }

  /** Reports it once. */
  protected endOfScamCheck(ending: 'complete' | 'declined' | 'exit') {
    const payment = this.payment!
    const report = payment.purpose && this.journeyData(ending)
    Object.assign(payment, { purpose: null, channel: null })
    return report
  }
}
