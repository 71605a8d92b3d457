import { vi } from 'vitest'
import { dayMs } from '#game/model/calendar/brasilia.ts'
import { formatPlayerId } from '#game/model/playerIds.ts'
import { wardrobeKey } from '#game/model/progress/keys.ts'
import { asList, asRecord, numberOf } from '#game/model/rawData.ts'
import { passedTime, type Tab } from '../browser.fixture.ts'
import {
  type Code,
  type Device,
  type Gain,
  mergedDeviceProgress,
  openPages,
  type World,
} from './cloudWorld.fixture.ts'
import { copyHost, putCopyBack } from './hostCopies.fixture.ts'
import { giveToPlayer } from './playerProgress.ts'
import { purseOf, purseOfRecord, trackedGoalId } from './purses.fixture.ts'

/** Appended to the access token in somebody else's sign-in link, to detect whether a page stores that session. */
export const foreignMark = '_foreign'

type WorldAction = (happened: { world: World; device: Device; tab: Tab<Code>; n: number }) => unknown

/**
 * Actions that people take on a device. Each takes effect immediately, for the account whose progress is on the device.
 * Some return the name of something that an account can get only once.
 */
export const accountActions: Readonly<Record<string, (code: Code, n: number) => unknown>> = {
  'earn carrots': (code, n) => code.addCoins(Math.ceil(n * 500)),
  'spend carrots': (code, n) => {
    const wardrobe = code.getWardrobe()
    // Only spends carrots from gifts (500,000 each). Those from merges (1,000,000 each) must stay, because an operator
    // may undo the merge.
    if (wardrobe.coins % mergedDeviceProgress.coins > 400_000)
      code.saveWardrobe({ ...wardrobe, coins: wardrobe.coins - Math.ceil(n * 500) })
  },
  climb: (code, n) => {
    code.addSeasonPassXp(1 + n * 200)
    code.addStars(1 + n * 3)
    code.recordAchievementCounters({}, { [`card:${n}`]: 1 })
    code.saveBestHeight(Math.max(code.getBestHeight(), Math.floor(n * 500)))
    const record = code.loadMissionRecord()
    const board = `daily|${code.dayKey()}`
    record[board] ??= { p: {}, c: [] }
    record[board].p[trackedGoalId] = (record[board].p[trackedGoalId] ?? 0) + Math.ceil(n * 10)
    // Like the game, forgets what was claimed on expired boards. Keeps their progress, which is compared at the end.
    const current = new Set(code.currentMissionList().map(({ m }) => code.missionBoardKey(m)))
    for (const [key, entry] of Object.entries(record)) if (!current.has(key)) entry.c = []
    code.saveMissionRecord(record)
  },
  'claim the day': (code) => {
    code.claimDailyReward()
    return `day ${Math.floor(passedTime.ms / dayMs)}`
  },
  'claim a level': (code) => {
    const { id, claimable } = code.seasonPassStatus()
    const [next] = claimable
    if (next) code.claimSeasonPassLevel(next.level)
    return next && `level ${next.level} of ${id}`
  },
  'reach and claim a goal': (code, n) => {
    const { m } = code.currentMissionList()[Math.floor(n * 3)]!
    const record = code.loadMissionRecord()
    const board = code.missionBoardKey(m)
    record[board] ??= { p: {}, c: [] }
    record[board].p[m.tpl.id] = (record[board].p[m.tpl.id] ?? 0) + m.target
    code.saveMissionRecord(record)
    code.claimMission(m)
    return `goal ${m.tpl.id} of ${board}`
  },
  'buy something': (code, n) => {
    if (code.getWardrobe().coins % mergedDeviceProgress.coins < 400_000) return undefined
    const id = ['fur_smoke', 'teddy', 'trail_zzz', 'r_constelacao'][Math.floor(n * 4)]!
    const item = code.catalogItem(id)
    if (item) code.buyWardrobeItem(item)
    else code.buySkin(id)
    return id
  },
}

