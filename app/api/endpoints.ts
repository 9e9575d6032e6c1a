/** The operations of the service that the application uses: area and controller, then the actions. */
interface Endpoints {
  'Accounts/AccountList': 'Index' | 'GetAccountSharingDetails'
  'Accounts/AccountsAndCustomerInfo': 'GetAccountsAndCustomerInfo'
  'Accounts/AmendCreditLimit':
    | 'GetIncreaseCreditLimitEligibility'
    | 'RetrieveCustomerAddressAndName'
    | 'RequestIncreaseInCreditLimit'
    | 'DecreaseCreditLimit'
    | 'ConfirmCreditLimit'
  'Accounts/CardManagementSca': 'GetCardAddress' | 'GetCards' | 'UpdateCard' | 'UpdateCardFreezeIndicator'
  'Accounts/CreditCardServicingSca':
    | 'GetCreditLimitOfferPreference'
    | 'SetCreditLimitOfferPreference'
    | 'GetBalanceTransferOffer'
    | 'RequestCreditCardBalanceTransfer'
    | 'GetCreditLimit'
    | 'AmendCreditLimit'
  'Accounts/InterestRateHistory': 'GetInterestRateHistory'
  'Accounts/ManageOverdraft':
    | 'GetOverdraftSettings'
    | 'RetrieveCustomerAddressAndName'
    | 'RequestIncreaseInOverdraftLimit'
    | 'RequestIncreaseInOverdraftLimitForStudGrad'
    | 'ConfirmRequestedOverdraftLimit'
  'Accounts/PendingTransactions': 'GetPendingTransactions'
  'Accounts/PersonalLoanStatement': 'GetPersonalLoanStatement'
  'Accounts/QuickBalance': 'GetQuickBalanceSettings' | 'SetQuickBalanceSettings' | 'GetQuickBalances'
  'Accounts/SavingsGoal':
    | 'GetAllSavingsGoal'
    | 'SetSavingsGoalReached'
    | 'GetSavingsGoal'
    | 'SetSavingsGoal'
    | 'DeleteSavingsGoal'
  'Accounts/Statement':
    | 'GetFullStatement'
    | 'GetMiniStatement'
    | 'GetEnrichedTransactionsInitialDetails'
    | 'GetEnrichedTransactionsExtendedDetails'
    | 'GetMortgageServicingHubUrl'
  'Accounts/ViewInterestAndTaxPaid': 'GetInterestAndTaxPaid'

  'Campaigns/Prompting': 'GetReceptionPage' | 'CapturePromptResponse'

  'Communication/Chat': 'GetToken'
  'Communication/GetBroadcastMessage': 'GetBroadcastMessage'
  'Communication/SetBroadcastMessage': 'SetBroadcastMessage'
  'Communication/TermsAndConditions': 'GetLatest'

  'Customer/AccountDescriptions': 'GetAccountDescriptions' | 'UpdateAccountDescription'
  'Customer/ChangePassnumberSca': 'SetNewPassnumber'
  'Customer/CustomerDueDiligence': 'GetInterceptInformation' | 'GetCddHandoffUrl'
  'Customer/DeviceAuthentication':
    | 'GetBoundDevicesByCustomer'
    | 'UpdateCustomerDeviceDetails'
    | 'DeregisterCustomerDevice'
  'Customer/ManageAddress': 'LookUpAddress' | 'UpdateToLookedUpAddress'
  'Customer/ManageAuthorisations': 'SearchAccountAuthorisations' | 'RevokeAccountAuthorisations'
  'Customer/MarketingPreferences': 'IsEligibleForMarketingConsent' | 'UpdateMarketingPreferences'
  'Customer/CashLens': 'GetCashLensDetails'
  'Customer/MySettings': 'ActivateTouchID'
  'Customer/MySettingsSca':
    | 'RetrieveMySettings'
    | 'UpdateGreeting'
    | 'UpdateEmailAddress'
    | 'GetMembershipDetails'
    | 'RetrievePhoneNumber'
    | 'UpdatePhoneNumber'
    | 'ViewAddress'
  'Customer/PaperlessStatementsSca': 'GetPaperlessSettings' | 'SetPaperlessSettings'
  'Customer/PushRegistration': 'Register'
  'Customer/RegisterBiometricsSca': 'ActivateTouchId' | 'DeactivateTouchId'
  'Customer/ViewAndMaintainNotifications': 'GetTextAlerts' | 'SetTextAlerts'

