import { deleteRankEntry, listRanking } from '#game/account/ranking/rankingRequests.ts'
import { readRankOwnership, removeRankOwnership } from '#game/account/ranking/rankOwnership.ts'
import type { RankingRow } from '#game/model/requests/rankingRow.ts'
import { withTimeout } from '#shell/network.ts'
import { createObservable, type Observable } from '#shell/observable.ts'
import { isTestRunning, whenNoTestRuns } from '#shell/testRunning.ts'

const timeoutMs = 10_000

export interface BoardView {
  /** Whether this is the Roguelike board instead of the Classic one. */
  adv: boolean
  /** Null until the board has loaded for the first time. */
  rows: readonly RankingRow[] | null
  /** Whether the last request failed. Rows from an earlier request stay visible. */
  hasFailed: boolean
  /** Whether the request is waiting for a speed test to end. */
  waitsForTest: boolean
}

/** The open ranking board. Only the response to its latest request is used. */
export class RankingBoard implements Observable<BoardView> {
  private readonly state = createObservable<BoardView>(emptyView(false))
  private requests = 0
  /** Deleted entries. Lists requested before the deletion may still contain them. */
  private readonly deleted = new Set<string>()

  /** Called for every entry that the player has deleted. */
  onDeleted: (id: string) => void = () => {}

  readonly view = () => this.state.view()
  readonly subscribe = (listener: () => void) => this.state.subscribe(listener)

  open(adv: boolean): void {
    this.state.set(emptyView(adv))
    void this.refresh()
  }

  /** Makes the board ignore responses to pending requests. */
  close(): void {
    this.requests += 1
  }

  refresh = async (): Promise<void> => {
    this.requests += 1
    const request = this.requests
    const updateView = (change: Partial<BoardView>) => {
      if (request === this.requests) this.state.change(change)
    }
    if (isTestRunning()) {
      updateView({ waitsForTest: true })
      await whenNoTestRuns()
      if (request !== this.requests) return
    }
    updateView({ waitsForTest: false })
    try {
      const { rows } = await withTimeout(listRanking({ adv: this.view().adv }), timeoutMs)
      updateView({ rows: this.withoutDeleted(rows), hasFailed: false })
    } catch {
      updateView({ hasFailed: true })
    }
  }

  /** Deletes an entry that was sent from this device. Resolves with whether the entry is gone. */
  async delete(id: string): Promise<boolean> {
    const entry = readRankOwnership().find((own) => own.id === id)
    if (!entry) return true
    await whenNoTestRuns()
    // Removes the entry from the list even if the response arrives after the timeout.
    const deletion = deleteRankEntry(entry).then(({ ok }) => {
      if (ok) this.forget(id)
      return ok
    })
    return withTimeout(deletion, timeoutMs).catch(() => false)
  }

  private forget(id: string): void {
    removeRankOwnership(id)
    this.deleted.add(id)
    const { rows } = this.view()
    if (rows) this.state.change({ rows: this.withoutDeleted(rows) })
    this.onDeleted(id)
  }

  private withoutDeleted(rows: readonly RankingRow[]) {
    return rows.filter(({ id }) => !this.deleted.has(id))
  }
}

function emptyView(adv: boolean): BoardView {
  return { adv, rows: null, hasFailed: false, waitsForTest: false }
}
