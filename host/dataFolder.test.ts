/*
 * Tests `openDataFolder` on real temporary folders, mostly through whole test hosts. `startHost`
 * opens the folder, adds an empty database if there is none, and releases the folder only after
 * the host has closed, so that hosts can follow each other on the same data. The test of the lock
 * needs a second process, which it can suspend and kill.
 */
import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { existsSync, mkdirSync, mkdtempSync, rmSync, statSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { createClient } from '@supabase/supabase-js'
import { afterEach, beforeEach, expect, test } from 'vitest'
import { copyEmptyDatabase } from './backend/emptyDatabase.fixture.ts'
import { openDataFolder } from './dataFolder.ts'
import { startTestHost } from './testHost.fixture.ts'

let folder: string
beforeEach(() => {
  // `mkdtempSync` makes its own folder private, so the tests use a path inside it that doesn't
  // exist yet.
  folder = join(mkdtempSync(join(tmpdir(), 'zorbo-data-')), 'data')
})
afterEach(() => rmSync(join(folder, '..'), { recursive: true }))

/** Starts a host that stores its data in `folder`. */
async function startHost() {
  const { release, ...data } = openDataFolder(folder)
  // A second start must find the first one's accounts, so an existing database isn't overwritten.
  if (!existsSync(data.database)) copyEmptyDatabase(data.database)
  const host = await startTestHost({ data })
  return { ...host, close: () => host.close().then(release) }
}

test('accounts and sessions survive a restart, and only the first start reveals a password', async () => {
  const first = await startHost()
  const { email, password } = first.newAdministrator!
  const client = createClient(first.url, 'local', {
    auth: { autoRefreshToken: false, persistSession: false },
  })
  const { data } = await client.auth.signInWithPassword({ email, password: password! })
  await first.close()

  const second = await startHost()
  expect(second.newAdministrator).toBeUndefined()
  const response = await fetch(`${second.url}/auth/v1/user`, {
    headers: { Authorization: `Bearer ${data.session!.access_token}` },
  })
  expect(await response.json()).toMatchObject({ email })
  await second.close()
})

test('only the owner can open the folder', () => {
  openDataFolder(folder).release()
  // The mask selects the rights of the group and of others: 0o700 passes, 0o750 would leave 0o050.
  expect(statSync(folder).mode & 0o077).toBe(0)
})

test.each([
  ['the key of an earlier version is still used', 'ab'.repeat(32), true],
  ['an incomplete key is replaced', 'ab', false],
])('%s', async (_, key, isKept) => {
  mkdirSync(folder)
  writeFileSync(join(folder, 'secret'), key)
  const host = await startHost()
  const { rows } = await host.database.admin.query<{ secret: string }>('select secret from auth.host_secret')
  await host.close()
  // Both cases end with 64 characters: the first key has that length already, the second has only
  // two.
  expect(rows[0]!.secret).toHaveLength(64)
  expect(rows[0]!.secret === key).toBe(isKept)
})

test('a second host is refused while the first one is running or suspended, but not after it was killed', async () => {
  const program = `
    const { openDataFolder } = await import(${JSON.stringify(new URL('dataFolder.ts', import.meta.url).href)})
    openDataFolder(${JSON.stringify(folder)})
    console.log('open')
    setInterval(() => {}, 1000)`
  const other = spawn(process.execPath, ['--input-type=module', '-e', program], {
    stdio: ['ignore', 'pipe', 'inherit'],
  })
  try {
    // The program prints only after it has opened the folder, so the attempts below can't come
    // first.
    await once(other.stdout, 'data')
    other.kill('SIGSTOP')
    expect(() => openDataFolder(folder)).toThrow('in use by another host')
    // The refusal must not depend on this file alone: the folder stays in use without it.
    rmSync(join(folder, 'in-use'))
    expect(() => openDataFolder(folder)).toThrow('in use by another host')
  } finally {
    // This signal also ends a suspended process, and leaves it no chance to release the folder
    // itself.
    other.kill('SIGKILL')
    await once(other, 'exit')
  }
  openDataFolder(folder).release()
})
