import { NonSavingsProductApplicationModel, ProductAuthenticationApplicationModel } from '#model/products/application'
import {
  ApplicationDetailsModel,
  CheckEligibilityModel,
  CheckJointHolderEligibilityModel,
  ConfirmationModel,
} from '#model/products/savings-application'
import { outdate } from '../accounts/account-list'
import { kept, list, load, send } from '../operation'
import { Payments } from '../payments/payments'

const applications = kept(list('Products/Product/RetrieveApplications', NonSavingsProductApplicationModel), 30_000)

/** There may be a new account, and one less: money goes to it and from it at once. */
function forgetAccounts(): void {
  outdate()
  Payments.getTransferSettings.clear()
}

const checkEligibility = load(
  'Products/SavingsProductSca/CheckEligibility',
  CheckEligibilityModel,
  (productType: string, productId: number | string) => ({ productType, productId }),
)
const checkJointHolderEligibility = load(
  'Products/SavingsProductSca/CheckJointHolderEligibility',
  CheckJointHolderEligibilityModel,
  (accountId: number) => ({ accountId }),
)

/** The products that the member applies for. */
export const Applications = {
  preloadAll: applications.preload,
  /** Gives a list once only, since applications go on outside, on the society's web pages. */
  getAll: () => applications().finally(applications.clear),
  clearCache: applications.clear,

  checkEligibility,
  checkJointHolderEligibility,
  apply: send('Products/SavingsProductSca/Apply', ApplicationDetailsModel, {
    answer: ConfirmationModel,
    isNeeded: true,
    inDoubt: true,
    // The application names neither the product nor the account that pays.
    goesBy: [checkEligibility, checkJointHolderEligibility],
    finally: forgetAccounts,
  }),

  /** Where a product other than savings is applied for. What doesn't matter to the application is null. */
  getProductApplicationUrl: load(
    'Products/Product/Apply',
    ProductAuthenticationApplicationModel,
    (
      applicationType: number | string,
      applicationSubTypeCode: string | null,
      offerCode: string | null,
      mailingIndicator: string | null,
      applicationId: string | null,
      switchFromApplicationSubTypeCode: string | null,
    ) => ({
      applicationType,
      applicationSubTypeCode,
      offerCode,
      mailingIndicator,
      applicationId,
      switchFromApplicationSubTypeCode,
    }),
  ),
}
