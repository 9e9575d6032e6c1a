export type Direction = 'left' | 'right' | 'up' | 'down'

const far: Record<Direction, string> = {
  left: 'translate3d(-100%, 0, 0)',
  right: 'translate3d(100%, 0, 0)',
  up: 'translate3d(0, -100%, 0)',
  down: 'translate3d(0, 100%, 0)',
}
const opposite: Record<Direction, Direction> = { left: 'right', right: 'left', up: 'down', down: 'up' }
const rest = 'translate3d(0, 0, 0)'

export interface Slide {
  direction: Direction
  /** In milliseconds; 0 moves at once. */
  duration: number
}

/** Brings an element in, moving in a direction. Calls back when it stands, also when the duration is 0. Returns the way to end it now. */
export function slideIn(element: HTMLElement, { direction, duration }: Slide, ended: () => void): () => void {
  return animate(element, [{ transform: far[opposite[direction]] }, { transform: rest }], duration, ended)
}

export function slideOut(element: HTMLElement, { direction, duration }: Slide, ended: () => void): () => void {
  return animate(element, [{ transform: rest }, { transform: far[direction] }], duration, ended)
}

export function fade(element: HTMLElement, to: 'in' | 'out', duration: number, ended: () => void): () => void {
  const frames = [{ opacity: 0 }, { opacity: 1 }]
  return animate(element, to === 'in' ? frames : frames.reverse(), duration, ended)
}

/** Whether the member asked the phone for less motion. */
export function reducesMotion(): boolean {
  return matchMedia('(prefers-reduced-motion: reduce)').matches
}

function animate(element: HTMLElement, frames: Keyframe[], duration: number, ended: () => void): () => void {
  if (duration === 0 || reducesMotion() || !element.isConnected) {
    ended()
    return () => {}
  }
  const animation = element.animate(frames, { duration, easing: 'cubic-bezier(0.2, 0, 0.2, 1)' })
  const end = () => {
    animation.onfinish = animation.oncancel = null
    animation.cancel()
    ended()
  }
  animation.onfinish = animation.oncancel = end
  return end
}
