import { createHash } from 'node:crypto'
import { existsSync, globSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { createBuilder } from 'vite'

const fingerprintFile = 'dist/sources.txt'
const sources = ['src/**/*', 'public/**/*', 'vite.config.ts', 'package.json', 'package-lock.json', '.env*']

/** Builds the site unless `dist` already holds exactly what the sources and settings give. */
export async function buildIfChanged(): Promise<void> {
  const fingerprint = fingerprintSources()
  if (existsSync(fingerprintFile) && readFileSync(fingerprintFile, 'utf8') === fingerprint) return
  console.log('Building the site …')
  // A build that fails half-way must not pass for the one before it.
  rmSync(fingerprintFile, { force: true })
  const builder = await createBuilder({ logLevel: 'warn' })
  await builder.buildApp()
  writeFileSync(fingerprintFile, fingerprint)
}

function fingerprintSources(): string {
  const hash = createHash('sha256')
  const files = sources.flatMap((pattern) => globSync(pattern, { withFileTypes: true }))
  const paths = files.filter((file) => file.isFile()).map(({ parentPath, name }) => `${parentPath}/${name}`)
  for (const path of paths.sort()) {
    hash.update(path)
    hash.update(readFileSync(path))
  }
  for (const [name, value] of Object.entries(process.env).sort()) {
    if (name.startsWith('ZORBO_')) hash.update(`${name}=${value}`)
  }
  return hash.digest('hex')
}

if (import.meta.main) await buildIfChanged()
