/*
 * Answers requests under /service/, /consent/ and /desk/ and passes the others on to the next
 * handler. onDesk or inService turns a request into a Reply, failure does so with whatever they
 * throw, and service signs and sends the result. Members are kept by phone in one map, so what an
 * operation changes lasts until a reset replaces the member. A wish steered through the desk waits
 * for a call of its operation, and decides whether that call is delayed, failed, held back,
 * challenged or altered.
 */
import type { IncomingMessage, ServerResponse } from 'node:http'
import { setTimeout as pause } from 'node:timers/promises'
import { readNames } from './choice'
import { publicKeys, signText } from './crypt'
import { BadRequest, readFields, readJson } from './fields'
import type { Member } from './member/member'
import { sampleMember } from './member/sample'
import { specialMembers } from './member/special'
import { STAGES, storedFor } from './member/stages'
import { ProofNeeded, Refusal, toJson } from './operation'
import { FEATURES } from './operations/start'
import { locking } from './proof'
import { providerLinks, redirectOf } from './provider-requests'
import { findOperation, operationPaths, services } from './services'
import { endSessionsOn, hasReached, type ServiceName, sessionOf } from './session'
import { forgetWishes, merged, type SteeredCall, steer, type Trouble, takeWish, type Wish } from './steering'
import { bundlesFor, versionsOf } from './texts/bundles'

/**
 * Counted in bytes, summed over the chunks that readBody receives.
 */
const LARGEST_BODY = 1_000_000

/** The sample member as each phone knows them. A test may bring a phone of its own, and is alone with the member there. */
const members = new Map<string, Member>()

/**
 * This copy only feeds the welcome text; the phones get their own members from memberWith.
 */
const { customerNumber, security } = sampleMember()

/** What a developer needs to log in. */
export const welcome = [
  'A sample member to log in with:',
  `  customer number   ${customerNumber}`,
  `  passnumber        ${security.passnumber}`,
  `  one-time code     ${security.passcode}`,
  `  card-reader code  ${security.cardReaderCode}`,
  '',
  '"Switches" beside the phone choose other members, where a login stops, and what the service answers next.',
].join('\n')

/**
 * Plays the society's back end on the desk, for one sample member who lives until the server stops. The application
 * finds the main service under /service/ and the consent service under /consent/; /desk/ is for the phone beside it.
 */
