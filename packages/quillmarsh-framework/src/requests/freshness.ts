import { session } from '../session'

let turns = 0

/** Questions and changes are counted in the order in which they go out. */
export const nextTurn = (): number => ++turns

/** After a change: what was asked for before it shows how things were, even if the answer is still on its way. */
export function outdateAnswers(): void {
  session.set('answersOutdatedAt', nextTurn())
}

export const isOutdated = (askedAt: number): boolean => askedAt < (session.get('answersOutdatedAt') ?? 0)
