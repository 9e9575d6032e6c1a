import { codeOf } from '#framework/requests/failure'
import { showMessage } from '#messages/show'

/** Tells what these codes say within the journey, so that the way back stays. Other failures are told as everywhere. */
export function tellHere(
  error: unknown,
  ...codes: ('M242' | 'M243' | 'M244' | 'M245' | 'M251' | 'M252' | 'M255' | 'M414')[]
): void {
  const code = codes.find((one) => one === codeOf(error))
  if (!code) throw error
  showMessage(code)
}
