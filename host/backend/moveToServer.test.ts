import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, expect, test } from 'vitest'
import { openDataFolder } from '../dataFolder.ts'
import { startTestHost } from '../testHost.fixture.ts'
import { copyDatabase } from './copyDatabase.ts'
import { openDatabase } from './database.ts'
import { copyEmptyDatabase, newTestData } from './emptyDatabase.fixture.ts'

const folder = mkdtempSync(join(tmpdir(), 'zorbo-data-'))
afterAll(() => rmSync(folder, { recursive: true }))

const account = { email: 'chefe@example.com', password: 'uma senha longa' }
const everything = `
  select (select json_agg(t order by id) from site_events t) as events, (select json_agg(t) from game_config t) as config,
    (select json_agg(t) from zorbo_leaderboard t) as ranking, (select json_agg(t) from players t) as players,
    (select json_agg(t) from player_progress t) as progress, (select json_agg(t) from auth.sessions t) as sessions,
    (select json_agg(t) from auth.users t) as accounts`

test('a data folder can be copied to a database server, once, and everybody stays signed in', async () => {
  const { release, ...data } = openDataFolder(folder)
  copyEmptyDatabase(data.database)
  const before = await startTestHost({ data, administrator: account })
  const signedIn = await fetch(`${before.url}/auth/v1/token?grant_type=password`, {
    method: 'POST',
    body: JSON.stringify(account),
  })
  const { access_token } = (await signedIn.json()) as { access_token: string }
  await before.database.admin.exec(`
    insert into site_events (event, visitor_id, path, channel)
      select 'page_view', 'anonymous-x', '/' || n, 'web' from generate_series(1, 7000) n;
    insert into game_config values ('live', '{"a": "\\u00e7 \\" 1e-7", "b": [0.1, 12345678901234567890]}');
    insert into player_progress select id, '{"wardrobe": {"coins": 7}}' from auth.users;
    insert into auth.users (email, google_id) values ('ana@example.com', '1001');
    insert into players (device, channel, channels, installed, stats)
      values (gen_random_uuid(), 'web', '{web,itch}', true, '{}');
    insert into zorbo_leaderboard (name, height, carrots, gems, platforms, perfects, score, seconds, real_inputs,
      fake_inputs, style) values ('João, "1"', 0.1, 1, 2, 3, 4, 5, 6.7, 8, 9, 'off')`)
  const { rows: stored } = await before.database.admin.query(everything)
  await before.close()

  const server = await newTestData()
  const [from, to] = [await openDatabase(data.database), await openDatabase(server.database)]
  await copyDatabase(from.admin, to.admin)
  await expect(copyDatabase(from.admin, to.admin)).rejects.toThrow("isn't empty")
  await from.close()
  await to.close()
  release()

  const after = await startTestHost({ data: server })
  expect(after.newAdministrator).toBeUndefined()
  expect((await after.database.admin.query(everything)).rows).toEqual(stored)
  const headers = { Authorization: `Bearer ${access_token}` }
  expect((await fetch(`${after.url}/auth/v1/user`, { headers })).status).toBe(200)
  const event = { event: 'page_view', visitor_id: 'anonymous-x', path: '/', channel: 'web' }
  const response = await fetch(`${after.url}/rest/v1/site_events`, {
    method: 'POST',
    body: JSON.stringify(event),
  })
  expect(response.status).toBe(201)
  await after.close()
  await server.remove()
})
