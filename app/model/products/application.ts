import { boolean, dateTime, integer, listOf, nullable, record, text } from '#screen/record'

/** An application the member made on the society's web pages. */
export class NonSavingsProductApplicationModel extends record(
  'Quillmarsh.model.Products.NonSavingsProductApplicationModel',
  {
    ApplicationId: text,
    ApplicationLastUpdate: dateTime,
    ApplicationProductName: text,
    ApplicationProductSubTypeCode: text,
    ApplicationStatus: integer,
    ApplicationType: integer,
  },
) {}

/** Several of them. */
export class NonSavingsProductApplicationsModel extends record(
  'Quillmarsh.model.Products.NonSavingsProductApplicationsModel',
  {
    Applications: listOf(() => NonSavingsProductApplicationModel),
    ErrorMessageCode: text,
  },
) {}

/** Where an application is made or continued. */
export class ProductAuthenticationApplicationModel extends record(
  'Quillmarsh.model.Products.ProductAuthenticationApplicationModel',
  {
    AccountNumber: text,
    ApplicationId: text,
    ApplicationStatus: integer,
    ApplicationType: integer,
    ExternalProductApplicationUrl: text,
    ForceLogout: boolean, // the member is logged out once the browser is open
    LaunchMode: nullable(integer),
    OfferCode: text,
    ProductSubTypeCode: text,
    TokenId: text,
  },
) {}
