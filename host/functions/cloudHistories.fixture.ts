import { AsyncLocalStorage } from 'node:async_hooks'
import { vi } from 'vitest'
import { progressLeavingEvent, progressResetEvent } from '#game/model/announce.ts'
import { dayMs, saoPauloDate } from '#game/model/calendar/brasilia.ts'
import type { Play } from '#game/model/histories.fixture.ts'
import { asList, asRecord, isRecord, numberOf } from '#game/model/rawData.ts'
import type { ProgressRecord } from '#game/model/save/progressRecord.ts'
import { sameContent } from '#shell/sameJson.ts'
import type { Database } from '../backend/database.ts'
import { passedTime, stubBrowsers, untilPageRestored } from '../browser.fixture.ts'
import {
  accountActions,
  accountAwaitingCloud,
  act,
  closePage,
  creditEarlyGains,
  endClimb,
  foreignMark,
  guestActions,
  isAwaited,
  mayBeBehind,
  sessionOn,
  worldActions,
} from './cloudSteps.fixture.ts'
import { type Device, dayReward, openPages, stubSurroundings, World } from './cloudWorld.fixture.ts'
import { purseOf, purseOfRecord } from './purses.fixture.ts'

/**
 * Resolves with a function that runs a sequence of steps against one host, or against several that share a database.
 */
export async function createCloudSimulation(hosts: readonly [Database, ...Database[]]): Promise<Play> {
  const [{ admin }] = hosts
  await stubSurroundings()
  return async (steps) => {
    await admin.exec('truncate player_progress, player_batches, player_grants, players')
    await admin.exec('delete from auth.users')
    const world = new World(hosts)
    for (const person of [0, 1]) await world.openAccount(person)
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
    stubBrowsers((event, tab) => {
      if (['pagehide', progressLeavingEvent].includes(event.type)) endClimb(world, tab)
      if (event.type === progressResetEvent) setImmediate(() => closePage(world, tab))
    })
    vi.stubGlobal('setTimeout', createPageTimeout(setTimeout))
    passedTime.ms = 0
    try {
      for (const { what, n } of steps) {
        const device = world.browsers[(n * 1000) % 1 < 0.5 ? 0 : 1]!
        const fault = await happen(world, device, what, n)
        if (fault) return `after "${what}": ${fault}`
      }
      for (const person of [0, 1]) {
        const fault = await settle(world, person)
        if (fault) return `at the end: ${fault}`
      }
      return undefined
    } finally {
      vi.unstubAllGlobals()
      vi.useRealTimers()
    }
  }
}

/** Returns a `setTimeout` whose callbacks wait while their page is in the back/forward cache. */
function createPageTimeout(later: typeof setTimeout) {
  return (act: () => void, ms?: number) => {
    const inPage = AsyncLocalStorage.snapshot()
    return later(() => void inPage(untilPageRestored).then(act), ms)
  }
}

async function happen(world: World, device: Device, what: string, n: number): Promise<string | undefined> {
  await openPages(device)
  // A browser's first page may finish a merge that was interrupted when the browser died.
  creditEarlyGains(world, device)
  const chooseTab = () => device.tabs[(n * 100) % 1 < 0.7 ? 0 : 1]!
  if (!mayBeBehind(what, device.isBehind(chooseTab()))) await catchUp(device)
  const tab = chooseTab()
  const before = device.texts.get('zorboclimb.owner') ? null : purseOf(device)
  const hasAccount = device.texts.has('zorboclimb.owner') || accountAwaitingCloud(device) !== undefined
  const deed = guestActions[what] ?? (hasAccount ? accountActions[what] : undefined)
  if (deed) await act(world, device, tab, (code) => deed(code, n))
  else if (worldActions[what]) {
    const done = device.in(tab, async () => worldActions[what]!({ world, device, tab, n }))
    if (isAwaited(what)) await done
    else done.catch(() => {})
  }
  for (let turn = 0; turn < 4; turn += 1) await new Promise(setImmediate)
  await openPages(device)
  creditEarlyGains(world, device)
  if (world.fault) return world.fault
  if (device.isAnyBehind) return undefined
  if (world.signOuts.has(sessionOn(device)?.access_token ?? '')) return 'a session is back after a sign-out'
  if (
    !device.texts.has('zorboclimb.owner') &&
    !accountAwaitingCloud(device) &&
    purseOf(device).get('carrots')
  )
    return 'foreign carrots stay behind'
  if ([...device.texts.values()].some((text) => text.includes(foreignMark)))
    return 'a session that others have sent is taken'
  if (world.deletions.some(({ device, account }) => holds(device, account)))
    return 'something of a deleted account stays behind'
  return before ? findGuestLoss(world, device, before) : undefined
}

