/*
 * Checks the vault from both ends: the tests play the service with two key pairs made once
 * beforehand, and use Web Crypto directly to open what the phone encrypts and to sign what it
 * verifies. The later tests use keys that the vault keeps in storage, so they need a localStorage
 * to run in.
 */
import { beforeAll, expect, test } from 'vitest'
import { storage } from './storage'
import { encrypt, fill, hash, isSigned, makeBiometricKey, seal, sign, unseal } from './vault'

const oaep = { name: 'RSA-OAEP', hash: 'SHA-256' }
const ecdsa = { name: 'ECDSA', namedCurve: 'P-256', hash: 'SHA-256' }

const bytes = (base64: string) => Uint8Array.from(atob(base64), (character) => character.charCodeAt(0))
const utf8 = (text: string) => new TextEncoder().encode(text)

let service: { encryption: CryptoKeyPair; signing: CryptoKeyPair }
const publicJwk = (pair: CryptoKeyPair) => crypto.subtle.exportKey('jwk', pair.publicKey)

beforeAll(async () => {
  const size = { modulusLength: 2048, publicExponent: new Uint8Array([1, 0, 1]) }
  service = {
    encryption: await crypto.subtle.generateKey({ ...oaep, ...size }, true, ['encrypt', 'decrypt']),
    signing: await crypto.subtle.generateKey(ecdsa, true, ['sign', 'verify']),
  }
})

test('the service can read what the phone encrypts, and no two blocks are alike', async () => {
  // "{other}" has no secret, so fill leaves it as it stands. The "£" takes two bytes in UTF-8 and
  // would show up a wrong encoding.
  const text = fill('{"DeviceClid":"{clid}","Digits":"13£","Other":"{other}"}', { clid: 'C1' })
  const [first, second] = [
    await encrypt(text, await publicJwk(service.encryption)),
    await encrypt(text, await publicJwk(service.encryption)),
  ]

  // The RSA block holds 44 bytes: the AES key in the first 32, then the vector of 12, in the order
  // that encrypt joined them.
  const secret = new Uint8Array(await crypto.subtle.decrypt(oaep, service.encryption.privateKey, bytes(first.rsa)))
  const key = await crypto.subtle.importKey('raw', secret.slice(0, 32), 'AES-GCM', false, ['decrypt'])
  const opened = await crypto.subtle.decrypt({ name: 'AES-GCM', iv: secret.slice(32) }, key, bytes(first.aes))
  expect(new TextDecoder().decode(opened)).toBe('{"DeviceClid":"C1","Digits":"13£","Other":"{other}"}')
  expect([second.rsa, second.aes]).not.toEqual([first.rsa, first.aes])
})

test("accepts the service's signature over this text only", async () => {
  const signature = new Uint8Array(
    await crypto.subtle.sign(ecdsa, service.signing.privateKey, utf8('{"Version":"12"}')),
  )
  const text = btoa(String.fromCharCode(...signature))
  const key = await publicJwk(service.signing)
  expect(await isSigned('{"Version":"12"}', text, key)).toBe(true)
  expect(await isSigned('{"Version":"13"}', text, key)).toBe(false)
})

test('signs with the key it made, and not before', async () => {
  // A key left in storage would make the first sign answer a signature instead of null.
  storage.clear()
  expect(await sign('["C1"]')).toBeNull()
  const key = await makeBiometricKey()
  expect(await isSigned('["C1"]', (await sign('["C1"]'))!, key)).toBe(true)
})

test('reads its own cipher texts again, and refuses changed ones', async () => {
  const sealed = await seal('{"cache":"£"}')
  expect(await unseal(sealed)).toBe('{"cache":"£"}')
  // Four base64 characters stand for three bytes, so this changes the start of the vector. The
  // text then fails GCM's tag check, and decrypt rejects.
  await expect(unseal(`AAAA${sealed.slice(4)}`)).rejects.toThrow()
})

test('hashes to lower-case hexadecimal digits', async () => {
  expect(await hash('abc')).toBe('ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad')
})
