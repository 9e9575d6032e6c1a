/*
 * Loads the society's products by type and finds single ones by number or code. There are two
 * tables, one for savings and one for the rest, with an operation for each product type; `ofType`
 * picks from them and throws on an unknown type. Savings requests need the membership details
 * first, while the others send the prompt context and get a prompt along with the products. The
 * finders load the whole list, compare codes as text and give null when nothing fits.
 */
import type { MembershipDetailsModel } from '#model/customer/personal-details'
import {
  CreditCardsAndPromptModel,
  CurrentAccountsAndPromptModel,
  PersonalLoansAndPromptModel,
  ProductsAndPromptRequest,
} from '#model/products/catalogue'
import { FixedTermModel, InstantAccessModel, IsaModel, LimitedAccessModel } from '#model/products/savings'
import type { RecordClass } from '#screen/record'
import { promptContext } from '../campaigns/prompt-context'
import { Customer } from '../customer/customer'
import { list, load } from '../operation'

/** The savings products differ in name only, and so do the others. */
export type SavingsProduct = InstantAccessModel
export type NonSavingsProducts = CurrentAccountsAndPromptModel

/**
 * Membership is told by the message alone: when it is null, `isAMember` is false, and the years
 * are passed on as they came.
 */
const savings = (product: RecordClass<SavingsProduct>) =>
  list(
    'Products/SavingsProductSca/GetProducts',
    product,
    (productType: string, { MembershipYearMessage, Years }: MembershipDetailsModel) => ({
      productType,
      isAMember: MembershipYearMessage !== null,
      yearsOfMembership: Years,
    }),
  )

/** Takes the `ApplicationType` of the products, too. */
const others = (products: RecordClass<NonSavingsProducts>, ApplicationType: number) =>
  load('Products/Product/GetProductsAndPrompt', products, (productType: string) => {
    // What stands after the spread wins over a field of the same name in the prompt context, so
    // the page and the destinations are those given here.
    const request = new ProductsAndPromptRequest({
      ApplicationType,
      ...promptContext(),
      PageContext: `ProductList.${productType}`,
      SupportedPromptDestinations: [''],
    })
    return request.data
  })

const savingsProducts = {
  LimitedAccess: savings(LimitedAccessModel),
  InstantAccess: savings(InstantAccessModel),
  CashIsa: savings(IsaModel),
  FixedTerm: savings(FixedTermModel),
}

const otherProducts = {
  PersonalLoan: others(PersonalLoansAndPromptModel, 1),
  CurrentAccount: others(CurrentAccountsAndPromptModel, 3),
  CreditCard: others(CreditCardsAndPromptModel, 4),
}

/** Product types come from routes and prompts, so they can be any text. */
function ofType<T>(table: Record<string, T>, productType: string): T {
  // Only the table's own keys count, so text such as `constructor` gives undefined instead of an
  // inherited function.
  const operation = Object.hasOwn(table, productType) ? table[productType] : undefined
  if (!operation) throw new Error(`Product type not found:${productType}`)
  return operation
}

/** Routes may write a number with zeros before it. */
const plain = (code: unknown) => String(code).replace(/^0+(?=\d)/, '')
/**
 * Both sides become text without leading zeros: `'007'` equals 7, `'0'` stays `'0'` because a
 * digit must follow the zeros removed, and `'FT2'` is unchanged.
 */
const same = (one: unknown, other: unknown) => plain(one) === plain(other)

/** The products come with the prompt that stands over their list. */
async function getNonSavingsProducts(productType: string): Promise<NonSavingsProducts> {
  return ofType(otherProducts, productType)(productType)
}

const otherProductBy = (field: 'SubTypeCode' | 'OfferCode') => async (productType: string, code: number | string) => {
  const { Products } = await getNonSavingsProducts(productType)
  return Products.find((product) => same(product[field], code)) ?? null
}

async function getSavingsProducts(productType: string): Promise<SavingsProduct[]> {
  // The type is looked up before the membership details are awaited, so an unknown one fails
  // without any request.
  const load = ofType(savingsProducts, productType)
  return load(productType, await Customer.mySettings.getMembershipDetails())
}

/** What the society offers. */
export const Products = {
  getSavingsProducts,
  async getSavingsProductByIdOrSubTypeCode(productType: string, code: number | string): Promise<SavingsProduct | null> {
    // The whole list is searched by `Id` before any `SubTypeCode` is tried. For code 12, a product
    // with the number 12 wins even if an earlier one has 12 as its code.
    const products = await getSavingsProducts(productType)
    // One product's number may be another's code.
    const found = products.find(({ Id }) => same(Id, code)) ?? products.find((one) => same(one.SubTypeCode, code))
    return found ?? null
  },

  getNonSavingsProducts,
  getNonSavingsProductBySubTypeCode: otherProductBy('SubTypeCode'),
  getNonSavingsProductByOfferCode: otherProductBy('OfferCode'),
}
