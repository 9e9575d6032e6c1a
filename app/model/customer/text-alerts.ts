import { boolean, integer, listOf, nullable, record, text } from '#screen/record'

/** The text messages a member gets about accounts. */
export class ViewAndMaintainNotificationsModel extends record(
  'Quillmarsh.model.Customer.ViewAndMaintainNotificationsModel',
  {
    MobileNumber: text,
    Notifications: listOf(() => NotificationDetailsModel),
  },
) {}

/** One account's text messages. */
export class NotificationDetailsModel extends record('Quillmarsh.model.Customer.NotificationDetailsModel', {
  AccountNo: text,
  DisplayAccountName: text,
  DisplayAccountNumber: text,
  HighBalanceAlertSubscribed: boolean,
  HighBalanceAlertValue: nullable(integer), // whole pounds
  LowBalanceAlertSubscribed: boolean,
  LowBalanceAlertValue: nullable(integer), // whole pounds
  StatementAlertFrequency: nullable(integer), // 0 weekly, 1 monthly
  StatementAlertOffset: nullable(integer), // the day, from 1: of the week, which starts on Monday, or of the month
  StatementAlertSubscribed: boolean,
}) {}
