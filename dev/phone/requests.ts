import type { NativeResponse } from '#framework/external'
import { setSwitch, switched } from './switches'

const TIME_OUT = 30_000

const page = (status: number, responseText: string): NativeResponse => ({ status, responseText, headers: {} })

/** What becomes of the next call when the switch says that it never reaches the service. */
const mishaps: Record<string, NativeResponse> = {
  fails: page(500, ''),
  timesOut: { timedout: true },
  offline: { noconnectivity: true },
  rejected: page(200, '<html><body>Request Rejected. Your support ID is: 4815162342</body></html>'),
  broken: page(200, '{"Success":true,"Data":{"Gree'),
}

/** What the switch has the service itself do with the next call. */
const wishes: Record<string, () => string> = {
  challenged: () => 'challenge',
  refused: () => `error ${switched('code')}`,
}

export async function makeRequest(
  method: string,
  url: string,
  body: string,
  contentType: string,
  clientContext: string,
  canary: string | null,
): Promise<NativeResponse> {
  const next = switched('next')
  setSwitch('next', '')
  if (mishaps[next]) return mishaps[next]

  const headers = new Headers({ 'content-type': contentType, 'x-client-context': clientContext })
  if (canary) headers.set('x-canary', canary)
  if (wishes[next]) headers.set('x-desk-next', wishes[next]())
  try {
    const response = await fetch(url, { method, headers, body: body || null, signal: AbortSignal.timeout(TIME_OUT) })
    return {
      status: response.status,
      responseText: await response.text(),
      headers: Object.fromEntries(response.headers),
    }
  } catch (error) {
    return error instanceof DOMException && error.name === 'TimeoutError'
      ? { timedout: true }
      : { noconnectivity: true }
  }
}
