/*
 * Lists the products on offer and takes a member through opening a savings account. Opening runs
 * over three requests that share session.application: CheckEligibility begins it with a product,
 * CheckJointHolderEligibility adds the account that pays in, and Apply checks the amount, opens
 * the account, moves the money and ends it. Skipping a step leads to BadRequest. Other products
 * aren't opened here: their Apply only builds the address where the application goes on.
 */
import { InterestPaymentFrequency } from '#model/enums/accounts'
import { ApplicationStatus } from '#model/enums/products'
import type {
  NonSavingsProductApplicationModel,
  ProductAuthenticationApplicationModel,
} from '#model/products/application'
import type { CurrentAccountsAndPromptModel } from '#model/products/catalogue'
import type { IsaModel } from '#model/products/savings'
import {
  ApplicationDetailsModel,
  type CheckEligibilityModel,
  type CheckJointHolderEligibilityModel,
  type ConfirmationModel,
} from '#model/products/savings-application'
import { loanBanner, otherProducts } from '../catalogue/others'
import { type SavingsProduct, savingsProducts } from '../catalogue/savings'
import { BadRequest, type Fields } from '../fields'
import type { Account, Member } from '../member/member'
import { accountsIn, availableOn, balanceOf, ISA_ALLOWANCE, isaAllowanceLeft, move, sum } from '../member/money'
import { openAccount, SORT_CODE } from '../member/sample/accounts'
import { type Answer, type Operations, Refusal } from '../operation'
import type { Session } from '../session'
import { accountAt } from './accounts'

const BEFORE_APPLYING = `
<h2>Who it's for</h2>
<p>Anyone aged 18 or over who lives in the UK.</p>
<h2>What you'll need</h2>
<p>Your address for the last 3 years, and what you earn and spend in a month. It takes about 10 minutes.</p>`

const TERMS = `
<h2>What you can expect</h2>
<p>We work out your interest each day on what you have saved, and pay it when we said we would.</p>
<p>Your savings with us are protected by the deposit guarantee scheme.</p>
<h2>Changing your mind</h2>
<p>You can close the account within 14 days of opening it. You'll get back what you paid in, with interest.</p>`

