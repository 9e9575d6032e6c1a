import { boolean, dateTime, integer, nullable, record, text } from '#screen/record'

/** Whether the member's details are due for a check. */
export class InterceptInfoModel extends record('Quillmarsh.model.Customer.InterceptInfoModel', {
  Band: integer, // an InterceptResponseBand
  EarliestRefreshDate: nullable(dateTime),
  InterceptRequired: boolean,
  LastResponseDate: nullable(dateTime),
  NumberOfDueDaysLeft: integer,
  SkipAllowed: boolean,
}) {}

/** Where they are checked. */
export class CddHandoffModel extends record('Quillmarsh.model.Customer.CddHandoffModel', {
  CddHandoffUrl: text,
}) {}
