import { boolean, dateTime, decimal, integer, json, nullable, record, text } from '#screen/record'

const savingsProduct = {
  EffectiveDate: dateTime,
  Id: integer,
  InterestPaidFrequency: integer,
  IsSapSavingsProduct: boolean,
  MaximumAerInterestRate: nullable(decimal),
  MaximumBalance: decimal,
  MaximumGrossInterestRate: nullable(decimal),
  MaximumNetInterestRate: nullable(decimal),
  MinimumAerInterestRate: nullable(decimal),
  MinimumAge: json<number>(), // months
  MinimumBalance: decimal,
  MinimumGrossInterestRate: nullable(decimal),
  MinimumNetInterestRate: nullable(decimal),
  MoreInformation: nullable(json<string>()), // markup with places for the rates
  Order: nullable(integer),
  ProductGroup: nullable(integer),
  ProductName: text,
  SubTypeCode: text,
  SummaryRateInformation: nullable(json<string>()), // markup with a place for the rates
  Term: nullable(integer),
  TermsAndConditionsUrl: json(),
  TermUnit: json(),
  Withdrawals: text,
}

/** A savings product with a fixed term. */
export class FixedTermModel extends record('Quillmarsh.model.Products.FixedTermModel', savingsProduct, 'Id') {}

/** A savings product that pays out at any time. */
export class InstantAccessModel extends record('Quillmarsh.model.Products.InstantAccessModel', savingsProduct, 'Id') {}

/** A cash ISA. */
export class IsaModel extends record('Quillmarsh.model.Products.IsaModel', savingsProduct, 'Id') {}

/** A savings product with a limited number of withdrawals. */
export class LimitedAccessModel extends record('Quillmarsh.model.Products.LimitedAccessModel', savingsProduct, 'Id') {}
