import { external } from './external'

/** The society's numbers. These are reserved for examples and reach nobody: a deployment puts its own here. */
export const PhoneNumbers = {
  /** Customer service. */
  Call: '08081570100',
  /** Customer service, for setting up the application and for payments. */
  Dial: '08081570200',
  FraudSupport: '08081570300',
} as const

/** Opens the phone's dialler on a number, however it is written. */
export function dialNumber(number: string): void {
  external.Links.openInSystem(`tel:${number.replace(/\s/g, '')}`)
  trackCall(number)
}

export function trackCall(number: string): void {
  external.Analytics.trackAction('dialler', {
    'tpx.qmx_user_action.qmx_component_name': 'dialler',
    'tpx.qmx_user_action.qmx_component_action': 'launch',
    'tpx.qmx_user_action.qmx_component_text': number.replace(/\D/g, ''),
  })
}
