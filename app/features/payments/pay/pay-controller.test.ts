/*
 * Plays whole journeys through PayController on a pretended phone, with taps and typed text going
 * in and set answers coming from the service. What the phone does is logged in happened: requests,
 * plugin calls and, after "> ", the routes. That log and the controller are shared by the helpers
 * and replaced whenever a new phone is played, so a helper speaks of the latest one. Most of the
 * cases ask whether money could leave twice, and the rest look at limits, lost answers and the
 * check of a new payee. The stylesheet is needed because reads() counts only elements that are
 * visible.
 */
import '#resources/styles/base.css'
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { Payments } from '#api/payments/payments'
import { CMS } from '#framework/cms'
import { display } from '#framework/display'
import { Feature } from '#framework/feature'
import { Navigation } from '#framework/navigation'
import { API, type ChallengeDetails } from '#framework/requests/challenge'
import type { Envelope } from '#framework/requests/envelope'
import { APIFactory } from '#framework/requests/factory'
import { statusFailure } from '#framework/requests/failure'
import { session } from '#framework/session'
import { ConfirmationOfPayeeResult } from '#model/payments/new-payee'
import { PaymentResult } from '#model/payments/payment'
import { ChallengeModel } from '#model/security/challenge'
import { qmPlugins } from '#phone/plugins'
import { enter, playPhone, steps, tap, type } from '#shell/fixture'
import { AddPayee } from './new-payee'
import { PayController } from './pay-controller'

const SUBMIT = 'Payments/MakeTransferSca/SubmitTransfer'
const SETTINGS = 'Payments/PaymentsTransferSettings/GetPaymentsTransferSettings'
/**
 * Where a transfer ends when nobody can tell whether it was carried out.
 */
const UNSURE = '> message/M007/d/payment-timeout'

/**
 * The source allows £1 to £500 and the Household account £0.01 to £250. The form has to take the
 * narrower bound at each end, which gives £1 to £250.
 */
const range = { Minimum: 1, Maximum: 500 }
const account = (AccountIndex: number, AccountDescription: string) => ({
  AccountIndex,
  AccountDescription,
  AccountGroupType: 'CurrentAccount',
  AccountNumber: `07-41-16 / 4120773${AccountIndex}`,
  Balance: 900,
  AvailableBalance: 900,
})
const answers = (data: unknown): Envelope => ({ Success: true, ErrorCode: null, Data: data }) as Envelope

const service = {
  'Accounts/AccountList/Index': answers([
    { AccountGroupType: 'CurrentAccount', Accounts: [account(3, 'Everyday'), account(7, 'Household')] },
  ]),
  [SETTINGS]: answers([
    {
      SourceAccountIndex: 3,
      SourceTransferRange: range,
      SourcePaymentRange: range,
      PaymRange: null,
      TargetAccountsLimits: [{ AccountIndex: 7, TransferRange: { Minimum: 0.01, Maximum: 250 } }],
    },
  ]),
  'Payments/PayeesSca/GetSinglePayees': answers([]),
  'Payments/MakeTransferSca/PayeeSelected': answers({ Message: 'Straight away.' }),
}

let happened: string[]
let controller: PayController
const until = (step: string) => vi.waitFor(() => expect(steps(happened)).toContain(step))
/** What is in sight. */
const reads = () =>
  [...display.currentView!.element.querySelectorAll('*')]
    .filter((one) => !one.childElementCount && one.checkVisibility())
    .map((one) => one.textContent)
    .join(' ')

/** Stands before the choice of an account to move money to. */
async function beginTransfer(submission: Envelope | number, stored?: Record<string, string>): Promise<void> {
  // The transaction always gets the id t1 here, so that a test can tell a later id from it. The
  // phone writes into the stored object it is given, and passing the same object again plays a
  // later login on that phone.
  happened = await playPhone({
    state: 'AccountsSeen',
    stored,
    answers: { 'Security.generateHash': 'hash', 'Security.generateRandomID': 't1' },
    service: { ...service, [SUBMIT]: submission },
  })
  // The settings outlive a test. Without this, one that answers with other limits would still see
  // those of the test before.
  Payments.getTransferSettings.clear()
  controller = enter(PayController, 'payormovemoney')
  await vi.waitFor(() => expect(reads()).toContain('Household'))
  tap('Everyday')
  // Tapping is tried again until the choice has been drawn.
  await vi.waitFor(() => tap('One of your Quillmarsh accounts'))
  await vi.waitFor(() => expect(reads()).toContain('Household'))
}

