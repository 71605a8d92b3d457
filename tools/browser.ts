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
      if (existsSync(file)) return file
    }
  }
  const downloaded = chromium.executablePath()
  return existsSync(downloaded) ? downloaded : undefined
}
