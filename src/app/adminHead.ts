/**
 * Returns the head of a page in the panel. The panel is private and only in Portuguese, so it needs no canonical URL,
 * alternates or share image.
 */
export function adminHead(title: string, description: string) {
  return {
    meta: [
      { name: 'robots', content: 'noindex, nofollow' },
      { title },
      { name: 'description', content: description },
      { property: 'og:title', content: title },
      { property: 'og:description', content: description },
      { property: 'og:type', content: 'website' },
      { name: 'twitter:card', content: 'summary' },
    ],
    links: [
      { rel: 'manifest', href: '/adm.webmanifest' },
      { rel: 'apple-touch-icon', href: '/adm-icon-192.png' },
    ],
  }
}
