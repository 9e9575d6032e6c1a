import axe from 'axe-core'
import { type Browser, chromium, type FrameLocator, type Locator, type Page } from 'playwright'
import { afterAll, test as base, beforeAll, expect, inject, onTestFinished } from 'vitest'
import type { SpecialMember } from '#dev/service/member/special'
import type { Stage } from '#dev/service/member/stages'
import type { SteeredCall, Wish } from '#dev/service/steering'
import { launchOptions } from '#tools/chromium'

/** What a member reads first on the screens that every road passes. */
export const LOGIN = 'Please enter the following numbers from your passnumber'
export const ACCOUNTS = 'Here are your Quillmarsh accounts'

const address = inject('address')
const PASSNUMBER = '246813'
/** Screens come again as they were. */
const inspected = new Set<string>()
/** What the service sends for a text that nobody has written yet. */
const UNWRITTEN = /\[(BACT|BAMSG|CACT|CAMSG)\d+\]/g

let browser: Browser
beforeAll(async () => {
  browser = await chromium.launch(launchOptions())
})
afterAll(() => browser.close())

interface Given {
  /** The switches beside the phone, by their names. */
  switches?: Record<string, string>
  /** What sets them apart from the sample member. */
  member?: readonly SpecialMember[]
  /** Where the login stops on its way. */
  stages?: readonly Stage[]
  /** Features that the society has switched off. */
  off?: readonly string[]
}

/**
 * For runs that begin before the accounts. Those of a file share the phone and its one login, and what they change there.
 *
 *     test('a payee is found by their name', async ({ member }) => {
 */
export const test = base
  .extend('phone', { scope: 'file' }, async () => {
    const member = await takePhone()
    await member.entersPassnumber()
    await member.reads(ACCOUNTS)
    return member
  })
  .extend('member', async ({ phone }) => {
    await phone.presses('Accounts')
    await phone.reads(ACCOUNTS)
    return phone
  })

/** The sample member, who has just opened the application on their phone. Nothing has happened to them before. */
export async function openPhone(given?: Given): Promise<Member> {
  const member = await takePhone(given)
  onTestFinished(() => member.phone.context().close())
  return member
}

async function takePhone({ switches = {}, ...given }: Given = {}): Promise<Member> {
  const context = await browser.newContext({
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    locale: 'en-GB',
    timezoneId: 'Europe/London',
    // Screens take one another's place at once.
    reducedMotion: 'reduce',
    extraHTTPHeaders: { 'x-desk-phone': crypto.randomUUID() },
  })
  await context.addInitScript({ content: axe.source })
  // Some questions come by chance. Here they don't.
  await context.addInitScript(() => {
    Math.random = () => 0.5
  })
  const phone = await context.newPage()
  await phone.clock.install()
  const chosen = new URLSearchParams(Object.entries(given).map(([name, values]) => [name, values.join()]))
  const reset = await phone.request.post(`${address}desk/reset?${chosen}`)
  expect(reset.ok()).toBe(true)
  await phone.goto(`${address}?${new URLSearchParams(switches)}`)
  return new Member(phone)
}

/**
 * What a member does with the phone in their hand. They wait for nothing but what they see. Whatever they read, everybody
 * must be able to: a screen that axe finds fault with, or a text that is not written, fails the journey at its end.
 */
export class Member {
  readonly phone: Page
  private readonly app: FrameLocator

  constructor(phone: Page) {
    this.phone = phone
    this.app = phone.frameLocator('iframe')
  }

  // In the application

  /** Reading takes a moment, as finding a button does: no tap counts as a second one on the screen before. */
  async reads(...texts: string[]): Promise<void> {
    for (const text of texts) await this.app.getByText(text).filter({ visible: true }).first().waitFor()
    await this.inspect(texts[0]!)
    await this.pauses(0.5)
  }

  async noLongerReads(text: string): Promise<void> {
    await this.app.getByText(text).filter({ visible: true }).waitFor({ state: 'detached' })
  }

  /** Everything on the screen, as a screen reader tells it. */
  hears(): Promise<string> {
    return this.app.locator('body').ariaSnapshot()
  }

  /** By a button's words, or what a screen reader says for it: in the dialog of this name, where one is on view. */
  async taps(button: string, dialog?: string): Promise<void> {
    const where = dialog ? this.app.getByRole('dialog', { name: dialog }) : this.app
    await this.tapsOn(where.getByRole('button', { name: button }))
  }

  /** A box, by the beginning of the words beside it. */
  async ticks(box: string): Promise<void> {
    await this.tapsOn(this.app.locator('label', { hasText: box }))
  }

  async types(field: string, text: string): Promise<void> {
    const [box, search] = (['textbox', 'searchbox'] as const).map((role) => this.app.getByRole(role, { name: field }))
    await this.tapsOn(box!.or(search!))
    await box!.or(search!).fill(text)
  }

  /**
   * Ticks a box, switches a setting, or chooses one of a few options in sight: of the question with these words, where
   * several have it.
   */
  async chooses(words: string, question?: string): Promise<void> {
    const asked = question ? this.app.getByRole('radiogroup', { name: question }) : this.app
    const named = (role: 'checkbox' | 'radio' | 'switch') => asked.getByRole(role, { name: words })
    await this.tapsOn(named('checkbox').or(named('radio')).or(named('switch')))
  }

