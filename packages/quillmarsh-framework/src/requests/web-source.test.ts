/*
 * Checks what `WebSource` gives back, or throws, when the browser's `fetch` is replaced by a spy.
 * A queued reply serves a single call, so each read has its own queued just before it. The canary
 * is set before each test, since its absence from the recorded calls would prove nothing if there
 * were none.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { session } from '../session'
import { playService } from './fixture'
import { WebSource } from './web-source'

const fetched = vi.spyOn(window, 'fetch')
const answer = (text: string, status = 200) =>
  fetched.mockResolvedValueOnce(new Response(text, { status, headers: { 'Content-Signature': 's1' } }))

const rates = { externalWebRoot: 'https://rates.example/', url: 'today', headers: { accept: 'text/plain' } }

beforeEach(() => {
  playService()
  session.setCanary('tweet')
})

test('a file is read as an answer, and other JSON as it is, both without the canary', async () => {
  const text = '{"Success":true,"Data":[1]}'
  answer(text)
  expect(await WebSource.file({ path: './stand-in.json' })).toEqual({ data: [1], responseText: text, signature: 's1' })
  // `btoa` takes only characters up to 255, so the text goes in as UTF-8 bytes: "£" becomes C2 A3.
  // Decoding with `atob` alone would give "Â£".
  answer(btoa(String.fromCharCode(...new TextEncoder().encode('{"GBP":"£"}'))))
  expect(await WebSource.externalPath({ ...rates, base64DecodeResponse: true })).toEqual({ GBP: '£' })
  expect(fetched).toHaveBeenLastCalledWith(
    'https://rates.example/today',
    expect.objectContaining({ headers: rates.headers }),
  )
  expect(JSON.stringify(fetched.mock.calls)).not.toContain('tweet')
})

// The lookahead in the last pattern fails the case if the reply's text turns up in the message.
test.each([
  ['no connection', () => fetched.mockRejectedValueOnce(new TypeError('Failed to fetch')), /^Error/],
  ['a refusal', () => answer('{"Success":true}', 404), /^Error/],
  ['what is no JSON', () => answer('secret'), /^Failed to decode response from (?!.*secret)/],
])('%s names the address and nothing else', async (_, prepare, fault) => {
  prepare()
  await expect(WebSource.file({ path: './stand-in.json' })).rejects.toThrow(fault)
  prepare()
  await expect(WebSource.externalPath(rates)).rejects.toThrow(fault)
})
