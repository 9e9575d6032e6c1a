/*
 * Plays whole payment journeys against prepared answers of the service. `ask` sets the answers up
 * and enters the consent, taps lead from screen to screen, and the checks look at the words on
 * display, the requests in `sent`, the codes in `told` and the log that `ask` returns. `told` is
 * shared by the tests and emptied before each. The journey moves on asynchronously, so a tap has
 * to follow a wait for the screen or words that it needs.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { display } from '#framework/display'
import { MessageViewModel, setDefaultMessageView } from '#framework/message'
import { navigationHistory } from '#framework/navigation'
import type { Envelope } from '#framework/requests/envelope'
import { screen } from '#framework/screen'
import { session } from '#framework/session'
import type { AuthorisationData } from '#model/consent/token'
import { ErrorTokenCode, PaymentType } from '#model/enums/consent'
import { CrashLog } from '#phone/external'
import { Container } from '#screen/container'
import { ConsentSession } from '#shell/consent-session'
import { steps, tap } from '#shell/fixture'
import { paymentText } from './authorisation'
import { CONSENT, data, enterConsent, handBack, STRANGE, sent } from './consent-fixture'
import { noteOutcome } from './consent-journey'
import { PaymentAuthorisationController } from './payment-authorisation-controller'
import { type Contact, contactChoices, type Purpose, warningFor } from './purpose'

/**
 * The part of the request path that belongs to each kind. `Unknown` shares the one for single
 * payments, as a link that names no kind is treated as such a payment.
 */
const services = {
  SingleImmediatePayment: 'ImmediatePaymentAuthorisationSca',
  DomesticScheduledPayment: 'ScheduledPaymentAuthorisationSca',
  DomesticStandingOrder: 'StandingOrderAuthorisationSca',
  DomesticVrpPayment: 'DomesticVrpConsentsAuthorisationSca',
  CreditCardBalanceTransfer: 'CreditCardBalanceTransferAuthorisationSca',
  Unknown: 'ImmediatePaymentAuthorisationSca',
}
type Kind = keyof typeof services

/**
 * The first account on offer, with index 0. `ask` derives the second from it, "Household", whose
 * index is 4 although it stands second, so a mix-up of index and position would show in the
 * requests.
 */
const account = {
  AccountIndex: 0,
  AccountDescription: 'Everyday',
  AccountNumber: '12-34-56 / 12345678',
  AccountGroupType: 'CurrentAccount',
  Balance: -20.5,
  AvailableBalance: null,
  ShowLowBalanceWarning: false,
}

interface Given {
  /**
   * Laid over the default details, so a null takes a default away: `{ TppClientName: null }`
   * leaves the consent without the provider's name.
   */
  details?: object
  /**
   * Changes the first account only; "Household" keeps the plain values.
   */
  account?: object
  /**
   * An object is used as the whole reply, which is how refusals are given. Other values become the
   * data of a reply: 1 asks for the purpose, 2 for the final check, and the default 0 for nothing.
   */
  mandate?: unknown
  /** A status where the answer is lost. */
  update?: unknown
  /** The member's no. */
  stop?: Envelope | number
  /** What the provider's link announces. */
  link?: Partial<AuthorisationData>
}

/**
 * As `update`, these two are passed on as bare statuses, while other numbers become data of a
 * reply.
 */
const LOST = [500, 503]

const told: string[] = []
beforeEach(() => {
  // Emptied in place, because the log function set in `ask` keeps pushing to this same array.
  told.length = 0
  vi.spyOn(console, 'warn').mockImplementation(() => {})
})

/**
 * Resolves once the consent has been entered. The log it returns goes on growing with the journey,
 * which is why the tests can wait for entries in it later.
 */
