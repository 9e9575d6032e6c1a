import { Accounts } from '#api/accounts/accounts'
import { Payments } from '#api/payments/payments'
import { CallCancelled } from '#framework/requests/failure'
import type { AccountModel } from '#model/accounts/account'
import { LinkedPaymentType, PayeeAccountType, PayeeType } from '#model/enums/payments'
import type { AmountRange, PaymentsTransferSettingsModel } from '#model/payments/limits'
import type { SinglePayeeModel } from '#model/payments/payee'
import { qmPlugins } from '#phone/plugins'
import { accountsToPayFrom, isCurrentAccount } from '#rules/accounts'
import { findById, type Plain } from '#screen/record'
import type { Done } from './finish'
import type { Order } from './order'
import type { Answer } from './scam-check'

/** What analytics call it. */
export const PROCESS = 'pay or move money'
export const NEW_PAYEE = 'new payee'
export const destinationCategories: Record<number, string> = {
  [PayeeAccountType.InternalOwn]: 'own quillmarsh account',
  [PayeeAccountType.InternalOther]: 'other quillmarsh account',
  [PayeeAccountType.External]: 'external organisation',
  [PayeeAccountType.ExternalNotOnBillers]: 'external organisation',
  [PayeeAccountType.ExternalBillersNotAvailable]: 'external organisation',
}

/** An account outside the society that the source pays out to. */
interface LinkedAccount {
  type: LinkedPaymentType
  range: AmountRange
}

/** A payment from the choice of its source until its end. What belongs to it goes with it. */
export interface Payment {
  /** Names it to the society, which pays whoever was chosen last under it, and carries nothing out twice. */
  id: string
  /** The answer to a choice was lost. The choice may still arrive. */
  isInDoubt: boolean
  readonly from: AccountModel
  readonly settings: PaymentsTransferSettingsModel | null
  /** The member's own accounts that it can go to. */
  readonly accounts: readonly AccountModel[]
  readonly linked: LinkedAccount | null
  /** Whom the member has paid before; null where that didn't load. */
  payees: readonly SinglePayeeModel[] | null
  /** What it goes to, once that is chosen. */
  kind: PayeeType | null
  /** What it is for and where the details came from, as the member has said of somebody new. */
  purpose: Answer | null
  channel: Answer | null
  /** Whom the member pays already, very much like the new one. */
  known: Plain<SinglePayeeModel> | null
  /** What the member has confirmed. */
  order: Order | null
  /** What the society has said to it, where it wasn't carried out. */
  message: string
  done: Done | null
}

/** The phone couldn't do what a payment needs of it, so the call was never made. */
export class PhoneFailure extends CallCancelled {}

export function byPhone<T>(work: Promise<T>): Promise<T> {
  return work.catch((cause) => {
    throw new PhoneFailure('The phone has failed a payment', { cause })
  })
}

/** The society has to load under the payment's id whom it can go to. */
async function named(from: AccountModel): Promise<{ id: string; payees: Promise<SinglePayeeModel[]> }> {
  const id = await byPhone(qmPlugins.security.generateRandomID())
  return { id, payees: isCurrentAccount(from) ? Payments.getSinglePayees(from.AccountIndex, id) : Promise.resolve([]) }
}

/** Under another id, whatever was said of it before can't arrive any more. */
export async function renew(payment: Payment): Promise<void> {
  const { id, payees } = await named(payment.from)
  Object.assign(payment, { id, payees: await payees, isInDoubt: false })
}

/** The accounts that money can leave, with fresh balances. */
export async function loadSources(): Promise<AccountModel[]> {
  const [groups, settings] = await Promise.all([Accounts.getAll(true), Payments.getTransferSettings()])
  return accountsToPayFrom(groups, settings)
}

/** Finds out where money from an account can go. Null for an account that can't send any. */
export async function preparePayment(fromAccountIndex: number): Promise<Payment | null> {
  const [groups, allSettings] = await Promise.all([Accounts.getAll(), Payments.getTransferSettings()])
  const from = accountsToPayFrom(groups, allSettings).find(({ AccountIndex }) => AccountIndex === fromAccountIndex)
  if (!from) return null
  const settings = findById(allSettings, fromAccountIndex)
  const targets = (settings?.SourceTransferRange && settings.TargetAccountsLimits) || []
  const linked = targets.find((target) => target.ExternalPaymentFromOrphanedProduct || target.NominatedAccount)
  const own = targets.filter((target) => !(target.ExternalPaymentFromOrphanedProduct || target.NominatedAccount))
  const all = groups.flatMap((group) => group.Accounts)
  const { id, payees } = await named(from)
  return {
    id,
    isInDoubt: false,
    from,
    settings,
    accounts: own.flatMap((target) => all.find((account) => account.AccountIndex === target.AccountIndex) ?? []),
    linked: linked
      ? {
          type: linked.ExternalPaymentFromOrphanedProduct ? LinkedPaymentType.SwitchedOut : LinkedPaymentType.Nominated,
          range: linked.TransferRange,
        }
      : null,
    payees: await payees.catch(() => null),
    kind: null,
    purpose: null,
    channel: null,
    known: null,
    order: null,
    message: '',
    done: null,
  }
}

/** What the source can pay, in the order of the choice. */
export function kindsFor({ from, settings, accounts, linked, payees }: Payment, hasCardReader: boolean): PayeeType[] {
  const isCurrent = isCurrentAccount(from)
  const offered: [PayeeType, unknown][] = [
    [PayeeType.ExistingPayee, isCurrent && payees?.length !== 0],
    [PayeeType.QuillmarshAccount, accounts.length],
    [PayeeType.NewPayee, isCurrent && hasCardReader],
    [PayeeType.PayM, settings?.PaymRange],
    [PayeeType.NominatedAccount, linked],
  ]
  return offered.flatMap(([kind, isOffered]) => (isOffered ? kind : []))
}
