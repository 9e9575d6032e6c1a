/*
 * Moves small amounts from a member's current account to a savings account, and keeps the choices
 * that make this possible. The chosen accounts and amounts live in `member.tapStash`, which is
 * null while saving is off; what has been saved so far is counted in `session.stashed`. A transfer
 * is checked first and then handed to `settle`, which can hold it back until SoftReject passes the
 * member's answer to `decide`. Either way `stashed` builds the reply from the state after that
 * step.
 */
import type { AccountModel } from '#model/accounts/account'
import type { PaymentResult } from '#model/payments/payment'
import {
  SetTapStashSettingsModel,
  type TapStashSettingsModel,
  TapStashTransferDetails,
  type TapStashTransferResult,
  TapStashTransferSoftRejectInput,
} from '#model/payments/tap-stash'
import { BadRequest } from '../fields'
import type { Member } from '../member/member'
import { accountsIn, availableOn, balanceOf, move, nameOf, sum } from '../member/money'
import { type Answer, type Operations, plain, Refusal } from '../operation'
import { decide, notEnough, settle } from '../outcome'
import { checkHash } from '../security-hash'
import type { Session } from '../session'
import { accountBy, accountRow, isLongAway } from './accounts'

/**
 * Both limits are included. They hold for the amounts a member sets up and for each tap; a
 * round-up may go below `LEAST`, but not above `MOST`.
 */
const LEAST = 1
const MOST = 100
/** The most that can be saved with taps in one login. */
const IN_ALL = 250
/**
 * Sent as an account index while no account is chosen.
 */
const NONE = -1

/** Saving with a tap works before login, too. */
export const tapStash = {
  'Payments/TapStash/GetTapStashSettingsForTransfer': (fields, member, session) => {
    // It takes both the flag in the request and `isLongAway` to refuse. Reading the settings for
    // editing doesn't ask about either.
    if (fields.flag('guidFeatureEligibilityError') && isLongAway(member)) throw new Refusal('M510')
    return settings(member, session)
  },

  'Payments/TapStash/MakeTapStashTransfer': (fields, member, session): Answer<TapStashTransferResult> => {
    const request = fields.as(TapStashTransferDetails, 'IsRoundup')
    checkHash(request, ['Amount', 'TransactionId'], session)
    const { Amount: amount, TransactionId: transactionId, IsRoundup: isRoundUp } = request
    const { source, target } = accountsOf(member)
    // A round-up can be a single penny. `settle` is told 0 for it below, because there the pence
    // of an amount can ask for a rejection: a round-up of 0.02 would be rejected softly.
    const least = isRoundUp ? 0.01 : LEAST
    // Written as a negated range so that NaN is refused too. Comparisons with NaN are false, so
    // testing for `amount < least || amount > MOST` would let it through.
    if (!(amount >= least && amount <= MOST)) throw new BadRequest(`"${amount}" can't be saved with a tap.`)
    // With 200 saved in this session, 50 still passes and 50.01 is refused.
    if (amount > IN_ALL - session.stashed) throw new Refusal(session.stashed > 0 ? 'M089' : 'M088')
    // Nobody chooses the pence of a round-up.
    const result = settle(member, session, { transactionId, amount: isRoundUp ? 0 : amount }, () => {
      // This stands inside the callback because `settle` may run it later, once the member has
      // agreed, and the balance has to be looked at when the money moves. Returning `notEnough`
      // also keeps the transaction id from being marked as settled, so it can be tried again.
      if (amount > availableOn(source)) return notEnough(source)
      move(source, target, amount)
      // Counted after the move, so a move that throws uses up nothing of the session's limit.
      session.stashed = sum(session.stashed, amount)
      if (isRoundUp) member.roundUpsFrom = new Date()
      return undefined
    })
    // Comes after `settle`, so the balances include the transfer if it was carried out and are
    // unchanged if it was rejected.
    return stashed(member, session, result)
  },

  'Payments/TapStash/SoftReject': (fields, member, session): Answer<TapStashTransferResult> => {
    const { ContinueTransfer, TransactionId } = fields.as(TapStashTransferSoftRejectInput)
    return stashed(member, session, decide(session, ContinueTransfer, TransactionId))
  },
} satisfies Operations

