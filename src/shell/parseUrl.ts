/** Parses a URL. Returns null if it is invalid. Like `URL.parse`, which browsers released before 2024 lack. */
export function parseUrl(url: string, base?: string): URL | null {
  try {
    return new URL(url, base)
  } catch {
    return null
  }
}