/** Actions that are also possible without an account. */
export const guestActions: typeof accountActions = {
  'find an item': (code, n) => {
    const wardrobe = code.getWardrobe()
    const id = `custom_${String(n).slice(2).padStart(32, '0')}`
    code.saveWardrobe({ ...wardrobe, owned: [...wardrobe.owned, id], equipped: id })
  },
  undress: (code) => code.equipItem(null),
  'find emeralds': (code, n) => code.addGems({ emerald: Math.ceil(n * 20) }),
  'change a setting': (code, n) => code.localStore.write('zorboclimb.lobby-volume', String(n)),
}

export async function act(
  world: World,
  device: Device,
  tab: Tab<Code>,
  deed: (code: Code) => unknown,
): Promise<void> {
  const owner = device.texts.get('zorboclimb.owner')
  const epoch = device.texts.get('zorboclimb.reset-epoch') ?? 0
  const before = purseOf(device)
  const { meanwhile } = device
  device.meanwhile = null
  const thing = device.in(tab, () => {
    try {
      return deed(tab.code)
    } catch {
      return undefined
    }
  })
  device.meanwhile = meanwhile
  // If the page died while it was writing, the next page finishes the change.
  if (tab.isDead) await openPages(device)
  const changes = [...purseOf(device)].map(
    ([what, amount]) => [what, amount - (before.get(what) ?? 0)] as const,
  )
  const amounts = new Map(changes)
  // `thing` names a one-time gain. These always change the number of carrots. If that hasn't changed, the account
  // didn't get the gain, so `thing` is left out.
  const gain: Gain = { amounts, ...(typeof thing === 'string' && amounts.get('carrots') && { thing }) }
  if (owner) world.gain(owner, epoch, gain)
  else if (accountAwaitingCloud(device)) world.early.set(device, [...(world.early.get(device) ?? []), gain])
}

/** Returns the account that has signed in on a device, but is still waiting for its cloud copy. */
export function accountAwaitingCloud(device: Device): string | undefined {
  const { texts } = device
  // Deleting the progress also ends the wait for the cloud copy, even if the device had no space to record the
  // deletion.
  const isDeleted = device.capacity < Number.POSITIVE_INFINITY && mayBeDeleted.has(device)
  if (isDeleted || texts.has('zorboclimb.reset-pending') || texts.has('zorboclimb.owner')) return undefined
  const account = sessionOn(device)?.user.id
  // If the device has no record of the sign-in, the game merges the progress like a guest's: it keeps the larger
  // amounts instead of adding them up.
  const isRecorded = texts.get('zorboclimb.signed-in.v1')?.includes(account!)
  return isRecorded || !mayLackSignInRecord.has(device) ? account : undefined
}

export function sessionOn({ texts }: Device): { access_token: string; user: { id: string } } | null {
  return JSON.parse(texts.get('sb-test-auth-token') ?? 'null')
}

/** Devices that may have no record of a sign-in, because their storage was full or `forgetGuest` has deleted it. */
const mayLackSignInRecord = new WeakSet<Device>()

/** Devices on which somebody has started to delete their progress. */
const mayBeDeleted = new WeakSet<Device>()

/**
 * Once the cloud copy has arrived, credits the account with what was earned on the device while waiting for the copy.
 */
export function creditEarlyGains(world: World, device: Device): void {
  const { texts } = device
  const gains = world.early.get(device)
  if (!gains || accountAwaitingCloud(device)) return
  world.early.delete(device)
  const owner = texts.get('zorboclimb.owner')
  const epoch = texts.get('zorboclimb.reset-epoch') ?? 0
  if (owner) for (const gain of gains) world.gain(owner, epoch, gain)
  else forgetGuest(device)
}

