import { parseUrl } from '#shell/parseUrl.ts'

// A build is recognised by the names of its files under /assets/, which contain a hash of their content.

const scriptOrStyle = /\/assets\/[\w.@-]+\.(?:js|css)/g
const relativeFile = /["'`]((?:\.\/|\/assets\/)[^"'`\s]+?\.(?:js|css|png|jpe?g|svg|webp|woff2?))["'`]/g
const bareFile = /["'`](?:assets\/)?([\w.-]+-[\w-]{8,}\.(?:js|css|png|jpg|webp))["'`]/g
const styleReference = /url\(["']?((?:\.\/|\/assets\/)[^)"']+)/g

/** Returns the module scripts and stylesheets that the page's HTML loads directly. */
export function listPageAssets(html: string): string[] {
  const paths = [...html.matchAll(/<(script|link)\b[^>]*>/gi)].flatMap(([tag, name]) => {
    const isScript = name!.toLowerCase() === 'script'
    const path = attributeOf(tag, isScript ? 'src' : 'href')
    const isStarted = isScript
      ? attributeOf(tag, 'type') === 'module'
      : attributeOf(tag, 'rel') === 'stylesheet'
    return isStarted && path?.startsWith('/assets/') ? [path] : []
  })
  return [...new Set(paths)].sort()
}

/** Returns every script and stylesheet that the HTML mentions anywhere. */
export function crawlSeeds(html: string): string[] {
  return [...new Set(html.match(scriptOrStyle))].sort()
}

/** Returns a short name for the build, for bug reports. Null if no file name contains a hash. */
export function buildTagOf(paths: readonly string[]): string | null {
  for (const path of paths) {
    const hash = /-([\w-]{6,})\.js$/.exec(path)?.[1]
    if (hash) return hash.slice(0, 6)
  }
  return null
}

/** Returns the files that a script or stylesheet refers to, as paths on the site. */
export function scanAssetUrls(path: string, text: string): string[] {
  const references = [
    ...matchesOf(relativeFile, text),
    ...matchesOf(bareFile, text).map((name) => `/assets/${name}`),
    ...matchesOf(styleReference, text),
  ]
  const base = new URL(path, 'http://site').href
  const paths = references.flatMap((reference) => parseUrl(reference, base)?.pathname ?? [])
  return [...new Set(paths)].filter((found) => found.startsWith('/assets/') && found !== path)
}

function attributeOf(tag: string, name: string): string | undefined {
  return new RegExp(`(?:^|\\s)${name}="([^"]*)"`, 'i').exec(tag)?.[1]
}

function matchesOf(pattern: RegExp, text: string): string[] {
  return [...text.matchAll(pattern)].map(([, found]) => found!)
}
