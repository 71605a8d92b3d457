/** The names of a record's members, each known by its type. The record has no others than its type tells. */
export function keysOf<T extends object>(record: T): (keyof T & string)[] {
  return Object.keys(record) as (keyof T & string)[]
}
