/*
 * Runs the service on a local port and talks to it over HTTP as the phone does, so that tests go
 * through real requests. Creating a `TestPhone` starts the server and registers the hooks that
 * reset it before each test. A reset fetches the keys and makes a new canary, and the sealed login
 * payloads are built from both. Requests go through `form` or `json` into `post`. The phone logs
 * in before the member, because its answer says which digits the member must send.
 */
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { afterAll, beforeEach, expect } from 'vitest'
import { securityHashText } from '#model/payments/security-hash'
import type { WireRecord } from '#screen/record'
import { type DeskKeys, encrypt, hash } from '../phone/vault'
import type { SpecialMember } from './member/special'
import { service, welcome } from './server'

// biome-ignore lint/suspicious/noExplicitAny: tests read answers as they come
export type Json = any

/**
 * Read from the welcome text, so the tests type whatever passnumber it announces. If the pattern
 * finds nothing, `exec` gives null and importing this module throws.
 */
export const PASSNUMBER = /passnumber\s+(\d+)/.exec(welcome)![1]!
export const FORM = 'application/x-www-form-urlencoded'
/**
 * Goes to the service sealed in `phoneLogin` and into the text that `hashed` hashes, so both must
 * use the same value.
 */
const PAYMENT_TOKEN = 'a token only this phone knows'
const CODE_OF_ZERO = 48

/** Speaks to a service of its own as a phone does. Each test begins with the sample member as new. */
export class TestPhone {
  readonly address: string
  /**
   * Undefined until the first `beforeEach` has run: read it inside a test, not while the suite is
   * being set up.
   */
  keys!: DeskKeys
  canary = ''

  /**
   * Call this at the top of a test file or in a `describe`, since it registers hooks with the
   * suite being collected.
   */
  constructor() {
    // Without a port, `listen` takes any free one, so test files running side by side don't
    // collide.
    const server = createServer((request, response) =>
      service(request, response, () => response.writeHead(404).end('not the service')),
    ).listen()
    this.address = `http://localhost:${(server.address() as AddressInfo).port}`
    afterAll(() => void server.close())
    beforeEach(() => this.reset())
  }

  /**
   * An array in a template string is joined with commas, the form that `readNames` splits; with no
   * arguments the parameter is empty.
   */
  async reset(...member: SpecialMember[]): Promise<void> {
    const reset = await fetch(`${this.address}/desk/reset?member=${member}`, { method: 'POST' })
    expect(reset.status).toBe(200)
    this.keys = await (await fetch(`${this.address}/desk/keys`)).json()
    this.canary = crypto.randomUUID()
  }

  post = (path: string, body: string, type: string, headers = {}): Promise<Response> => {
    // The caller's headers come last and so can replace the canary or the type, but only under the
    // same lower-case name: another spelling would be sent in addition.
    const all = { 'content-type': type, 'x-canary': this.canary, ...headers }
    return fetch(`${this.address}${path}`, { method: 'POST', headers: all, body })
  }

  /**
   * The status is not looked at. An answer that isn't JSON, such as the 404 text above, rejects
   * the promise.
   */
  form = async (path: string, fields: FormValues = {}, root = 'service'): Promise<Json> => {
    return (await this.post(`/${root}/${path}`, formBody(fields), FORM)).json()
  }

  json = async (path: string, record: object, root = 'service'): Promise<Json> => {
    return (await this.post(`/${root}/${path}`, JSON.stringify(record), 'application/json')).json()
  }

  /** Sends a record under the hash that the phone would make. */
  async hashed(path: string, record: WireRecord & { SecurityHash: string }): Promise<Json> {
    // Written into the caller's own record, and before `json` turns it into text.
    record.SecurityHash = await hash(securityHashText(record, PAYMENT_TOKEN))
    return this.json(path, record)
  }

  async sealed(payload: object) {
    // `decrypt` opens the first block for the key and vector, and the second with those.
    const { rsa, aes } = await encrypt(JSON.stringify(payload), this.keys.encryption)
    return { RsaEncryptedBlock: rsa, AesEncryptedBlock: aes }
  }

  async phoneLogin(root = 'service'): Promise<Json> {
    const { guid: DeviceGuid, clid: DeviceClid, nlid: DeviceNlid, deviceId: DeviceId } = this.keys.device
    const phone = {
      DeviceGuid,
      DeviceClid,
      DeviceNlid,
      DeviceId,
      PaymentToken: PAYMENT_TOKEN,
      ServerCanary: this.canary,
    }
    return this.json('Security/LoginWithGuid/LoginWithGuid', { ...(await this.sealed(phone)), TourVersion: 1 }, root)
  }

  async memberLogin(SubmittedPassNumberDigits: number[], root = 'service'): Promise<Json> {
    const proof = { SubmittedPassNumberDigits, ServerCanary: this.canary, DeviceGuid: this.keys.device.guid }
    const blocks = await this.sealed(proof)
    return this.form('Security/Login/SCALogin', { ...blocks, LoginOption: 'Passnumber', ClientSessionId: '' }, root)
  }

  async logIn(root = 'service'): Promise<void> {
    const { Data } = await this.phoneLogin(root)
    // The positions are taken from this very answer, since the digits asked for can differ from
    // one login to the next.
    const digits = digitsAt(Data.PassnumberFactorDetails.Positions)
    expect(await this.memberLogin(digits, root)).toMatchObject({ Success: true })
  }

  /** Answers a challenge with the passnumber, and gives back what the waiting call answers. */
  async prove({ ScaChallenge }: Json, passnumber = PASSNUMBER, transactionId?: string): Promise<Json> {
    const { TransactionId, PassnumberFactor } = ScaChallenge.ScaDetails.AuthenticationMethodsAndFactors
    const proof = {
      submittedPassNoDigits: digitsAt(PassnumberFactor.Positions, passnumber),
      guid: this.keys.device.guid,
      transactionId: transactionId ?? TransactionId,
    }
    const path = 'Security/AuthenticateUsingSca/AuthenticateChallenge'
    return this.form(path, { ...(await this.sealed(proof)), AuthenticationFactor: '2' })
  }
}

type FormValues = Record<string, string | number | boolean>

export function formBody(fields: FormValues): string {
  // `readForm` wants the count first and without itself: `{ a: 1, b: true }` becomes
  // `paramCount=2&a=1&b=true`.
  const pairs = Object.entries(fields).map(([name, value]) => [name, String(value)])
  return String(new URLSearchParams([['paramCount', String(pairs.length)], ...pairs]))
}

/** What the member types at the positions asked for. */
export function digitsAt(positions: number[], passnumber = PASSNUMBER): number[] {
  // Positions arrive as character codes and digits leave as character codes. A position of 51
  // stands for "3": 51 - 48 - 1 = 2, the index of the third digit, and if that digit is 7 the
  // result is 55. A position past the end gives NaN.
  return positions.map((position) => passnumber.charCodeAt(position - CODE_OF_ZERO - 1))
}
