import { vi } from 'vitest'
import type { ProgressRecord } from '#game/account/cloud/progressRecord.ts'
import { gameFunctionIds } from '#game/account/functionIds.ts'
import { formatPlayerId } from '#game/account/playerId.ts'
import { dayMs, saoPauloDate } from '#game/model/calendar/brasilia.ts'
import type { Play } from '#game/model/histories.fixture.ts'
import { asList, asRecord, isRecord, numberOf } from '#game/model/rawData.ts'
import { Refusal } from '../answers.ts'
import type { Caller, Database } from '../backend/database.ts'
import { answerRest } from '../backend/rest.ts'
import { PlayedBrowser, passedTime, stubBrowsers, type Tab } from '../browser.fixture.ts'
import { answerFunction } from './answerFunction.ts'
import { mergeFunctions } from './deviceMerges.ts'
import { giveToPlayer } from './playerProgress.ts'

/** Two people who own accounts, and two browsers that both of them use. The host behind them is the real one. */
class World {
  readonly database: Database
  /** Their accounts. Who deletes theirs gets a new one with the next sign-in. */
  readonly people: string[] = []
  readonly browsers: Device[]
  /** What each account has earned less what it has spent, by the reset since which it counts. */
  readonly earned = new Map<string, Map<string, number>>()
  readonly endedSessions = new Set<string>()
  readonly deletedAccounts = new Set<string>()
  /** Where somebody deletes what they have, with or without an account. */
  readonly resets = new Set<Device>()
  /** Deletions that have come to their end: nothing of the account may be on that device again. */
  readonly deletions: { device: Device; account: string }[] = []
  /** What accounts have got of what each gets only once. */
  readonly once = new Set<string>()
  /** What was earned on a device since somebody signed in there, until their cloud copy has arrived. */
  readonly early = new Map<Device, Gain[]>()
  /** Sessions that somebody has ended, be it without a network. */
  readonly signOuts = new Set<string>()
  sessions = 0
  /** How many resets of accounts have arrived, and how many had when somebody signed in on a device. */
  emptied = 0
  readonly emptiedBefore = new Map<Device, number>()
  /** Then nobody can tell for sure on which day something was claimed. */
  hadWrongClock = false

  constructor(database: Database) {
    this.database = database
    this.browsers = [0, 1].map(() => new PlayedBrowser(loadCode, (request) => this.answer(request)))
    for (const browser of this.browsers) browser.diesWhole = true
  }

  async openAccount(person: number): Promise<void> {
    const { rows } = await this.database.admin.query<{ id: string }>(
      `insert into auth.users (email, encrypted_password) values (gen_random_uuid(), '') returning id`,
    )
    this.people[person] = rows[0]!.id
  }

  private async answer(request: Request): Promise<Response> {
    const { pathname } = new URL(request.url)
    const caller = this.callerOf(request)
    if (pathname.startsWith('/rest/v1/')) {
      if (request.method === 'POST') this.emptied += 1
      return answerRest(this.database, caller, request)
    }
    if (pathname.startsWith('/_serverFn/')) {
      const answer = await answerFunction(this.database, caller, null, request)
      if (pathname.endsWith(gameFunctionIds.deleteAccount)) await this.forget(caller.userId)
      return answer
    }
    if (!caller.userId) throw new Refusal(403, { error_code: 'session_not_found' })
    if (pathname === '/auth/v1/logout') this.endedSessions.add(tokenOf(request))
    return Response.json({ id: caller.userId })
  }

  /** As the host has it: the token of a session that is over is good for nothing but to ask whether it is. */
  private callerOf(request: Request): Caller {
    const token = tokenOf(request)
    if (!token) return { role: 'anon' }
    const userId = token.split('_')[0]!
    return this.isOver(token) ? { role: 'anon', formerUserId: userId } : { role: 'authenticated', userId }
  }

  isOver(token: string): boolean {
    return this.endedSessions.has(token) || this.deletedAccounts.has(token.split('_')[0]!)
  }

  private async forget(account: string | undefined): Promise<void> {
    const person = account ? this.people.indexOf(account) : -1
    if (person < 0) return
    this.deletedAccounts.add(account!)
    await this.openAccount(person)
  }

