import { vi } from 'vitest'
import type { Play } from '#game/model/histories.fixture.ts'
import type { ScoreSubmission } from '#game/model/requests/scoreSubmission.ts'
import type { Database } from '../backend/database.ts'
import { SimulatedBrowser, stubBrowsers, type Tab } from '../browser.fixture.ts'
import { handleFunction } from './handleFunction.ts'

interface Run {
  name: string
  ticket: string | null
  /** The game's last message to the player about this result. */
  told: string
  key?: string
}

/**
 * A player's browser with two tabs, storage that may be full, and a network that may fail. Its requests run the host's
 * real functions.
 */
class Device extends SimulatedBrowser<Code> {
  readonly database: Database
  readonly runs: Run[] = []
  /**
   * Whether a page died while writing to full storage. Without room for the journal, the token that deletes an entry may
   * be lost.
   */
  mayLackToken = false

  constructor(database: Database) {
    const call = {
      database,
      caller: { role: 'anon' },
      ip: null,
      country: null,
      secret: new Uint8Array(),
      mayStore: () => true,
    } as const
    super(loadCode, (request) => handleFunction(call, request))
    this.database = database
  }

  override kill(tab: Tab<unknown>): void {
    if (tab.writesLeft < 0 && this.capacity < Number.POSITIVE_INFINITY) this.mayLackToken = true
    super.kill(tab)
  }

  async board(): Promise<string[]> {
    const { rows } = await this.database.admin.query<{ name: string }>('select name from zorbo_leaderboard')
    return rows.map(({ name }) => name)
  }

  async findFault(): Promise<string | undefined> {
    const board = await this.board()
    if (new Set(board).size < board.length) return 'a result is on the board twice'
    const tickets = this.runs.map(({ ticket }) => ticket).filter((ticket) => ticket !== null)
    if (new Set(tickets).size < tickets.length) return 'two runs share a ticket'
    const queue = this.texts.get('zorboclimb.pending.v1') ?? ''
    for (const { name, told } of this.runs) {
      if (told.startsWith('refused')) return `${name} was ${told}`
      if (told === 'placed' && !board.includes(name))
        return `${name} was reported as placed, but isn't on the board`
      if (told === 'kept' && !board.includes(name) && !queue.includes(name)) return `${name} is lost`
    }
    return undefined
  }
}

type Code = Awaited<ReturnType<typeof loadCode>>

async function loadCode() {
  return {
    ...(await import('#game/account/ranking/flushPendingScores.ts')),
    ...(await import('#game/account/ranking/scoreQueue.ts')),
    ...(await import('#game/account/ranking/tickets.ts')),
    ...(await import('#game/account/ranking/rankOwnership.ts')),
    ...(await import('#game/account/ranking/rankingRequests.ts')),
    ...(await import('#shell/testRunning.ts')),
    endTest: null as (() => void) | null,
  }
}

type RankingAction = (device: Device, tab: Tab<Code>, n: number) => unknown

const rankingActions: Readonly<Record<string, RankingAction>> = {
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
  'answer all': (device) => device.deliverAll(),
  'lose the network': (device) => device.loseNetwork(),
  'find the network': (device) => {
    device.isOffline = false
  },
  'fill the device': (device) => device.fillStorage(),
  'clear the device': (device) => {
    device.capacity = Number.POSITIVE_INFINITY
  },
  'fill the host': (device) => device.database.setFull(true),
  'clear the host': (device) => device.database.setFull(false),
  'begin a speed test': (_, { code }) => {
    code.endTest ??= code.markTestRunning()
  },
  'end a speed test': (_, { code }) => {
    code.endTest?.()
    code.endTest = null
  },
  'die while writing': (_, tab, n) => {
    tab.writesLeft = Math.floor(n * 8)
  },
  die: (device, tab) => device.kill(tab),
}

export const rankingSteps: readonly string[] = [
  ...Object.keys(rankingActions),
  'answer',
  'answer',
  'answer all',
  'send a result',
  'play a run',
  'flush',
]

/** Submits a run's result, as the form below the results does. */
async function sendResult(device: Device, tab: Tab<Code>, run: Run): Promise<void> {
  const { code } = tab
  const report = (told: string) => {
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
      report('kept')
    } catch {
      report('')
    }
  }
  run.told = 'sending'
  if (device.isOffline) return keep()
  const response = await code.submitScore(submission).catch(() => null)
  if (!response || (!response.ok && response.error === 'db')) return keep()
  if (response.ok) code.addRankOwnership(response.id, false, submission.deletionToken!)
  report(response.ok ? 'placed' : `refused: ${response.error}`)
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

export function createRankingSimulation(database: Database): Play {
  return async (steps) => {
    await database.setFull(false)
    await database.admin.exec('truncate zorbo_leaderboard, ranking_answers')
    const device = new Device(database)
    stubBrowsers((event) => handleEvent(device, event))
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
}

async function happen(device: Device, what: string, tab: Tab<Code>, n: number): Promise<void> {
  const act = rankingActions[what]!
  // Waits only for steps that deliver responses or change the host. The others may need a response that a later step
  // delivers.
  const done = device.in(tab, async () => act(device, tab, n))
  if (what.startsWith('answer') || what.endsWith('the host')) await done
  else done.catch(() => {})
  for (let turn = 0; turn < 3; turn++) await new Promise(setImmediate)
}

function handleEvent(device: Device, event: Event): void {
  if (event.type !== 'zorbo-pending-flushed') return
  const { key, ok } = (event as CustomEvent<{ key: string; ok: boolean }>).detail
  const run = device.runs.find((candidate) => candidate.key === key)
  if (run) run.told = ok ? 'placed' : 'refused later'
}

/**
 * Ends all simulated faults, and checks that every queued result reaches the ranking and can be deleted from this
 * device.
 */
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
  if (device.mayLackToken) return undefined
  const owned = device.texts.get('zorboclimb.rank-ownership.v1') ?? ''
  const foreign = device.runs.find((run) => run.key && !owned.includes(tokenOf(run)))
  return foreign && `at the end: ${foreign.name} can't be deleted`
}