/** Deletes the progress of a player who signed out before their cloud copy had been downloaded. Custom items stay. */
function forgetGuest(device: Device): void {
  const { texts } = device
  mayLackSignInRecord.add(device)
  const wardrobe = asRecord(JSON.parse(texts.get('zorboclimb.wardrobe.v1') ?? '{}'))
  const owned = asList(wardrobe.owned).filter((id) => String(id).startsWith('custom_'))
  for (const key of [...texts.keys()])
    if (/gems|stars|season-pass|missions|daily|once-paid|signed-in/.test(key)) texts.delete(key)
  texts.set('zorboclimb.wardrobe.v1', JSON.stringify({ ...wardrobe, coins: 0, owned }))
}

/**
 * Credits a climb's carrots as the game does. Reports a fault if they get lost, are credited after a wipe, or go to
 * another account.
 */
export function endClimb(world: World, tab: Tab<unknown>): void {
  const climb = world.climbs.get(tab)
  const device = world.browsers.find(({ tabs }) => tabs.some((open) => open === tab))
  if (!climb || !device) return
  world.climbs.delete(tab)
  // Skips pages that are set to crash: a climb that is ended by a wipe may lose its carrots in a crash.
  if (tab.writesLeft < Number.POSITIVE_INFINITY) return
  const isThere = device.texts.delete(climb.mark)
  const epoch = device.texts.get('zorboclimb.reset-epoch') ?? 0
  const owner = device.texts.get('zorboclimb.owner')
  const newcomer = accountAwaitingCloud(device)
  const { code } = tab as Tab<Code>
  const isPaid = device.in(tab as Tab<Code>, () => {
    if (code.isWipedSince(climb.wipe)) return false
    // Guests earn no carrots in these tests. If a guest has any, another player has left them behind, which is a fault.
    if (!(code.progressOwner() || newcomer)) return true
    const wardrobe = asRecord(code.localStore.readJson(wardrobeKey))
    // Adds the carrots through the tab's `localStore`, since this may run inside the transaction that wipes the
    // progress.
    const coins = numberOf(wardrobe.coins) + climb.carrots
    if (!code.localStore.writeJson(wardrobeKey, { ...wardrobe, coins }) || !isThere) return true
    const gain = { amounts: new Map([['carrots', climb.carrots]]) }
    code.afterCommit(() => {
      if (owner) world.gain(owner, epoch, gain)
      else if (newcomer) world.early.set(device, [...(world.early.get(device) ?? []), gain])
    })
    if (owner && climb.player && climb.player !== owner) world.fault = 'a climb is paid to somebody else'
    return true
  })
  // After a wipe, a climb's carrots may only be credited by a tab that hasn't been notified of the wipe yet.
  if (isPaid && !isThere && !device.isBehind(tab)) world.fault = 'a climb is paid after a wipe'
  const isLost = isThere || !(world.toldOfWipe.has(tab) || mayBeDeleted.has(device) || climb.epoch !== epoch)
  if (!isPaid && isLost) world.fault = 'a climb is not paid'
}

/**
 * Call this before a sign-out, and the returned function after it. Reports a fault if the game then promises that the
 * account has the player's progress, but the cloud copy is empty or lacks something from the device.
 */
function expectTrueNote(world: World, device: Device, tab: Tab<Code>): () => Promise<void> {
  const account = device.texts.get('zorboclimb.owner')
  const epoch = numberOf(JSON.parse(device.texts.get('zorboclimb.reset-epoch') ?? '0'))
  const items = [...purseOf(device).keys()].filter((what) => what.startsWith('custom_'))
  const countLosses = () => world.emptied + world.deletedAccounts.size + world.rolledBackAccounts.size
  const losses = countLosses()
  return async () => {
    if (tab.texts.get(tab.code.leftAccountKey) !== 'saved') return
    const isUnsent = device.texts.has(`zorbovault.${account}`)
    const cloud = await world.cloudOf(account!)
    // Something that was deleted during the sign-out may have been confirmed just before that.
    if (countLosses() !== losses) return
    const purse = purseOfRecord(cloud)
    const isEmpty = [...purse.values()].every((amount) => amount === 0)
    const isReset = numberOf(cloud.epoch) > epoch
    if (isUnsent || isEmpty || (!isReset && items.some((item) => !purse.has(item))))
      world.fault = 'a sign-out promises saved progress that the account lacks'
  }
}

