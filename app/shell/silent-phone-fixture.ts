import '#messages/catalogue'
import type { DeviceInformation } from '#framework/external'
import { connectPlugins } from '#phone/plugins'
import { handInHooks } from './hooks'

interface Message {
  /** The service and what it is to do. */
  call: string
  values: unknown[]
  answer: (value?: unknown) => void
}

/** Connects the application to a phone that answers nothing by itself: a test looks at what was sent, and may answer. */
export async function connectPhone(platform: DeviceInformation['platform'] = 'iOS', offers: string[] = []) {
  const sent: Message[] = []
  window.nativeBridge = {
    device: { platform, version: '18', appVersion: '1.0.0' } as DeviceInformation,
    offers,
    exec(service, action, values, success) {
      const answer = (value?: unknown) => success?.(value as never)
      if (action === 'biometryType') answer('none')
      else sent.push({ call: `${service}.${action}`, values, answer })
    },
  }
  await connectPlugins()
  handInHooks()
  return {
    sent,
    /** What one service was asked for since the last time. */
    take(service: string): Message[] {
      const found = sent.filter(({ call }) => call.startsWith(`${service}.`))
      sent.length = 0
      return found
    },
  }
}
