/*
 * Takes a member through answering what a third-party provider asks for: access to accounts,
 * confirmation of funds, a payment or a balance transfer. ValidateTokenV2 puts the provider's
 * request on the session, the Get operations describe it through `consent`, and the Update
 * operations carry it out and end in `handBack`, which clears the request and gives the address to
 * return to. So ValidateTokenV2 has to run first, and once the request is answered `asked`
 * refuses. Payments also share `payingAccount`, `verdict` and `hasAcceptedRisk` on the session,
 * since a warning can split one payment over several calls.
 */
import type {
  AccountModel,
  AuthorisationsModel,
  CustomerAuthorisationModel,
  ScamFinalWarningModel,
} from '#model/consent/authorisation'
import type { LoginResponseModel, LoginWithGuidResponseModel } from '#model/consent/login'
import type { Jwt2ContentModel, RedirectionResponseModel } from '#model/consent/token'
import { ErrorTokenCode, PaymentType, ScamType } from '#model/enums/consent'
import { PaymentFrequency, PaymentsAndTransfersResult } from '#model/enums/payments'
import { BadRequest } from '../fields'
import { inDays } from '../member/days'
import type { Account, Authorisation, Member } from '../member/member'
import { accountsIn, availableOn, balanceOf, book, nameOf, sum } from '../member/money'
import { type Answer, type Operation, type Operations, plain, Refusal } from '../operation'
import { checkCardReader, type Failures } from '../proof'
import { PROVIDER_HOME, type ProviderRequest, requestAt } from '../provider-requests'
import type { Session } from '../session'
import { accountBy } from './accounts'
import { CARD_READER_BLOCKS, forget, proceed } from './challenge'
import { loginFactors, logOut, memberLogin, openBlocks, proveWith, recognise } from './login'
import { start } from './start'

/**
 * The first two sets serve the login, the third the card-reader challenge within a session. The
 * two card-reader sets differ in the code for a locked reader alone: CM166 at login, CM136 in a
 * challenge.
 */
const PASSNUMBER: Failures = { wrong: 'CM115', last: 'CM116', locked: 'CM098' }
const CARD_READER: Failures = { wrong: 'CM040', last: 'CM138', locked: 'CM166' }
const CHALLENGE: Failures = { wrong: 'CM040', last: 'CM138', locked: 'CM136' }

export const consentStart = {
  'Utility/FeatureConfiguration/GetConfiguration': start['Utility/FeatureConfiguration/GetConfiguration'],
  'Utility/Cms/BundleContent': start['Utility/Cms/BundleContent'],

  'Security/LoginWithGuid/LoginWithGuid': (fields, member, session): Answer<LoginWithGuidResponseModel> => {
    recognise(openBlocks(fields), member, session)
    return {
      ...loginFactors(member, session),
      CustomerNumber: member.customerNumber,
      IsCookiePreferenceAudited: true,
    }
  },

  'CustomerAuthorisation/PreAuthorisation/ValidateTokenV2': (fields, _member, session): Answer<Jwt2ContentModel> => {
    // Keeping the request on the session is what lets the later operations work without being told
    // again what was asked. A second call with another address replaces the first request.
    const request = requestAt(fields.text('authUrl'))
    session.providerRequest = request
    // A request for account access carries no payment, so the payment fields are read with `?.`
    // and come out undefined instead of failing.
    return {
      AuthorisationType: request.type,
      AuthSuccessDelay: 0,
      FourthPartyName: request.fourthParty,
      ThirdPartyName: request.provider,
      PayeeName: request.payment?.payee,
      PaymentAmount: request.payment?.amount,
      PaymentDate: request.payment?.date,
      PaymentType: request.payment?.type,
      VrpType: request.payment?.type === PaymentType.DomesticVrpPayment ? 'Sweeping' : '',
    }
  },

  'CustomerAuthorisation/ErrorToken/GenerateErrorToken': (fields, _member, session) => {
    // The error code becomes the outcome in the return address: AuthUIAbandon, for instance, ends
    // in `error=declined`.
    const outcome = fields.oneOf('errorCode', {
      [ErrorTokenCode.AuthUIFail]: 'failed',
      [ErrorTokenCode.AuthUIAbandon]: 'declined',
    })
    // This uses up the request just as an agreement does. Without a request on the session it
    // still answers, with PROVIDER_HOME as the address.
    return handBack(session, `error=${outcome}`)
  },
} satisfies Operations

