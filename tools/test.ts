import { spawn, spawnSync } from 'node:child_process'
import { existsSync, readFileSync, rmSync } from 'node:fs'
import { provideBrowser } from './browser.ts'

const reportFile = 'node_modules/.cache/test-report.json'
let passed = 0
let failed = 0

provideBrowser()
await Promise.all([
  check('Types', 'node_modules/.bin/tsc', []),
  check('Lint', 'node_modules/.bin/biome', ['ci', '--error-on-warnings', '--colors=off']),
  check('Build', process.execPath, ['tools/build.ts']),
  // Installs PostgreSQL if it is missing, which takes a while.
  run(process.execPath, ['tools/postgres.ts']),
])
await runTests(process.argv.slice(2))

console.log(`\n${passed} passed, ${failed} failed`)
process.exitCode = failed > 0 ? 1 : 0

/** Runs a command that counts as one test. Prints its output only if it fails. */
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
  const noReport: Report = { numPassedTests: 0, numFailedTests: 0, testResults: [] }
  const report = existsSync(reportFile) ? (JSON.parse(readFileSync(reportFile, 'utf8')) as Report) : noReport
  passed += report.numPassedTests
  const failures = report.numFailedTests + report.testResults.filter(isBrokenFile).length
  // If the run failed although no test or test file did, the error happened elsewhere, and counts as one failure.
  failed += status === 0 ? failures : Math.max(failures, 1)
}

interface Report {
  numPassedTests: number
  numFailedTests: number
  testResults: { status: string; assertionResults: { status: string }[] }[]
}

/**
 * Returns whether a file failed although none of its tests did: if a file can't be loaded or prepared, its tests are
 * skipped.
 */
function isBrokenFile({ status, assertionResults }: Report['testResults'][number]): boolean {
  return status === 'failed' && !assertionResults.some((test) => test.status === 'failed')
}
