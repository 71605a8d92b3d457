import { randomUUID } from 'node:crypto'
import * as z from 'zod/mini'
import { countryName, maxPlayers, type PlayerRecord } from '#admin/people/playerRecord.ts'
import { digitsOfPlayerId, formatPlayerId } from '#game/model/playerIds.ts'
import { stringList } from '#game/model/rawData.ts'
import { CHANNELS } from '#shell/channel.ts'
import type { Database } from '../backend/database.ts'
import { checkPayload } from './payload.ts'
import { giveToPlayer } from './playerProgress.ts'
import type { ServerFunction } from './serverFunction.ts'

const maxPerCurrency = 10_000_000

const PlayerSearch = z.object({
  q: z.optional(z.string().check(z.maxLength(200))),
  trash: z.optional(z.boolean()),
  /** Limits the list to players who have played on this channel. */
  channel: z.optional(z.enum(CHANNELS)),
})
const Archiving = z.object({
  key: z.string().check(z.regex(/^(user|device):[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]{12}$/)),
  archived: z.boolean(),
})

const amount = z.int().check(z.minimum(0), z.maximum(maxPerCurrency))
const id = z.optional(z.string().check(z.maxLength(80)))
const Gift = z.object({
  /** Identifies the gift: the same for every attempt to send it. */
  key: z.optional(z.uuid()),
  userId: z.uuid(),
  coins: amount,
  ruby: amount,
  emerald: amount,
  diamond: amount,
  star: amount,
  skin: id,
  item: id,
  relic: id,
  note: z.optional(z.string().check(z.maxLength(200))),
})

export const playerFunctions = {
  listPlayers: {
    method: 'POST',
    allows: 'administrators',
    run: async ({ payload, database }) => listPlayers(database, checkPayload(PlayerSearch, payload)),
  },

  /** Moves a player's entry to the trash or back. The player doesn't notice. */
  setPlayerArchived: {
    method: 'POST',
    allows: 'administrators',
    async run({ payload, database }) {
      const { key, archived } = checkPayload(Archiving, payload)
      const change = archived
        ? 'insert into public.archived_players (key) values ($1) on conflict do nothing'
        : 'delete from public.archived_players where key = $1'
      await database.admin.query(change, [key])
      return { ok: true }
    },
  },

  sendPlayerGift: {
    method: 'POST',
    allows: 'administrators',
    async run({ payload, database }) {
      const { key = randomUUID(), userId, note, ...items } = checkPayload(Gift, payload)
      return database.admin.transaction(async (sql) => {
        const { rows } = await sql.query('select from auth.users where id = $1', [userId])
        if (rows.length === 0) return { ok: false }
        const isNew = await giveToPlayer(sql, userId, { id: key, items: { ...items, gift: true } })
        if (!isNew) return { ok: true, hadArrived: true }
        if (note) await sql.query('update public.player_grants set note = $2 where id = $1', [key, note])
        return { ok: true }
      })
    },
  },
} satisfies Record<string, ServerFunction>

interface Entry extends Omit<PlayerRecord, 'short' | 'cloud'> {
  device_id: string | null
  /** The balances in the account's cloud save. An account without one counts as having an empty one. */
  saved: Record<keyof typeof savedAmounts, number | null>
  lists: Record<'owned' | 'skins' | 'relics', unknown> | null
}

/** Where to find the balances in a cloud save, as SQL. Their values may be of any type. */
const savedAmounts = {
  coins: `wardrobe -> 'coins'`,
  ruby: `gems -> 'ruby'`,
  emerald: `gems -> 'emerald'`,
  diamond: `gems -> 'diamond'`,
  stars: 'stars',
} as const
const savedAmountFields = Object.entries(savedAmounts).map(
  ([name, value]) => `'${name}', case jsonb_typeof(${value}) when 'number' then ${value} end`,
)
/**
 * The maximum size of a list of owned items. Players who own everything need 7 KB, plus 50 bytes per custom item.
 * Longer lists are forged, and would fill the memory.
 */
const maxOwnedBytes = 32 * 1024

/**
 * Returns the query for the list of players: one entry per account, with its devices' last reports, and one per device
 * without an account. There may be millions of such devices, so they are read newest first until the list is full. This
 * is fast unless a condition without an index matches only a few of them. Run the query as `database.admin`, because it
 * reads e-mail addresses. It ignores progress times in the future, which players could set in earlier versions.
 */
