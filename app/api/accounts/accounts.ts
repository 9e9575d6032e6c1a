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
import { getAccountsAndCustomerInfo, getAll, getById, getByIds, outdate } from './account-list'

const ofAccount = (AccountIndex: number) => ({ AccountIndex })
const ofPeriod = (AccountIndex: number, StartDate: Date | null, EndDate: Date | null) => ({
  AccountIndex,
  StartDate,
  EndDate,
})
const ofStatement = (AccountIndex: number, statementDate: Date | null) => ({ AccountIndex, statementDate })

/** The member's accounts and their statements. */
export const Accounts = {
  getAll,
  getById,
  getByIds,
  getAccountsAndCustomerInfo,
  outdate,
  /** The next call that wants prompts asks the service for them. */
  clearPromptCache: () => session.set('prompts', null),

  /** What somebody needs to pay into the account. */
  getAccountSharingDetails: load(
    'Accounts/AccountList/GetAccountSharingDetails',
    ShareAccountDetailsModel,
    (accountIndex: number) => ({ accountIndex }),
  ),

  getFullStatement: load('Accounts/Statement/GetFullStatement', CardSavingsAndCurrentAccountModel, ofPeriod),
  getMiniStatement: load('Accounts/Statement/GetMiniStatement', CardSavingsAndCurrentAccountModel, ofAccount),
  getMortgageStatement: load('Accounts/Statement/GetFullStatement', MortgageModel, ofStatement),
  getCreditCardStatement: load('Accounts/Statement/GetFullStatement', CreditCardModel, ofStatement),
  getCreditCardMiniStatement: load('Accounts/Statement/GetMiniStatement', CreditCardModel, ofAccount),
  getPersonalLoanStatement: load(
    'Accounts/PersonalLoanStatement/GetPersonalLoanStatement',
    PersonalLoanModel,
    ofAccount,
  ),
  getPendingTransactions: load(
    'Accounts/PendingTransactions/GetPendingTransactions',
    PendingTransactionListModel,
    ofAccount,
  ),

  getEnrichedTransactionsInitialDetails: load(
    'Accounts/Statement/GetEnrichedTransactionsInitialDetails',
    EnrichedTransactionsInitialResponseModel,
    (Keys: readonly string[]) => ({ Keys }),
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
  ),
  getInterestAndTax: load('Accounts/ViewInterestAndTaxPaid/GetInterestAndTaxPaid', InterestAndTaxModel),

  /** The address already signs the member on. */
  getMortgageServicingHubUrl: form('Accounts/Statement/GetMortgageServicingHubUrl', noFields, {
    answer: raw<string>(),
  }),
}
