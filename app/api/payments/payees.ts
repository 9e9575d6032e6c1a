import { RegularPayeeModel, SinglePayeeModel, ViewAndMaintainPayeeDetails } from '#model/payments/payee'
import { PaymentResult } from '#model/payments/payment'
import { form, load, loadIfAny } from '../operation'

const ofPayee = (accountIndex: number, payeeId: string) => ({ accountIndex, payeeId })
/** A `BusinessProcessCommand`. */
const command = (action: number) => ({ action })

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

  cancelSingleMandate: form('Payments/PayeesSca/CancelSingleMandate', ofPayee, { answer: PaymentResult }),
  cancelRegularMandate: form('Payments/PayeesSca/CancelRegularMandate', ofPayee, {
    answer: PaymentResult,
    indicator: 'Cancelling payment...',
  }),
  softRejectCancelSingle: form('Payments/PayeesSca/SoftRejectCancelSingle', command, { answer: PaymentResult }),
  softRejectCancelRegular: form('Payments/PayeesSca/SoftRejectCancelRegular', command, { answer: PaymentResult }),
}
