/*
 * Exercises the badge filters, the achievements dialog, the career figures and the toast queue in
 * a real browser. Player data is written straight to local storage, and it has to be there before
 * a component renders or a function reads it. Storage is emptied before each test, so no test
 * depends on another. The expected texts are Portuguese unless a test asks for English.
 */
import { flushSync } from 'react-dom'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { LongToastCard } from '#game/kit/Toast.tsx'
import { achievementsEvent } from '#game/model/achievements/record.ts'
import { activeAchievements } from '#game/model/achievements/table.ts'
import { announce } from '#game/model/announce.ts'
import { localStore } from '#shell/storage.ts'
import { AchievementsDialog } from './AchievementsDialog.tsx'
import { AchievementToast } from './AchievementToast.tsx'
import { earnedCount, filterBadges, percentOf, sortedBadges } from './badgeList.ts'
import { careerSections } from './career.ts'

/**
 * Replaces the whole record. Every id gets the same date, since the tests look only at whether an
 * id is present.
 */
const store = (counters: Record<string, number>, ...ids: string[]) =>
  localStore.writeJson('zorboclimb.achievements.v1', {
    counters,
    unlocked: Object.fromEntries(ids.map((id) => [id, '2026-01-05T12:00:00.000Z'])),
  })

beforeEach(() => localStorage.clear())
// Runs even after a failed test, so fake timers can't leak into the next one.
afterEach(() => void vi.useRealTimers())

test('all four filters narrow down the badges, and the search uses the names in the current language', () => {
  // 'height-100' is unlocked here but isn't in the active table, so it must appear neither in the
  // list nor in the count.
  const record = { counters: {}, unlocked: { 'streak-3': 'then', 'fever-1': 'then', 'height-100': 'then' } }
  const all = { category: -1, level: -1, search: '', status: 'all' } as const
  // Applies the given filters on top of `all`, so each check below names only the filters it is
  // about.
  const idsOf = (filters: object, lang: 'pt' | 'en' = 'pt') =>
    filterBadges(sortedBadges(), { ...all, ...filters }, record, lang).map(({ id }) => id)
  expect(idsOf({})).toHaveLength(activeAchievements.length)
  expect(idsOf({}).at(-1)).toBe('platinum-149')
  expect(idsOf({ level: 4 })).toEqual(['platinum-149'])
  expect(idsOf({ status: 'earned' })).toHaveLength(earnedCount(record))
  // The order is that of the sorted list, not the order in which the record lists the ids.
  expect(idsOf({ status: 'earned' })).toEqual(['fever-1', 'streak-3'])
  expect(idsOf({ search: 'TRINCA' })).toEqual(['streak-3'])
  expect(idsOf({ search: 'perfect TRIO' }, 'en')).toEqual(['streak-3'])
  expect(idsOf({ search: 'trinca', status: 'locked' })).toEqual([])
  // The name matches but the category doesn't: a badge must pass all filters at once.
  expect(idsOf({ search: 'trinca', category: 0 })).toEqual([])
  expect(percentOf(29, 100)).toBe(29)
})

test('shows the selected badge, and returns to it when it passes the filters again', async () => {
  // The counter is far above the badge's target of 4, which checks that the displayed progress is
  // capped.
  store({ streak: 99 }, 'streak-3')
  await render(<AchievementsDialog onClose={() => {}} />)
  const details = () => document.querySelector('#zorbo-achievement-details')?.textContent
  await expect.poll(details).toContain('Primeiro horizonte')
  const badge = page.getByRole('button', { name: 'Trinca precisa · Conquistada' })
  await badge.click()
  await expect.element(badge).toHaveAttribute('aria-pressed', 'true')
  await expect.poll(details).toContain('Conquistada · Bronze')
  // `textContent` joins neighbouring elements without a space, so "4/4" and "100%" run together.
  await expect.poll(details).toContain('4/4100%')

  const search = page.getByRole('searchbox', { name: 'Buscar conquista' })
  await search.fill('nada disso')
  await expect.poll(details).toContain('Nenhuma conquista encontrada.')
  await search.fill('')
  await expect.poll(details).toContain('Trinca precisa')

  // The badges are a single tab stop: the arrow keys move the focus among them.
  const focused = () => (document.activeElement as HTMLElement).dataset.achievement
  badge.element().focus()
  // Right and left lead back to the badge, and the second left ends on the tile before it.
  await userEvent.keyboard('{ArrowRight}{ArrowLeft}{ArrowLeft}')
  const shown = [...document.querySelectorAll<HTMLElement>('[data-achievement]')]
  const before = shown[shown.indexOf(badge.element() as HTMLElement) - 1]
  expect(focused()).toBe(before!.dataset.achievement)
  // Moving the focus hasn't selected anything, so the clicked badge is still the only tab stop.
  expect(shown.filter(({ tabIndex }) => tabIndex === 0)).toEqual([badge.element()])
})

