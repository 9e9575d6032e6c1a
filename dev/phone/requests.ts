import type { NativeResponse } from '#framework/external'
import type { SteeredCall, Trouble, Wish } from '../service/steering'
import { setSwitch, switched } from './switches'

const TIME_OUT = 30_000

/** How the service on the desk says that the phone is to have heard nothing from it. */
const silence: Record<number, NativeResponse> = { 502: { noconnectivity: true }, 504: { timedout: true } }

const trouble = (kind: Trouble) => (): Wish => (switched('isDone') === 'on' ? { lose: kind } : { fail: kind })

/** What the switch has the service do with the next call. */
const wishes: Record<string, () => Wish> = {
  '': () => ({}),
  challenged: () => ({ challenge: 'strong' }),
  challengedByReader: () => ({ challenge: 'cardReader' }),
  refused: () => ({ refuse: switched('code'), data: switchedData() }),
  coded: () => ({ code: switched('code'), data: switchedData() }),
  merged: () => ({ merge: switchedData() }),
  fails: trouble('fails'),
  throttled: trouble('throttled'),
  timesOut: trouble('timesOut'),
  offline: trouble('offline'),
  rejected: trouble('rejected'),
  broken: trouble('broken'),
}

function switchedData() {
  const text = switched('data')
  return text === '' ? undefined : JSON.parse(text)
}

/** Tells the service what the switches ask for, if this call is the one they mean. */
async function steer(url: string): Promise<void> {
  const path = new URL(url).pathname.replace(/^\/\w+\//, '') as SteeredCall['path']
  const [next, seconds, operation] = ['next', 'seconds', 'operation'].map(switched) as [string, string, string]
  if ((next === '' && seconds === '') || (operation !== '' && operation !== path)) return
  const call: SteeredCall = { path, ...wishes[next]?.(), delay: Number(seconds) * 1000 }
  for (const name of ['next', 'seconds']) setSwitch(name, '')
  await fetch(new URL('/desk/next', url), { method: 'POST', body: JSON.stringify(call) })
}

export async function makeRequest(
  method: string,
  url: string,
  body: string,
  contentType: string,
  clientContext: string,
  canary: string | null,
): Promise<NativeResponse> {
  await steer(url)
  const headers = new Headers({ 'content-type': contentType, 'x-client-context': clientContext })
  if (canary) headers.set('x-canary', canary)
  try {
    const response = await fetch(url, { method, headers, body: body || null, signal: AbortSignal.timeout(TIME_OUT) })
    if (silence[response.status]) return silence[response.status]!
    const responseText = await response.text()
    // The service on the desk says in a sentence what the application has done wrong.
    if (response.status === 400) console.error(url, responseText)
    return {
      status: response.status,
      responseText,
      headers: Object.fromEntries(response.headers),
    }
  } catch (error) {
    return error instanceof DOMException && error.name === 'TimeoutError'
      ? { timedout: true }
      : { noconnectivity: true }
  }
}
