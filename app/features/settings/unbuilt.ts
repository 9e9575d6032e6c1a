// Routes, by how they begin, and journeys of this area that others name already.
export const unbuilt = [
  'changepassnumber',
  'changepassnumberconfirmation',
  'changepassnumberfailure',
  'manageauthorisationslist',
  'authorisationsdetail',
  'Customer.ChangePassnumberController',
  'Customer.ManageAuthorisationsController',
]
