import { useEffect } from 'react'

const manifestUrl = '/adm.webmanifest'

/** While a page of the panel is open, makes the browser offer to install the panel's app instead of the site's. */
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
