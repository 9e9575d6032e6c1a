import { ApplicationStatus, ApplicationType } from '#model/enums/products'
import { inDays } from '../days'
import type { Application } from '../member'

/** What the sample member has applied for on the society's web pages: one in each state. */
export function sampleApplications(): Application[] {
  const { PersonalLoan, CreditCard, CurrentAccount, HomeInsurance } = ApplicationType
  const { Incomplete, Complete, Cancelled, Submitted } = ApplicationStatus
  return [
    application('QM-204417', 'Member loan', '6100', PersonalLoan, Incomplete, -5),
    application('QM-203960', 'Member credit card', '3100', CreditCard, Submitted, -9),
    application('QM-198112', 'Household account', '1210', CurrentAccount, Complete, -64),
    application('QM-187305', 'Home insurance', '8100', HomeInsurance, Cancelled, -150),
  ]
}

function application(id: string, product: string, subTypeCode: string, type: number, status: number, updated: number) {
  return { id, product, subTypeCode, type, status, updated: inDays(updated) }
}
