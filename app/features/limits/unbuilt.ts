// Routes, by how they begin, and journeys of this area that others name already.
export const unbuilt = [
  'amendcreditlimit',
  'changecreditlimitfailure',
  'creditlimit',
  'creditlimitnotification',
  'manageoverdraft',
  'Accounts.AmendCreditLimitController',
  'Accounts.CreditLimitNotificationController',
  'Accounts.OverdraftController',
]
