import { addIcons } from '#ccl/icons'
import type { OrchestrationController } from '#framework/controller'
import { statusFailure } from '#framework/requests/failure'
import { Emitter } from '#screen/events'
import { getReady, idle } from './ahead'
import { crashLog, NoMessages } from './error-handler'

type Journey = new () => OrchestrationController

/** A part of the application with a script of its own, which is fetched when a route begins with one of its words. */
export interface Area {
  words: readonly string[]
  /** Fetches the files of its journeys. Those that are listed themselves come with the first script. */
  journeys: readonly Journey[] | (() => readonly Promise<object>[])
  /** Fetched before anybody asks for it: while the member logs in, or once their accounts stand. */
  ahead?: 'atLogin' | 'afterLogin'
}

/** What the application is made of, as the launch gets to see it. */
export interface Parts {
  /** Those that belong to no area. */
  journeys: readonly Journey[]
  areas: readonly Area[]
}

/** How often a script is asked for before the member hears of it, and the time between, in milliseconds. */
const ATTEMPTS = 3
const PAUSE = 500

/**
 * The application as a whole. Fires "showkeyboard" and "hidekeyboard", and "screenreaderstatuschanged" with whether one
 * runs.
 */
export class Application extends Emitter {
  /** Whether the start has come as far as the login. */
  ready = false
  /** Those whose scripts are there, by their full names. */
  readonly controllers = new Map<string, OrchestrationController>()
  private areas: readonly Area[] = []
  private readonly loads = new Map<Area, Promise<void>>()

  begin({ journeys, areas }: Parts): void {
    this.areas = areas
    this.connect(journeys)
    for (const area of areas) if (typeof area.journeys !== 'function') this.connect(area.journeys)
  }

  /** Fetches the journeys that answer a route. Null where nobody has its first word. */
  load(url: string): Promise<void> | null {
    const [word] = url.split(/[/?]/, 1)
    const area = this.areas.find(({ words }) => words.includes(word!))
    return area ? this.fetch(area) : null
  }

  /** One after the other, while the member reads. What can't be fetched now is fetched when it is needed. */
  async loadAhead(when: Area['ahead']): Promise<void> {
    for (const area of this.areas.filter(({ ahead }) => ahead === when)) {
      await idle()
      await this.fetch(area).catch(() => {})
    }
    await getReady()
  }

  private fetch(area: Area): Promise<void> {
    const known = this.loads.get(area)
    if (known) return known
    const load = this.connectFetched(area)
    this.loads.set(area, load)
    load.catch(() => this.loads.delete(area))
    return load
  }

  private async connectFetched({ words, journeys }: Area): Promise<void> {
    if (typeof journeys !== 'function') return
    const fetchAll = () => Promise.all([import('#resources/icons.json?later'), ...journeys()])
    const [icons, ...files] = await insistently(fetchAll).catch((reason) => {
      throw words.includes('message') ? new NoMessages(reason) : statusFailure('NoInternetConnection')
    })
    addIcons(icons.default)
    this.connect(files.flatMap(journeysIn))
  }

  private connect(journeys: readonly Journey[]): void {
    for (const Controller of journeys) {
      const controller = new Controller().connect()
      this.controllers.set(controller.fullName, controller)
    }
  }
}

export const app = new Application()

/** The journeys that a file exports. They are known by their full names. */
export function journeysIn(file: object): Journey[] {
  const isJourney = (value: unknown): value is Journey =>
    typeof value === 'function' && String(Reflect.get(value, 'fullName')).startsWith('Quillmarsh.controller.')
  return Object.values(file).filter(isJourney)
}

async function insistently<T>(load: () => Promise<T>): Promise<T> {
  for (let attempt = 1; ; attempt++) {
    try {
      return await load()
    } catch (reason) {
      crashLog(`A script did not load - ${reason}`)
      if (attempt === ATTEMPTS) throw reason
      await new Promise((resolve) => setTimeout(resolve, PAUSE))
    }
  }
}
