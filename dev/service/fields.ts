import { writeDate } from '#screen/dates'
import { convert } from '#screen/kinds'
import { type RecordClass, readRecord, WireRecord } from '#screen/record'

/** The request itself is wrong: a fault of the application, never of the member. */
export class BadRequest extends Error {
  readonly status: number

  constructor(sentence: string, status = 400) {
    super(sentence)
    this.status = status
  }
}

const kinds = {
  text: { read: convert.text, article: 'a text' },
  number: { read: convert.decimal, article: 'a number' },
  flag: { read: convert.boolean, article: 'true or false' },
  date: { read: convert.date, article: 'a local date and time without a zone' },
}

type Kinds = typeof kinds
type Value<K extends keyof Kinds> = NonNullable<ReturnType<Kinds[K]['read']>>

/**
 * What a request carries: the fields of a form, or the members of a JSON object. One that is missing, or written
 * otherwise than the application writes it, is refused; so is an empty one, unless it is read as `optional`.
 */
export class Fields {
  private readonly values: Record<string, unknown>
  private readonly isForm: boolean

  constructor(values: Record<string, unknown>, isForm = false) {
    this.values = values
    this.isForm = isForm
  }

  text = (name: string) => this.required(name, 'text')
  number = (name: string) => this.required(name, 'number')
  flag = (name: string) => this.required(name, 'flag')
  date = (name: string) => this.required(name, 'date')

  /** The same, null for what was left out or sent empty. */
  readonly optional = {
    text: (name: string) => this.read(name, 'text'),
    number: (name: string) => this.read(name, 'number'),
    flag: (name: string) => this.read(name, 'flag'),
    date: (name: string) => this.read(name, 'date'),
  }

  /** A list of one element or more; a form sends a single one like any other field. */
  texts(name: string): string[] {
    return this.elements(name).map((one) => this.checked(name, one, 'text'))
  }

  numbers(name: string): number[] {
    return this.elements(name).map((one) => this.checked(name, one, 'number'))
  }

  /** The entry of a table that the field names. */
  oneOf<T>(name: string, table: Record<string, T>): T {
    const key = String(this.isForm ? this.text(name) : (this.given(name) ?? missing(name)))
    if (!Object.hasOwn(table, key)) {
      throw new BadRequest(`The field "${name}" is "${key}", which is none of ${Object.keys(table).join(', ')}.`)
    }
    return table[key]!
  }

  /** Everything as a record. Only what the record calls nullable, or is named here, may be missing. */
  as<R extends WireRecord>(of: RecordClass<R>, ...optional: string[]): R {
    const record = readRecord(of, this.values)
    checkRecord(record, this.values, optional)
    return record
  }

  private given(name: string): unknown {
    return Object.hasOwn(this.values, name) ? (this.values[name] ?? null) : null
  }

  private elements(name: string): unknown[] {
    return [this.given(name) ?? missing(name)].flat()
  }

  private required<K extends keyof Kinds>(name: string, kind: K): Value<K> {
    return this.read(name, kind) ?? missing(name)
  }

  private read<K extends keyof Kinds>(name: string, kind: K): Value<K> | null {
    const given = this.given(name)
    return given === null || given === '' ? null : this.checked(name, given, kind)
  }

  private checked<K extends keyof Kinds>(name: string, given: unknown, kind: K): Value<K> {
    const { read, article } = kinds[kind]
    const value = read(given)
    const written = this.isForm && !(value instanceof Date) ? String(value) : wire(value)
    if (written !== given) throw new BadRequest(`The field "${name}" is not ${article}.`)
    return value as Value<K>
  }
}

function missing(name: string): never {
  throw new BadRequest(`The field "${name}" is missing.`)
}

/** Holds a record against the JSON it was read from: a field of the wrong type has been changed on the way. */
function checkRecord(record: WireRecord, given: Record<string, unknown>, optional: readonly string[]): void {
  for (const [name, { isNullable }] of Object.entries(record.recordClass.fields)) {
    const sent = given[name] ?? null
    if (sent === null) {
      if (isNullable || optional.includes(name)) continue
      missing(name)
    }
    const read = record.get(name)
    if (Array.isArray(read) && read[0] instanceof WireRecord) {
      read.forEach((element, index) => {
        checkRecord(element, (sent as Record<string, unknown>[])[index]!, optional)
      })
    } else if (wire(read) !== sent && !Array.isArray(sent)) {
      throw new BadRequest(`The field "${name}" of ${record.recordClass.fullName} has the wrong type.`)
    }
  }
}

const wire = (value: unknown) => (value instanceof Date ? writeDate(value) : value)

/** Reads a body in either of the two forms the application sends. */
export function readFields(body: string, contentType: string): Fields {
  return contentType.includes('json') ? new Fields(readJson(body)) : new Fields(readForm(body), true)
}

export function readJson(body: string): Record<string, unknown> {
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