export const consentLogin = {
  'Security/Login/SCALogin': (fields, member, session): Answer<LoginResponseModel> => {
    // The proof comes before the step changes, so if it throws, the session doesn't count as the
    // member's.
    proveWith(fields, member, session, { passnumber: PASSNUMBER, cardReader: CARD_READER, biometrics: 'CM042' })
    session.step = 'member'
    return { LastLoginDateTime: member.security.lastLogin }
  },
  'Security/Login/DeviceBiometricsFailure': memberLogin['Security/Login/DeviceBiometricsFailure'],
  'Security/TouchFailure/FingerprintStatusChanged': memberLogin['Security/TouchFailure/FingerprintStatusChanged'],
  'Security/Logout/ExtendSession': memberLogin['Security/Logout/ExtendSession'],
} satisfies Operations

export const consentEnd = logOut

export const accountAccess = {
  'CustomerAuthorisation/AccountAuthorisationSca/GetAccountAuthorisations': (_fields, member, session) => {
    // Throws CM027 when nothing has been asked or the request is already answered, so the screen
    // can't be opened again after handing back.
    const request = asked(session)
    // A renewal leaves out what has been closed since.
    const accounts = request.isRenewal
      ? accountsIn(member, 'CurrentAccount')
      : accountsIn(member, 'CurrentAccount', 'CreditCard')
    // These details are spread last in `consent` and so win over its defaults. The days are a
    // fixed 90 for a request that expires, not worked out from its date.
    return consent(request, accounts, member, {
      AuthorisationStatus: request.isRenewal ? 'AwaitingReAuthorisation' : 'AwaitingAuthorisation',
      NoOfDaysToExpirePermissions: request.expires ? 90 : 0,
      Permissions: [
        { ClusterName: 'Your accounts', Descriptions: ['Your account name and number', 'Your balance'] },
        {
          ClusterName: 'Your regular payments',
          Descriptions: ['Your standing orders', 'Your Direct Debits', 'Payments still to come'],
        },
        { ClusterName: 'Your transactions', Descriptions: ['What was paid in and out, and to whom'] },
      ],
    })
  },

  'CustomerAuthorisation/AccountAuthorisationSca/UpdateAccountAuthorisations': (fields, member, session) => {
    // The indexes are turned into accounts before anything is recorded, so an index that fails
    // leaves no authorisation behind for the ones ahead of it.
    const accounts = fields.numbers('selectedAccountIndexList').map((index) => accountBy(member, index))
    // Records one authorisation per chosen account. This must stay ahead of `handBack`, which
    // clears the request that `asked` reads.
    for (const account of accounts) authorise(member, asked(session), account, 'AccountAuthorisation')
    return handBack(session, 'code=given')
  },
} satisfies Operations

export const fundsConfirmation = {
  'CustomerAuthorisation/FundsConfirmationAuthorisationSca/GetFundsConfirmationAuthorisation': (
    _fields,
    member,
    session,
  ) => consent(asked(session), accountsIn(member, 'CurrentAccount').slice(0, 1), member),

  'CustomerAuthorisation/FundsConfirmationAuthorisationSca/UpdateFundsConfirmationAuthorisation': (
    _fields,
    member,
    session,
  ) => {
    // Takes the same account that the Get operation shows, the first current account, so no index
    // is read from the fields. It needs a member who has a current account.
    authorise(member, asked(session), accountsIn(member, 'CurrentAccount')[0]!, 'FundsConfirmationAuthorisation')
    return handBack(session, 'code=given')
  },
} satisfies Operations

/**
 * These names become part of the operation addresses in `paymentConsent` and of its result type,
 * so a changed name changes the address that is answered.
 */
