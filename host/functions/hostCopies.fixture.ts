import { asRecord, isRecord, numberOf } from '#game/model/rawData.ts'
import type { ProgressRecord } from '#game/model/save/progressRecord.ts'
import type { Device, World } from './cloudWorld.fixture.ts'
import { purseOf, purseOfRecord } from './purses.fixture.ts'

/** Tables with the host's data about players. */
const tables = ['player_progress', 'player_batches', 'player_grants', 'players', 'device_merges']

export async function copyHost(world: World): Promise<void> {
  for (const table of tables) {
    await world.database.admin.exec(`drop table if exists copied_${table}`)
    await world.database.admin.exec(`create table copied_${table} as table public.${table}`)
  }
  world.copiedSessions = world.sessions
}

/**
 * Restores the host's data from the copy that an operator made. Devices may still have newer progress, which the host
 * then lacks.
 */
export async function putCopyBack(world: World): Promise<void> {
  const { copiedSessions, people, browsers } = world
  if (copiedSessions === null) return
  const before = await Promise.all(people.map((account) => world.cloudOf(account)))
  for (const table of tables) {
    await world.database.admin.exec(`delete from public.${table}`)
    await world.database.admin.exec(
      `insert into public.${table} select * from copied_${table}
       where user_id is null or user_id in (select id from auth.users)`,
    )
  }
  for (const { texts } of browsers) {
    const token: unknown = JSON.parse(texts.get('sb-test-auth-token') ?? 'null')?.access_token
    if (typeof token === 'string' && Number(token.split('_')[1]) > copiedSessions)
      world.endedSessions.add(token)
  }
  world.remembered.clear()
  for (const [person, account] of people.entries()) {
    const copy = await world.cloudOf(account)
    if (JSON.stringify(copy) !== JSON.stringify(before[person])) world.rolledBackAccounts.add(account)
    for (const device of browsers) if (!world.resets.has(device)) remember(world, account, device, copy)
  }
}

/**
 * If the host has lost some of a device's progress, records what the device must restore. Each climb adds a different
 * card, so the host has lost something if the copy lacks one of the device's cards.
 */
function remember(world: World, account: string, device: Device, copy: ProgressRecord): void {
  const { snap } = JSON.parse(device.texts.get(`zorbobase.${account}`) ?? '{}')
  if (!isRecord(snap)) return
  // Ignores changes that haven't been sent yet, since the host never had them.
  const unsent = device.texts.get(`zorbovault.${account}`) ?? ''
  const cards = Object.keys(asRecord(asRecord(snap.achievements).counters)).filter(
    (name) => name.includes(':') && !unsent.includes(name),
  )
  const known = asRecord(asRecord(copy.achievements).counters)
  if (cards.every((card) => card in known)) return
  const name = `${account} ${numberOf(snap.epoch)}`
  const isHere = device.texts.get('zorboclimb.owner') === account
  const sums = world.remembered.get(name) ?? new Map<string, number>()
  const earned = world.earned.get(name)
  for (const [what, amount] of isHere ? purseOf(device) : purseOfRecord(snap)) {
    sums.set(what, Math.max(sums.get(what) ?? 0, Math.min(amount, earned?.get(what) ?? 0)))
  }
  world.remembered.set(name, sums)
}
