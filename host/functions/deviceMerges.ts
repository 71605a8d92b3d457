import { randomUUID } from 'node:crypto'
import * as z from 'zod/mini'
import { catalogName } from '#admin/people/playerRecord.ts'
import { digitsOfPlayerId, formatPlayerId, shortDeviceId } from '#game/model/playerIds.ts'
import { STARTER_ITEMS } from '#game/model/progress/wardrobe.ts'
import { stringList } from '#game/model/rawData.ts'
import type { PlayerReport } from '#game/model/requests/playerReportSchema.ts'
import { subtractAmounts } from '#game/model/save/grants.ts'
import { type ProgressRecord, unionLists, walletIn, wardrobeIn } from '#game/model/save/progressRecord.ts'
import type { Database, Sql } from '../backend/database.ts'
import { checkPayload } from './payload.ts'
import { changeProgress, giveToPlayer } from './playerProgress.ts'
import { idRangeForPrefix } from './players.ts'
import type { ServerFunction } from './serverFunction.ts'

const Merge = z.object({
  device: z.string().check(z.regex(shortDeviceId)),
  userId: z.uuid(),
})
const Undo = z.object({ orderId: z.uuid(), userId: z.uuid() })
const Account = z.object({ userId: z.uuid() })

/** What a merge adds to the account. */
interface Addition {
  coins: number
  ruby: number
  emerald: number
  diamond: number
  stars: number
  /** Only skins that the account didn't have yet. `items` and `relics` are also limited to new ones. */
  skins: string[]
  items: string[]
  relics: string[]
}

type Found = { device: string; addition: Addition; already?: string } | { error: string }

/** Lets operators merge progress made on a device without an account into the player's account. */
export const mergeFunctions = {
  previewDeviceMerge: {
    method: 'POST',
    allows: 'administrators',
    async run({ payload, database }) {
      const { device, userId } = checkPayload(Merge, payload)
      const found = await database.admin.transaction((sql) => findAddition(sql, device, userId))
      if ('error' in found) return { ok: false, error: found.error }
      const { skins, items, relics, ...add } = found.addition
      const [newSkins, newItems, newRelics] = [skins, items, relics].map((ids) => ids.map(catalogName))
      return { ok: true, add, newSkins, newItems, newRelics, already: found.already }
    },
  },

  applyDeviceMerge: {
    method: 'POST',
    allows: 'administrators',
    async run({ payload, database }) {
      const { device, userId } = checkPayload(Merge, payload)
      const error = await database.admin.transaction((sql) => merge(sql, device, userId))
      return error ? { ok: false, error } : { ok: true }
    },
  },

  undoDeviceMerge: {
    method: 'POST',
    allows: 'administrators',
    async run({ payload, database }) {
      const { orderId, userId } = checkPayload(Undo, payload)
      return database.admin.transaction((sql) => undo(sql, orderId, userId))
    },
  },

  listDeviceMerges: {
    method: 'POST',
    allows: 'administrators',
    run: async ({ payload, database }) => listMerges(database, checkPayload(Account, payload).userId),
  },
} satisfies Record<string, ServerFunction>

async function findAddition(sql: Sql, shortId: string, userId: string): Promise<Found> {
  const { rows: devices } = await sql.query<{
    device: string
    user_id: string | null
    stats: PlayerReport['stats']
  }>(
    'select device, user_id, stats from public.players where device between $1 and $2',
    idRangeForPrefix(digitsOfPlayerId(shortId)!),
  )
  const [found, another] = devices
  if (!found) return { error: 'device_not_found' }
  if (another) return { error: 'several_devices' }
  const { device, stats } = found
  const { rows: merges } = await sql.query<{ user_id: string; created_at: string }>(
    `select user_id, to_json(created_at) #>> '{}' as created_at from public.device_merges
     where device = $1 and undone_at is null`,
    [device],
  )
  // The device belongs to an account, which already contains its progress.
  if (found.user_id) return { error: 'device_has_account' }
  const { rows: saves } = await sql.query<{ data: ProgressRecord }>(
    'select data from public.player_progress where user_id = $1',
    [userId],
  )
  const save = saves[0]?.data ?? {}
  const addition: Addition = {
    coins: stats.coins,
    ruby: stats.ruby,
    emerald: stats.emerald,
    diamond: stats.diamond,
    stars: stats.stars,
    skins: missingIn(walletIn(save).skins, stats.ownedSkins),
    items: missingIn(unionLists(wardrobeIn(save).owned, STARTER_ITEMS), stats.ownedItems),
    relics: missingIn(walletIn(save).relics, stats.ownedRelics),
  }
  const isEmpty = Object.values(addition).every(
    (part) => part === 0 || (Array.isArray(part) && part.length === 0),
  )
  const already = merges[0]?.created_at
  return isEmpty && !already ? { error: 'nothing_to_restore' } : { device, addition, already }
}

