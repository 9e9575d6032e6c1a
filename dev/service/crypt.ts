import {
  createDecipheriv,
  createHash,
  createPublicKey,
  generateKeyPairSync,
  type JsonWebKey,
  privateDecrypt,
  sign,
  verify,
} from 'node:crypto'

/** Made anew at every start: nothing that a phone encrypted or checked with them outlives the service. */
const encryption = generateKeyPairSync('rsa', { modulusLength: 2048 })
const signing = generateKeyPairSync('ec', { namedCurve: 'P-256' })

export const publicKeys = {
  encryption: encryption.publicKey.export({ format: 'jwk' }),
  signing: signing.publicKey.export({ format: 'jwk' }),
}

const KEY_LENGTH = 32
const IV_LENGTH = 12
const TAG_LENGTH = 16

/**
 * Reads what a phone encrypted: the first block holds, for RSA-OAEP with SHA-256, an AES key followed by its
 * initialisation vector; the second the JSON text under AES-GCM, its tag last. Throws when anything does not fit.
 */
export function decrypt(rsaBlock: string, aesBlock: string): unknown {
  const secret = privateDecrypt({ key: encryption.privateKey, oaepHash: 'sha256' }, Buffer.from(rsaBlock, 'base64'))
  if (secret.length !== KEY_LENGTH + IV_LENGTH) throw new Error('The RSA block holds no key and vector.')
  const sealed = Buffer.from(aesBlock, 'base64')
  const decipher = createDecipheriv('aes-256-gcm', secret.subarray(0, KEY_LENGTH), secret.subarray(KEY_LENGTH), {
    authTagLength: TAG_LENGTH,
  })
  decipher.setAuthTag(sealed.subarray(-TAG_LENGTH))
  return JSON.parse(Buffer.concat([decipher.update(sealed.subarray(0, -TAG_LENGTH)), decipher.final()]).toString())
}

/** Base64 of the two numbers of an ECDSA signature with SHA-256, which is how browsers check one. */
export function signText(text: string): string {
  return sign('sha256', Buffer.from(text), { key: signing.privateKey, dsaEncoding: 'ieee-p1363' }).toString('base64')
}

/** Checks such a signature against a phone's own key. */
export function isSignedBy(key: JsonWebKey, text: string, signature: string): boolean {
  const publicKey = createPublicKey({ key, format: 'jwk' })
  return verify(
    'sha256',
    Buffer.from(text),
    { key: publicKey, dsaEncoding: 'ieee-p1363' },
    Buffer.from(signature, 'base64'),
  )
}

export function sha256(text: string): string {
  return createHash('sha256').update(text).digest('hex')
}
