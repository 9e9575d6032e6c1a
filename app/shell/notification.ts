import { type PushNotification, pushBanner } from '#ccl/component/navigation/push-banner'
import { AppShortcuts } from './app-shortcuts'

interface Received extends PushNotification {
  targetProcess: string | null
  messageName: string | null
}

/** As the phone tells it. Title and text come in Base64, and from outside: they are only ever text. */
interface PushEvent extends Event {
  title?: string | null
  body?: string | null
  action?: string | null
  messageName?: string | null
}

/** Oldest first. */
const received: Received[] = []

/** Push notifications that come while the member is looking. They wait in the title bar, one after the other. */
export const Notification = {
  /** To be called before anything else starts: the phone tells each notification once. */
  listen(): void {
    document.addEventListener('pushNotificationReceived', receive)
    document.addEventListener('pushNotificationActioned', ({ action, messageName }: PushEvent) =>
      AppShortcuts.setActionAndRedirect(action ?? null, true, messageName),
    )
    pushBanner.on('tap', Notification.actionCurrentPush)
  },

  showPush(notification: Received): void {
    received.push(notification)
    refresh()
  },

  dismissCurrentPush(): void {
    received.shift()
    refresh()
  },

  /** Goes where the first notification leads. */
  actionCurrentPush(): void {
    const current = received[0]
    if (current) AppShortcuts.setActionAndRedirect(current.targetProcess, true, current.messageName)
    Notification.dismissCurrentPush()
  },
}

function refresh(): void {
  pushBanner.show(received[0] ?? null, received.length)
}

function receive({ title, body, action = null, messageName = null }: PushEvent): void {
  try {
    Notification.showPush({ title: decode(title), message: decode(body), targetProcess: action, messageName })
  } catch {
    console.warn(`A push notification can’t be read: ${messageName}`)
  }
}

/** Texts are UTF-8; an older sender may still write one byte for each character. */
function decode(base64: string | null | undefined): string | null {
  if (!base64) return null
  const characters = atob(base64)
  const bytes = Uint8Array.from(characters, (character) => character.charCodeAt(0))
  try {
    return new TextDecoder('utf-8', { fatal: true }).decode(bytes)
  } catch {
    return characters
  }
}
