import { AsyncLocalStorage } from 'node:async_hooks'
import { vi } from 'vitest'
import type { ScoreSubmission } from '#game/account/ranking/scoreSubmission.ts'
import { seededRandom } from '#game/model/seededRandom.ts'
import { answerSafely } from '../answers.ts'
import type { Database } from '../backend/database.ts'
import { answerFunction } from './answerFunction.ts'

/** One thing that happens. What it means exactly depends on `n`, from 0 up to 1. */
export interface Step {
  what: string
  n: number
}

/** A player with two tabs, a device that may be full, a network that may fail, and the real ranking behind it. */
class Device {
  readonly database: Database
  readonly texts = new Map<string, string>()
  readonly runs: Run[] = []
  tabs: Tab[] = []
  requests: Request[] = []
  isFull = false
  isOffline = false
  deaths = 0
  private readonly locks = new Map<string, { holder: Tab; waiting: (() => void)[] }>()

  constructor(database: Database) {
    this.database = database
  }

  async openTab(): Promise<void> {
    vi.resetModules()
    const tab: Tab = { isDead: false, writesLeft: Number.POSITIVE_INFINITY, endTest: null, code: null! }
    tab.code = await currentTab.run(tab, loadCode)
    this.tabs.push(tab)
  }

  kill(tab: Tab): void {
    tab.isDead = true
    this.deaths += 1
    this.tabs = this.tabs.filter((other) => other !== tab)
    this.requests = this.requests.filter((request) => request.tab !== tab)
    for (const [name, lock] of this.locks) if (lock.holder === tab) this.release(name)
  }

  readonly storage = {
    getItem: (key: string) => {
      this.checkLife()
      return this.texts.get(key) ?? null
    },
    setItem: (key: string, text: string) => {
      this.write()
      const before = this.texts.get(key) ?? ''
      if (this.isFull && text.length > before.length) throw new Error('Quota exceeded')
      this.texts.set(key, text)
    },
    removeItem: (key: string) => {
      this.write()
      this.texts.delete(key)
    },
  }

  private write(): void {
    this.checkLife()
    const tab = currentTab.getStore()
    if (!tab || tab.writesLeft-- > 0) return
    this.kill(tab)
    this.checkLife()
  }

  /** The code of a dead page may run on here, but it reaches nothing. */
  private checkLife(): void {
    if (currentTab.getStore()?.isDead) throw new Error('The page is dead')
  }

  readonly navigator = {
    device: this,
    get onLine(): boolean {
      return !this.device.isOffline
    },
    locks: {
      request: async (name: string, ...rest: unknown[]) => {
        const action = rest.at(-1) as (lock: object | null) => unknown
        const tab = currentTab.getStore()!
        const isImpatient = rest.length > 1
        const lock = this.locks.get(name)
        if (lock && isImpatient) return action(null)
        if (lock) await new Promise<void>((resolve) => lock.waiting.push(resolve))
        if (tab.isDead) {
          this.release(name)
          return new Promise(() => {})
        }
        this.locks.set(name, { holder: tab, waiting: this.locks.get(name)?.waiting ?? [] })
        try {
          return await action({})
        } finally {
          if (!tab.isDead) this.release(name)
        }
      },
    },
  }

  private release(name: string): void {
    const next = this.locks.get(name)?.waiting.shift()
    if (next) next()
    else this.locks.delete(name)
  }

  readonly fetch = (path: string, options: RequestInit) => {
    const tab = currentTab.getStore()!
    if (tab.isDead) return new Promise(() => {})
    if (this.isOffline) return Promise.reject(new TypeError('Failed to fetch'))
    return new Promise((resolve, reject) => this.requests.push({ tab, path, options, resolve, reject }))
  }

  /** The request arrives or not, once or twice, and its answer comes back or not. */
  async deliver({ path, options, resolve, reject }: Request, n = 0): Promise<void> {
    const answer = () =>
      answerSafely(
        (request) => answerFunction(this.database, { role: 'anon' }, null, request),
        new globalThis.Request(`http://localhost${path}`, options),
      )
    if (n >= 0.93) return n < 0.97 ? reject() : resolve(new Response(null, { status: 503 }))
    if (n >= 0.85) await answer()
    const last = await answer()
    if (n >= 0.7) reject()
    else resolve(last)
  }

  async board(): Promise<string[]> {
    const { rows } = await this.database.admin.query<{ name: string }>('select name from zorbo_leaderboard')
    return rows.map(({ name }) => name)
  }

