import { beforeEach, expect, test, vi } from 'vitest'
import { display } from '#framework/display'
import { MessageViewModel, setDefaultMessageView } from '#framework/message'
import { screen } from '#framework/screen'
import { PaymentType } from '#model/enums/consent'
import { CrashLog } from '#phone/external'
import { Container } from '#screen/container'
import { steps, tap } from '#shell/fixture'
import { CONSENT, data, enterConsent, handBack, STRANGE, sent } from './consent-fixture'
import { ConsentJourney } from './consent-journey'
import { PaymentAuthorisationController } from './payment-authorisation-controller'
import { type Contact, contactChoices, type Purpose, warningFor } from './purpose'
import { repeatedPayments } from './repeated-payments'

const services = {
  SingleImmediatePayment: 'ImmediatePaymentAuthorisationSca',
  DomesticScheduledPayment: 'ScheduledPaymentAuthorisationSca',
  DomesticStandingOrder: 'StandingOrderAuthorisationSca',
  DomesticVrpPayment: 'DomesticVrpConsentsAuthorisationSca',
  CreditCardBalanceTransfer: 'CreditCardBalanceTransferAuthorisationSca',
  Unknown: 'ImmediatePaymentAuthorisationSca',
}
type Kind = keyof typeof services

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
  details?: object
  account?: object
  mandate?: unknown
  /** 500 where the answer is lost. */
  update?: unknown
}

const told: string[] = []
beforeEach(() => {
  told.length = 0
  vi.spyOn(console, 'warn').mockImplementation(() => {})
})

async function ask(kind: Kind, { details, account: more, mandate = 0, update }: Given = {}): Promise<string[]> {
  const root = `${CONSENT}${services[kind]}/`
  const consent = {
    AuthorisationDetails: { TppClientName: 'Acme', ...details },
    AccountList: [
      { ...account, ...more },
      { ...account, AccountIndex: 4, AccountDescription: 'Household' },
    ],
  }
  const happened = await enterConsent(
    PaymentAuthorisationController,
    'paymentauthorisations',
    { paymentType: PaymentType[kind] },
    {
      [`${root}GetPaymentAuthorisations`]: data([consent]),
      [`${root}CheckAccountMandate`]: mandate instanceof Object ? mandate : data(mandate),
      [`${root}UpdatePaymentAuthorisations`]: update === undefined ? handBack : update === 500 ? update : data(update),
      [`${root}CancelPaymentAuthorisation`]: data(null),
      [`${root}AcceptScamChallengeInitialWarning`]: data({ CustomerName: 'A Member', CurrentBalance: 0 }),
      [`${root}StopPayment`]: data(null),
    },
  )
  Object.assign(CrashLog, { log: (text: string) => told.push(text.replace('Show message - ', '')) })
  return happened
}

const words = () => display.currentView!.element.textContent.replace(/\s+/g, ' ')
const reads = (text: string) => vi.waitFor(() => expect(words()).toContain(text))
const screenName = () => display.currentView!.screenName!.split('.').at(-1)
const sees = (name: string) => vi.waitFor(() => expect(screenName()).toBe(name))
const isSent = (...requests: string[]) => vi.waitFor(() => expect(sent.slice(1)).toEqual(requests))

const CHECK = 'CheckAccountMandate selectedAccountIndex=4&isRbpSupported=true&isRbpBlockCheckSupported=true'
const UPDATE = 'UpdatePaymentAuthorisations selectedAccountIndex=-1&selectedPaymentReason=&paymentHow='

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
    expect(told).toEqual(['CM051'])
    tap('Everyday')
    tap('Household')
    tap('Proceed')
    await isSent(CHECK, UPDATE)
    await vi.waitFor(() => expect(steps(happened).at(-1)).toMatch(/^> authsuccess/))
  },
)

test('a balance transfer is agreed to as a whole, whatever number comes back', async () => {
  const offer = { InterestRate: 0, InterestRateMonths: 1, TotalFees: 0, BalanceTransferFee: 2.5, PayeeName: STRANGE }
  const happened = await ask('CreditCardBalanceTransfer', { details: offer, update: 1 })
  await reads('CACT216 0% {1} {2} {3} CACT220 1 CACT171')
  expect(words()).toContain('CACT217')
  expect(words()).toContain(STRANGE)
  tap('Proceed')
  await isSent('UpdatePaymentAuthorisations')
  await vi.waitFor(() => expect(steps(happened).at(-1)).toMatch(/^> authsuccess/))
})

