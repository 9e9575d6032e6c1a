// Routes, by how they begin, and journeys of this area that others name already.
export const unbuilt = [
  'getstarted',
  'productList',
  'identifyCustomer',
  'enteraccountdetails',
  'startRegistrationFromNative',
  'registration',
  'enrolment',
  'Security.WelcomeController',
  'Security.IdentifyCustomerController',
  'Security.RegistrationController',
  'Security.EnrolmentController',
]