  async findFault(): Promise<string | undefined> {
    const board = await this.board()
    if (new Set(board).size < board.length) return 'a result is on the board twice'
    const tickets = this.runs.map(({ ticket }) => ticket).filter((ticket) => ticket !== null)
    if (new Set(tickets).size < tickets.length) return 'two runs have one ticket'
    const queue = this.texts.get('zorboclimb.pending.v1') ?? ''
    for (const { name, told } of this.runs) {
      if (told.startsWith('refused')) return `${name} was ${told}`
      if (told === 'placed' && !board.includes(name)) return `${name} was called placed, and is not`
      if (told === 'kept' && !board.includes(name) && !queue.includes(name)) return `${name} is lost`
    }
    return undefined
  }
}

interface Request {
  tab: Tab
  path: string
  options: RequestInit
  resolve: (answer: unknown) => void
  reject: (reason?: unknown) => void
}

interface Run {
  name: string
  ticket: string | null
  /** What the player has been told. */
  told: string
  key?: string
}

interface Tab {
  isDead: boolean
  /** At the write after these the page dies. */
  writesLeft: number
  endTest: (() => void) | null
  code: Awaited<ReturnType<typeof loadCode>>
}

const currentTab = new AsyncLocalStorage<Tab>()

/** Every page has code with a memory of its own. */
async function loadCode() {
  return {
    ...(await import('#game/account/ranking/flushPendingScores.ts')),
    ...(await import('#game/account/ranking/scoreQueue.ts')),
    ...(await import('#game/account/ranking/tickets.ts')),
    ...(await import('#game/account/ranking/ownership.ts')),
    ...(await import('#game/account/ranking/rankingFunctions.ts')),
    ...(await import('#shell/testRunning.ts')),
  }
}

type Happening = (device: Device, tab: Tab, n: number) => unknown

const happenings: Readonly<Record<string, Happening>> = {
  'play a run': async (device, { code }) => {
    const run: Run = { name: `Run ${device.runs.length}`, ticket: null, told: '' }
    device.runs.push(run)
    run.ticket = await code.takeRankingTicket()
  },
  'send a result': (device, tab, n) => {
    const waiting = device.runs.filter(({ ticket, told }) => ticket && !told)
    const run = waiting[Math.floor(n * waiting.length)]
    return run && sendResult(device, tab, run)
  },
  flush: (_, { code }) => code.flushPendingScores(),
  refill: (_, { code }) => code.refillRankingTickets(),
  answer: (device, _, n) => {
    const [request] = device.requests.splice(Math.floor(n * device.requests.length), 1)
    return request && device.deliver(request, (n * 7919) % 1)
  },
  'answer all': async (device) => {
    for (const request of device.requests.splice(0)) await device.deliver(request)
  },
  'lose the network': (device) => {
    device.isOffline = true
    for (const { reject } of device.requests.splice(0)) reject()
  },
  'find the network': (device) => {
    device.isOffline = false
  },
  'fill the device': (device) => {
    device.isFull = true
  },
  'clear the device': (device) => {
    device.isFull = false
  },
  'fill the host': (device) => device.database.setFull(true),
  'clear the host': (device) => device.database.setFull(false),
  'begin a speed test': (_, tab) => {
    tab.endTest ??= tab.code.markTestRunning()
  },
  'end a speed test': (_, tab) => {
    tab.endTest?.()
    tab.endTest = null
  },
  'die while writing': (_, tab, n) => {
    tab.writesLeft = Math.floor(n * 8)
  },
  die: (device, tab) => device.kill(tab),
}

/** What the form below a run's results does. */
async function sendResult(device: Device, tab: Tab, run: Run): Promise<void> {
  const { code } = tab
  const tell = (told: string) => {
    if (!tab.isDead) run.told = told
  }
  const submission: ScoreSubmission = {
    ...plainResult,
    name: run.name,
    session: run.ticket!,
    deletionToken: tokenOf(run),
  }
  const keep = () => {
    try {
      run.key = code.enqueueScore(submission)
      tell('kept')
    } catch {
      tell('')
    }
  }
  run.told = 'sending'
  if (device.isOffline) return keep()
  const answer = await code.submitScore(submission).catch(() => null)
  if (!answer || (!answer.ok && answer.error === 'db')) return keep()
  if (answer.ok) code.addRankOwnership(answer.id, false, submission.deletionToken!)
  tell(answer.ok ? 'placed' : `refused: ${answer.error}`)
}

