/*
 * Tests the ranking dialog against a ranking server that exists only in memory, using sequences of
 * player and network steps. `randomHistory` draws such a sequence from a seed, and `playHistory`
 * plays it on a fresh `SimulatedRanking`, whose mocked requests wait in queues until a step
 * answers or loses them. After each step the page is searched for contradictions. If none is
 * found, the requests still waiting are answered and the page is compared with the server's board.
 * `shorten` replays a failing history with steps left out.
 */
import { vi } from 'vitest'
import { type RenderResult, render } from 'vitest-browser-react'
import { deleteRankEntry, listRanking } from '#game/account/ranking/rankingRequests.ts'
import { addRankOwnership, readRankOwnership } from '#game/account/ranking/rankOwnership.ts'
import { announce } from '#game/model/announce.ts'
import { readRankingRows } from '#game/model/requests/rankingRow.ts'
import type { RankPlacement } from '#game/model/runOutcome.ts'
import { seededRandom } from '#game/model/seededRandom.ts'
import { markTestRunning } from '#shell/testRunning.ts'
import { RankingDialog } from './RankingDialog.tsx'

/** An action of the player or the network. Does nothing if it isn't currently possible. */
export interface Step {
  /**
   * A key of `steps`. `playHistory` calls the entry without a check, so an unknown name throws.
   */
  what: string
  /** From 0 to 1. Selects a request or board, or sets how long to wait. */
  n: number
}

/**
 * A seed stands for the same history only while the keys of `steps` and their order stay the same,
 * because a step is drawn by its index.
 */
export function randomHistory(seed: number, length = 40): Step[] {
  const random = seededRandom(seed)
  const names = Object.keys(steps)
  // Two numbers are drawn per step, first the name and then `n`. With the 18 keys of `steps`, a
  // draw of 0.5 gives index 9, "have another player".
  return Array.from({ length }, () => ({ what: names[Math.floor(random() * names.length)]!, n: random() }))
}

/**
 * Runs the steps, and resolves with a description of the first fault, if any. Timers must be faked, and the ranking's
 * functions mocked.
 */
export async function playHistory(history: readonly Step[]): Promise<string | undefined> {
  const table = new SimulatedRanking()
  await table.open()
  try {
    for (const [index, step] of history.entries()) {
      await steps[step.what]!(table, step.n)
      await table.settle()
      const fault = table.fault()
      if (fault) return `${fault} after step ${index + 1}, ${step.what}`
    }
    // The `await` matters: without it, `finally` would unmount the dialog before the comparison
    // has read the page.
    return await table.settleAndCompare()
  } finally {
    // Also runs after a fault, so that `shorten` can play the next history without a leftover
    // dialog or speed test.
    await table.close()
  }
}

/**
 * A request that the dialog has sent and that has no reply yet. `respond(true)` makes it fail,
 * `respond(false)` lets it succeed.
 */
interface PendingRequest {
  respond: (isLost: boolean) => void
}

/**
 * One of the ids that `idsOf('classic')` creates, so the device's own entry starts in second place
 * on the classic board.
 */
const ownId = 'classic-2'

class SimulatedRanking {
  /** The ids of the entries on the server, by ranking. */
  private readonly boards = { classic: idsOf('classic'), roguelike: idsOf('roguelike') }
  /**
   * Becomes null once the dialog reports the deletion, and the dialog is then rendered again
   * without it.
   */
  private highlight: RankPlacement | null = { id: ownId, pos: 2, adv: false }
  private screen!: RenderResult
  /**
   * The number of the next new player. Both boards share it, and it starts after the three entries
   * of `idsOf`, so no id occurs twice.
   */
  private players = 4
  /**
   * Counts the list requests of both boards. Each reply carries its number in the players' names,
   * which lets `fault` read the age of a list from the page.
   */
  private version = 0
  private shownVersion = 0
  /**
   * Noted here and reported by `fault`, because an error thrown inside a mocked request would look
   * to the dialog like a failed request.
   */
  private problem: string | undefined
  private endTest: (() => void) | null = null
  /**
   * Set when the confirmation is delivered, not when the server removes the entry. Until then, the
   * page may still list it.
   */
  private isDeleted = false
  readonly lists: PendingRequest[] = []
  readonly deletions: PendingRequest[] = []

