/*
 * These tests play two credit card journeys, a balance transfer and the choice about credit limit
 * notices, from the screen down to the service calls. playPhone starts a phone with prepared
 * service answers and returns the list of what happens, and enter then opens a route. After that
 * the tests type and tap by visible label. They check the visible text, or look in that list for
 * routes, dialogs and requests. Since screens and answers come later, checks wait with vi.waitFor.
 */
import '#resources/styles/base.css'
import { beforeEach, expect, test, vi } from 'vitest'
import { CMS } from '#framework/cms'
import { display } from '#framework/display'
import { enter, playPhone, steps, tap, type } from '#shell/fixture'
import { CreditCardServicingController } from './credit-card-servicing-controller'
import { CreditLimitNotificationController } from './credit-limit-notification-controller'

const SERVICING = 'Accounts/CreditCardServicingSca'
/**
 * This path and the next serve twice: as the key under which an answer is prepared, and as the
 * step that is counted afterwards.
 */
const REQUEST = `${SERVICING}/RequestCreditCardBalanceTransfer`
const SAVE = `${SERVICING}/SetCreditLimitOfferPreference`
const OTHER_CARD = '5555555555554444'

beforeEach(() => {
  // Labels are set here because type and tap find fields and buttons by these very words.
  const texts = { BACT0463: 'Transfer it', BACT0464: 'On its way', BACT0459: 'Card number', BACT0461: 'Amount' }
  const faults = { BAMSG0038: 'Missing', BAMSG0286: '{0} to {1}', BAMSG0482: 'No such card', BAMSG0483: 'One of ours' }
  Object.assign(CMS, texts, faults, { BACT0192: '£' })
})

// biome-ignore lint/performance/useDomNodeTextContent: only what is on view counts
const reads = () => display.currentView!.element.innerText.replace(/\s+/g, ' ')

/**
 * By default the transfer succeeds. The function returns only once Continue can be read, so a test
 * may type straight away.
 */
async function openTransfer(answer: object | number = { Success: true, Data: { ErrorCode: '' } }): Promise<string[]> {
  const offer = {
    AccountSummary: { AvailableBalance: 1250 },
    InterestRateAPR: 0,
    InterestRateDuration: 12,
    MinimumBalanceTransferAmount: 50,
    TransferFeeMinimumAmount: 2,
    TransferFeePercent: 5,
  }
  const service = { [`${SERVICING}/GetBalanceTransferOffer`]: { Success: true, Data: offer }, [REQUEST]: answer }
  const happened = await playPhone({ state: 'AccountsSeen', service: service as never })
  enter(CreditCardServicingController, 'requestBalanceTransfer/5')
  await vi.waitFor(() => expect(reads()).toContain('Continue'))
  return happened
}

// The second number differs from OTHER_CARD only in its last digit, so its check digit is wrong.
// The third has a right check digit and is still turned down, with another message. The last row's
// range comes from the offer's minimum of 50 and balance of 1250.
test.each<[card: string, sum: string, says: string]>([
  ['', '60', 'Missing'],
  ['5555555555554443', '60', 'No such card'],
  ['4000100000000000', '60', 'One of ours'],
  [OTHER_CARD, '', '£50.00 to £1250.00'],
])('card "%s" and amount "%s" are answered with "%s"', async (card, sum, says) => {
  await openTransfer()
  type('Card number', card)
  type('Amount', sum)
  tap('Continue')
  await vi.waitFor(() => expect(reads()).toContain(says))
})

test.each<[sum: string, fee: string, isTaken: boolean]>([
  ['49.99', '£2.50', false],
  ['50', '£2.50', true],
  ['53.5', '£2.67', true],
  ['20', '£2.00', false],
  ['1250', '£62.50', true],
  ['1250.01', '£62.50', false],
])('the fee for £%s is %s', async (sum, fee, isTaken) => {
  const happened = await openTransfer()
  type('Card number', OTHER_CARD)
  type('Amount', sum)
  await vi.waitFor(() => expect(reads()).toContain(fee))
  tap('Continue')
  await vi.waitFor(() => expect(happened).toContain(isTaken ? '> balanceTransferPreConfirm' : 'Dialogs.confirm'))
})

test.each<[string, answer: object | number, then: string]>([
  ['taken on', { Success: true, Data: { ErrorCode: '' } }, '> balanceTransferConfirmation'],
  ['refused', { Success: true, Data: { ErrorCode: 'M342' } }, '> balanceTransferFailure/M342'],
  ['perhaps taken on', 500, '> message/M007/d/http-technical-problem'],
])('a transfer that is %s', async (_, answer, then) => {
  const happened = await openTransfer(answer)
  type('Card number', OTHER_CARD)
  type('Amount', '100')
  tap('Continue')
  await vi.waitFor(() => tap('Transfer it'))
  await vi.waitFor(() => expect(happened).toContain(then))
  // Even after a 500 the request must have gone out just once, since a repeat could move the money
  // twice.
  expect(steps(happened).filter((one) => one === REQUEST)).toHaveLength(1)
})

// The service starts with true, so one tap makes it false and two bring it back to true, which
// leaves nothing to send.
test.each<[string, taps: number, answer: object, sends: number, isTold: boolean]>([
  ['changed', 1, { Success: true }, 1, false],
  ['changed and changed back', 2, { Success: true }, 0, false],
  ['changed in vain', 1, { Success: false, ErrorCode: 'M001' }, 1, true],
])('a preference that is %s', async (_, taps, answer, sends, isTold) => {
  const service = {
    [`${SERVICING}/GetCreditLimitOfferPreference`]: { Success: true, Data: { PreferenceOption: true } },
    [SAVE]: answer,
  }
  const happened = await playPhone({ state: 'AccountsSeen', service: service as never })
  const journey = enter(CreditLimitNotificationController, 'creditlimitnotification/5')
  const saved = vi.spyOn(journey, 'showSaved')
  await vi.waitFor(() => expect(reads()).toContain('Notify me'))
  for (let tapped = 0; tapped < taps; tapped++) tap('Notify me')
  tap('Save')
  // The outcome has to be waited for first, or the counts below could be taken before anything was
  // sent.
  if (isTold) await vi.waitFor(() => expect(String(happened)).toContain('Dialogs.'))
  else await vi.waitFor(() => expect(saved).toHaveBeenCalledOnce())
  expect(steps(happened).filter((one) => one === SAVE)).toHaveLength(sends)
  expect(saved).toHaveBeenCalledTimes(isTold ? 0 : 1)
})
