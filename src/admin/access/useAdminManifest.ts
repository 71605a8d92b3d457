import { useEffect } from 'react'

const address = '/adm.webmanifest'

/** While an administration page is open, its app is the one that the browser offers to install. */
export function useAdminManifest(): void {
  useEffect(() => {
    const links = [...document.querySelectorAll<HTMLLinkElement>('link[rel="manifest"]')]
    const others = links.filter(({ href }) => !href.endsWith(address))
    for (const link of others) link.remove()
    if (others.length === links.length) {
      const link = document.createElement('link')
      link.rel = 'manifest'
      link.href = address
      document.head.append(link)
    }
    return () => document.head.append(...others)
  }, [])
}
