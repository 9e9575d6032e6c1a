import { decimal, json, nullable, type Plain, record, text } from '#screen/record'

/** Asks who the merchants of some transactions are. */
export class EnrichedTransactionsInitialRequestModel extends record(
  'Quillmarsh.model.Accounts.EnrichedTransactionsInitialRequestModel',
  {
    Keys: json<string[]>(),
  },
) {}

/** The merchants by key; a key without details is missing. */
export class EnrichedTransactionsInitialResponseModel extends record(
  'Quillmarsh.model.Accounts.EnrichedTransactionsInitialResponseModel',
  {
    EnrichedTransactions: json<Record<string, Plain<EnrichedInitialDetailsModel>>>(),
  },
) {}

/** A merchant as the statement's row shows it. */
export class EnrichedInitialDetailsModel extends record('Quillmarsh.model.Accounts.EnrichedInitialDetailsModel', {
  LogoURL: nullable(text),
  MerchantName: nullable(text),
  Website: nullable(text),
}) {}

/** Where a merchant is and how to reach it. */
export class EnrichedTransactionsExtendedResponseModel extends record(
  'Quillmarsh.model.Accounts.EnrichedTransactionsExtendedResponseModel',
  {
    Address: text,
    Latitude: nullable(decimal),
    Longitude: nullable(decimal),
    Phone: text,
  },
) {}
