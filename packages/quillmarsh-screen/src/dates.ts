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
  const [year, month, day, hours, minutes, seconds] = found.slice(1, 7).map((part) => Number(part ?? 0)) as number[]
  const milliseconds = Number((found[7] ?? '0').padEnd(3, '0'))
  const date = new Date(year!, month! - 1, day, hours, minutes, seconds, milliseconds)
  // Years below 100 would otherwise land in the twentieth century.
  date.setFullYear(year!, month! - 1, day)
  return date
}

/** Writes the local date and time without a zone, so that a summer day stays the day that was picked. */
export function writeDate(date: Date): string {
  const two = (value: number) => String(value).padStart(2, '0')
  const day = `${String(date.getFullYear()).padStart(4, '0')}-${two(date.getMonth() + 1)}-${two(date.getDate())}`
  return `${day}T${two(date.getHours())}:${two(date.getMinutes())}:${two(date.getSeconds())}`
}
