import type { OrchestrationController } from '#framework/controller'
import { done } from '#framework/done'
import { Emitter } from '#screen/events'
import { crashLog } from './error-handler'

/** One of the application's two scripts, as the launch gets to see it. */
export interface Script {
  controllers: readonly (new () => OrchestrationController)[]
}

/**
 * The application as a whole. Fires "showkeyboard" and "hidekeyboard", "screenreaderstatuschanged" with whether one runs,
 * and "appFullyLoaded".
 */
export class Application extends Emitter {
  /** Whether the start has come as far as the login. */
  ready = false
  /** True once everything that a member needs after login is there. */
  fullyLoaded = false
  /** By their full names. */
  readonly controllers = new Map<string, OrchestrationController>()
  private loadRest: (() => Promise<Script>) | null = null
  private isLoading = false
  private waiting: (() => void)[] = []

  begin({ controllers }: Script, loadRest: () => Promise<Script>): void {
    this.loadRest = loadRest
    this.connect(controllers)
  }

  /** Runs it at once, or as soon as the second script is there; asks for that where nobody has yet. */
  executeWhenFullyLoaded(run: () => void): void {
    if (this.fullyLoaded) return run()
    this.waiting.push(run)
    this.ensureAppFullyLoaded()
  }

  /** Fetches the second script ahead of its use. */
  ensureAppFullyLoaded(): void {
    if (this.fullyLoaded || this.isLoading || !this.loadRest) return
    this.isLoading = true
    done(this.load(this.loadRest))
  }

  private async load(loadRest: () => Promise<Script>): Promise<void> {
    try {
      this.connect((await loadRest()).controllers)
    } catch (reason) {
      this.isLoading = false
      crashLog(`The second script did not load - ${reason}`)
      // Fetched ahead, it is fetched again when it is needed. Whoever waits for it now has to be told.
      if (this.waiting.splice(0).length) throw reason
      return
    }
    this.fullyLoaded = true
    this.fire('appFullyLoaded')
    for (const run of this.waiting.splice(0)) run()
  }

  private connect(controllers: Script['controllers']): void {
    for (const Controller of controllers) {
      const controller = new Controller().connect()
      this.controllers.set(controller.fullName, controller)
    }
  }
}

export const app = new Application()
