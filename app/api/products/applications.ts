import { NonSavingsProductApplicationModel, ProductAuthenticationApplicationModel } from '#model/products/application'
import {
  ApplicationDetailsModel,
  CheckEligibilityModel,
  CheckJointHolderEligibilityModel,
  ConfirmationModel,
} from '#model/products/savings-application'
import { outdate } from '../accounts/account-list'
import { Memory } from '../memory'
import { kept, list, load, send } from '../operation'
import { Payments } from '../payments/payments'

const applications = kept(list('Products/Product/RetrieveApplications', NonSavingsProductApplicationModel), 30_000)

/** There may be a new account, and one less: money goes to it and from it at once. */
function forgetAccounts(): void {
  outdate()
  Payments.getTransferSettings.clear()
}

/** The product that is applied for, and then the account that pays: the application names neither. */
const asked = new Memory()

/** The products that the member applies for. */
export const Applications = {
  preloadAll: applications.preload,
  /** Gives a list once only, since applications go on outside, on the society's web pages. */
  getAll: () => applications().finally(applications.clear),
  clearCache: applications.clear,

  checkEligibility: load(
    'Products/SavingsProductSca/CheckEligibility',
    CheckEligibilityModel,
    (productType: string, productId: number | string) => ({ productType, productId }),
    { chooses: asked },
  ),
  checkJointHolderEligibility: load(
    'Products/SavingsProductSca/CheckJointHolderEligibility',
    CheckJointHolderEligibilityModel,
    (accountId: number) => ({ accountId }),
    { goesBy: asked, chooses: asked },
  ),
  apply: send('Products/SavingsProductSca/Apply', ApplicationDetailsModel, {
    answer: ConfirmationModel,
    inDoubt: true,
    movesMoney: true,
    goesBy: asked,
    letsOn: 'nobody',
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
