import { globSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { promisify } from 'node:util'
import { brotliCompress, constants, gzip } from 'node:zlib'
import { createBuilder } from 'vite'
import { readConfiguredServers } from '#engine/servers.ts'
import { publicSiteUrl } from '#shell/heads.ts'
import { testServers } from '#shell/settings.ts'
import { writeBundleManifest } from './bundleManifest.ts'
import { setFilesAside } from './earlierFiles.ts'
import { fingerprintFile, fingerprintSources, isBuilt } from './provideBuild.ts'
import { writePages } from './writePages.ts'

// Nobody waits for it once whoever started it is gone.
process.once('disconnect', () => process.exit(1))
process.channel?.unref()
// It goes on when the terminal that it reports to was closed.
for (const output of [process.stdout, process.stderr]) output.on('error', () => {})

if (!isBuilt()) await build()

async function build(): Promise<void> {
  const fingerprint = fingerprintSources()
  checkTestServers()
  console.log('Building the site …')
  // A build that fails half-way must not pass for the one before it.
  rmSync(fingerprintFile, { force: true })
  setFilesAside('dist')
  process.env.NODE_ENV = 'production'
  // Settings are in the environment already, unless the site is built for tests.
  const builder = await createBuilder({ logLevel: 'warn', envDir: false })
  await builder.buildApp()
  await writePages('dist')
  writeBundleManifest('dist', publicSiteUrl)
  await compressFiles()
  writeFileSync(fingerprintFile, fingerprint)
}

/** Thoroughly, for which a host that answers has no time: visitors fetch a seventh less. */
async function compressFiles(): Promise<void> {
  const compressFile = async (file: string) => {
    const text = readFileSync(file)
    writeFileSync(`${file}.br`, await promisify(brotliCompress)(text))
    writeFileSync(`${file}.gz`, await promisify(gzip)(text, { level: constants.Z_BEST_COMPRESSION }))
  }
  await Promise.all(globSync('dist/client/**/*.{js,css,html,json}').map(compressFile))
}

/** Pages leave out what they can't read of this setting, and nobody would notice. */
function checkTestServers(): void {
  if (!testServers) return
  try {
    if (readConfiguredServers(testServers).length === JSON.parse(testServers).length) return
  } catch {
    // No JSON is as faulty as another kind of it.
  }
  throw new Error('ZORBO_TEST_SERVERS must be a JSON list of servers, each with a server_id and an endpoint')
}
