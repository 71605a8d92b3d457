import { vi } from 'vitest'
import { progressResetEvent } from '#game/model/announce.ts'
import { ownerKey } from '#game/model/progress/keys.ts'
import { asList } from '#game/model/rawData.ts'
import { gameFunctionIds } from '#game/model/requests/functionIds.ts'
import type { ProgressRecord } from '#game/model/save/progressRecord.ts'
import type { Caller, Database } from '../backend/database.ts'
import { handleRest } from '../backend/rest.ts'
import {
  isDatabaseBroken,
  SimulatedBrowser,
  stubBrowsers,
  type Tab,
  untilPageRestored,
} from '../browser.fixture.ts'
import { Refusal } from '../responses.ts'
import { mergeFunctions } from './deviceMerges.ts'
import { handleFunction } from './handleFunction.ts'
import type { FunctionCall } from './serverFunction.ts'

/** Simulates two people with accounts who share two browsers. Their requests are handled by the host's real code. */
export class World {
  readonly database: Database
  private readonly hosts: readonly Database[]
  private calls = 0
  /** Each person's account. A deleted account is replaced by a new one. */
  readonly people: string[] = []
  readonly browsers: Device[]
  /** What each account should have: everything earned since its last reset, minus what was spent. */
  readonly earned = new Map<string, Map<string, number>>()
  readonly endedSessions = new Set<string>()
  readonly deletedAccounts = new Set<string>()
  /** Devices on which somebody has deleted their progress, with or without an account. */
  readonly resets = new Set<Device>()
  /** Completed account deletions. The device must never store any of the deleted account's data again. */
  readonly deletions: { device: Device; account: string }[] = []
  /** Keys of the one-time gains already received. Each combines an account, a reset epoch and a gain. */
  readonly once = new Set<string>()
  /** What was earned on each device between a sign-in and the arrival of the cloud copy. */
  readonly early = new Map<Device, Gain[]>()
  /** Sessions that somebody has signed out of, even offline. */
  readonly signOuts = new Set<string>()
  sessions = 0
  /**
   * The number of resets that have reached the host. `emptiedBefore` holds this number as of the last sign-in on each
   * device.
   */
  emptied = 0
  readonly emptiedBefore = new Map<Device, number>()
  /** How many sessions there were when an operator copied the host's data; null if there is no copy. */
  copiedSessions: number | null = null
  /** Accounts whose latest progress the host has lost, because an older copy was restored. */
  readonly rolledBackAccounts = new Set<string>()
  /**
   * Progress that the host has lost but devices still have, and must restore. Each key combines an account and a reset
   * epoch.
   */
  readonly remembered = new Map<string, Map<string, number>>()
  /** Everything that each account has ever earned, even if it was spent or deleted. */
  readonly gained = new Map<string, Map<string, number>>()
  /** Whether the host refuses changes, because there were too many or its disk is full. */
  isRefusing = false
  /** Climbs in progress, by tab. */
  readonly climbs = new Map<Tab<unknown>, Climb>()
  /** Tabs that have been notified that another tab has wiped the progress. */
  readonly toldOfWipe = new WeakSet<Tab<unknown>>()
  /** What went wrong during a step. */
  fault: string | undefined
  /** Whether a device's clock was ever wrong. If so, claimed rewards may be listed under the wrong day. */
  hadWrongClock = false

  constructor(hosts: readonly Database[]) {
    this.hosts = hosts
    this.database = hosts[0]!
    const respond = (request: Request) => this.respond(request)
    this.browsers = [0, 1].map(
      () =>
        new SimulatedBrowser(loadCode, respond, (tab, write) => {
          tab.code.restoreOverwrittenChanges(write)
          if (write.key !== ownerKey || write.newValue !== null) return
          this.toldOfWipe.add(tab)
          tab.code.announce(progressResetEvent)
        }),
    )
    for (const browser of this.browsers) browser.diesWhole = true
  }

  /** Returns what a server function needs from its host. If several hosts share the database, they take turns. */
  private get service(): Omit<FunctionCall, 'payload' | 'caller'> {
    this.calls += 1
    const database = this.hosts[this.calls % this.hosts.length]!
    return { database, ip: null, country: null, secret: new Uint8Array(), mayStore: () => !this.isRefusing }
  }

  async openAccount(person: number): Promise<void> {
    const { rows } = await this.database.admin.query<{ id: string }>(
      `insert into auth.users (email, encrypted_password) values (gen_random_uuid(), '') returning id`,
    )
    this.people[person] = rows[0]!.id
  }

