import { wordingOf } from '#framework/cms'
import { type Message, MessageType } from '#framework/message'
import type { Wording } from '#screen/fields'
import { fetchMessage, showMessage, textOf } from './show'

/** What is wrong with a value may be told by the code of a catalogued message. */
const isCode = (wording: Wording): wording is string => typeof wording === 'string' && /^M\d{3}$/.test(wording)

/** For a line below the value. */
export const inLine = (wording: Wording): Wording => (isCode(wording) ? textOf(wording) : wording)

/** Says in a dialog what is wrong with a value just given. */
export async function showInvalid(wording: Wording, dismissed: () => void): Promise<void> {
  const message = isCode(wording) ? await fetchMessage<string>(wording) : saying(wording)
  showMessage(message, { primaryAfterCallback: dismissed })
}

/** In no need of the catalogue, which comes later than the first field. */
const saying = (wording: Wording): Message => ({
  type: MessageType.POP01,
  config: { text: wordingOf(wording), category: 'user', errorCode: 'unknown', primaryButton: { text: 'OK' } },
})
