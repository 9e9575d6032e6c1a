/** The icons that the first script goes without. */
declare module '*/icons.json?later' {
  const drawings: Readonly<Record<string, string>>
  export default drawings
}
