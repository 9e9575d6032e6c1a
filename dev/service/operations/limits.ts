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
import type { Account, Member } from '../member/member'
import { availableOn } from '../member/money'
import { type Answer, type Operations, Refusal } from '../operation'
import type { Session } from '../session'
import { accountAt } from './accounts'

const STEP = 50
const LEAST = 100
const HIGHEST = { creditCard: 9000, overdraft: 3000 }

const [GRANTED, REFUSED, LESS] = [0, 1, 2]
const CANNOT_AFFORD = 3

/** Only the first call of a journey names the account; the later ones mean the same. */
export const creditLimit: Operations = {
  'Accounts/AmendCreditLimit/GetIncreaseCreditLimitEligibility': (
    fields,
    member,
    session,
  ): Answer<CreditLimitIncreaseEligibilityModel> => {
    const account = accountAt(fields, member, 'accountId')
    session.limitAccount = account
    return {
      ...boundsOf(account, HIGHEST.creditCard),
      AvailableCredit: availableOn(account),
      CurrentCreditLimit: account.limit,
      IsEligibleForCreditLimitIncrease: true,
      IsIncreaseCreditLimitFeatureAvailable: true,
    }
  },
  'Accounts/AmendCreditLimit/RetrieveCustomerAddressAndName': (_fields, member) => holder(member),
  'Accounts/AmendCreditLimit/RequestIncreaseInCreditLimit': (fields) => {
    const { RequestedLimit, IncomeAmount } = fields.as(IncreaseCreditLimitRequestModel)
    return decide(RequestedLimit, IncomeAmount)
  },
  'Accounts/AmendCreditLimit/ConfirmCreditLimit': (
    fields,
    _member,
    session,
  ): Answer<IncreaseCreditLimitResponseModel> => changeLimit(session, fields.number('requestedCreditLimit')),
  'Accounts/AmendCreditLimit/DecreaseCreditLimit': (
    fields,
    _member,
    session,
  ): Answer<DecreaseCreditLimitResponseModel> => changeLimit(session, fields.number('decreasedCreditLimit')),
}

export const overdraft: Operations = {
  'Accounts/ManageOverdraft/GetOverdraftSettings': (fields, member, session): Answer<OverdraftEligibilityModel> => {
    const account = accountAt(fields, member)
    session.limitAccount = account
    return {
      ...boundsOf(account, HIGHEST.overdraft),
      AgreedOverdraftAmount: account.limit,
      EligibleToDecreaseOverdraft: true,
      EligibleToIncreaseOverdraft: true,
      HasEmploymentAndIncome: true,
      IsJointAccount: false,
      IsManageOverdraftFeatureAvailable: true,
      PcciLink: 'https://www.quillmarsh.example/overdraft-information',
    }
  },
  'Accounts/ManageOverdraft/RetrieveCustomerAddressAndName': (_fields, member) => [holder(member)],
  'Accounts/ManageOverdraft/RequestIncreaseInOverdraftLimit': (fields) => {
    const { RequestedLimit, IncreaseOverdraftRequestMemberDetailsModels: holders } =
      fields.as(IncreaseOverdraftRequestModel)
    return decide(RequestedLimit, Math.max(0, ...holders.map(({ IncomeAmount }) => IncomeAmount)))
  },
  'Accounts/ManageOverdraft/RequestIncreaseInOverdraftLimitForStudGrad': (fields) => {
    const limit = fields.number('requestedOverdraftLimit')
    return decide(limit, limit * 10)
  },
  'Accounts/ManageOverdraft/ConfirmRequestedOverdraftLimit': (
    fields,
    _member,
    session,
  ): Answer<RiskLimitUpdateResponse> => {
    changeLimit(session, fields.number('requestedOverdraftLimit'))
    return { Status: 0, ErrorCode: '' }
  },
}

function boundsOf({ limit }: Account, highest: number) {
  return {
    MaximumLimitForDecrease: Math.max(0, limit - STEP),
    MaximumLimitForIncrease: highest,
    MinimumLimitForDecrease: Math.min(LEAST, limit),
    MinimumtLimitForIncrease: limit + STEP,
    ModulusAmount: STEP,
  }
}

function holder(member: Member): Answer<CustomerContactDetails> {
  return { AddressLines: member.address, FirstName: member.firstName, Name: `${member.firstName} ${member.lastName}` }
}

/** The society lends up to a tenth of a year's income; to someone with hardly any, nothing. */
function decide(DesiredLimit: number, income: number): Answer<RiskLimitDecisionModel> {
  const affordable = Math.floor(income / 10 / STEP) * STEP
  if (affordable < LEAST) {
    return {
      Reason: CANNOT_AFFORD,
      RiskLimitDecisionDeclineReasonHeader: "Sorry, we can't lend you more right now",
      RiskLimitDecisionDeclineReasonText: "From what you've told us, we think it could be hard for you to pay back.",
      Status: REFUSED,
    }
  }
  const ApprovedLimit = Math.min(DesiredLimit, affordable)
  return { ApprovedLimit, DesiredLimit, Reason: 0, Status: ApprovedLimit < DesiredLimit ? LESS : GRANTED }
}

function changeLimit({ limitAccount }: Session, limit: number) {
  if (!limitAccount) throw new Refusal('M001')
  limitAccount.limit = limit
  return { AvailableBalance: availableOn(limitAccount) }
}