type PaymentController =
  | 'DomesticVrpConsentsAuthorisationSca'
  | 'ImmediatePaymentAuthorisationSca'
  | 'ScheduledPaymentAuthorisationSca'
  | 'StandingOrderAuthorisationSca'

/** What a mandate check finds: nothing, or that the member is asked what it is for, or warned once more. */
const [FINE, PURPOSE, FINAL_CHECK] = [0, 1, 2]
/** Stands for the account of the mandate check. */
const SAME_ACCOUNT = -1

/** One operation of each kind of payment; they differ only in what is left to pay. */
const paymentActions = {
  // With a fixed account the member has no choice and sees the first current account alone.
  // Otherwise the first one still matters: `consent` takes the payer's sort code and number from
  // it.
  GetPaymentAuthorisations: (_fields, member, session) => {
    const request = asked(session)
    const current = accountsIn(member, 'CurrentAccount')
    return consent(request, request.isFixedAccount ? current.slice(0, 1) : current, member)
  },

  CheckAccountMandate: (fields, member, session) => {
    const request = asked(session)
    // Remembered before the verdict, so that after a question or warning the payment can go on
    // with index -1 instead of naming the account again.
    session.payingAccount = accountBy(member, fields.number('selectedAccountIndex'))
    // A payee already on the member's list needs no more questions and gives 0. For a new payee, a
    // recurring (VRP) payment gives 2 and other payments give 1.
    if (member.payees.some(({ accountNumber }) => accountNumber === request.payment?.accountNumber)) return FINE
    return request.payment?.type === PaymentType.DomesticVrpPayment ? FINAL_CHECK : PURPOSE
  },

  // May run twice for one payment: first to be stopped by a scam warning, then again once the
  // member has accepted the risk. Until `handBack` runs, the request stays open for the next try.
  UpdatePaymentAuthorisations: (fields, member, session) => {
    const request = asked(session)
    const index = fields.number('selectedAccountIndex')
    // Index -1 means the account kept by CheckAccountMandate. If StopPayment or
    // CancelPaymentAuthorisation has cleared it since, there is no account and the call is refused
    // below.
    const account = index === SAME_ACCOUNT ? session.payingAccount : accountBy(member, index)
    // The member had stopped it.
    if (!account) throw new Refusal('CM027')
    // Kept even when the index was given directly, because AcceptScamChallengeInitialWarning reads
    // the account from the session.
    session.payingAccount = account
    // Unless the session sets a verdict, the pence of the amount choose it: 12.34 gives 34. The
    // rounding is needed because 19.99 * 100 falls just short of 1999, and without it the
    // remainder would not be the whole number 99 that the comparisons below need.
    const verdict = session.verdict ?? Math.round((request.payment?.amount ?? 0) * 100) % 100
    // Accepting the risk lifts the challenge, but not the block on the next line. Both return
    // before `pay`, so no money has moved and the request is still open.
    if (verdict === PaymentsAndTransfersResult.ScamChallenge && !session.hasAcceptedRisk) return ScamType.ScamChallenge
    if (verdict === PaymentsAndTransfersResult.ScamBlock) return ScamType.ScamBlock
    // Pays before handing back: if `pay` refuses for lack of funds, the request is still there and
    // the member can try another account.
    pay(member, request, account)
    return handBack(session, 'code=given')
  },

  // Gives the figures for the last warning and notes that the member goes on regardless. It pays
  // nothing itself; UpdatePaymentAuthorisations has to be called again for that.
  AcceptScamChallengeInitialWarning: (_fields, member, session): Answer<ScamFinalWarningModel> => {
    const { payment, expires } = asked(session)
    const { payingAccount: account } = session
    // The account is known only after CheckAccountMandate or UpdatePaymentAuthorisations has run,
    // so this can't be the first payment call.
    if (!payment || !account) throw new BadRequest('There is no payment to warn of.')
    session.hasAcceptedRisk = true
    // Account numbers are spelt with the sort code first, then ' / ' and the account number; the
    // split relies on exactly that separator.
    const [SourceSortCode, SourceAccountNo] = account.number.split(' / ')
    // For a recurring payment the amount is the most that a single payment may take, so it goes
    // out as MaximumIndividualAmount and TransactionAmount is null. For other kinds it is the
    // other way round.
    const isRecurring = payment.type === PaymentType.DomesticVrpPayment
    return {
      AvailableBalance: availableOn(account),
      CurrentBalance: balanceOf(account),
      CustomerName: `${member.firstName} ${member.lastName}`,
      DebitorReference: payment.reference,
      ExpiryDate: expires,
      IsAmountExceeds: payment.amount > availableOn(account),
      MaximumIndividualAmount: isRecurring ? payment.amount : null,
      PayeeAccountNo: payment.accountNumber,
      PayeeName: payment.payee,
      PayeeSortCode: payment.sortCode,
      PeriodicLimits: payment.limits,
      SourceAccountNo,
      SourceSortCode,
      TransactionAmount: isRecurring ? null : payment.amount,
    }
  },

  // Lets go of the account but not of the provider's request, so the member can choose an account
  // and carry on.
  CancelPaymentAuthorisation: (_fields, _member, session) => drop(session),
  StopPayment: (_fields, _member, session) => drop(session),
} satisfies Operations

