/** What a phone keeps once its member has met all the questions between the login and the accounts. */
const passed = {
  'APPLE PAY PROMPT SEEN': 'true',
  'PAPERLESS PROMPT DATE': '',
  'PhoneNumber Prompt Status': 'true',
  'PUSH SETUP SEEN': 'true',
}

/** Stages that a login can be made to stop at, by their names in the journey, with what the phone keeps until then. */
const stages = {
  TermsAndConditions: {},
  /** On a phone that recognises somebody. */
  BiometrySetup: { 'TOUCH ID ACTIVATED': '' },
  RequestPush: { 'PUSH SETUP SEEN': '' },
  DeviceMessaging: {},
  BroadcastMessage: {},
  /** The question for the phone number follows it. */
  PaperlessPrompt: { 'PAPERLESS PROMPT DATE': '0' },
  ApplePayPrompt: { 'APPLE PAY PROMPT SEEN': '' },
}

export type Stage = keyof typeof stages
export const STAGES = Object.keys(stages) as Stage[]

/** What the phone keeps for a login that stops at these. */
export function storedFor(asked: ReadonlySet<Stage>): Record<string, string> {
  return Object.assign({}, passed, ...[...asked].map((name) => stages[name]))
}
