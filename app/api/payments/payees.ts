import { RegularPayeeModel, SinglePayeeModel, ViewAndMaintainPayeeDetails } from '#model/payments/payee'
import { PaymentResult } from '#model/payments/payment'
import { load } from '../operation'

const ofPayee = (accountIndex: number, payeeId: string) => ({ accountIndex, payeeId })
/** A `BusinessProcessCommand`. */
const command = (action: number) => ({ action })

/** Everyone an account has paid. */
export const Payees = {
  getAllMandates: load('Payments/PayeesSca/GetAllMandates', ViewAndMaintainPayeeDetails, (accountIndex: number) => ({
    accountIndex,
  })),
  getSingleMandateDetails: load('Payments/PayeesSca/GetSinglePayeeDetails', SinglePayeeModel, ofPayee),
  getRegularMandateDetails: load('Payments/PayeesSca/GetRegularPayeeDetails', RegularPayeeModel, ofPayee),

  cancelSingleMandate: load('Payments/PayeesSca/CancelSingleMandate', PaymentResult, ofPayee),
  cancelRegularMandate: load('Payments/PayeesSca/CancelRegularMandate', PaymentResult, ofPayee, {
    indicator: 'Cancelling payment...',
  }),
  softRejectCancelSingle: load('Payments/PayeesSca/SoftRejectCancelSingle', PaymentResult, command),
  softRejectCancelRegular: load('Payments/PayeesSca/SoftRejectCancelRegular', PaymentResult, command),
}
