/*
 * Checks the wallet module against real `localStorage` and the real wardrobe and outfit modules;
 * only the channel check and, in one test, `setItem` are replaced. Most tests save a wallet, act
 * on it, then read it back with `loadGemWallet`, so each expectation also covers the sanitizing
 * done on the way in and out. A listener on the progress event counts announcements.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { LOCAL_PROGRESS_EVENT } from '#game/model/announce.ts'
import { currentSkin } from '#game/model/catalog/skins.ts'
import { currentFurId } from '#game/model/furs/currentFur.ts'
import { gemsKey } from '#game/model/progress/keys.ts'
import { getWardrobe, saveWardrobe } from '#game/model/progress/wardrobe.ts'
import { isItch } from '#shell/channel.ts'
import {
  activeRelics,
  addGems,
  equipSkin,
  type GemWallet,
  initSkinAndFur,
  loadGemWallet,
  sanitizeGemWallet,
  saveGemWallet,
  setRelicStored,
} from './gemWallet.ts'

vi.mock('#shell/channel.ts', { spy: true })

const announced = vi.fn()
const empty: GemWallet = { ruby: 0, emerald: 0, diamond: 0, relics: [], stored: [], skins: [], skin: null }

beforeEach(() => {
  localStorage.clear()
  announced.mockClear()
  window.addEventListener(LOCAL_PROGRESS_EVENT, announced)
})
afterEach(() => {
  vi.restoreAllMocks()
  // Drops the return value that the pyjamas test sets. Otherwise later tests would find
  // `carrot_pjs` among the skins.
  vi.mocked(isItch).mockReset()
  window.removeEventListener(LOCAL_PROGRESS_EVENT, announced)
})

// Amounts are rounded down, capped and never negative: 250,000.7 becomes 100,000 and -3 becomes 0.
// Repeated relics stay, repeated outfits merge. The last row keeps a worn outfit that isn't owned,
// because ownership is left to `wornSkin`.
test.each<[raw: unknown, wallet: Partial<GemWallet>]>([
  [null, {}],
  [[], {}],
  [
    { ruby: 250_000.7, emerald: '12', diamond: -3 },
    { ruby: 100_000, emerald: 12 },
  ],
  [{ relics: ['relic_star', 'relic_moon', 'relic_star'] }, { relics: ['relic_star', 'relic_star'] }],
  [{ skins: ['pirate', 'r_cyber', 'r_cyber'], skin: 'pirate' }, { skins: ['r_cyber'] }],
  [{ relics: 'relic_star', skins: { 0: 'r_cyber' }, skin: 'r_cyber' }, { skin: 'r_cyber' }],
])('reads %j', (raw, wallet) => {
  expect(sanitizeGemWallet(raw)).toEqual({ ...empty, ...wallet })
})

test('gives everybody the pyjamas in the game store that promises them, but never dresses the hero in them', () => {
  vi.mocked(isItch).mockReturnValue(true)
  expect(loadGemWallet()).toEqual({ ...empty, skins: ['carrot_pjs'] })
  equipSkin('carrot_pjs')
  expect([loadGemWallet().skin, currentSkin()]).toEqual([null, null])
})

test('adds gems up to the limit, and announces them only if they were stored', () => {
  saveGemWallet({ ...empty, ruby: 99_998 })
  addGems({ ruby: 5, diamond: 2 })
  expect(loadGemWallet()).toEqual({ ...empty, ruby: 100_000, diamond: 2 })
  // One event comes from `saveGemWallet` above, the other from `addGems`, which saves through it.
  expect(announced).toHaveBeenCalledTimes(2)
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new Error('quota')
  })
  addGems({ emerald: 1 })
  expect(announced).toHaveBeenCalledTimes(2)
})

test('puts owned relics away and back into use', () => {
  saveGemWallet({ ...empty, relics: ['relic_star', 'relic_dice', 'relic_star'] })
  expect(activeRelics()).toEqual(['relic_star', 'relic_dice', 'relic_star'])
  // The second `relic_star` adds no duplicate, since the id is filtered out before it is appended.
  // `relic_heart` isn't owned, so it is ignored.
  for (const id of ['relic_star', 'relic_star', 'relic_heart']) setRelicStored(id, true)
  // Storing works by id, so both copies of `relic_star` go out of use.
  expect([loadGemWallet().stored, activeRelics()]).toEqual([['relic_star'], ['relic_dice']])
  setRelicStored('relic_star', false)
  expect(loadGemWallet().stored).toEqual([])
})

test('dresses the hero only in what the player owns', () => {
  saveGemWallet({ ...empty, skins: ['r_cyber'], skin: 'r_skate' })
  saveWardrobe({ ...getWardrobe(), color: 'fur_caramel' })
  initSkinAndFur()
  expect([currentSkin(), currentFurId()]).toEqual([null, 'fur_caramel'])
  equipSkin('r_cyber')
  equipSkin('r_skate')
  expect([loadGemWallet().skin, currentSkin()?.id]).toEqual(['r_cyber', 'r_cyber'])
  equipSkin(null)
  expect([loadGemWallet().skin, currentSkin()]).toEqual([null, null])
})

test.each([
  [null, 'fur_caramel'],
  ['fur_z_leo', 'fur_z_leo'],
])('replaces the old caramel outfit with its fur if the fur worn is %s', (worn, wornAfter) => {
  saveWardrobe({ ...getWardrobe(), owned: ['fur_z_leo'], color: worn })
  // Written directly, because `saveGemWallet` would already drop the old outfit.
  localStorage.setItem(gemsKey, '{"ruby":3,"skin":"caramel","skins":["caramel","r_cyber"]}')
  const wallet = { ...empty, ruby: 3, skins: ['r_cyber'] }
  // The order matters: loading the wallet is what changes the fur.
  expect([loadGemWallet(), getWardrobe().color]).toEqual([wallet, wornAfter])
  expect(JSON.parse(localStorage.getItem(gemsKey)!)).toEqual(wallet)
})
