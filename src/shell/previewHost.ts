import { previewHosts } from './settings.ts'

/** Returns whether a host name belongs to a preview or development environment. */
export function isPreviewHost(hostName: string): boolean {
  const { prefixes, domains } = previewHosts
  const name = hostName.toLowerCase()
  return (
    prefixes.some((prefix) => name.startsWith(prefix)) ||
    domains.some((domain) => name === domain || name.endsWith(`.${domain}`))
  )
}
