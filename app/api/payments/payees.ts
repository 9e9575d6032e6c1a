/*
 * Builds the calls that list whom an account has paid, read the details of one payee and cancel a
 * payment. A cancellation takes the account and the payee and is answered by a `PaymentResult`.
 * The decision that may follow sends an action alone, so it has to come after the cancellation it
 * is about.
 */
import { RegularPayeeModel, SinglePayeeModel, ViewAndMaintainPayeeDetails } from '#model/payments/payee'
import { PaymentResult } from '#model/payments/payment'
import { form, load, loadIfAny } from '../operation'
import { command, decisionOn } from './decision'

const ofPayee = (accountIndex: number, payeeId: string) => ({ accountIndex, payeeId })
/**
 * `as const` keeps `inDoubt` the literal `true`; without it the type would widen to `boolean`.
 */
const cancelled = { answer: PaymentResult, inDoubt: true } as const

/** Everyone an account has paid. */
export const Payees = {
  /** Bars keep the place of the list. */
  getAllMandates: loadIfAny(
    'Payments/PayeesSca/GetAllMandates',
    ViewAndMaintainPayeeDetails,
    (accountIndex: number) => ({ accountIndex }),
    { indicator: false },
  ),
  getSingleMandateDetails: load('Payments/PayeesSca/GetSinglePayeeDetails', SinglePayeeModel, ofPayee),
  getRegularMandateDetails: load('Payments/PayeesSca/GetRegularPayeeDetails', RegularPayeeModel, ofPayee),

  cancelSingleMandate: form('Payments/PayeesSca/CancelSingleMandate', ofPayee, cancelled),
  cancelRegularMandate: form('Payments/PayeesSca/CancelRegularMandate', ofPayee, {
    ...cancelled,
    indicator: 'Cancelling payment...',
  }),
  decideOnSingle: decisionOn('Payments/PayeesSca/SoftRejectCancelSingle', command),
  decideOnRegular: decisionOn('Payments/PayeesSca/SoftRejectCancelRegular', command),
}