/** Stands before the last button of a transfer. */
async function fillTransfer(
  submission: Envelope | number,
  { amount = '20', stored }: { amount?: string; stored?: Record<string, string> } = {},
): Promise<void> {
  await beginTransfer(submission, stored)
  tap('Household')
  await until('> payormovemoney/singlePaymentOrTransfer')
  type('Amount', amount)
  tap('Next')
  // This is the text that beforeEach gives to the button after the amount. Only then does the form
  // offer "Make transfer", which is left to the test.
  tap('Checked')
}

beforeEach(() => {
  Object.assign(CMS, { BACT0326: 'Up to £{0} a day', BACT0391: 'Checked', BAMSG0286: 'Between {0} and {1}' })
  Feature.setFeatures(['MakePaymentOrTransfer', 'PayNewOrExisting'].map((Name) => ({ Name, On: true })))
})

/** Whether the same transfer is sent in another login, after what the phone has kept of the one before. */
async function isSentAgain(stored: Record<string, string>, amount?: string): Promise<boolean> {
  await fillTransfer(answers({ Result: 1, Success: true }), { amount, stored })
  tap('Make transfer')
  // Two things can follow the tap: the request goes out, or the member is asked first. Waiting for
  // either keeps a transfer that is held back from running into the timeout.
  await vi.waitFor(() => expect(happened.some((one) => one === SUBMIT || one === 'Dialogs.confirm')).toBe(true))
  // What becomes of it would reach the next phone.
  await vi.waitFor(() => expect(controller.isHeld).toBe(false))
  return happened.includes(SUBMIT)
}

// The third column is the entry to wait for in the log. A null answer, an unknown result,
// unreadable data and a failed request all count as unsure; an unknown result with the message
// M101 is a plain refusal and only alerts.
test.each<[string, Envelope | number, string]>([
  ['done', answers({ Result: 1, Success: true }), '> payormovemoney/success'],
  ['doubted', answers({ Result: 2 }), '> payormovemoney/reject/soft'],
  [
    'doubted for its reference',
    answers({ Result: 2, FailureDueTo: 2 }),
    '> payormovemoney/reject/softForAmendPayeeReference',
  ],
  ['refused', answers({ Result: 3 }), '> payormovemoney/reject/hard'],
  ['blocked as a scam', answers({ Result: 8 }), '> payormovemoney/scam/block'],
  ['taken for a scam', answers({ Result: 9 }), '> payormovemoney/scam/challenge'],
  ['answered without a word', answers(null), UNSURE],
  ['answered with a word that nobody knows', answers({ Result: 77 }), UNSURE],
  ['answered with the same doubt', answers({ Result: 77, ErrorMessageCode: 'M007' }), UNSURE],
  ['refused by a message', answers({ Result: 77, ErrorMessageCode: 'M101' }), 'Dialogs.alert'],
  ['answered in a way that nobody can read', 'garbled' as never, UNSURE],
  ['broken off at a gateway', 503, UNSURE],
  ['never answered', 500, UNSURE],
])('a transfer that is %s', async (_, submission, next) => {
  // One object for all the logins below, so that each finds what the earlier ones have left on the
  // phone.
  const stored = {}
  await fillTransfer(submission, { stored })
  tap('Make transfer')
  // Neither a second tap nor a way out while the money is on its way.
  tap('Make transfer')
  expect(controller.isHeld).toBe(true)
  await vi.waitFor(() => expect(happened).toContain(next))
  expect(happened.filter((one) => one === SUBMIT)).toHaveLength(1)
  expect(controller.isHeld).toBe(false)

  // Nothing is paid twice in doubt, and nobody waits without it.
  expect(await isSentAgain(stored)).toBe(next !== UNSURE)
  // Another amount is another transfer, and the doubt about £20 doesn't hold back £21.
  expect(await isSentAgain(stored, '21')).toBe(true)
  // After 121 seconds even the same transfer goes out again, so a doubt holds it back for no
  // longer than about two minutes.
  const later = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 121_000)
  expect(await isSentAgain(stored)).toBe(true)
  later.mockRestore()
})

