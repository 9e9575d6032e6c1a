import { Emitter } from '#screen/events'

/** A push notification that came while the member was looking. */
export interface PushNotification {
  title: string | null
  message: string | null
}

/**
 * The push notifications that wait in the title bar, the first of them on view. Whoever receives them sets them here and
 * hears "tap" when the member wants to follow the first one.
 */
class PushBanner extends Emitter {
  currentNotification: PushNotification | null = null
  count = 0

  show(currentNotification: PushNotification | null, count: number): void {
    Object.assign(this, { currentNotification, count })
    this.fire('change')
  }
}

export const pushBanner = new PushBanner()
