import { vi } from 'vitest'
import type { ProgressRecord } from '#game/account/cloud/progressRecord.ts'
import { gameFunctionIds } from '#game/account/functionIds.ts'
import { asList } from '#game/model/rawData.ts'
import { Refusal } from '../answers.ts'
import type { Caller, Database } from '../backend/database.ts'
import { answerRest } from '../backend/rest.ts'
import { PlayedBrowser, stubBrowsers, type Tab, whileAsleep } from '../browser.fixture.ts'
import { answerFunction } from './answerFunction.ts'
import { mergeFunctions } from './deviceMerges.ts'
import type { FunctionCall } from './serverFunction.ts'

/** Two people who own accounts, and two browsers that both of them use. The host behind them is the real one. */
export class World {
  readonly database: Database
  private readonly hosts: readonly Database[]
  private calls = 0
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
  /** How many sessions there were when an operator copied the host's data; null before. */
  copiedSessions: number | null = null
  /** The accounts of which the host knows less since the copy took the place of its data. */
  readonly forgotten = new Set<string>()
  /** What devices remember of them then, by account and reset: it must come back. */
  readonly remembered = new Map<string, Map<string, number>>()
  /** Everything that an account has ever earned, whatever was spent or deleted. */
  readonly gained = new Map<string, Map<string, number>>()
  /** The host takes no changes: too many have come from there, or its disk is full. */
  isRefusing = false
  /** The climbs that are on, by the tab in which somebody plays. */
  readonly climbs = new Map<Tab<unknown>, Climb>()
  /** What was wrong with the payment of a climb. */
  climbFault: string | undefined
  /** Then nobody can tell for sure on which day something was claimed. */
  hadWrongClock = false

  constructor(hosts: readonly Database[]) {
    this.hosts = hosts
    this.database = hosts[0]!
    const answer = (request: Request) => this.answer(request)
    this.browsers = [0, 1].map(
      () => new PlayedBrowser(loadCode, answer, ({ code }, write) => code.addToMissedWrite(write)),
    )
    for (const browser of this.browsers) browser.diesWhole = true
  }

  /** What a call finds at its host. Where several share the database, each comes to another one than the last. */
  private get service(): Omit<FunctionCall, 'payload' | 'caller'> {
    this.calls += 1
    const database = this.hosts[this.calls % this.hosts.length]!
    return { database, country: null, secret: new Uint8Array(), mayStore: () => !this.isRefusing }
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
      return answerRest(this.service.database, caller, request)
    }
    if (pathname.startsWith('/_serverFn/')) {
      const answer = await answerFunction({ ...this.service, caller }, request)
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
    return mergeFunctions[name].run({ ...this.service, payload, caller })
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
  /** What an account gets only once. */
  thing?: string
  amounts: Map<string, number>
}

export interface Climb {
  carrots: number
  /** What the game noted when the climb began. */
  wipe: string | null
  /** A key among the progress to which the climb belongs. It goes with a wipe. */
  mark: string
  /** It began with the progress of an account. */
  isOwned: boolean
}

/** Its carrots are never spent: they may be taken back. */
export const foundWithoutAccount = {
  ...{ coins: 1_000_000, ruby: 0, emerald: 0, diamond: 0, stars: 7 },
  ...{ ownedSkins: ['pass_ocean'], ownedItems: [], ownedRelics: [] },
}

const tokenOf = (request: Request) => request.headers.get('authorization')?.slice('Bearer '.length) ?? ''

export type Code = Awaited<ReturnType<typeof loadCode>>
export type Device = PlayedBrowser<Code>

async function loadCode() {
  return {
    ...(await import('#game/account/cloud/cloudSync.ts')),
    ...(await import('#game/account/cloud/deleteGameData.ts')),
    ...(await import('#game/account/cloud/missedWrites.ts')),
    ...(await import('#game/account/cloud/outbox.ts')),
    ...(await import('#game/account/cloud/progressRecord.ts')),
    ...(await import('#game/account/session/handOver.ts')),
    ...(await import('#game/account/session/restoreSession.ts')),
    ...(await import('#game/account/session/signedIn.ts')),
    ...(await import('#game/model/achievements/engine.ts')),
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

/** The first page after a death finishes what was being written. */
export async function openPages(device: Device): Promise<void> {
  while (device.tabs.length < 2) {
    const tab = await device.openTab()
    await device.in(tab, () => tab.code.endAbandonedDeletion())
    if (device.texts.has('sb-test-auth-token')) void device.in(tab, () => tab.code.loadCloudProgress())
  }
}

/** Puts stand-ins in the place of what the cloud save stands on, before any tab is opened. */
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
  const aMoment = () => new Promise(setImmediate).then(whileAsleep)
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

/** Every day gives the same, so that it doesn't matter which device was first. */
export const dayReward = { coins: 120, star: 1 }
const dailyRules = { on: true, days: Array(7).fill(dayReward), rotation: [], duplicate: {} }

/** Rules and tables without a memory. All tabs share them, which opens a tab ten times as fast. */
const sharedCode = {
  '#game/model/achievements/engine.ts': () => import('#game/model/achievements/engine.ts'),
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