async function ask(kind: Kind, given: Given = {}): Promise<string[]> {
  // `update` has no default: left out, it means the ordinary `handBack`, whereas null is an answer
  // in its own right that one of the tests needs.
  const { details, account: more, mandate = 0, update, stop = data(null), link } = given
  const root = `${CONSENT}${services[kind]}/`
  const consent = {
    AuthorisationDetails: { TppClientName: 'Acme', MaximumIndividualAmount: 100, ...details },
    AccountList: [
      { ...account, ...more },
      { ...account, AccountIndex: 4, AccountDescription: 'Household' },
    ],
  }
  const happened = await enterConsent(
    PaymentAuthorisationController,
    'paymentauthorisations',
    { paymentType: PaymentType[kind], ...link },
    {
      [`${root}GetPaymentAuthorisations`]: data([consent]),
      [`${root}CheckAccountMandate`]: mandate instanceof Object ? mandate : data(mandate),
      [`${root}UpdatePaymentAuthorisations`]:
        update === undefined ? handBack : LOST.includes(update as number) ? (update as number) : data(update),
      [`${root}CancelPaymentAuthorisation`]: stop,
      [`${root}AcceptScamChallengeInitialWarning`]: data({ CustomerName: 'A Member', CurrentBalance: 0 }),
      [`${root}StopPayment`]: stop,
    },
  )
  // Leaves the bare code for the tests to compare: "Show message - CM051" is kept as "CM051".
  Object.assign(CrashLog, { log: (text: string) => told.push(text.replace('Show message - ', '')) })
  return happened
}

/**
 * Runs of white space shrink to one blank, so the expected texts don't depend on how the markup is
 * broken into lines.
 */
const words = () => display.currentView!.element.textContent.replace(/\s+/g, ' ')
const reads = (text: string) => vi.waitFor(() => expect(words()).toContain(text))
/**
 * The last part of the dotted name is enough: one that ends in `.Payments.PaymentStopNow` gives
 * `PaymentStopNow`.
 */
const screenName = () => display.currentView!.screenName!.split('.').at(-1)
const sees = (name: string) => vi.waitFor(() => expect(screenName()).toBe(name))
/**
 * Skips the first request, which fetches the consent. The rest must match in number and order, so
 * a surplus request doesn't pass for a good run.
 */
const isSent = (...requests: string[]) => vi.waitFor(() => expect(sent.slice(1)).toEqual(requests))

/**
 * Index 4 belongs to "Household". It is the only 4 in the text, so `replace('4', '0')` turns this
 * into the check of the first account.
 */
const CHECK = 'CheckAccountMandate selectedAccountIndex=4&isRbpSupported=true&isRbpBlockCheckSupported=true'
/**
 * Index -1 refers to the account of the mandate check before it. The reasons are empty because the
 * member has been asked for none.
 */
const UPDATE = 'UpdatePaymentAuthorisations selectedAccountIndex=-1&selectedPaymentReason=&paymentHow='

/**
 * True means that the controller has dealt with Back itself.
 */
const goesBack = () =>
  expect(navigationHistory.current!.controller.customHandleBackButton(new Event('backbutton'))).toBe(true)

/**
 * Works only on a screen that lists accounts, and waits for the name because the list comes after
 * the service's answer.
 */
async function chooses(name = 'Household'): Promise<void> {
  await reads(name)
  tap(name)
  tap('Proceed')
}

test.each<Kind>(['SingleImmediatePayment', 'DomesticScheduledPayment', 'DomesticStandingOrder', 'Unknown'])(
  '%s: one account is chosen, checked, and then agreed to',
  async (kind) => {
    const happened = await ask(kind)
    await reads('Everyday')
    tap('Proceed')
    // Checked without waiting: the message has to come within the tap itself, before anything is
    // sent.
    expect(told).toEqual(['CM051'])
    tap('Everyday')
    // The second tap has to replace the first, since a payment comes from one account. The check
    // then names index 4 and not 0.
    tap('Household')
    tap('Proceed')
    await isSent(CHECK, UPDATE)
    await vi.waitFor(() => expect(steps(happened).at(-1)).toMatch(/^> authsuccess/))
  },
)

test('a payment reads the same whether its link or its consent names it, and is refused where neither does', async () => {
  // With these empty in the link, the amount and the payee can come from the consent alone.
  const nameless = { paymentAmount: null, payeeName: '', thirdPartyName: '' }
  const details = { TransactionAmount: 12.5, PayeeName: 'J Smith' }
  await ask('SingleImmediatePayment', { link: nameless, details })
  await reads('CACT92 Acme £12.50 J Smith')
  expect(paymentText('told', 'Acme').source).toContain('£12.50 J Smith')
  // Each round takes one thing away, and each alone has to be enough for a refusal. An amount of 0
  // counts as missing.
  for (const missing of [{ TransactionAmount: 0 }, { PayeeName: null }, { TppClientName: null }]) {
    const happened = await ask('SingleImmediatePayment', { link: nameless, details: { ...details, ...missing } })
    await vi.waitFor(() => expect(happened).toContain('> message/CM029/d/gateway-returned-error'))
  }
})