  /** Switches something on or off. */
  async flips(name: string): Promise<void> {
    await this.tapsOn(this.app.getByRole('switch', { name }))
  }

  /** The positions of the digits that the login asks for. */
  async isAskedFor(): Promise<string[]> {
    const asked = this.app.getByText(/^[1-6](st|nd|rd|th)$/).filter({ visible: true })
    await asked.first().waitFor()
    return asked.allInnerTexts()
  }

  async entersPassnumber(passnumber = PASSNUMBER): Promise<void> {
    for (const position of await this.isAskedFor()) await this.keysIn(digitAt(position, passnumber))
  }

  /** On the keypad. */
  async keysIn(digits: string): Promise<void> {
    for (const digit of digits) await this.tapsOn(this.app.getByRole('button', { name: digit, exact: true }))
  }

  // On the phone around it

  /** Taps a button below what the phone asks or says by itself. */
  async answers(title: string, button: string): Promise<void> {
    const sheet = this.phone.locator('dialog', { hasText: title })
    const words = await sheet.innerText()
    expect.soft(words.match(UNWRITTEN) ?? [], title).toEqual([])
    await sheet.getByRole('button', { name: button, exact: true }).tap()
  }

  /** Goes to another company's page, which sends them to the society with one of its links. */
  async visits(link: string): Promise<void> {
    await this.phone.locator('#switches button', { hasText: 'Visit a provider' }).dispatchEvent('click')
    await this.phone.getByLabel('Ask for').selectOption({ label: link })
    await this.phone.getByRole('button', { name: 'Go to Quillmarsh' }).tap()
  }

  /** Comes from one of the phone's own screens, such as the one with the settings. */
  async opens(route: string): Promise<void> {
    const app = await (await this.phone.locator('iframe').elementHandle())!.contentFrame()
    await app!.evaluate((to) => {
      location.hash = to
    }, route)
  }

  async picks(item: string): Promise<void> {
    await this.phone.getByRole('dialog').getByText(item).tap()
    await this.phone.getByRole('button', { name: 'Done' }).tap()
  }

  /** A day, written as 2026-12-30. */
  async picksDay(day: string): Promise<void> {
    await this.phone.locator('input[type=date]').fill(day)
    await this.phone.getByRole('button', { name: 'Done' }).tap()
  }

  /** Back, or one of the tabs. */
  async presses(key: string): Promise<void> {
    await this.phone.getByRole('main').getByRole('button', { name: key, exact: true }).tap()
  }

  /** By the buttons among the switches. They are no part of the phone, so nobody has to open them first. */
  async does(what: 'Sleep' | 'Restart' | 'Profile & settings' | 'Send the notification'): Promise<void> {
    await this.phone.locator('#switches button', { hasText: what }).dispatchEvent('click')
  }

  async switches(name: string, value: string): Promise<void> {
    await this.phone.locator(`#switches [name=${name}]`).selectOption(value, { force: true })
  }

  /** What becomes of the next call of an operation, in place of its usual answer. */
  async meets(path: SteeredCall['path'], wish: Wish): Promise<void> {
    const call: SteeredCall = { path, ...wish }
    const answer = await this.phone.request.post(`${address}desk/next`, { data: call })
    expect(answer.ok()).toBe(true)
  }

  /** Lets time go by without touching the phone, in seconds. */
  async pauses(seconds: number): Promise<void> {
    await this.phone.clock.fastForward(seconds * 1000)
  }

  private async tapsOn(found: Locator): Promise<void> {
    await found.first().waitFor()
    await this.pauses(0.5)
    await found.first().tap()
  }

  private async inspect(where: string): Promise<void> {
    const frame = await (await this.phone.locator('iframe').elementHandle())?.contentFrame()
    const markup = await frame!.evaluate(() => document.body.innerHTML)
    expect.soft(await frame!.evaluate(outOfPlace), `What is out of place on the screen with "${where}"`).toEqual([])
    if (inspected.has(markup)) return
    inspected.add(markup)
    const result = await frame!.evaluate(() =>
      (window as unknown as { axe: typeof axe }).axe.run({ preload: false, resultTypes: ['violations'] }),
    )
    const faults = result.violations.map(({ id, nodes }) => `${id}: ${nodes.map(({ html }) => html).join('\n')}`)
    // What is hidden may still get its text.
    const unwritten = new Set(markup.match(UNWRITTEN) ? (await this.hears()).match(UNWRITTEN) : null)
    expect.soft([...faults, ...unwritten], `The screen with "${where}"`).toEqual([])
  }
}

export function digitAt(position: string, passnumber = PASSNUMBER): string {
  return passnumber[Number.parseInt(position, 10) - 1]!
}

/**
 * Runs in the application. A finger can't bring back what has scrolled without being there to scroll, nor a page that is
 * larger than its window. With a screen reader on, the page itself scrolls.
 */
function outOfPlace(): string[] {
  const page = document.documentElement
  if (page.classList.contains('screen-reader')) return []
  const isLarger = page.scrollHeight > innerHeight || page.scrollWidth > innerWidth
  const moved = [...document.querySelectorAll('*:not(input)')].filter(
    (part) => (part.scrollTop || part.scrollLeft) && !/auto|scroll/.test(getComputedStyle(part).overflow),
  )
  return [...(isLarger ? ['the page'] : []), ...moved.map(({ className, localName }) => `${localName}.${className}`)]
}