/** The same operations at each kind's own address. */
function paymentConsent<C extends PaymentController>(controller: C) {
  // Joins the controller and the action into an address, for example
  // CustomerAuthorisation/ImmediatePaymentAuthorisationSca/StopPayment.
  const operations = Object.entries(paymentActions).map(([action, run]) => [
    `CustomerAuthorisation/${controller}/${action}`,
    run,
  ])
  // `Object.fromEntries` loses the exact keys, so the cast puts them back for the code that looks
  // operations up by address.
  return Object.fromEntries(operations) as Record<
    `CustomerAuthorisation/${C}/${keyof typeof paymentActions}`,
    Operation
  >
}

/**
 * The same functions answer under the four controllers. What happens to a payment follows from the
 * type in the provider's request, not from the address that was called.
 */
export const paymentConsents = {
  ...paymentConsent('DomesticVrpConsentsAuthorisationSca'),
  ...paymentConsent('ImmediatePaymentAuthorisationSca'),
  ...paymentConsent('ScheduledPaymentAuthorisationSca'),
  ...paymentConsent('StandingOrderAuthorisationSca'),
}

/**
 * Two percent, but at least 5: the least applies up to an amount of 250, where the two are equal.
 */
const TRANSFER_FEE = { percent: 2, least: 5 }

export const balanceTransferConsent = {
  'CustomerAuthorisation/CreditCardBalanceTransferAuthorisationSca/GetPaymentAuthorisations': (
    _fields,
    member,
    session,
  ) => {
    const request = asked(session)
    const card = cardOf(member)
    const amount = request.payment?.amount ?? 0
    const fee = feeOf(amount)
    // The card replaces what `consent` would put in by itself: PayerAccountNumber is the card's
    // number in full, not the part after ' / '. The fee counts towards the total, so a transfer of
    // 300 comes to 306 and leaves that much less available.
    return consent(request, [card], member, {
      PayerName: `${member.firstName} ${member.lastName}`,
      PayerAccountNumber: card.number,
      InterestRate: 0,
      InterestRateMonths: 12,
      BalanceTransferFee: TRANSFER_FEE.percent,
      MinimumBalanceTransferFee: TRANSFER_FEE.least,
      MaximumAmountTransfer: availableOn(card),
      OfferExpiryDate: inDays(30),
      TotalFees: fee,
      TotalAmount: sum(amount, fee),
      BalanceRemaining: sum(availableOn(card), -amount, -fee),
    })
  },

  'CustomerAuthorisation/CreditCardBalanceTransferAuthorisationSca/UpdatePaymentAuthorisations': (
    _fields,
    member,
    session,
  ) => {
    const card = cardOf(member)
    const amount = asked(session).payment?.amount ?? 0
    // The fee has to fit as well: 300 needs 306 available, and exactly 306 is enough. The check
    // comes before both bookings, so a refusal leaves the card untouched.
    if (sum(amount, feeOf(amount)) > availableOn(card)) throw new Refusal('CM180')
    book(card, -amount, 'Balance transfer', asked(session).payment?.payee ?? '')
    // Booked apart from the transfer, so that the fee is an entry of its own.
    book(card, -feeOf(amount), 'Balance transfer fee', '')
    return handBack(session, 'code=given')
  },
} satisfies Operations

