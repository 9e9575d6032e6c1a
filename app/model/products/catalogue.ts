import {
  integer,
  json,
  listOf,
  nullable,
  type Plain,
  type RecordClass,
  record,
  text,
  type WireRecord,
} from '#screen/record'
import { PromptRequestModel } from '../campaigns/prompt-requests'
import type { InfoBannerPromptModel } from '../campaigns/prompts'

const product = {
  ApplicationType: text,
  AvailableSwitchFromSubTypeCodes: nullable(json<string[]>()), // current accounts that can be moved to this one
  KeyBenefits: json<string>(), // markup
  MailingIndicator: text,
  MemberInterestRates: text, // of a loan: its rates by amount, as a JSON text
  MoreInformation: json<string>(), // markup
  NonMemberInterestRates: text,
  OfferCode: text,
  Order: nullable(integer),
  ProductIcon: text,
  ProductName: text,
  RepresentativeExample: nullable(json<string>()), // markup
  ScopeNote: text,
  SubTypeCode: text,
}

function productsAndPrompt<P extends WireRecord>(of: () => RecordClass<P>) {
  return { Products: listOf(of), Prompt: nullable(json<Plain<InfoBannerPromptModel>>()) }
}

/** A credit card the society offers. */
export class CreditCardModel extends record('Quillmarsh.model.Products.CreditCardModel', product) {}

/** A current account the society offers. */
export class CurrentAccountModel extends record('Quillmarsh.model.Products.CurrentAccountModel', product) {}

/** A personal loan the society offers. */
export class PersonalLoanModel extends record('Quillmarsh.model.Products.PersonalLoanModel', product) {}

/** The credit cards on offer. */
export class CreditCardsAndPromptModel extends record(
  'Quillmarsh.model.Products.CreditCardsAndPromptModel',
  productsAndPrompt(() => CreditCardModel),
) {}

/** The current accounts on offer. */
export class CurrentAccountsAndPromptModel extends record(
  'Quillmarsh.model.Products.CurrentAccountsAndPromptModel',
  productsAndPrompt(() => CurrentAccountModel),
) {}

/** The personal loans on offer. */
export class PersonalLoansAndPromptModel extends record(
  'Quillmarsh.model.Products.PersonalLoansAndPromptModel',
  productsAndPrompt(() => PersonalLoanModel),
) {}

/** Asks for the products of a type. */
export class ProductsAndPromptRequest extends record('Quillmarsh.model.Products.ProductsAndPromptRequest', {
  ApplicationType: integer,
  ...PromptRequestModel.fields,
}) {}
