import { boolean, integer, record, text } from '#screen/record'

/** The name of an account. */
export class AccountDescriptionModel extends record('Quillmarsh.model.Customer.AccountDescriptionModel', {
  AccountIndex: integer,
  AccountNumber: text,
  CustomDescription: text, // empty while the account goes by its standard name
  Description: text, // the standard name
}) {}

/** The name an account goes by from now on. */
export class UpdateAccountDescriptionResponseModel extends record(
  'Quillmarsh.model.Customer.UpdateAccountDescriptionResponseModel',
  {
    DisplayDescription: text,
    IsDefault: boolean,
  },
) {}
