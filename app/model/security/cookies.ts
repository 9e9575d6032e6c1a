import { boolean, dateTime, json, type Plain, record, text } from '#screen/record'

/** The member's choice of cookies. It travels as plain JSON inside a login. */
export class CookiePreference extends record('Quillmarsh.model.Security.CookiePreference', {
  CookieConsentDate: dateTime,
  CookieConsentDetails: json<Partial<Plain<CookieList>>>(),
  CookieMethod: text,
  RuleViolations: json(),
}) {}

/** The kinds of cookies the member accepts. */
export class CookieList extends record('Quillmarsh.model.Security.CookieList', {
  RuleViolations: json(),
  UserCustomisationCookiePreference: boolean,
  UserExperienceCookiePreference: boolean,
  UserMarketingCookiePreference: boolean,
}) {}
