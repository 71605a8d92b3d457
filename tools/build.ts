import { globSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { promisify } from 'node:util'
import { brotliCompress, constants, gzip } from 'node:zlib'
import { createBuilder } from 'vite'
import { readConfiguredServers } from '#engine/servers.ts'
import { publicSiteUrl } from '#shell/heads.ts'
import { siteUrl, testServers } from '#shell/settings.ts'
import { writeBundleManifest } from './bundleManifest.ts'
import { setFilesAside } from './earlierFiles.ts'
import { fingerprintFile, fingerprintSources, isBuilt } from './provideBuild.ts'
import { writePages } from './writePages.ts'

// Ends the build when the process that started it is gone.
process.once('disconnect', () => process.exit(1))
process.channel?.unref()
// Keeps the build running when its terminal is closed.
for (const output of [process.stdout, process.stderr]) output.on('error', () => {})

if (!isBuilt()) await build()

async function build(): Promise<void> {
  const fingerprint = fingerprintSources()
  checkSiteUrl()
  checkTestServers()
  console.log('Building the site …')
  // Deletes the previous build's fingerprint, so that a build that fails halfway doesn't count as complete.
  rmSync(fingerprintFile, { force: true })
  setFilesAside('dist')
  process.env.NODE_ENV = 'production'
  // Keeps Vite from reading `.env`. `tools/run.js` has already loaded it, except for tests, which must not use the real
  // site's settings.
  const builder = await createBuilder({ logLevel: 'warn', envDir: false })
  await builder.buildApp()
  await writePages('dist')
  writeBundleManifest('dist', publicSiteUrl)
  await compressFiles()
  writeFileSync(fingerprintFile, fingerprint)
}

/**
 * Compresses the site's files in advance, more thoroughly than a host could on each request. This makes downloads a
 * seventh smaller.
 */
async function compressFiles(): Promise<void> {
  const compressFile = async (file: string) => {
    const text = readFileSync(file)
    writeFileSync(`${file}.br`, await promisify(brotliCompress)(text))
    writeFileSync(`${file}.gz`, await promisify(gzip)(text, { level: constants.Z_BEST_COMPRESSION }))
  }
  await Promise.all(globSync('dist/client/**/*.{js,css,html,json}').map(compressFile))
}

function checkSiteUrl(): void {
  const isOrigin = URL.canParse(siteUrl) && /^https?:\/\/[\p{L}\p{M}\w.:[\]-]+$/iu.test(siteUrl)
  if (siteUrl && !isOrigin)
    leave(`ZORBO_SITE_URL must look like "https://zorbotest.com", not "${process.env.ZORBO_SITE_URL}".`)
}

/** Checks the setting ZORBO_TEST_SERVERS, because pages silently skip invalid servers. */
function checkTestServers(): void {
  if (!testServers) return
  try {
    if (readConfiguredServers(testServers).length === JSON.parse(testServers).length) return
  } catch {
    // Ignored: invalid JSON leads to the error below.
  }
  leave('ZORBO_TEST_SERVERS must be a JSON list of servers, each with a server_id and an endpoint.')
}

function leave(reason: string): never {
  console.error(reason)
  process.exit(1)
}
