import { createHash } from 'node:crypto'
import { globSync, readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'

/** All files that the game needs inside the Android app. */
const bundled = ['jogo.html', '*.webmanifest', '*.png', '*.ico', 'fonts/**/*', 'assets/**/*', 'sfx/**/*']

/** Writes the list that the Android app uses to keep its own copy of the game up to date. */
export function writeBundleManifest(buildFolder: string, siteUrl: string): void {
  const source = new URL('/jogo', siteUrl).href
  const files = join(buildFolder, 'client')
  const paths = globSync(bundled, { cwd: files, withFileTypes: true })
    .filter((file) => file.isFile())
    .map((file) =>
      join(file.parentPath, file.name)
        .slice(files.length + 1)
        .replaceAll('\\', '/'),
    )
    .sort()
  const digests = paths.map((path) => [path, digestOf(join(files, path))])
  const manifest = { source, channel: 'web', files: Object.fromEntries(digests) }
  writeFileSync(join(files, 'bundle-manifest.json'), JSON.stringify(manifest, null, 2))
}

function digestOf(file: string): string {
  return createHash('sha256').update(readFileSync(file)).digest('hex')
}
