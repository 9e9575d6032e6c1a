import { WireRecord } from '#screen/record'
import { session } from '../session'
import { requestEvents } from './activity'
import type { RequestConfig } from './envelope'
import { ApiRequest } from './request'

let webRoot: string | null = null

export const APIFactory = {
  /**
   * Makes a request. With an expiry (null: never) its answer can be kept, and whoever asks the same again in this login
   * shares it. Everything else lives as long as its call, so that no credential stays behind in the session.
   */
  create<T>(config: RequestConfig, expiry?: number | null): ApiRequest<T> {
    const request = new ApiRequest<T>(`${webRoot}${config.url}`, config, expiry ?? null)
    if (expiry === undefined || config.data instanceof WireRecord) return request
    const shared = session.get('apiInstanceMap') ?? new Map()
    session.set('apiInstanceMap', shared)
    const key = JSON.stringify([config.url, config.data, config.model?.fullName, config.store?.fullName])
    if (!shared.has(key)) shared.set(key, request)
    return shared.get(key) as ApiRequest<T>
  },

  getWebRoot: () => webRoot,

  /** The address that every path is put behind. It ends in "/". */
  setWebRoot(root: string): void {
    webRoot = root
  },

  on: requestEvents.on.bind(requestEvents),
}
