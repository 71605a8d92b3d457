import { spawnSync } from 'node:child_process'
import { existsSync, readFileSync } from 'node:fs'
import { delimiter, join } from 'node:path'
import { parseEnv } from 'node:util'
import { chromium } from 'playwright-core'

const browserNames = ['chromium', 'chromium-browser', 'google-chrome-stable', 'google-chrome']

/** Finds the Chromium for tests: the CHROMIUM setting, else one in the PATH, else Playwright's download. */
export function findBrowser(): string | undefined {
  // Reads only `CHROMIUM` from `.env`: the other settings are meant for the real site.
  const configured =
    process.env.CHROMIUM || (existsSync('.env') && parseEnv(readFileSync('.env', 'utf8')).CHROMIUM)
  if (configured) return configured
  const folders = (process.env.PATH ?? '').split(delimiter)
  for (const name of browserNames) {
    for (const folder of folders) {
      const file = join(folder, name)
      if (existsSync(file) && printsVersion(file)) return file
    }
  }
  const downloaded = chromium.executablePath()
  return existsSync(downloaded) ? downloaded : undefined
}

/**
 * Returns whether the program is a browser. Ubuntu's `chromium-browser` may be a script that only says how to install
 * Chromium.
 */
function printsVersion(file: string): boolean {
  return /\d+(\.\d+){3}/.test(spawnSync(file, ['--version'], { encoding: 'utf8' }).stdout)
}

/** Finds the Chromium for tests, or installs one: Debian's package for root, else Playwright's download. */
export function provideBrowser(): string | undefined {
  const found = findBrowser()
  if (found) return found
  console.log('Installing Chromium …')
  const isRoot = process.getuid?.() === 0
  if (isRoot && spawnSync('apt-get', ['update'], { stdio: 'ignore' }).status === 0) {
    spawnSync('apt-get', ['install', '-y', 'chromium'], { stdio: 'ignore' })
    const installed = findBrowser()
    if (installed) return installed
    // Playwright's download lacks the system libraries that a Debian package would install.
    runPlaywright('install-deps', 'chromium')
  }
  runPlaywright('install', 'chromium')
  return findBrowser()
}

function runPlaywright(...parameters: string[]): void {
  spawnSync(process.execPath, ['node_modules/playwright-core/cli.js', ...parameters], {
    // Without an input stream, installers don't ask questions.
    stdio: ['ignore', 'inherit', 'inherit'],
  })
}