  'Payments/ConfirmationOfPayee': 'CheckPayeeDetails'
  'Payments/TapStash':
    | 'GetTapStashSettingsForEdit'
    | 'GetTapStashSettingsForTransfer'
    | 'SetTapStashSettings'
    | 'MakeTapStashTransfer'
    | 'SoftReject'
  'Payments/MakeSinglePaymentSca':
    | 'NewPayeeSelected'
    | 'SubmitNewPayeeDetails'
    | 'PayeeSelected'
    | 'SubmitTrustedPayment'
    | 'SoftReject'
    | 'AcknowledgeFraudWarning'
    | 'AcknowledgeFraudConfirmation'
    | 'CancelPayment'
  'Payments/MakeTransferSca': 'PayeeSelected' | 'SubmitTransfer' | 'SoftReject'
  'Payments/PayeesSca':
    | 'GetAllMandates'
    | 'GetSinglePayeeDetails'
    | 'GetRegularPayeeDetails'
    | 'SoftRejectAmendSingleReference'
    | 'CancelRegularMandate'
    | 'CancelSingleMandate'
    | 'SoftRejectCancelSingle'
    | 'GetSinglePayees'
    | 'SoftRejectCancelRegular'
  'Payments/Paym': 'ValidatePayee' | 'Confirm' | 'SoftReject'
  'Payments/PaymentsSca':
    | 'GetUpcomingPayments'
    | 'CancelRegularPayment'
    | 'CancelSinglePayment'
    | 'GetSinglePaymentDetails'
    | 'GetDirectDebitDetails'
    | 'GetRegularPaymentDetails'
    | 'CancelDirectDebit'
    | 'AmendStandingOrder'
    | 'SoftRejectAmendStandingOrder'
    | 'SoftRejectCancelRegular'
  'Payments/PaymentsTransferSettings': 'GetPaymentsTransferSettings'

  'Products/Product': 'GetProductsAndPrompt' | 'Apply' | 'RetrieveApplications'
  'Products/SavingsProductSca': 'Apply' | 'CheckEligibility' | 'CheckJointHolderEligibility' | 'GetProducts'

  'Security/AuthenticateUsingRca': 'Authenticate' | 'Cancel'
  'Security/AuthenticateUsingSca': 'AuthenticateChallenge' | 'Cancel' | 'DeviceBiometricsFailure'
  'Security/Enrol':
    | 'EnrolmentOptionsfromCustomerNumber'
    | 'EnrolmentOptionsForIdentifiedCustomer'
    | 'RequestOTP'
    | 'ResendOTP'
    | 'Authenticate'
  'Security/IdentifyCustomer': 'IdentifyWithCustomerNumber' | 'IdentifyWithAccountNumber'
  'Security/Login': 'SCALogin' | 'UpdateTourVersionSeen' | 'DeviceBiometricsFailure'
  'Security/LoginWithGuid': 'LoginWithGuid' | 'UpdateTermsAndConditionsVersionSeen' | 'GetLoginAuthFactors'
  'Security/Logout': 'Logout' | 'LogoutViaTimeout' | 'ExtendSession'
  'Security/Registration': 'VerifyExistingCustomer' | 'RequestOtc' | 'VerifyOtc' | 'RegisterCustomer'
  'Security/SecureAuthAction':
    | 'GetNextActiveRequestAndAuthMethods'
    | 'ApproveSecureMessage'
    | 'RejectSecureMessage'
    | 'DeviceBiometricsFailure'
  'Security/SecureAuthManage': 'GetMessageCounts' | 'GetExpiredMessages' | 'AcknowledgeExpiredMessages'
  'Security/TouchFailure': 'FingerprintStatusChanged'

  'Utility/Cms': 'BundleContent'
  'Utility/FeatureConfiguration': 'GetConfiguration'

  // Answered by the consent service alone. What else a consent session needs it has under the paths above.
  'CustomerAuthorisation/AccountAuthorisationSca': 'GetAccountAuthorisations' | 'UpdateAccountAuthorisations'
  'CustomerAuthorisation/CreditCardBalanceTransferAuthorisationSca':
    | 'GetPaymentAuthorisations'
    | 'UpdatePaymentAuthorisations'
  'CustomerAuthorisation/DomesticVrpConsentsAuthorisationSca': PaymentConsentAction
  'CustomerAuthorisation/ErrorToken': 'GenerateErrorToken'
  'CustomerAuthorisation/FundsConfirmationAuthorisationSca':
    | 'GetFundsConfirmationAuthorisation'
    | 'UpdateFundsConfirmationAuthorisation'
  'CustomerAuthorisation/ImmediatePaymentAuthorisationSca': PaymentConsentAction
  'CustomerAuthorisation/PreAuthorisation': 'ValidateTokenV2'
  'CustomerAuthorisation/ScheduledPaymentAuthorisationSca': PaymentConsentAction
  'CustomerAuthorisation/StandingOrderAuthorisationSca': PaymentConsentAction
}

/**
 * The six actions that four payment consent controllers have in common; adding a name here adds a
 * path to each of the four. EndpointPath joins every controller with each of its own actions, so
 * these rows give 24 paths, among them
 * 'CustomerAuthorisation/ImmediatePaymentAuthorisationSca/StopPayment'. The factory
 * paymentAuthorisation spells the same six names behind its controller, so a name changed here has
 * to change there too. An action that only one controller answers belongs in that controller's
 * row, since here it would let paths for the other three compile as well.
 */
type PaymentConsentAction =
  | 'GetPaymentAuthorisations'
  | 'UpdatePaymentAuthorisations'
  | 'CheckAccountMandate'
  | 'CancelPaymentAuthorisation'
  | 'StopPayment'
  | 'AcceptScamChallengeInitialWarning'

/** Such as 'Accounts/AccountList/Index'. A path that the service doesn't have doesn't compile. */
export type EndpointPath = { [C in keyof Endpoints]: `${C}/${Endpoints[C]}` }[keyof Endpoints]
