import type { Wording } from '#screen/fields'
import { build, pop01, User } from './entry'
import { fetchMessage, showMessage, textOf } from './show'

/** What is wrong with a value may be told by the code of a catalogued message. */
const isCode = (wording: Wording): wording is string => typeof wording === 'string' && /^M\d{3}$/.test(wording)

/** For a line below the value. */
export const inLine = (wording: Wording): Wording => (isCode(wording) ? textOf(wording) : wording)

/** Says in a dialog what is wrong with a value just given. */
export async function showInvalid(wording: Wording, dismissed: () => void): Promise<void> {
  const message = isCode(wording)
    ? await fetchMessage<string>(wording)
    : build('unknown', pop01(User, null, wording, { text: 'OK' }))
  showMessage(message, { primaryAfterCallback: dismissed })
}