test('whoever begins anew while a proof is on its way pays nothing twice, however long they took for it', async () => {
  API.ChallengeModel = ChallengeModel
  // The model is shared by all the tests, and leaving it set would let later ones meet a
  // challenge.
  onTestFinished(() => {
    API.ChallengeModel = null
  })
  // Listening has to begin before the transfer is sent, or the event could pass unheard.
  const challenged = new Promise<ChallengeDetails>((resolve) => APIFactory.on('apiChallenge', resolve, { once: true }))
  const stored: Record<string, string> = {}
  await fillTransfer({ Success: false, Challenge: {} }, { stored })
  tap('Make transfer')
  const { paramMapper } = await challenged
  // A copy of what the phone had kept before any proof was delivered, for the comparison at the
  // end.
  const left = { ...stored }

  const later = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 180_000)
  onTestFinished(() => later.mockRestore())
  // A request that passes through the challenge's mapper stands for the delivered proof, and what
  // the phone has kept counts from then on. Three minutes after the tap the transfer is therefore
  // still held back, whereas the copy made before the proof has run out.
  APIFactory.create(paramMapper({ url: SETTINGS })).request()
  expect(await isSentAgain({ ...stored })).toBe(false)
  expect(await isSentAgain(left), 'without a proof').toBe(true)
})

test('nothing that opens while money is on its way sends it again, or hides what has become of it', async () => {
  await fillTransfer(500)
  let answer = (_: PaymentResult) => {}
  const send = vi.spyOn(Payments, 'confirmTransfer')
  // The answer is kept open until the test gives it, which leaves the money on its way through the
  // redirect and the second tap. The 500 that was set for the service is never reached.
  send.mockImplementationOnce(() => new Promise((resolve) => (answer = resolve)))
  tap('Make transfer')
  Navigation.redirectTo('payormovemoney/start/7')
  tap('Make transfer')
  await until('> payormovemoney/selectTo/7')
  // Gives the new route a turn to finish. It must have stopped before it replaced the payment, so
  // the form with its £20 is still in sight.
  await new Promise((resolve) => setTimeout(resolve))
  expect(reads()).toContain("We'll move £20.00 to Household today.")
  answer(new PaymentResult({ Result: 1, Success: true }))
  await until('> payormovemoney/success')
  expect(send).toHaveBeenCalledOnce()
})

test('a choice whose answer was lost can not decide any more whom the payment goes to', async () => {
  await beginTransfer(answers({ Result: 1, Success: true }))
  // Set only after the payment has been prepared with t1, so t2 can come only from a fresh id.
  vi.spyOn(qmPlugins.security, 'generateRandomID').mockResolvedValue('t2')
  const choose = vi.spyOn(Payments, 'transferPayeeSelected')
  choose.mockRejectedValueOnce(statusFailure('NoInternetConnection'))
  tap('Household')
  await vi.waitFor(() => expect(happened).toContain('Dialogs.alert'))
  tap('Household')
  await until('> payormovemoney/singlePaymentOrTransfer')
  // The society may have taken in the first choice although its answer was lost. The second one
  // goes under an id of its own, and the transfer must carry that same id, or it could be tied to
  // the lost choice.
  expect(choose.mock.calls.map(([choice]) => choice.TransactionId)).toEqual(['t1', 't2'])

  const send = vi.spyOn(Payments, 'confirmTransfer')
  type('Amount', '20')
  tap('Next')
  tap('Checked')
  tap('Make transfer')
  await until('> payormovemoney/success')
  expect(send.mock.lastCall![0].TransactionId).toBe('t2')
})