/** Card-reader answers, at the address that the main service keeps for its newer challenge. */
export const consentChallenges = {
  'Security/AuthenticateUsingSca/AuthenticateChallenge': (fields, member, session) => {
    // A card reader's answer comes in blocks with names of their own, so they are passed along to
    // be opened.
    const sealed = openBlocks(fields, CARD_READER_BLOCKS)
    checkCardReader(member, sealed.text('encryptedCardNumber'), sealed.text('rcaToken'), CHALLENGE)
    // Runs the parked call with this transaction id and returns its result as the answer. The
    // proof is checked first, so if it fails, the call stays parked for another try. CM032 is for
    // an id that matches none of the calls still waiting.
    return proceed(session, sealed.text('transactionId'), 'CM032')
  },
  'Security/AuthenticateUsingSca/Cancel': (_fields, _member, session) => forget(session),
} satisfies Operations

/** What the provider asks for in this session. It can be answered once. */
function asked({ providerRequest }: Session): ProviderRequest {
  // A missing request can mean that ValidateTokenV2 never ran or that `handBack` has already
  // cleared it; both are refused alike.
  if (!providerRequest) throw new Refusal('CM027')
  return providerRequest
}

/**
 * Builds the answer that the consent screens share. The caller decides which accounts can be
 * chosen and may override or add details.
 */
function consent(
  request: ProviderRequest,
  accounts: Account[],
  member: Member,
  details: Answer<AuthorisationsModel> = {},
): Answer<CustomerAuthorisationModel>[] {
  const { payment, expires } = request
  const isRecurring = payment?.type === PaymentType.DomesticVrpPayment
  // The payer is taken from the first account offered. With an empty list both parts are
  // undefined.
  const [sortCode, number] = accounts[0]?.number.split(' / ') ?? []
  // `details` has to stay last, as the balance transfer relies on replacing the payer's number set
  // here.
  const authorisation: Answer<AuthorisationsModel> = {
    AuthorisationStatus: request.isRenewal ? 'AwaitingReAuthorisation' : 'AwaitingAuthorisation',
    DebtorRef: payment?.reference,
    ExpirationDateTime: expires,
    FourthPartyName: request.fourthParty,
    IsPreSelectedAccount: request.isFixedAccount,
    IsVrpSelfTransfer: payment?.payee === `${member.firstName} ${member.lastName}`,
    MaximumIndividualAmount: isRecurring ? payment.amount : null,
    PayeeAccountNumber: payment?.accountNumber,
    PayeeName: payment?.payee,
    PayeeSortCode: payment?.sortCode,
    PayerAccountNumber: number,
    PayerName: `${member.firstName} ${member.lastName}`,
    PayerSortCode: sortCode,
    PaymentType: payment?.type,
    PeriodicLimits: payment?.limits,
    ShowCutOffTimeWarning: request.isLate,
    TppClientName: request.provider,
    TransactionAmount: payment?.amount,
    ...details,
  }
  // The answer is a list with a single authorisation. In a renewal the member's first credit card
  // stands as the closed account, which is why GetAccountAuthorisations leaves cards out of the
  // list; such a member needs a credit card.
  return [
    {
      AccountList: accounts.map((account) => accountRow(account, payment?.amount ?? 0)),
      AuthorisationDetails: plain<AuthorisationsModel>(authorisation),
      ClosedOrLockedAccountList: request.isRenewal ? [accountRow(accountsIn(member, 'CreditCard')[0]!, 0)] : [],
      HasAnyCachedBalance: false,
      IsAccountListComplete: true,
    },
  ]
}

/**
 * The warning shows when the amount is above what is available; an amount that just uses it up
 * gives none. Requests without a payment pass 0, so there it takes a negative balance.
 */
