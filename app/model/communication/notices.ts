import { boolean, dateTime, json, record, text } from '#screen/record'

/** A notice for every member, shown once after login. */
export class BroadcastMessageModel extends record('Quillmarsh.model.Communication.BroadcastMessageModel', {
  BroadcastMessageId: text,
  BroadcastMsgActiveFlag: boolean,
  HaveReadMessageDoNotShowAgain: boolean,
  Message: text,
  PublishedDateTime: dateTime,
  RuleViolations: json(),
  Version: text,
}) {}

/** The terms in force. */
export class TermsAndConditionsModel extends record('Quillmarsh.model.Communication.TermsAndConditionsModel', {
  TermsAndConditions: text,
}) {}
