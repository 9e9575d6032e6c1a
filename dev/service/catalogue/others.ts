/*
 * Lists loans, current accounts and credit cards as ready data, grouped under the application type
 * that serves as key, with a banner for the loans beside them. Benefits and examples are HTML, and
 * interest rates are JSON inside a text field. The codes in AvailableSwitchFromSubTypeCodes refer
 * to the SubTypeCode of other accounts in the same group, so a changed code has to change there
 * too: 1200 names 1210 and 1300, and 1210 names 1200.
 */
import type { InfoBannerPromptModel } from '#model/campaigns/prompts'
import { ApplicationType } from '#model/enums/products'
import type { CreditCardModel } from '#model/products/catalogue'
import type { Plain } from '#screen/record'
import type { Answer } from '../operation'

/**
 * Fields may be left out: only the loans carry MemberInterestRates, for example, and the student
 * account names no accounts to switch from.
 */
type Product = Answer<CreditCardModel>

/**
 * The points go in as HTML, unescaped, so a "&" or "<" in one has to be written as an entity. The
 * empty separator keeps join from putting commas between the items.
 */
const list = (...points: string[]) => `<ul>${points.map((point) => `<li>${point}</li>`).join('')}</ul>`

/**
 * Each band ends a pound below the next one's floor, 2999 before 3000 and 7499 before 7500, so
 * whole pounds fall into exactly one. The £10,000 of the member loan's example lies in the third
 * band, which is why it quotes 6.4%; the two have to change together.
 */
const loanRates = JSON.stringify([
  { floor: '1000', ceiling: '2999', rate: '14.9' },
  { floor: '3000', ceiling: '7499', rate: '11.9' },
  { floor: '7500', ceiling: '25000', rate: '6.4' },
])

/** The society's other products, by the number of their application. */
export const otherProducts: Record<string, Product[]> = {
  [ApplicationType.PersonalLoan]: [
    {
      ProductName: 'Member loan',
      SubTypeCode: '6100',
      ScopeNote: 'From £1,000 to £25,000',
      KeyBenefits: list('A fixed rate, so you always know what you pay', 'No early repayment charge'),
      MemberInterestRates: loanRates,
      RepresentativeExample:
        '<p>Borrow £10,000 over 5 years at 6.4% APR: 60 payments of £194.35, £11,661.00 in all.</p>',
    },
    {
      ProductName: 'Green home loan',
      SubTypeCode: '6110',
      OfferCode: 'GREEN24',
      MailingIndicator: 'W',
      ScopeNote: 'For insulation, heat pumps and solar panels',
      KeyBenefits: list('A lower rate for work that saves energy', 'Up to £25,000 over 5 years'),
      MemberInterestRates: JSON.stringify([{ floor: '1000', ceiling: '25000', rate: '5.9' }]),
      RepresentativeExample: '<p>Borrow £8,000 over 5 years at 5.9% APR: 60 payments of £153.72, £9,223.20 in all.</p>',
    },
  ],
  [ApplicationType.CurrentAccount]: [
    {
      ProductName: 'Everyday account',
      SubTypeCode: '1200',
      ProductIcon: 'corvane',
      ScopeNote: 'For all your day-to-day money',
      KeyBenefits: list('No monthly fee', 'Fee-free payments abroad'),
      AvailableSwitchFromSubTypeCodes: ['1210', '1300'],
    },
    {
      ProductName: 'Household account',
      SubTypeCode: '1210',
      ProductIcon: 'dulmere',
      ScopeNote: 'For the bills you share',
      KeyBenefits: list('Two cards, one balance', 'See who paid what'),
      AvailableSwitchFromSubTypeCodes: ['1200'],
    },
    {
      ProductName: 'Student account',
      SubTypeCode: '1300',
      ProductIcon: 'sarnhold',
      ScopeNote: 'For the years at university',
      KeyBenefits: list('An interest-free overdraft that grows with you'),
    },
  ],
  [ApplicationType.CreditCard]: [
    {
      ProductName: 'Member credit card',
      SubTypeCode: '3100',
      ProductIcon: 'creditcard',
      ScopeNote: 'For members with a current account',
      KeyBenefits: list('12 months without interest on balances you move to it', 'No fee for paying abroad'),
      RepresentativeExample: '<p>22.9% APR (variable). Assumed credit limit £1,200.</p>',
    },
    {
      ProductName: 'Steady credit card',
      SubTypeCode: '3110',
      OfferCode: 'STEADY',
      MailingIndicator: 'M',
      ProductIcon: 'creditcard',
      ScopeNote: 'A lower rate, and nothing else to remember',
      KeyBenefits: list('The same rate for purchases and balance transfers'),
      RepresentativeExample: '<p>13.9% APR (variable). Assumed credit limit £1,200.</p>',
    },
  ],
}

/** Stands over the loans. */
export const loanBanner: Partial<Plain<InfoBannerPromptModel>> = {
  PromptID: 'loan-banner',
  InteractionID: 'loan-banner-1',
  HeadlineText: 'See what you could borrow. It never affects your credit score.',
  DestinationType: 'non_savings_product_family',
  ProductFamilyDestination: 'PersonalLoan',
  EngagementAction: 'Prompt Selected',
}
