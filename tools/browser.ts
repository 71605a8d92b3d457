import { spawnSync } from 'node:child_process'
import { existsSync, readFileSync } from 'node:fs'
import { delimiter, join } from 'node:path'
import { parseEnv } from 'node:util'
import { chromium } from 'playwright-core'

const browserNames = ['chromium', 'chromium-browser', 'google-chrome-stable', 'google-chrome']

/** The Chromium that tests drive: the CHROMIUM setting, else the PATH, else Playwright's own download. */
export function findBrowser(): string | undefined {
  // Only this one setting: the others in the file belong to the site that people use.
  const configured =
    process.env.CHROMIUM || (existsSync('.env') && parseEnv(readFileSync('.env', 'utf8')).CHROMIUM)
  if (configured) return configured
  const folders = (process.env.PATH ?? '').split(delimiter)
  for (const name of browserNames) {
    for (const folder of folders) {
      const file = join(folder, name)
      if (existsSync(file) && tellsItsVersion(file)) return file
    }
  }
  const downloaded = chromium.executablePath()
  return existsSync(downloaded) ? downloaded : undefined
}

/** Ubuntu has a program by that name that only tells people to get the browser elsewhere. */
function tellsItsVersion(file: string): boolean {
  return /\d+(\.\d+){3}/.test(spawnSync(file, ['--version'], { encoding: 'utf8' }).stdout)
}

/** Finds that Chromium, or installs one: Debian's package for root, else Playwright's own download. */
export function provideBrowser(): string | undefined {
  const found = findBrowser()
  if (found) return found
  console.log('Installing Chromium …')
  const isRoot = process.getuid?.() === 0
  if (isRoot && spawnSync('apt-get', ['update'], { stdio: 'ignore' }).status === 0) {
    spawnSync('apt-get', ['install', '-y', 'chromium'], { stdio: 'ignore' })
    const installed = findBrowser()
    if (installed) return installed
    // The download comes without the libraries that a package would bring.
    runPlaywright('install-deps', 'chromium')
  }
  runPlaywright('install', 'chromium')
  return findBrowser()
}

function runPlaywright(...parameters: string[]): void {
  spawnSync(process.execPath, ['node_modules/playwright-core/cli.js', ...parameters], {
    // Whatever it installs has no questions then.
    stdio: ['ignore', 'inherit', 'inherit'],
  })
}