  /**
   * The stored ownership and the mocks must be in place before the dialog is rendered, since it
   * may use them as soon as it mounts.
   */
  async open() {
    localStorage.clear()
    addRankOwnership(ownId, false, 'token')
    vi.mocked(listRanking).mockImplementation(({ adv }) => this.list(adv ? 'roguelike' : 'classic'))
    vi.mocked(deleteRankEntry).mockImplementation(({ id }) => this.delete(id))
    this.screen = await render(this.dialog())
    await this.settle()
  }

  private dialog() {
    return (
      <RankingDialog
        highlight={this.highlight}
        onDeleted={() => {
          this.highlight = null
          void this.screen.rerender(this.dialog())
        }}
        onClose={() => {}}
      />
    )
  }

  /**
   * Rendering a paragraph in between unmounts the dialog, so the next one starts with new state.
   * Requests of the old dialog stay in the queues and can still be answered. The shown version
   * starts over, because the new dialog has not shown a list yet.
   */
  async reopen() {
    this.shownVersion = 0
    await this.screen.rerender(<p />)
    await this.screen.rerender(this.dialog())
  }

  async close() {
    this.test(false)
    await this.screen.unmount()
  }

  private async list(board: 'classic' | 'roguelike') {
    if (this.endTest) this.problem = 'requests a list during a speed test'
    this.version += 1
    const { version } = this
    // Copied before the wait, so a late reply shows the board as it was at the time of the
    // request. This is how outdated lists come about.
    const ids = [...this.boards[board]]
    await this.waitForReply(this.lists)
    const rows = readRankingRows({ rows: ids.map((id) => ({ id, name: `${id} v${version}` })) })
    return { rows }
  }

  private async delete(id: string) {
    if (this.endTest) this.problem = 'deletes during a speed test'
    // The server removes the entry before it replies. If the reply is lost, the entry is gone from
    // the board although the dialog was told of a failure, and `isDeleted` stays false.
    this.boards.classic = this.boards.classic.filter((other) => other !== id)
    await this.waitForReply(this.deletions)
    this.isDeleted = true
    return { ok: true }
  }

  private waitForReply(queue: PendingRequest[]): Promise<void> {
    return new Promise((resolve, reject) =>
      queue.push({ respond: (isLost) => (isLost ? reject(new Error('lost')) : resolve()) }),
    )
  }

  test(runs: boolean) {
    // Repeated steps change nothing, so a running test is never marked twice and its end function
    // is not overwritten.
    if (runs === Boolean(this.endTest)) return
    this.endTest?.()
    this.endTest = runs ? markTestRunning() : null
  }

  add(n: number) {
    const board = n < 0.5 ? 'classic' : 'roguelike'
    this.boards[board].push(`${board}-${this.players++}`)
  }

  press(name: string) {
    const buttons = [...document.querySelectorAll<HTMLButtonElement>('button:not(:disabled)')]
    // Compares the whole label, so "Excluir" does not match "Excluir meu registro". If no enabled
    // button has the name, the step does nothing.
    buttons.find(({ ariaLabel, textContent }) => (ariaLabel ?? textContent) === name)?.click()
  }

  /** Waits for pending work that doesn't depend on a timer. */
  async settle() {
    // Messages are used because `setTimeout` is faked and would not fire by itself. Several turns
    // are needed, since one piece of work can start another.
    for (let turn = 0; turn < 4; turn++) {
      await new Promise<void>((resolve) => {
        const channel = new MessageChannel()
        channel.port1.onmessage = () => resolve()
        channel.port2.postMessage(null)
      })
    }
  }

