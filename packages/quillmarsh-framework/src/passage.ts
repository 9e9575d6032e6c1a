import type { Action, JourneyController, NavigationHistory } from './navigation-history'

/** A route whose screen has not come yet. */
interface Passage {
  action: Action
  /** The way to the screen on view. */
  before: readonly Action[]
  /** Set once the route has ended without a screen: an answer to its dialog may still bring one. */
  after: readonly Action[] | null
  /** Ends each journey that the new screen leaves behind. */
  leaving: Map<JourneyController, () => void>
  /** Journeys that have begun on the way. */
  unseen: Set<JourneyController>
}

interface GuestVisit {
  guest: JourneyController
  before: readonly Action[]
  passage: Passage | null
}

/**
 * Knows where a member stands while a route is on its way: still on the screen before, whose journey ends only when the new
 * one shows something. A guest comes over all of this, and when it goes, everything is as it was.
 */
export class Passages {
  private readonly history: NavigationHistory
  private passage: Passage | null = null
  private readonly visits: GuestVisit[] = []

  constructor(history: NavigationHistory) {
    this.history = history
  }

  /** A route sets out. What nobody has seen of the journeys it leaves ends at once. */
  begin(action: Action, current: Action | null, leaving: readonly JourneyController[], starts: boolean): void {
    if (this.passage?.after) this.giveUp()
    this.passage ??= { action, before: [...this.history.actions], after: null, leaving: new Map(), unseen: new Set() }
    const { passage } = this
    passage.action = action
    for (const controller of leaving) {
      this.history.clearController(controller)
      const leave = () => controller.onLeave(action, current)
      if (passage.unseen.delete(controller) || controller === action.controller) leave()
      else passage.leaving.set(controller, leave)
    }
    if (!starts) return
    passage.leaving.get(action.controller)?.()
    passage.leaving.delete(action.controller)
    passage.unseen.add(action.controller)
  }

  /** The newest route's screen comes: what it leaves behind ends now. */
  arrive(): void {
    const { passage } = this
    this.passage = null
    if (passage?.after) this.history.returnTo(passage.after)
    for (const leave of passage?.leaving.values() ?? []) leave()
  }

  /** The route's work is done. Answers true if that has brought no screen: then the way is the one before. */
  settle(action: Action): boolean {
    const { passage } = this
    if (passage?.action !== action || passage.after || !passage.before.length) return false
    passage.after = [...this.history.actions]
    this.history.returnTo(passage.before)
    return true
  }

  /** The member goes on where they are, and no longer waits for the route. */
  giveUp(): void {
    const { passage } = this
    if (!passage) return
    this.passage = null
    this.history.returnTo(passage.before)
    for (const controller of passage.unseen) controller.onLeave(null, passage.action)
  }

  /** Whether a journey may bring a screen now: only that of the newest route may. */
  admits(controller: JourneyController): boolean {
    if (this.passage?.after && this.passage.action.controller === controller) return true
    const { current } = this.history
    return !current || current.controller === controller
  }

  // Guests

  get guest(): JourneyController | null {
    return this.visits.at(-1)?.guest ?? null
  }

  /** Whether the journey is the one that a guest lies over. */
  isHost(controller: JourneyController): boolean {
    return this.visits.at(-1)?.before.at(-1)?.controller === controller
  }

  /** The route that the newest guest lies over. */
  get hostUrl(): string {
    return this.visits.at(-1)?.before.at(-1)?.url ?? ''
  }

  receive(action: Action): void {
    const guest = action.controller
    if (this.guest === guest) return
    this.visits.push({ guest, before: [...this.history.actions], passage: this.passage })
    this.passage = null
    guest.onStart(action, null)
  }

  /** The newest guest goes, to make way for another route or because it has done what it came for. */
  endVisit(next: Action | null = null): Action | null {
    const visit = this.visits.pop()
    if (!visit) return null
    const last = this.history.current
    this.history.restore(visit.before)
    this.passage = visit.passage
    visit.guest.onLeave(next, last)
    return this.history.current
  }

  /** The host's own next screen has come meanwhile, below the guest. */
  arriveBelow(): void {
    const visit = this.visits.at(-1)
    const { passage } = visit!
    visit!.passage = null
    for (const leave of passage?.leaving.values() ?? []) leave()
  }
}
