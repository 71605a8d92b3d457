/** Settings, as `ZORBO_…` variables: in a page those of its build, in the host those of its environment. */
export const env: Record<string, string | undefined> = import.meta.env ?? process.env