test.each<[string, Kind, Given, string[], string | null]>([
  ['without a warning', 'SingleImmediatePayment', {}, [CHECK.replace('4', '0'), UPDATE], null],
  ['with too little money', 'SingleImmediatePayment', { account: { ShowLowBalanceWarning: true } }, [], 'CACT36 0.00'],
  ['too late for today', 'DomesticStandingOrder', { details: { ShowCutOffTimeWarning: true } }, [], 'CACT32 Acme'],
])('an account that the provider has chosen, %s', async (_, kind, given, requests, warning) => {
  await ask(kind, { ...given, details: { IsPreSelectedAccount: true, TransactionAmount: 0, ...given.details } })
  if (warning) {
    await reads(warning)
    tap('Proceed')
    await isSent(CHECK.replace('4', '0'), UPDATE)
  } else await isSent(...requests)
})

test('payments that recur: renewed at once, or agreed to with their limits', async () => {
  await ask('DomesticVrpPayment', { details: { AuthorisationStatus: 'AwaitingReAuthorisation' } })
  await isSent('UpdatePaymentAuthorisations selectedAccountIndex=0&selectedPaymentReason=')

  const limits = [null, { PeriodType: 4, Amount: 50 }]
  await ask('DomesticVrpPayment', { details: { IsPreSelectedAccount: true, PeriodicLimits: limits }, mandate: 1 })
  await reads('£50.00')
  expect(words().match(/£/g)).toHaveLength(1)
  tap('Proceed')
  await sees('PaymentPurposeWarning')
  expect(words()).toContain('CACT278')
  expect(display.currentView!.titlebar!.element.querySelector('button:not([hidden])')).toBeNull()
  tap("I'm happy to continue")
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
  await vi.waitFor(() => expect(sent.at(-1)).toBe('CancelPaymentAuthorisation selectedPaymentReason='))
})

test('what looks like a scam is asked about twice, and what is one is blocked', async () => {
  await ask('SingleImmediatePayment', { update: 0 })
  await chooses()
  await sees('ScamChallenge')
  tap('CACT138')
  await sees('ScamChallengeFinal')
  expect(words()).toContain('£0.00')
  tap('CACT103')
  await sees('ScamStop')

  await ask('DomesticVrpPayment', { update: 1 })
  await chooses()
  await sees('ScamBlockNew')
  expect(words()).toContain('CACT144')
})

/** Stands in for the one that fills the screen with any message. */
const Message = screen({ name: 'Quillmarsh.view.Try.Message', base: Container, model: MessageViewModel })

test.each<[Kind, object, string | null]>([
  ['SingleImmediatePayment', { Success: true, ErrorCode: 'CM170', Data: { Amount: 45.67 } }, 'CM170'],
  ['SingleImmediatePayment', { Success: false, ErrorCode: 'CM171', Data: { Amount: 45.67 } }, 'CM171'],
  ['SingleImmediatePayment', { Success: false, ErrorCode: 'CM170', Data: { Amount: 0 } }, null],
  ['DomesticVrpPayment', { Success: false, ErrorCode: 'CM170', Data: { Amount: 45.67 } }, null],
])('%s refused with %j: the limit is told as %s', async (kind, mandate, code) => {
  const happened = await ask(kind, { mandate })
  setDefaultMessageView(() => Message.create())
  await chooses()
  if (code) await vi.waitFor(() => expect(told).toContain(code))
  else await vi.waitFor(() => expect(happened).toContain('> message/CM170/d/gateway-returned-error'))
})

test('when the answer to a payment is lost, no way out says that nothing was paid', async () => {
  const happened = await ask('SingleImmediatePayment', { update: 500 })
  setDefaultMessageView(() => Message.create())
  await chooses()
  await vi.waitFor(() => expect(told).toContain('CM133'))
  expect(new ConsentJourney().customHandleBackButton()).toBe(true)
  await vi.waitFor(() => expect(happened.at(-1)).toBe('> consentended/uncertain'))
})

test.each<[Purpose, Contact | null, string, string]>([
  ['yourownaccountorcard', null, 'CACT0244', 'scam_member_warning'],
  ['friendorfamily', 'alreadyhadthem', 'CACT0252', 'scam_i_already_had_them'],
  ['iteamoractivity', 'telephone', 'CACT0279', 'scam_warning_phone'],
  ['iteamoractivity', 'socialmedia', 'CACT0254', 'scam_social_media'],
  ['investment', 'person', 'CACT0297', 'scam_member_warning'],
])('%s, by %s: warned with %s', (purpose, contact, text, icon) => {
  expect(warningFor(purpose, contact)).toEqual({ text, icon })
  expect(contactChoices(purpose)).toHaveLength({ friendorfamily: 8, yourownaccountorcard: 0 }[purpose as string] ?? 7)
})

test('an agreement lists only what it has', () => {
  const payee = { name: 'J Smith', sortCode: '12-34-56', accountNumber: '12345678' }
  const { DeborRef, PeriodicLimits, MaximumIndividualAmount, ExpiryDate } = repeatedPayments({
    payee,
    reference: '',
    limits: [],
    most: 0,
    expires: null,
  })
  expect([DeborRef, PeriodicLimits, MaximumIndividualAmount, ExpiryDate]).toEqual([null, [], null, null])
})
