import { LinkedPaymentType } from '#model/enums/payments'
import type { AmountRange, TransferTarget } from '#model/payments/limits'
import { BadRequest } from './fields'
import { inDays, inMonths } from './member/days'
import type { Account, AccountGroup, Payee } from './member/member'
import { isaAllowanceLeft } from './member/money'

/** Which accounts money can leave, and which it can reach. */
const PAYS_OUT: AccountGroup[] = ['CurrentAccount', 'CardSavings', 'NonCardSavings', 'TaxFreeSavings']
const TAKES_IN: AccountGroup[] = [...PAYS_OUT, 'CreditCard']

const LEAST = 0.01
const PAYMENT: AmountRange = { Minimum: LEAST, Maximum: 100_000 }
const TRANSFER: AmountRange = { Minimum: LEAST, Maximum: 100_000 }
const TO_LINKED: AmountRange = { Minimum: 1, Maximum: 25_000 }
const BY_MOBILE: AmountRange = { Minimum: 1, Maximum: 250 }
/** No account of the member's: the money leaves the society. */
const OUTSIDE = -1

/** What money moves to: an account of the member's, the one linked to the source, somebody they pay, or a mobile number. */
export type Destination = Account | Payee | 'linked' | 'mobile'

/** A `PaymentsTransferSettingsModel` as it is sent. */
interface TransferSettings {
  PaymRange: AmountRange | null
  SourceAccountIndex: number
  SourcePaymentRange: AmountRange | null
  SourceTransferRange: AmountRange
  TargetAccountsLimits: TransferTarget[]
}

/** How much can leave each account, and where to. */
export function transferSettings(accounts: Account[]): TransferSettings[] {
  return accounts.filter(paysOut).map((source) => {
    const isCurrent = source.group === 'CurrentAccount'
    const targets = accounts.filter((one) => one !== source && TAKES_IN.includes(one.group) && isOpen(one))
    return {
      PaymRange: isCurrent ? BY_MOBILE : null,
      SourceAccountIndex: source.index,
      SourcePaymentRange: isCurrent ? PAYMENT : null,
      SourceTransferRange: TRANSFER,
      TargetAccountsLimits: [...targets.map((one) => ownTarget(one, accounts)), ...linkedTarget(source)],
    }
  })
}

const isOpen = ({ row }: Account) => !row.AccountNotServiceable
const paysOut = (account: Account) => PAYS_OUT.includes(account.group) && isOpen(account)

function ownTarget({ index, group }: Account, accounts: Account[]): TransferTarget {
  return {
    AccountIndex: index,
    TransferRange: group === 'TaxFreeSavings' ? { Minimum: 1, Maximum: isaAllowanceLeft(accounts) } : TRANSFER,
    ValidDestinationAccountForRegularPayment: group !== 'CreditCard',
    NominatedAccount: false,
    ExternalPaymentFromOrphanedProduct: false,
  }
}

function linkedTarget({ linked }: Account): TransferTarget[] {
  if (!linked) return []
  return [
    {
      AccountIndex: OUTSIDE,
      TransferRange: TO_LINKED,
      ValidDestinationAccountForRegularPayment: false,
      NominatedAccount: linked.kind === LinkedPaymentType.Nominated,
      ExternalPaymentFromOrphanedProduct: linked.kind === LinkedPaymentType.SwitchedOut,
    },
  ]
}

/** Holds a move against the ranges that the application was told, and a standing order's first and last day against the calendar. */
export function checkMove(
  accounts: Account[],
  source: Account,
  destination: Destination,
  amount: number,
  ...dates: (Date | null)[]
): void {
  const ranges = rangesOf(accounts, source, destination)
  if (ranges.some((range) => !range)) throw new BadRequest(`Account ${source.index} can't pay that way.`)
  const [least, most] = bounds(ranges as AmountRange[])
  if (!(amount >= least && amount <= most)) {
    throw new BadRequest(`"${amount}" doesn't lie between ${least} and ${most}, which this account can send there.`)
  }
  checkDates(...dates)
}

function rangesOf(accounts: Account[], source: Account, to: Destination): (AmountRange | null | undefined)[] {
  const settings = transferSettings(accounts).find(({ SourceAccountIndex }) => SourceAccountIndex === source.index)
  if (to === 'mobile') return [settings?.PaymRange, settings?.SourcePaymentRange]
  if (to !== 'linked' && !('group' in to)) {
    return [settings?.SourcePaymentRange, { Minimum: 0, Maximum: to.limit?.Limit ?? Number.POSITIVE_INFINITY }]
  }
  const index = to === 'linked' ? OUTSIDE : to.index
  const target = settings?.TargetAccountsLimits.find(({ AccountIndex }) => AccountIndex === index)
  return [settings?.SourceTransferRange, target?.TransferRange]
}

function bounds(ranges: AmountRange[]): [least: number, most: number] {
  return [Math.max(...ranges.map(({ Minimum }) => Minimum)), Math.min(...ranges.map(({ Maximum }) => Maximum))]
}

/** The first may be today or up to a year away, each further one comes after the one before. */
export function checkDates(...dates: (Date | null)[]): void {
  const [first, ...later] = dates.filter((date) => date !== null)
  if (first && (first < inDays(0) || first > inMonths(12))) {
    throw new BadRequest(`${first.toDateString()} doesn't lie within the next year.`)
  }
  let before = first
  for (const date of later) {
    if (date <= before!) throw new BadRequest(`${date.toDateString()} doesn't come after ${before!.toDateString()}.`)
    before = date
  }
}
