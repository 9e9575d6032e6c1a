import { readdirSync, readFileSync } from 'node:fs'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { gzipSync } from 'node:zlib'
import { chromium, type Page } from 'playwright'
import sirv from 'sirv'
import { build, type Rolldown } from 'vite'
import { launchOptions } from './chromium'
import { pictures } from './pictures'
import { type Pace, playPhone, recordLogin } from './recorded-phone'
import { styles } from './styles'

// Takes the time of the built application, each beside a bare page that draws the same markup with none of our code. That
// is the same start page with the same style sheets, and scripts that only draw, fetched and run when ours are. The phone
// and the service answer at once, with what they said on the desk before: only the application counts.
// It should stay under 1.5 times the bare page, without a frame of more than 17 ms; the login, opened in a browser that has
// compiled nothing yet, under 2.2 times. Of a long statement, the first rows should stand in half the time of the bare page
// and the last in 1.3 times that, and a search should be answered within two frames.
// `npm run bench -- statement` takes only the times with that word.
// Two more columns show it where members are: with a service that takes its time, and on a phone with a slow processor.
// There the accounts should come within 2.5 times the delay of the service.

const RUNS = 25
/** On the slow phones, where a few milliseconds make no difference. */
const SLOW_RUNS = 5
/** Before they count. */
const FIRST_RUNS = 10

const ACCOUNT = '.account-group .ccl-list__item'
const FIRST_ROW = '.ccl-list__row'
const LAST_ROW = '.ccl-list__piece:nth-child(125) > :last-child'

declare global {
  interface Window {
    /** When the keypad of the login was on view, in milliseconds since the page was opened. */
    opened: Promise<number>
    /** How long it takes from an action until such an element is on view, in milliseconds. */
    time: (act: () => void, selector: string) => Promise<number>
    /** The longest time between two frames while an action slides something in, in milliseconds. */
    longestFrame: (act: () => void) => Promise<number>
    /** The same while a member swipes through a long list. */
    scrollThrough: (scroller: string) => Promise<number>
    tap: (key: string) => void
    /** What the bare login does with the last digit. */
    showAccounts: () => void
  }
}

/** Runs in the page before its own scripts. */
function takeTimes(): void {
  const drawn = (selector: string) =>
    new Promise<number>((resolve) => {
      const look = () => {
        // The browser draws this frame next, and then gets to the timer.
        if (document.querySelector(selector)?.checkVisibility()) setTimeout(() => resolve(performance.now()))
        else requestAnimationFrame(look)
      }
      requestAnimationFrame(look)
    })
  window.opened = drawn('.ccl-keypad')
  window.time = async (act, selector) => {
    const begin = performance.now()
    act()
    return (await drawn(selector)) - begin
  }
  window.longestFrame = (act) =>
    new Promise((resolve) => {
      let longest = 0
      const follow = (begin: number, before: number) =>
        requestAnimationFrame((now) => {
          longest = Math.max(longest, now - before)
          if (now - begin < 400) follow(begin, now)
          else resolve(longest)
        })
      requestAnimationFrame((now) => {
        act()
        follow(now, now)
      })
    })
  window.scrollThrough = (scroller) => {
    const box = document.querySelector(scroller)!
    const scroll = () => {
      box.scrollTop += 90
      requestAnimationFrame(scroll)
    }
    return window.longestFrame(scroll)
  }
  window.tap = (key) =>
    [...document.querySelectorAll<HTMLElement>('.ccl-keypad button')]
      .find((button) => button.textContent!.trim() === key)!
      .click()
}

/** A page with a long statement, as it would leave the build. A click draws it. */
async function buildStatement(): Promise<string> {
  const { output } = (await build({
    configFile: false,
    logLevel: 'warn',
    plugins: [pictures(), styles()],
    build: { write: false, rollupOptions: { input: 'dev/bench/statement.ts' } },
  })) as Rolldown.RolldownOutput
  const style = output.find(({ fileName }) => fileName.endsWith('.css')) as Rolldown.OutputAsset
  return `<!doctype html><style>${style.source}</style><body></body><script type="module">${output[0].code}</script>`
}

const browser = await chromium.launch(launchOptions())
const { recording, digits, route } = await recordLogin(browser)