  newSession(person: number) {
    const id = this.people[person]!
    this.sessions += 1
    return { access_token: `${id}_${this.sessions}`, refresh_token: `r${this.sessions}`, user: { id } }
  }

  /** What operators do to an account. */
  asOperator(name: keyof typeof mergeFunctions, payload: object): Promise<unknown> {
    const caller: Caller = { role: 'authenticated' }
    return mergeFunctions[name].run({ payload, caller, country: null, database: this.database })
  }

  /** A merge that was taken back counts no more, unless a reset has taken it away before. */
  async noteMerge(account: string, times: 1 | -1, id?: string): Promise<void> {
    const { epoch, grants } = await this.cloudOf(account)
    if (id && !asList(grants).includes(id)) return
    this.earn(account, epoch ?? 0, 'carrots', times * foundWithoutAccount.coins)
    this.earn(account, epoch ?? 0, 'stars', times * foundWithoutAccount.stars)
  }

  /** Of something that an account gets once, only the first time counts. */
  gain(account: string, epoch: unknown, { thing, amounts }: Gain): void {
    const name = thing && `${account} ${Number(epoch)} ${thing}`
    // What the days' rewards paid is counted in the end, by the days that the host has listed.
    const isPaid = !name || !(this.once.has(name) || thing.startsWith('day '))
    if (name) this.once.add(name)
    for (const [what, amount] of amounts) {
      if (isPaid || !['carrots', 'stars'].includes(what)) this.earn(account, epoch, what, amount)
    }
  }

  earn(account: string, epoch: unknown, what: string, amount: number): void {
    const sums = this.earned.get(`${account} ${Number(epoch)}`) ?? new Map<string, number>()
    this.earned.set(`${account} ${Number(epoch)}`, sums.set(what, (sums.get(what) ?? 0) + amount))
  }

  async cloudOf(account: string): Promise<ProgressRecord> {
    const { rows } = await this.database.admin.query<{ data: ProgressRecord }>(
      'select data from player_progress where user_id = $1',
      [account],
    )
    return rows[0]?.data ?? {}
  }
}

interface Gain {
  /** What an account gets only once. */
  thing?: string
  amounts: Map<string, number>
}

/** Its carrots are never spent: they may be taken back. */
const foundWithoutAccount = {
  ...{ coins: 1_000_000, ruby: 0, emerald: 0, diamond: 0, stars: 7 },
  ...{ ownedSkins: ['pass_ocean'], ownedItems: [], ownedRelics: [] },
}

const tokenOf = (request: Request) => request.headers.get('authorization')?.slice('Bearer '.length) ?? ''

type Code = Awaited<ReturnType<typeof loadCode>>
type Device = PlayedBrowser<Code>

async function loadCode() {
  return {
    ...(await import('#game/account/cloud/cloudSync.ts')),
    ...(await import('#game/account/cloud/deleteGameData.ts')),
    ...(await import('#game/account/cloud/outbox.ts')),
    ...(await import('#game/account/cloud/progressRecord.ts')),
    ...(await import('#game/account/session/handOver.ts')),
    ...(await import('#game/account/session/keptSession.ts')),
    ...(await import('#game/model/catalog/catalog.ts')),
    ...(await import('#game/model/daily/dailyRewards.ts')),
    ...(await import('#game/model/missions/progress.ts')),
    ...(await import('#game/model/missions/record.ts')),
    ...(await import('#game/model/missions/periodKeys.ts')),
    ...(await import('#game/model/pass/record.ts')),
    ...(await import('#game/model/pass/seasonPass.ts')),
    ...(await import('#game/model/progress/records.ts')),
    ...(await import('#game/model/progress/wardrobe.ts')),
    ...(await import('#game/model/shop/purchases.ts')),
    ...(await import('#game/model/wallet/gemWallet.ts')),
    ...(await import('#shell/sessionCapture.ts')),
    ...(await import('#shell/signOuts.ts')),
    ...(await import('#shell/storage.ts')),
  }
}

