/*
 * Tests the season pass components in a real browser, on a fixed day of one season. Most set up
 * progress by writing a record to localStorage with reach, render a component, press buttons by
 * their Portuguese labels, and then compare the stored claims, the coins and the text. Time is
 * faked, so the reveal and claim delays pass only when a test calls wait. The hooks clear the
 * storage before each test and undo timers and mocks after it.
 */
import { flushSync } from 'react-dom'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { maxPassLevel, xpForPassLevel } from '#game/model/pass/levels.ts'
import { loadSeasonPassRecord, seasonPassKey } from '#game/model/pass/record.ts'
import { seasonPassStatus } from '#game/model/pass/seasonPass.ts'
import { getWardrobe } from '#game/model/progress/wardrobe.ts'
import { ignoreDoublePresses } from '#shell/kit/doublePress.ts'
import '#shell/theme.css'
import { NewPassPopup } from './NewPassPopup.tsx'
import { PassHudButton } from './PassHudButton.tsx'
import { PassLevelDetail } from './PassLevelDetail.tsx'
import { PassXpBar } from './PassXpBar.tsx'
import { RunPassResult } from './RunPassResult.tsx'
import { SeasonPassDialog } from './SeasonPassDialog.tsx'

/**
 * Has to be the season that is running on dayInSeason, because reach writes and claimed reads the
 * record under this id.
 */
const seasonId = 'ocean-2026-11'
const dayInSeason = '2026-12-23T12:00Z'

beforeEach(() => {
  localStorage.clear()
  vi.useFakeTimers()
  vi.setSystemTime(dayInSeason)
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

const wait = (ms: number) => vi.advanceTimersByTimeAsync(ms)
const button = (name: string | RegExp) => page.getByRole('button', { name })
/**
 * flushSync applies the state updates of the click at once, so the next line can already check the
 * result.
 */
const press = (name: string | RegExp) => flushSync(() => (button(name).element() as HTMLElement).click())
const text = () => document.body.textContent ?? ''
/**
 * The level shown on the selected card of the track, or undefined if no card is selected.
 */
const chosen = () =>
  document.querySelector('.zorbo-pass-card[aria-pressed=true] .zorbo-pass-level')?.textContent
const claimed = () => loadSeasonPassRecord().seasons[seasonId]?.claimed
/**
 * Makes every write to storage fail as if it were full, while reading still works.
 */
const fillStorage = () =>
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError')
  })

/**
 * Writes the record directly, past the mounted components. Call it before rendering, or afterwards
 * to imitate another tab.
 */
function reach(level: number, claimedLevels: number[] = []) {
  const seasons = { [seasonId]: { xp: xpForPassLevel(level), claimed: claimedLevels } }
  localStorage.setItem(seasonPassKey, JSON.stringify({ v: 1, seasons }))
}

// Each row holds the level reached, the claimed levels, the selected level, the expected line and
// the expected buttons. The button for all rewards is missing when the selected one is the only
// one left, as in the second row.
test.each([
  [0, [], 1, 'Alcance o nível 1', []],
  [3, [1, 2], 3, 'Pronto para resgatar', ['Resgatar']],
  [3, [1, 2], 2, 'Prêmio resgatado', []],
  [3, [1], 1, 'Prêmio resgatado', ['Resgatar tudo']],
  [50, [], 15, 'Exclusivo', ['Resgatar tudo', 'Resgatar']],
])('at level %i, with %j claimed, level %i says: %s', async (level, done, selected, line, buttons) => {
  reach(level, done)
  const onClaim = vi.fn()
  const status = seasonPassStatus()
  const screen = await render(<PassLevelDetail status={status} selected={selected} onClaim={onClaim} />)
  expect(text()).toContain(line)
  const found = screen.container.querySelectorAll('button')
  expect([...found].map((element) => element.textContent)).toEqual(buttons)
  // The mock claims nothing, so the buttons stay in place and can be clicked in turn.
  for (const element of found) element.click()
  const all = status.claimable.map((reward) => reward.level)
  const expected = { Resgatar: [selected], 'Resgatar tudo': all } as Record<string, number[]>
  expect(onClaim.mock.calls.map(([levels]) => levels)).toEqual(buttons.map((name) => expected[name]))
})

