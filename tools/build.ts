import { createHash } from 'node:crypto'
import { existsSync, globSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { promisify } from 'node:util'
import { brotliCompress } from 'node:zlib'
import { createBuilder, loadEnv } from 'vite'
import { readConfiguredServers } from '#engine/servers.ts'
import { completeAddress, defaultSiteUrl } from '#shell/settings.ts'
import { writeBundleManifest } from './bundleManifest.ts'
import { setFilesAside } from './earlierFiles.ts'

const fingerprintFile = 'dist/sources.txt'
const sources = ['src/**/*', 'public/**/*', 'vite.config.ts', 'package.json', 'package-lock.json', '.env*']

/** Builds the site unless `dist` already holds exactly what the sources and settings give. */
export async function buildIfChanged(): Promise<void> {
  const fingerprint = fingerprintSources()
  if (existsSync(fingerprintFile) && readFileSync(fingerprintFile, 'utf8') === fingerprint) return
  checkTestServers(loadEnv('production', process.cwd(), 'ZORBO_').ZORBO_TEST_SERVERS)
  console.log('Building the site …')
  // A build that fails half-way must not pass for the one before it.
  rmSync(fingerprintFile, { force: true })
  setFilesAside('dist')
  // A development server that ran before in this process has left its own value.
  process.env.NODE_ENV = 'production'
  const builder = await createBuilder({ logLevel: 'warn' })
  await builder.buildApp()
  const { ZORBO_SITE_URL } = loadEnv('production', process.cwd(), 'ZORBO_')
  await writeBundleManifest(join(process.cwd(), 'dist'), completeAddress(ZORBO_SITE_URL) || defaultSiteUrl)
  await compressFiles()
  writeFileSync(fingerprintFile, fingerprint)
}

/** Thoroughly, for which a host that answers has no time: visitors fetch a seventh less. */
async function compressFiles(): Promise<void> {
  const compressFile = async (file: string) =>
    writeFileSync(`${file}.br`, await promisify(brotliCompress)(readFileSync(file)))
  await Promise.all(globSync('dist/client/assets/*.{js,css}').map(compressFile))
}

/** Pages leave out what they can't read of this setting, and nobody would notice. */
function checkTestServers(setting?: string): void {
  if (!setting) return
  try {
    if (readConfiguredServers(setting).length === JSON.parse(setting).length) return
  } catch {
    // No JSON is as faulty as another kind of it.
  }
  throw new Error('ZORBO_TEST_SERVERS must be a JSON list of servers, each with a server_id and an endpoint')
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
