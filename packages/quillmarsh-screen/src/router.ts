export type Query = Record<string, string | undefined>

export interface RecognisedRoute<Target> {
  /** The path as it was opened, without its query. */
  url: string
  target: Target
  /** The path's own values, then the query. */
  args: [...string[], Query]
  hasQuery: boolean
}

/** Knows which target answers a route such as `message/:messageCode`. The first pattern that fits wins. */
export class QueryRouter<Target> {
  readonly #routes: { pattern: RegExp; target: Target }[] = []

  connect(pattern: string, target: Target): void {
    const segments = pattern.split('/').map((segment) => (segment.startsWith(':') ? '([^/]+)' : escape(segment)))
    this.#routes.push({ pattern: new RegExp(`^${segments.join('/')}$`), target })
  }

  recognize(route: string): RecognisedRoute<Target> | null {
    const mark = route.indexOf('?')
    const url = mark < 0 ? route : route.slice(0, mark)
    for (const { pattern, target } of this.#routes) {
      const found = pattern.exec(url)
      if (!found) continue
      const query = readQuery(mark < 0 ? '' : route.slice(mark + 1))
      return {
        url,
        target,
        args: [...found.slice(1).map(decodeURIComponent), query],
        hasQuery: Object.keys(query).length > 0,
      }
    }
    return null
  }
}

const escape = (text: string) => text.replace(/[.*+?^${}()|[\]\\]/g, '\\$&')

/** A name without "=" has no value; a later pair replaces an earlier one; "+" stays a plus. */
export function readQuery(text: string): Query {
  const query: Query = {}
  for (const [, name, value] of text.matchAll(/([^=&]+)(?:=([^&]*))?/g)) {
    query[decodeURIComponent(name!)] = value === undefined ? undefined : decodeURIComponent(value)
  }
  return query
}