test('shows how far the next level is, until there is none', async () => {
  reach(1)
  const bar = () => page.getByRole('progressbar').element().getAttribute('aria-valuenow')
  // Level 1 starts at 140 XP and the next level is 140 further, so 210 fills (210 - 140) / 140 =
  // 50 percent. The text below the bar counts from the XP in the status, not from toXp, and still
  // says 140 m.
  const { rerender } = await render(<PassXpBar status={seasonPassStatus()} fromXp={140} toXp={210} />)
  expect([bar(), text()]).toEqual(['50', expect.stringContaining('Próximo prêmio em 140 m')])
  reach(maxPassLevel)
  // Without a next level the bar is full, whatever the XP before and after the run.
  await rerender(<PassXpBar status={seasonPassStatus()} fromXp={1} toXp={2} />)
  expect([bar(), text()]).toEqual(['100', expect.stringContaining('Passe completo')])
  expect(text()).not.toContain('Próximo')
})

test('opens at the first level to claim, and pays all of them once', async () => {
  // Leaves 3 and 7 to claim: the dialog opens at 3, and claiming both moves it to 7, the last one
  // paid.
  reach(7, [1, 2, 4, 5, 6])
  await render(<SeasonPassDialog onClose={() => {}} />)
  expect(chosen()).toBe('3')
  press('Resgatar tudo')
  expect([chosen(), claimed(), getWardrobe().coins]).toEqual(['7', [1, 2, 3, 4, 5, 6, 7], 125 + 185])
  expect(button(/^Resgatar/).elements()).toEqual([])

  // The player can look at levels not reached yet, and going back stops at level 1.
  press('Próximo prêmio')
  expect(chosen()).toBe('8')
  press('Nível 1: Prêmio do nível 1')
  press('Prêmio anterior')
  expect(chosen()).toBe('1')
})

// The first click claims level 1. The button that then appears in the same place would claim 2 and
// 3 if the second click counted.
test('claims one level after a double click, although the button for all levels takes its place', async () => {
  ignoreDoublePresses()
  reach(3)
  await render(<SeasonPassDialog onClose={() => {}} />)
  await button(/^Resgatar$/).dblClick()
  expect(claimed()).toEqual([1])
})

test('moves to the claimed level, and shows the rewards beside it', async () => {
  // The scrolling needs real time. Without fake timers, setSystemTime mocks only the date.
  vi.useRealTimers()
  vi.setSystemTime(dayInSeason)
  reach(7)
  await page.viewport(1280, 800)
  await render(<SeasonPassDialog onClose={() => {}} />)
  press('Resgatar tudo')
  const card = (level: number) => document.querySelectorAll<HTMLElement>('.zorbo-pass-card')[level - 1]!
  await expect.poll(() => card(7).dataset.centered).toBe('true')
  // With this option, checkVisibility is false for content that the browser skips because of
  // content-visibility: auto.
  const isDrawn = (level: number) =>
    card(level).firstElementChild!.checkVisibility({ contentVisibilityAuto: true })
  // The claimed level and two neighbours on each side have to be drawn, not just laid out.
  expect([5, 6, 7, 8, 9].map(isDrawn)).toEqual([true, true, true, true, true])
  // The viewport outlasts the test, so it is made narrow for the tests that follow.
  await page.viewport(414, 896)
})

test('says if a full storage prevents a claim, and pays the reward later', async () => {
  reach(1)
  await render(<SeasonPassDialog onClose={() => {}} />)
  const full = fillStorage()
  press('Resgatar')
  expect(text()).toContain('Não foi possível guardar o prêmio.')
  full.mockRestore()
  press('Resgatar')
  expect([claimed(), getWardrobe().coins]).toEqual([[1], 95])
  expect(text()).not.toContain('Não foi possível')
  // The pressed button disappears with the claim, but the focus has to stay inside the dialog.
  expect(document.activeElement?.closest('[role=dialog]')).not.toBeNull()
})

test('does not report a refusal if another tab has claimed the reward', async () => {
  reach(1)
  await render(<SeasonPassDialog onClose={() => {}} />)
  // Stands for another tab: the dialog still offers the reward when its record already says
  // claimed.
  reach(1, [1])
  press('Resgatar')
  expect(text()).toContain('Prêmio resgatado')
  expect(text()).not.toContain('Não foi possível')
})

/**
 * The tests add the unlocked levels themselves.
 */
const run = { seasonId, beforeXp: 0, afterXp: 435, beforeLevel: 0, afterLevel: 3, gained: 435 }

