const PREFIX = 'phone:'

export const DEVICE_GUID = 'MOBILE DEVICE GUID'

/** The phone's protected storage, in the browser's: a place to keep things, no protection. */
export const storage = {
  get: (key: string): string => localStorage.getItem(PREFIX + key) ?? '',
  set: (key: string, text: string): void => localStorage.setItem(PREFIX + key, text),
  remove: (key: string): void => localStorage.removeItem(PREFIX + key),
  clear(): void {
    for (const key of Object.keys(localStorage)) if (key.startsWith(PREFIX)) localStorage.removeItem(key)
  },
}
