import { storage } from './storage'

/** What the service tells a phone on the desk: its public keys, and what an enrolled phone of the sample member holds. */
export interface DeskKeys {
  encryption: JsonWebKey
  signing: JsonWebKey
  /** The versions of the content bundles. */
  versions: Record<string, string>
  device: {
    guid: string
    clid: string
    nlid: string
    deviceId: string
    /** What the application has kept on the enrolled phone, by key. */
    stored: Record<string, string>
  }
}

const ECDSA = { name: 'ECDSA', namedCurve: 'P-256' }
const SIGNATURE = { name: 'ECDSA', hash: 'SHA-256' }
const IV_LENGTH = 12

const BIOMETRIC_KEY = 'biometric key'
const LOCAL_KEY = 'local key'

export interface Blocks {
  rsa: string
  aes: string
}

/** Replaces "{clid}" and its like by what only the phone knows. */
export function fill(payload: string, secrets: Record<string, string>): string {
  return payload.replace(/\{(\w+)\}/g, (placeholder, name) => secrets[name] ?? placeholder)
}

/** Encrypts for the service: a fresh key and vector under the service's public key, and the text under them. */
export async function encrypt(text: string, serviceKey: JsonWebKey): Promise<Blocks> {
  const key = crypto.getRandomValues(new Uint8Array(32))
  const iv = crypto.getRandomValues(new Uint8Array(IV_LENGTH))
  const algorithm = { name: 'RSA-OAEP', hash: 'SHA-256' }
  const publicKey = await crypto.subtle.importKey('jwk', serviceKey, algorithm, false, ['encrypt'])
  return {
    rsa: toBase64(await crypto.subtle.encrypt(algorithm, publicKey, joined(key, iv))),
    aes: toBase64(await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, await aesKey(key), bytesOf(text))),
  }
}

export async function isSigned(text: string, signature: string, serviceKey: JsonWebKey): Promise<boolean> {
  const publicKey = await crypto.subtle.importKey('jwk', serviceKey, ECDSA, false, ['verify'])
  return crypto.subtle.verify(SIGNATURE, publicKey, fromBase64(signature), bytesOf(text))
}

export async function hash(text: string): Promise<string> {
  const digest = new Uint8Array(await crypto.subtle.digest('SHA-256', bytesOf(text)))
  return Array.from(digest, (byte) => byte.toString(16).padStart(2, '0')).join('')
}

/** Makes the key that signs once a finger or face was recognised, and answers its public half. */
export async function makeBiometricKey(): Promise<JsonWebKey> {
  const { privateKey, publicKey } = await crypto.subtle.generateKey(ECDSA, true, ['sign', 'verify'])
  storage.set(BIOMETRIC_KEY, JSON.stringify(await crypto.subtle.exportKey('jwk', privateKey)))
  return crypto.subtle.exportKey('jwk', publicKey)
}

/** Null while the phone has no such key. */
export async function sign(text: string): Promise<string | null> {
  const stored = storage.get(BIOMETRIC_KEY)
  if (!stored) return null
  const key = await crypto.subtle.importKey('jwk', JSON.parse(stored), ECDSA, false, ['sign'])
  return toBase64(await crypto.subtle.sign(SIGNATURE, key, bytesOf(text)))
}

/** Encrypts what stays on the phone. */
export async function seal(text: string): Promise<string> {
  const iv = crypto.getRandomValues(new Uint8Array(IV_LENGTH))
  const sealed = await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, await localKey(), bytesOf(text))
  return toBase64(joined(iv, new Uint8Array(sealed)))
}

export async function unseal(sealed: string): Promise<string> {
  const bytes = fromBase64(sealed)
  const algorithm = { name: 'AES-GCM', iv: bytes.subarray(0, IV_LENGTH) }
  return new TextDecoder().decode(await crypto.subtle.decrypt(algorithm, await localKey(), bytes.subarray(IV_LENGTH)))
}

function localKey(): Promise<CryptoKey> {
  if (!storage.get(LOCAL_KEY)) storage.set(LOCAL_KEY, toBase64(crypto.getRandomValues(new Uint8Array(32))))
  return aesKey(fromBase64(storage.get(LOCAL_KEY)))
}

function aesKey(bytes: Uint8Array<ArrayBuffer>): Promise<CryptoKey> {
  return crypto.subtle.importKey('raw', bytes, 'AES-GCM', false, ['encrypt', 'decrypt'])
}

function bytesOf(text: string): Uint8Array<ArrayBuffer> {
  return new TextEncoder().encode(text)
}

function joined(...parts: Uint8Array[]): Uint8Array<ArrayBuffer> {
  return Uint8Array.from(parts.flatMap((part) => [...part]))
}

function toBase64(bytes: ArrayBuffer | Uint8Array): string {
  return btoa(Array.from(new Uint8Array(bytes), (byte) => String.fromCharCode(byte)).join(''))
}

function fromBase64(text: string): Uint8Array<ArrayBuffer> {
  return Uint8Array.from(atob(text), (character) => character.charCodeAt(0))
}
