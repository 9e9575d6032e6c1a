// Routes, by how they begin, and journeys of this area that others name already.
export const unbuilt = [
  'viewpayments',
  'paymentdetails',
  'amendstandingorder',
  'managepayment',
  'getPayees',
  'showPayeesList',
  'getPayeeDetails',
  'tapstash',
  'tapstashsettings',
  'Payments.ViewAndCancelPaymentController',
  'Payments.PayeesController',
  'Payments.TapStashController',
  'Payments.TapStashSettingsController',
]