function missingIn(owned: unknown, ids: readonly string[]): string[] {
  const known = new Set(stringList(owned))
  return ids.filter((id) => !known.has(id))
}

/**
 * Merges a device into an account. Resolves with an error code if that isn't possible. If several merges of one device
 * arrive at the same time, the table only accepts the first.
 */
async function merge(sql: Sql, shortId: string, userId: string): Promise<string | undefined> {
  const found = await findAddition(sql, shortId, userId)
  if ('error' in found) return found.error
  const { device, addition } = found
  const id = randomUUID()
  const { rows } = await sql.query(
    `insert into public.device_merges (id, device, user_id, added) values ($1, $2, $3, $4)
     on conflict (device) where undone_at is null do nothing returning id`,
    [id, device, userId, addition],
  )
  if (rows.length === 0) return 'already_restored'
  const { skins, items, relics, stars: star, ...amounts } = addition
  // Names the device in the grant, so that it doesn't add the same progress again if the player signs in on it later.
  const from = formatPlayerId(device, 'D')
  await giveToPlayer(sql, userId, { id, items: { ...amounts, star, from } }, (record) => {
    const wardrobe = wardrobeIn(record)
    const gems = walletIn(record)
    return {
      ...record,
      wardrobe: { ...wardrobe, owned: unionLists(wardrobe.owned, items) },
      gems: { ...gems, skins: unionLists(gems.skins, skins), relics: unionLists(gems.relics, relics) },
    }
  })
  return undefined
}

async function undo(sql: Sql, id: string, userId: string) {
  // Refuses to undo the merge if the player has signed in on the device since. Because of the merge, the device didn't
  // add its progress again, so undoing the merge would lose that progress.
  const { rows: own } = await sql.query(
    `select from public.device_merges join public.players using (device, user_id)
     where id = $1 and user_id = $2 and undone_at is null`,
    [id, userId],
  )
  if (own.length > 0) return { ok: false, error: 'device_has_account' }
  const { rows } = await sql.query<{ added: Addition; device: string }>(
    `update public.device_merges set undone_at = now()
     where id = $1 and user_id = $2 and undone_at is null returning added, device`,
    [id, userId],
  )
  if (!rows[0]) return { ok: false, error: 'already_undone' }
  // Marks the grant as reversed, so that devices that haven't received it yet ignore it.
  await sql.query('update public.player_grants set reversed_at = now() where id = $1', [id])
  const { added, device } = rows[0]
  await changeProgress(sql, userId, (record) =>
    // After a reset, there is nothing to take back, because the progress no longer contains the merge.
    stringList(record.grants).includes(id) ? takeBack(record, added) : record,
  )
  await sql.query('delete from public.archived_players where key = $1', [`device:${device}`])
  // Checks whether the device is on the list of players again. Devices that have an account by now are not listed.
  const { rows: listed } = await sql.query(
    'select from public.players where device = $1 and user_id is null',
    [device],
  )
  return { ok: true, registryRestored: listed.length > 0 }
}

function takeBack(record: ProgressRecord, added: Addition): ProgressRecord {
  const { stars: star, ...amounts } = added
  const less = subtractAmounts(record, { ...amounts, star })
  const wardrobe = wardrobeIn(less)
  const gems = walletIn(less)
  const without = (ids: unknown, taken: readonly string[]) =>
    stringList(ids).filter((id) => !taken.includes(id))
  return {
    ...less,
    wardrobe: { ...wardrobe, owned: without(wardrobe.owned, added.items) },
    gems: {
      ...gems,
      skins: without(gems.skins, added.skins),
      relics: without(gems.relics, added.relics),
    },
  }
}

async function listMerges(database: Database, userId: string) {
  const { rows } = await database.admin.query<{ device: string }>(
    `select id, device, to_json(created_at) #>> '{}' as created_at, undone_at is not null as undone
       from public.device_merges where user_id = $1 order by created_at desc`,
    [userId],
  )
  return rows.map(({ device, ...merge }) => ({ ...merge, name: `restore:${formatPlayerId(device, 'D')}` }))
}
