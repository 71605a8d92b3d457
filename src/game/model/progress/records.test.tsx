/*
 * Checks how records are read, saved and converted, using real entries in local storage. Raw text
 * is seeded where the reader must cope with odd input. The conversion of early records runs while
 * `records.ts` loads, so its test has to import the module afresh instead of calling a function.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { LOCAL_PROGRESS_EVENT } from '#game/model/announce.ts'
import { saveAdventureBest } from '#game/model/cards/adventureBest.ts'
import { adventureBest, classicBest } from './bestRuns.ts'
import {
  addStars,
  type BestRecord,
  getBest,
  getBestHeight,
  getBestStreak,
  getStars,
  saveBest,
  saveBestHeight,
  saveBestStreak,
  spendStars,
} from './records.ts'

beforeEach(() => localStorage.clear())
afterEach(() => vi.restoreAllMocks())

const run: BestRecord = {
  score: 900,
  height: 120,
  platforms: 40,
  carrots: 12,
  perfects: 9,
  time: 61.5,
  appearance: { skin: null, color: null, accessory: 'bow_blue', trail: null, relics: [], style: 'off' },
}

test('counts stars in whole numbers', () => {
  localStorage.setItem('zorboclimb.stars.v1', '12.7')
  expect(getStars()).toBe(12)
  // Both numbers are rounded down before adding: 12 + 2 = 14, whereas 12.7 + 2.9 would give 15.
  addStars(2.9)
  expect(getStars()).toBe(14)
  // NaN fails the `stars > 0` check just as 0 and -1 do. Otherwise it would turn the whole balance
  // into NaN.
  for (const nothing of [0, -1, Number.NaN]) {
    addStars(nothing)
    spendStars(nothing)
  }
  spendStars(50)
  expect(localStorage.getItem('zorboclimb.stars.v1')).toBe('0')
  localStorage.setItem('zorboclimb.stars.v1', 'twelve')
  expect(getStars()).toBe(0)
})

test('keeps the best runs, height and streak, and announces each', () => {
  expect([getBest(), getBestHeight(), getBestStreak()]).toEqual([null, 0, 0])
  const announced = vi.fn()
  window.addEventListener(LOCAL_PROGRESS_EVENT, announced)
  saveBest(run)
  saveBestHeight(120.5)
  saveBestStreak(7.9)
  saveAdventureBest({ ...run, h: 90, cards: { spring: 2 } })
  window.removeEventListener(LOCAL_PROGRESS_EVENT, announced)
  expect([getBest(), getBestHeight(), getBestStreak()]).toEqual([run, 120.5, 7])
  expect(announced).toHaveBeenCalledTimes(4)
})

test('reads the best runs, whatever was stored', () => {
  const nothing = { score: 0, height: 0, platforms: 0, carrots: 0, perfects: 0, time: 0 }
  const plain = { skin: null, color: null, accessory: null, trail: null, relics: [], style: 'off' }
  expect([classicBest(), adventureBest()]).toEqual(Array(2).fill({ ...nothing, appearance: plain }))
  // The text "90" counts as a number, and the unknown style falls back to 'off' without discarding
  // the valid skin.
  localStorage.setItem(
    'zorboclimb.best.v2',
    '{"height":"90","appearance":{"skin":"celestial","style":"new"}}',
  )
  localStorage.setItem('zorboclimb.advBest', '{"h":70,"score":null,"appearance":"none"}')
  expect([classicBest(), adventureBest()]).toEqual([
    { ...nothing, height: 90, appearance: { ...plain, skin: 'celestial' } },
    { ...nothing, height: 70, appearance: plain },
  ])
  saveBest({ ...run, appearance: { ...run.appearance, relics: ['relic_heart'], custom: true } })
  expect(classicBest()).toEqual(getBest())
})

test('converts the records of early versions once', async () => {
  const old = { 'best.v1': JSON.stringify({ ...run, height: 1000, score: 10 }), 'besth.v1': '999' }
  for (const [name, text] of Object.entries(old)) localStorage.setItem(`zorboclimb.${name}`, text)
  await simulatePageLoad()
  // The run's height is 1000 / 4 = 250, and its score 10 / 4 = 2.5 rounds to 3. The separate
  // height is rounded down: 999 / 4 = 249.75 gives 249.
  expect([getBest(), getBestHeight()]).toEqual([{ ...run, height: 250, score: 3 }, 249])
  saveBest(run)
  saveBestHeight(300)
  // The old keys are still stored, so converting them again would replace the newer records.
  await simulatePageLoad()
  expect([getBest(), getBestHeight()]).toEqual([run, 300])
})

/**
 * Makes each import specifier unique, since a module already loaded under the same one isn't run
 * again.
 */
let pages = 0

/** Imports the module again, as a page load does. */
async function simulatePageLoad() {
  pages += 1
  await import(/* @vite-ignore */ `./records.ts?page=${pages}`)
}