/** The backend's client, as far as the cloud save knows it. */
function fakeBackend() {
  const sessionKey = 'sb-test-auth-token'
  const stored = () => JSON.parse(localStorage.getItem(sessionKey) ?? 'null')
  const ask = (path: string, token: string) =>
    fetch(`/auth/v1/${path}`, { headers: { Authorization: `Bearer ${token}` } })
  const auth = {
    getSession: async () => ({ data: { session: stored() }, error: null }),
    async getUser(token: string) {
      const failed = (name: string, status: number) => ({ data: { user: null }, error: { name, status } })
      const answer = await ask('user', token).catch(() => null)
      if (!answer || answer.status >= 500) return failed('AuthRetryableFetchError', 0)
      if (answer.ok) return { data: { user: await answer.json() }, error: null }
      if (stored()?.access_token === token) localStorage.removeItem(sessionKey)
      return failed('AuthSessionMissingError', 400)
    },
    async setSession(tokens: { access_token: string }) {
      const { data, error } = await auth.getUser(tokens.access_token)
      const session = data.user && { ...tokens, user: data.user }
      if (session) localStorage.setItem(sessionKey, JSON.stringify(session))
      return { data: { session }, error }
    },
    signOut: async () => localStorage.removeItem(sessionKey),
  }
  return { backend: async () => ({ auth }), backendSessionKey: () => sessionKey }
}

/** The wardrobe's mirror, which takes its time. */
function fakeMirror() {
  const aMoment = () => new Promise(setImmediate)
  return {
    readMirror: async () => null,
    writeMirror: async () => {},
    storageUnavailable: () => new Error('Storage unavailable'),
    async clearMirror(wipe: () => void) {
      await aMoment()
      wipe()
      await aMoment()
    },
  }
}

type Happening = (happened: { world: World; device: Device; tab: Tab<Code>; n: number }) => unknown

/**
 * What people do on a device. It is over at once, and counts for the account whose progress the device holds. Some
 * answer with what an account gets only once.
 */
const deeds: Readonly<Record<string, (code: Code, n: number) => unknown>> = {
  'earn carrots': (code, n) => code.addCoins(Math.ceil(n * 500)),
  'spend carrots': (code, n) => {
    const wardrobe = code.getWardrobe()
    // Out of a present, which is half of what a merge brings.
    if (wardrobe.coins % foundWithoutAccount.coins > 400_000)
      code.saveWardrobe({ ...wardrobe, coins: wardrobe.coins - Math.ceil(n * 500) })
  },
  climb: (code, n) => {
    code.addSeasonPassXp(1 + n * 200)
    code.addStars(1 + n * 3)
    code.saveBestHeight(Math.max(code.getBestHeight(), Math.floor(n * 500)))
    const record = code.loadMissionRecord()
    const board = `daily|${code.dayKey()}`
    record[board] ??= { p: {}, c: [] }
    record[board].p[sumGoal] = (record[board].p[sumGoal] ?? 0) + Math.ceil(n * 10)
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
    if (code.getWardrobe().coins % foundWithoutAccount.coins < 400_000) return undefined
    const id = ['fur_smoke', 'teddy', 'trail_zzz', 'r_constelacao'][Math.floor(n * 4)]!
    const item = code.catalogItem(id)
    if (item) code.buyWardrobeItem(item)
    else code.buySkin(id)
    return id
  },
}

/** Every day gives the same, so that it doesn't matter which device was first. */
const dayReward = { coins: 120, star: 1 }
const dailyRules = { on: true, days: Array(7).fill(dayReward), rotation: [], duplicate: {} }

/** Who has no account yet may do these as well. */
const freeDeeds: typeof deeds = {
  'find an item': (code, n) => {
    const wardrobe = code.getWardrobe()
    const id = `custom_${String(n).slice(2).padStart(32, '0')}`
    code.saveWardrobe({ ...wardrobe, owned: [...wardrobe.owned, id], equipped: id })
  },
  undress: (code) => code.equipItem(null),
  'find emeralds': (code, n) => code.addGems({ emerald: Math.ceil(n * 20) }),
  'change a setting': (code, n) => code.localStore.write('zorboclimb.lobby-volume', String(n)),
}

/** Tells the sessions that others have sent in an address. */
const foreignMark = '_foreign'

const sumGoal = 'platforms'