test('a refusal leaves the form as it is, and another amount has to be checked again', async () => {
  await fillTransfer({ Success: false, ErrorCode: 'M101' } as Envelope)
  tap('Make transfer')
  await vi.waitFor(() => expect(happened).toContain('Dialogs.alert'))
  expect(reads()).toContain("We'll move £20.00 to Household today.")

  tap('Amount')
  type('Amount', '251')
  tap('Next')
  expect(reads()).toContain('Between £1.00 and £250.00')
  // The limit itself is allowed: £251 is turned down and £250 passes. The last button still stays
  // away until the new amount has been checked like the first.
  type('Amount', '250')
  tap('Next')
  expect(reads()).toContain('£250.00')
  expect(reads()).not.toContain('Make transfer')
})

test('somebody who is paid by their mobile number gets no more than both limits allow', async () => {
  const [settings] = Object(service[SETTINGS].Data)
  happened = await playPhone({
    state: 'AccountsSeen',
    answers: { 'Security.generateRandomID': 't1' },
    service: { ...service, [SETTINGS]: answers([{ ...settings, PaymRange: { Minimum: 5, Maximum: 250 } }]) },
  })
  Payments.getTransferSettings.clear()
  enter(PayController, 'payormovemoney/start/3')
  await vi.waitFor(() => expect(reads()).toContain('Pay a UK mobile number'))
  // The route carries only a key, and the chosen contact waits in the session under it.
  const chosen = session.setTemp({ Message: 'Soon.', PayeeName: 'Ada Quill', PayeeMobileNumber: '07700 900123' })
  Navigation.redirectTo(`payormovemoney/paymNumberSelected/${chosen}`)
  await vi.waitFor(() => expect(reads()).toContain('Up to £250 a day'))
  expect(reads()).toContain('Ada Quill')
  type('Amount', '251')
  tap('Next')
  // The source may pay up to £500, but payments by mobile number run from £5 to £250, so both
  // bounds come from the second range.
  expect(reads()).toContain('Between £5.00 and £250.00')
})

test("what the payee's bank says counts only for what it was asked last", async () => {
  await fillTransfer(500)
  // Opens the form for a new payee directly, without the questions that lead to it. It still needs
  // a payment in the controller, which fillTransfer has left there.
  const { viewModel } = controller.show(AddPayee, { CoPEnabled: true })
  // Collects the means to answer each check, in the order in which they were asked, so that the
  // test can answer an outdated one first.
  const asked: ((answer: ConfirmationOfPayeeResult | Promise<never>) => void)[] = []
  vi.spyOn(Payments, 'checkPayeeDetails').mockImplementation(() => new Promise((resolve) => asked.push(resolve)))
  const answered = () => new Promise((resolve) => setTimeout(resolve))
  const match = new ConfirmationOfPayeeResult({ Status: 1, ReasonCode: 'SUCM' })
  CMS.BAMSG0688 = 'The name matches.'
  const details = { firstName: 'Ada', lastName: 'Quill', sortCode: '112233', accountNumber: '12345671' }

  viewModel.applyData({ ...details, reference: 'RENT' })
  tap('Check payee details')
  viewModel.set('accountNumber', '12345672')
  tap('Check payee details')
  // This match was for the account number ending in 1, while the form now holds the one ending in
  // 2. It must neither offer to continue nor end the waiting for the second check.
  asked[0]!(match)
  await answered()
  expect(reads()).not.toContain('happy to continue')
  expect(reads()).toContain('Please wait...')
  asked[1]!(match)
  await vi.waitFor(() => expect(reads()).toContain("I'm happy to continue"))
  await vi.waitFor(() => expect(document.activeElement!.textContent.trim()).toBe('The name matches.'))
  // The nickname is the member's own: whoever types it stays there.
  const nickname = document.querySelector<HTMLInputElement>('input[aria-label^="Payee nickname"]')!
  nickname.focus()
  type('Payee nickname.', 'R')
  await answered()
  expect(document.activeElement).toBe(nickname)
  expect(reads()).toContain("I'm happy to continue")

  // Nothing is being paid yet, so there is nothing to look for.
  viewModel.set('accountNumber', '12345673')
  tap('Check payee details')
  // Resolving with a rejected promise makes the check itself fail.
  asked[2]!(Promise.reject(statusFailure('RequestTimedOut')))
  await vi.waitFor(() => expect(happened).toContain('Dialogs.confirm'))
  expect(steps(happened)).not.toContain(UNSURE)
  expect(reads()).toContain('Check payee details')
})
