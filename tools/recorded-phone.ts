import type { Browser } from 'playwright'
import { serveBuilt } from './desk'

const PASSNUMBER = '246813'

type Tell = (value: unknown) => void

interface Bridge {
  device: object
  offers: string[]
  exec(service: string, action: string, values: unknown[], success?: Tell, failure?: Tell): void
}

/** A phone, with what it answered to each call. */
interface Recording extends Omit<Bridge, 'exec'> {
  answers: Record<string, { ok: boolean; value: unknown }[]>
}

declare global {
  interface Window {
    recording: Recording
  }
}

/** How long answers take, in milliseconds. */
export interface Pace {
  phone: number
  service: number
}

/**
 * Runs in the page before its own scripts. Takes down what the phone answers; given such a recording, it is the phone, and
 * answers the same at its own pace.
 */
export function playPhone([recording, pace]: [Recording, Pace] | [null]): void {
  const nameOf = (...[service, action, values]: Parameters<Bridge['exec']>) =>
    [service, action, ...values.slice(0, 2)].join(' ').slice(0, 150)
  const answerAgain: Bridge['exec'] = (...call) => {
    const known = recording?.answers[nameOf(...call)] ?? []
    const answer = known.length > 1 ? known.shift() : known[0]
    const [service, , , success, failure] = call
    const delay = service === 'RequestHandler' ? pace!.service : pace!.phone
    const tell = () => (answer!.ok ? success : failure)?.(answer!.value)
    if (!answer) return
    if (delay) setTimeout(tell, delay)
    else queueMicrotask(tell)
  }
  const takeDown = ({ device, offers, exec }: Bridge): Bridge => {
    const answers: Recording['answers'] = {}
    window.recording = { device, offers, answers }
    const noting =
      (name: string, ok: boolean, tell?: Tell): Tell =>
      (value) => {
        answers[name] = [...(answers[name] ?? []), { ok, value }]
        tell?.(value)
      }
    return {
      device,
      offers,
      exec(service, action, values, success, failure) {
        const name = nameOf(service, action, values)
        exec(service, action, values, noting(name, true, success), noting(name, false, failure))
      },
    }
  }
  let bridge: Bridge | null = recording && { ...recording, exec: answerAgain }
  Object.defineProperty(window, 'nativeBridge', {
    get: () => bridge,
    set(phone: Bridge) {
      bridge = takeDown(phone)
    },
  })
}

/** Logs a member in on the desk. Gives back what the phone said, the route it began with, and the digits it asked for. */
export async function recordLogin(browser: Browser) {
  const { address, close } = await serveBuilt()
  const page = await browser.newPage()
  await page.addInitScript(playPhone, [null] as [null])
  await page.request.post(`${address}desk/reset?stages=`)

  const application = page.frameLocator('iframe')
  const asked = application.locator('.ccl-keypad').getByText(/^[1-6](st|nd|rd|th)$/)
  await page.goto(address)
  await asked.first().waitFor()
  // From the second start on, the phone has the society's texts.
  await page.reload()
  await asked.first().waitFor()
  const digits = (await asked.allInnerTexts()).map((position) => PASSNUMBER[Number.parseInt(position, 10) - 1]!)
  for (const digit of digits) await application.getByRole('button', { name: digit, exact: true }).click()
  await application.locator('.account-group .ccl-list__item').first().waitFor()

  const start = await page.locator('iframe').getAttribute('src')
  const recording = await application.locator(':root').evaluate(() => window.recording)
  await page.close()
  await close()
  return { recording, digits, route: start!.split('#')[1]! }
}