/** What a device holds of everything that must neither get lost nor count twice. */
function purseOf({ texts }: Device): Map<string, number> {
  const read = (key: string): unknown => JSON.parse(texts.get(`zorboclimb.${key}`) ?? 'null')
  return purseOfRecord({
    wardrobe: read('wardrobe.v1'),
    stars: read('stars.v1'),
    pass: read('season-pass.v1'),
    missions: read('missions.v1'),
  })
}

function purseOfRecord({ wardrobe, stars, pass, missions }: ProgressRecord): Map<string, number> {
  const { coins, owned } = asRecord(wardrobe)
  const sumOf = (amounts: unknown[]) => amounts.reduce<number>((sum, amount) => sum + numberOf(amount), 0)
  const items = asList(owned).filter((id): id is string => String(id).startsWith('custom_'))
  return new Map<string, number>([
    ['carrots', numberOf(coins)],
    ['stars', numberOf(stars)],
    ['xp', sumOf(Object.values(asRecord(asRecord(pass).seasons)).map((season) => asRecord(season).xp))],
    ['goals', sumOf(Object.values(asRecord(missions)).map((board) => asRecord(asRecord(board).p)[sumGoal]))],
    ...items.map((id) => [id, 1] as const),
  ])
}

async function act(
  world: World,
  device: Device,
  tab: Tab<Code>,
  deed: (code: Code) => unknown,
): Promise<void> {
  const owner = device.texts.get('zorboclimb.owner')
  const epoch = device.texts.get('zorboclimb.reset-epoch') ?? 0
  const before = purseOf(device)
  const thing = device.in(tab, () => {
    try {
      return deed(tab.code)
    } catch {
      return undefined
    }
  })
  // The next page finishes what a dead one was writing.
  if (tab.isDead) await openPages(device)
  const changes = [...purseOf(device)].map(
    ([what, amount]) => [what, amount - (before.get(what) ?? 0)] as const,
  )
  const amounts = new Map(changes)
  // Without a payment there was nothing to be had.
  const gain: Gain = { amounts, ...(typeof thing === 'string' && amounts.get('carrots') && { thing }) }
  if (owner) world.gain(owner, epoch, gain)
  else if (newcomerOn(device)) world.early.set(device, [...(world.early.get(device) ?? []), gain])
}

/** Who has signed in there, and still waits for their cloud copy. */
function newcomerOn({ texts }: Device): string | undefined {
  // What is being deleted waits for nothing.
  if (texts.has('zorboclimb.reset-pending')) return undefined
  const { uid } = JSON.parse(texts.get('zorboclimb.signed-in.v1') ?? '{}')
  // A full device could not note the sign-in. Then the larger of both counts, as for any guest.
  return uid === JSON.parse(texts.get('sb-test-auth-token') ?? '{}').user?.id ? uid : undefined
}

/** What somebody has earned before their cloud copy arrived is theirs from then on. */
function settleEarly(world: World, device: Device): void {
  const { texts } = device
  const gains = world.early.get(device)
  if (!gains || newcomerOn(device)) return
  world.early.delete(device)
  const owner = texts.get('zorboclimb.owner')
  const epoch = texts.get('zorboclimb.reset-epoch') ?? 0
  if (owner) for (const gain of gains) world.gain(owner, epoch, gain)
  else forgetGuest(device)
}

/** Whoever leaves before their copy has come leaves a guest's progress. Of that, only what was found is counted here. */
function forgetGuest({ texts }: Device): void {
  const wardrobe = asRecord(JSON.parse(texts.get('zorboclimb.wardrobe.v1') ?? '{}'))
  const owned = asList(wardrobe.owned).filter((id) => String(id).startsWith('custom_'))
  for (const key of [...texts.keys()])
    if (/gems|stars|season-pass|missions|daily|once-paid|signed-in/.test(key)) texts.delete(key)
  texts.set('zorboclimb.wardrobe.v1', JSON.stringify({ ...wardrobe, coins: 0, owned }))
}

