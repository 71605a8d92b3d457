/*
 * Runs the host and the build as separate processes and judges them by their output, exit codes,
 * responses and the files they leave. Each test gets a fresh temporary data folder. `start`
 * launches a host on it and records the process in `started`, so that `afterEach` can end it
 * before deleting the folder. Tests that need a working database copy an empty one there before
 * they start the host.
 */
import { type ChildProcess, spawn, spawnSync } from 'node:child_process'
import { once } from 'node:events'
import { mkdtempSync, readdirSync, rmSync } from 'node:fs'
import { createServer } from 'node:net'
import { tmpdir } from 'node:os'
import { join, resolve } from 'node:path'
import { setTimeout as wait } from 'node:timers/promises'
import { afterEach, beforeEach, expect, test } from 'vitest'
import { copyEmptyDatabase } from '../host/backend/emptyDatabase.fixture.ts'

let dataFolder: string
const started: ChildProcess[] = []

beforeEach(() => {
  dataFolder = mkdtempSync(join(tmpdir(), 'zorbo-start-'))
})

afterEach(async () => {
  // `splice(0)` empties the list while handing over its contents, so the next test begins with
  // none.
  for (const program of started.splice(0)) {
    // A process that has ended by itself has an exit code and emits no further `exit` event, so
    // waiting for one would hang.
    if (program.exitCode === null && program.kill('SIGKILL')) await once(program, 'exit')
  }
  rmSync(dataFolder, { recursive: true })
})

/** Overrides environment variables that may be set for the live site. */
const quiet = { HOST: '', PORT: '0', DATABASE_URL: '', ADMIN_PASSWORD: '', SMTP_URL: '' }

/** Starts the host as an operator would. Resolves with its output once it is running or has ended. */
async function start(settings: Record<string, string> = {}) {
  // Later entries win: the tests' settings replace the neutral values, which replace the machine's
  // own environment.
  const program = spawn(process.execPath, ['host/main.ts'], {
    env: { ...process.env, ...quiet, DATA_FOLDER: dataFolder, ...settings },
  })
  started.push(program)
  let said = ''
  for (const output of [program.stdout, program.stderr]) {
    output.on('data', (text) => {
      said += text
    })
  }
  await expect
    .poll(() => program.exitCode !== null || said.includes('/adm/'), { timeout: 100_000 })
    .toBe(true)
  // `said` is a copy of the text so far; what the host prints later isn't in it. `url` is empty if
  // the host ended before it printed a line with "Site".
  return { program, said, url: /Site +(\S+)/.exec(said)?.[1] ?? '' }
}

test('a host that can’t use its address says so and creates no account', async () => {
  // Port 0 makes the system pick a free port, which this server then occupies.
  const other = createServer().listen(0, '127.0.0.1')
  await once(other, 'listening')
  const { port } = other.address() as { port: number }
  expect((await start({ PORT: String(port) })).said).toContain(`Port ${port} is in use.`)
  expect((await start({ HOST: '203.0.113.7' })).said).toContain(
    `"203.0.113.7" isn't an address of this machine`,
  )
  expect(readdirSync(dataFolder)).toEqual([])
  other.close()
})

test.each([
  ['SMTP_URL', 'mail.example.com', 'look like'],
  // In `.env`, the rest of "senha#forte" would be a comment.
  ['ADMIN_PASSWORD', 'senha', 'have at least'],
])('a host with a wrong setting says so and ends: %s=%s', async (name, value, problem) => {
  copyEmptyDatabase(join(dataFolder, 'database'))
  const { program, said } = await start({ [name]: value })
  // The dot doesn't match a line break, so the pattern allows exactly one line of output, with no
  // stack trace after it.
  expect([program.exitCode, said]).toEqual([1, expect.stringMatching(`^${name} must ${problem} .*\n$`)])
})

test('a build with a wrong site URL says so before it changes anything', () => {
  const { status, stderr } = spawnSync(process.execPath, [resolve('tools/build.ts')], {
    cwd: dataFolder,
    env: { ...process.env, ZORBO_SITE_URL: 'https:/zorbotest.com' },
  })
  expect([status, String(stderr)]).toEqual([1, expect.stringMatching(/^ZORBO_SITE_URL must look like .*\n$/)])
  expect(readdirSync(dataFolder)).toEqual([])
})

test('while the host starts, visitors already get pages, and requests for data wait', async () => {
  copyEmptyDatabase(join(dataFolder, 'database'))
  // Chooses a port below the range that the operating system assigns automatically, so it is probably free.
  const port = 20_000 + (process.pid % 10_000)
  // Not awaited yet, because the requests below must reach the host while it is still starting.
  const opening = start({ PORT: String(port) })
  const url = `http://127.0.0.1:${port}`
  // Tries again every 5 ms while the connection is refused. `fetch` doesn't reject on an error
  // status, so the first answer of any kind ends the loop and must be a 200.
  const first = async (): Promise<Response> => fetch(`${url}/en/faq`).catch(() => wait(5).then(first))
  expect((await first()).status).toBe(200)
  expect((await fetch(`${url}/rest/v1/game_config?select=key`)).status).toBe(200)
  await opening
})

test('a host serves everything, even with its output closed, keeps others out of its data, and ends when told to', async () => {
  copyEmptyDatabase(join(dataFolder, 'database'))
  const { program, said, url } = await start()
  // The host prints the administrator's password when it starts with an empty database; the
  // sign-in below needs it.
  const password = /Password +(\S+)/.exec(said)?.[1]
  const call = { method: 'POST', body: JSON.stringify({ email: 'admin@localhost', password }) }
  const responses = await Promise.all([
    fetch(`${url}/en/faq`),
    fetch(`${url}/icon.png`),
    fetch(`${url}/api/test/ping`),
    fetch(`${url}/auth/v1/token?grant_type=password`, call),
  ])
  expect(responses.map(({ status }) => status)).toEqual([200, 200, 200, 200])
  expect(await responses[0]!.text()).toContain('</html>')

  // This second host gets the same data folder while the first still runs.
  expect((await start()).said).toContain(`${dataFolder}: it is in use by another host`)
  // Closes the host's output. The next request makes the host print a line, which must not stop it.
  for (const output of [program.stdout, program.stderr]) output.destroy()
  expect((await fetch(url, { headers: { 'X-Forwarded-For': '203.0.113.1' } })).status).toBe(200)
  program.kill('SIGTERM')
  // The event carries the exit code and the signal. A code of 0 with no signal means that the host
  // shut down by itself instead of being killed by SIGTERM.
  expect(await once(program, 'exit')).toEqual([0, null])
})
