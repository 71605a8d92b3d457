/** The built-in values of rows that operators have changed. */
const baseValues = new WeakMap<object, object>()

/** Changes fields of a data row that the whole game uses. `change` receives each field's built-in value. */
export function override<T extends object, K extends keyof T>(
  row: T,
  fields: readonly K[],
  change: (base: T[K], field: K) => T[K],
): void {
  // Save the built-in value of each field separately, since several calls may change different fields of a row.
  const base = (baseValues.get(row) ?? {}) as Partial<T>
  baseValues.set(row, base)
  for (const field of fields) {
    if (!Object.hasOwn(base, field)) base[field] = structuredClone(row[field])
    row[field] = change(base[field] as T[K], field)
  }
}

/** Returns the built-in values of the fields that `override` has set, or the row itself if there are none. */
export function baseCatalogValues<T extends object>(row: T): Partial<T> {
  return baseValues.get(row) ?? row
}
