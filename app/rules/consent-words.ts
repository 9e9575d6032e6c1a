import { session } from '#framework/session'
import { AuthType, PaymentType } from '#model/enums/consent'

/** The words by which analytics and screen texts know an open-banking consent. */
export interface AuthorisationInfo {
  authType: string
  authReason: string
}

const authorisations: Record<number, AuthorisationInfo> = {
  [AuthType.AccountAuthorisation]: { authType: 'accounts', authReason: 'share data' },
  [AuthType.PaymentInitiation]: { authType: 'payments', authReason: 'payment' },
  [AuthType.FundsConfirmation]: { authType: 'fundsconfirmation', authReason: 'confirmation of funds' },
  [AuthType.Unknown]: { authType: '', authReason: 'unknown' },
}

export type PaymentWord = 'dip' | 'dsp' | 'dso' | 'vrp' | 'ccbt'

const payments: Record<number, PaymentWord> = {
  [PaymentType.SingleImmediatePayment]: 'dip',
  [PaymentType.DomesticScheduledPayment]: 'dsp',
  [PaymentType.DomesticStandingOrder]: 'dso',
  [PaymentType.DomesticVrpPayment]: 'vrp',
  [PaymentType.CreditCardBalanceTransfer]: 'ccbt',
}

/** Null for a kind of consent that has no words. */
export function getAuthorisationInfo(authType: number): AuthorisationInfo | null {
  return authorisations[authType] ?? null
}

export function getPaymentType(paymentType: number | null): PaymentWord | null {
  return payments[paymentType ?? PaymentType.Unknown] ?? null
}

/** Whether the consent in progress is for a payment that recurs with varying amounts. */
export function isVrpPayment(): boolean {
  const consent = session.get('AuthorisationData')
  return consent?.paymentType === PaymentType.DomesticVrpPayment
}
