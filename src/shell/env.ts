/** The build's settings, as `ZORBO_…` variables. Outside a build, as in the host, there are none. */
export const env: Record<string, string | undefined> = import.meta.env ?? {}
