/** The address as a URL; null when it is none. `URL.parse` does the same, but browsers of 2023 lack it. */
export function parseUrl(address: string, base?: string): URL | null {
  try {
    return new URL(address, base)
  } catch {
    return null
  }
}
