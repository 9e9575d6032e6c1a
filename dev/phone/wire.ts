/** What travels between the application's page and the phone around it, each as JSON text. */
export type ToPhone =
  | { call: number; service: string; action: string; values: unknown[] }
  /** The member touched the screen or a key. */
  | { active: true }

export type FromPhone =
  | { answer: number; ok: boolean; value: unknown }
  /** An event for the application's document, with what it carries. */
  | { event: string; details: Record<string, unknown> }
