import { createHash } from 'node:crypto'
import { globSync, readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { pathToFileURL } from 'node:url'

/** All that the game needs, wherever the Android app carries it. */
const bundled = ['jogo.html', '*.webmanifest', '*.png', '*.ico', 'fonts/**/*', 'assets/**/*', 'sfx/**/*']

/** Writes the game's page as a file, and the list by which the Android app keeps its own copy of the game current. */
export async function writeBundleManifest(buildFolder: string, siteAddress: string): Promise<void> {
  const source = new URL('/jogo', siteAddress).href
  const { default: site } = await import(pathToFileURL(join(buildFolder, 'server/server.js')).href)
  const page: Response = await site.fetch(new Request(source))
  if (!page.ok) throw new Error(`The game's page answered with status ${page.status}`)
  const files = join(buildFolder, 'client')
  writeFileSync(join(files, 'jogo.html'), await page.text())
  const paths = globSync(bundled, { cwd: files, withFileTypes: true })
    .filter((file) => file.isFile() && !/\.(br|gz)$/.test(file.name))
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
