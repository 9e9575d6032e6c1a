import type { Handler } from './events'

/**
 * Something a lower room needs of the application, which hands it in at launch with `Object.assign`. Read it through
 * the hook at each call. An operation that was never handed in says so by name.
 */
export function hook<T extends { [K in keyof T]: Handler }>(fullName: string): T {
  return new Proxy({} as T, {
    get: (assigned, name) =>
      Reflect.get(assigned, name) ??
      (() => {
        throw new Error(`${fullName}.${String(name)} is not implemented`)
      }),
  })
}