const happenings: Readonly<Record<string, Happening>> = {
  pull: ({ tab }) => tab.code.loadCloudProgress(),
  push: ({ tab }) => tab.code.syncCloudProgress(),
  'sign in': ({ world, device, tab, n }) => {
    const session = world.newSession(n < 0.8 ? 0 : 1)
    const isSomebodyElses = !device.texts.get('zorboclimb.signed-in.v1')?.includes(session.user.id)
    if (world.early.has(device) && isSomebodyElses) {
      forgetGuest(device)
      world.early.delete(device)
    }
    world.emptiedBefore.set(device, world.emptied)
    localStorage.setItem('sb-test-auth-token', JSON.stringify(session))
    tab.code.keepSession(session as never)
    return tab.code.loadCloudProgress()
  },
  'sign out': async ({ world, device, tab }) => {
    const { sessions } = world
    const token = JSON.parse(device.texts.get('sb-test-auth-token') ?? 'null')?.access_token
    await tab.code.signOutAndReset()
    // Another sign-in in the middle of it is ended in its place, a dead page ends none, and a full device notes nothing.
    const isMade = !tab.isDead && sessions === world.sessions && !device.texts.has('sb-test-auth-token')
    if (token && isMade && device.capacity === Number.POSITIVE_INFINITY) world.signOuts.add(token)
  },
  'open a link with a session': async ({ world, tab, n }) => {
    const { access_token, refresh_token } = world.newSession(n < 0.5 ? 0 : 1)
    const sent = { access_token: access_token + foreignMark, refresh_token }
    tab.texts.set(tab.code.arrivedKey, String(new URLSearchParams(sent)))
    if (n < 0.3) tab.texts.set(tab.code.begunKey, 'another')
    await tab.code.takeUpSignIn()
  },
  'look for the session': async ({ tab }) => {
    if (localStorage.getItem('sb-test-auth-token')) return
    if ((await tab.code.restoreSession()) === 'signed-out') await tab.code.wipeIfOwnerSignedOut()
  },
  'lose the session': () => localStorage.removeItem('sb-test-auth-token'),
  'end the sessions': ({ world, device }) => {
    const session = JSON.parse(device.texts.get('sb-test-auth-token') ?? 'null')
    if (session) world.endedSessions.add(session.access_token)
  },
  'delete the progress': ({ world, device, tab }) => {
    world.resets.add(device)
    return tab.code.deleteGameData({ account: null })
  },
  'delete the account': async ({ world, device, tab }) => {
    const session = JSON.parse(localStorage.getItem('sb-test-auth-token') ?? 'null')
    if (!session) return
    world.resets.add(device)
    const account = session.user.id
    await tab.code.deleteGameData({ account })
    world.deletions.push({ device, account })
  },
  'give a present': async ({ world, n }) => {
    const account = world.people[n < 0.8 ? 0 : 1]!
    await world.database.as({ role: 'service_role' }, async (sql) => {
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
      [device, foundWithoutAccount],
    )
    await world.asOperator('applyDeviceMerge', { device: formatPlayerId(device, 'D'), userId })
    await world.noteMerge(userId, 1)
  },
  'take a merge back': async ({ world, n }) => {
    const userId = world.people[n < 0.8 ? 0 : 1]!
    const merges = (await world.asOperator('listDeviceMerges', { userId })) as {
      id: string
      undone: boolean
    }[]
    const last = merges.find(({ undone }) => !undone)
    if (!last) return
    await world.noteMerge(userId, -1, last.id)
    await world.asOperator('undoDeviceMerge', { orderId: last.id, userId })
  },
  answer: ({ device, n }) => {
    const [sent] = device.requests.splice(Math.floor(n * device.requests.length), 1)
    return sent && device.deliver(sent, (n * 7919) % 1)
  },
  'answer all': ({ device }) => device.deliverAll(),
  'finish all': async ({ world, device }) => {
    for (let turn = 0; turn < 15; turn += 1) {
      await device.deliverAll()
      await new Promise(setImmediate)
      // A reset elsewhere may void it in the next turn.
      settleEarly(world, device)
    }
  },
  'lose the network': ({ device }) => device.loseNetwork(),
  'find the network': ({ device, tab }) => {
    device.isOffline = false
    return tab.code.tellSignOuts()
  },
  // Without room nothing can be stored together, so that a death at a write is one misfortune too many.
  'fill the device': ({ device }) => {
    device.fillStorage()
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
  'wait long': () => vi.advanceTimersByTimeAsync(30_000),
  'wait a little': () => vi.advanceTimersByTimeAsync(2_000),
  die: ({ device, tab }) => device.kill(tab),
  'die while writing': ({ device, tab, n }) => {
    if (device.capacity === Number.POSITIVE_INFINITY) tab.writesLeft = Math.floor(n * 12)
  },
}

/** Nobody waits for these to end. */
const isAwaited = (what: string) => /^(answer|finish|give|merge|take|wait)/.test(what)

const often = [
  'pull',
  'push',
  'answer',
  'answer',
  'answer all',
  'finish all',
  'earn carrots',
  'climb',
  'sign in',
]
export const cloudSteps: readonly string[] = [
  ...Object.keys({ ...happenings, ...deeds, ...freeDeeds }),
  ...often,
  ...often,
]

/** Rules and tables without a memory. All tabs share them, which opens a tab ten times as fast. */
const sharedCode = {
  '#game/model/progress/wardrobe.ts': () => import('#game/model/progress/wardrobe.ts'),
  '#game/model/progress/records.ts': () => import('#game/model/progress/records.ts'),
  '#game/model/wallet/gemWallet.ts': () => import('#game/model/wallet/gemWallet.ts'),
  '#game/model/missions/record.ts': () => import('#game/model/missions/record.ts'),
  '#game/model/daily/dailyRewards.ts': () => import('#game/model/daily/dailyRewards.ts'),
  '#game/model/missions/progress.ts': () => import('#game/model/missions/progress.ts'),
  '#game/model/shop/purchases.ts': () => import('#game/model/shop/purchases.ts'),
  '#game/model/pass/record.ts': () => import('#game/model/pass/record.ts'),
  '#game/model/pass/seasonPass.ts': () => import('#game/model/pass/seasonPass.ts'),
}

export async function playCloud(database: Database): Promise<Play> {
  vi.doMock('#shell/backend.ts', fakeBackend)
  vi.doMock('#game/model/progress/wardrobeMirror.ts', fakeMirror)
  vi.doMock('#game/model/daily/dailyConfig.ts', () => ({
    daysPerCycle: 7,
    dailyRewardConfig: () => dailyRules,
  }))
  stubBrowsers()
  vi.resetModules()
  for (const [path, load] of Object.entries(sharedCode)) {
    const code = await load()
    vi.doMock(path, () => code)
  }
  return async (steps) => {
    await database.admin.exec('truncate player_progress, player_batches, player_grants, players')
    await database.admin.exec('delete from auth.users')
    const world = new World(database)
    for (const person of [0, 1]) await world.openAccount(person)
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
    stubBrowsers()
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
      vi.useRealTimers()
      vi.unstubAllGlobals()
    }
  }
}

/** The first page after a death finishes what was being written. */
async function openPages(device: Device): Promise<void> {
  while (device.tabs.length < 2) {
    const tab = await device.openTab()
    await device.in(tab, () => tab.code.endAbandonedDeletion())
  }
}

async function happen(world: World, device: Device, what: string, n: number): Promise<string | undefined> {
  await openPages(device)
  const tab = device.tabs[(n * 100) % 1 < 0.7 ? 0 : 1]!
  const before = device.texts.get('zorboclimb.owner') ? null : purseOf(device)
  const hasAccount = device.texts.has('zorboclimb.owner') || newcomerOn(device) !== undefined
  const deed = freeDeeds[what] ?? (hasAccount ? deeds[what] : undefined)
  if (deed) await act(world, device, tab, (code) => deed(code, n))
  else if (happenings[what]) {
    const done = device.in(tab, async () => happenings[what]!({ world, device, tab, n }))
    if (isAwaited(what)) await done
    else done.catch(() => {})
  }
  for (let turn = 0; turn < 4; turn += 1) await new Promise(setImmediate)
  await openPages(device)
  settleEarly(world, device)
  if (!device.texts.has('zorboclimb.owner') && !newcomerOn(device) && purseOf(device).get('carrots'))
    return 'foreign carrots stay behind'
  if ([...device.texts.values()].some((text) => text.includes(foreignMark)))
    return 'a session that others have sent is taken'
  if (world.deletions.some(({ device, account }) => holds(device, account)))
    return 'something of a deleted account stays behind'
  return before ? lostByGuest(world, device, before) : undefined
}

function holds({ texts }: Device, account: string): boolean {
  // What the host has yet to be told of a sign-out goes with its answer.
  const others = [...texts].filter(([key]) => key !== 'zq:sign-outs')
  return others.some(([key, text]) => key.endsWith(account) || text.includes(account))
}

/** What somebody has found without an account stays on the device, and goes to the account with a sign-in. */
function lostByGuest(world: World, device: Device, before: Map<string, number>): string | undefined {
  // A reset that arrives between a first look at the copy and the answer to what was brought along voids that too.
  const wasEmptied = world.emptied > (world.emptiedBefore.get(device) ?? world.emptied)
  if (world.resets.has(device) || wasEmptied) return undefined
  const owner = device.texts.get('zorboclimb.owner')
  const epoch = device.texts.get('zorboclimb.reset-epoch') ?? 0
  const after = purseOf(device)
  const texts = [...device.texts.values()]
  for (const [item] of before) {
    if (!item.startsWith('custom_')) continue
    // Somebody else may have signed in right after, and left it among what waits to be sent.
    if (!texts.some((text) => text.includes(item))) return `${item} is lost`
    if (owner && after.has(item)) world.earn(owner, epoch, item, 1)
  }
  return undefined
}

/** Everything works again, and the person looks at both devices. */
async function settle(world: World, person: number): Promise<string | undefined> {
  const n = person === 0 ? 0 : 0.9
  for (const device of world.browsers) {
    for (const tab of device.tabs) device.kill(tab)
    device.isOffline = false
    device.capacity = Number.POSITIVE_INFINITY
    device.clockAheadMs = 0
    device.requests = []
    await happen(world, device, 'sign in', n)
  }
  for (const device of [...world.browsers, ...world.browsers]) {
    const tab = device.tabs[0]!
    let answer: boolean | undefined
    void device.in(tab, () => tab.code.tellSignOuts())
    device
      .in(tab, () => tab.code.loadCloudProgress())
      .then((isDone) => {
        answer = isDone
      })
    for (let turn = 0; turn < 100 && answer === undefined; turn += 1) {
      await device.deliverAll()
      await new Promise(setImmediate)
      settleEarly(world, device)
    }
    if (!answer) return `a pull ends with ${answer}`
  }
  const isUntold = world.browsers.some(({ texts }) => texts.has('zq:sign-outs'))
  if (isUntold || [...world.signOuts].some((token) => !world.isOver(token)))
    return 'the host was not told of a sign-out'
  return compare(world, world.people[person]!)
}

/** Both devices and the cloud hold the same, it is what was earned, and nobody has anything left to send. */
async function compare(world: World, account: string): Promise<string | undefined> {
  const cloud = await world.cloudOf(account)
  for (const device of world.browsers) {
    const { code } = device.tabs[0]!
    const [record, isPending] = device.in(device.tabs[0]!, () => [
      code.readLocalRecord(),
      code.hasPendingChanges(account),
    ])
    // The days are kept by the host alone.
    const { claimedDays: _, ...shared } = cloud
    for (const [member, agreed] of Object.entries(shared)) {
      const held = record[member as keyof ProgressRecord]
      // What the cloud leaves out is left to the device.
      const isSame = code.sameContent(held, isRecord(agreed) ? { ...asRecord(held), ...agreed } : agreed)
      if (!isSame) return `a device holds ${JSON.stringify(held)}, and the cloud ${JSON.stringify(agreed)}`
    }
    if (isPending) return 'a device still has something to send'
  }
  const purse = purseOfRecord(cloud)
  const earned = new Map(world.earned.get(`${account} ${numberOf(cloud.epoch)}`))
  const latestDay = saoPauloDate(new Date())
  const toCome = [...asList(cloud.claimedDays), asRecord(cloud.daily).lastDay].filter(
    (day) => String(day ?? '') > latestDay,
  )
  if (toCome.length > 0) return `rewards are claimed of days to come: ${toCome}`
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
    const [held, due] = [purse.get(what) ?? 0, earned.get(what) ?? 0]
    const isRight = what.startsWith('custom_') ? held > 0 : held === due
    if (!isRight) return `${due} ${what} were earned, and ${held} are there`
  }
  return undefined
}
