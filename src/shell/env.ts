/** Settings from `ZORBO_…` variables. Pages use the values from the build, and the host those from its environment. */
export const env: Record<string, string | undefined> = import.meta.env ?? process.env
