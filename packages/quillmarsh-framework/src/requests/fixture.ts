import { ApiIndicator, Application, Authentication, Device, type NativeResponse, RequestHandler } from '../external'
import type { Envelope } from './envelope'
import { APIFactory } from './factory'

export interface SentRequest {
  /** Below the web root. */
  path: string
  body: string
  contentType: string
  clientContext: string
  canary: string | null
  answer(envelope: Envelope, response?: NativeResponse): void
  /** The phone itself reports a failure. */
  fail(response: NativeResponse): void
}

const WEB_ROOT = 'https://service.test/'

/**
 * Plays the phone with the service behind it, and gives back the list of requests as they are sent. Each is answered
 * by what `answers` gives for its path, or later by the test.
 */
export function playService(answers: Record<string, Envelope> = {}): SentRequest[] {
  const sent: SentRequest[] = []
  APIFactory.setWebRoot(WEB_ROOT)
  Object.assign(ApiIndicator, { apiIndicate() {}, apiReturned() {} })
  Object.assign(Application, { name: () => 'Quillmarsh' })
  Object.assign(Authentication, {
    isConsentSession: () => false,
    isLoggedIn: () => true,
    isLoggedInWithGuid: () => false,
  })
  Object.assign(Device, {
    information: () => ({ manufacturer: 'Maker', model: 'One', platform: 'iOS', version: '17.2', appVersion: '8.1' }),
  })
  Object.assign(RequestHandler, {
    makeRequest(...[, url, body, contentType, clientContext, canary, success, failure]: MakeRequest) {
      const request: SentRequest = {
        path: url.slice(WEB_ROOT.length),
        body,
        contentType,
        clientContext,
        canary,
        answer: (envelope, response) =>
          success({ status: 200, responseText: JSON.stringify(envelope), headers: {}, ...response }),
        fail: failure,
      }
      sent.push(request)
      const answer = answers[request.path]
      if (answer) request.answer(answer)
    },
  })
  return sent
}

type MakeRequest = Parameters<typeof RequestHandler.makeRequest>
