// Routes, by how they begin, and journeys of this area that others name already.
export const unbuilt = [
  'custAuth',
  'accountauthorisations',
  'paymentauthorisations',
  'fundsconfirmationauthorisation',
  'authsuccess',
  'custauthchallenge',
  'CustomerAuthorisation.PreAuthorisationController',
  'CustomerAuthorisation.LoginController',
  'CustomerAuthorisation.AccountAuthorisationController',
  'CustomerAuthorisation.PaymentAuthorisationController',
  'CustomerAuthorisation.FundsConfirmationAuthorisationController',
  'CustomerAuthorisation.AuthenticationSuccessController',
  'CustomerAuthorisation.ChallengeController',
]
