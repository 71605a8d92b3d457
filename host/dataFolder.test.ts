import { spawn } from 'node:child_process'
import { existsSync, mkdtempSync, rmSync, statSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { createClient } from '@supabase/supabase-js'
import { afterEach, beforeEach, expect, test } from 'vitest'
import { openDataFolder } from './dataFolder.ts'
import { startHost } from './host.ts'

let folder: string
beforeEach(() => {
  folder = join(mkdtempSync(join(tmpdir(), 'zorbo-data-')), 'data')
})
afterEach(() => rmSync(join(folder, '..'), { recursive: true }))

test('accounts and sessions outlive a restart, and only the first start tells a password', async () => {
  const start = () => startHost({ dataFolder: folder, renderPage: () => new Response() })
  const first = await start()
  const { email, password } = first.newAdministrator!
  const client = createClient(first.url, 'local', {
    auth: { autoRefreshToken: false, persistSession: false },
  })
  const { data } = await client.auth.signInWithPassword({ email, password: password! })
  await first.close()

  const second = await start()
  expect(second.newAdministrator).toBeUndefined()
  const answer = await fetch(`${second.url}/auth/v1/user`, {
    headers: { Authorization: `Bearer ${data.session!.access_token}` },
  })
  expect(await answer.json()).toMatchObject({ email })
  await second.close()
}, 30_000)

test('nobody but the owner reads the data', () => {
  openDataFolder(folder).release()
  expect(statSync(folder).mode & 0o077).toBe(0)
  expect(statSync(join(folder, 'secret')).mode & 0o077).toBe(0)
})

test('a second process stays out while the first is alive, and a dead one blocks nobody', () => {
  const other = spawn(process.execPath, ['-e', 'setInterval(() => {}, 1000)'])
  try {
    openDataFolder(folder).release()
    writeFileSync(join(folder, 'lock'), String(other.pid))
    expect(() => openDataFolder(folder)).toThrow(`process ${other.pid}`)
  } finally {
    other.kill('SIGKILL')
  }
  writeFileSync(join(folder, 'lock'), '999999999')
  openDataFolder(folder).release()
  expect(existsSync(join(folder, 'lock'))).toBe(false)
})
