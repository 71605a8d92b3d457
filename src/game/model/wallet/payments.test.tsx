/**
 * Tests every reward, purchase and refund while storage refuses one write. To cover another operation, add a row to
 * `operations`: the records stored beforehand, by key, and a function that performs the operation and returns whether
 * it was paid. The operation must be possible in that state. Pass it a fixed time, so that it doesn't depend on the
 * clock.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { LOCAL_PROGRESS_EVENT } from '#game/model/announce.ts'
import { catalogItem } from '#game/model/catalog/catalog.ts'
import { claimDailyReward } from '#game/model/daily/dailyRewards.ts'
import { dailyMissionBoard } from '#game/model/missions/dailyAndWeeklyBoards.ts'
import { claimMission } from '#game/model/missions/progress.ts'
import { addRunToMissions } from '#game/model/missions/runProgress.ts'
import type { MissionRun } from '#game/model/missions/templates.ts'
import { claimSeasonPassLevel } from '#game/model/pass/seasonPass.ts'
import { refundMarkers } from '#game/model/progress/legacyRefund.ts'
import { getStars } from '#game/model/progress/records.ts'
import { getWardrobe } from '#game/model/progress/wardrobe.ts'
import { buyRelic, buySkin, buyWardrobeItem } from '#game/model/shop/purchases.ts'
import { loadGemWallet } from './gemWallet.ts'

interface Operation {
  name: string
  stored: Readonly<Record<string, unknown>>
  pay: () => boolean
}

const rich = {
  'zorboclimb.wardrobe.v1': { coins: 9000, owned: ['jetpack'] },
  'zorboclimb.gems.v1': { ruby: 90, emerald: 90, diamond: 90, skins: ['r_cyber'] },
  'zorboclimb.stars.v1': 40,
}
const refunded = Object.fromEntries(refundMarkers.map((marker) => [marker, 1]))

const monday = Date.parse('2026-01-05T12:00Z')
const fruitlessRun: MissionRun = {
  adventure: false,
  height: 0,
  perfects: 0,
  platforms: 0,
  carrots: 0,
  gems: 0,
  stars: 0,
  fever: 0,
  streak: 0,
  hits: 0,
  seconds: 0,
}

const operations: readonly Operation[] = [
  {
    name: 'the refund of withdrawn items',
    stored: {
      ...refunded,
      'zorboclimb.legacyRefund.v2': 0,
      'zorboclimb.wardrobe.v1': { coins: 5, owned: ['trail_void', 'fur_ember'] },
      'zorboclimb.gems.v1': { ruby: 1, skins: ['prism'] },
    },
    pay: () => getWardrobe().coins > 5,
  },
  {
    name: 'an outfit',
    stored: { ...rich, ...refunded },
    pay: () => buySkin('hr_eagle'),
  },
  {
    name: 'a relic',
    stored: { ...rich, ...refunded },
    pay: () => buyRelic('relic_heart'),
  },
  {
    name: 'an item of the wardrobe',
    stored: { ...rich, ...refunded },
    pay: () => buyWardrobeItem(catalogItem('h_eagle')!),
  },
  {
    name: 'a level of the season pass',
    stored: {
      ...rich,
      ...refunded,
      'zorboclimb.season-pass.v1': { seasons: { 'ocean-2026-11': { xp: 4000, claimed: [1] } } },
    },
    pay: () => claimSeasonPassLevel(7, new Date('2026-12-01T12:00Z')) !== null,
  },
  {
    name: 'the reward of the day',
    stored: { ...rich, ...refunded, 'zorboclimb.daily.v1': { claims: 6, lastDay: '2026-11-30' } },
    pay: () => claimDailyReward(new Date('2026-12-01T12:00Z')) !== null,
  },
  {
    name: 'a goal',
    stored: {
      ...rich,
      ...refunded,
      'zorboclimb.missions.v1': { 'daily|2026-1-5': { p: { bare: 350 }, c: [] } },
    },
    pay: () => claimMission(dailyMissionBoard(monday).find(({ tpl }) => tpl.id === 'bare')!),
  },
  {
    name: 'the bonus of a complete board',
    stored: {
      ...rich,
      ...refunded,
      'zorboclimb.missions.v1': {
        'daily|2026-1-5': { p: {}, c: [] },
        'weekly|w20458': {
          p: { advPerfects: 115, platforms: 1140, cleanRuns: 2, stars: 6, gems: 15 },
          c: ['gems'],
        },
      },
    },
    pay: () => addRunToMissions(fruitlessRun, monday).length > 0,
  },
]

const announced = vi.fn()

beforeEach(() => window.addEventListener(LOCAL_PROGRESS_EVENT, announced))
afterEach(() => {
  window.removeEventListener(LOCAL_PROGRESS_EVENT, announced)
  vi.restoreAllMocks()
})

test.each(operations)('$name is paid in full or not at all', ({ stored, pay }) => {
  restart(stored)
  const before = snapshot()
  const writes = watchWrites()
  expect(pay()).toBe(true)
  vi.restoreAllMocks()
  const after = snapshot()
  expect(after).not.toEqual(before)

  for (const [moment, key] of writes.entries()) {
    for (const lasting of [false, true]) {
      restart(stored)
      refuse(key, moment, lasting)
      const refused = refusal(key, moment, lasting)
      const paid = pay()
      vi.restoreAllMocks()
      expect(snapshot(), refused).toEqual(paid ? after : before)
      if (!paid) expect(announced, refused).not.toHaveBeenCalled()
      // After a refused write, a second attempt must succeed.
      if (!paid) expect([pay(), snapshot()], refused).toEqual([true, after])
    }
  }
})

test.each(operations.slice(1))(
  '$name does not affect a refund that storage had refused',
  ({ stored, pay }) => {
    const owing = withRefundDue(stored)
    restart(owing)
    const writes = watchWrites()
    expect(pay()).toBe(true)
    vi.restoreAllMocks()
    const after = loadInventory()

    for (const [moment, key] of writes.entries()) {
      for (const lasting of [false, true]) {
        restart(owing)
        refuse(key, moment, lasting)
        const paid = pay()
        vi.restoreAllMocks()
        if (!paid) pay()
        expect(loadInventory(), refusal(key, moment, lasting)).toEqual(after)
      }
    }
  },
)

/** Returns the stored records with withdrawn items added. Their refunds pay carrots, every kind of gem, and stars. */
function withRefundDue(stored: Operation['stored']): Operation['stored'] {
  const { 'zorboclimb.wardrobe.v1': wardrobe, 'zorboclimb.gems.v1': wallet, ...others } = stored
  const due = Object.entries(others).filter(([key]) => !refundMarkers.includes(key))
  return {
    ...Object.fromEntries(due),
    'zorboclimb.wardrobe.v1': { ...(wardrobe as object), owned: ['jetpack', 'trail_void'] },
    'zorboclimb.gems.v1': { ...(wallet as object), skins: ['r_cyber', 'prism', 's_ghost'] },
  }
}

