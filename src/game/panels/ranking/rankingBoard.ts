import { readRankOwnership, removeRankOwnership } from '#game/account/ranking/ownership.ts'
import { deleteRankEntry, listRanking } from '#game/account/ranking/rankingFunctions.ts'
import type { RankingRow } from '#game/account/ranking/rankingRow.ts'
import { withTimeout } from '#shell/network.ts'
import { createObservable, type Observable } from '#shell/observable.ts'
import { testRunning, whenNoTestRuns } from '#shell/testRunning.ts'

const timeoutMs = 10_000

export interface BoardView {
  /** Roguelike; else Classic. */
  adv: boolean
  /** None until the board's first answer. */
  rows: readonly RankingRow[] | null
  /** The last request came to nothing. Rows of an earlier one stay. */
  hasFailed: boolean
  /** The ranking is asked when the speed test is over. */
  waitsForTest: boolean
}

/** The ranking's board that is open. Of its requests only the latest one counts. */
export class RankingBoard implements Observable<BoardView> {
  private readonly state = createObservable<BoardView>(unasked(false))
  private requests = 0
  /** Lists that were written before a deletion may still come. */
  private readonly deleted = new Set<string>()

  /** Told of every entry that the player has deleted. */
  onDeleted: (id: string) => void = () => {}

  readonly view = () => this.state.view()
  readonly subscribe = (listener: () => void) => this.state.subscribe(listener)

  open(adv: boolean): void {
    this.state.set(unasked(adv))
    void this.refresh()
  }

  /** What is still on its way changes nothing any more. */
  close(): void {
    this.requests += 1
  }

  refresh = async (): Promise<void> => {
    this.requests += 1
    const request = this.requests
    const tell = (news: Partial<BoardView>) => {
      if (request === this.requests) this.state.change(news)
    }
    if (testRunning()) {
      tell({ waitsForTest: true })
      await whenNoTestRuns()
      if (request !== this.requests) return
    }
    tell({ waitsForTest: false })
    try {
      const { rows } = await withTimeout(listRanking({ adv: this.view().adv }), timeoutMs)
      tell({ rows: this.withoutDeleted(rows), hasFailed: false })
    } catch {
      tell({ hasFailed: true })
    }
  }

  /** Deletes an entry that this device has sent. Answers whether it is gone. */
  async delete(id: string): Promise<boolean> {
    const entry = readRankOwnership().find((own) => own.id === id)
    if (!entry) return true
    await whenNoTestRuns()
    // An answer that comes too late for the player still counts.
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

function unasked(adv: boolean): BoardView {
  return { adv, rows: null, hasFailed: false, waitsForTest: false }
}
