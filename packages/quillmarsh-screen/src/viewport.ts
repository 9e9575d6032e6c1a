import { Emitter } from './events'

export interface ViewportSize {
  width: number
  height: number
}

/** The window a member looks through. Fires "resize" with the new size. */
class Viewport extends Emitter {
  constructor() {
    super()
    window.addEventListener('resize', () => this.fire('resize', this.size))
  }

  get size(): ViewportSize {
    return { width: window.innerWidth, height: window.innerHeight }
  }
}

export const viewport = new Viewport()