const startPage = readFileSync('dist/index.html', 'utf8')
const assets = readdirSync('dist/assets').map((file) => `assets/${file}`)
const [firstScript] = startPage.match(/assets\/[^"]+\.js/)!
const laterStyles = assets.filter((file) => /(after-login|common).*css$/.test(file))
const fetchedAhead = [
  '<link rel="modulepreload" crossorigin href="accounts.js">',
  ...laterStyles.map((href) => `<link rel="preload" as="style" crossorigin href="${href}">`),
]

const pages: Record<string, string> = {
  '/bridge.js': '',
  '/bare': startPage.replace(firstScript, 'login.js').replace('</head>', fetchedAhead.join('')),
  '/statement': await buildStatement(),
}
const files = sirv('dist')
const server = createServer((request, response) => {
  const page = pages[request.url!]
  if (page === undefined) return files(request, response)
  const type = request.url!.endsWith('.js') ? 'text/javascript' : 'text/html'
  response.setHeader('content-type', `${type}; charset=utf-8`)
  response.end(page)
}).listen(0)
const { port } = server.address() as AddressInfo

interface Phone {
  pace: Pace
  slowdown?: number
}

async function takePhone({ pace, slowdown = 1 }: Phone, process = browser): Promise<Page> {
  const phone = await process.newPage({ viewport: { width: 390, height: 844 } })
  await phone.addInitScript(playPhone, [recording, pace] as [typeof recording, Pace])
  await phone.addInitScript(takeTimes)
  const tools = await phone.context().newCDPSession(phone)
  await tools.send('Emulation.setCPUThrottlingRate', { rate: slowdown })
  return phone
}

const atOnce = { phone: 0, service: 0 }
const quick: Phone = { pace: atOnce }
const withSlowService: Phone = { pace: { phone: 2, service: 100 } }
const withSlowProcessor: Phone = { pace: atOnce, slowdown: 4 }

/** The one that is measured. */
let phone = quick
let page = await takePhone(phone)

/** In a browser of its own: a member's phone hasn't compiled anything either when they open the application. */
const afresh = (take: () => Promise<number>) => async (): Promise<number> => {
  const before = page
  const process = await chromium.launch(launchOptions())
  page = await takePhone(phone, process)
  try {
    return await take()
  } finally {
    await process.close()
    page = before
  }
}

async function open(path: string): Promise<void> {
  // From one route of the application to another, the browser would load nothing.
  await page.goto('about:blank')
  await page.goto(`http://localhost:${port}${path}`)
}

async function openLogin(path = `/#${route}`): Promise<number> {
  await open(path)
  return page.evaluate(() => window.opened)
}

const slideIn = () => page.evaluate(() => window.longestFrame(() => window.tap('Forgotten passnumber')))

/** Waits until everything has been fetched ahead and done, as it has long before a member taps the third digit. */
const rest = () => page.evaluate(() => new Promise((resolve) => setTimeout(() => requestIdleCallback(resolve), 400)))

async function logIn(): Promise<number> {
  await page.evaluate((digits) => digits.forEach(window.tap), digits.slice(0, -1))
  await rest()
  return page.evaluate(([last, account]) => window.time(() => window.tap(last), account), [
    digits.at(-1)!,
    ACCOUNT,
  ] as const)
}

const drawStatement = (row: string) => page.evaluate((row) => window.time(() => document.body.click(), row), row)

// The bare pages, with the markup that the application has drawn.

const body = () => page.locator('body').innerHTML()
const draw = (markup: string) => `document.body.innerHTML = ${JSON.stringify(markup)}`

await openLogin()
pages['/login.js'] = `${draw(await body())}
  const load = (href) =>
    new Promise((onload) => {
      const link = { rel: 'stylesheet', crossOrigin: '', href, onload }
      document.head.append(Object.assign(document.createElement('link'), link))
    })
  window.showAccounts = () => Promise.all(${JSON.stringify(laterStyles)}.map(load)).then(() => import('./accounts.js'))`
await slideIn()
const overlay = await page.locator('.ccl-lightbox-container').evaluate((element) => element.outerHTML)
await openLogin()
await logIn()
pages['/accounts.js'] = draw(await body())
await open('/statement')
await drawStatement(LAST_ROW)
const statement = await body()

interface Measure {
  what: string
  /** Opens a page of its own each time, and gives milliseconds. */
  application: () => Promise<number>
  bare: () => Promise<number>
}

const SCROLLER = '.ccl-scroller'

const drawBareStatement = (row: string) =>
  page.evaluate(
    ([statement, row]) =>
      window.time(() => {
        document.body.innerHTML = statement
      }, row),
    [statement, row] as const,
  )

const statementTo = (which: string, row: string): Measure => ({
  what: `Statement of 2,000 rows, to the ${which}`,
  application: () => open('/statement').then(() => drawStatement(row)),
  bare: () => open('/statement').then(() => drawBareStatement(row)),
})

/** A key in the search field, until the list says what it has found. */
const search = (found: string) => {
  const field = document.querySelector('input')!
  const type = () => {
    field.value = 'co'
    field.dispatchEvent(new InputEvent('input', { bubbles: true }))
  }
  return window.time(type, found)
}

const measures: Measure[] = [
  {
    what: 'From opening the page to the login',
    application: afresh(() => openLogin()),
    bare: afresh(() => openLogin('/bare')),
  },
  {
    what: 'From the third digit to the accounts',
    application: () => openLogin().then(logIn),
    async bare() {
      await openLogin('/bare')
      await rest()
      return page.evaluate((account) => window.time(window.showAccounts, account), ACCOUNT)
    },
  },
  statementTo('first', FIRST_ROW),
  statementTo('last', LAST_ROW),
  {
    what: 'Statement of 2,000 rows, searched',
    async application() {
      await open('/statement')
      await drawStatement(LAST_ROW)
      await rest()
      return page.evaluate(search, 'mark')
    },
    // What the browser needs for a frame in which hardly anything changes.
    async bare() {
      await open('/statement')
      await drawBareStatement(LAST_ROW)
      await rest()
      return page.evaluate(() => window.time(() => document.body.append(document.createElement('mark')), 'mark'))
    },
  },
  {
    what: 'Statement, longest frame as it is drawn',
    application: () =>
      open('/statement').then(() => page.evaluate(() => window.longestFrame(() => document.body.click()))),
    async bare() {
      await open('/statement')
      return page.evaluate((statement) => {
        return window.longestFrame(() => {
          document.body.innerHTML = statement
        })
      }, statement)
    },
  },
  {
    what: 'Statement, longest frame in scrolling',
    async application() {
      await open('/statement')
      await drawStatement(LAST_ROW)
      await rest()
      return page.evaluate((scroller) => window.scrollThrough(scroller), SCROLLER)
    },
    async bare() {
      await open('/statement')
      await drawBareStatement(LAST_ROW)
      await rest()
      return page.evaluate((scroller) => window.scrollThrough(scroller), SCROLLER)
    },
  },
  {
    what: 'Longest frame while a screen slides in',
    application: () => openLogin().then(slideIn),
    async bare() {
      await openLogin('/bare')
      return page.evaluate((overlay) => {
        const frames = [{ transform: 'translateY(100%)' }, { transform: 'none' }]
        return window.longestFrame(() => {
          document.body.insertAdjacentHTML('beforeend', overlay)
          document.body.lastElementChild!.animate(frames, 200)
        })
      }, overlay)
    },
  },
]

const print = (what: string, ...figures: string[]) =>
  console.log(what.padEnd(40) + figures.map((figure) => figure.padStart(14)).join(''))

const median = (times: number[]) => times.sort((a, b) => a - b)[times.length >> 1]!

/** The application alone. */
async function measureOn(slow: Phone, application: Measure['application']): Promise<string> {
  const before = page
  phone = slow
  page = await takePhone(phone)
  const times: number[] = []
  for (let run = 0; run <= SLOW_RUNS; run++) times.push(await application())
  await page.close()
  phone = quick
  page = before
  await page.bringToFront()
  return `${median(times.slice(1)).toFixed(0)} ms`
}

print('', 'application', 'bare page', 'ratio', 'slow service', 'slow phone')
const [only = ''] = process.argv.slice(1)
for (const { what, application, bare } of measures) {
  if (!what.toLowerCase().includes(only.toLowerCase())) continue
  const times: { own: number; other: number }[] = []
  // In turns, so that a busy machine slows both down.
  for (let run = 0; run < FIRST_RUNS + RUNS; run++) times.push({ own: await application(), other: await bare() })
  times.splice(0, FIRST_RUNS)
  const own = median(times.map((time) => time.own))
  const other = median(times.map((time) => time.other))
  const slow = [await measureOn(withSlowService, application), await measureOn(withSlowProcessor, application)]
  print(what, `${own.toFixed(0)} ms`, `${other.toFixed(0)} ms`, (own / other).toFixed(2), ...slow)
}
await browser.close()
server.close()

for (const script of assets.filter((file) => file.endsWith('.js'))) {
  print(`${script}, compressed`, `${(gzipSync(readFileSync(`dist/${script}`)).length / 1000).toFixed(0)} kB`)
}
