/** Settings from `ZORBO_…` variables. Pages use the values from the build, the host those of its environment. */
export const env: Record<string, string | undefined> = import.meta.env ?? process.env
