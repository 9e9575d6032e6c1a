/*
 * Builds the calls by which a member answers what a provider asks for: each kind of consent has
 * one call that lists the requests and one that sends the decision. The payment kinds share a
 * factory that takes the controller's name and puts it into every path. Within them,
 * checkAccountMandate names the account as the choice that the later update goes by, and both
 * refer to the same memory, which all payment kinds from the factory have in common. Regular
 * variable payments take the factory's calls and replace three of them. Updates answer with the
 * place to hand the member back to.
 */
import { CustomerAuthorisationModel, ScamFinalWarningModel } from '#model/consent/authorisation'
import type { RedirectionResponseModel } from '#model/consent/token'
import type { ScamType } from '#model/enums/consent'
import type { Plain } from '#screen/record'
import { Memory } from '../memory'
import { form, list, loadIfAny, noFields, raw } from '../operation'
import { generateErrorToken } from './error-token'
import { validateToken } from './provider-link'

/** Where the member is handed back to. */
type HandBack = Plain<RedirectionResponseModel>
/**
 * The type argument is gone at run time, and no model is passed as it is for the lists, so this
 * line tells the compiler about the answer without checking its shape.
 */
const handBack = { answer: raw<HandBack>() }
/** The service may warn of a scam instead. */
const handBackOrWarning = { answer: raw<HandBack | ScamType>() }

/** The account that was checked last. */
const payer = new Memory()

/**
 * These four share the same set of actions in the endpoint table, which lets one factory build the
 * paths for any of them. The credit card balance transfer controller has only the actions for
 * listing and updating, so adding it here would build paths such as its StopPayment that
 * EndpointPath doesn't contain.
 */
type PaymentController =
  | 'DomesticVrpConsentsAuthorisationSca'
  | 'ImmediatePaymentAuthorisationSca'
  | 'ScheduledPaymentAuthorisationSca'
  | 'StandingOrderAuthorisationSca'

/** A consent to pay. Reasons are what the member has told about the payment, in words. */
function paymentAuthorisation<C extends PaymentController>(controller: C) {
  // The const assertion keeps the literal type. For 'ImmediatePaymentAuthorisationSca' the root is
  // typed 'CustomerAuthorisation/ImmediatePaymentAuthorisationSca' instead of string, so the paths
  // built from it can still be compared with EndpointPath.
  const root = `CustomerAuthorisation/${controller}` as const
  // Regular variable payments spread this object first and then put their own list, update and
  // account check over it; with the spread last, the general ones would win. Cancelling, stopping
  // and the scam warning stay as they are here. In cancelPayment a missing paymentHow differs from
  // null: cancelPayment('gift') yields the reason alone, while cancelPayment('gift', null) yields
  // a paymentHow field as well.
  return {
    getPaymentAuthorisations: list(
      `${root}/GetPaymentAuthorisations`,
      CustomerAuthorisationModel,
      (isMandateCheckRequired: boolean, isAppFraudSupported: boolean) => ({
        isMandateCheckRequired,
        isAppFraudSupported,
        isNewPaymentPurposeSupported: true,
      }),
    ),
    updatePaymentAuthorisations: form(
      `${root}/UpdatePaymentAuthorisations`,
      (selectedAccountIndex: number, selectedPaymentReason: string | null, paymentHow: string | null) => ({
        selectedAccountIndex,
        selectedPaymentReason,
        paymentHow,
      }),
      { ...handBackOrWarning, goesBy: payer },
    ),
    checkAccountMandate: form(
      `${root}/CheckAccountMandate`,
      (selectedAccountIndex: number) => ({
        selectedAccountIndex,
        isRbpSupported: true,
        isRbpBlockCheckSupported: true,
      }),
      { chooses: payer },
    ),
    /** Reasons are sent only where the member was asked for them. */
    cancelPayment: form(
      `${root}/CancelPaymentAuthorisation`,
      (selectedPaymentReason: string | null, paymentHow?: string | null) => ({
        selectedPaymentReason,
        ...(paymentHow !== undefined && { paymentHow }),
      }),
    ),
    acceptScamChallengeInitialWarning: loadIfAny(`${root}/AcceptScamChallengeInitialWarning`, ScamFinalWarningModel),
    stopPayment: form(`${root}/StopPayment`),
  }
}

/** What providers ask the member's consent for, by kind. Callers pick a kind once and then ask it. */
export const CustomerAuthorisation = {
  preAuthorisation: { validateToken },

  accountAuthorisation: {
    getAccountAuthorisations: list(
      'CustomerAuthorisation/AccountAuthorisationSca/GetAccountAuthorisations',
      CustomerAuthorisationModel,
      () => ({ isAppSupportLongLiveConsent: true }),
    ),
    updateAccountAuthorisations: form(
      'CustomerAuthorisation/AccountAuthorisationSca/UpdateAccountAuthorisations',
      (selectedAccountIndexList: readonly number[]) => ({ selectedAccountIndexList }),
      handBack,
    ),
  },

  fundsConfirmationAuthorisation: {
    getFundsConfirmationAuthorisation: list(
      'CustomerAuthorisation/FundsConfirmationAuthorisationSca/GetFundsConfirmationAuthorisation',
      CustomerAuthorisationModel,
      () => ({ supportsReauth: true }),
    ),
    updateFundsConfirmationAuthorisation: form(
      'CustomerAuthorisation/FundsConfirmationAuthorisationSca/UpdateFundsConfirmationAuthorisation',
      noFields,
      handBack,
    ),
  },

  immediatePaymentAuthorisation: paymentAuthorisation('ImmediatePaymentAuthorisationSca'),
  scheduledPaymentAuthorisation: paymentAuthorisation('ScheduledPaymentAuthorisationSca'),
  standingOrderAuthorisation: paymentAuthorisation('StandingOrderAuthorisationSca'),

  domesticVrpConsentAuthorisation: {
    ...paymentAuthorisation('DomesticVrpConsentsAuthorisationSca'),
    getPaymentAuthorisations: list(
      'CustomerAuthorisation/DomesticVrpConsentsAuthorisationSca/GetPaymentAuthorisations',
      CustomerAuthorisationModel,
      () => ({ supportsReauth: true, isNewPaymentPurposeSupported: true }),
    ),
    updatePaymentAuthorisations: form(
      'CustomerAuthorisation/DomesticVrpConsentsAuthorisationSca/UpdatePaymentAuthorisations',
      (selectedAccountIndex: number, selectedPaymentReason: string | null) => ({
        selectedAccountIndex,
        selectedPaymentReason,
      }),
      { ...handBackOrWarning, goesBy: payer },
    ),
    checkAccountMandate: form(
      'CustomerAuthorisation/DomesticVrpConsentsAuthorisationSca/CheckAccountMandate',
      (selectedAccountIndex: number) => ({ selectedAccountIndex }),
      { chooses: payer },
    ),
  },

  creditCardBalanceTransferAuthorisation: {
    getPaymentAuthorisations: list(
      'CustomerAuthorisation/CreditCardBalanceTransferAuthorisationSca/GetPaymentAuthorisations',
      CustomerAuthorisationModel,
    ),
    updatePaymentAuthorisations: form(
      'CustomerAuthorisation/CreditCardBalanceTransferAuthorisationSca/UpdatePaymentAuthorisations',
      noFields,
      handBack,
    ),
  },

  errorToken: { generateErrorToken },
}