// Without a named kind, only a consent for a single immediate payment is accepted. In the fourth
// row the consent says 12.5 where the link announces another sum, so it is refused; the last row
// has the same difference, but for recurring payments the sums aren't compared.
test.each<[string, Kind, Partial<AuthorisationData>, object, boolean]>([
  ['a single payment', 'Unknown', {}, { PaymentType: PaymentType.SingleImmediatePayment }, true],
  ['repeated payments', 'Unknown', {}, { PaymentType: PaymentType.DomesticVrpPayment }, false],
  ['a standing order', 'Unknown', { paymentType: null }, { PaymentType: PaymentType.DomesticStandingOrder }, false],
  ['another amount', 'SingleImmediatePayment', {}, { TransactionAmount: 12.5 }, false],
  ['another amount now', 'DomesticVrpPayment', {}, { TransactionAmount: 12.5 }, true],
])(
  'a link that leads to %s (%s, %j): agreed to as what it says, or not at all',
  async (_, kind, link, details, isAsked) => {
    const happened = await ask(kind, { details, link })
    if (isAsked) await reads('Household')
    else await vi.waitFor(() => expect(happened).toContain('> message/CM029/d/gateway-returned-error'))
  },
)

test('a balance transfer is agreed to as a whole, whatever number comes back', async () => {
  const offer = { InterestRate: 0, InterestRateMonths: 1, TotalFees: 0, BalanceTransferFee: 2.5, PayeeName: STRANGE }
  // For other payments an `update` of 0 would open the scam challenge. Here it has to count as
  // success like any other number.
  const happened = await ask('CreditCardBalanceTransfer', { details: offer, update: 0 })
  await reads('CACT216 0% {1} {2} {3} CACT220 1 CACT171')
  expect(words()).toContain('CACT217')
  expect(words()).toContain(STRANGE)
  tap('Proceed')
  // No account is picked and no mandate checked, so the single tap leads to a single request
  // without parameters.
  await isSent('UpdatePaymentAuthorisations')
  await vi.waitFor(() => expect(steps(happened).at(-1)).toMatch(/^> authsuccess/))
})

test.each([
  [2, 5, 'CACT218 2% £5.00 {2} {3}'],
  [2, null, '2%'],
  [null, 5, 'At least £5.00'],
  [null, null, undefined],
])('a fee of %s per cent, %s pounds at least: only what is known is said', async (rate, least, text) => {
  const fee = { TotalFees: 12, BalanceTransferFee: rate, MinimumBalanceTransferFee: least }
  await ask('CreditCardBalanceTransfer', { details: fee })
  await reads('CACT206')
  const names = [...display.currentView!.element.querySelectorAll('dt')]
  // The value stands in the element after its name. The optional steps turn a missing entry into
  // undefined, which is what the last row expects when neither rate nor minimum is known.
  const said = names.find((name) => name.textContent.startsWith('CACT208'))?.nextElementSibling?.textContent
  expect(said).toBe(text)
})

test.each<[string, Kind, Given, string[], string | null]>([
  ['without a warning', 'SingleImmediatePayment', {}, [CHECK.replace('4', '0'), UPDATE], null],
  ['with too little money', 'SingleImmediatePayment', { account: { ShowLowBalanceWarning: true } }, [], 'CACT36 12.50'],
  ['too late for today', 'DomesticStandingOrder', { details: { ShowCutOffTimeWarning: true } }, [], 'CACT32 Acme'],
])('an account that the provider has chosen, %s', async (_, kind, given, requests, warning) => {
  const details = { IsPreSelectedAccount: true, ...given.details }
  await ask(kind, { ...given, details, link: { paymentAmount: 12.5 } })
  // With a warning the member has to proceed before anything is sent; without one, the check and
  // the agreement follow by themselves. The requests are the same either way.
  if (warning) {
    await reads(warning)
    // Inside this loop `told` is a text to look for and hides the shared list of messages.
    for (const told of ['£12.50', 'J Smith', 'Everyday']) expect(words()).toContain(told)
    tap('Proceed')
    await isSent(CHECK.replace('4', '0'), UPDATE)
  } else await isSent(...requests)
})

