const months = [
  'January',
  'February',
  'March',
  'April',
  'May',
  'June',
  'July',
  'August',
  'September',
  'October',
  'November',
  'December',
]

const two = (value: number) => String(value).padStart(2, '0')

const letters: Record<string, (date: Date) => string | number> = {
  d: (date) => two(date.getDate()),
  j: (date) => date.getDate(),
  S: (date) => ordinalSuffix(date.getDate()),
  m: (date) => two(date.getMonth() + 1),
  M: (date) => months[date.getMonth()]!.slice(0, 3),
  F: (date) => months[date.getMonth()]!,
  y: (date) => two(date.getFullYear() % 100),
  Y: (date) => String(date.getFullYear()).padStart(4, '0'),
  H: (date) => two(date.getHours()),
  g: (date) => date.getHours() % 12 || 12,
  i: (date) => two(date.getMinutes()),
  a: (date) => (date.getHours() < 12 ? 'am' : 'pm'),
}

/** Writes a date in a pattern of letters: "jS F Y" gives "5th March 2024". A backslash keeps the letter after it as it is. */
export function formatDate(date: Date, pattern: string): string {
  return pattern.replace(/\\(.)|[a-z]/gi, (letter, kept?: string) => kept ?? String(letters[letter]?.(date) ?? letter))
}

/** What makes "1st" of 1, and "11th" of 11. */
export function ordinalSuffix(number: number): string {
  if (Math.floor(number / 10) % 10 === 1) return 'th'
  return { 1: 'st', 2: 'nd', 3: 'rd' }[number % 10] ?? 'th'
}
