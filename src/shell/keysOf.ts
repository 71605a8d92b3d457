/** Like `Object.keys`, but typed. The record must have no properties beyond those of its type. */
export function keysOf<T extends object>(record: T): (keyof T & string)[] {
  return Object.keys(record) as (keyof T & string)[]
}