test('opening the panel counts what the player owns towards badges', async () => {
  // Only the wardrobe is stored, with no achievement record, so the badge can come only from the
  // dialog's effect on opening.
  localStore.writeJson('zorboclimb.wardrobe.v1', { owned: ['bowtie_green'] })
  await render(<AchievementsDialog onClose={() => {}} />)
  await expect.element(page.getByRole('button', { name: /^Novo acessório · Conquistada/ })).toBeVisible()
})

test('the career adds up runs and rewards', () => {
  // The stored best of 812.6 beats the `height` counter of 600 below, and is then rounded down to
  // 812.
  localStore.writeJson('zorboclimb.best.v2', { score: 9200, height: 812.6 })
  const counters = {
    playSeconds: 3725,
    orange: 120,
    bonusOrange: 30,
    ruby: 7,
    height: 600,
    'hitBy:noise': 2,
    'hitBy:packet': 3,
  }
  const rows = careerSections(counters, 5).flatMap((section) => section.rows)
  // Returns the bare value, or a pair with the English detail line when the row has one.
  const row = (name: string) => {
    const { v, sub } = rows.find((entry) => entry.name.en === name)!
    return sub ? [v, sub.en] : v
  }
  expect(rows).toHaveLength(28)
  expect(row('Time played')).toBe('1h 02m')
  expect(row('Carrots')).toEqual(['150', '120 in runs · 30 from rewards'])
  expect(row('Rubies')).toBe('7')
  expect(row('Highest climb')).toBe('812 m')
  expect(row('Enemy hits')).toBe('5')
  expect(row('Badges earned')).toBe(`5 / ${activeAchievements.length}`)
})

test('badges are announced one after another for five seconds each, but not during other messages', async () => {
  // Only these two functions are faked, so other clocks and the test runner's own polling aren't
  // all frozen with them.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  const screen = await render(<AchievementToast />)
  const shown = () =>
    screen.container.querySelector<HTMLElement>('[data-achievement-toast]')?.dataset.achievementToast
  // `flushSync` makes React finish the update before the next line, so the checks can read the
  // page directly without polling.
  const earn = (...newlyUnlocked: string[]) => flushSync(() => announce(achievementsEvent, { newlyUnlocked }))
  const wait = (ms: number) => flushSync(() => void vi.advanceTimersByTime(ms))
  earn('streak-3', 'height-100', 'nonsense', 'fever-1')
  // Repeats two ids that are already queued. With the duplicates and the two inactive ids dropped,
  // the queue is streak-3, fever-1, stars-10, picks-1.
  earn('fever-1', 'streak-3', 'stars-10', 'picks-1')
  expect(shown()).toBe('streak-3')
  wait(4900)
  expect(shown()).toBe('streak-3')
  wait(100)
  expect(shown()).toBe('fever-1')

  // The dialog has already shown 'stars-10', so it must leave the queue without ever appearing as
  // a toast.
  const alreadyShown = [
    { a: activeAchievements.find(({ id }) => id === 'stars-10')!, before: 0, after: 25, done: true },
  ]
  await screen.rerender(<AchievementToast isWaiting alreadyShown={alreadyShown} />)
  expect(shown()).toBeUndefined()
  // Waiting must not use up a toast's time: 'fever-1' is still there afterwards and gets its full
  // five seconds.
  wait(60_000)
  await screen.rerender(<AchievementToast alreadyShown={null} />)
  expect(shown()).toBe('fever-1')
  wait(5000)
  expect(shown()).toBe('picks-1')
  // A mounted long toast hides the badge. After it is removed, 'picks-1' starts a fresh five
  // seconds.
  const gift = await render(<LongToastCard icon={null} title="Presente" />)
  expect(shown()).toBeUndefined()
  wait(60_000)
  await gift.unmount()
  expect(shown()).toBe('picks-1')
  wait(5000)
  expect(shown()).toBeUndefined()
  // Simulates full storage: the badge wasn't stored, so it is earned again, but must not be announced again.
  earn('picks-1')
  expect(shown()).toBeUndefined()
})
