import { convert } from '#screen/kinds'
import { type RecordClass, readRecord, type WireRecord } from '#screen/record'

/** The request itself is wrong: a fault of the application, never of the member. */
export class BadRequest extends Error {
  readonly status: number

  constructor(sentence: string, status = 400) {
    super(sentence)
    this.status = status
  }
}

/** What a request carries: the fields of a form, or the members of a JSON object. */
export class Fields {
  private readonly values: Record<string, unknown>

  constructor(values: Record<string, unknown>) {
    this.values = values
  }

  text(name: string): string {
    return this.required(name, convert.text)
  }

  number(name: string): number {
    const number = this.required(name, convert.decimal)
    if (!Number.isFinite(number)) throw new BadRequest(`The field "${name}" is no number.`)
    return number
  }

  flag(name: string): boolean {
    return this.required(name, convert.boolean)
  }

  /** A list; a form sends one of a single element like any other field. */
  texts(name: string): string[] {
    return this.required(name, (value) => (value ?? null) && [value].flat().map(String))
  }

  numbers(name: string): number[] {
    return this.texts(name).map(Number)
  }

  /** The entry of a table that the field names. */
  oneOf<T>(name: string, table: Record<string, T>): T {
    const key = this.text(name)
    if (!Object.hasOwn(table, key)) {
      throw new BadRequest(`The field "${name}" is "${key}", which is none of ${Object.keys(table).join(', ')}.`)
    }
    return table[key]!
  }

  /** Null when the application left it out or empty. */
  date(name: string): Date | null {
    return convert.date(this.values[name] || null)
  }

  /** Everything as a record, its dates and numbers converted. */
  as<R extends WireRecord>(of: RecordClass<R>): R {
    return readRecord(of, this.values)
  }

  private required<T>(name: string, read: (value: unknown) => T | null): T {
    const value = Object.hasOwn(this.values, name) ? read(this.values[name]) : null
    if (value === null) throw new BadRequest(`The field "${name}" is missing.`)
    return value
  }
}

/** Reads a body in either of the two forms the application sends. */
export function readFields(body: string, contentType: string): Fields {
  return new Fields(contentType.includes('json') ? readJson(body) : readForm(body))
}

function readJson(body: string): Record<string, unknown> {
  try {
    const value: unknown = JSON.parse(body)
    if (typeof value === 'object' && value !== null && !Array.isArray(value)) return value as Record<string, unknown>
  } catch {
    // Said below.
  }
  throw new BadRequest('The body is no JSON object.')
}

/** A form begins with the number of its fields; a field that comes several times is a list. */
function readForm(body: string): Record<string, unknown> {
  const [[name, count] = [], ...fields] = [...new URLSearchParams(body)]
  if (name !== 'paramCount') throw new BadRequest('The body does not begin with "paramCount".')
  if (Number(count) !== fields.length) {
    throw new BadRequest(`"paramCount" says ${count}, but the body has ${fields.length} fields.`)
  }
  const values = new Map<string, string | string[]>()
  for (const [field, value] of fields) {
    const before = values.get(field)
    values.set(field, before === undefined ? value : [before, value].flat())
  }
  return Object.fromEntries(values)
}
