/*
 * Tests the wardrobe against real local storage and the real mirror database. A wardrobe goes
 * through `normalizeWardrobe` when it is read and again when it is saved; a save then announces
 * the change and updates the mirror. The later tests break one of the two stores and check what
 * `protectWardrobe` recovers from the other. All tests share the `announced` counter, so each
 * starts from wiped stores and a cleared count.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { LOCAL_PROGRESS_EVENT } from '#game/model/announce.ts'
import { currentFurId } from '#game/model/furs/currentFur.ts'
import { loadGemWallet } from '#game/model/wallet/gemWallet.ts'
import { wardrobeKey } from './keys.ts'
import { resetLocalProgress } from './reset.ts'
import {
  addCoins,
  equipColor,
  equipItem,
  equipTrail,
  getWardrobe,
  normalizeWardrobe,
  protectWardrobe,
  STARTER_ITEMS,
  saveWardrobe,
  type Wardrobe,
} from './wardrobe.ts'
import { readMirror, writeMirror } from './wardrobeMirror.ts'

const announced = vi.fn()
const empty: Wardrobe = { coins: 0, owned: [...STARTER_ITEMS], equipped: null, trail: null, color: null }

// The listener is added last, so that events from the reset itself aren't counted.
beforeEach(async () => {
  await resetLocalProgress()
  localStorage.clear()
  announced.mockClear()
  window.addEventListener(LOCAL_PROGRESS_EVENT, announced)
})
afterEach(() => {
  // Without this, the `setItem` that `refuseWrites` installs would still throw during the next
  // test's reset.
  vi.restoreAllMocks()
  window.removeEventListener(LOCAL_PROGRESS_EVENT, announced)
})

const creation = `custom_${'0a'.repeat(16)}`

// Each row lists only the fields that differ from `empty`. A trail in the accessory slot moves to
// the trail slot unless a trail is already worn there; a fur in the accessory slot is just taken
// off.
test.each<[raw: unknown, normal: Partial<Wardrobe>]>([
  [null, {}],
  ['gone', {}],
  [
    { owned: ['jetpack', 7, 'jetpack', 'crown', creation] },
    { owned: ['jetpack', creation, ...STARTER_ITEMS] },
  ],
  [
    { owned: ['trail_planets'], equipped: 'trail_planets' },
    { owned: ['trail_planets', ...STARTER_ITEMS], trail: 'trail_planets' },
  ],
  [
    { owned: ['trail_planets'], equipped: 'trail_planets', trail: 'trail_dust' },
    { owned: ['trail_planets', ...STARTER_ITEMS], trail: 'trail_dust' },
  ],
  [{ equipped: 'fur_caramel', color: 'teddy' }, {}],
  [{ equipped: 'jetpack', trail: 'bow_blue', color: 'bow_blue' }, {}],
  [
    { equipped: 'bow_blue', color: 'fur_caramel' },
    { equipped: 'bow_blue', color: 'fur_caramel' },
  ],
  [{ coins: '12.9' }, { coins: 12 }],
  [{ coins: -5 }, {}],
  [{ coins: 1e300 }, { coins: 10_000_000 }],
  [{ coins: 'many' }, {}],
  [{ coins: { toString: 'text' } }, {}],
])('reads %j', (raw, normal) => {
  // Coins are rounded down and then clamped: '12.9' becomes 12, -5 becomes 0 and 1e300 becomes the
  // maximum of 10,000,000. Converting the object with the broken `toString` would throw, so
  // objects count as 0.
  expect(normalizeWardrobe(raw)).toEqual({ ...empty, ...normal })
})

test('announces what is stored, and only that', () => {
  addCoins(10)
  // 10 + 1.5 is 11.5, which is stored as 11.
  addCoins(1.5)
  for (const nothing of [0, -3, Number.NaN]) addCoins(nothing)
  equipItem('bow_blue')
  equipTrail('trail_dust')
  equipColor('fur_caramel')
  expect(currentFurId()).toBe('fur_caramel')
  const worn = { coins: 11, equipped: 'bow_blue', trail: 'trail_dust', color: 'fur_caramel' }
  expect(getWardrobe()).toEqual({ ...empty, ...worn })
  equipColor('fur_gone')
  expect([getWardrobe().color, currentFurId()]).toEqual([null, null])
  // Two additions of coins and four changes of clothes. The three calls with 0, -3 and NaN return
  // before saving.
  expect(announced).toHaveBeenCalledTimes(6)

  refuseWrites()
  addCoins(5)
  expect(getWardrobe().coins).toBe(11)
  expect(announced).toHaveBeenCalledTimes(6)
})

test('updates the copy even if local storage refuses writes', async () => {
  refuseWrites()
  saveWardrobe({ ...empty, coins: 7 })
  // `saveWardrobe` doesn't wait for the mirror, so this relies on the read reaching the database
  // after the write.
  expect(await readMirror()).toEqual({ ...empty, coins: 7 })
})

test.each([null, '{"coins":', 'null'])(
  'restores the wardrobe from its copy when %j is stored',
  async (text) => {
    await writeMirror({ coins: 40, owned: ['jetpack', 'crown'] })
    // This outfit must be refunded, but only after the lost wardrobe has been restored.
    localStorage.setItem('zorboclimb.gems.v1', '{"skins":["sakura"]}')
    // `setItem` would turn null into the text 'null', making the first case the same as the third.
    if (text !== null) localStorage.setItem(wardrobeKey, text)
    // The 40 carrots from the backup copy, plus the refunds for the withdrawn outfit (5000) and the withdrawn crown
    // (2500).
    const restored = { ...empty, coins: 40 + 5000 + 2500, owned: ['jetpack', ...STARTER_ITEMS] }
    expect(await protectWardrobe()).toEqual(restored)
    expect(announced).toHaveBeenCalledTimes(1)
    expect([getWardrobe(), await readMirror()]).toEqual([restored, restored])
  },
)

test('keeps the copy while the wardrobe cannot be restored', async () => {
  await writeMirror({ coins: 40 })
  refuseWrites()
  expect(await protectWardrobe()).toEqual({ ...empty, coins: 40 })
  // Still the raw copy, without the starter items: `restoreWardrobe` returns before it saves
  // anything, so a later visit can try again.
  expect(await readMirror()).toEqual({ coins: 40 })
})

test('updates the copy after a refund, whether the wardrobe or the wallet is read first', async () => {
  for (const read of [getWardrobe, loadGemWallet]) {
    localStorage.clear()
    localStorage.setItem(wardrobeKey, '{"coins":3,"owned":["crown"]}')
    read()
    // 3 carrots plus the refund of 2500 for the crown.
    expect(await readMirror()).toEqual({ ...empty, coins: 2503 })
    // Otherwise the second round could pass with the copy left by the first.
    await writeMirror({})
  }
})

test('updates the copy from an existing wardrobe', async () => {
  expect(await protectWardrobe()).toEqual(empty)
  // With neither store filled, the default wardrobe is returned but not saved or mirrored.
  expect([await readMirror(), localStorage.getItem(wardrobeKey)]).toEqual([null, null])
  await writeMirror({ coins: 40 })
  localStorage.setItem(wardrobeKey, '{"coins":3}')
  // A readable wardrobe wins over the mirror, even with fewer carrots.
  expect(await protectWardrobe()).toEqual({ ...empty, coins: 3 })
  expect(await readMirror()).toEqual({ ...empty, coins: 3 })
})

test('asks the browser to keep the data, unless the browser would ask the player', async () => {
  const ask = vi.spyOn(navigator.storage, 'persist').mockResolvedValue(true)
  await protectWardrobe()
  expect(ask).toHaveBeenCalledTimes(1)
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('Mozilla/5.0 Gecko/20100101 Firefox/115.0')
  await protectWardrobe()
  expect(ask).toHaveBeenCalledTimes(1)
})

/**
 * Makes local storage behave as if it were full, while reads and the mirror database keep working.
 * The method is replaced on the prototype because assigning to `localStorage.setItem` would store
 * an item of that name.
 */
function refuseWrites() {
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new Error('quota')
  })
}