/** Pays any refund that is due, then returns the player's balances and items. */
function loadInventory() {
  const wallet = loadGemWallet()
  return { wallet, wardrobe: getWardrobe(), stars: getStars() }
}

function restart(stored: Operation['stored']) {
  localStorage.clear()
  for (const [key, value] of Object.entries(stored)) localStorage.setItem(key, JSON.stringify(value))
  announced.mockClear()
}

function snapshot() {
  return Object.fromEntries(Object.entries(localStorage).sort())
}

/** Returns a list to which the key of every later write to storage is added. */
function watchWrites(): string[] {
  const keys: string[] = []
  const write = Storage.prototype.setItem
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(function (this: Storage, key, text) {
    keys.push(key)
    write.call(this, key, text)
  })
  return keys
}

/**
 * Makes write number `moment` fail if it is to the key `refused`. The count starts at 0 and includes writes to all
 * keys. If `lasting` is true, all later writes to that key fail too.
 */
function refuse(refused: string, moment: number, lasting: boolean) {
  const write = Storage.prototype.setItem
  let writes = 0
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(function (this: Storage, key, text) {
    const now = writes++
    if (key === refused && (lasting ? now >= moment : now === moment)) throw new Error('quota')
    write.call(this, key, text)
  })
}

function refusal(key: string, moment: number, lasting: boolean): string {
  return `${key} refused at write ${moment + 1}, ${lasting ? 'for good' : 'once'}`
}
