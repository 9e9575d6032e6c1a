import { readDate, writeDate } from '#screen/dates'
import { WireRecord } from '#screen/record'
import { Application, Device, type NativeResponse, RequestHandler } from '../external'
import { session } from '../session'

type FormValue = string | number | boolean | Date | null
export type FormFields = Readonly<Record<string, FormValue | readonly FormValue[]>>

export interface Reply extends NativeResponse {
  /** The service itself has answered. Whether it did what was asked is for the envelope to say. */
  delivered: boolean
  /** As the phone said before the request. Some say it wrongly. */
  wasOffline: boolean
}

/** What the society's firewall answers in place of the service. An answer of the service is JSON, whatever words it holds. */
function isRejectPage(text = ''): boolean {
  return !text.trimStart().startsWith('{') && /Request Rejected.*Your support ID is: \d/.test(text.slice(0, 10_000))
}

/**
 * Posts a record as JSON, anything else as form fields. The phone carries the request, with the canary it holds at this
 * moment: the call that logs out still has one, though the session is cleared right after it.
 */
export function post(url: string, body: WireRecord | FormFields): Promise<Reply> {
  if (!isRemoteUrl(url)) throw new Error(`Not an address of the service: ${url}`)
  const [contentType, text] =
    body instanceof WireRecord
      ? ['application/json', JSON.stringify(body)]
      : ['application/x-www-form-urlencoded', formBody(body)]
  const wasOffline = !navigator.onLine
  return new Promise((resolve) => {
    const succeeded = (response: NativeResponse) => {
      const delivered = !isRejectPage(response.responseText)
      if (delivered) keepServerTime(response)
      resolve({ ...response, delivered, wasOffline })
    }
    const failed = (response: NativeResponse) => resolve({ ...response, delivered: false, wasOffline })
    const canary = session.getCanary()
    RequestHandler.makeRequest('POST', url, text, contentType, buildClientContext(), canary, succeeded, failed)
  })
}

export function isRemoteUrl(url: string): boolean {
  return /^https?:\/\//.test(url)
}

function buildClientContext(): string {
  const { manufacturer, model, platform, version, appVersion } = Device.information()
  const viewport = `${innerWidth}x${innerHeight}`
  return [`${manufacturer} ${model}`, platform, version, Application.name(), appVersion, viewport].join('|')
}

export function headerOf(response: NativeResponse, name: string): string | null {
  const header = Object.entries(response.headers ?? {}).find(([key]) => key.toLowerCase() === name)
  return header?.[1] ?? null
}

function keepServerTime(response: NativeResponse): void {
  const time = headerOf(response, 'server-timestamp')
  if (time) session.setLastServerResponseTimestamp(readDate(time))
}

/** The service checks the number of fields in front, where each element of a list counts as one. */
function formBody(fields: FormFields): string {
  const pairs = Object.entries(fields).flatMap(([name, value]) =>
    [value].flat().map((one) => `${encodeURIComponent(name)}=${encodeURIComponent(formText(one))}`),
  )
  return [`paramCount=${pairs.length}`, ...pairs].join('&')
}

function formText(value: FormValue): string {
  return value instanceof Date ? writeDate(value) : String(value ?? '')
}
