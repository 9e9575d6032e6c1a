/** Any one value of a table: what a field that holds an enumeration's value can be. */
export type ValueOf<Table> = Table[keyof Table]