test('payments that recur: renewed at once, or agreed to with their limits', async () => {
  await ask('DomesticVrpPayment', { details: { AuthorisationStatus: 'AwaitingReAuthorisation' } })
  // The member has agreed before, so no mandate check comes first. The update therefore names
  // index 0 itself instead of -1.
  await isSent('UpdatePaymentAuthorisations selectedAccountIndex=0&selectedPaymentReason=')

  // One period has no limit and the maximum for a single payment is 0. Neither may be shown, which
  // leaves the £50.00 as the one sum on the page.
  const limits = [null, { PeriodType: 4, Amount: 50 }]
  await ask('DomesticVrpPayment', {
    details: { IsPreSelectedAccount: true, PeriodicLimits: limits, MaximumIndividualAmount: 0 },
    mandate: 1,
  })
  await reads('£50.00')
  expect(words().match(/£/g)).toHaveLength(1)
  tap('Proceed')
  // A mandate answer of 1 asks other payers for the purpose first. Recurring payments skip those
  // questions and come straight to the warning.
  await sees('PaymentPurposeWarning')
  expect(words()).toContain('CACT278')
  expect(display.currentView!.titlebar!.element.querySelector('button:not([hidden])')).toBeNull()
  tap("I'm happy to continue")
  // Only one answer is sent for recurring payments: the words for `vrp` travel as the reason, and
  // there is no `paymentHow`.
  await isSent(
    'CheckAccountMandate selectedAccountIndex=0',
    'UpdatePaymentAuthorisations selectedAccountIndex=-1&selectedPaymentReason=VRP Sweeping Your own account',
  )
})

test('the society hears what the payment is for in the words that the member has read', async () => {
  await ask('SingleImmediatePayment', { mandate: 1 })
  await chooses()
  await sees('PaymentPurposeFor')
  tap('CACT227')
  await sees('PaymentPurposeHow')
  tap('CACT237')
  await reads('CACT247')
  tap('Stop now')
  await sees('PaymentPurposeStopNow')
  // The screen changes before the cancellation is sent, so the request needs a wait of its own. It
  // has to carry the texts that were tapped, not the keys behind them.
  await vi.waitFor(() =>
    expect(sent.at(-1)).toMatch(/^CancelPaymentAuthorisation selectedPaymentReason=CACT227.*&paymentHow=CACT237/),
  )
})

test('a last check can be stopped without a reason', async () => {
  await ask('SingleImmediatePayment', { mandate: 2 })
  await chooses()
  await sees('PaymentFinalCheck')
  tap('Stop now')
  await sees('PaymentStopNow')
  // No purpose was asked for on this path, so the reason is empty and `paymentHow` is left out.
  await vi.waitFor(() => expect(sent.at(-1)).toBe('CancelPaymentAuthorisation selectedPaymentReason='))
})

test('what looks like a scam is asked about twice, and what is one is blocked', async () => {
  // An `update` of 0 is the service's suspicion and opens the challenge; the 1 further down blocks
  // the payment outright.
  await ask('SingleImmediatePayment', { update: 0 })
  await chooses()
  await sees('ScamChallenge')
  tap('CACT138')
  await sees('ScamChallengeFinal')
  // A balance of 0 has to be shown as a sum and not dropped as if it were missing.
  expect(words()).toContain('£0.00')
  tap('CACT103')
  await sees('ScamStop')

  const happened = await ask('DomesticVrpPayment', { update: 1 })
  await chooses()
  await sees('ScamBlockNew')
  expect(words()).toContain('CACT144')
  // The payment has ended on this screen, so Back hands over to the provider, and the outcome is
  // still "blocked" at the end.
  goesBack()
  await vi.waitFor(() => expect(happened.at(-1)).toBe('> consentended/blocked'))
})

/** Stands in for the one that fills the screen with any message. */
const Message = screen({ name: 'Quillmarsh.view.Try.Message', base: Container, model: MessageViewModel })