/** Notifies a tab of the other tabs' writes that it has missed. The tab may reload in response. */
async function catchUp(device: Device): Promise<void> {
  device.catchUp()
  await new Promise(setImmediate)
  await openPages(device)
}

function holds({ texts }: Device, account: string): boolean {
  // Ignores the list of unreported sign-outs, which is deleted once the host has responded.
  const others = [...texts].filter(([key]) => key !== 'zq:sign-outs')
  return others.some(([key, text]) => key.endsWith(account) || text.includes(account))
}

/** Checks that items found without an account stay on the device, and are added to the account after a sign-in. */
function findGuestLoss(world: World, device: Device, before: Map<string, number>): string | undefined {
  // Items may be missing if the account was reset while this device's progress was being added to it: the reset deletes
  // them too.
  const wasEmptied = world.emptied > (world.emptiedBefore.get(device) ?? world.emptied)
  if (world.resets.has(device) || wasEmptied) return undefined
  const owner = device.texts.get('zorboclimb.owner')
  const epoch = device.texts.get('zorboclimb.reset-epoch') ?? 0
  const after = purseOf(device)
  const texts = [...device.texts.values()]
  for (const [item] of before) {
    if (!item.startsWith('custom_')) continue
    // Searches the whole storage, since the item may be among a signed-out player's unsent changes.
    if (!texts.some((text) => text.includes(item))) return `${item} is lost`
    if (owner && after.has(item)) world.earn(owner, epoch, item, 1)
  }
  return undefined
}

/** Ends all simulated faults, signs the person in on both devices, and compares the devices with the cloud. */
async function settle(world: World, person: number): Promise<string | undefined> {
  world.isRefusing = false
  const n = person === 0 ? 0 : 0.9
  for (const device of world.browsers) {
    await catchUp(device)
    device.isDatabaseBroken = false
    for (const tab of [...device.tabs, ...device.kept.map((page) => page.tab)]) device.kill(tab)
    device.isOffline = false
    device.capacity = Number.POSITIVE_INFINITY
    device.clockAheadMs = 0
    device.requests = []
    await happen(world, device, 'sign in', n)
    // Waits for the sign-in to finish. If it removes another player's progress, the device's other tab reloads, so this
    // waits for that, too.
    await happen(world, device, 'finish all', n)
  }
  if (world.fault) return world.fault
  for (const device of [...world.browsers, ...world.browsers]) {
    const tab = device.tabs[0]!
    let isSynced: boolean | undefined
    void device.in(tab, () => tab.code.reportSignOuts())
    device
      .in(tab, () => tab.code.loadCloudProgress())
      .then((isDone) => {
        isSynced = isDone
      })
    for (let turn = 0; turn < 100 && isSynced === undefined; turn += 1) {
      await device.deliverAll()
      await new Promise(setImmediate)
      creditEarlyGains(world, device)
    }
    if (!isSynced) return `a pull ends with ${isSynced}`
  }
  const isUntold = world.browsers.some(({ texts }) => texts.has('zq:sign-outs'))
  if (isUntold || [...world.signOuts].some((token) => !world.isSessionEnded(token)))
    return 'the host was not told of a sign-out'
  return compare(world, world.people[person]!)
}

