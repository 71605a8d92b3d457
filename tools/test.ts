import { spawn, spawnSync } from 'node:child_process'
import { existsSync, readFileSync, rmSync } from 'node:fs'
import { findBrowser } from './browser.ts'

const reportFile = 'node_modules/.cache/test-report.json'
let passed = 0
let failed = 0

provideBrowser()
await Promise.all([
  check('Types', 'node_modules/.bin/tsc', []),
  check('Lint', 'node_modules/.bin/biome', ['ci', '--error-on-warnings']),
  check('Build', process.execPath, ['tools/build.ts']),
])
await runTests(process.argv.slice(2))

console.log(`\n${passed} passed, ${failed} failed`)
process.exitCode = failed > 0 ? 1 : 0

/** One step that counts as a test of its own. Its output shows only when it fails. */
async function check(name: string, command: string, parameters: string[]): Promise<void> {
  const { status, output } = await run(command, parameters)
  if (status === 0) {
    passed += 1
    console.log(`✓ ${name}`)
  } else {
    failed += 1
    console.error(`✗ ${name}\n${output}`)
  }
}

function run(command: string, parameters: string[]): Promise<{ status: number | null; output: string }> {
  return new Promise((resolve) => {
    const child = spawn(command, parameters, { stdio: ['ignore', 'pipe', 'pipe'] })
    let output = ''
    child.stdout.on('data', (text) => {
      output += text
    })
    child.stderr.on('data', (text) => {
      output += text
    })
    child.on('error', (error) => resolve({ status: 1, output: error.message }))
    child.on('close', (status) => resolve({ status, output }))
  })
}

async function runTests(filters: string[]): Promise<void> {
  rmSync(reportFile, { force: true })
  const reporters = ['--reporter=default', '--reporter=json', `--outputFile.json=${reportFile}`]
  const { status } = spawnSync('node_modules/.bin/vitest', ['run', ...reporters, ...filters], {
    stdio: 'inherit',
  })
  const report = existsSync(reportFile) ? JSON.parse(readFileSync(reportFile, 'utf8')) : {}
  passed += report.numPassedTests ?? 0
  failed += report.numFailedTests ?? 0
  // A file that could not be loaded, or an error outside any test, fails the run without a failed test.
  if (status !== 0 && !report.numFailedTests) failed += 1
}

/** Finds a Chromium, or installs one: Debian's package for root, else Playwright's own download. */
function provideBrowser(): void {
  if (findBrowser()) return
  console.log('Installing Chromium …')
  const isRoot = process.getuid?.() === 0
  const hasPackage =
    isRoot &&
    spawnSync('apt-get', ['update'], { stdio: 'ignore' }).status === 0 &&
    spawnSync('apt-get', ['install', '-y', 'chromium'], { stdio: 'ignore' }).status === 0
  if (!hasPackage) {
    spawnSync(process.execPath, ['node_modules/playwright-core/cli.js', 'install', 'chromium'], {
      stdio: 'inherit',
    })
  }
}
