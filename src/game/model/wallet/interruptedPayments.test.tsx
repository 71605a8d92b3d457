/**
 * Simulates long series of payments. The page may close between any two writes, and the next page may close while it
 * is repairing storage. Each action first runs without interruption, to record every complete state that storage may
 * end up in.
 */
import { afterEach, expect, test, vi } from 'vitest'
// Imported for its side effect: it counts every payment towards badges, as in the game.
import '#game/model/achievements/record.ts'
import { CATALOG } from '#game/model/catalog/catalog.ts'
import { skinCatalog } from '#game/model/catalog/skins.ts'
import { claimDailyReward } from '#game/model/daily/dailyRewards.ts'
import { claimMission, currentMissionList } from '#game/model/missions/progress.ts'
import { addRunToMissions } from '#game/model/missions/runProgress.ts'
import type { MissionRun } from '#game/model/missions/templates.ts'
import { addSeasonPassXp, claimSeasonPassLevel } from '#game/model/pass/seasonPass.ts'
import { seededRandom } from '#game/model/seededRandom.ts'
import { buyRelic, buySkin, buyWardrobeItem } from '#game/model/shop/purchases.ts'
import { addGems } from './gemWallet.ts'
import { relicTable } from './relics.ts'

const longRun: MissionRun = {
  adventure: true,
  height: 900,
  perfects: 200,
  platforms: 900,
  carrots: 500,
  gems: 20,
  stars: 20,
  fever: 20,
  streak: 30,
  hits: 0,
  seconds: 600,
}
const firstDay = Date.parse('2026-12-01T12:00Z')
const dayMs = 86_400_000

afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

test.each([1, 2])('closing the page at any moment leaves no payment half done (seed %d)', async (seed) => {
  const random = seededRandom(seed)
  const pick = <T,>(list: readonly T[]) => list[Math.floor(random() * list.length)]!
  // Start with withdrawn items, so that their refund is tested, too.
  restore({
    'zorboclimb.wardrobe.v1': '{"coins":90000,"owned":["trail_void","s_ghost"]}',
    'zorboclimb.gems.v1': '{"ruby":900,"emerald":900,"diamond":900,"skins":["prism"]}',
  })
  vi.useFakeTimers({ toFake: ['Date'] })
  let paymentsCut = 0

  for (let step = 0; step < 100; step++) {
    const now = firstDay + Math.floor(step / 4) * dayMs
    vi.setSystemTime(now)
    const item = pick(CATALOG)
    const [skin, relic] = [pick(skinCatalog).id, pick(relicTable).id]
    const [level, goal] = [1 + Math.floor(random() * 50), pick(currentMissionList(now)).m]
    const [name, act] = pick<[string, () => unknown]>([
      [`buys ${item.id}`, () => buyWardrobeItem(item)],
      [`buys ${skin}`, () => buySkin(skin)],
      [`buys ${relic}`, () => buyRelic(relic)],
      [`claims level ${level}`, () => claimSeasonPassLevel(level)],
      ['claims the daily reward', () => claimDailyReward()],
      [`claims ${goal.tpl.id}`, () => claimMission(goal)],
      ['ends a run', () => [addRunToMissions(longRun), addSeasonPassXp(9000)]],
      ['finds gems', () => addGems({ ruby: 9, emerald: 9, diamond: 9 })],
    ])

    const before = snapshot()
    const { writes, wholeStates } = watch(act)
    restore(before)
    const lastWrite = Math.floor(random() * (writes + 1))
    closePageAfter(lastWrite, act)
    if (localStorage.getItem(journalKey)) {
      paymentsCut++
      if (random() < 0.3) await closePageAfter(Math.floor(random() * 3), simulatePageLoad)
      await simulatePageLoad()
    }
    expect(wholeStates, `step ${step}: ${name}, dies after ${lastWrite} of ${writes} writes`).toContainEqual(
      snapshot(),
    )
  }
  expect(paymentsCut).toBeGreaterThan(20)
})

const journalKey = 'zq:change'
const { setItem, removeItem } = Storage.prototype

/** Runs the action, and records the state of storage whenever no transaction is half done. */
function watch(act: () => unknown) {
  const wholeStates = [snapshot()]
  let writes = 0
  onWrite((write) => {
    write()
    writes++
    if (!localStorage.getItem(journalKey)) wholeStates.push(snapshot())
  })
  act()
  vi.restoreAllMocks()
  return { writes, wholeStates }
}

/** Simulates a page that closes during the action: ignores all writes after the first `writes` ones. */
function closePageAfter<T>(writes: number, act: () => T): T {
  let left = writes
  onWrite((write) => {
    if (left-- > 0) write()
  })
  const result = act()
  if (result instanceof Promise) return result.finally(() => vi.restoreAllMocks()) as T
  vi.restoreAllMocks()
  return result
}

function onWrite(callback: (write: () => void) => void) {
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(function (this: Storage, key, text) {
    callback(() => setItem.call(this, key, text))
  })
  vi.spyOn(Storage.prototype, 'removeItem').mockImplementation(function (this: Storage, key) {
    callback(() => removeItem.call(this, key))
  })
}

let pages = 0

/** Initialises storage again, as a page load does. */
async function simulatePageLoad() {
  const page = `../../../shell/storageJournal.ts?start=${pages++}`
  const { openLocalStorage }: typeof import('#shell/storageJournal.ts') = await import(
    /* @vite-ignore */ page
  )
  openLocalStorage()
}

function snapshot(): Record<string, string> {
  return Object.fromEntries(Object.entries(localStorage).sort())
}

function restore(texts: Readonly<Record<string, string>>) {
  localStorage.clear()
  for (const [key, text] of Object.entries(texts)) localStorage.setItem(key, text)
}
