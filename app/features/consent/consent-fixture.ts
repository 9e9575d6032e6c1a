/*
 * Sets the stage for consent tests: a played phone with a logged-in member, a service with ready
 * answers and a record of what is sent to it. enterConsent starts the phone, then begins
 * recording, fills the session and lastly enters the controller, and that order matters because
 * the steps build on each other. The array of sent requests is shared by the tests and emptied at
 * every entry.
 */
import { CMS } from '#framework/cms'
import type { OrchestrationController } from '#framework/controller'
import type { Envelope } from '#framework/requests/envelope'
import { session } from '#framework/session'
import type { AuthorisationData } from '#model/consent/token'
import { AuthType, PaymentType } from '#model/enums/consent'
import { type Circumstances, enter, playPhone } from '#shell/fixture'

// Every content text says its key and its values.
for (let key = 1; key < 310; key++) CMS[`CACT${String(key).padStart(4, '0')}`] ??= `CACT${key} {0} {1} {2} {3}`

/**
 * Markup, an ampersand, a placeholder and a replacement pattern in one name: escaping or filling
 * in that goes wrong changes what is read.
 */
export const STRANGE = '<img src=x onerror=alert(1)> & Sons {1} $&'
export const CONSENT = 'CustomerAuthorisation/'
export const ERROR_TOKEN = `${CONSENT}ErrorToken/GenerateErrorToken`
export const provider = 'https://provider.example/back?code=1&state=%26'

export const data = (Data: unknown): Envelope => ({ Success: true, Data })
export const handBack = data({ RedirectionUrl: 'https://consent.test/go' })

const usual: AuthorisationData = {
  authorisationType: AuthType.PaymentInitiation,
  thirdPartyName: 'Acme',
  fourthPartyName: '',
  payeeName: 'J Smith',
  paymentAmount: 1250,
  paymentDate: new Date(2026, 2, 5),
  paymentType: PaymentType.SingleImmediatePayment,
  authSuccessDelay: 20,
}

/** What the service was sent, as "path fields". The number of the fields is left out. */
export const sent: string[] = []

/** From now on. */
export function noteRequests(): void {
  // Emptied in place, because tests hold on to this same array.
  sent.length = 0
  const bridge = window.nativeBridge!
  const { exec } = bridge
  bridge.exec = (name, action, values, ...answers) => {
    if (action === 'makeRequest') {
      const [, url, body] = values as string[]
      // A body of "paramCount=2&a=0&a=4" sent to ".../Update" is noted as "Update a=0&a=4";
      // without fields, trim takes off the space that is left.
      sent.push(`${url!.split('/').at(-1)} ${decodeURIComponent(body!).replace(/^paramCount=\d+&?/, '')}`.trim())
    }
    exec(name, action, values, ...answers)
  }
}

/** Begins a journey of a member who has logged in for a provider's consent. */
export async function enterConsent<C extends OrchestrationController>(
  Controller: new () => C,
  route: string | (() => string),
  authorisation: Partial<AuthorisationData>,
  service: Record<string, Envelope | number>,
  given: Circumstances = {},
): Promise<string[]> {
  // Later spreads win, so a test can replace the state, the redirect's answer or the error token's
  // answer.
  const happened = await playPhone({
    state: 'CustAuthLoggedIn',
    ...given,
    answers: { 'RequestHandler.followSingleRedirect': provider, ...given.answers },
    service: { [ERROR_TOKEN]: handBack, ...service },
  })
  // Comes after the phone has started, since it wraps the bridge found on the window, and before
  // the controller is entered, so that the journey's first request is noted too.
  noteRequests()
  session.set('AuthorisationData', { ...usual, ...authorisation })
  // A route given as a function is worked out here, when the session is ready to hold the records
  // it refers to.
  enter(Controller, typeof route === 'string' ? route : route())
  return happened
}
