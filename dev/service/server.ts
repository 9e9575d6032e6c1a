import type { IncomingMessage, ServerResponse } from 'node:http'
import { publicKeys, signText } from './crypt'
import { BadRequest, readFields } from './fields'
import type { Member } from './member/member'
import { sampleMember } from './member/sample'
import { readStages, STAGES, storedFor } from './member/stages'
import { Refusal, toJson } from './operation'
import { redirectOf } from './operations/consents'
import { locking } from './proof'
import { findOperation, type Service, services } from './services'
import { endSessionsOn, hasReached, sessionOf } from './session'
import { bundlesFor, versionsOf } from './texts/bundles'

const LARGEST_BODY = 1_000_000

/** The sample member as each phone knows them. A test may bring a phone of its own, and is alone with the member there. */
const members = new Map<string, Member>()

const { customerNumber, security } = sampleMember()

/** What a developer needs to log in. */
export const welcome = [
  'A sample member to log in with:',
  `  customer number   ${customerNumber}`,
  `  passnumber        ${security.passnumber}`,
  `  one-time code     ${security.passcode}`,
  `  card-reader code  ${security.cardReaderCode}`,
  '',
  'A login leads straight to the accounts. To make it stop on the way, say where, and reload the phone:',
  `  curl -X POST '<address>/desk/reset?stages=${STAGES.join(',')}'`,
].join('\n')

/**
 * Plays the society's back end on the desk, for one sample member who lives until the server stops. The application
 * finds the main service under /service/ and the consent service under /consent/; /desk/ is for the phone beside it.
 */
export function service(request: IncomingMessage, response: ServerResponse, next: () => void): void {
  const [, root = '', path = '', query = ''] =
    /^\/(service|consent|desk)\/([^?]*)\??(.*)$/.exec(request.url ?? '') ?? []
  if (!root) return next()
  const answering =
    root === 'desk'
      ? onDesk(request, path, new URLSearchParams(query))
      : inService(request, services[root as keyof typeof services], path)
  answering.catch(failure).then(({ status, type = 'application/json', body }) => {
    response.writeHead(status, {
      'content-type': `${type}; charset=utf-8`,
      'cache-control': 'no-store',
      'content-signature': signText(body),
      'server-timestamp': new Date().toISOString(),
    })
    response.end(body)
  })
}

interface Reply {
  status: number
  type?: string
  body: string
}

async function onDesk(request: IncomingMessage, path: string, query: URLSearchParams): Promise<Reply> {
  const phone = headerOf(request, 'x-desk-phone')
  const member = memberWith(phone)
  switch (`${request.method} ${path}`) {
    case 'GET keys':
      return {
        status: 200,
        body: toJson({ ...publicKeys, versions: versionsOf(bundlesFor(member)), device: phoneOf(member) }),
      }
    case 'GET redirect':
      return { status: 200, type: 'text/plain', body: redirectOf(query.get('url') ?? '') }
    case 'POST reset':
      // Someone who has yet to register meets other screens than the member who has.
      members.set(phone, {
        ...sampleMember(),
        registered: query.get('registered') !== 'false',
        stages: readStages(query.get('stages') ?? ''),
      })
      endSessionsOn(phone)
      return { status: 200, body: toJson({ Success: true }) }
    default:
      throw new BadRequest(`There is no ${request.method} /desk/${path}.`, 404)
  }
}

function memberWith(phone: string): Member {
  const member = members.get(phone) ?? sampleMember()
  members.set(phone, member)
  return member
}

/** What the member's own phone holds. */
function phoneOf({ devices, stages }: Member) {
  return {
    guid: devices[0]?.guid,
    clid: 'clid-of-the-desk',
    nlid: 'nlid-of-the-desk',
    deviceId: 'phone-on-the-desk',
    stored: storedFor(stages),
  }
}

async function inService(request: IncomingMessage, of: Service, path: string): Promise<Reply> {
  const operation = findOperation(of, path)
  if (!operation) throw new BadRequest(`The service has no operation "${path}".`, 404)
  if (request.method !== 'POST') throw new BadRequest(`Operations are asked for with POST, not ${request.method}.`, 405)
  const fields = readFields(await readBody(request), request.headers['content-type'] ?? '')
  const phone = headerOf(request, 'x-desk-phone')
  const member = memberWith(phone)
  const session = sessionOf(headerOf(request, 'x-canary'), phone)
  if (!hasReached(session, operation.step)) {
    throw new BadRequest(`"${path}" needs a session that has come as far as "${operation.step}".`, 403)
  }
  const run = () => operation.run(fields, member, session)
  const ask = wishedChallenge(request, of)
  return { status: 200, body: toJson(ask ? { Success: false, ...ask(member, session, run) } : succeed(run())) }
}

function succeed(data: unknown) {
  return { Success: true, Data: data === undefined ? {} : data }
}

/** A test can have its next call challenged, or refused with the code of a message. */
function wishedChallenge(request: IncomingMessage, { challenge }: Service) {
  const [wish = '', code = ''] = headerOf(request, 'x-desk-next').split(' ')
  if (wish === '') return null
  if (wish === 'error' && code) throw locking(code)
  const ask = challenge[wish]
  if (!ask) throw new BadRequest(`"x-desk-next" is "challenge" or "error" with a code, not "${wish}".`)
  return ask
}

function failure(error: unknown): Reply {
  if (error instanceof Refusal) {
    return { status: 200, body: toJson({ Success: false, ErrorCode: error.code, Data: error.data }) }
  }
  if (error instanceof BadRequest) {
    return { status: error.status, body: toJson({ Success: false, Message: error.message }) }
  }
  console.error(error)
  return {
    status: 500,
    body: toJson({ Success: false, Message: 'The service on the desk has a fault; its output says where.' }),
  }
}

function headerOf(request: IncomingMessage, name: string): string {
  return [request.headers[name] ?? ''].flat().join()
}

async function readBody(request: IncomingMessage): Promise<string> {
  const chunks: Buffer[] = []
  let length = 0
  for await (const chunk of request) {
    length += chunk.length
    if (length > LARGEST_BODY) throw new BadRequest('The body is too large.', 413)
    chunks.push(chunk)
  }
  return Buffer.concat(chunks).toString()
}