  fault(): string | undefined {
    if (this.problem) return this.problem
    const names = [...document.querySelectorAll('.zorbo-rank-name')].map(({ textContent }) => textContent)
    const boards = new Set(names.map((name) => name.split('-')[0]))
    if (boards.size > 1) return 'mixes the boards'
    // Reads the first row only, as all rows of a reply have the same version: "classic-1 v12"
    // gives 12. An empty list gives undefined and skips the comparison.
    const [version] = names.map((name) => Number(name.split(' v')[1]))
    if (version !== undefined && version < this.shownVersion) return 'goes back to an older list'
    this.shownVersion = version ?? 0
    const hasBanner = document.querySelector('.zorbo-ranking-banner') !== null
    // The space after the id keeps "classic-2" from matching a name such as "classic-20 v3".
    const isListed = names.some((name) => name.startsWith(`${ownId} `))
    if (hasBanner && this.isDeleted) return 'shows a banner for a deleted entry'
    if (this.isDeleted && isListed) return 'lists a deleted entry'
    const isOwned = readRankOwnership().some(({ id }) => id === ownId)
    // The device must own the entry exactly as long as its deletion isn't confirmed, so equal
    // values are a fault.
    if (isOwned === this.isDeleted) return "has the wrong list of this device's entries"
    return undefined
  }

  /** Answers all requests, and checks that the page shows the server's board in the end. */
  async settleAndCompare(): Promise<string | undefined> {
    // Comes first, because a list requested during a speed test counts as a fault.
    this.test(false)
    await this.settle()
    // The requests stay in the queue, which is harmless: a promise that is already settled ignores
    // further calls.
    for (const { respond } of this.deletions) respond(false)
    vi.advanceTimersByTime(1000)
    await this.settle()
    announce('zorbo-pending-flushed', { key: '', ok: true, id: null, position: null })
    await this.settle()
    // Answers from the oldest to the newest request, after the deletions and the timers have had
    // the chance to cause new ones.
    for (const { respond } of this.lists) respond(false)
    await this.settle()
    const names = [...document.querySelectorAll('.zorbo-rank-name')].map(({ textContent }) => textContent)
    const tab = document.querySelector('[role="tab"][aria-selected="true"]')?.textContent
    const expected = this.boards[tab === 'Clássico' ? 'classic' : 'roguelike']
    const shown = names.map((name) => name.split(' ')[0])
    // The joined ids also reveal a wrong order, not just missing or extra entries.
    if (shown.join() !== expected.join()) return `shows ${shown} in the end, not ${expected}`
    const news = document.querySelector('.zorbo-ranking-news')?.textContent
    return news ? `still says ${news}` : this.fault()
  }
}

function idsOf(board: string): string[] {
  return [1, 2, 3].map((place) => `${board}-${place}`)
}

/**
 * Removes one request and returns it. With three requests, 0.5 gives index 1, the second one. An
 * empty queue gives undefined, which the steps skip.
 */
const take = (queue: PendingRequest[], n: number) => queue.splice(Math.floor(n * queue.length), 1)[0]

/**
 * "answer again" does the same as "answer", which makes a successful list reply twice as likely to
 * be drawn as most other steps.
 */
const steps: Record<string, (table: SimulatedRanking, n: number) => unknown> = {
  classic: (table) => table.press('Clássico'),
  roguelike: (table) => table.press('Roguelike'),
  answer: (table, n) => take(table.lists, n)?.respond(false),
  'answer again': (table, n) => take(table.lists, n)?.respond(false),
  lose: (table, n) => take(table.lists, n)?.respond(true),
  wait: (_, n) => vi.advanceTimersByTime(400 * n),
  'wait long': (_, n) => vi.advanceTimersByTime(15_000 * n),
  'come online': () => window.dispatchEvent(new Event('online')),
  'send a waiting result': () =>
    announce('zorbo-pending-flushed', { key: '', ok: true, id: null, position: null }),
  'have another player': (table, n) => table.add(n),
  test: (table) => table.test(true),
  'end the test': (table) => table.test(false),
  'ask to delete': (table) => table.press('Excluir meu registro'),
  delete: (table) => table.press('Excluir'),
  'answer the deletion': (table, n) => take(table.deletions, n)?.respond(false),
  'lose the deletion': (table, n) => take(table.deletions, n)?.respond(true),
  cancel: (table) => table.press('Cancelar'),
  reopen: (table) => table.reopen(),
}

/** Removes every step that isn't needed to reproduce the fault. */
export async function shorten(history: readonly Step[]): Promise<Step[]> {
  let shortest = [...history]
  // After a removal the index stays, because the following step has moved into its place. Any
  // fault keeps the removal, even a different one from the first.
  for (let index = 0; index < shortest.length; ) {
    const tried = shortest.toSpliced(index, 1)
    if (await playHistory(tried)) shortest = tried
    else index += 1
  }
  return shortest
}