const plainResult = {
  v: 2,
  height: 100,
  carrots: 7,
  platforms: 40,
  perfects: 3,
  score: 900,
  time: 61,
  real: 50,
  fake: 0,
  style: 'off',
} as const

const tokenOf = ({ name }: Run) => Buffer.from(name.padEnd(32)).toString('hex')

export function randomHistory(seed: number, length = 60): Step[] {
  const random = seededRandom(seed)
  const names = [
    ...Object.keys(happenings),
    'answer',
    'answer',
    'answer all',
    'send a result',
    'play a run',
    'flush',
  ]
  return Array.from({ length }, () => ({ what: names[Math.floor(random() * names.length)]!, n: random() }))
}

/** Answers what went wrong, if anything did. */
export async function playHistory(database: Database, steps: readonly Step[]): Promise<string | undefined> {
  await database.setFull(false)
  await database.admin.exec('truncate zorbo_leaderboard, ranking_tickets, ranking_answers')
  const device = new Device(database)
  vi.stubGlobal('localStorage', device.storage)
  vi.stubGlobal('navigator', device.navigator)
  vi.stubGlobal('fetch', device.fetch)
  vi.stubGlobal('window', { dispatchEvent: (event: Event) => hear(device, event) })
  const log = vi.spyOn(console, 'error').mockImplementation(() => {})
  try {
    for (const { what, n } of steps) {
      while (device.tabs.length < 2) await device.openTab()
      await happen(device, what, device.tabs[(n * 1000) % 1 < 0.5 ? 0 : 1]!, n)
      const fault = await device.findFault()
      if (fault) return `after "${what}": ${fault}`
    }
    return await recover(device)
  } finally {
    log.mockRestore()
    vi.unstubAllGlobals()
  }
}

async function happen(device: Device, what: string, tab: Tab, n: number): Promise<void> {
  const happening = happenings[what]!
  // Nobody waits for what a tab does; requests and the host take their time.
  const done = currentTab.run(tab, async () => happening(device, tab, n))
  if (what.startsWith('answer') || what.endsWith('the host')) await done
  else done.catch(() => {})
  for (let turn = 0; turn < 3; turn++) await new Promise(setImmediate)
}

function hear(device: Device, event: Event): void {
  if (currentTab.getStore()?.isDead || event.type !== 'zorbo-pending-flushed') return
  const { key, ok } = (event as CustomEvent<{ key: string; ok: boolean }>).detail
  const run = device.runs.find((candidate) => candidate.key === key)
  if (run) run.told = ok ? 'placed' : 'refused later'
}

/** Once everything works again, every kept result reaches the board, and this device may delete it. */
async function recover(device: Device): Promise<string | undefined> {
  const heal = ['find the network', 'clear the device', 'clear the host', 'end a speed test', 'answer all']
  for (const tab of [...device.tabs]) {
    tab.writesLeft = Number.POSITIVE_INFINITY
    for (const what of heal) await happen(device, what, tab, 0)
  }
  if (device.tabs.length === 0) await device.openTab()
  for (let turn = 0; turn < device.runs.length + 5; turn++) {
    await happen(device, 'flush', device.tabs[0]!, 0)
    await happen(device, 'answer all', device.tabs[0]!, 0)
  }
  const fault = await device.findFault()
  if (fault) return `at the end: ${fault}`
  const queue = device.texts.get('zorboclimb.pending.v1') ?? '[]'
  if (queue !== '[]') return `at the end: still waiting: ${queue}`
  const owned = device.texts.get('zorboclimb.rank-ownership.v1') ?? ''
  const foreign = device.runs.find((run) => run.key && !owned.includes(tokenOf(run)))
  return foreign && `at the end: ${foreign.name} can't be deleted`
}

/** Leaves out steps as long as the fault stays. */
export async function shorten(database: Database, steps: readonly Step[]): Promise<Step[]> {
  let shortest = [...steps]
  for (let size = Math.ceil(steps.length / 2); size >= 1; size = size === 1 ? 0 : Math.ceil(size / 2)) {
    for (let at = 0; at < shortest.length; ) {
      const fewer = shortest.toSpliced(at, size)
      if (await playHistory(database, fewer)) shortest = fewer
      else at += size
    }
  }
  return shortest
}