const buildPlayersQuery = (trash: boolean) => `
  with devices as (
    select 'device:' || device as key, null::uuid as user_id, null as email, device, country, first_seen, last_run,
      updated_at
    from public.players p
    where user_id is null and ${
      trash
        ? `device = any (array(select substr(key, 8)::uuid from public.archived_players where key like 'device:%'))`
        : `not exists (select from public.archived_players where key = 'device:' || p.device)`
    }
      and not exists (select from public.device_merges m where m.device = p.device and m.undone_at is null)
      and ($3::text is null or $3 = any (channels))
      and ($1 = '' or $2::text[] <> '{}' and country = any ($2) or device between $4 and $5)
    order by updated_at desc, device limit ${maxPlayers}
  ), reports as (
    select user_id, string_agg(device::text, ' ') as devices,
      (array_agg(device order by updated_at desc))[1] as device,
      (array_agg(country order by updated_at desc))[1] as country,
      min(first_seen) as first_seen, max(last_run) as last_run, max(updated_at) as updated_at,
      bool_or($3 = any (channels)) as is_wanted
    from public.players where user_id is not null group by user_id
  ), accounts as (
    select 'user:' || id as key, id as user_id, email, device, country, coalesce(first_seen, created_at) as first_seen,
      last_run, greatest(created_at, r.updated_at, case when s.updated_at <= now() then s.updated_at end) as updated_at
    from auth.users left join reports r on r.user_id = id left join public.player_progress s on s.user_id = id
    where (r.user_id is not null or s.user_id is not null)
      and 'user:' || id ${trash ? '' : 'not'} in (select key from public.archived_players)
      and ($3::text is null or is_wanted)
      and ($1 = '' or country = any ($2) or position($1 in concat_ws(' ', id, devices, email)) > 0)
    order by updated_at desc, id limit ${maxPlayers}
  ), found as (
    select * from devices union all select * from accounts order by updated_at desc, key limit ${maxPlayers}
  )
  select f.key, f.user_id, f.device as device_id, p.channel, p.lang, p.installed, f.country, f.email,
    p.stats - '{ownedSkins,ownedItems,ownedRelics}'::text[] as stats,
    (select array_agg(distinct name) from public.players o, unnest(o.channels) as name
      where o.device = f.device or o.user_id = f.user_id) as channels,
    to_json(f.first_seen) #>> '{}' as first_seen, to_json(f.last_run) #>> '{}' as last_run,
    to_json(f.updated_at) #>> '{}' as updated_at, ${trash ? 'f.key' : 'null'} as archived_key,
    json_build_object(${savedAmountFields}) as saved,
    case when pg_column_size(parts) < ${maxOwnedBytes} then
      json_build_object('owned', wardrobe -> 'owned', 'skins', gems -> 'skins', 'relics', gems -> 'relics') end as lists
  from found f left join public.players p using (device) left join public.player_progress s on s.user_id = f.user_id
    left join lateral (select s.data -> 'wardrobe' as wardrobe, s.data -> 'gems' as gems, s.data -> 'stars' as stars
      offset 0) as parts on true
  order by f.updated_at desc, f.key`

async function listPlayers(
  database: Database,
  { q = '', trash = false, channel }: z.output<typeof PlayerSearch>,
): Promise<PlayerRecord[]> {
  const text = q.trim().toLowerCase()
  const wanted = digitsOfPlayerId(text) ?? text
  const filters = [wanted, countriesNamed(wanted), channel ?? null, ...idRangeForPrefix(wanted)]
  const { rows } = await database.admin.query<Entry>(buildPlayersQuery(trash), filters)
  return rows.map(describe)
}

/** Returns the lowest and the highest id that begin with the string; nulls if no id can. */
export function idRangeForPrefix(text: string): [first: string | null, last: string | null] {
  const digits = text.replaceAll('-', '')
  return /^[0-9a-f]{1,32}$/.test(digits) ? [digits.padEnd(32, '0'), digits.padEnd(32, 'f')] : [null, null]
}

function describe({ device_id, saved, lists, ...entry }: Entry): PlayerRecord {
  const { user_id, stats } = entry
  const short = formatPlayerId(user_id ?? device_id ?? '', user_id ? 'G' : 'D')
  const device = device_id ?? undefined
  if (!user_id) {
    const { coins, ruby, emerald, diamond, stars } = stats ?? {}
    return { ...entry, device, short, cloud: false, coins, ruby, emerald, diamond, stars }
  }
  const amounts = Object.entries(saved).map(([name, amount]) => [name, amount ?? 0])
  return {
    ...entry,
    device,
    short,
    cloud: true,
    ...Object.fromEntries(amounts),
    skins: stringList(lists?.skins),
    owned: stringList(lists?.owned),
    relics: stringList(lists?.relics),
  }
}

const letters = [...'ABCDEFGHIJKLMNOPQRSTUVWXYZ']
const countryCodes = letters.flatMap((first) => letters.map((second) => first + second))

/** Returns the codes of all countries whose code is the search term, or whose Portuguese name contains it. */
function countriesNamed(text: string): string[] {
  if (text.length < 2) return []
  return countryCodes.filter(
    (code) =>
      code.toLowerCase() === text || (text.length > 2 && countryName(code).toLowerCase().includes(text)),
  )
}