/** For each page that the player left, the account that owned the device's progress at that time. */
const ownersWhenLeft = new WeakMap<Tab<Code>, string | undefined>()

export const worldActions: Readonly<Record<string, WorldAction>> = {
  pull: ({ tab }) => tab.code.loadCloudProgress(),
  push: ({ tab }) => tab.code.syncCloudProgress(),
  'sign in': ({ world, device, tab, n }) => {
    const person = n < 0.8 ? 0 : 1
    const owner = device.texts.get('zorboclimb.owner')
    // Without IndexedDB, the first player's progress can't be removed, so nobody else can sign in.
    if (device.isDatabaseBroken && owner && owner !== world.people[person]) return
    const session = world.newSession(person)
    if (world.early.has(device) && accountAwaitingCloud(device) !== session.user.id) {
      forgetGuest(device)
      world.early.delete(device)
    }
    world.emptiedBefore.set(device, world.emptied)
    localStorage.setItem('sb-test-auth-token', JSON.stringify(session))
    tab.code.keepSession(session as never)
    return tab.code.loadCloudProgress()
  },
  'begin a climb': ({ world, device, tab, n }) => {
    if (world.climbs.has(tab) || device.capacity < Number.POSITIVE_INFINITY) return
    const { texts } = device
    const mark = `zorboclimb.climb-${n}`
    // Until the cloud copy has arrived, the progress has no owner: the next user to sign in may still get it.
    const player = texts.has('zorboclimb.owner') ? sessionOn(device)?.user.id : undefined
    const epoch = texts.get('zorboclimb.reset-epoch') ?? 0
    world.climbs.set(tab, { carrots: Math.ceil(n * 500), wipe: tab.code.lastWipeId(), mark, player, epoch })
    texts.set(mark, '')
  },
  'end the climb': ({ world, tab }) => endClimb(world, tab),
  'hear late of other tabs': ({ device, tab }) => device.fallBehind(tab),
  'sign out': async ({ world, device, tab }) => {
    const token = sessionOn(device)?.access_token
    // The sign-out counts immediately, unless the page is set to crash or the device has no space to record it.
    const mayFail = tab.writesLeft < Number.POSITIVE_INFINITY || device.capacity < Number.POSITIVE_INFINITY
    if (token && !mayFail) world.signOuts.add(token)
    const checkNote = expectTrueNote(world, device, tab)
    await tab.code.signOutAndReset()
    await checkNote()
  },
  'open a link with a session': async ({ world, tab, n }) => {
    const { access_token, refresh_token } = world.newSession(n < 0.5 ? 0 : 1)
    const sent = { access_token: access_token + foreignMark, refresh_token }
    tab.texts.set(tab.code.arrivedSessionKey, String(new URLSearchParams(sent)))
    if (n < 0.3) tab.texts.set(tab.code.signInStateKey, 'another')
    await tab.code.finishSignIn()
  },
  'look for the session': async ({ world, device, tab }) => {
    if (localStorage.getItem('sb-test-auth-token')) return
    if ((await tab.code.restoreSession()) !== 'signed-out') return
    const isOn = world.climbs.has(tab)
    await tab.code.wipeIfOwnerSignedOut()
    if (isOn && device.isDatabaseBroken && !tab.isDead && !world.climbs.has(tab))
      world.fault = 'a wipe that fails ends a climb'
  },
  'break the database': ({ device }) => {
    device.isDatabaseBroken = true
  },
  'lose the session': () => localStorage.removeItem('sb-test-auth-token'),
  'end the sessions': ({ world, device }) => {
    const session = sessionOn(device)
    if (session) world.endedSessions.add(session.access_token)
  },
  'delete the progress': ({ world, device, tab }) => {
    world.resets.add(device)
    mayBeDeleted.add(device)
    return tab.code.deleteGameData({ account: null })
  },
  'delete the account': async ({ world, device, tab }) => {
    const session = JSON.parse(localStorage.getItem('sb-test-auth-token') ?? 'null')
    if (!session) return
    world.resets.add(device)
    mayBeDeleted.add(device)
    const account = session.user.id
    await tab.code.deleteGameData({ account })
    world.deletions.push({ device, account })
  },
  'give a present': async ({ world, n }) => {
    const account = world.people[n < 0.8 ? 0 : 1]!
    await world.database.admin.transaction(async (sql) => {
      await giveToPlayer(sql, account, {
        id: crypto.randomUUID(),
        items: { coins: 500_000, star: 5, gift: true },
      })
    })
    const { epoch } = await world.cloudOf(account)
    world.earn(account, epoch ?? 0, 'carrots', 500_000)
    world.earn(account, epoch ?? 0, 'stars', 5)
  },
  'merge a device': async ({ world, n }) => {
    const userId = world.people[n < 0.8 ? 0 : 1]!
    const device = crypto.randomUUID()
    await world.database.admin.query(
      `insert into players (device, channel, channels, installed, stats) values ($1, 'web', '{web}', false, $2)`,
      [device, mergedDeviceProgress],
    )
    await world.asOperator('applyDeviceMerge', { device: formatPlayerId(device, 'D'), userId })
    await world.recordMerge(userId, 1)
  },
  'take a merge back': async ({ world, n }) => {
    const userId = world.people[n < 0.8 ? 0 : 1]!
    const merges = (await world.asOperator('listDeviceMerges', { userId })) as {
      id: string
      undone: boolean
    }[]
    const last = merges.find(({ undone }) => !undone)
    if (!last) return
    // Skips the undo while the merge's carrots are missing: a tab may have overwritten them, and will add them again
    // later. While the host refuses changes, it may not know yet that they are missing.
    if (world.isRefusing) return
    const { grants, wardrobe } = await world.cloudOf(userId)
    const isThere = numberOf(asRecord(wardrobe).coins) >= mergedDeviceProgress.coins
    if (asList(grants).includes(last.id) && !isThere) return
    await world.recordMerge(userId, -1, last.id)
    await world.asOperator('undoDeviceMerge', { orderId: last.id, userId })
  },
  'copy the host': ({ world }) => copyHost(world),
  'put the copy back': ({ world }) => putCopyBack(world),
  answer: ({ device, n }) => {
    const [sent] = device.requests.splice(Math.floor(n * device.requests.length), 1)
    return sent && device.deliver(sent, (n * 7919) % 1)
  },
  'answer all': ({ device }) => device.deliverAll(),
  'answer everybody at once': async ({ world }) => {
    const sent = world.browsers.flatMap((device) =>
      device.requests.splice(0).map((request) => ({ device, request })),
    )
    await Promise.all(sent.map(({ device, request }) => device.deliver(request)))
    await new Promise(setImmediate)
    for (const device of world.browsers) creditEarlyGains(world, device)
  },
  'finish all': async ({ world, device }) => {
    for (let turn = 0; turn < 15; turn += 1) {
      await device.deliverAll()
      await new Promise(setImmediate)
      // Credits what was earned while waiting for the cloud copy. Do this in every round, because a reset on another
      // device may delete these earnings before the next one.
      creditEarlyGains(world, device)
    }
  },
  'refuse changes': ({ world }) => {
    world.isRefusing = true
  },
  'take changes again': ({ world }) => {
    world.isRefusing = false
  },
  'lose the network': ({ device }) => device.loseNetwork(),
  'find the network': ({ device, tab }) => {
    device.isOffline = false
    return tab.code.reportSignOuts()
  },
  // Cancels planned crashes and simultaneous writes, because they may damage the progress when the storage is full.
  'fill the device': ({ device }) => {
    mayLackSignInRecord.add(device)
    device.fillStorage()
    device.meanwhile = null
    for (const tab of device.tabs) tab.writesLeft = Number.POSITIVE_INFINITY
  },
  'clear the device': ({ device }) => {
    device.capacity = Number.POSITIVE_INFINITY
  },
  'a day passes': () => {
    passedTime.ms += dayMs
  },
  'set the clock ahead': ({ world, device }) => {
    world.hadWrongClock = true
    device.clockAheadMs = 31 * dayMs
  },
  'set the clock right': ({ device }) => {
    device.clockAheadMs = 0
  },
  'earn while another tab writes': ({ world, device, n }) => {
    const tab = device.tabs[(n * 100) % 1 < 0.7 ? 1 : 0]!
    const coins = Math.ceil(n * 500)
    const act = () => {
      if (!device.texts.has('zorboclimb.owner')) return
      const wardrobe = tab.code.getWardrobe()
      tab.code.localStore.writeJson(wardrobeKey, { ...wardrobe, coins: wardrobe.coins + coins })
      // Waits for the other tab's write before counting the carrots, because that write may be a reset.
      setImmediate(() => {
        const { texts } = device
        const owner = texts.get('zorboclimb.owner')
        if (owner) world.earn(owner, texts.get('zorboclimb.reset-epoch') ?? 0, 'carrots', coins)
      })
    }
    if (device.capacity === Number.POSITIVE_INFINITY)
      device.meanwhile = { tab, key: wardrobeKey, isFirst: n < 0.5, act }
  },
  'wait long': () => vi.advanceTimersByTimeAsync(30_000),
  'wait a little': () => vi.advanceTimersByTimeAsync(2_000),
  'leave the page': async ({ world, device, tab }) => {
    // Cancels the simultaneous write, as when a page closes.
    device.meanwhile = null
    endClimb(world, tab)
    ownersWhenLeft.set(tab, device.texts.get('zorboclimb.owner'))
    await device.leave(tab)
  },
  'come back to it': async ({ device }) => {
    const tab = device.restorePage()
    if (!tab) return
    const owner = ownersWhenLeft.get(tab)
    if (owner && owner !== device.texts.get('zorboclimb.owner')) device.kill(tab)
    else void device.in(tab, () => tab.code.loadCloudProgress())
  },
  die: ({ device, tab }) => device.kill(tab),
  'kill the browser': ({ device }) => {
    for (const tab of device.tabs) device.kill(tab)
  },
  'close the page': ({ world, tab }) => closePage(world, tab),
  'close the browser': ({ world, device }) => {
    for (const tab of device.tabs) closePage(world, tab)
  },
  'die while writing': ({ device, tab, n }) => {
    if (device.capacity === Number.POSITIVE_INFINITY) tab.writesLeft = Math.floor(n * 12)
  },
}