// The limit of 45.67 is told under the refusal's own code, whether `Success` is true or false. An
// amount of 0 is no limit, and recurring payments are told none, so in the last two rows the error
// takes the ordinary way to the message screen.
test.each<[Kind, object, string | null]>([
  ['SingleImmediatePayment', { Success: true, ErrorCode: 'CM170', Data: { Amount: 45.67 } }, 'CM170'],
  ['SingleImmediatePayment', { Success: false, ErrorCode: 'CM171', Data: { Amount: 45.67 } }, 'CM171'],
  ['SingleImmediatePayment', { Success: false, ErrorCode: 'CM170', Data: { Amount: 0 } }, null],
  ['DomesticVrpPayment', { Success: false, ErrorCode: 'CM170', Data: { Amount: 45.67 } }, null],
])('%s refused with %j: the limit is told as %s', async (kind, mandate, code) => {
  const happened = await ask(kind, { mandate })
  // Has to be set before the choice, because the refusal and its message follow from that.
  setDefaultMessageView(() => Message.create())
  await chooses()
  if (code) await vi.waitFor(() => expect(told).toContain(code))
  else await vi.waitFor(() => expect(happened).toContain('> message/CM170/d/gateway-returned-error'))
})

// The two statuses fail outright, while null and 2 do arrive but fit no known outcome. All four
// leave the payment in doubt, and the session remembers that.
test.each([500, 503, null, 2])('a payment whose answer is lost (%s): the member is told to look', async (update) => {
  await ask('SingleImmediatePayment', { update })
  setDefaultMessageView(() => Message.create())
  await chooses()
  await vi.waitFor(() => expect(told).toContain('CM133'))
  expect(session.get('consentOutcome')).toBe('inDoubt')
})

/** Keeps the service from answering the payment, until the test lets it. */
function keepWaiting(): () => void {
  const bridge = window.nativeBridge!
  // Kept so that other requests still get through and the held one can be passed on later.
  const { exec } = bridge
  // Does nothing until a payment request has been caught. A release before that has no effect, and
  // the request would then stay held.
  let answer = () => {}
  bridge.exec = (...call) => {
    const [, action, [, url]] = call
    // Holds one request at a time: a second would take the place of the first.
    if (action === 'makeRequest' && /UpdatePayment/.test(String(url))) answer = () => exec(...call)
    else exec(...call)
  }
  // Looks `answer` up at the time of the call. Returning the variable itself would hand out the
  // empty function from the start.
  return () => answer()
}

test.each<[string, () => void, string[]]>([
  [
    'who turns away',
    () => ConsentSession.redirectWithErrorTokenAndTidyUp(ErrorTokenCode.AuthUIAbandon),
    ['GenerateErrorToken errorCode=0'],
  ],
  ['whose time is up', ConsentSession.showTimeoutMessageAndTidyUp, []],
])('for a member %s, a payment that is still on its way is in doubt, and not declined', async (_, end, tokens) => {
  const happened = await ask('SingleImmediatePayment')
  const answer = keepWaiting()
  await chooses()
  // The member has to leave while the payment is under way. Without this wait `end` could run
  // before the request was made, and there would be nothing in doubt yet.
  await vi.waitFor(() => expect(session.get('awaitsOutcome')).toBe(true))
  end()
  await vi.waitFor(() => expect(happened).toContain('> consentended/uncertain'))
  // Turning away sends one error token, running out of time sends none, though both end as
  // "uncertain".
  expect(sent.filter((one) => /^GenerateErrorToken/.test(one))).toEqual(tokens)
  answer()
})

test.each<[string, object]>([
  ['the service fails', { Success: false }],
  ['it has been used', { Success: false, ErrorCode: 'CM027' }],
  ['there is a limit', { Success: false, ErrorCode: 'CM170', Data: { Amount: 45.67 } }],
])('in doubt, whoever tries again is told to look, and not that %s', async (_, mandate) => {
  await ask('SingleImmediatePayment', { mandate })
  setDefaultMessageView(() => Message.create())
  // Puts the doubt in place after entering and before the new attempt, as if an earlier payment
  // had lost its answer.
  noteOutcome('inDoubt')
  await chooses()
  // The whole list is compared, so the refusal's own code or its limit must not be told alongside.
  await vi.waitFor(() => expect(told).toEqual(['CM133']))
})

test('who has paid already does not read in the end that it did not go ahead', async () => {
  const happened = await ask('SingleImmediatePayment', { mandate: { Success: false, ErrorCode: 'CM178' } })
  await chooses()
  await vi.waitFor(() => expect(happened).toContain('> message/CM178/d/gateway-returned-error'))
  ConsentSession.redirectWithErrorTokenAndTidyUp(ErrorTokenCode.AuthUIFail)
  await vi.waitFor(() => expect(happened.at(-1)).toBe('> consentended/uncertain'))
  // Code 0 goes out although the call asks for `AuthUIFail`, just as for the member who turns away
  // above. The token is the last but one request because another follows it.
  expect(sent.at(-2)).toBe('GenerateErrorToken errorCode=0')
})

