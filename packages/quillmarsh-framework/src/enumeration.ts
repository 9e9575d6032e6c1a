/** The name an enumeration gives a value, or null for a value it doesn't hold. */
export function getKeyByValue<T extends object>(enumeration: T, value: unknown): (keyof T & string) | null {
  const entry = Object.entries(enumeration).find(([, held]) => held === value)
  return entry ? (entry[0] as keyof T & string) : null
}