/** Closes or reloads a page. */
export function closePage(world: World, tab: Tab<unknown>): void {
  const device = world.browsers.find(({ tabs }) => tabs.some((open) => open === tab))
  if (!device) return
  // Cancels the simultaneous write planned for another tab. It might overwrite this page's last changes, and a closed
  // page can't repeat them.
  device.meanwhile = null
  endClimb(world, tab)
  device.close(tab as Tab<Code>)
}

/**
 * Returns whether a tab may still be missing other tabs' writes during a step. `isItsOwn` is true if the tab takes the
 * step itself.
 */
export const mayBeBehind = (what: string, isItsOwn: boolean) =>
  isItsOwn ? /^(end the climb|look)/.test(what) : /^(sign out|look|lose the s|wait|finish|answer)/.test(what)

/** Returns whether the next step has to wait until this one has ended. */
export const isAwaited = (what: string) =>
  /^(answer|come|copy|finish|give|leave|merge|put|take|wait)/.test(what)

const often = [
  'pull',
  'push',
  'answer',
  'answer',
  'answer all',
  'finish all',
  'earn carrots',
  'climb',
  'begin a climb',
  'sign in',
]
export const cloudSteps: readonly string[] = [
  ...Object.keys({ ...worldActions, ...accountActions, ...guestActions }),
  ...often,
  ...often,
]
