import type { Wording } from '#screen/fields'
import { build, pop01, User } from './entry'
import { fetchMessage, showMessage } from './show'

/** Says in a dialog what is wrong with a value just given. The wording may be the code of a catalogued message. */
export async function showInvalid(wording: Wording, dismissed: () => void): Promise<void> {
  const isCode = typeof wording === 'string' && /^M\d{3}$/.test(wording)
  const message = isCode
    ? await fetchMessage<string>(wording)
    : build('unknown', pop01(User, null, wording, { text: 'OK' }))
  showMessage(message, { primaryAfterCallback: dismissed })
}