test('reveals the levels of a run one by one, and claims them the same way', async () => {
  reach(3)
  const onClose = vi.fn()
  await render(<RunPassResult run={{ ...run, unlocked: [1, 2, 3] }} onClose={onClose} />)
  for (const level of ['1', '2', '3']) {
    // The time between two revealed levels. Level 1 is already selected at the start, so the first
    // step leaves the selection as it is.
    await wait(620)
    await expect.poll(chosen).toBe(level)
  }

  press('Resgatar 3 prêmio(s)')
  // The first reward is claimed right at the press and the second after 180 ms, so at 170 ms only
  // level 1 is paid.
  await wait(170)
  await expect.element(button('Resgatando…')).toBeDisabled()
  expect(claimed()).toEqual([1])
  // Brings the total to 570 ms, just past the three pauses of 180 ms that end at 540.
  await wait(400)
  await expect.element(button('Continuar')).toBeEnabled()
  // The button gets back the focus that it lost while it was disabled.
  await expect.element(button('Continuar')).toHaveFocus()
  expect([claimed(), chosen()]).toEqual([[1, 2, 3], '3'])
  press('Continuar')
  expect(onClose).toHaveBeenCalledOnce()
})

test('stops claiming when the player leaves, and lets them continue if storage is full', async () => {
  reach(3)
  const onClose = vi.fn()
  const left = await render(<RunPassResult run={{ ...run, unlocked: [] }} onClose={onClose} />)
  press('Resgatar 3 prêmio(s)')
  // Leaves during the pause after the first claim. When the loop wakes up, the track is gone and
  // it stops before level 2.
  await wait(100)
  await left.unmount()
  await wait(1000)
  expect(claimed()).toEqual([1])

  await render(<RunPassResult run={{ ...run, unlocked: [] }} onClose={onClose} />)
  fillStorage()
  press('Resgatar 2 prêmio(s)')
  // Two failed claims take 2 × 180 = 360 ms, after which the button no longer claims but closes.
  await wait(400)
  expect(text()).toContain('Não foi possível guardar o prêmio.')
  expect(claimed()).toEqual([1])
  press('Continuar')
  expect(onClose).toHaveBeenCalledOnce()
})

test('announces each season once, even if nothing can be stored', async () => {
  const [onOpen, onActiveChange] = [vi.fn(), vi.fn()]
  const popup = (visible: boolean) => <NewPassPopup {...{ visible, onOpen, onActiveChange }} />
  const { rerender } = await render(popup(false))
  await rerender(popup(true))
  expect(onActiveChange.mock.calls).toEqual([[false], [true]])
  press('Agora não')
  expect(onActiveChange).toHaveBeenLastCalledWith(false)
  // Hiding and showing the popup again must not bring back a season that was dismissed.
  await rerender(popup(false))
  await rerender(popup(true))
  expect(page.getByRole('dialog').elements()).toEqual([])

  // The moment at which the next season starts, as the popup below shows.
  vi.setSystemTime('2027-02-14T03:00Z')
  fillStorage()
  // The popup has to notice the new season by itself, as the test does not render it again.
  await wait(60_000)
  await expect.element(page.getByRole('dialog', { name: 'Conto de Fadas' })).toBeVisible()
  press('Ver Passe')
  // Another minute must not reopen it, although the full storage could not remember the
  // announcement.
  await wait(60_000)
  expect([onOpen.mock.calls.length, page.getByRole('dialog').elements()]).toEqual([1, []])
})

// The season ends on 14 February at 03:00 UTC. From the first time that is 63 hours, or 2.6 days,
// rounded up to 3d. On the last day the badge changes to full hours, so 30 minutes give 00h, while
// the accessible name still says 1d.
test.each([
  ['2027-02-11T12:00Z', '3d', 'Temporada · Nível 1 · 3d'],
  ['2027-02-13T22:00Z', '05h', 'Temporada · Nível 1 · 1d'],
  ['2027-02-14T02:30Z', '00h', 'Temporada · Nível 1 · 1d'],
])('the pill shows at %s that %s are left', async (time, badge, name) => {
  vi.setSystemTime(time)
  reach(1)
  await render(<PassHudButton onOpen={() => {}} />)
  const pill = button(name).element() as HTMLElement
  expect([pill.textContent?.endsWith(badge), pill.dataset.available]).toEqual([true, 'true'])
})
