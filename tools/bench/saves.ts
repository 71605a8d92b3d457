/*
 * Measures how many saves per second the hosts confirm while 100 players save at the same time,
 * each waiting for a reply before the next save. For every setup, accounts are written directly to
 * the database, then the hosts start, and after they have stopped, the stored progress is read
 * back. A player's `coins` link these steps: `save` raises the count with each confirmation, the
 * sum gives the rate, and `checkSaves` compares each count with the database.
 */
import { randomUUID } from 'node:crypto'
import { mkdtemp, rm } from 'node:fs/promises'
import { Agent, request } from 'node:http'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { text } from 'node:stream/consumers'
import { gameFunctionIds } from '#game/model/requests/functionIds.ts'
import { openDatabase } from '../../host/backend/database.ts'
import { createTokens, readSecret } from '../../host/backend/tokens.ts'
import { openDataFolder } from '../../host/dataFolder.ts'
import { startPostgres } from '../postgres.ts'
import { startHostProcess } from './hostProcess.ts'

const players = 100
const seconds = 5

interface Player {
  id: string
  token: string
  /** How many carrots the host has confirmed as saved. */
  coins: number
}

/**
 * Measures the saves per second in three setups: one host with a data folder, and one or two hosts with a database
 * server.
 */
export async function measureSaves(): Promise<{ embedded: number; oneHost: number; twoHosts: number }> {
  const folder = await mkdtemp(join(tmpdir(), 'zorbo-bench-'))
  const server = await startPostgres()
  try {
    // The folder is only opened to learn where its database lies. It is released at once, so that
    // the accounts can be added and the host can then use it.
    const { database, release } = openDataFolder(folder)
    release()
    const url = server.urlOf('postgres')
    // The properties are evaluated in order, so each setup finishes before the next one starts.
    // The last two share a database, but each creates its own accounts.
    return {
      embedded: await savesPerSecond(database, [{ DATA_FOLDER: folder }]),
      oneHost: await savesPerSecond(url, [{ DATABASE_URL: url }]),
      twoHosts: await savesPerSecond(url, [{ DATABASE_URL: url }, { DATABASE_URL: url }]),
    }
  } finally {
    await server.close()
    await rm(folder, { recursive: true })
  }
}

async function savesPerSecond(place: string, settings: Record<string, string>[]): Promise<number> {
  const everybody = await openAccounts(place)
  // With `TRUST_PROXY`, the hosts go by the address that `save` puts into `X-Forwarded-For`.
  const hosts = await Promise.all(settings.map((own) => startHostProcess({ ...own, TRUST_PROXY: '1' })))
  const agent = new Agent({ keepAlive: true })
  const start = performance.now()
  const isOver = () => performance.now() - start > seconds * 1000
  // No save starts after the time is up, but those already under way are awaited, so every
  // confirmed one is counted.
  await Promise.all(
    everybody.map(async (player, index) => {
      // Sends each player's saves to the hosts in turn.
      for (let turn = index; !isOver(); turn += 1) await save(hosts[turn % hosts.length]!.url, player, agent)
    }),
  )
  // Uses the real duration, because the last replies arrive after the five seconds. For example,
  // 10,000 saves in 5.1 seconds give about 1961 per second.
  const passed = (performance.now() - start) / 1000
  agent.destroy()
  // The hosts must stop before `checkSaves` opens the database, since a data folder's database is
  // used by one process at a time here.
  for (const host of hosts) await host.close()
  await checkSaves(place, everybody)
  return everybody.reduce((sum, { coins }) => sum + coins, 0) / passed
}

async function openAccounts(place: string): Promise<Player[]> {
  const database = await openDatabase(place)
  // Tokens are signed with the secret from the same database that the hosts use, so the players
  // needn't sign in over HTTP.
  const tokens = createTokens(await readSecret(database.admin))
  // One statement creates each account with its session and joins the two, so every row has all
  // that a token needs.
  const { rows } = await database.admin.query<{ id: string; session: string; email: string }>(
    `with account as (insert into auth.users (email, encrypted_password)
       select gen_random_uuid(), '' from generate_series(1, $1::integer) returning id, email),
     session as (insert into auth.sessions (user_id, by_recovery, refresh_hash)
       select id, false, id from account returning id, user_id)
     select account.id, email, session.id as session from account join session on user_id = account.id`,
    [players],
  )
  await database.close()
  return Promise.all(
    rows.map(async ({ id, session, email }) => ({
      id,
      token: await tokens.sign(id, session, email),
      coins: 0,
    })),
  )
}

/** Saves one more carrot. */
async function save(url: string, player: Player, agent: Agent): Promise<void> {
  // These are changes, not totals: each save adds one coin, so a player's stored coins must equal
  // the number of confirmed saves.
  const d = { coins: 1, ruby: 0, emerald: 0, diamond: 0, stars: 0 }
  const at = Date.now()
  const batch = { v: 1, id: randomUUID(), uid: player.id, at, baseAt: at, epoch: 0, d }
  const response = await new Promise<string>((resolve, reject) => {
    // The first eight digits of the player's id form two groups of the address: an id starting
    // with `a1b2c3d4` gives `a1b2:c3d4`.
    const call = request(`${url}/_serverFn/${gameFunctionIds.applySyncBatch}`, {
      agent,
      method: 'POST',
      headers: {
        Authorization: `Bearer ${player.token}`,
        // Limits apply per IP address, so each player gets a different one.
        'X-Forwarded-For': `2001:db8:${player.id.slice(0, 4)}:${player.id.slice(4, 8)}::1`,
      },
    })
    call.on('response', (response) => text(response).then(resolve, reject)).on('error', reject)
    call.end(JSON.stringify({ data: batch }))
  })
  // Counts only after the host's confirmation. A single refusal rejects the `Promise.all` in
  // `savesPerSecond` and ends the benchmark.
  if (JSON.parse(response).ok) player.coins += 1
  else throw new Error(`A change was not saved: ${response}`)
}

/** Throws unless every save was stored exactly once. */
async function checkSaves(place: string, everybody: Player[]): Promise<void> {
  const database = await openDatabase(place)
  const { rows } = await database.admin.query<{ id: string; coins: number }>(
    `select user_id as id, (data #>> '{wardrobe,coins}')::integer as coins from public.player_progress`,
  )
  await database.close()
  const stored = new Map(rows.map(({ id, coins }) => [id, coins]))
  // After 50 confirmed saves, a stored 49 means that one was lost, and 51 that one was applied
  // twice. A player without stored progress yields `undefined` and counts as wrong too.
  const wrong = everybody.filter(({ id, coins }) => stored.get(id) !== coins)
  if (wrong.length > 0)
    throw new Error(
      `The stored progress of ${wrong.length} players differs from what the host has confirmed.`,
    )
}

// Lets this benchmark run on its own. When imported, the module only provides `measureSaves`.
if (import.meta.main) console.log(await measureSaves())