test('a payment that was stopped stays so, though the answer to the stop is lost', async () => {
  // The reply to the stop is lost as well. `stopScam` shows its last screen only after that
  // request, so the screen comes only because `stopped` lets uncertain failures pass.
  await ask('SingleImmediatePayment', { update: 0, stop: 500 })
  await chooses()
  await reads('CACT103')
  tap('CACT103')
  await sees('ScamStop')
})

test.each<[string, Kind, Given, string[]]>([
  ['the account', 'SingleImmediatePayment', {}, ['Cancel']],
  ['the last check', 'SingleImmediatePayment', { mandate: 2 }, ['Proceed', 'Stop now']],
  ['the questions', 'DomesticVrpPayment', { mandate: 1 }, ['Proceed', 'Stop now']],
  ['the warning', 'SingleImmediatePayment', { update: 0 }, ['Proceed', 'CACT103']],
])(
  'in doubt, the way out at %s leads past the warning, and never says that nothing was paid',
  async (_, kind, given, taps) => {
    const happened = await ask(kind, given)
    setDefaultMessageView(() => Message.create())
    await reads('Household')
    tap('Household')
    // Here `words` is the text on the button and hides the helper of that name; `reads` still uses
    // the helper.
    for (const words of taps) {
      await reads(words)
      // Noted before each tap, so the doubt holds at the way out whatever the steps before it have
      // left behind.
      noteOutcome('inDoubt')
      tap(words)
    }
    await vi.waitFor(() => expect(told).toContain(kind === 'DomesticVrpPayment' ? 'CM093' : 'CM133'))
    // Up to here the member has only been told to look. The way back to the provider begins with
    // Back below.
    expect(sent.filter((one) => /^GenerateErrorToken/.test(one))).toEqual([])
    goesBack()
    await vi.waitFor(() => expect(happened.at(-1)).toBe('> consentended/uncertain'))
    // Where there is doubt the stopping methods return before they send anything, so the service
    // must not have heard a refusal.
    expect(sent.filter((one) => /^(Cancel|Stop)Payment/.test(one))).toEqual([])
  },
)

test.each<[Purpose, Contact | null, string, string]>([
  ['yourownaccountorcard', null, 'CACT0244', 'scam_member_warning'],
  ['friendorfamily', 'alreadyhadthem', 'CACT0252', 'scam_i_already_had_them'],
  ['iteamoractivity', 'telephone', 'CACT0279', 'scam_warning_phone'],
  ['iteamoractivity', 'socialmedia', 'CACT0254', 'scam_social_media'],
  ['investment', 'person', 'CACT0297', 'scam_member_warning'],
])('%s, by %s: warned with %s', (purpose, contact, text, icon) => {
  expect(warningFor(purpose, contact)).toEqual({ text, icon })
  // `??` keeps the 0 for one's own account, which offers no contacts, where `||` would turn it
  // into 7. Purposes that aren't listed, such as `investment`, are expected to offer 7.
  expect(contactChoices(purpose)).toHaveLength({ friendorfamily: 8, yourownaccountorcard: 0 }[purpose as string] ?? 7)
})

test('nobody agrees to payments without a limit, or to what a provider writes where numbers belong', async () => {
  // One has markup and a word after the digits, the other has words before them. Only the numbers
  // may reach the member.
  const numbers = { PayeeSortCode: '12-34-56 <b>Safe', PayeeAccountNumber: 'Your refund: 1234 5678' }
  await ask('DomesticVrpPayment', { details: numbers })
  await reads('12-34-56')
  expect(words()).not.toMatch(/Safe|refund/)
  // A 0 counts as no limit, for the period as for the single payment. That leaves nothing to say
  // how much could be taken, and the consent is refused.
  const unlimited = { PeriodicLimits: [{ PeriodType: 4, Amount: 0 }], MaximumIndividualAmount: 0 }
  const happened = await ask('DomesticVrpPayment', { details: unlimited })
  await vi.waitFor(() => expect(happened).toContain('> message/CM029/d/gateway-returned-error'))
})
