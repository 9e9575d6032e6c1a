import { PaymentsTransferSettingsModel } from '#model/payments/limits'
import { ConfirmationOfPayeeRequest, ConfirmationOfPayeeResult, NewPayeeDetails } from '#model/payments/new-payee'
import { SinglePayeeModel } from '#model/payments/payee'
import { PaymPaymentDetails, PaymValidateConfirmationDetails, PaymValidatePayeeRequest } from '#model/payments/paym'
import { PayeeSelectedRequest, PayeeSelectedResult, PaymentRequest, PaymentResult } from '#model/payments/payment'
import { TransferPreConfirmation, TransferRequest, TransferTargetSelectedRequest } from '#model/payments/transfer'
import { findById } from '#screen/record'
import { form, kept, list, raw, send } from '../operation'

const getTransferSettings = kept(
  list('Payments/PaymentsTransferSettings/GetPaymentsTransferSettings', PaymentsTransferSettingsModel),
)

const askPayeesBank = send('Payments/ConfirmationOfPayee/CheckPayeeDetails', ConfirmationOfPayeeRequest, {
  answer: ConfirmationOfPayeeResult,
  mayBeEmpty: true,
  indicator: false,
})

/** The `ConfirmationOfPayeeResultStatus` of a bank that took too long. */
const TIMEOUT = 7

/** The member's answer when the service asks whether to go on. */
const goOn = (transactionId: string, userResponse: boolean) => ({ transactionId, userResponse })
/** Nothing has to follow from a "no". */
const decided = { answer: PaymentResult, mayBeEmpty: true, movesMoney: true } as const
const confirmed = { answer: PaymentResult, movesMoney: true } as const

/** Paying people and moving money. */
export const Payments = {
  /** Which accounts can pay or transfer to which, and how much. */
  getTransferSettings,

  async getTransferSettingBySourceIndex(index: number | string): Promise<PaymentsTransferSettingsModel | null> {
    return findById(await getTransferSettings(), index)
  },

  async getTransferSettingByTargetIndex(index: number | string): Promise<PaymentsTransferSettingsModel[]> {
    const settings = await getTransferSettings()
    return settings.filter(({ TargetAccountsLimits }) =>
      TargetAccountsLimits.some(({ AccountIndex }) => String(AccountIndex) === String(index)),
    )
  },

  transferPayeeSelected: send('Payments/MakeTransferSca/PayeeSelected', TransferTargetSelectedRequest, {
    answer: TransferPreConfirmation,
  }),
  confirmTransfer: send('Payments/MakeTransferSca/SubmitTransfer', TransferRequest, confirmed),
  transferSoftReject: form(
    'Payments/MakeTransferSca/SoftReject',
    (transactionId: string, continueTransfer: boolean) => ({ transactionId, continueTransfer }),
    decided,
  ),

  getSinglePayees: list(
    'Payments/PayeesSca/GetSinglePayees',
    SinglePayeeModel,
    (accountIndex: number, transactionId: string) => ({ transactionId, accountIndex }),
  ),
  payeeSelected: send('Payments/MakeSinglePaymentSca/PayeeSelected', PayeeSelectedRequest, {
    answer: PayeeSelectedResult,
  }),

  /** Takes what the payment is for and where the payee's details came from, in words. */
  newPayeeSelected: form(
    'Payments/MakeSinglePaymentSca/NewPayeeSelected',
    (accountIndex: number, selectedAnswer: string, selectedHowOption: string) => ({
      accountIndex,
      selectedAnswer,
      selectedHowOption,
    }),
    { answer: raw<{ CoPEnabled: boolean }>() },
  ),
  /** Asks the payee's bank whether the name fits the account, and once more when that takes too long. */
  async checkPayeeDetails(
    details: Partial<ConfirmationOfPayeeRequest['data']>,
    onRetry?: () => void,
  ): Promise<ConfirmationOfPayeeResult> {
    const result = await askPayeesBank(details)
    if (result.Status !== TIMEOUT) return result
    onRetry?.()
    return askPayeesBank(details)
  },
  submitNewPayeeDetails: send('Payments/MakeSinglePaymentSca/SubmitNewPayeeDetails', NewPayeeDetails, {
    answer: PayeeSelectedResult,
  }),

  confirm: send('Payments/MakeSinglePaymentSca/SubmitTrustedPayment', PaymentRequest, confirmed),
  paymentSoftReject: form('Payments/MakeSinglePaymentSca/SoftReject', goOn, decided),
  amendPayeeReferenceSoftReject: form('Payments/PayeesSca/SoftRejectAmendSingleReference', goOn, decided),
  acknowledgeFraudWarning: form('Payments/MakeSinglePaymentSca/AcknowledgeFraudWarning', goOn),
  acknowledgeFraudConfirmation: form('Payments/MakeSinglePaymentSca/AcknowledgeFraudConfirmation', goOn, decided),
  /** The member has read about fraud and stopped. */
  cancelPayment: form(
    'Payments/MakeSinglePaymentSca/CancelPayment',
    (payeeType: number, accountIndex: number, selectedAnswer: string, selectedHowOption: string) => ({
      payeeType,
      accountIndex,
      selectedAnswer,
      selectedHowOption,
    }),
  ),

  /** Finds out who would be paid at a mobile number. */
  validatePaymPayee: send('Payments/Paym/ValidatePayee', PaymValidatePayeeRequest, {
    answer: PaymValidateConfirmationDetails,
  }),
  paymPaymentConfirm: send('Payments/Paym/Confirm', PaymPaymentDetails, confirmed),
  paymSoftReject: form('Payments/Paym/SoftReject', goOn, decided),
}
