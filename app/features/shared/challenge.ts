import { Titlebar } from '#ccl/component/navigation/titlebar'
import { display } from '#framework/display'
import { Navigation } from '#framework/navigation'
import { API, type ChallengeDetails } from '#framework/requests/challenge'
import { codeOf, isUncertain } from '#framework/requests/failure'
import { session } from '#framework/session'
import type { Query } from '#screen/router'
import { Journey } from '#shell/journey'
import { leavesOpen } from './pay-once'

export type Outcome = 'success' | 'failed' | 'cancelled' | 'lost'

/**
 * Asks a member who they are while a call of another journey waits. The proof travels in the shape of that call, so that
 * its answer is the call's own. However the member leaves, the call hears of it.
 */
export abstract class ChallengeJourney extends Journey {
  override readonly needsLogin = false
  override readonly isGuest = true

  /** The challenge that the member stands before. */
  protected details: ChallengeDetails | null = null
  /** The one that has brought the guest: an answer to it may be challenged in its turn. */
  private first: ChallengeDetails | null = null
  private isAnswering = false

  /** Shows what the running challenge asks for. */
  protected abstract ask(details: ChallengeDetails): void

  /** The session keeps the details under the id in the route. Without one, a member has come back to the first screen. */
  protected open({ details: id }: Query): void {
    const opened = id ? session.getTemp<ChallengeDetails>(id) : this.details
    if (!opened) return Navigation.endGuest()
    if (opened !== this.details) this.endScreens()
    this.details = opened
    this.first ??= opened
    this.isAnswering = false
    this.ask(opened)
  }

  /** Sends a proof: one at a time, since a finger may be quicker than the digits. */
  protected async answer(send: (paramMapper: ChallengeDetails['paramMapper']) => Promise<unknown>): Promise<void> {
    const { details } = this
    if (!details || this.isAnswering) return
    this.isAnswering = true
    try {
      const result = await send(details.paramMapper)
      this.end('success', details, result)
    } catch (error) {
      // The proof was challenged itself, and that has come to nothing.
      if (error === API.ChallengeCancelled) return this.end('cancelled', details)
      if (error === API.ChallengeFailed) return this.end('failed', details)
      // What that means, only the journey knows whose call it is.
      if (isUncertain(error) || leavesOpen(codeOf(error))) return this.end('lost', details, error)
      // The member has gone meanwhile.
      if (!this.first) return details.cancelled()
      if (this.details !== details) {
        this.details = details
        this.ask(details)
      }
      throw error
    } finally {
      this.isAnswering = false
    }
  }

  /** The screen below comes back first; then the call goes on, or ends. */
  protected end(outcome: Outcome, details = this.details, result?: unknown): void {
    if (!details) return
    if (details === this.first) {
      this.first = this.details = null
      Navigation.endGuest()
    }
    details[outcome](result)
  }

  /** Whatever the service makes of it, the challenge is turned down, unless a proof is on its way already. */
  protected async turnDown(tell: () => Promise<unknown>): Promise<void> {
    if (!this.isAnswering) await tell().finally(() => this.end('cancelled'))
  }

  /** The session ends with this challenge: its call is for nobody any more. */
  protected forget(): void {
    this.first = this.details = null
  }

  override onLeave(...way: Parameters<Journey['onLeave']>): void {
    const { details, isAnswering } = this
    this.forget()
    super.onLeave(...way)
    // A proof on its way can't be taken back: the call ends as that does.
    if (!isAnswering) details?.cancelled()
  }

  /** The phone's Back is the title bar's left button: "Cancel" asks first. */
  override customHandleBackButton(): boolean {
    if (this.isAnswering) return true
    const titlebar = display.currentView?.titlebar
    const button = titlebar instanceof Titlebar && !titlebar.getHidden() ? titlebar.leftButton : null
    button?.element.click()
    return button !== null
  }
}