export const products = {
  'Products/SavingsProductSca/GetProducts': (fields) => {
    // The value isn't used: the list is the same whatever the flag says.
    fields.flag('isAMember')
    // map hands each product's position to savingsProduct as its second argument, which becomes
    // Order.
    return fields.oneOf('productType', savingsProducts).map(savingsProduct)
  },

  'Products/Product/GetProductsAndPrompt': (fields): Answer<CurrentAccountsAndPromptModel> => {
    const found = fields.oneOf('ApplicationType', otherProducts)
    // The order of the properties matters. A product that brings its own MoreInformation replaces
    // the text put together here, while Order comes last, so the position in the list always wins.
    return {
      Products: found.map((product, Order) => ({
        MoreInformation: product.KeyBenefits + BEFORE_APPLYING,
        ...product,
        Order,
      })),
      Prompt: fields.text('PageContext') === 'ProductList.PersonalLoan' ? loanBanner : null,
    }
  },

  'Products/SavingsProductSca/CheckEligibility': (fields, member, session): Answer<CheckEligibilityModel> => {
    const product = productOf(fields)
    // Each check begins afresh, dropping the paying account and the warning of an earlier attempt.
    // Apply takes the product from here and not from its own request. An unknown product has
    // already thrown by now, which leaves an earlier application as it was.
    session.application = { productId: product.code, source: null, hasBeenWarned: false }
    // These accounts can pay into the new one. The list of those that may be closed while doing so
    // is shorter: it leaves out current accounts.
    const payers = accountsIn(member, 'CurrentAccount', 'CardSavings', 'NonCardSavings').map(({ index }) => index)
    return {
      CustomerEmailAddress: member.email,
      FundingAccounts: payers,
      FundingAccountsSupportingClosure: accountsIn(member, 'CardSavings', 'NonCardSavings').map(({ index }) => index),
      // A cash ISA keeps its own interest.
      InterestPaidAccounts: product.isIsa ? [] : payers,
      IsaCurrentAllowance: ISA_ALLOWANCE,
      IsaRemainingLimit: isaAllowanceLeft(member.accounts),
      MarketingPreferences: {
        AllowEmailMarketing: member.marketing.email,
        AllowMailMarketing: member.marketing.mail,
        AllowOnlineAds: member.marketing.online,
        AllowPhoneMarketing: member.marketing.phone,
        IsEligibleForConsentCapture: Object.values(member.marketing).includes(2),
      },
      MaximumInvestmentAmount: mostInto(product, member),
      MinimumInvestmentAmount: product.least,
      NationalInsuranceNumber: member.nationalInsuranceNumber,
      ScoringCode: product.scoringCode,
    }
  },

  'Products/SavingsProductSca/CheckJointHolderEligibility': (
    fields,
    member,
    session,
  ): Answer<CheckJointHolderEligibilityModel> => {
    const account = accountAt(fields, member, 'accountId')
    // Stored before the refusal below, so a member who reads the M110 notice and goes on can still
    // apply from this joint account. The refusal carries the same holder details as the ordinary
    // answer.
    applicationOf(session).source = account
    const holder: Answer<CheckJointHolderEligibilityModel> = {
      AccountHolderName: `${member.firstName} ${member.lastName}`,
      Address: member.address.join(','),
      DateOfBirth: member.dateOfBirth,
      PostCode: member.postcode,
      ScoringCode: '0',
      TermsAndConditions: TERMS,
    }
    // The new account is for one of the holders alone, which the member should know.
    if (account.jointHolder) throw new Refusal('M110', holder)
    return holder
  },

  'Products/SavingsProductSca/Apply': (fields, member, session): Answer<ConfirmationModel> => {
    const request = fields.as(ApplicationDetailsModel, 'MarketingPreferences', 'NationalInsuranceNumber')
    const application = applicationOf(session)
    const { source } = application
    if (!source) throw new BadRequest('Nobody has chosen the account that pays in.')
    // The assertion holds because productOf found this code in the same catalogue when the
    // application began.
    const product = allSavings().find(({ code }) => code === application.productId)!
    const amount = request.InvestmentAmount
    // Worked out again from the accounts as they are now, so for an ISA it follows the allowance
    // left at this moment and not the figure CheckEligibility gave earlier.
    const most = mostInto(product, member)
    // Both ends are allowed: with a least of 1 and a most of 500, an amount of 500 passes and 501
    // throws.
    if (amount < product.least || amount > most) {
      throw new BadRequest(`"${amount}" doesn't lie between ${product.least} and ${most}.`)
    }
    // Returned and not thrown, and the application stays in the session, so the member can try
    // again with a smaller amount.
    if (amount > availableOn(source)) return { ErrorMessageCode: 'M303', Result: 'HardReject' }
    const left = source.statement.AccountWithdrawalsRemaining ?? null
    // An account with limited withdrawals gets one warning: the first attempt answers SoftReject
    // with the number left, and the same request sent again goes through. A count of 0 is a limit
    // too and warns; only a missing count, turned into null above, skips this.
    if (left !== null && !application.hasBeenWarned) {
      application.hasBeenWarned = true
      return { ErrorMessageCode: 'M304', Result: 'SoftReject', RemainingWithdrawals: left }
    }
    // The checks that turn an application down all stand above this line, so none of them can
    // leave a new account behind.
    const account = open(member, product)
    // When the paying account is to be closed, its whole balance moves and not just the amount:
    // with 250 in it and 100 asked for, 250 moves. This has to come before close, which takes the
    // account away from the member.
    move(source, account, request.CloseFundingAccount ? balanceOf(source) : amount)
    if (request.CloseFundingAccount) close(member, source)
    // Sending Apply again now throws in applicationOf and can't open a second account.
    session.application = null
    return {
      AccountHolderName: `${member.firstName} ${member.lastName}`,
      CloseFundingAccountSuccessful: request.CloseFundingAccount,
      ConfirmationEmailSent: request.CustomerEmailAddress !== '',
      DateOpened: account.opened,
      NewAccountNumber: account.number,
    }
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

  'Products/Product/Apply': (fields, { applications }): Answer<ProductAuthenticationApplicationModel> => {
    const type = fields.text('applicationType')
    const code = fields.optional.text('applicationSubTypeCode') ?? ''
    const id = fields.optional.text('applicationId')
    const begun = applications.find((one) => one.id === id)
    // Without an id a new application begins. With one, it must be among the member's own and
    // still incomplete; an unknown id leaves begun undefined, whose missing status fails the same
    // test.
    if (id && begun?.status !== ApplicationStatus.Incomplete) {
      throw new BadRequest(`Application "${id}" can't be continued.`)
    }
    // An empty or missing id spreads to nothing, so the application parameter only appears when
    // one is being continued. URLSearchParams escapes the values.
    const query = new URLSearchParams({ type, product: code, ...(id && { application: id }) })
    return { ExternalProductApplicationUrl: `https://apply.quillmarsh.example/?${query}`, ForceLogout: false }
  },
} satisfies Operations

/**
 * Apply knows only a product's code and not its type, so it searches all types at once. Codes
 * therefore have to differ across types, or the first match would win.
 */
const allSavings = () => Object.values(savingsProducts).flat()

/**
 * Searches only within the type the request names, so a code that exists under another type is
 * turned down as well.
 */
function productOf(fields: Fields): SavingsProduct {
  const id = fields.text('productId')
  const product = fields.oneOf('productType', savingsProducts).find(({ code }) => code === id)
  if (!product) throw new BadRequest(`There is no savings product "${id}".`)
  return product
}

/** What can be paid in at once. */
function mostInto({ isIsa, most }: SavingsProduct, { accounts }: Member): number {
  // An ISA is bound by two limits and the smaller one counts: with a most of 20000 and 3500 of
  // allowance left, 3500 can go in.
  return isIsa ? Math.min(most, isaAllowanceLeft(accounts)) : most
}

/**
 * Hands out the session's own object, so the source and the warning that callers set on it are
 * still there at the next request.
 */
function applicationOf({ application }: Session) {
  if (!application) throw new BadRequest('Nobody has begun an application in this session.')
  return application
}

/** The new account stands with the others from now on. */
function open(member: Member, { name, code, rate, isIsa }: SavingsProduct): Account {
  // One above the highest index, not the number of accounts: after 1, 2 and 5 comes 6, so gaps
  // can't cause a clash. It expects at least one account, since Math.max of nothing is -Infinity.
  // The index of a closed last account can come round again, so close must leave nothing pointing
  // at it.
  const index = Math.max(...member.accounts.map((one) => one.index)) + 1
  // The index also makes the number differ from account to account: index 7 gives 81553107. It
  // stays at eight digits up to index 6899.
  const account = openAccount(
    {
      group: isIsa ? 'TaxFreeSavings' : 'NonCardSavings',
      product: name,
      subTypeCode: code,
      name,
      number: `${SORT_CODE} / 8155${3100 + index}`,
      opened: new Date(),
      rate,
      holds: 0,
      row: { AccountNewnessDetails: { AccountIsNew: true } },
    },
    index,
  )
  member.accounts.push(account)
  return account
}

/** Nothing that belonged to a closed account stays behind. */
function close(member: Member, { index }: Account): void {
  // Cards, goals and authorisations all name their account by index, so one test serves for the
  // three.
  const isOther = ({ account }: { account: number }) => account !== index
  member.accounts = member.accounts.filter((one) => one.index !== index)
  member.cards = member.cards.filter(isOther)
  member.goals = member.goals.filter(isOther)
  member.authorisations = member.authorisations.filter(isOther)
  // It goes if either of its ends was the closed account. A member without one yields two
  // undefined values, which match no index.
  if ([member.tapStash?.source, member.tapStash?.target].includes(index)) member.tapStash = null
}

function savingsProduct(product: SavingsProduct, Order: number): Answer<IsaModel> {
  // A product with a single rate reports it as both the highest and the lowest.
  const { name, code, rate, lowestRate = rate, least, most, withdrawals, isMonthly, isOnWebsite, term = null } = product
  // Interest that is paid each month has less time to earn interest of its own.
  const gross = (aer: number) => (isMonthly ? sum(aer, -0.08) : aer)
  // A monthly product with a rate of 4.1 gets a gross rate of 4.02; for the others the two rates
  // are equal. Id is the code turned into a number, so a code that isn't numeric would make it
  // NaN.
  return {
    Id: Number(code),
    InterestPaidFrequency: isMonthly ? InterestPaymentFrequency.Monthly : InterestPaymentFrequency.Annually,
    IsSapSavingsProduct: isOnWebsite,
    MaximumAerInterestRate: rate,
    MinimumAerInterestRate: lowestRate,
    MaximumGrossInterestRate: gross(rate),
    MinimumGrossInterestRate: gross(lowestRate),
    MaximumBalance: most,
    MinimumBalance: least,
    MinimumAge: product.isIsa ? 216 : 192,
    MoreInformation: product.description,
    Order,
    ProductName: name,
    SubTypeCode: code,
    SummaryRateInformation: '<b>{InterestRateDetails}</b>',
    Term: term,
    Withdrawals: withdrawals,
  }
}