export function service(request: IncomingMessage, response: ServerResponse, next: () => void): void {
  // "/service/Security/Logout/Logout?a=1" gives the root "service", the path
  // "Security/Logout/Logout" and the query "a=1". Without a match the root stays empty and the
  // request goes on to next.
  const [, root = '', path = '', query = ''] =
    /^\/(service|consent|desk)\/([^?]*)\??(.*)$/.exec(request.url ?? '') ?? []
  if (!root) return next()
  // Both are async functions, so even what they throw before their first await arrives as a
  // rejection and ends in failure.
  const answering = root === 'desk' ? onDesk(request, path, query) : inService(request, root as ServiceName, path)
  answering.catch(failure).then(({ status, type = 'application/json', body }) => {
    // The body is text by now, so the signature covers exactly the characters that are sent.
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

async function onDesk(request: IncomingMessage, path: string, search: string): Promise<Reply> {
  checkOrigin(request)
  const query = new URLSearchParams(search)
  const phone = headerOf(request, 'x-desk-phone')
  const member = memberWith(phone)
  switch (`${request.method} ${path}`) {
    case 'GET keys':
      // Set at each reading of the keys, before the bundles are chosen for this member; without
      // "fallback=on" it is switched off again.
      member.usesFallback = query.get('fallback') === 'on'
      return done({ ...publicKeys, versions: versionsOf(bundlesFor(member)), device: phoneOf(member) })
    case 'GET card':
      // A missing index counts as 0, the first card, because Number(null) is 0. An index beyond
      // the cards leaves the digits undefined.
      return done({ digits: member.cards[Number(query.get('index'))]?.number.slice(-4) })
    case 'GET choices':
      return done({ ...choices, operations: operationPaths(), links: providerLinks })
    case 'GET redirect':
      return { status: 200, type: 'text/plain', body: redirectOf(query.get('url') ?? '') }
    case 'POST next':
      steer(phone, readSteeredCall(await readBody(request)))
      return done({ Success: true })
    case 'POST reset':
      // The new member is built first: if that throws, the old member, the sessions and the wishes
      // all stay as they were.
      members.set(phone, memberFor(query))
      endSessionsOn(phone)
      forgetWishes(phone)
      return done({ Success: true })
    default:
      throw new BadRequest(`There is no ${request.method} /desk/${path}.`, 404)
  }
}

/** What the phone's switches and a reset choose from. */
const choices = { member: Object.keys(specialMembers), stages: STAGES, off: FEATURES }

/** Names who the member is beside the sample member, where their login stops, and what the society has switched off. */
function memberFor(query: URLSearchParams): Member {
  const { stages, off } = choices
  const member = sampleMember()
  member.stages = new Set(readNames(query.get('stages'), stages))
  member.featuresOff = new Set(readNames(query.get('off'), off))
  // Runs after the stages and features are set, and each chosen change works on the same member,
  // on top of those before it.
  for (const name of readNames(query.get('member'), choices.member)) specialMembers[name]!(member)
  return member
}

/**
 * Stores a new member at once, so that later calls from the phone find the same object with its
 * changes. Requests without the phone header share the member under the empty name.
 */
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

function readSteeredCall(body: string): SteeredCall {
  // Only the path is checked here; the cast takes the other fields as they came.
  const call = readJson(body)
  if (!operationPaths().includes(String(call.path))) throw new BadRequest(`No service has an operation "${call.path}".`)
  return call as unknown as SteeredCall
}

async function inService(request: IncomingMessage, name: ServiceName, path: string): Promise<Reply> {
  if (!findOperation(services[name], path)) throw new BadRequest(`The service has no operation "${path}".`, 404)
  if (request.method !== 'POST') throw new BadRequest(`Operations are asked for with POST, not ${request.method}.`, 405)
  checkOrigin(request)
  const body = await readBody(request)
  const phone = headerOf(request, 'x-desk-phone')
  // Taken only after the checks and the reading of the body, so a request turned away by them uses
  // up no wish.
  const wish = takeWish(phone, path)
  if (wish.delay) await pause(wish.delay)
  // The operation is not run at all, unlike with "lose", where it is carried out and only its
  // answer goes missing.
  if (wish.fail) return troubles[wish.fail]
  // Nothing is looked up until this is called. A request held back therefore meets the member and
  // session as they are when it arrives, and may be refused by then.
  const answer = () => answerTo(request, name, path, body, wish)
  if (wish.late) {
    // With true it waits for the next call of its own operation, otherwise for the one named. The
    // phone is told "offline" meanwhile.
    late.set(`${phone} ${wish.late === true ? path : wish.late}`, answer)
    return troubles.offline
  }
  try {
    // The answer is worked out before the finally block runs, so the late request takes effect
    // after this one, even when this one throws.
    return answer()
  } finally {
    arrive(`${phone} ${path}`)
  }
}

/** Requests that are still on their way, by phone and the operation that they come after. */
const late = new Map<string, () => Reply>()

/** Nobody hears what has become of it. */
function arrive(call: string): void {
  const answer = late.get(call)
  // Removed before it runs, so that it arrives only once.
  late.delete(call)
  try {
    answer?.()
  } catch {
    // It was refused.
  }
}

function answerTo(request: IncomingMessage, name: ServiceName, path: string, body: string, wish: Wish): Reply {
  const service = services[name]
  const operation = findOperation(service, path)!
  const phone = headerOf(request, 'x-desk-phone')
  const fields = readFields(body, request.headers['content-type'] ?? '')
  const member = memberWith(phone)
  const session = sessionOf(name, headerOf(request, 'x-canary'), phone)
  // Steered refusals and answers come after this check, so they too need a session that has come
  // far enough.
  if (!hasReached(session, operation.step)) {
    throw new BadRequest(`"${path}" needs a session that has come as far as "${operation.step}".`, 403)
  }
  // Without data the refusal carries the lock duration of 30 minutes; null counts as data and is
  // passed on.
  if (wish.refuse) throw wish.data === undefined ? locking(wish.refuse) : new Refusal(wish.refuse, wish.data)
  // A steered code or data replaces the operation, which is not run.
  if (wish.code || wish.data !== undefined)
    return done({ Success: true, ErrorCode: wish.code, Data: wish.data ?? null })
  // Written at every call that gets here, so that no verdict is left over from an earlier one.
  session.verdict = wish.result ?? null
  const run = () => operation.run(fields, member, session)
  // A steered challenge wraps the operation without running it; an operation may also return a
  // ProofNeeded by itself, which then gets the "strong" challenge.
  const answer = wish.challenge ? new ProofNeeded(run) : run()
  if (answer instanceof ProofNeeded) {
    const challenge = service.challenge[wish.challenge ?? 'strong'](member, session, answer.proceed)
    return done({ Success: false, ...challenge })
  }
  const data = answer === undefined ? {} : answer
  // Merging works on a copy parsed from the JSON text, so the member's own objects stay unchanged
  // and the wish meets the values in the form the phone receives.
  const Data = wish.merge !== undefined ? merged(JSON.parse(toJson(data)), wish.merge) : data
  return wish.lose ? troubles[wish.lose] : done({ Success: true, Data })
}

function done(body: unknown): Reply {
  return { status: 200, body: toJson(body) }
}

/** The phone on the desk takes two of the statuses for its own findings: nobody wants to wait for a real time-out. */
const troubles: Record<Trouble, Reply> = {
  fails: { status: 500, body: '' },
  throttled: { status: 503, body: '' },
  offline: { status: 502, body: '' },
  timesOut: { status: 504, body: '' },
  rejected: {
    status: 200,
    type: 'text/html',
    body: '<html><body>Request Rejected. Your support ID is: 4815162342</body></html>',
  },
  broken: { status: 200, body: '{"Success":true,"Data":{"Gree' },
}

function failure(error: unknown): Reply {
  // A refusal is an ordinary answer with status 200; only its Success and ErrorCode tell the
  // phone.
  if (error instanceof Refusal) return done({ Success: false, ErrorCode: error.code, Data: error.data })
  if (error instanceof BadRequest) {
    return { status: error.status, body: toJson({ Success: false, Message: error.message }) }
  }
  console.error(error)
  return {
    status: 500,
    body: toJson({ Success: false, Message: 'The service on the desk has a fault; its output says where.' }),
  }
}

/** A page from elsewhere has no business here, though the browser would let it ask. */
function checkOrigin({ headers }: IncomingMessage): void {
  if (headers.origin && headers.origin.replace(/^https?:../, '') !== headers.host) {
    throw new BadRequest(`The service doesn't answer ${headers.origin}.`, 403)
  }
}

function headerOf(request: IncomingMessage, name: string): string {
  // Node gives a text, a list or nothing for a header; this makes one text of it, empty when it is
  // missing.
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
  // Joined before decoding, because a character of several bytes may be split between two chunks.
  return Buffer.concat(chunks).toString()
}
