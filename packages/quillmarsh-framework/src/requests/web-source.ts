import { indicate } from './activity'
import { type RawReply, readEnvelope } from './envelope'

/** JSON that isn't the service's. */
export interface ExternalPath {
  externalWebRoot: string
  /** The path below it. */
  url: string
  headers?: Record<string, string>
  base64DecodeResponse?: boolean
}

/** In milliseconds. */
const PATIENCE = 20_000

/** What the browser itself reads, past the phone. The canary is for the service alone and never goes along. */
export const WebSource = {
  /** A file beside the application, written as an answer of the service. */
  file<T>({ path }: { path: string }): Promise<RawReply<T>> {
    return indicated(readFile(path) as Promise<RawReply<T>>)
  },

  externalPath<T>(source: ExternalPath): Promise<T> {
    return indicated(readExternal(source) as Promise<T>)
  },
}

function indicated<T>(work: Promise<T>): Promise<T> {
  indicate('Loading...', work)
  return work
}

async function readFile(path: string): Promise<RawReply> {
  const { text: responseText, signature } = await load(path, `Error loading ajax from file ${path}`)
  const envelope = readEnvelope(responseText)
  if (!envelope) throw new Error(`Failed to decode response from file ${path}`)
  if (!envelope.Success) throw new Error(`Error loading ajax from file ${path}`)
  return { data: envelope.Data ?? null, responseText, signature }
}

async function readExternal({ externalWebRoot, url, headers, base64DecodeResponse }: ExternalPath): Promise<unknown> {
  const address = externalWebRoot + url
  const { text } = await load(address, `Error calling external URL: ${address}`, headers)
  const answer = readEnvelope(base64DecodeResponse ? decodeBase64(text) : text)
  if (!answer) throw new Error(`Failed to decode response from ${address}`)
  return answer
}

async function load(address: string, fault: string, headers?: Record<string, string>) {
  try {
    const response = await fetch(address, { headers, credentials: 'omit', signal: AbortSignal.timeout(PATIENCE) })
    if (response.ok) return { text: await response.text(), signature: response.headers.get('content-signature') }
  } catch {
    // Told below, as an answer that says no.
  }
  throw new Error(fault)
}

/** Empty where it is none, which then can't be read either. */
function decodeBase64(text: string): string {
  try {
    return new TextDecoder().decode(Uint8Array.from(atob(text), (character) => character.charCodeAt(0)))
  } catch {
    return ''
  }
}
