const local = /^(\d{4})-(\d\d)-(\d\d)(?:[T ](\d\d):(\d\d)(?::(\d\d)(?:\.(\d{1,3})\d*)?)?)?$/

/**
 * Reads a date as the service writes it: local time without a zone, a bare day meaning its midnight.
 * A text with a zone names one instant and is read as such; anything unreadable gives null.
 */
export function readDate(text: string): Date | null {
  const found = local.exec(text.trim())
  if (!found) {
    const instant = new Date(text)
    return Number.isNaN(instant.getTime()) ? null : instant
  }
  const part = (place: number) => Number(found[place] ?? 0)
  const milliseconds = Number((found[7] ?? '').padEnd(3, '0'))
  const date = new Date(part(1), part(2) - 1, part(3), part(4), part(5), part(6), milliseconds)
  // Years below 100 would otherwise land in the twentieth century.
  if (part(1) < 100) date.setFullYear(part(1), part(2) - 1, part(3))
  return date
}

/** Writes the local date and time without a zone, so that a summer day stays the day that was picked. */
export function writeDate(date: Date): string {
  const two = (value: number) => String(value).padStart(2, '0')
  const day = `${String(date.getFullYear()).padStart(4, '0')}-${two(date.getMonth() + 1)}-${two(date.getDate())}`
  return `${day}T${two(date.getHours())}:${two(date.getMinutes())}:${two(date.getSeconds())}`
}
