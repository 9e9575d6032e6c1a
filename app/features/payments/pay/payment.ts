import { Accounts } from '#api/accounts/accounts'
import { Payments } from '#api/payments/payments'
import type { AccountModel } from '#model/accounts/account'
import { LinkedPaymentType, PayeeType } from '#model/enums/payments'
import type { AmountRange, PaymentsTransferSettingsModel } from '#model/payments/limits'
import type { SinglePayeeModel } from '#model/payments/payee'
import { qmPlugins } from '#phone/plugins'
import { accountsToPayFrom, isCurrentAccount } from '#rules/accounts'
import { findById, type Plain } from '#screen/record'
import type { Order } from './order'
import type { Answer } from './scam-check'
import type { Done } from './success'

/** What analytics call it. */
export const PROCESS = 'pay or move money'

/** An account outside the society that the source pays out to. */
interface LinkedAccount {
  type: LinkedPaymentType
  range: AmountRange
}

/** A payment from the choice of its source until its end. What belongs to it goes with it. */
export interface Payment {
  /** Names it to the society, which remembers by it who was chosen, and carries nothing out twice. */
  readonly id: string
  readonly from: AccountModel
  readonly settings: PaymentsTransferSettingsModel | null
  /** The member's own accounts that it can go to. */
  readonly accounts: readonly AccountModel[]
  readonly linked: LinkedAccount | null
  /** Whom the member has paid before; null where that didn't load. */
  readonly payees: readonly SinglePayeeModel[] | null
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

/** The phone couldn't do what a payment needs of it. Nothing was sent. */
export class PhoneFailure extends Error {
  override readonly name = 'PhoneFailure'
}

export function byPhone<T>(work: Promise<T>): Promise<T> {
  return work.catch((cause) => {
    throw new PhoneFailure('The phone has failed a payment', { cause })
  })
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
  const id = await byPhone(qmPlugins.security.generateRandomID())
  return {
    id,
    from,
    settings,
    accounts: own.flatMap((target) => all.find((account) => account.AccountIndex === target.AccountIndex) ?? []),
    linked: linked
      ? {
          type: linked.ExternalPaymentFromOrphanedProduct ? LinkedPaymentType.SwitchedOut : LinkedPaymentType.Nominated,
          range: linked.TransferRange,
        }
      : null,
    payees: isCurrentAccount(from) ? await Payments.getSinglePayees(fromAccountIndex, id).catch(() => null) : [],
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
