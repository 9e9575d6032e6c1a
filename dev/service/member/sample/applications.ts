import { ApplicationStatus, ApplicationType } from '#model/enums/products'
import { inDays, inMonths } from '../days'
import type { Application } from '../member'

/** What the sample member has applied for on the society's web pages: one in each state. The complete one is their loan. */
export function sampleApplications(): Application[] {
  const { PersonalLoan, CreditCard, HomeInsurance } = ApplicationType
  const { Incomplete, Complete, Cancelled, Submitted } = ApplicationStatus
  return [
    application('QM-204417', 'Member loan', '6100', PersonalLoan, Incomplete, inDays(-5)),
    application('QM-203960', 'Steady credit card', '3110', CreditCard, Submitted, inDays(-9)),
    application('QM-187305', 'Home insurance', '8100', HomeInsurance, Cancelled, inDays(-150)),
    application('QM-112806', 'Member loan', '6100', PersonalLoan, Complete, inMonths(-22, 11)),
  ]
}

function application(id: string, product: string, subTypeCode: string, type: number, status: number, updated: Date) {
  return { id, product, subTypeCode, type, status, updated }
}
