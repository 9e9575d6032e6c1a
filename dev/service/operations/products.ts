import type {
  NonSavingsProductApplicationModel,
  ProductAuthenticationApplicationModel,
} from '#model/products/application'
import type { CreditCardModel, CurrentAccountsAndPromptModel } from '#model/products/catalogue'
import type { IsaModel } from '#model/products/savings'
import {
  ApplicationDetailsModel,
  type CheckEligibilityModel,
  type CheckJointHolderEligibilityModel,
  type ConfirmationModel,
} from '#model/products/savings-application'
import { accountsIn, book } from '../member/money'
import { type Answer, type Operations, Refusal } from '../operation'
import { accountAt } from './accounts'

const UPWARDS = { MaximumBalance: 1_000_000, MinimumBalance: 1, MinimumAge: 192 }

/** Savings products: name, sub-type code, yearly rate, withdrawals, months of a fixed term. */
const SAVINGS: Record<string, [name: string, code: string, rate: number, withdrawals: string, term?: number][]> = {
  InstantAccess: [['Easy Saver', '2400', 2.85, 'Any time']],
  LimitedAccess: [
    ['Triple Access Saver', '2510', 3.4, '3 a year'],
    ['Quiet Saver', '2520', 3.6, '1 a year'],
  ],
  CashIsa: [
    ['Cash ISA', '4600', 3.95, 'Any time'],
    ['1 Year Fixed ISA', '4610', 4.1, 'None', 12],
  ],
  FixedTerm: [
    ['1 Year Fixed Saver', '4700', 4.2, 'None', 12],
    ['2 Year Fixed Saver', '4710', 4.05, 'None', 24],
  ],
}

type Product = Answer<CreditCardModel>

/** The society's other products, by the number of their application. */
const OTHERS: Record<number, Product[]> = {
  1: [
    {
      ProductName: 'Member loan',
      SubTypeCode: '6100',
      ScopeNote: 'From £1,000 to £25,000',
      KeyBenefits: '<ul><li>A fixed rate, so you always know what you pay</li><li>No early repayment charge</li></ul>',
      MemberInterestRates: JSON.stringify([
        { floor: '1000', ceiling: '7499', rate: '11.9' },
        { floor: '7500', ceiling: '25000', rate: '6.4' },
      ]),
      RepresentativeExample:
        '<p>Borrow £10,000 over 5 years at 6.4% APR: 60 payments of £194.33, £11,659.80 in all.</p>',
    },
  ],
  3: [
    {
      ProductName: 'Everyday account',
      SubTypeCode: '1200',
      ScopeNote: 'For all your day-to-day money',
      KeyBenefits: '<ul><li>No monthly fee</li><li>Fee-free payments abroad</li></ul>',
    },
    {
      ProductName: 'Student account',
      SubTypeCode: '1300',
      ScopeNote: 'For the years at university',
      KeyBenefits: '<ul><li>An interest-free overdraft that grows with you</li></ul>',
    },
  ],
  4: [
    {
      ProductName: 'Member credit card',
      SubTypeCode: '3100',
      ScopeNote: 'For members with a current account',
      KeyBenefits: '<ul><li>12 months without interest on balances you move to it</li></ul>',
      RepresentativeExample: '<p>22.9% APR (variable). Assumed credit limit £1,200.</p>',
    },
  ],
}

export const products: Operations = {
  'Products/SavingsProductSca/GetProducts': (fields) => savingsProducts(fields.oneOf('productType', SAVINGS)),

  'Products/Product/GetProductsAndPrompt': (fields): Answer<CurrentAccountsAndPromptModel> => ({
    Products: fields.oneOf('ApplicationType', OTHERS).map((product, Order) => ({
      ...product,
      MoreInformation: product.KeyBenefits,
      Order,
    })),
    Prompt: null,
  }),

  'Products/SavingsProductSca/CheckEligibility': (_fields, member): Answer<CheckEligibilityModel> => {
    const payers = accountsIn(member, 'CurrentAccount', 'CardSavings').map(({ index }) => index)
    return {
      CustomerEmailAddress: member.email,
      FundingAccounts: payers,
      FundingAccountsSupportingClosure: accountsIn(member, 'CardSavings').map(({ index }) => index),
      InterestPaidAccounts: payers,
      IsaCurrentAllowance: 20_000,
      IsaRemainingLimit: 18_800,
      MarketingPreferences: { IsEligibleForConsentCapture: false },
      MaximumInvestmentAmount: 250_000,
      MinimumInvestmentAmount: 1,
      NationalInsuranceNumber: member.nationalInsuranceNumber,
      ScoringCode: '0',
    }
  },

  'Products/SavingsProductSca/CheckJointHolderEligibility': (
    fields,
    member,
    session,
  ): Answer<CheckJointHolderEligibilityModel> => {
    session.fundingAccount = accountAt(fields, member, 'accountId')
    return {
      AccountHolderName: `${member.firstName} ${member.lastName}`,
      Address: member.address.join(', '),
      DateOfBirth: member.dateOfBirth,
      PostCode: member.postcode,
      ScoringCode: '0',
      TermsAndConditions: '<p>Interest is worked out each day on what you have saved, and paid once a year.</p>',
    }
  },

  'Products/SavingsProductSca/Apply': (fields, _member, { fundingAccount }): Answer<ConfirmationModel> => {
    if (!fundingAccount) throw new Refusal('M001')
    book(
      fundingAccount,
      -fields.as(ApplicationDetailsModel).InvestmentAmount,
      'New savings account',
      'First payment in',
    )
    return { CloseFundingAccountSuccessful: false, ConfirmationEmailSent: true, DateOpened: new Date() }
  },

  'Products/Product/RetrieveApplications': (_fields, { applications }): Answer<NonSavingsProductApplicationModel>[] =>
    applications.map((application) => ({
      ApplicationId: application.id,
      ApplicationLastUpdate: application.updated,
      ApplicationProductName: application.product,
      ApplicationProductSubTypeCode: application.subTypeCode,
      ApplicationStatus: application.status,
      ApplicationType: application.type,
    })),

  'Products/Product/Apply': (fields): Answer<ProductAuthenticationApplicationModel> => ({
    ExternalProductApplicationUrl: `https://apply.quillmarsh.example/?product=${encodeURIComponent(fields.text('applicationSubTypeCode'))}`,
    ForceLogout: false,
  }),
}

function savingsProducts(rows: (typeof SAVINGS)[string]): Answer<IsaModel>[] {
  return rows.map(([ProductName, SubTypeCode, rate, Withdrawals, Term], Order) => ({
    ...UPWARDS,
    Id: Number(SubTypeCode),
    InterestPaidFrequency: 2,
    IsSapSavingsProduct: false,
    MaximumAerInterestRate: rate,
    MinimumAerInterestRate: rate,
    MaximumGrossInterestRate: rate,
    MinimumGrossInterestRate: rate,
    MoreInformation: `<p>${ProductName} pays {AerInterestRate} AER. Open it with £1 or more.</p>`,
    Order,
    ProductName,
    SubTypeCode,
    SummaryRateInformation: '<b>{InterestRateDetails}</b>',
    Term: Term ?? null,
    Withdrawals,
  }))
}
