import { boolean, integer, json, listOf, nullable, record, text } from '#screen/record'
import { accountKind } from '../accounts/kind'

/** Which accounts get no paper statements. */
export class GetPaperlessStatementsModel extends record('Quillmarsh.model.Customer.GetPaperlessStatementsModel', {
  EmailAddress: text,
  PaperlessAccountSettings: listOf(() => PaperlessStatementsSettingsModel),
  PaperlessDocumentSettings: listOf(() => PaperlessPreferenceDocumentModel),
  PaperlessIneligibleAccountSettings: listOf(() => PaperlessStatementsIneligibleModel),
}) {}

/** One account's setting. */
export class PaperlessStatementsSettingsModel extends record(
  'Quillmarsh.model.Customer.PaperlessStatementsSettingsModel',
  {
    AccountDescription: text,
    AccountGroupType: accountKind,
    AccountIndex: integer,
    AccountIsDisabledCreditCard: boolean,
    AccountRequiresEmailAddress: boolean,
    AccountType: text,
    AccountValidatedNumber: text,
    OriginalPaperStatementIsSuppressed: boolean,
    PaperStatementIsSuppressed: boolean,
    PaperStatementIsSuppressedText: text,
    StatementSuppressionActionStatusCode: text,
    UIDisplayableAccountNumber: text,
    Updated: boolean,
  },
) {}

/** An account whose setting cannot be changed. */
export class PaperlessStatementsIneligibleModel extends record(
  'Quillmarsh.model.Customer.PaperlessStatementsIneligibleModel',
  {
    AccountDescription: text,
    AccountGroupType: accountKind,
    AccountIndex: integer,
    AccountType: text,
    PaperlessPreferenceActionFlag: integer,
    UIDisplayableAccountNumber: text,
  },
) {}

/** Whether a document is online. */
export class PaperlessPreferenceDocumentModel extends record(
  'Quillmarsh.model.Customer.PaperlessPreferenceDocumentModel',
  {
    IsDocumentOnline: boolean,
  },
) {}

/** Changes the settings, the e-mail address or both. */
export class SetPaperlessStatementsModel extends record('Quillmarsh.model.Customer.SetPaperlessStatementsModel', {
  ConfirmEmailDeletion: nullable(boolean), // the member's answer, once asked
  NewEmailAddress: text,
  OnlyEmailUpdate: boolean,
  PaperlessAccountSettings: nullable(json<SetPaperlessStatementsSettingsModel[]>()), // null: the address alone changes
}) {}

/** One account's new setting. */
export class SetPaperlessStatementsSettingsModel extends record(
  'Quillmarsh.model.Customer.SetPaperlessStatementsSettingsModel',
  {
    AccountIndex: integer,
    OriginalPaperStatementIsSuppressed: boolean,
    PaperStatementIsSuppressed: boolean,
    Updated: boolean,
  },
) {}

/** The outcome of that change. */
export class SetPaperlessStatementsResultModel extends record(
  'Quillmarsh.model.Customer.SetPaperlessStatementsResultModel',
  {
    EmailUpdateStatus: text,
    ErrorMessageCode: nullable(text),
    PaperlessAccountSettings: listOf(() => PaperlessStatementsSettingsModel),
    UpdateTimeStampFlag: boolean, // the settings rest for 48 hours from now
  },
) {}
