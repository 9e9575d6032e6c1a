import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { type AddressInfo, createServer } from 'node:net'
import { inject, onTestFinished, vi } from 'vitest'

const PASSNUMBER = '246813'
/** How elements are called in the W3C's protocol for browsers, by which this one takes commands. */
const ELEMENT = 'element-6066-11e4-a52e-4f735466cecf'

declare global {
  interface Window {
    errors: string[]
  }
}

/** How long a step may take on a busy machine, in milliseconds. */
const PATIENCE = 60_000

/** Asks again while that fails. */
const until = <Answer>(ask: () => Promise<Answer>) => vi.waitFor(ask, { timeout: PATIENCE, interval: 100 })

/** The sample member, who has just opened the application on an older iPhone. */
export async function openOlderIPhone(): Promise<OlderIPhone> {
  const port = await freePort()
  // The browser outlives its driver. Both end with this process, whatever ends that.
  const { stdin } = spawn('sh', ['-c', `WPEWebDriver --port=${port} & read end; kill 0`], {
    detached: true,
    stdio: ['pipe', 'ignore', 'ignore'],
    // Over a bus, a second browser would hand its work to the first.
    env: { ...process.env, DBUS_SESSION_BUS_ADDRESS: 'disabled:' },
  })
  onTestFinished(() => void stdin.end())

  const driver = `http://127.0.0.1:${port}/session`
  const browser = { binary: 'cog', args: ['--automation', '--platform=headless'] }
  const capabilities = { alwaysMatch: { 'wpe:browserOptions': browser } }
  const { sessionId } = await until(() => command<{ sessionId: string }>(driver, { capabilities }))
  const member = new OlderIPhone(`${driver}/${sessionId}`)
  // Nothing has happened to them before.
  await member.opens(`${inject('address')}?stages=`)
  return member
}

/** What a member does with it. They wait for nothing but what they see. */
class OlderIPhone {
  private readonly browser: string

  constructor(browser: string) {
    this.browser = browser
  }

  async opens(address: string): Promise<void> {
    await command(`${this.browser}/url`, { url: address })
    // The browser's window is wider than a phone.
    await this.run(() => document.body.style.setProperty('width', '390px'))
    await until(() => command(`${this.browser}/frame`, { id: 0 }))
    await until(() => this.run(noteErrors))
  }

  async reads(...texts: string[]): Promise<void> {
    await until(async () => {
      const screen = await this.run(readScreen)
      const missing = texts.filter((text) => !screen.includes(text))
      if (missing.length) throw new Error(`Nobody can read "${missing.join('", "')}" here:\n${screen}`)
    })
  }

  /** A button, or the words beside a box. */
  async taps(words: string): Promise<void> {
    await until(() => this.run(tap, words))
  }

  async types(field: string, text: string): Promise<void> {
    await this.taps(field)
    const { [ELEMENT]: id } = await this.run<[], Record<string, string>>(() => document.activeElement as never)
    await command(`${this.browser}/element/${id}/value`, { text })
  }

  async entersPassnumber(): Promise<void> {
    const positions = await until(async () => {
      const asked = (await this.run(readScreen)).match(/\d(?=st|nd|rd|th)/g)
      return asked ?? Promise.reject(new Error('Nobody asks for digits here.'))
    })
    for (const position of positions) await this.taps(PASSNUMBER[Number(position) - 1]!)
  }

  private run<Given extends unknown[], Answer>(work: (...given: Given) => Answer, ...args: Given): Promise<Answer> {
    return command(`${this.browser}/execute/sync`, { script: `return (${work})(...arguments)`, args })
  }
}

/** Runs in the application. Whatever goes wrong there from now on is all that can be read. */
function noteErrors(): void {
  if (location.href === 'about:blank') throw new Error('The application has not come yet.')
  window.errors = []
  // A layout's notice that it settles later has no line.
  window.addEventListener('error', ({ lineno, message }) => lineno && window.errors.push(message))
}

/** Runs in the application. While the phone covers it, there is nothing to read. */
function readScreen(): string {
  const isCovered = parent.document.querySelector('[role=status]:not([hidden])')
  // biome-ignore lint/performance/useDomNodeTextContent: only what is on view counts
  return window.errors.join('\n') || (isCovered ? '' : document.body.innerText)
}

/** Runs in the application. */
function tap(words: string): void {
  const isShown = (one: Element) => one.getClientRects().length > 0 && !one.closest('[inert]')
  const controls = [...document.querySelectorAll<HTMLElement>('button, label, input')].filter(isShown)
  const control = controls.find(({ ariaLabel, textContent }) => (ariaLabel ?? textContent).includes(words))
  if (!control) throw new Error(`There is no "${words}" here. ${window.errors.join('\n')}`)
  control.scrollIntoView({ block: 'center' })
  const { x, y, width, height } = control.getBoundingClientRect()
  if (!control.contains(document.elementFromPoint(x + width / 2, y + height / 2))) {
    throw new Error(`Something lies over "${words}".`)
  }
  control.focus()
  control.click()
}

async function command<Answer>(address: string, values: object): Promise<Answer> {
  const response = await fetch(address, {
    method: 'POST',
    body: JSON.stringify(values),
    signal: AbortSignal.timeout(PATIENCE),
  })
  const { value } = (await response.json()) as { value: Answer & { error: string; message: string } }
  if (!response.ok) throw new Error(`${value.error}: ${value.message}`)
  return value
}

async function freePort(): Promise<number> {
  const server = createServer().listen(0)
  await once(server, 'listening')
  const { port } = server.address() as AddressInfo
  server.close()
  return port
}
