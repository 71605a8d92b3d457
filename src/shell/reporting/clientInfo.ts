/**
 * Derives browser, system and kind of device from a user agent. In each table the first mark found
 * in the text wins, so the order of entries matters.
 */
export interface ClientInfo {
  browser: string
  os: string
  device: 'mobile' | 'tablet' | 'desktop'
}

const other = 'Outro'
const browsers = { 'Edg/': 'Edge', 'Firefox/': 'Firefox', 'Chrome/': 'Chrome', 'Safari/': 'Safari' }
/**
 * `Android` must precede `Linux`, and `iPad` must precede `Mac`, because such user agents can
 * contain both marks.
 */
const systems = {
  Android: 'Android',
  iPhone: 'iOS',
  iPad: 'iOS',
  Windows: 'Windows',
  Mac: 'macOS',
  Linux: 'Linux',
}
const devices = {
  iPad: 'tablet',
  Tablet: 'tablet',
  Mobi: 'mobile',
  iPhone: 'mobile',
  Android: 'mobile',
} as const

export function parseUserAgent(userAgent: string): ClientInfo {
  return {
    browser: matchUserAgent(browsers, userAgent) ?? other,
    os: matchUserAgent(systems, userAgent) ?? other,
    device: matchUserAgent(devices, userAgent) ?? 'desktop',
  }
}

function matchUserAgent<T extends string>(names: Record<string, T>, userAgent: string): T | undefined {
  return Object.entries(names).find(([mark]) => userAgent.includes(mark))?.[1]
}
