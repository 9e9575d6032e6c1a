import { userAction } from '#analytics/records'
import { Reports } from '#analytics/reports'
import { Links } from '#phone/external'

/**
 * The society's numbers, as its content texts give them. These are reserved for examples and reach nobody: a deployment puts
 * its own here.
 */
export const PhoneNumbers = {
  /** Customer service. */
  Call: '08081570280',
  /** Customer service, for setting up the application and for payments. */
  Dial: '08081570316',
  FraudSupport: '08081570917',
  /** Talks to members about a payment that worries them, at any time. */
  Trustcall: '0808 157 0400',
} as const

/** Opens the phone's dialler on a number, however it is written. */
export function dialNumber(number: string): void {
  Links.openInSystem(`tel:${number.replace(/\s/g, '')}`)
  trackCall(number)
}

export function trackCall(number: string): void {
  const { actionName, sourceComponent } = Reports
  const data = { name: sourceComponent.Dialler, action: actionName.Launch, text: number.replace(/\D/g, '') }
  Reports.trackAction(sourceComponent.Dialler, userAction(data))
}
