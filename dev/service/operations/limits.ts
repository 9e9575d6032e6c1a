/*
 * Raises and lowers the limit of a credit card or an overdraft over several calls. The opening
 * call of either table puts the account into session.limit with nothing approved, and the later
 * steps that judge or change a limit take it from there through limitOf. A request for more goes
 * to decide, which notes the approved sum in the session, and a confirmed increase may go no
 * higher than that sum. changeLimit writes the new limit to the account and empties session.limit,
 * so another change has to begin with the opening call.
 */
import {
  type CreditLimitIncreaseEligibilityModel,
  type DecreaseCreditLimitResponseModel,
  IncreaseCreditLimitRequestModel,
  type IncreaseCreditLimitResponseModel,
} from '#model/accounts/credit-limit'
import type { CustomerContactDetails, RiskLimitDecisionModel } from '#model/accounts/lending'
import {
  IncreaseOverdraftRequestModel,
  type OverdraftEligibilityModel,
  type RiskLimitUpdateResponse,
} from '#model/accounts/overdraft'
import { RiskLimitDecisionHardRejectReasonType, RiskLimitDecisionStatusType } from '#model/enums/borrowing'
import { BadRequest } from '../fields'
import type { Account, Member } from '../member/member'
import { availableOn, balanceOf } from '../member/money'
import { type Answer, type Operations, ProofNeeded, Refusal } from '../operation'
import type { Session } from '../session'
import { accountAt } from './accounts'

const STEP = 50
const LEAST = 100
const HIGHEST = { CreditCard: 9000, CurrentAccount: 3000 }
/** Students get no more than this, whatever they ask for. */
const MOST_FOR_STUDENTS = 1500

/** Only the first call of a journey names the account; the later ones mean the same. */
export const creditLimit = {
  'Accounts/AmendCreditLimit/GetIncreaseCreditLimitEligibility': (
    fields,
    member,
    session,
  ): Answer<CreditLimitIncreaseEligibilityModel> => {
    const account = accountAt(fields, member, 'accountId')
    // Opening again replaces the whole entry, so an approval given earlier, perhaps for another
    // account, is gone.
    session.limit = { account, approved: null }
    const isEligible = account.lending !== 'none'
    return {
      ...boundsOf(account),
      AvailableCredit: availableOn(account),
      CurrentCreditLimit: account.limit,
      DeclineReasonHeader: isEligible ? '' : "You can't raise your limit yet",
      DeclineReasonText: isEligible
        ? ''
        : 'Your card is too new. You can ask for more once you have had it for 6 months.',
      IsEligibleForCreditLimitIncrease: isEligible,
      IsIncreaseCreditLimitFeatureAvailable: true,
    }
  },
  'Accounts/AmendCreditLimit/RetrieveCustomerAddressAndName': (_fields, member) => holders(member, null)[0],
  'Accounts/AmendCreditLimit/RequestIncreaseInCreditLimit': (fields, _member, session) => {
    const { RequestedLimit, IncomeAmount } = fields.as(IncreaseCreditLimitRequestModel)
    return decide(session, RequestedLimit, IncomeAmount / 10)
  },
  /** More credit always takes a proof. */
  'Accounts/AmendCreditLimit/ConfirmCreditLimit': (fields, _member, session) => {
    const limit = fields.number('requestedCreditLimit')
    // Checked here already, so that a limit out of range is refused before a proof is asked for.
    // changeLimit checks once more inside the callback, against the session as it is by then.
    checkLimit(session, limit, true)
    return new ProofNeeded((): Answer<IncreaseCreditLimitResponseModel> => changeLimit(session, limit, true))
  },
  'Accounts/AmendCreditLimit/DecreaseCreditLimit': (
    fields,
    _member,
    session,
  ): Answer<DecreaseCreditLimitResponseModel> => changeLimit(session, fields.number('decreasedCreditLimit'), false),
} satisfies Operations

export const overdraft = {
  'Accounts/ManageOverdraft/GetOverdraftSettings': (fields, member, session): Answer<OverdraftEligibilityModel> => {
    const account = accountAt(fields, member)
    // Refused before session.limit is written, so an account that can't borrow starts no journey.
    // The card's opening call answers with a reason instead.
    if (account.lending === 'none') throw new Refusal('M041')
    session.limit = { account, approved: null }
    return {
      ...boundsOf(account),
      AgreedOverdraftAmount: account.limit,
      EligibleToDecreaseOverdraft: account.limit > 0,
      EligibleToIncreaseOverdraft: true,
      HasEmploymentAndIncome: account.lending === 'income',
      IsJointAccount: account.jointHolder !== null,
      IsManageOverdraftFeatureAvailable: true,
      PcciLink: 'https://www.quillmarsh.example/overdraft-information',
    }
  },
  'Accounts/ManageOverdraft/RetrieveCustomerAddressAndName': (_fields, member, session) =>
    holders(member, limitOf(session).account),
  'Accounts/ManageOverdraft/RequestIncreaseInOverdraftLimit': (fields, member, session) => {
    const { account } = limitOf(session)
    const { RequestedLimit, IncreaseOverdraftRequestMemberDetailsModels: applicants } =
      fields.as(IncreaseOverdraftRequestModel)
    // One set of answers for each holder, so two for a joint account, and each has to carry the
    // index of the account that the session holds.
    if (
      applicants.length !== holders(member, account).length ||
      applicants.some((one) => one.AccountId !== account.index)
    ) {
      throw new BadRequest(`Account ${account.index} needs the answers of each of its holders.`)
    }
    // The holders' incomes count together: 18000 and 12000 make 30000, so at most 3000 can be
    // lent.
    const income = applicants.reduce((sum, { IncomeAmount }) => sum + IncomeAmount, 0)
    return decide(session, RequestedLimit, income / 10)
  },
  'Accounts/ManageOverdraft/RequestIncreaseInOverdraftLimitForStudGrad': (fields, _member, session) =>
    decide(session, fields.number('requestedOverdraftLimit'), MOST_FOR_STUDENTS),
  'Accounts/ManageOverdraft/ConfirmRequestedOverdraftLimit': (fields, _member, session) => {
    const limit = fields.number('requestedOverdraftLimit')
    const isIncrease = fields.flag('isIncrease')
    checkLimit(session, limit, isIncrease)
    const change = (): Answer<RiskLimitUpdateResponse> => {
      changeLimit(session, limit, isIncrease)
      return { Status: 0, ErrorCode: '' }
    }
    // A decrease takes effect at once; an increase hands the same function over to be run with the
    // proof.
    return isIncrease ? new ProofNeeded(change) : change()
  },
} satisfies Operations