export const tapStashSettings = {
  'Payments/TapStash/GetTapStashSettingsForEdit': (_fields, member, session) => {
    // Checked before `settings`, which would refuse the same member with M083 instead.
    if (targets(member).length === 0) throw new Refusal('M259')
    return settings(member, session)
  },

  'Payments/TapStash/SetTapStashSettings': (fields, member) => {
    const { TapStashSettings: chosen, TapStashOptIn: isOff } = fields.as(SetTapStashSettingsModel)
    // `TapStashOptIn` is true when saving is off, hence the name `isOff`. Off must come with null
    // and on with settings; the other two pairings are refused.
    if (isOff !== (chosen === null)) throw new BadRequest('Only Tap Stash that is on has settings.')
    if (!chosen) {
      member.tapStash = null
      return
    }
    const { SourceAccountIndex: source, TargetAccountIndex: target, TransferAmounts: amounts } = chosen
    if (!sources(member).includes(source)) throw new BadRequest(`Account ${source} can't save with a tap.`)
    if (!targets(member).some(({ index }) => index === target)) {
      throw new BadRequest(`Account ${target} can't be saved to with a tap.`)
    }
    if (amounts.length !== 3 || amounts.some((amount) => !(amount >= LEAST && amount <= MOST))) {
      throw new BadRequest(`Three amounts from ${LEAST} to ${MOST} are needed, not ${amounts.join(', ')}.`)
    }
    // Replaced in one go after all the checks, so a refused request leaves the earlier choices as
    // they were.
    member.tapStash = { source, target, amounts }
  },
} satisfies Operations

/**
 * Gives indexes, while `targets` gives whole accounts, because `settings` needs the group of a
 * target for its message.
 */
const sources = (member: Member) => accountsIn(member, 'CurrentAccount').map(({ index }) => index)
const targets = (member: Member) => accountsIn(member, 'CardSavings', 'NonCardSavings', 'TaxFreeSavings')

/**
 * Turns the stored indexes into accounts anew on each call. While saving is off there is nothing
 * to look up, so the call ends in a refusal.
 */
function accountsOf(member: Member) {
  if (!member.tapStash) throw new Refusal('M083')
  return { source: accountBy(member, member.tapStash.source), target: accountBy(member, member.tapStash.target) }
}

function stashed(member: Member, session: Session, result: Answer<PaymentResult>): Answer<TapStashTransferResult> {
  const { source, target } = accountsOf(member)
  return {
    PayeeName: nameOf(target),
    PaymentResult: { Result: result.Result, Message: result.Message ?? '' },
    RemainingAmountToSave: sum(IN_ALL, -session.stashed),
    SourceAvailableBalance: availableOn(source),
    SourceBalance: balanceOf(source),
    TargetAvailableBalance: availableOn(target),
    TargetBalance: balanceOf(target),
    TotalSessionTransferAmount: IN_ALL,
  }
}

/**
 * Answers whether saving is on or off. When it's off, the account data is null, both indexes are
 * `NONE` and the amounts are empty, but the lists of possible accounts are still filled for the
 * member to choose from. Both lists need at least one account, or the call is refused.
 */
function settings(member: Member, session: Session): Answer<TapStashSettingsModel> {
  const { tapStash } = member
  if (sources(member).length === 0 || targets(member).length === 0) throw new Refusal('M083')
  const row = (index: number) => plain<AccountModel>(accountRow(accountBy(member, index), member))
  return {
    MaximumSaverAmount: MOST,
    MinimumSaverAmount: LEAST,
    RemainingAmountToSave: sum(IN_ALL, -session.stashed),
    SourceAccountData: tapStash && row(tapStash.source),
    SourceAccountIndex: tapStash?.source ?? NONE,
    SourceAccountIndexes: sources(member),
    // The service says it the other way round.
    TapStashOptIn: tapStash === null,
    TargetAccountData: tapStash && row(tapStash.target),
    TargetAccountIndex: tapStash?.target ?? NONE,
    TargetAccountIndexesAndMessages: targets(member).map(({ index, group }) => ({
      AccountIndex: index,
      PreConfirmationMessage: group === 'TaxFreeSavings' ? 'Each tap counts towards your ISA allowance.' : '',
    })),
    TotalSessionTransferAmount: IN_ALL,
    TransferAmounts: tapStash?.amounts ?? [],
  }
}
