/*
 * Gathers the account list's functions and the calls for statements, transactions and interest
 * into one object. The list functions are passed on as they are and work on one list in the
 * session, while each service call is built from a path, a model for the answer and, where it
 * takes arguments, a function that turns them into request fields. Some paths serve several kinds
 * of account: `GetFullStatement` is read with three models and `GetMiniStatement` with two. The
 * caller therefore has to pick the method that fits the account, as nothing here checks its kind.
 */
import { session } from '#framework/session'
import { ShareAccountDetailsModel } from '#model/accounts/account'
import { CreditCardModel } from '#model/accounts/credit-card'
import { InterestAndTaxModel, InterestRateHistoryModel } from '#model/accounts/interest'
import {
  EnrichedTransactionsExtendedResponseModel,
  EnrichedTransactionsInitialResponseModel,
} from '#model/accounts/merchant'
import { MortgageModel } from '#model/accounts/mortgage'
import { PersonalLoanModel } from '#model/accounts/personal-loan'
import { CardSavingsAndCurrentAccountModel } from '#model/accounts/statement'
import { PendingTransactionListModel } from '#model/accounts/transaction'
import { form, kept, load, noFields, raw } from '../operation'
import {
  expire,
  getAccountsAndCustomerInfo,
  getAll,
  getById,
  getByIds,
  haveChanged,
  lastSeen,
  outdate,
  renewAll,
  renewById,
} from './account-list'

/**
 * The capital in `AccountIndex` matters, since the parameter's name becomes the field's name.
 * Calls that send `accountIndex` spell out their own function instead of using this one.
 */
const ofAccount = (AccountIndex: number) => ({ AccountIndex })
/**
 * Both dates are always sent, as null where the caller has none, so the fields are present either
 * way.
 */
const ofPeriod = (AccountIndex: number, StartDate: Date | null, EndDate: Date | null) => ({
  AccountIndex,
  StartDate,
  EndDate,
})
/**
 * Goes to the same path as `ofPeriod` for mortgages and credit cards, but names one statement by
 * its date instead of a range. The two can't be swapped, as their date fields differ.
 */
const ofStatement = (AccountIndex: number, statementDate: Date | null) => ({ AccountIndex, statementDate })

/** Statements keep the place of what is on its way, and need no sign over it. */
const inPlace = { indicator: false } as const

/** The member's accounts and their statements. */
export const Accounts = {
  getAll,
  getById,
  getByIds,
  lastSeen,
  renewAll,
  renewById,
  getAccountsAndCustomerInfo,
  outdate,
  expire,
  haveChanged,
  /** The next call that wants prompts asks the service for them. */
  clearPromptCache: () => session.set('prompts', null),

  /** What somebody needs to pay into the account. */
  getAccountSharingDetails: load(
    'Accounts/AccountList/GetAccountSharingDetails',
    ShareAccountDetailsModel,
    (accountIndex: number) => ({ accountIndex }),
  ),

  getFullStatement: load('Accounts/Statement/GetFullStatement', CardSavingsAndCurrentAccountModel, ofPeriod, inPlace),
  getMiniStatement: load('Accounts/Statement/GetMiniStatement', CardSavingsAndCurrentAccountModel, ofAccount, inPlace),
  getMortgageStatement: load('Accounts/Statement/GetFullStatement', MortgageModel, ofStatement, inPlace),
  getCreditCardStatement: load('Accounts/Statement/GetFullStatement', CreditCardModel, ofStatement, inPlace),
  getCreditCardMiniStatement: load('Accounts/Statement/GetMiniStatement', CreditCardModel, ofAccount, inPlace),
  getPersonalLoanStatement: load(
    'Accounts/PersonalLoanStatement/GetPersonalLoanStatement',
    PersonalLoanModel,
    ofAccount,
    inPlace,
  ),
  getPendingTransactions: load(
    'Accounts/PendingTransactions/GetPendingTransactions',
    PendingTransactionListModel,
    ofAccount,
    inPlace,
  ),

  getEnrichedTransactionsInitialDetails: load(
    'Accounts/Statement/GetEnrichedTransactionsInitialDetails',
    EnrichedTransactionsInitialResponseModel,
    (Keys: readonly string[]) => ({ Keys }),
    inPlace,
  ),
  getEnrichedTransactionsExtendedDetails: kept(
    load(
      'Accounts/Statement/GetEnrichedTransactionsExtendedDetails',
      EnrichedTransactionsExtendedResponseModel,
      (key: string) => ({ key }),
    ),
  ),

  getInterestRateHistory: load(
    'Accounts/InterestRateHistory/GetInterestRateHistory',
    InterestRateHistoryModel,
    (accountIndex: number) => ({ accountIndex }),
    inPlace,
  ),
  getInterestAndTax: load(
    'Accounts/ViewInterestAndTaxPaid/GetInterestAndTaxPaid',
    InterestAndTaxModel,
    noFields,
    inPlace,
  ),

  /** The address already signs the member on. */
  getMortgageServicingHubUrl: form('Accounts/Statement/GetMortgageServicingHubUrl', noFields, {
    answer: raw<string>(),
  }),
}