  private async respond(request: Request): Promise<Response> {
    const { pathname } = new URL(request.url)
    const caller = this.callerOf(request)
    if (pathname.startsWith('/rest/v1/')) {
      if (request.method === 'POST') this.emptied += 1
      return handleRest(this.service.database, caller, request)
    }
    if (pathname.startsWith('/_serverFn/')) {
      const response = await handleFunction({ ...this.service, caller }, request)
      if (pathname.endsWith(gameFunctionIds.deleteAccount)) await this.forget(caller.userId)
      return response
    }
    if (!caller.userId) throw new Refusal(403, { error_code: 'session_not_found' })
    if (pathname === '/auth/v1/logout') this.endedSessions.add(tokenOf(request))
    return Response.json({ id: caller.userId })
  }

  /** Returns who sent a request, like the real host. The token of an ended session only identifies its former user. */
  private callerOf(request: Request): Caller {
    const token = tokenOf(request)
    if (!token) return { role: 'anon' }
    const userId = token.split('_')[0]!
    return this.isSessionEnded(token)
      ? { role: 'anon', formerUserId: userId }
      : { role: 'authenticated', userId }
  }

  isSessionEnded(token: string): boolean {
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

  /** Calls one of the operators' functions. */
  asOperator(name: keyof typeof mergeFunctions, payload: object): Promise<unknown> {
    const caller: Caller = { role: 'authenticated' }
    return mergeFunctions[name].run({ ...this.service, payload, caller })
  }

  /**
   * Adds a merge's carrots and stars to what the account should have, or subtracts them if `times` is -1. After a
   * reset, there is nothing left to subtract.
   */
  async recordMerge(account: string, times: 1 | -1, id?: string): Promise<void> {
    const { epoch, grants } = await this.cloudOf(account)
    if (id && !asList(grants).includes(id)) return
    this.earn(account, epoch ?? 0, 'carrots', times * mergedDeviceProgress.coins)
    this.earn(account, epoch ?? 0, 'stars', times * mergedDeviceProgress.stars)
  }

  /** Counts what an account has gained. If a one-time gain is repeated, its carrots and stars aren't counted again. */
  gain(account: string, epoch: unknown, { thing, amounts }: Gain): void {
    const name = thing && `${account} ${Number(epoch)} ${thing}`
    // Doesn't count daily rewards yet: they are added at the end, from the host's list of claimed days.
    const isPaid = !name || !(this.once.has(name) || thing.startsWith('day '))
    if (name) this.once.add(name)
    for (const [what, amount] of amounts) {
      if (isPaid || !['carrots', 'stars'].includes(what)) this.earn(account, epoch, what, amount)
    }
  }

  earn(account: string, epoch: unknown, what: string, amount: number): void {
    const add = (sums: Map<string, Map<string, number>>, name: string) => {
      const sum = sums.get(name) ?? new Map<string, number>()
      sums.set(name, sum.set(what, (sum.get(what) ?? 0) + amount))
    }
    const name = `${account} ${Number(epoch)}`
    add(this.earned, name)
    if (amount > 0) add(this.gained, account)
    else add(this.remembered, name)
  }

  async cloudOf(account: string): Promise<ProgressRecord> {
    const { rows } = await this.database.admin.query<{ data: ProgressRecord }>(
      'select data from player_progress where user_id = $1',
      [account],
    )
    return rows[0]?.data ?? {}
  }
}

export interface Gain {
  /** Identifies a gain that an account can get only once. */
  thing?: string
  amounts: Map<string, number>
}

export interface Climb {
  carrots: number
  /** The id of the last wipe of the device's progress before the climb began. */
  wipe: string | null
  /** A key that is stored with the device's progress. If it is missing, the progress was wiped during the climb. */
  mark: string
  /** The account that was signed in when the climb began. */
  player: string | undefined
  /** The time of the account's last reset before the climb. */
  epoch: string | number
}

/**
 * The progress added by merging a device without an account. The tests never spend its carrots, because the merge may
 * be undone.
 */
export const mergedDeviceProgress = {
  ...{ coins: 1_000_000, ruby: 0, emerald: 0, diamond: 0, stars: 7 },
  ...{ ownedSkins: ['pass_ocean'], ownedItems: [], ownedRelics: [] },
}

const tokenOf = (request: Request) => request.headers.get('authorization')?.slice('Bearer '.length) ?? ''

export type Code = Awaited<ReturnType<typeof loadCode>>
export type Device = SimulatedBrowser<Code>

async function loadCode() {
  return {
    ...(await import('#game/account/cloud/syncState.ts')),
    ...(await import('#game/account/cloud/cloudSync.ts')),
    ...(await import('#game/account/cloud/deleteGameData.ts')),
    ...(await import('#game/account/cloud/restoreOverwrittenChanges.ts')),
    ...(await import('#game/account/cloud/outbox.ts')),
    ...(await import('#game/account/cloud/localRecord.ts')),
    ...(await import('#game/account/session/handOver.ts')),
    ...(await import('#game/account/session/restoreSession.ts')),
    ...(await import('#game/account/session/signedIn.ts')),
    ...(await import('#game/model/announce.ts')),
    ...(await import('#game/model/achievements/record.ts')),
    ...(await import('#game/model/catalog/catalog.ts')),
    ...(await import('#game/model/daily/dailyRewards.ts')),
    ...(await import('#game/model/missions/progress.ts')),
    ...(await import('#game/model/missions/record.ts')),
    ...(await import('#game/model/missions/periodKeys.ts')),
    ...(await import('#game/model/pass/record.ts')),
    ...(await import('#game/model/pass/seasonPass.ts')),
    ...(await import('#game/model/progress/records.ts')),
    ...(await import('#game/model/progress/reset.ts')),
    ...(await import('#game/model/progress/wardrobe.ts')),
    ...(await import('#game/model/shop/purchases.ts')),
    ...(await import('#game/model/wallet/gemWallet.ts')),
    ...(await import('#shell/sessionCapture.ts')),
    ...(await import('#shell/signOuts.ts')),
    ...(await import('#shell/storage.ts')),
  }
}

/**
 * Opens tabs until the device has two. The first new one finishes any storage change that a dead page left incomplete.
 */
export async function openPages(device: Device): Promise<void> {
  while (device.tabs.length < 2) {
    const tab = await device.openTab()
    await device.in(tab, () => tab.code.endAbandonedDeletion())
    void device.in(tab, () => tab.code.reportSignOuts())
    if (device.texts.has('sb-test-auth-token')) void device.in(tab, () => tab.code.loadCloudProgress())
  }
}

/** Mocks everything that the cloud save depends on. Call this before opening any tab. */
export async function stubSurroundings(): Promise<void> {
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
}

/** Returns a stand-in for the part of the backend's client that the cloud save uses. */
function fakeBackend() {
  const sessionKey = 'sb-test-auth-token'
  const stored = () => JSON.parse(localStorage.getItem(sessionKey) ?? 'null')
  const ask = (path: string, token: string) =>
    fetch(`/auth/v1/${path}`, { headers: { Authorization: `Bearer ${token}` } })
  const auth = {
    getSession: async () => ({ data: { session: stored() }, error: null }),
    async getUser(token: string) {
      const failed = (name: string, status: number) => ({ data: { user: null }, error: { name, status } })
      const response = await ask('user', token).catch(() => null)
      if (!response || response.status >= 500) return failed('AuthRetryableFetchError', 0)
      if (response.ok) return { data: { user: await response.json() }, error: null }
      if (stored()?.access_token === token) localStorage.removeItem(sessionKey)
      return failed('AuthSessionMissingError', 400)
    },
    async setSession(tokens: { access_token: string }) {
      const { data, error } = await openSession(tokens)
      if (data.session) localStorage.setItem(sessionKey, JSON.stringify(data.session))
      return { data, error }
    },
  }
  async function openSession(tokens: { access_token: string }) {
    const { data, error } = await auth.getUser(tokens.access_token)
    return { data: { session: data.user && { ...tokens, user: data.user } }, error }
  }
  return {
    backend: async () => ({ auth }),
    backendSessionKey: () => sessionKey,
    createTemporaryClient: async () => ({ auth: { setSession: openSession } }),
  }
}

/** Returns a stand-in for the second copy of the wardrobe in IndexedDB, which takes a moment to delete. */
function fakeMirror() {
  const waitBriefly = () => new Promise(setImmediate).then(untilPageRestored)
  return {
    readMirror: async () => null,
    writeMirror: async () => {},
    async clearMirror(wipe: () => void) {
      await waitBriefly()
      if (isDatabaseBroken()) throw new Error('Storage unavailable')
      wipe()
      await waitBriefly()
    },
  }
}

/** The reward is the same on every day, so it doesn't matter which device claims it first. */
export const dayReward = { coins: 120, star: 1 }
const dailyRules = { on: true, days: Array(7).fill(dayReward), rotation: [], duplicate: {} }

/** Modules without state. All tabs share them, which makes opening a tab ten times as fast. */
const sharedCode = {
  '#game/model/achievements/record.ts': () => import('#game/model/achievements/record.ts'),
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
