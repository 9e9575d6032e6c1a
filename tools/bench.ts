import { readdirSync, readFileSync } from 'node:fs'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { gzipSync } from 'node:zlib'
import { type Browser, chromium, type Page } from 'playwright'
import sirv from 'sirv'
import { build, createServer as createViteServer, type Rolldown } from 'vite'
import { launchOptions } from './chromium'
import { desk } from './desk'
import { pictures } from './pictures'

// Takes the time of the built application, each beside a bare page that draws the same markup with none of our code.
// The phone and the service answer at once, with what they said on the desk before: only the application counts.

const RUNS = 9
const PASSNUMBER = '246813'

const KEYPAD = '.ccl-keypad'
const FORGOTTEN = 'button:text("Forgotten passnumber")'
const ACCOUNT = '.account-item'

/** What the phone said, by the call that it answered. */
interface Phone {
  device: object
  offers: string[]
  answers: Record<string, [ok: boolean, value: unknown][]>
}

declare global {
  interface Window {
    phone: Phone
    /** When a frame first showed such an element, in milliseconds since the page was opened. */
    drawn: (selector: string) => Promise<number>
    opened: Promise<number>
  }
}

type Bridge = Omit<Phone, 'answers'> & {
  exec(
    service: string,
    action: string,
    values: unknown[],
    success?: (value: unknown) => void,
    failure?: (value: unknown) => void,
  ): void
}

/** Runs in the page, before the bridge is there. */
function listenIn(): void {
  let bridge: Bridge
  Object.defineProperty(window, 'nativeBridge', {
    get: () => bridge,
    set(real: Bridge) {
      window.phone = { ...real, answers: {} }
      bridge = {
        ...real,
        exec(service, action, values, success, failure) {
          const call = [service, action, ...values.slice(0, 2)].join(' ').slice(0, 150)
          const note = (ok: boolean, callback?: (value: unknown) => void) => (value: unknown) => {
            window.phone.answers[call] ??= []
            window.phone.answers[call].push([ok, value])
            callback?.(value)
          }
          real.exec(service, action, values, note(true, success), note(false, failure))
        },
      }
    },
  })
}

/** Runs in the page, in the place of the bridge. */
function answerAtOnce({ device, offers, answers }: Phone): void {
  const bridge: Bridge = {
    device,
    offers,
    exec(service, action, values, success, failure) {
      const known = answers[[service, action, ...values.slice(0, 2)].join(' ').slice(0, 150)]
      if (!known) return
      const [ok, value] = known.length > 1 ? known.shift()! : known[0]!
      queueMicrotask(() => (ok ? success : failure)?.(value))
    },
  }
  Object.assign(window, { nativeBridge: bridge })
}

/** Runs in the page, before everything else. */
function watch(first: string): void {
  window.drawn = (selector) =>
    new Promise((resolve) => {
      const look = () => {
        if (document.querySelector(selector)?.checkVisibility()) setTimeout(() => resolve(performance.now()))
        else requestAnimationFrame(look)
      }
      requestAnimationFrame(look)
    })
  window.opened = window.drawn(first)
}

/** A member's way to the accounts on the desk: what the phone said, and the markup on view at each station. */
async function walk(browser: Browser) {
  const server = await createViteServer({
    configFile: false,
    logLevel: 'warn',
    plugins: [desk({ built: true })],
    server: { port: 0, watch: null },
  })
  await server.listen()
  const page = await browser.newPage()
  await page.addInitScript(listenIn)
  await page.goto(server.resolvedUrls!.local[0]!)
  const application = page.frameLocator('iframe')
  const markup = () => application.locator(':root').evaluate((root) => root.outerHTML.replace(/<script.*?<\/script>/gs, ''))
  const start = await page.locator('iframe').getAttribute('src')

  await application.locator(KEYPAD).waitFor()
  const login = await markup()
  const positions = (await application.locator(KEYPAD).innerText()).match(/\d+(?=st|nd|rd|th)/g)!
  const digits = positions.map((position) => PASSNUMBER[Number(position) - 1]!)
  for (const digit of digits) await application.getByRole('button', { name: digit, exact: true }).click()
  await application.locator(ACCOUNT).first().waitFor()
  const accounts = await markup()
  const phone = await application.locator(':root').evaluate(() => window.phone)
  await page.close()
  await server.close()
  return { start, login, accounts, phone, digits }
}