function accountRow(account: Account, amount: number): Answer<AccountModel> {
  return {
    AccountDescription: nameOf(account),
    AccountGroupType: account.group,
    AccountIndex: account.index,
    AccountNumber: account.number,
    AccountSubTypeCode: account.subTypeCode,
    AvailableBalance: availableOn(account),
    Balance: balanceOf(account),
    ShowLowBalanceWarning: amount > availableOn(account),
  }
}

/** The member has agreed to a payment: some are made at once, others wait for their day or for the provider. */
function pay(member: Member, request: ProviderRequest, account: Account): void {
  const { payment } = request
  // Comes before anything is recorded, so a request for mere account access can't leave half a
  // payment behind.
  if (!payment) throw new BadRequest('The provider asks for no payment.')
  const { payee: name, sortCode, accountNumber, reference, amount, date } = payment
  // Counts both lists together, so a standing order and a future payment made one after the other
  // get different ids: with three of one and two of the other the next is c5, then c6.
  const id = `c${member.futurePayments.length + member.standingOrders.length}`
  const to = { name, sortCode, accountNumber, reference }
  // The type is tested before the date, because these two kinds may carry a date as well and must
  // not end up among the future payments.
  if (payment.type === PaymentType.DomesticVrpPayment) {
    // No money moves here; the member's agreement is recorded, and the provider can draw on it
    // later.
    authorise(member, request, account, 'DomesticVrpConsentsAuthorisation')
  } else if (payment.type === PaymentType.DomesticStandingOrder) {
    const usual = { frequency: PaymentFrequency.Monthly, first: null, last: null, skipped: false, limit: null }
    // Without a date the first payment falls tomorrow.
    member.standingOrders.push({ id, account: account.index, ...to, amount, next: date ?? inDays(1), ...usual })
  } else if (date) {
    const usual = { description: '', lastPaid: null, fixedReference: '', needsFinalCheck: false, limit: null }
    // A payment with a date is put down for that day without looking at the balance.
    member.futurePayments.push({ id, account: account.index, payee: { id, ...to, ...usual }, reference, amount, date })
  } else {
    // Checked for payments made at once, and before booking. An amount equal to what is available
    // goes through.
    if (amount > availableOn(account)) throw new Refusal('CM045')
    book(account, -amount, name, reference)
  }
}

/**
 * Adds to the member's list of agreements. Ids follow its length, so the first is a1; `stopped`
 * stays null while the agreement stands. An agreement without a payment, such as account access,
 * gets empty details.
 */
function authorise(member: Member, request: ProviderRequest, account: Account, kind: Authorisation['kind']): void {
  const { provider, fourthParty, expires, payment } = request
  member.authorisations.push({
    id: `a${member.authorisations.length + 1}`,
    provider,
    fourthParty,
    kind,
    account: account.index,
    given: new Date(),
    expires,
    stopped: null,
    details: payment
      ? { PayeeAccountNumber: payment.accountNumber, SortCode: payment.sortCode, Reference: payment.reference }
      : {},
  })
}

function feeOf(amount: number): number {
  // For 100, two percent is 2 and the fee is raised to 5; for 300 it is 6.
  return Math.max(TRANSFER_FEE.least, sum((amount * TRANSFER_FEE.percent) / 100))
}

function cardOf(member: Member): Account {
  // With several credit cards the first one is used, by both the Get and the Update operation, so
  // the member pays from the card they were shown.
  const [card] = accountsIn(member, 'CreditCard')
  if (!card) throw new Refusal('CM181')
  return card
}

/** Whatever the outcome, the request has been answered and can't be answered again. */
function handBack(session: Session, outcome: string): Answer<RedirectionResponseModel> {
  // The address must be read before the request is cleared, or the member would go to
  // PROVIDER_HOME instead of back to the provider who asked.
  const home = session.providerRequest?.home ?? PROVIDER_HOME
  session.providerRequest = null
  return { RedirectionUrl: `${home}?${outcome}` }
}

function drop(session: Session): void {
  // After this, an update with index -1 finds no account and is refused with CM027.
  session.payingAccount = null
}
