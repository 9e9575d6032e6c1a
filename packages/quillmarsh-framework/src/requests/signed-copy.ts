import { LocalStorage, Security } from '../external'
import { indicate } from './activity'
import { type RawReply, readEnvelope } from './envelope'

/**
 * An answer of the service as the phone keeps it between runs: its signature, a comma and its text, byte for byte. The
 * phone verifies the signature at each reading, and before it keeps one.
 */
export const SignedCopy = {
  /** The copy under the key, in the shape of a fresh answer, or null when there is none that can be read. */
  read<T>(key: string): Promise<RawReply<T> | null> {
    const copy = readStored(key)
    indicate('Loading...', copy)
    return copy as Promise<RawReply<T> | null>
  },

  write(key: string, signature: string, content: string): Promise<void> {
    const written = new Promise<void>((resolve, reject) => {
      const failed = () => reject(new Error('Error saving to local storage.'))
      LocalStorage.storeString([key, `${signature},${content}`], () => resolve(), failed)
    })
    indicate('Loading...', written)
    return written
  },

  /** Gives back an answer whose signature the phone confirms. */
  verify<T>(reply: RawReply<T>): Promise<RawReply<T>> {
    return new Promise((resolve, reject) => {
      const failed = () => reject(new Error('Cache signature verification failed.'))
      Security.verifySignature([reply.responseText, reply.signature ?? ''], () => resolve(reply), failed)
    })
  },
}

async function readStored(key: string): Promise<RawReply | null> {
  const stored = await new Promise<string | null>((resolve, reject) => {
    const failed = () => reject(new Error('Error loading from local storage.'))
    LocalStorage.getStoredString([key], resolve, failed)
  })
  const [signature, responseText] = splitAtComma(stored ?? '')
  const envelope = readEnvelope(responseText)
  if (!envelope) return null
  return SignedCopy.verify({ data: envelope.Data ?? null, responseText, signature })
}

/** Without a comma everything is the answer's text. */
function splitAtComma(stored: string): [string, string] {
  const comma = stored.indexOf(',')
  return [stored.slice(0, Math.max(comma, 0)), stored.slice(comma + 1)]
}
