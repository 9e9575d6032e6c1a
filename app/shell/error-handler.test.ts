/*
 * Hands made-up `ErrorEvent`s straight to `handleError` and checks the two things that come of
 * them: the report to the crash log and what the member is shown. Before each test two real
 * redirects fill the history, and then `redirectTo` is silenced, so later calls are only recorded.
 * What the phone is asked to do is read from `phone.sent` and `phone.take`.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { OrchestrationController } from '#framework/controller'
import { Navigation, navigationHistory } from '#framework/navigation'
import { handleError, NoMessages } from './error-handler'
import { SessionState } from './session-state'
import { connectPhone } from './silent-phone-fixture'

class Journey extends OrchestrationController {
  override routes() {
    return { accountlist: () => {}, 'cardlist/:card': () => {} }
  }
}
new Journey().connect()

let phone: Awaited<ReturnType<typeof connectPhone>>
const redirectTo = vi.spyOn(Navigation, 'redirectTo')

beforeEach(async () => {
  phone = await connectPhone('Android', ['crashlytics'])
  // The real `redirectTo` has to be back for the two calls below, since they write the history
  // that the report is compared with.
  redirectTo.mockReset()
  navigationHistory.clear()
  // The query is there to be missed: the report must say 'accountlist;cardlist/3', without the
  // token.
  Navigation.redirectTo('accountlist?token=secret', { again: true })
  Navigation.redirectTo('cardlist/3', { again: true })
  redirectTo.mockClear().mockReturnValue()
})

/**
 * An `undefined` error takes the default with its stack, whereas null stays null.
 */
const fails = (message = 'x is not a function', error: unknown = { stack: 'at pay' }) =>
  handleError(new ErrorEvent('error', { message, filename: 'start.js', lineno: 7, colno: 3, error }))

test('an error is logged with the way that led there, and the member reads a message', () => {
  fails()
  const [report] = phone.sent
  expect(JSON.parse(String(report!.values[0]))).toEqual({
    message: 'x is not a function',
    url: 'start.js',
    lineNumber: 7,
    column: 3,
    stack: 'at pay',
    history: 'accountlist;cardlist/3',
    exception: 'true',
  })
  const afresh = { clearHistory: true, forceLeave: true }
  expect(redirectTo).toHaveBeenCalledExactlyOnceWith('message/M011/d/unhandled-error', afresh)
  expect(phone.sent.map(({ call }) => call)).toEqual(['Crashlytics.logException', 'LoadingScreen.hide'])

  const isCustAuth = vi.spyOn(SessionState, 'getIsCustAuth').mockReturnValue(true)
  fails('again', null)
  isCustAuth.mockRestore()
  expect(redirectTo).toHaveBeenLastCalledWith('message/CM029/d/unhandled-error', afresh)
})

test.each([
  ['has no route', undefined],
  ['has not come', new NoMessages('no network')],
])('where the screen for messages %s, the phone offers the restart', (_, error) => {
  // `NoMessages` needs no such mock, as the handler throws it again before it tries the route.
  if (!error) {
    redirectTo.mockImplementation(() => {
      throw new Error('No controller answers the message routes')
    })
  }
  fails('broken', error)
  const [dialog] = phone.take('Dialogs')
  expect(dialog!.values).toContain('Restart app')
  dialog!.answer()
  expect(phone.take('Restart')).toHaveLength(1)
})

test('a layout that settles a frame later is no error, whatever a browser calls it', () => {
  // Neither event has an error or a line, and that is what the handler goes by, not the wording.
  for (const message of ['ResizeObserver loop completed with undelivered notifications.', 'Script error.']) {
    handleError(new ErrorEvent('error', { message }))
  }
  expect(phone.sent).toEqual([])
  expect(redirectTo).not.toHaveBeenCalled()
})