/** Between which limits an account's own can be changed. */
export function boundsOf({ limit, group }: Account) {
  // A card at 1200 can go down to between 100 and 1150, or up to between 1250 and 9000. At 100 the
  // least for a decrease is 100 and the most is 50, so no ordinary decrease fits.
  return {
    MaximumLimitForDecrease: Math.max(0, limit - STEP),
    MaximumLimitForIncrease: group === 'CreditCard' ? HIGHEST.CreditCard : HIGHEST.CurrentAccount,
    MinimumLimitForDecrease: Math.min(LEAST, limit),
    MinimumtLimitForIncrease: limit + STEP,
    ModulusAmount: STEP,
  }
}

/** The member, and whoever else holds the account. */
function holders(member: Member, account: Account | null): Answer<CustomerContactDetails>[] {
  // A missing joint holder, or no account at all, becomes an empty array that flat() drops, which
  // leaves the member alone and first. Each holder is given the member's address.
  return [member, account?.jointHolder ?? []].flat().map(({ firstName, lastName }) => ({
    AddressLines: member.address,
    FirstName: firstName,
    Name: `${firstName} ${lastName}`,
  }))
}

/**
 * session.limit is empty before an opening call and again after a finished change; both end in a
 * bad request here.
 */
function limitOf({ limit }: Session) {
  if (!limit) throw new BadRequest('No account was named, whose limit could change.')
  return limit
}

/** The society lends up to a tenth of a year's income; to someone with hardly any, nothing. */
function decide(session: Session, DesiredLimit: number, most: number): Answer<RiskLimitDecisionModel> {
  const limit = limitOf(session)
  const { MinimumtLimitForIncrease: least, MaximumLimitForIncrease: highest } = boundsOf(limit.account)
  // From 1200 on a card, 1250 and 1300 will do, but 1200 and 1275 won't. Such a request is an
  // error, not a declined decision, and leaves an earlier approval as it was.
  if (DesiredLimit < least || DesiredLimit > highest || DesiredLimit % STEP !== 0) {
    throw new BadRequest(`"${DesiredLimit}" is no limit that this account could be raised to.`)
  }
  // Rounded down to a whole step: a yearly income of 17400 gives 1740, of which 1700 can be lent.
  const affordable = Math.floor(most / STEP) * STEP
  const { Success, HardReject, SoftReject } = RiskLimitDecisionStatusType
  const { None, Affordability } = RiskLimitDecisionHardRejectReasonType
  if (affordable < least) {
    // Not even the smallest raise can be afforded. An approval from an earlier request has to go
    // too, or it could still be confirmed.
    limit.approved = null
    return {
      Reason: Affordability,
      RiskLimitDecisionDeclineReasonHeader: "Sorry, we can't lend you more right now",
      RiskLimitDecisionDeclineReasonText:
        "<p>From what you've told us, we think it could be hard for you to pay back.</p><p>This won't show on your credit record.</p>",
      Status: HardReject,
    }
  }
  // With 1700 affordable, a wish for 2000 is approved at 1700 as a SoftReject, and one for 1500 in
  // full as a Success.
  limit.approved = Math.min(DesiredLimit, affordable)
  return {
    ApprovedLimit: limit.approved,
    DesiredLimit,
    Reason: None,
    Status: limit.approved < DesiredLimit ? SoftReject : Success,
  }
}

function checkLimit(session: Session, limit: number, isIncrease: boolean): void {
  const { account, approved } = limitOf(session)
  const bounds = boundsOf(account)
  // Without an approval the most is 0, which is below the least of the current limit plus a step,
  // so an increase can't be confirmed before decide has approved one.
  const [least, most] = isIncrease
    ? [bounds.MinimumtLimitForIncrease, approved ?? 0]
    : [bounds.MinimumLimitForDecrease, bounds.MaximumLimitForDecrease]
  // An overdraft can be given up altogether, once nothing is owed.
  const isGivenUp = !isIncrease && limit === 0 && account.group === 'CurrentAccount' && balanceOf(account) >= 0
  // Giving up an overdraft gets past the bounds: at 500 a decrease has to end between 100 and 450,
  // yet 0 is accepted for a current account that isn't overdrawn.
  if (!isGivenUp && (limit < least || limit > most || limit % STEP !== 0)) {
    throw new BadRequest(`"${limit}" doesn't lie between ${least} and ${most} in steps of ${STEP}.`)
  }
}

export function changeLimit(session: Session, limit: number, isIncrease: boolean) {
  // Comes before both writes, so a refused change leaves the account and the session untouched.
  checkLimit(session, limit, isIncrease)
  const { account } = limitOf(session)
  account.limit = limit
  // Uses the approval up: the same confirmation sent twice fails the second time, as no account is
  // named any more.
  session.limit = null
  return { AvailableBalance: availableOn(account) }
}
