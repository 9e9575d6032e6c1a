import type { RecordClass, WireRecord } from '#screen/record'
import { NewPayeeDetails } from './new-payee'
import { PaymPaymentDetails } from './paym'
import { PayeeSelectedRequest, PaymentRequest } from './payment'
import { TapStashTransferDetails } from './tap-stash'
import { TransferRequest, TransferTargetSelectedRequest } from './transfer'
import { AmendStandingOrderRequest } from './upcoming'

/**
 * The text that the security plugin hashes for a request's `SecurityHash`: its values and the payment token of the
 * login. The service builds the same text from what arrives, so the hash is the last thing set before sending.
 */
export function securityHashText(request: WireRecord, paymentToken: string): string {
  const fields = hashedFields.get(request.recordClass)
  if (!fields) throw new Error(`${request.recordClass.fullName} has no security hash`)
  return [...fields.map((field) => hashedValue(request.get(field))), paymentToken].join('|')
}

function hashedValue(value: unknown): string {
  if (!(value instanceof Date)) return String(value ?? '')
  const two = (part: number) => String(part).padStart(2, '0')
  const day = `${two(value.getDate())}/${two(value.getMonth() + 1)}/${String(value.getFullYear()).padStart(4, '0')}`
  return `${day} ${two(value.getHours())}:${two(value.getMinutes())}:${two(value.getSeconds())}`
}

/** The values that each request's hash covers, in the service's order, which is not the same everywhere. */
const hashedFields = new Map<RecordClass, readonly string[]>([
  request(TransferTargetSelectedRequest, 'TransactionId', 'SourceAccountIndex', 'TargetAccountIndex'),
  request(
    TransferRequest,
    'Amount',
    'SourceAccountIndex',
    'TargetAccountIndex',
    'TransactionId',
    'IsRegularPayment',
    'InitialPaymentDate',
    'PaidUntilOption',
    'PaymentFrequency',
    'FinalPaymentDate',
  ),
  request(NewPayeeDetails, 'TransactionId', 'Name', 'Description', 'SortCode', 'AccountNumber', 'ReferenceNumber'),
  request(PayeeSelectedRequest, 'AccountIndex', 'TransactionId', 'MandateId', 'LinkedPaymentType'),
  request(
    PaymentRequest,
    'AccountIndex',
    'LinkedPaymentType',
    'TransactionId',
    'Amount',
    'DateToBePaid',
    'IsRegularPayment',
    'PaidUntilOption',
    'PaymentFrequency',
    'FinalPaymentDate',
    'EditedReference',
  ),
  request(PaymPaymentDetails, 'Amount', 'AccountIndex', 'Reference', 'TransactionId'),
  request(
    AmendStandingOrderRequest,
    'TransactionId',
    'AccountIndex',
    'PaymentId',
    'InitialPaymentDate',
    'InitialPaymentAmount',
    'RegularPaymentDate',
    'RegularPaymentAmount',
    'FinalPaymentDate',
    'FinalPaymentAmount',
    'PaymentFrequency',
    'PaidUntilOption',
  ),
  request(TapStashTransferDetails, 'Amount', 'TransactionId'),
])

function request<R extends WireRecord>(of: RecordClass<R>, ...fields: (keyof R['data'] & string)[]) {
  return [of, fields] as const
}