/** Checks that both devices and the cloud agree, hold exactly what was earned, and have nothing left to send. */
async function compare(world: World, account: string): Promise<string | undefined> {
  const cloud = await world.cloudOf(account)
  const today = saoPauloDate(new Date())
  for (const device of world.browsers) {
    const { code } = device.tabs[0]!
    const [record, isPending] = device.in(device.tabs[0]!, () => [
      code.readLocalRecord(),
      code.hasPendingChanges(account),
    ])
    // Leaves out the claimed days, which only the host stores.
    const { claimedDays: _, ...shared } = cloud
    for (const [field, agreed] of Object.entries(shared)) {
      const actual = record[field as keyof ProgressRecord]
      // Compares only the properties in the cloud's copy. The device's copy may have more.
      const isSame = sameContent(actual, isRecord(agreed) ? { ...asRecord(actual), ...agreed } : agreed)
      if (!isSame) return `a device holds ${JSON.stringify(actual)}, and the cloud ${JSON.stringify(agreed)}`
    }
    if (isPending) return 'a device still has something to send'
    const { available } = device.in(device.tabs[0]!, () => code.dailyRewardStatus())
    if (available && asList(cloud.claimedDays).includes(today))
      return 'a claimed daily reward is offered again'
  }
  const purse = purseOfRecord(cloud)
  const earned = new Map(world.earned.get(`${account} ${numberOf(cloud.epoch)}`))
  const toCome = [...asList(cloud.claimedDays), asRecord(cloud.daily).lastDay].filter(
    (day) => String(day ?? '') > today,
  )
  if (toCome.length > 0) return `rewards are claimed of days to come: ${toCome}`
  if (world.rolledBackAccounts.has(account))
    return compareAfterCopy(world, account, numberOf(cloud.epoch), purse)
  const days = asList(cloud.claimedDays).length
  const claimed = [...world.once].filter((name) =>
    name.startsWith(`${account} ${numberOf(cloud.epoch)} day `),
  )
  const isRight = world.hadWrongClock
    ? days >= Math.min(1, claimed.length) && days <= passedTime.ms / dayMs + 1
    : days === claimed.length
  if (!isRight) return `the reward of ${claimed.length} days was claimed, and that of ${days} is paid`
  earned.set('carrots', (earned.get('carrots') ?? 0) + days * dayReward.coins)
  earned.set('stars', (earned.get('stars') ?? 0) + days * dayReward.star)
  for (const what of new Set([...purse.keys(), ...earned.keys()])) {
    const [actual, due] = [purse.get(what) ?? 0, earned.get(what) ?? 0]
    const isRight = what.startsWith('custom_') ? actual > 0 : actual === due
    if (!isRight) return `${due} ${what} were earned, and ${actual} are there`
  }
  return undefined
}

/** Checks that devices have restored what the host had lost, and that nothing counts twice. */
function compareAfterCopy(
  { remembered, gained, once }: World,
  account: string,
  epoch: number,
  purse: Map<string, number>,
): string | undefined {
  const days = [...once].filter((name) => name.startsWith(account) && name.includes(' day ')).length
  const paid: Readonly<Record<string, number>> = {
    carrots: days * dayReward.coins,
    stars: days * dayReward.star,
  }
  for (const [what, actual] of purse) {
    const least = remembered.get(`${account} ${epoch}`)?.get(what) ?? 0
    const most = (gained.get(account)?.get(what) ?? 0) + (paid[what] ?? 0)
    if (actual < least) return `${least} ${what} were agreed on, and ${actual} are there`
    if (actual > most && !what.startsWith('custom_'))
      return `${most} ${what} were ever earned, and ${actual} are there`
  }
  return undefined
}
