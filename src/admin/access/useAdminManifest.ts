import { useEffect } from 'react'

const manifestUrl = '/adm.webmanifest'

/** Makes the browser offer the panel's app for installation, not the site's, while a page of the panel is open. */
export function useAdminManifest(): void {
  useEffect(() => {
    const links = [...document.querySelectorAll<HTMLLinkElement>('link[rel="manifest"]')]
    const others = links.filter(({ href }) => !href.endsWith(manifestUrl))
    for (const link of others) link.remove()
    if (others.length === links.length) {
      const link = document.createElement('link')
      link.rel = 'manifest'
      link.href = manifestUrl
      document.head.append(link)
    }
    return () => document.head.append(...others)
  }, [])
}
