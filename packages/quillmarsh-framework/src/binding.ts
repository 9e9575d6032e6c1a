import { html, Markup } from '#screen/markup'
import { formatters } from './formatters'

/** Anything whose values are read by name: a view model, a record, or a plain object's wrapper. */
export interface Source {
  get(name: string): unknown
}

interface Placeholder {
  path: readonly string[]
  negated: boolean
  formatter: string | null
  args: readonly unknown[]
}

/** A binding as read from its text: one path whose value is taken as it is, or a text with placeholders. */
export interface Expression {
  readonly whole: Placeholder | null
  readonly pieces: readonly (string | Placeholder)[]
  /** The names whose change changes the value: each path with its leading parts. */
  readonly dependencies: readonly string[]
}

const placeholder = /\{(!?)([A-Za-z$_][\w$-]*(?:\.[A-Za-z$_][\w$-]*)*)(?::([A-Za-z$_][\w$-]*)(?:\(([^)]*)\))?)?\}/g
const known = new Map<string, Expression>()

export function readExpression(text: string): Expression {
  const found = known.get(text)
  if (found) return found
  const pieces: (string | Placeholder)[] = []
  let at = 0
  for (const match of text.matchAll(placeholder)) {
    if (match.index > at) pieces.push(text.slice(at, match.index))
    const [all, negation, path, formatter, args] = match
    pieces.push({
      path: path!.split('.'),
      negated: negation === '!',
      formatter: formatter ?? null,
      args: args ? JSON.parse(`[${args.replaceAll("'", '"')}]`) : [],
    })
    at = match.index + all.length
  }
  if (at < text.length) pieces.push(text.slice(at))
  const places = pieces.filter((piece) => typeof piece !== 'string')
  const expression = {
    pieces,
    whole: pieces.length === 1 ? (places[0] ?? null) : null,
    dependencies: places.flatMap(({ path }) => path.map((_, index) => path.slice(0, index + 1).join('.'))),
  }
  known.set(text, expression)
  return expression
}

export function valueOf(expression: Expression, source: Source): unknown {
  if (expression.whole) return placeholderValue(expression.whole, source)
  const parts = expression.pieces.map((piece) => (typeof piece === 'string' ? piece : placeholderValue(piece, source)))
  if (!parts.some((part) => part instanceof Markup)) return parts.map((part) => part ?? '').join('')
  return html`${parts.map((part) => (part instanceof Markup ? part : String(part ?? '')))}`
}

function placeholderValue({ path, negated, formatter, args }: Placeholder, source: Source): unknown {
  let value: unknown = source
  for (const [index, name] of path.entries()) {
    // A path that leads nowhere has no value, negated or not.
    if (index > 0 && !value) return null
    value = read(value, name)
  }
  // A content text may be empty.
  if (negated) return !value || (value instanceof Markup && !value.source)
  const format = formatter ? formatters[formatter] : null
  if (!format) return value ?? null
  try {
    return format(value, ...args)
  } catch {
    return value ?? null
  }
}

function read(from: unknown, name: string): unknown {
  const holder = from as { get?: (name: string) => unknown } & Record<string, unknown>
  return (typeof holder.get === 'function' ? holder.get(name) : holder[name]) ?? null
}
